/*
 * Shows a title above a control and, on its button or a double click, moves that control out of
 * its layout to cover the body of the window. An empty widget holds the place meanwhile, and its
 * existence is also what isMaximised() reports. An event filter on the body keeps the control at
 * full size until it goes back.
 */
#include "platform/ui/titlebar.h"

#include <QEvent>
#include <QHBoxLayout>
#include <QLabel>
#include <QMainWindow>
#include <QScrollArea>
#include <QStyle>
#include <QToolButton>

TitleBar::TitleBar(QWidget& control)
    : QFrame(&control), m_control(control), m_text(new QLabel), m_box(new QToolButton) {
    setAutoFillBackground(true);
    setBackgroundRole(QPalette::Mid);
    m_box->setObjectName("maximise");
    m_box->setAutoRaise(true);
    m_box->setFocusPolicy(Qt::NoFocus);
    m_box->setToolTip("Fill the window, or back");
    m_box->setIcon(style()->standardIcon(QStyle::SP_TitleBarMaxButton));
    connect(m_box, &QToolButton::clicked, this, [this] { maximise(!isMaximised()); });
    auto* layout = new QHBoxLayout(this);
    layout->setContentsMargins(6, 0, 0, 0);
    layout->addWidget(m_text, 1);
    layout->addWidget(m_box);
}

void TitleBar::setText(const QString& text) { m_text->setText(text); }
QString TitleBar::text() const { return m_text->text(); }

/// Where the controls of a window live.
static QWidget* bodyOf(const QWidget& control) {
    const auto* window = qobject_cast<const QMainWindow*>(control.window());
    const auto* area = window ? qobject_cast<const QScrollArea*>(window->centralWidget()) : nullptr;
    return area ? area->widget() : control.window();
}

static void exchange(QWidget* from, QWidget* to) {
    // replaceWidget() hands over the old layout item, which has to be deleted here; the widget
    // itself lives on. `from` must still have its old parent at this point.
    if (QLayout* layout = from->parentWidget()->layout()) delete layout->replaceWidget(from, to);
}

void TitleBar::maximise(bool on) {
    QWidget* body = bodyOf(m_control);
    // A control that is itself the body has nothing to grow into.
    if (on == isMaximised() || body == &m_control) return;
    if (on) {
        m_place = new QWidget(m_control.parentWidget());
        m_place->setMinimumSize(m_control.size());
        exchange(&m_control, m_place);
        m_control.setParent(body);
        m_control.setGeometry(body->rect());
        body->installEventFilter(this);
    } else {
        body->removeEventFilter(this);
        QWidget* parent = m_place->parentWidget();
        m_control.setParent(parent);
        exchange(m_place, &m_control);
        // This also clears m_place, a QPointer, and so ends the maximised state.
        delete m_place;
    }
    m_box->setIcon(
        style()->standardIcon(on ? QStyle::SP_TitleBarNormalButton : QStyle::SP_TitleBarMaxButton));
    // setParent() has hidden the control.
    m_control.show();
    m_control.raise();
    m_control.setFocus();
}

void TitleBar::mouseDoubleClickEvent(QMouseEvent*) { maximise(!isMaximised()); }

bool TitleBar::eventFilter(QObject* object, QEvent* event) {
    if (event->type() == QEvent::Resize && isMaximised())
        m_control.setGeometry(static_cast<QWidget*>(object)->rect());
    return QFrame::eventFilter(object, event);
}
