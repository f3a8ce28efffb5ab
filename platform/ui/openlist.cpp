#include "platform/ui/openlist.h"

#include "platform/ui/keykinds.h"
#include "platform/ui/repeatclick.h"

#include <QAbstractItemView>
#include <QApplication>
#include <QComboBox>
#include <QMouseEvent>
#include <QPointer>
#include <QWindow>

OpenList::OpenList(QComboBox* list, std::function<void(int)> take)
    : QObject(list), m_list(list), m_take(std::move(take)) {}

static QPointer<QWidget> shownEntries;

QWidget* OpenList::window() { return shownEntries; }

void OpenList::watch() {
    if (!m_list->view()->isVisible()) return; // without entries nothing opens
    shownEntries = m_list->view()->window();
    m_byKey = false;
    m_marked = -1;
    qApp->installEventFilter(this); // installed last, it sees events before Qt's own filter
    // This filter stays, for clicks that come after the list has closed.
    m_list->view()->window()->windowHandle()->installEventFilter(this);
}

/// Whether a press is the second one of a double click.
static bool isSecondHalf(const QMouseEvent& press) {
    return press.type() == QEvent::MouseButtonDblClick || press.flags() & Qt::MouseEventCreatedDoubleClick;
}

int OpenList::current() const { return m_list->view()->currentIndex().row(); }

bool OpenList::eventFilter(QObject* object, QEvent* event) {
    QAbstractItemView* view = m_list->view();
    switch (event->type()) {
    case QEvent::Hide:
        if (object == view->window()) {
            shownEntries.clear();
            qApp->removeEventFilter(this);
        }
        return false;
    case QEvent::MouseButtonPress:
    case QEvent::MouseButtonDblClick:
    case QEvent::MouseButtonRelease: {
        // The press is caught at the native window. The window system may send it to the list's or to any
        // other, and to the list's even after that has closed, when the clerk is faster than the program.
        if (!object->isWindowType()) return false;
        const auto& mouse = *static_cast<QMouseEvent*>(event);
        if (!view->isVisible()) {
            if (!isSecondHalf(mouse)) passMouse(m_list->window(), mouse, event->type());
            return true;
        }
        return event->type() != QEvent::MouseButtonRelease && takePress(mouse);
    }
    case QEvent::MouseMove: // the mouse marks every entry that it passes
        if (object == view->viewport() && std::exchange(m_byKey, false)) m_marked = current();
        return false;
    case QEvent::KeyPress: return object == view && takeKey(*static_cast<QKeyEvent*>(event));
    case QEvent::ShortcutOverride: {
        if (object != view) return false;
        // Qt's list takes Enter already here, and would choose the first entry although none is marked.
        const int key = static_cast<QKeyEvent*>(event)->key();
        const bool isEnter = key == Qt::Key_Return || key == Qt::Key_Enter;
        if (!isEnter || view->selectionModel()->isSelected(view->currentIndex())) return false;
        m_list->hidePopup();
        return true;
    }
    default: return false;
    }
}

bool OpenList::takeKey(const QKeyEvent& key) {
    if (key.key() == Qt::Key_Tab || key.key() == Qt::Key_Backtab) {
        leave(key);
        return true;
    }
    m_byKey = m_byKey || !isModifier(key.key());
    return typed && typed(key);
}

void OpenList::leave(const QKeyEvent& key) {
    close();
    QKeyEvent on(key.type(), key.key(), key.modifiers());
    QCoreApplication::sendEvent(m_list, &on);
}

/// A click beside the open list closes it and counts where it fell: the window gets the press as if there had
/// been no list. The release reaches it by itself.
bool OpenList::takePress(const QMouseEvent& press) {
    const QPoint place = press.globalPosition().toPoint();
    if (m_list->view()->window()->geometry().contains(place)) return false;
    // The second half of the double click that has opened the list doesn't close it again.
    if (m_list->rect().contains(m_list->mapFromGlobal(place))) return isSecondHalf(press);
    close();
    passMouse(m_list->window(), press, QEvent::MouseButtonPress);
    return true;
}

void OpenList::close() {
    const int entry = m_byKey ? current() : m_marked;
    m_list->hidePopup();
    m_take(entry);
}
