#pragma once

#include "shell/informationwindow.h"

/// Whom to contact, and on what machine the program runs.
class w_about : public InformationWindow {
    Q_OBJECT
public:
    w_about();

private slots:
    void open();
};
