#pragma once

#include <QElapsedTimer>
#include <QMessageBox>

/// A box that text never answers: whoever types looks at the paper and hasn't seen it come. Letters, digits
/// and the blank do nothing there, and neither does Enter behind them; then Esc, Alt and a letter, or the
/// mouse do.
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
    bool m_isOnTheWay = false; ///< a notice that came with a Tab or an arrow: an Enter may follow at once
    bool m_typed = false;
    QElapsedTimer m_shown;
};
