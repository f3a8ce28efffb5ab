/*
 * Creates windows from a catalogue of class names and finds the open ones. Opening by name first
 * looks for an open window of that class and only then calls the catalogue's maker. Showing,
 * closing and ending are left to WindowSystem.
 */
#include "platform/ui/windows.h"

#include "platform/ui/dialogs.h"
#include "platform/ui/windowsystem.h"

#include <QHash>

namespace {

QHash<QString, WindowEntryBase::Make>& catalogue() {
    // Entries are added by static objects, whose order of construction across source files is
    // open; a static inside a function exists from the first call on.
    static QHash<QString, WindowEntryBase::Make> entries;
    return entries;
}

} // namespace

WindowEntryBase::WindowEntryBase(const char* className, Make make) {
    catalogue()[QString(className).toLower()] = std::move(make);
}

bool windowExists(const QString& className) { return catalogue().contains(className.toLower()); }

void openWindow(const QString& className, const Value& parameter, Window* parent) {
    WindowSystem& system = WindowSystem::instance();
    if (system.isEnding()) return;
    if (Window* there = findWindow(className)) {
        system.bringForward(there);
        // The open window may be showing something else: this event tells it what is wanted now.
        there->trigger("ue_opened_again", int(parameter.integer()));
        return;
    }
    const auto make = catalogue().value(className.toLower());
    if (!make)
        return messageBox("Not available", "The window " + className + " isn't part of this program yet.");
    system.open(make(), className, parameter, parent);
}

void openWindow(Window* window, const Value& parameter, Window* parent) {
    // There is no search for an open window here, so a second one of the same class can open
    // beside the first.
    WindowSystem::instance().open(window, window->metaObject()->className(), parameter, parent);
}

Window* findWindow(const QString& className) {
    for (Window* window : openWindows())
        if (window->className() == className.toLower()) return window;
    return nullptr;
}

QList<Window*> openWindows() { return WindowSystem::instance().windows(); }

bool closeOtherWindows(const QList<const Window*>& except) {
    // A window that another one's closing has closed meanwhile is still in this copy; its close()
    // then gives true.
    const QList<Window*> windows = openWindows();
    for (auto window = windows.crbegin(); window != windows.crend(); ++window)
        if (!except.contains(*window) && !(*window)->close()) return false;
    return true;
}

void endApplication() { WindowSystem::instance().end(); }
int runApplication(const std::function<void()>& first) { return WindowSystem::instance().run(first); }
