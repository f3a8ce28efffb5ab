#include "platform/ui/heldkeys.h"

#include "platform/ui/keykinds.h"

#include <QGuiApplication>
#include <QKeyEvent>

static int down = 0;

/// Shift may come up before Tab, which then has another name than when it went down.
static int keyOf(const QKeyEvent& event) {
    return event.key() == Qt::Key_Backtab ? int(Qt::Key_Tab) : event.key();
}

HeldKeys::HeldKeys(QObject* parent) : QObject(parent), m_hasStamps(QGuiApplication::platformName() == "xcb") {
    qApp->installEventFilter(this);
}

int HeldKeys::pressed() { return down; }

/// The blank doesn't: it may press a button or tick a box.
static bool mayRepeat(const QKeyEvent& press) {
    const int key = press.key();
    return (key >= Qt::Key_Left && key <= Qt::Key_PageDown) || key == Qt::Key_Backspace ||
           (typesText(press) && key != Qt::Key_Space);
}

/// X11 reports the repeat of a held key as a release and a press with one time stamp. Qt's own flag isn't
/// reliable: it misses some repeats, and it is set for keys that a program or a scanner types within a
/// millisecond.
bool HeldKeys::comesWithRelease(const QKeyEvent& press) const {
    if (!m_hasStamps) return press.isAutoRepeat();
    return keyOf(press) == m_pressed && press.timestamp() == m_releasedAt;
}

/// Two quick presses have one time stamp, too, when the screen pauses between them. So a key counts as held
/// only after a while; Enter early, because a second one does more harm than a missing one.
bool HeldKeys::isHeld() const {
    const bool goesOn = m_pressed == Qt::Key_Tab || m_pressed == Qt::Key_Space;
    return !m_hasStamps || m_releasedAt >= m_pressedAt + (goesOn ? 400 : 100);
}

bool HeldKeys::eventFilter(QObject* object, QEvent* event) {
    const QEvent::Type type = event->type();
    if (type != QEvent::KeyPress && type != QEvent::KeyRelease && type != QEvent::ShortcutOverride)
        return false;
    const auto& key = *static_cast<QKeyEvent*>(event);
    if (isModifier(key.key())) return false;
    if (type == QEvent::KeyRelease) {
        if (!object->isWindowType() || keyOf(key) != m_pressed) return false;
        down = 0;
        m_releasedAt = key.timestamp();
        return false;
    }
    const bool isAgain = comesWithRelease(key);
    if (isAgain && isHeld() && !m_mayRepeat) {
        event->accept(); // a repeat starts no shortcut either
        return true;
    }
    if (type != QEvent::KeyPress || !object->isWindowType()) return false;
    down = m_pressed = keyOf(key);
    if (isAgain) return false;
    m_pressedAt = key.timestamp();
    m_mayRepeat = mayRepeat(key);
    return false;
}
