/*
 * Gives the tests a window whose event slots write to a global journal, each entry led by the name
 * of the window. Some slots then run a callback that the test has set, so a test decides from
 * outside what happens during an event.
 */
#pragma once

#include "platform/ui/controls.h"
#include "platform/ui/windows.h"

#include <QBoxLayout>
#include <QWindow>

inline QStringList journal; ///< what happened, in order

/// A window that writes down its events. Tests give it controls and scripts from outside.
class JournalWindow : public Window {
    Q_OBJECT
public:
    explicit JournalWindow(Kind kind, const QString& name = "w") : Window(kind), m_name(name) {
        new QVBoxLayout(body());
        setWindowTitle(name);
    }
    ~JournalWindow() override { note("deleted"); }

    template <class T> T* put(const char* name, const QString& text = {}) {
        T* control = add<T>(name, text);
        body()->layout()->addWidget(control);
        return control;
    }
    void note(const QString& what) const { journal << m_name + " " + what; }

    // An empty callback is skipped, so a test sets only those it needs.
    std::function<void()> whenOpened, whenPosted, whenAsked;
    bool mayClose = true;

private slots:
    void open() {
        note("open");
        if (whenOpened) whenOpened();
    }
    void ue_postopen() {
        note(windowHandle()->isExposed() ? "postopen, drawn" : "postopen, not drawn");
        if (whenPosted) whenPosted();
    }
    void show_again() { note("show"); }
    // The journal gets its entry before the callback runs, and mayClose is read after it, so the
    // callback can still change the answer.
    bool closequery() {
        note("closequery");
        if (whenAsked) whenAsked();
        return mayClose;
    }
    void close_() { note("close"); }
    void ue_zoom(int percent) { note("zoom " + QString::number(percent)); }
    void ue_fail() { throw std::runtime_error("the disk is full"); }

private:
    QString m_name;
};
