#pragma once

#include "platform/ui/window.h"

/// Progress of long jobs: their title in `mle_msg`, a line for each step in `lb_msg`. Only the user closes
/// it.
class w_processing : public Window {
    Q_OBJECT
public:
    w_processing();

private slots:
    void open();
    void ue_postopen();
};
