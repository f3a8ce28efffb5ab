#pragma once

#include <QObject>

class QMouseEvent;

/// Whoever has looked into a menu goes on where he was. A click beside an open menu closes the menu and
/// counts, like one beside an open list: on X11 Qt only closes the menu, and figures typed after the click
/// would go into the cell that was left. Esc leaves the menu bar, too: Qt would let it keep the keys.
class OpenMenus : public QObject {
public:
    explicit OpenMenus(QObject* parent);

protected:
    bool eventFilter(QObject* object, QEvent* event) override;

private:
    bool takePress(QObject* object, QMouseEvent& press);

    bool m_closing = false; ///< Qt's menu has the press now
};
