#pragma once

#include "platform/db/value.h"

#include <functional>
#include <memory>
#include <QObject>
#include <vector>

class QAction;
class Window;

/// What choosing an item does, in the window whose menu it is. A Window& function serves as well.
using MenuAction = std::function<void(Window&)>;
/// Opens a window, which stays when the menu's own window closes.
MenuAction opens(const char* windowClass, const Value& parameter = {});
MenuAction triggers(const char* event, int number = 0);
MenuAction closes(); ///< closes the window of the menu, through its close question

/// An item's button in the toolbar. The button of a submenu drops down the submenu's items, which then have
/// no buttons of their own.
struct ToolButton {
    QString picture; ///< empty: no button
    QString tip;
    bool gap = false; ///< a gap before the button
};
constexpr bool gapBefore = true;
inline ToolButton toolButton(const char* picture, const char* tip, bool gap = false) {
    return {picture, tip, gap};
}

/// An item of a menu's table. Names are data ("m_-9", "m_25%") and an interface: windows switch items by
/// path.
struct MenuItem {
    enum State : char { Normal, Disabled, Hidden, Checked };

    QString name;
    QString caption;   ///< "&" access key; "-" a separator; the key named after a tab chooses the item
    QString help = {}; ///< shown in the status line while the item is highlighted
    MenuAction action = {};
    ToolButton button = {};
    State state = Normal; ///< to begin with; a click changes no check mark, only setChecked() does
    std::vector<MenuItem> items = {};
};
using MenuItems = std::vector<MenuItem>;

/// An item that holds others. A key in its caption is shown and binds nothing.
inline MenuItem submenu(const char* name, const char* caption, const char* help, MenuItems items,
                        const ToolButton& button = {}, MenuItem::State state = MenuItem::Normal) {
    return {name, caption, help, {}, button, state, std::move(items)};
}

/// Menus found by class name; the table is made anew for each menu:
///
///     static const MenuEntry m_vemu2("m_vemu2", [] { return MenuItems{...}; });
class MenuEntry {
public:
    using Make = std::function<MenuItems()>;
    MenuEntry(const char* className, Make make);
};
MenuItems menuTable(const QString& className); ///< empty when there is none

/// The menu of one frame. Shortcuts work in menu order: the first enabled item wins, before an edit field
/// does.
class Menu : public QObject {
    Q_OBJECT
public:
    Menu(Window& window, const QString& className);
    ~Menu() override;

    QString className() const { return m_className; }
    /// An item by its path ("m_codify.m_block.m_village") or its name alone, in any letter case.
    QAction* item(const QString& path) const;
    void setEnabled(const QString& path, bool enabled);
    void setChecked(const QString& path, bool checked);
    void setVisible(const QString& path, bool visible);
    bool isEnabled(const QString& path) const;
    bool isChecked(const QString& path) const;
    bool handleKey(int keyCombination); ///< true: an item took it

private:
    struct Private;
    std::unique_ptr<Private> d;
    QString m_className;
};

/// The menu of that class made last, for windows that switch items of another one; null when there is none.
Menu* findMenu(const QString& className);
