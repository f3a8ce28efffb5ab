#pragma once

#include <QAbstractSpinBox>
#include <QCheckBox>
#include <QComboBox>
#include <QElapsedTimer>
#include <QGroupBox>
#include <QLabel>
#include <QLineEdit>
#include <QListWidget>
#include <QPlainTextEdit>
#include <QPushButton>
#include <QRadioButton>

class LeaveGuard;
class OpenList;

/// The application's controls: Qt's own ones, changed where the program needs it. Lists count from 1. A
/// script that changes a control raises no event. Texts set by script are on the screen at once, also inside
/// a long job.

/// A label begins with a caption, in which "&x" is the access key of the control beside or below it and "&&"
/// an ampersand. A text that is set later, such as a name, is shown as it is.
class Label : public QLabel {
    Q_OBJECT
public:
    explicit Label(QWidget* parent = nullptr);
    explicit Label(const QString& caption, QWidget* parent = nullptr);
    void setCaption(const QString& caption);
    void setText(const QString& text);
    void setSunken(bool sunken = true);
    void setColours(const QColor& text, const QColor& background = {});

protected:
    bool event(QEvent* event) override;

private:
    QWidget* labelledControl() const;
    QWidget* nearestOf(const QList<QWidget*>& controls) const;
};

class Button : public QPushButton {
    Q_OBJECT
public:
    explicit Button(QWidget* parent = nullptr) : QPushButton(parent) { setAutoDefault(false); }
};

class RadioButton : public QRadioButton {
    Q_OBJECT
public:
    using QRadioButton::QRadioButton;
    void setChecked(bool checked); ///< a script may clear all buttons of a group
};

using CheckBox = QCheckBox;
using GroupBox = QGroupBox;
using TextBox = QPlainTextEdit;

class LineEdit : public QLineEdit {
    Q_OBJECT
public:
    using QLineEdit::QLineEdit;
    void setPassword() { setEchoMode(Password); }
    void selectAllOnFocus() { m_selectAll = true; }

protected:
    void focusInEvent(QFocusEvent* event) override;

private:
    bool m_selectAll = false;
};

/// A list to choose from, never typed into. Texts stay exactly as given.
class DropDownList : public QComboBox {
    Q_OBJECT
public:
    /// When a choice raises "selectionchanged". One made in the open list always does.
    enum Acts : char {
        AtOnce,    ///< with every key on the closed list
        WhenTaken, ///< beside a grid: typing only searches, until the user goes on; arrows act at each step
        WhenOpen   ///< never by a key on the closed list, which opens it
    };

    explicit DropDownList(QWidget* parent = nullptr);
    void setActs(Acts acts) { m_acts = acts; }
    void setSorted(bool sorted) { m_sorted = sorted; } ///< by plain text
    int addItem(const QString& text);                  ///< returns its number; chooses nothing
    void deleteItem(int number);
    void reset(); ///< empty, its text ""
    int totalItems() const { return count(); }
    QString text(int number) const { return itemText(number - 1); }
    QString text() const { return currentText(); }
    void setText(const QString& text); ///< chooses the item that has it, else none
    int selectedIndex() const { return currentIndex() + 1; }
    void selectItem(int number); ///< no such item: none chosen
    /// The first item after number `after` that begins with the text; -1 = none.
    int findItem(const QString& beginning, int after = 0) const;

    /// What was chosen before the user's last choice is chosen again.
    void takeBack();
    /// The user goes on: the entry that he has searched by typing is his choice. False: the script took it
    /// back.
    bool takeChoice();
    /// For a script that does more than show rows. True: a key on the closed list has raised the event, and
    /// more keys may follow. The script does nothing yet, and the event comes again when the user goes on.
    bool postpone();

    QSize sizeHint() const override;
    QSize minimumSizeHint() const override;
    void showPopup() override;

protected:
    bool focusNextPrevChild(bool next) override;
    void inputMethodEvent(QInputMethodEvent* event) override;
    void keyPressEvent(QKeyEvent* event) override;
    void wheelEvent(QWheelEvent* event) override;

private:
    void beginChoice();
    void search(const QString& letter);
    void mark(int item);
    void setWaiting(bool waiting);

    Acts m_acts = AtOnce;
    bool m_sorted = false;
    int m_textWidth = 0; ///< width of the longest item's text

    QString m_before;        ///< the text when the user began to choose
    bool m_waiting = false;  ///< a choice that hasn't been taken yet
    bool m_stepping = false; ///< a key on the closed list raises the event
    QString m_typed;         ///< what the user has typed since the list was entered
    QElapsedTimer m_lastLetter;
    OpenList* m_open;
    LeaveGuard* m_guard;
};

class ListBox : public QListWidget {
    Q_OBJECT
public:
    explicit ListBox(QWidget* parent = nullptr);
    void setSorted(bool sorted) { m_sorted = sorted; }
    void setMultiSelect(bool multi);
    int addItem(const QString& text);
    void addLine(const QString& text); ///< for the report of a long job: drawn at once
    void deleteItem(int number);
    int totalItems() const { return count(); }
    QString text(int number) const;
    QString selectedItem() const; ///< "" = none
    int selectedIndex() const;    ///< -1 = none
    void selectItem(int number);  ///< and scrolls to it; no such item: none
    bool isSelected(int number) const;
    void setSelected(int number, bool selected);
    int findItem(const QString& beginning, int after = 0) const;

signals:
    void picked(); ///< the user has picked an item, perhaps the one that was chosen already
    void doubleClickedByUser();

protected:
    void mousePressEvent(QMouseEvent* event) override;
    void mouseMoveEvent(QMouseEvent* event) override;
    void mouseReleaseEvent(QMouseEvent* event) override;
    void mouseDoubleClickEvent(QMouseEvent* event) override;
    void keyPressEvent(QKeyEvent* event) override;

private:
    bool m_sorted = false, m_doubleClick = false;
    QElapsedTimer m_painted;
};

/// An edit field for a number, with arrows. Its range binds the arrows only; what is typed stands.
class MaskedEdit : public QAbstractSpinBox {
    Q_OBJECT
public:
    explicit MaskedEdit(QWidget* parent = nullptr);
    void setRange(int lowest, int highest, int digits);
    QString text() const { return lineEdit()->text(); }
    void setText(const QString& text);
    bool takeTyped(); ///< true once after the user has changed the text

    void stepBy(int steps) override;

protected:
    StepEnabled stepEnabled() const override { return StepUpEnabled | StepDownEnabled; }
    void focusInEvent(QFocusEvent* event) override;
    void mousePressEvent(QMouseEvent* event) override;
    void wheelEvent(QWheelEvent* event) override;

private:
    int m_lowest = 0, m_highest = 9999;
    QString m_known; ///< the text that scripts know; another one has been typed
};

/// A picture of the program by its bare name; nothing when there is none.
class Picture : public QLabel {
    Q_OBJECT
public:
    using QLabel::QLabel;
    void setPicture(const QString& bareName, const QSize& size); ///< as large as it fits
};

/// Sets the colour of any control's text and, where `background` is valid, of its background.
void setColours(QWidget* control, const QColor& text, const QColor& background = {});
/// Alt and this letter give the focus to a control that has no label.
void setAccessKey(QWidget* control, char letter);
