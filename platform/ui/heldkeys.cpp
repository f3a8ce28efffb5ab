#include "platform/ui/heldkeys.h"

#include <QGuiApplication>
#include <QKeyEvent>

static int down = 0;

HeldKeys::HeldKeys(QObject* parent) : QObject(parent), m_hasStamps(QGuiApplication::platformName() == "xcb") {
    qApp->installEventFilter(this);
}

int HeldKeys::pressed() { return down; }

static bool mayRepeat(int key) {
    return (key >= Qt::Key_Left && key <= Qt::Key_PageDown) || key == Qt::Key_Backspace;
}

/// X11 reports the repeat of a held key as a release and a press with one time stamp. Qt's own flag isn't
/// reliable: it misses some repeats, and it is set for keys that a program or a scanner types within a
/// millisecond.
bool HeldKeys::isRepeat(const QKeyEvent& press) const {
    constexpr int held = 100;
    if (!m_hasStamps) return press.isAutoRepeat();
    return press.key() == m_released && press.timestamp() == m_releasedAt &&
           m_releasedAt >= m_pressedAt + held;
}

bool HeldKeys::eventFilter(QObject* object, QEvent* event) {
    const QEvent::Type type = event->type();
    if (type != QEvent::KeyPress && type != QEvent::KeyRelease && type != QEvent::ShortcutOverride)
        return false;
    const auto& key = *static_cast<QKeyEvent*>(event);
    if (type == QEvent::KeyRelease) {
        if (!object->isWindowType()) return false;
        m_released = key.key();
        m_releasedAt = key.timestamp();
        if (down == key.key()) down = 0;
        return false;
    }
    if (isRepeat(key) && !mayRepeat(key.key())) {
        event->accept(); // a repeat starts no shortcut either
        return true;
    }
    if (type != QEvent::KeyPress || !object->isWindowType()) return false;
    down = key.key();
    if (!isRepeat(key)) m_pressedAt = key.timestamp();
    return false;
}
