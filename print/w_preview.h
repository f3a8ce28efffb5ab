#pragma once

#include "platform/ui/dataview.h"
#include "platform/ui/window.h"

/// Shows the page that the older print window holds, without data.
class w_preview : public Window {
    Q_OBJECT
public:
    w_preview();

private slots:
    void open() { post("Ue_PostOpen"); }
    void ue_postopen();

private:
    DataView* dw_1;
};
