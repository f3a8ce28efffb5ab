#pragma once

#include <QObject>

/// A click beside an open menu closes the menu and counts, like one beside an open list. On X11 Qt only
/// closes the menu: figures typed after the click would go into the cell that was left.
class OpenMenus : public QObject {
public:
    explicit OpenMenus(QObject* parent);

protected:
    bool eventFilter(QObject* object, QEvent* event) override;

private:
    bool m_closing = false; ///< Qt's menu has the press now
};
