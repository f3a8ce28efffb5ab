#pragma once

#include <QElapsedTimer>
#include <QMessageBox>

/// A message box that typed text can't answer: a clerk who types looks at the paper and hasn't seen it come.
/// Letters, digits and the blank do nothing in it, and after one of them neither does Enter, but the box then
/// tells how to answer it: by Esc, Alt with a letter or the mouse.
class AnsweredBox : public QMessageBox {
public:
    AnsweredBox(Icon icon, const QString& title, const QString& text, StandardButtons buttons,
                QWidget* about);
    void closeByButtonsOnly() { m_buttonsOnly = true; }

protected:
    bool eventFilter(QObject* object, QEvent* event) override;
    void showEvent(QShowEvent* event) override;
    void closeEvent(QCloseEvent* event) override;

private:
    bool mayAnswer(const QKeyEvent& key);

    bool m_buttonsOnly = false;
    /// A notice that a Tab or an arrow brought up: the clerk's next Enter may be on its way.
    bool m_isOnTheWay = false;
    bool m_typed = false;
    QElapsedTimer m_shown;
};
