#pragma once

#include "platform/ui/controls.h"
#include "platform/ui/window.h"

class DataView;
class QVBoxLayout;

/// The dialog for the academic year on which the whole program then works: one that has data, or a new one.
/// It closes only with a confirmed year.
class w_acyear : public Window {
    Q_OBJECT
public:
    w_acyear();

private slots:
    void open();
    void ue_postopen();
    bool closequery();

private:
    void layYears(QVBoxLayout* layout);
    void layReports(QVBoxLayout* layout);
    void attachScripts();
    void attachReportScripts();
    /// Retrieves and shows the report whose caption begins with these two digits, for the year in the list.
    void wf_call_reports(const QString& trepid);
    void listYears();
    void offerListedYear();
    void offerTypedYear();
    void apply(const QString& year);

    ListBox* lb_year;
    CheckBox *cbx_1, *cbx_dcf;
    MaskedEdit* em_yr;
    Label* st_year; ///< hidden: the year that will be offered for confirmation
    DropDownList* ddlb_rep;
    Label* st_mess;
    DataView* dw_1;
};
