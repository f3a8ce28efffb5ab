#include "platform/ui/typedahead.h"

#include "platform/ui/script.h"
#include "platform/ui/windowsystem.h"

#include <QApplication>
#include <QKeyEvent>
#include <QWindow>

TypedAhead::TypedAhead(QObject* parent) : QObject(parent) { qApp->installEventFilter(this); }

void TypedAhead::windowOpened(Window* window) {
    m_opened = window;
    if (QGuiApplication::platformName() != "xcb") return;
    WindowSystem::instance().waitForScreen(
        200, [this] { return !m_opened || !m_opened->isVisible() || m_opened->isActiveWindow(); });
}

/// Whether a key was typed before the new window got the keys, and so comes to another one. Boxes and menus
/// over the new window keep theirs.
bool TypedAhead::isLate(const QWindow& typedInto) const {
    const QWindow* now = QGuiApplication::focusWindow();
    return m_opened && m_opened->isVisible() && m_opened->windowHandle() == now && &typedInto != now &&
           qobject_cast<Window*>(QWidget::find(typedInto.winId()));
}

/// Types a late key into the new window. It is up again by now; its own release may never be told.
static void passOn(const QKeyEvent& late) {
    for (const QEvent::Type type : {QEvent::KeyPress, QEvent::KeyRelease}) {
        QKeyEvent key(type, late.key(), late.modifiers(), late.text());
        key.setTimestamp(late.timestamp());
        if (QWindow* now = QGuiApplication::focusWindow()) QCoreApplication::sendEvent(now, &key);
    }
}

bool TypedAhead::eventFilter(QObject* object, QEvent* event) {
    if (!object->isWindowType()) return false;
    const auto& typedInto = *static_cast<QWindow*>(object);
    switch (event->type()) {
    case QEvent::MouseButtonPress: m_opened = nullptr; return false;
    case QEvent::ShortcutOverride: // comes before the key itself
        m_isLate = isLate(typedInto);
        if (!m_isLate) {
            m_opened = nullptr; // all later keys come in time, too
            return false;
        }
        if (!scriptRuns()) WindowSystem::instance().runPosted(); // the new window takes keys once it is ready
        event->ignore(); // Alt with a letter may press a button of the new window
        return true;
    case QEvent::KeyPress:
        if (!std::exchange(m_isLate, false)) return !typedInto.isVisible();
        if (isLate(typedInto)) passOn(*static_cast<QKeyEvent*>(event));
        return true;
    default: return false;
    }
}
