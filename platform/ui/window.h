#pragma once

#include "platform/db/value.h"

#include <functional>
#include <map>
#include <QMainWindow>
#include <QPointer>

class Button;
class Label;
class Menu;
class QTimer;

/// A window of the application. Its events are slots with lower-case names, found by name:
///
///     void open();       before it is shown; may close() it, then it never is
///     void show_again(); a hidden window is shown again
///     bool closequery(); every road of closing asks it; false refuses
///     void close_();     it is closing for good
///     void timer();      see startTimer
///     void ue_save();    any event of its own, also with one int: void ue_zoom(int)
///
/// Scripts of controls are attached with on(). Every script runs inside runScript().
class Window : public QMainWindow {
    Q_OBJECT
public:
    enum Kind {
        Frame,        ///< menu, toolbar and status line of its own; the opener goes on
        Modal,        ///< the opener waits; Esc closes it like its close box
        ModalNoClose, ///< neither Esc nor Alt+F4 closes it
        Banner,       ///< modal, without a title bar
        Modeless,     ///< the opener goes on
        Child,        ///< goes with its parent
        PopUp         ///< fixed frame, can be minimised
    };
    explicit Window(Kind kind);
    ~Window() override;

    Kind kind() const { return m_kind; }
    bool isModalKind() const { return m_kind == Modal || m_kind == ModalNoClose || m_kind == Banner; }
    /// The class name with which the window was opened, in lower case.
    QString className() const { return m_className; }
    /// The value with which the window was opened; 0 and "" without one. A number is cut to whole, null stays
    /// null.
    Value parameter() const { return m_parameter; }

    /// A control by its name in any letter case; null when there is none of that type.
    template <class T = QWidget> T* control(const QString& name) const {
        return qobject_cast<T*>(findControl(name));
    }

    /// A script for a control's event: "clicked", "selectionchanged", "modified", "getfocus", "losefocus",
    /// "doubleclicked". It runs when the user causes the event or trigger() asks for it, never when a script
    /// changes the control.
    void on(QWidget* control, const char* event, std::function<void()> script);
    /// Runs the control's script only: nothing is ticked or chosen; works on hidden and disabled controls.
    void trigger(QWidget* control, const char* event);
    /// Runs the window's event now, in any letter case; an unknown name is only logged.
    void trigger(const QString& event, int number = 0);
    /// Runs the window's event after the current script, when closing dialogs have gone and this window is
    /// drawn.
    void post(const QString& event);

    /// Asks closequery, then closes; false when it stays open. The object lives on until no script runs.
    bool close();
    bool isClosed() const { return m_closed; }

    /// Enter presses this button from everywhere in the window, even while it is hidden, but not while it is
    /// disabled.
    void setDefaultButton(Button* button);
    /// Gives a control the focus; one that is still disabled gets it if the same script enables it.
    void setFocusOn(QWidget* control);
    void setMenu(const QString& menuClass); ///< menu bar, toolbar and shortcuts from that menu's table
    Menu* menu() const { return m_menu; }
    void setStatus(const QString& text); ///< in the status line; on screen at once
    void startTimer(int seconds);        ///< 0 stops it
    void maximise();
    void centre();

    void setVisible(bool visible) override;

protected:
    /// A control inside this window: created, named, with its text. Put it into a layout yourself.
    template <class T> T* add(const char* name, const QString& text = {}) {
        auto* control = new T(body());
        control->setObjectName(name);
        if (text.isNull()) return control;
        if constexpr (requires { control->setCaption(text); })
            control->setCaption(text);
        else if constexpr (requires { control->setText(text); })
            control->setText(text);
        else if constexpr (requires { control->setTitle(text); })
            control->setTitle(text);
        return control;
    }
    QWidget* body() const { return m_body; } ///< where controls and the layout live
    void addStatusLine();                    ///< a frame has one

    void closeEvent(QCloseEvent* event) override;
    void keyPressEvent(QKeyEvent* event) override;

private:
    friend class WindowSystem;
    QWidget* findControl(const QString& name) const;
    void fitToScreen();
    void moveToCentre();
    void focusMoved(QWidget* now);

    Kind m_kind;
    QString m_className;
    Value m_parameter;
    QWidget* m_body;
    Menu* m_menu = nullptr;
    Label* m_status = nullptr;
    QTimer* m_timer = nullptr;
    QPointer<Button> m_defaultButton;
    QPointer<QWidget> m_focus; ///< the control that has the focus or had it last
    std::map<std::pair<QWidget*, QByteArray>, std::function<void()>> m_scripts;
    bool m_shown = false, m_centred = false, m_closed = false;
};
