#pragma once

#include "shell/informationwindow.h"

/// The machine's memory at the moment of opening.
class w_freemem : public InformationWindow {
    Q_OBJECT
public:
    w_freemem();

private slots:
    void open();
};
