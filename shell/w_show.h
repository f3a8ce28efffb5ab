#pragma once

#include "platform/ui/controls.h"
#include "shell/openingwindow.h"

/// The login: connects the program to a district's database and opens the main frame.
class w_show : public OpeningWindow {
    Q_OBJECT
public:
    w_show();

private slots:
    void open();
    void ue_postopen();

private:
    void layFields();
    void connectDatabase();
    void remember(bool wanted);

    LineEdit *sle_srvrname, *sle_uname, *sle_pass;
    CheckBox* cbx_remember;
};
