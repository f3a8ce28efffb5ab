#pragma once

#include <QFrame>
#include <QPointer>

class QLabel;
class QToolButton;

/// A title over a control, with a box that lets the control fill its window and come back.
class TitleBar : public QFrame {
    Q_OBJECT
public:
    explicit TitleBar(QWidget& control);

    void setText(const QString& text);
    QString text() const;
    bool isMaximised() const { return m_place != nullptr; }
    void maximise(bool on);

protected:
    void mouseDoubleClickEvent(QMouseEvent* event) override;
    bool eventFilter(QObject* object, QEvent* event) override; ///< of the window's body, which can grow

private:
    QWidget& m_control;
    QLabel* m_text;
    QToolButton* m_box;
    QPointer<QWidget> m_place; ///< keeps the control's place while the control fills its window
};
