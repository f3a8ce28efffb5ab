#pragma once

#include "platform/ui/window.h"

class DataView;

/// Shows `scriptError`: print it, end the program, or go on.
class w_system_error : public Window {
    Q_OBJECT
public:
    w_system_error();

private slots:
    void open();

private:
    void print();

    DataView* dw_error;
};
