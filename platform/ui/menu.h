#pragma once

#include "platform/db/value.h"

#include <functional>
#include <memory>
#include <QObject>
#include <vector>

class QAction;
class Window;

/// What an item does when it is chosen.
struct MenuAction {
    enum Kind { Nothing, Open, Trigger, Call } kind = Nothing;
    QString name = {};    ///< of the window class or the event
    Value parameter = {}; ///< of the window, or the event's number
    std::function<void(Window&)> call = {};
};
inline MenuAction opens(const char* windowClass, const Value& parameter = {}) {
    return {MenuAction::Open, windowClass, parameter, {}};
}
inline MenuAction triggers(const char* event, int number = 0) {
    return {MenuAction::Trigger, event, number, {}};
}
inline MenuAction calls(std::function<void(Window&)> function) {
    return {MenuAction::Call, {}, {}, std::move(function)};
}

/// An item of a menu's table. Names are data ("m_-9", "m_25%") and an interface: windows switch items by
/// path.
struct MenuItem {
    QString name;
    QString caption; ///< "&" access key; "-" a separator; a shortcut's text after a tab
    MenuAction action = {};
    QString help = {};    ///< shown in the status line while the item is highlighted
    QString picture = {}; ///< makes it a button of the toolbar as well
    QString tip = {};     ///< text of that button
    int shortcut = 0;     ///< a QKeyCombination; binds even where the caption shows none
    bool gap = false;     ///< before the button
    bool visible = true, enabled = true, checked = false;
    int columns = 1; ///< of the drop-down
    std::vector<MenuItem> items = {};
};

/// Menus found by class name: static const MenuEntry m_vemu2("m_vemu2", [] { return
/// std::vector<MenuItem>{...}; });
class MenuEntry {
public:
    using Make = std::function<std::vector<MenuItem>()>;
    MenuEntry(const char* className, Make make);
};
const std::vector<MenuItem>* findMenuTable(const QString& className);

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
