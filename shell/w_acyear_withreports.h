#pragma once

#include "shell/yearwindow.h"

/// The choice of the academic year with the district's key figures of each. Below them lies a panel that
/// erases a year's data; nothing in the window opens it.
class w_acyear_withreports : public YearWindow {
    Q_OBJECT
public:
    w_acyear_withreports();

private slots:
    void ue_postopen();
    void ue_erasedata();

private:
    QLayout* layYears();
    QWidget* layFigures(const char* box, const QString& title, bool lacks);
    void showFigures();
    void showRetrieving(const QString& what);

    QWidget* layErasure();
    void openErasure();
    void blockChosen();

    QString iblkcd; ///< the block that figures and erasure are about; empty: all
    QWidget* m_erasure;
    DropDownList *ddlb_dist, *ddlb_remark;
    CheckBox* cbx_init;
    ListBox* lb_msg;
    Label* st_mess;
};
