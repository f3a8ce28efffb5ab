#pragma once

#include <functional>
#include <QEvent>
#include <QObject>

class QComboBox;
class QKeyEvent;
class QMouseEvent;
class QWidget;

/// A drop-down list while it is open, in a cell as well as beside a grid. Its window only shows the entries:
/// the closed list keeps the focus and gets every key, and a click beside the window goes where it falls.
/// What keys mark is the closed list's current entry at once, while the mouse marks entries here alone: one
/// that it has only passed is never stored.
class OpenList : public QObject {
public:
    /// `mark` makes the entry that keys have marked the current one of the closed list; from 0, -1 = none.
    OpenList(QComboBox* list, std::function<void(int entry)> mark);

    static QWidget* window(); ///< the window of the list that is open now; null when none is

    void show(); ///< opens the list; to be called by its showPopup()
    bool isOpen() const;
    bool keeps(const QKeyEvent& key) const; ///< whether a key moves or chooses here, or closes the list
    bool takeKey(QKeyEvent& key);           ///< true: the key is done with
    std::function<void()> left;             ///< called when a click elsewhere has closed the list

protected:
    bool eventFilter(QObject* object, QEvent* event) override;

private:
    void takeBack();
    void choose();
    void follow(QObject* moved);
    bool takePress(const QObject* window, const QMouseEvent& press);
    bool takeOverEntries(const QEvent& event);
    bool takeLate(const QEvent& event);
    void drag(const QMouseEvent& event);
    void pass(QEvent::Type type, const QMouseEvent& event);

    QComboBox* m_list;
    std::function<void(int)> m_mark;
    int m_before = -1; ///< the current entry when the list opened
};
