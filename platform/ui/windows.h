#pragma once

#include "platform/ui/window.h"

/// Opening windows by class name, and reaching the open ones.

/// Enters a window class in the catalogue: static const WindowEntry<w_show> w_show_entry("w_show");
/// A later entry replaces an earlier one.
class WindowEntryBase {
public:
    using Make = std::function<Window*()>;
    WindowEntryBase(const char* className, Make make);
};
template <class T> class WindowEntry : public WindowEntryBase {
public:
    explicit WindowEntry(const char* className) : WindowEntryBase(className, [] { return new T; }) {}
};
bool windowExists(const QString& className);

/// Opens a window. The call returns after a modal window has closed, for others at once. A class already open
/// is raised and keeps its parameter; its event ue_opened_again(int) hears for what else it was opened. A
/// class that isn't there: a plain box says so. `parent` is for child windows.
void openWindow(const QString& className, const Value& parameter = {}, Window* parent = nullptr);
/// Opens a window made on the spot; it belongs to the system from now on, and can still be read in the script
/// that opened it after it has closed.
void openWindow(Window* window, const Value& parameter = {}, Window* parent = nullptr);

/// The open window of that class, hidden ones too; null when there is none.
Window* findWindow(const QString& className);
template <class T> T* findWindow(const QString& className) { return qobject_cast<T*>(findWindow(className)); }
QList<Window*> openWindows();

/// Asks every other open window to close, the newest first; one refusal stops it and gives false.
bool closeOtherWindows(const QList<const Window*>& except);
/// Ends the program after the current script: its windows go without further questions.
void endApplication();

/// Runs `first`, then the program until its last window, hidden ones included, has closed.
int runApplication(const std::function<void()>& first);
