#pragma once

#include "print/printwindow.h"

/// The former print window, with a check box for each page in place of the page catalogue.
class w_printall_report : public PrintWindow {
    Q_OBJECT
public:
    w_printall_report();

protected:
    bool isOlder() const override { return true; }

private slots:
    void ue_postopen();

private:
    void layOut();
    QLayout* layPages();
    void orderTabs();
    void tickPreset();
    void printTicked();

    DropDownList* ddlb_selectcbx;
    Button* cb_printtch;
};
