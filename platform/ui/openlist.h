#pragma once

#include <functional>
#include <QObject>

class QComboBox;
class QKeyEvent;
class QMouseEvent;
class QWidget;

/// A drop-down list while it is open, in a cell as well as beside a grid. A click beside it closes it and
/// counts where it fell. Whoever goes on by such a click or by Tab takes the entry that keys have marked,
/// never one that only the mouse has passed.
class OpenList : public QObject {
public:
    /// `take` gets the marked entry, from 0; -1 = keys have marked none.
    OpenList(QComboBox* list, std::function<void(int entry)> take);

    static QWidget* window(); ///< the window of the list that is open now; null when none is

    void watch(); ///< to be called by the list's showPopup(); watches until the list closes
    /// Closes it and takes the marked entry; the key has its usual effect in the closed list.
    void leave(const QKeyEvent& key);
    /// Gets each key before Qt's list does. True: the key is done with.
    std::function<bool(const QKeyEvent& key)> typed;

protected:
    bool eventFilter(QObject* object, QEvent* event) override;

private:
    bool takeKey(const QKeyEvent& key);
    bool takePress(const QMouseEvent& press);
    void close();
    int current() const;

    QComboBox* m_list;
    std::function<void(int)> m_take;
    bool m_byKey = false; ///< the current entry has been marked by the last key
    int m_marked = -1;    ///< the entry that keys had marked before the mouse moved on
};
