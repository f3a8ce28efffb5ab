#pragma once

#include <QObject>

class QKeyEvent;
class QMouseEvent;
class QWidget;

/// Whoever has looked into a menu goes on where he was. A click beside an open menu closes the menu and
/// counts, like one beside an open list: on X11 Qt only closes the menu, and figures typed after the click
/// would go into the cell that was left. Digits leave the menu bar, which keeps the keys after the Esc that
/// closes a menu.
class OpenMenus : public QObject {
public:
    explicit OpenMenus(QObject* parent);

protected:
    bool eventFilter(QObject* object, QEvent* event) override;

private:
    bool takePress(QObject* object, QMouseEvent& press);
    bool takeKey(QWidget& bar, const QKeyEvent& key);

    bool m_closing = false; ///< Qt's menu has the press now
};
