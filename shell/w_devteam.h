#pragma once

#include "platform/ui/window.h"

/// Who is behind the program, and where it is found.
class w_devteam : public Window {
    Q_OBJECT
public:
    w_devteam();

private slots:
    void open();

private:
    QWidget* person(const char* name, const QString& key);
};
