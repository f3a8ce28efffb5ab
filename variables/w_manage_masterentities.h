#pragma once

#include "platform/ui/controls.h"
#include "platform/ui/window.h"
#include "variables/owncodes.h"

#include <optional>

/// Takes one of the office's own codes out of its list, after the schools' data of the year have got another
/// one in its place.
class w_manage_masterentities : public Window {
    Q_OBJECT
public:
    w_manage_masterentities();

private slots:
    void open();
    void ue_postopen() { ddlb_item->setFocus(); }

private:
    QWidget* methodBox();
    QWidget* replacementBox();
    void listChosen();
    void codeChosen();
    void showCount(int count);
    void wf_proceed();

    DropDownList *ddlb_item, *ddlb_value;
    RadioButton *rb_upd9, *rb_updvalue;
    LineEdit *sle_totrec, *sle_updvalue;
    Button* cb_proceed;
    std::optional<OwnCode> m_code; ///< the chosen code
    int totrec = 0;                ///< how many records have the chosen code
};
