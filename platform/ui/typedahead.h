#pragma once

#include <QObject>
#include <QPointer>

class QKeyEvent;
class QWindow;
class Window;

/// The clerk doesn't wait for a window that he has opened: he types on. Keys that were typed before it was
/// there come to the former window; they go on into the new one, each once and in their order. Those for a
/// window that has gone change nothing.
class TypedAhead : public QObject {
public:
    explicit TypedAhead(QObject* parent);
    void windowOpened(Window* window); ///< waits a moment, until the new window gets the keys

protected:
    bool eventFilter(QObject* object, QEvent* event) override;

private:
    bool isLate(const QWindow& typedInto) const;

    QPointer<Window> m_opened; ///< a new window, until the first key or click reaches it in time
    bool m_isLate = false;     ///< the key that is announced was typed before the new window got the keys
};
