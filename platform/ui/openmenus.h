#pragma once

#include <QObject>

class QKeyEvent;
class QMouseEvent;

/// Whoever has looked into a menu goes on where he was. A click beside an open menu closes the menu and
/// counts, like one beside an open list: on X11 Qt only closes the menu, and figures typed after the click
/// would go into the cell that was left. Esc leaves the menu bar, too: Qt would let it keep the keys. Left
/// and Right lead to the next menu: Qt would stop at an item without one, and the cell would get the keys.
class OpenMenus : public QObject {
public:
    explicit OpenMenus(QObject* parent);

protected:
    bool eventFilter(QObject* object, QEvent* event) override;

private:
    bool takeKey(QObject* object, QKeyEvent& press);
    bool takePress(QObject* object, QMouseEvent& press);
    void pass(QObject* object, QEvent& event); ///< to Qt

    bool m_passing = false;
};
