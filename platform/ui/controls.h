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

/// The application's controls: Qt's own, with what differs. Lists count from 1. A script that changes a
/// control raises no event. Texts set by script are on the screen at once, also inside a long job.

/// Plain text. "&x" is the access key of the control beside or below it, "&&" an ampersand.
class Label : public QLabel {
    Q_OBJECT
public:
    explicit Label(QWidget* parent = nullptr);
    explicit Label(const QString& text, QWidget* parent = nullptr);
    void setText(const QString& text);
    void setSunken(bool sunken = true);
    void setColours(const QColor& text, const QColor& background = {});

protected:
    bool event(QEvent* event) override;

private:
    QWidget* labelledControl() const;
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
    explicit DropDownList(QWidget* parent = nullptr);
    void setSorted(bool sorted) { m_sorted = sorted; } ///< by plain text
    int addItem(const QString& text);                  ///< its number; chooses nothing
    void deleteItem(int number);
    void reset(); ///< empty, its text ""
    int totalItems() const { return count(); }
    QString text(int number) const { return itemText(number - 1); }
    QString text() const { return currentText(); }
    void setText(const QString& text); ///< chooses the item that has it, else none
    int selectedIndex() const { return currentIndex() + 1; }
    void selectItem(int number); ///< no such item: none chosen
    void takeBack();             ///< what was chosen before the user's last choice is chosen again
    /// The last choice came by a key on the closed list: more may come, so the focus should stay here.
    bool isBrowsed() const { return m_browsed; }
    /// The first item after number `after` that begins with the text; -1 = none.
    int findItem(const QString& beginning, int after = 0) const;

    QSize sizeHint() const override;
    QSize minimumSizeHint() const override;
    void showPopup() override;

    /// Of a list above a grid: Enter on the closed list goes on like Tab, instead of pressing the default
    /// button.
    void setEnterGoesOn(bool on) { m_enterGoesOn = on; }

signals:
    void decided(); ///< after browsing the user goes on: this item it is

protected:
    bool focusNextPrevChild(bool next) override;
    void keyPressEvent(QKeyEvent* event) override;
    void wheelEvent(QWheelEvent* event) override;

private:
    bool m_sorted = false, m_browsed = false, m_enterGoesOn = false;
    int m_textWidth = 0;   ///< of the longest item
    QString m_before;      ///< the text when the user began to choose
    QElapsedTimer m_typed; ///< since the last letter
};

class ListBox : public QListWidget {
    Q_OBJECT
public:
    explicit ListBox(QWidget* parent = nullptr);
    void setSorted(bool sorted) { m_sorted = sorted; }
    void setMultiSelect(bool multi);
    int addItem(const QString& text);
    void addLine(const QString& text); ///< of a long job: at the end, in view, on the screen at once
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
    void chosen(); ///< by the user, also the item that was chosen already
    void doubleClickedByUser();

protected:
    void mousePressEvent(QMouseEvent* event) override;
    void mouseReleaseEvent(QMouseEvent* event) override;
    void mouseDoubleClickEvent(QMouseEvent* event) override;
    void keyPressEvent(QKeyEvent* event) override;

private:
    bool m_sorted = false, m_doubleClick = false;
    QElapsedTimer m_painted;
};

/// A number with arrows. Its range binds the arrows only; what is typed stands.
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
    void wheelEvent(QWheelEvent* event) override;

private:
    int m_lowest = 0, m_highest = 9999;
    QString m_known; ///< to scripts
};

/// A picture of the program by its bare name; nothing when there is none.
class Picture : public QLabel {
    Q_OBJECT
public:
    using QLabel::QLabel;
    void setPicture(const QString& bareName, const QSize& size); ///< as large as it fits
};

/// Text and, where it is valid, background of any control.
void setColours(QWidget* control, const QColor& text, const QColor& background = {});
/// Alt and this letter give the focus to a control that has no label.
void setAccessKey(QWidget* control, char letter);
