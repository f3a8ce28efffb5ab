#pragma once

#include "shell/openingwindow.h"

/// The first window: product, release, the district and state of this installation; Continue leads to the
/// login.
class w_splash : public OpeningWindow {
    Q_OBJECT
public:
    w_splash();

private slots:
    void open();
};
