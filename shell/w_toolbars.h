#pragma once

#include "platform/ui/window.h"

class QToolBar;

/// Where the main frame's toolbar stands and whether it is shown; texts and tips of the buttons of all
/// frames. Every choice holds at once, until the program ends.
class w_toolbars : public Window {
    Q_OBJECT
public:
    w_toolbars();

private slots:
    void open();

private:
    void place(Qt::ToolBarArea area);
    void toggle();

    QMainWindow* m_frame = nullptr;
    QToolBar* m_toolbar = nullptr;
};
