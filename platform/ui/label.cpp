#include "platform/ui/controls.h"
#include "platform/ui/windowsystem.h"

#include <QEvent>
#include <QLayout>
#include <QRegularExpression>

Label::Label(QWidget* parent) : Label({}, parent) {}

Label::Label(const QString& caption, QWidget* parent) : QLabel(parent) {
    setTextFormat(Qt::PlainText);
    setCaption(caption);
}

void Label::setCaption(const QString& caption) {
    static const QRegularExpression accessKey("&[^&\\s]");
    if (caption.contains(accessKey) && !buddy()) setBuddy(this); // Qt draws no access key without a buddy
    QLabel::setText(caption);
    paintNow(this);
}

void Label::setText(const QString& text) {
    if (text.contains('&')) setBuddy(nullptr); // with one, Qt would take an access key out of the name
    QLabel::setText(text);
    paintNow(this);
}

void Label::setSunken(bool sunken) { setFrameStyle(sunken ? Panel | Sunken : NoFrame); }

void Label::setColours(const QColor& text, const QColor& background) { ::setColours(this, text, background); }

bool Label::event(QEvent* event) {
    if (event->type() != QEvent::Shortcut || buddy() != this) return QLabel::event(event);
    if (QWidget* control = labelledControl()) control->setFocus(Qt::ShortcutFocusReason);
    return true;
}

/// The smallest layout that holds the label, or the next larger one.
static const QLayout* layoutAround(const QLayout* layout, const QObject* inner) {
    for (int i = 0; layout && i < layout->count(); i++) {
        QLayoutItem* item = layout->itemAt(i);
        if (item->widget() == inner || item->layout() == inner) return layout;
        if (const QLayout* around = layoutAround(item->layout(), inner)) return around;
    }
    return nullptr;
}

static bool holds(const QLayout* layout, const QWidget* control) {
    for (int i = 0; i < layout->count(); i++) {
        QLayoutItem* item = layout->itemAt(i);
        const QWidget* widget = item->widget();
        if (widget && (widget == control || widget->isAncestorOf(control))) return true;
        if (item->layout() && holds(item->layout(), control)) return true;
    }
    return false;
}

/// The control that the label names: the nearest one to the right in its line, else the nearest one below.
/// One in the label's own layout comes before its neighbours, even while it is disabled.
QWidget* Label::labelledControl() const {
    const QLayout* all = parentWidget() ? parentWidget()->layout() : nullptr;
    const QList<QWidget*> controls = window()->findChildren<QWidget*>();
    for (const QObject* inner = this; const QLayout* group = layoutAround(all, inner); inner = group) {
        QList<QWidget*> together;
        for (QWidget* control : controls)
            if (holds(group, control)) together << control;
        if (QWidget* nearest = nearestOf(together)) return nearest;
    }
    return nearestOf(controls);
}

QWidget* Label::nearestOf(const QList<QWidget*>& controls) const {
    const auto place = [](const QWidget* widget) {
        return QRect(widget->mapTo(widget->window(), QPoint()), widget->size());
    };
    const QRect label = place(this);
    QWidget* nearest = nullptr;
    int smallest = INT_MAX;
    for (QWidget* control : controls) {
        if (!(control->focusPolicy() & Qt::TabFocus) || !control->isVisible()) continue;
        const QRect other = place(control);
        const bool sameLine = other.top() <= label.center().y() && other.bottom() >= label.center().y();
        if (sameLine ? other.left() < label.left() : other.top() < label.top()) continue;
        const int distance =
            sameLine ? other.left() - label.left()
                     : 10000 + 10 * (other.top() - label.top()) + qAbs(other.left() - label.left());
        if (distance >= smallest) continue;
        smallest = distance;
        nearest = control;
    }
    return nearest;
}
