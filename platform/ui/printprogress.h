#pragma once

#include "platform/ui/controls.h"
#include "platform/ui/script.h"

#include <QDialog>
#include <QElapsedTimer>

/// A dialog that shows how far a print is and lets the user cancel it. It comes only when the print takes a
/// moment; the rest of the program stands still behind it.
class PrintProgress {
public:
    PrintProgress(const QString& title, int pages);

    /// To be called before each page; false = cancelled.
    bool show(int page);

private:
    const int m_pages;
    bool m_cancelled = false;
    QElapsedTimer m_time;
    Wait m_wait;
    QDialog m_dialog;
    Label* m_text;
};
