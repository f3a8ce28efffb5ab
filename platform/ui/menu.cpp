/*
 * Builds a window's menu bar and toolbar from a table registered under a class name, and later
 * finds, switches and triggers the items. MenuEntry objects put the makers of tables into one
 * catalogue, from which the Menu constructor takes its own and adds it level by level. Each item
 * lands in one flat list with its lower-case path and key, and both lookups and shortcuts walk
 * that list, so the first match in menu order wins. Mouse, toolbar button and key all end in the
 * same triggered signal, which runs the item's action as a script.
 */
#include "platform/ui/menu.h"

#include "platform/system/log.h"
#include "platform/ui/controls.h"
#include "platform/ui/dataview.h"
#include "platform/ui/icons.h"
#include "platform/ui/script.h"
#include "platform/ui/windows.h"

#include <QHash>
#include <QKeySequence>
#include <QMenu>
#include <QMenuBar>
#include <QToolBar>
#include <QToolButton>

namespace {

// Made at the first call, because static MenuEntry objects elsewhere may register before this
// file's own statics would exist.
QHash<QString, MenuEntry::Make>& menuCatalogue() {
    static QHash<QString, MenuEntry::Make> entries;
    return entries;
}

std::vector<Menu*>& menus() {
    static std::vector<Menu*> made; // in the order in which they were made
    return made;
}

// The key named after the caption's tab: "Save\tCtrl+S" gives Ctrl+S. Without a tab the result is
// 0, which handleKey() never matches.
int keyOf(const QString& caption) {
    const QKeySequence keys(caption.section('\t', 1));
    return keys.isEmpty() ? 0 : keys[0].toCombined();
}

int timesRead(const Window& window) {
    int times = 0;
    for (const DataView* grid : window.findChildren<DataView*>()) times += grid->timesRead();
    return times;
}

/// Takes the entry that the user has just searched in a list beside a grid. False: the command has to wait,
/// for the entry was refused, or has brought rows that he hasn't seen yet.
bool takeSearched(const Window& window) {
    auto* list = qobject_cast<DropDownList*>(window.focusWidget());
    // Counted before takeChoice(), which may make a grid read: a higher count afterwards means
    // rows that are new to the user.
    const int before = timesRead(window);
    return !list || (list->takeChoice() && timesRead(window) == before);
}

} // namespace

struct Menu::Private {
    struct Entry {
        QString path; ///< lower case
        QAction* action;
        int key;
    };
    Window& window;
    QToolBar* toolbar = nullptr;
    std::vector<Entry> entries; ///< in menu order

    void add(const MenuItem& item, QWidget* parent, const QString& parentPath, bool inToolbar);
    QAction* make(const MenuItem& item, QWidget* parent);
    void addButton(const ToolButton& button, QAction* action);
};

// Names are kept in lower case, as menuTable() looks them up; a second entry of the same name
// replaces the first.
MenuEntry::MenuEntry(const char* className, Make make) {
    menuCatalogue()[QString(className).toLower()] = std::move(make);
}

MenuItems menuTable(const QString& className) {
    const auto make = menuCatalogue().value(className.toLower());
    return make ? make() : MenuItems();
}

MenuAction opens(const char* windowClass, const Value& parameter) {
    return [name = QString(windowClass), parameter](Window&) { openWindow(name, parameter); };
}

MenuAction triggers(const char* event, int number) {
    return [name = QString(event), number](Window& window) { window.trigger(name, number); };
}

MenuAction closes() {
    return [](Window& window) { window.close(); };
}

Menu::Menu(Window& window, const QString& className)
    : QObject(&window), d(new Private{window, nullptr, {}}), m_className(className.toLower()) {
    menus().push_back(this);
    for (const MenuItem& item : menuTable(className)) d->add(item, window.menuBar(), "", true);
}

// findMenu() hands out pointers from this list, so a menu has to leave it before it is gone.
Menu::~Menu() { std::erase(menus(), this); }

// Adds an item and then what it holds: "m_block" inside "m_codify" gets the path
// "m_codify.m_block". The inner items may have buttons only if no item above them has one.
void Menu::Private::add(const MenuItem& item, QWidget* parent, const QString& parentPath, bool inToolbar) {
    const QString path = parentPath + item.name.toLower();
    QAction* action = make(item, parent);
    entries.push_back({path, action, item.action ? keyOf(item.caption) : 0});
    const bool hasButton = inToolbar && !item.button.picture.isEmpty();
    if (hasButton) addButton(item.button, action);
    for (const MenuItem& inner : item.items) add(inner, action->menu(), path + '.', inToolbar && !hasButton);
}

QAction* Menu::Private::make(const MenuItem& item, QWidget* parent) {
    const bool separator = item.caption == "-";
    auto* action = new QAction(separator ? QString() : item.caption, parent);
    parent->addAction(action);
    action->setSeparator(separator);
    action->setStatusTip(item.help);
    action->setIconVisibleInMenu(false);
    // The parent matters beyond ownership: OpenMenus knows a menu of the first level by its
    // parent, the menu bar.
    if (!item.items.empty()) action->setMenu(new QMenu(parent));
    action->setVisible(item.state != MenuItem::Hidden);
    action->setEnabled(item.state != MenuItem::Disabled);
    if (item.state == MenuItem::Checked) {
        action->setCheckable(true);
        action->setChecked(true);
    }
    QObject::connect(action, &QAction::triggered, &window, [this, action, run = item.action] {
        // Qt has switched the check mark, which only scripts may do: it is switched back.
        if (action->isCheckable()) action->setChecked(!action->isChecked());
        // A searched entry is taken first, so that the command works with it; if that fails, the
        // click does nothing more.
        if (run && takeSearched(window)) runScript([&] { run(window); });
    });
    return action;
}

void Menu::Private::addButton(const ToolButton& button, QAction* action) {
    // The toolbar comes with the first button, so a menu without buttons has none, and a gap
    // before the first button is dropped.
    if (!toolbar) {
        toolbar = window.addToolBar("Toolbar");
        toolbar->setMovable(false);
        toolbar->setIconSize({22, 22});
    } else if (button.gap) {
        toolbar->addSeparator();
    }
    // The button gets an action of its own, which passes clicks on to the menu's action and
    // follows when that is enabled or disabled.
    if (action->parent() == window.menuBar()) { // in the menu bar an icon would hide the text
        auto* ownAction = new QAction(toolbar);
        QObject::connect(ownAction, &QAction::triggered, action, &QAction::trigger);
        QObject::connect(action, &QAction::enabledChanged, ownAction, &QAction::setEnabled);
        action = ownAction;
    }
    const QString text = button.tip.trimmed();
    action->setIcon(findIcon(button.picture));
    action->setIconText(text);
    action->setToolTip(QString(text).replace("&&", "&"));
    toolbar->addAction(action);
    if (action->menu())
        qobject_cast<QToolButton*>(toolbar->widgetForAction(action))->setPopupMode(QToolButton::InstantPopup);
}

// A name alone matches behind a dot: "m_village" finds "m_codify.m_block.m_village", but not
// "m_newvillage". An unknown path is logged and gives null; the setters then do nothing and the
// queries answer false.
QAction* Menu::item(const QString& path) const {
    const QString wanted = path.toLower();
    for (const auto& entry : d->entries)
        if (entry.path == wanted || entry.path.endsWith('.' + wanted)) return entry.action;
    logLine("The menu " + m_className + " has no item " + path);
    return nullptr;
}

void Menu::setEnabled(const QString& path, bool enabled) {
    if (QAction* action = item(path)) action->setEnabled(enabled);
}

void Menu::setChecked(const QString& path, bool checked) {
    QAction* action = item(path);
    if (!action) return;
    // Even unchecking makes an item checkable; from then on the handler in make() undoes Qt's
    // switching at each click.
    action->setCheckable(true);
    action->setChecked(checked);
}

void Menu::setVisible(const QString& path, bool visible) {
    if (QAction* action = item(path)) action->setVisible(visible);
}

bool Menu::isEnabled(const QString& path) const {
    const QAction* action = item(path);
    return action && action->isEnabled();
}

bool Menu::isChecked(const QString& path) const {
    const QAction* action = item(path);
    return action && action->isChecked();
}

// Keys of the number pad count like the others. A disabled item is passed over, so a later one
// with the same key can take it. True also comes back when takeSearched() has held the command up.
bool Menu::handleKey(int keyCombination) {
    const int key = keyCombination & ~int(Qt::KeypadModifier);
    for (const auto& entry : d->entries) {
        if (entry.key != key || !key || !entry.action->isEnabled()) continue;
        entry.action->trigger();
        return true;
    }
    return false;
}

Menu* findMenu(const QString& className) {
    const QString wanted = className.toLower();
    // Searched from the end, since new menus are appended: the youngest of several wins.
    const auto last = std::find_if(menus().rbegin(), menus().rend(),
                                   [&](const Menu* menu) { return menu->className() == wanted; });
    return last == menus().rend() ? nullptr : *last;
}
