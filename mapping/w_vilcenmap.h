#pragma once

#include "windows/listwindow.h"

/// Records under which codes the census and the post know the villages of a block.
class w_vilcenmap : public ListWindow {
    Q_OBJECT
public:
    w_vilcenmap();

protected:
    bool save() override { return saveIfAgreed(); }
    bool saveUnasked() override;

private slots:
    void open();
    void ue_postopen();
    void ue_modify() { saveUnasked(); }

private:
    void showVillages();

    DropDownList* ddlb_1;
};
