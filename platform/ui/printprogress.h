#pragma once

#include "platform/ui/controls.h"
#include "platform/ui/script.h"

#include <QDialog>
#include <QElapsedTimer>

/// Shows how far a print is and lets the user cancel it. Comes only when the print takes a moment; the rest
/// of the program stands still behind it.
class PrintProgress {
public:
    PrintProgress(const QString& title, int pages);

    /// Before each page; false = cancelled.
    bool show(int page);

private:
    const int m_pages;
    bool m_cancelled = false;
    QElapsedTimer m_time;
    Wait m_wait;
    QDialog m_dialog;
    Label* m_text;
};
