#pragma once

#include "shell/yearwindow.h"

class DataView;
class QVBoxLayout;

/// The choice of the academic year, with the district's reports of the years that have data.
class w_acyear : public YearWindow {
    Q_OBJECT
public:
    w_acyear();

private slots:
    void ue_postopen();

private:
    void layYears(QVBoxLayout* layout);
    void layReports(QVBoxLayout* layout);
    void attachReportScripts();
    /// Retrieves and shows the report whose caption begins with the two digits `trepid`, for the year in the
    /// list.
    void wf_call_reports(const QString& trepid);

    CheckBox* cbx_1;
    DropDownList* ddlb_rep;
    Label* st_mess;
    DataView* dw_1;
};
