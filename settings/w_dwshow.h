#pragma once

#include "platform/ui/window.h"

class DataView;

/// The list of the DCF's screens, each to be shown or hidden.
class w_dwshow : public Window {
    Q_OBJECT
public:
    w_dwshow();

private slots:
    void open();
    void ue_postopen();
    bool closequery();

private:
    DataView* dw_1;
};
