#pragma once

#include "print/printwindow.h"

/// Prints the data capture formats of many schools, with the pages that are ticked in the page catalogue.
class w_printall_report_new : public PrintWindow {
    Q_OBJECT
public:
    w_printall_report_new();

private slots:
    void ue_postopen();
    void ue_populate_printdcf();

private:
    void layOut();
    int proposedLanguage() const;
    bool storeTick(int row, const QString& tick);
    void printTicked();

    Button *const cb_printtch, *const cb_printall_enr, *const cb_printall;
    DropDownList* const ddlb_selectcbx;
    DataView* const dw_printdcf;
};
