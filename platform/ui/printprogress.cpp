/*
 * Counts the time since its construction and, once the print has taken long enough, shows a dialog
 * with the current page. The print has to call show() regularly, because only there is the dialog
 * drawn and a click on Cancel received.
 */
#include "platform/ui/printprogress.h"
#include "platform/ui/windowsystem.h"

#include <QCoreApplication>
#include <QVBoxLayout>

constexpr int patience = 300; // milliseconds

PrintProgress::PrintProgress(const QString& title, int pages)
    : m_pages(pages), m_dialog(WindowSystem::instance().front()), m_text(new Label) {
    m_dialog.setWindowTitle(title.isEmpty() ? "Printing" : "Printing " + title);
    m_dialog.setWindowModality(Qt::ApplicationModal);
    m_dialog.setMinimumWidth(320);
    auto* cancel = new Button;
    cancel->setText("Cancel");
    QObject::connect(cancel, &Button::clicked, &m_dialog, &QDialog::reject);
    // The button, Escape and closing the dialog all end in rejected().
    QObject::connect(&m_dialog, &QDialog::rejected, [this] { m_cancelled = true; });
    auto* layout = new QVBoxLayout(&m_dialog);
    layout->addWidget(m_text);
    layout->addWidget(cancel, 0, Qt::AlignRight);
    m_time.start();
}

bool PrintProgress::show(int page) {
    if (m_time.elapsed() < patience) return true;
    // The expected number may be too low: page 13 of 12 reads "Page 13 of 13".
    m_text->setText(QStringLiteral("Page %1 of %2").arg(page).arg(std::max(page, m_pages)));
    if (!m_dialog.isVisible() && !m_cancelled) m_dialog.show();
    QCoreApplication::processEvents();
    return !m_cancelled;
}
