#include "platform/ui/openlist.h"

#include "platform/ui/doubleclicks.h"
#include "platform/ui/isdrag.h"
#include "platform/ui/keykinds.h"
#include "platform/ui/repeatclick.h"
#include "platform/ui/windowsystem.h"

#include <QAbstractItemView>
#include <QApplication>
#include <QComboBox>
#include <QMouseEvent>
#include <QPointer>
#include <QWindow>

static QPointer<QWidget> shownEntries;

QWidget* OpenList::window() { return shownEntries; }

OpenList::OpenList(QComboBox* list, std::function<void(int)> mark)
    : QObject(list), m_list(list), m_mark(std::move(mark)) {
    connect(list, &QComboBox::currentIndexChanged, this, [this](int entry) {
        if (!isOpen()) return;
        m_list->view()->selectionModel()->setCurrentIndex(m_list->model()->index(entry, 0),
                                                          QItemSelectionModel::ClearAndSelect);
    });
}

bool OpenList::isOpen() const { return shownEntries && shownEntries == m_list->view()->window(); }

void OpenList::show() {
    QWidget* window = m_list->view()->window();
    // Qt's own kind, a popup, takes all keys and clicks.
    if (window->windowType() != Qt::ToolTip) window->setWindowFlags(Qt::ToolTip);
    m_list->QComboBox::showPopup();
    if (isOpen() || !window->isVisible()) return; // without entries nothing opens
    shownEntries = window;
    m_before = m_list->currentIndex();
    WindowSystem::watch(this);
    window->windowHandle()->installEventFilter(this); // this one stays, for clicks that come too late
}

// Keys.

bool OpenList::keeps(const QKeyEvent& event) const {
    const int key = event.key();
    return isOpen() && (isMove(key) || isEnter(key) || key == Qt::Key_F4 || key == Qt::Key_Escape);
}

bool OpenList::takeKey(QKeyEvent& event) {
    if (!keeps(event)) return false;
    const int key = event.key();
    if (isEnter(key)) {
        choose();
    } else if (key == Qt::Key_Escape) {
        takeBack();
        m_list->hidePopup();
    } else if (key == Qt::Key_F4 || event.modifiers() & Qt::AltModifier) {
        m_list->hidePopup();
    } else {
        QCoreApplication::sendEvent(m_list->view(), &event);
        m_mark(m_list->view()->currentIndex().row());
    }
    event.accept();
    return true;
}

/// Marks again what was chosen when the list opened.
void OpenList::takeBack() { m_mark(m_before); }

/// Enter chooses what is marked, by the mouse too.
void OpenList::choose() {
    const QModelIndex entry = m_list->view()->currentIndex();
    const bool isMarked = m_list->view()->selectionModel()->isSelected(entry);
    m_list->hidePopup();
    if (!isMarked) return;
    m_list->setCurrentIndex(entry.row());
    emit m_list->activated(entry.row());
}

// The mouse, and what happens elsewhere.

bool OpenList::eventFilter(QObject* object, QEvent* event) {
    const QWidget* window = m_list->view()->window();
    if (object == window->windowHandle()) return takeOverEntries(*event);
    switch (event->type()) {
    case QEvent::Hide:
        if (object != window) return false;
        shownEntries.clear();
        WindowSystem::watch(this, false);
        return false;
    case QEvent::FocusOut:
        if (object == m_list) m_list->hidePopup();
        return false;
    case QEvent::Move:
    case QEvent::Resize: return follow(object), false;
    case QEvent::Wheel: {
        // Beside an open list nothing scrolls: the grid would move away under it. The window itself may hear
        // of the wheel, which ends what is being typed.
        const auto* widget = qobject_cast<QWidget*>(object);
        return widget && widget->window() != window;
    }
    case QEvent::MouseButtonPress:
    case QEvent::MouseButtonDblClick:
        return object->isWindowType() && takePress(object, *static_cast<QMouseEvent*>(event));
    case QEvent::MouseMove:
    case QEvent::MouseButtonRelease:
        if (object->isWindowType()) drag(*static_cast<QMouseEvent*>(event));
        return false;
    default: return false;
    }
}

static bool isClick(const QEvent& event) {
    return event.type() >= QEvent::MouseButtonPress && event.type() <= QEvent::MouseButtonDblClick;
}

/// What the mouse does in the window with the entries.
bool OpenList::takeOverEntries(const QEvent& event) {
    if (!isOpen()) return takeLate(event);
    // Qt would choose with any button, even with a wheel that is pressed while it turns.
    if (isClick(event) && static_cast<const QMouseEvent&>(event).button() != Qt::LeftButton) return true;
    // Who looks through the entries begins a new search, from what is marked.
    if (event.type() == QEvent::Wheel) m_mark(m_list->currentIndex());
    // The entries ignore a fast click unless the mouse has moved there, and don't always hear of that: where
    // the click that has opened the list closed a menu, too, its window may still get the moves.
    if (event.type() == QEvent::MouseButtonPress)
        pass(QEvent::MouseMove, static_cast<const QMouseEvent&>(event));
    return false;
}

/// The clerk was faster than the program: he has clicked into the window below, where the list still stood.
bool OpenList::takeLate(const QEvent& event) {
    if (!isClick(event)) return false;
    const auto& mouse = static_cast<const QMouseEvent&>(event);
    if (!isSecondHalf(mouse)) passMouse(m_list->window(), mouse);
    return true;
}

/// The list stays beside its control, which often moves once more when a layout settles after the click.
void OpenList::follow(QObject* moved) {
    const auto* widget = qobject_cast<QWidget*>(moved);
    if (!widget || (widget != m_list && !widget->isAncestorOf(m_list))) return;
    if (widget->isWindow())
        m_list->hidePopup();
    else
        m_list->QComboBox::showPopup();
}

/// A press beside the open list closes it and counts where it falls, unless that is the closed list.
bool OpenList::takePress(const QObject* window, const QMouseEvent& press) {
    const QPoint place = m_list->mapFromGlobal(press.globalPosition()).toPoint();
    const bool isOnList = window == m_list->window()->windowHandle() && m_list->rect().contains(place);
    if (isOnList && isSecondHalf(press)) return true; // of the double click that has opened it
    m_list->hidePopup();
    if (!isOnList && left) left();
    return isOnList;
}

/// The button may be held down from the closed list to an entry. The window system sends all of that to the
/// window of the press.
void OpenList::drag(const QMouseEvent& event) {
    const bool isHeld = event.type() != QEvent::MouseMove || event.buttons();
    if (isHeld && isDrag(event)) pass(event.type(), event);
}

/// Tells the entries what the mouse does over them.
void OpenList::pass(QEvent::Type type, const QMouseEvent& event) {
    QWidget* entries = m_list->view()->viewport();
    QMouseEvent there(type, entries->mapFromGlobal(event.globalPosition()), event.globalPosition(),
                      event.button(), event.buttons(), event.modifiers());
    QCoreApplication::sendEvent(entries, &there);
}
