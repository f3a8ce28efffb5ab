#pragma once

#include <QCheckBox>
#include <QComboBox>
#include <QGroupBox>
#include <QLabel>
#include <QLineEdit>
#include <QListWidget>
#include <QPlainTextEdit>
#include <QPushButton>
#include <QRadioButton>
#include <QSpinBox>

/// The application's controls: Qt's own, with what differs. Lists count from 1. A script that changes a
/// control raises no event. Texts set by script are on the screen at once, also inside a long job.

/// "&x" is the access key of the control that follows, "&&" an ampersand.
class Label : public QLabel {
    Q_OBJECT
public:
    using QLabel::QLabel;
    void setText(const QString& text);
    void setSunken(bool sunken = true);
    void setColours(const QColor& text, const QColor& background = {});
};

class Button : public QPushButton {
    Q_OBJECT
public:
    using QPushButton::QPushButton;

protected:
    bool event(QEvent* event) override; ///< its access key takes the focus first, then clicks at once
};

using CheckBox = QCheckBox;
using RadioButton = QRadioButton;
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

/// What drop-down lists and list boxes share: lines counted from 1, texts kept exactly as given.
/// A drop-down list is never typed into.
class DropDownList : public QComboBox {
    Q_OBJECT
public:
    explicit DropDownList(QWidget* parent = nullptr);
    void setSorted(bool sorted) { m_sorted = sorted; } ///< by plain text
    int addItem(const QString& text);                  ///< its number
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

protected:
    void wheelEvent(QWheelEvent* event) override;

private:
    bool m_sorted = false;
};

class ListBox : public QListWidget {
    Q_OBJECT
public:
    explicit ListBox(QWidget* parent = nullptr);
    void setSorted(bool sorted) { m_sorted = sorted; }
    void setMultiSelect(bool multi);
    int addItem(const QString& text); ///< scrolls to it
    void deleteItem(int number);
    void reset();
    int totalItems() const { return count(); }
    QString text(int number) const;
    QString selectedItem() const; ///< "" = none
    int selectedIndex() const;    ///< -1 = none
    void selectItem(int number);
    bool isSelected(int number) const;
    void setSelected(int number, bool selected);
    int findItem(const QString& beginning, int after = 0) const;

private:
    bool m_sorted = false;
};

/// A number with arrows. Its range binds the arrows only; what is typed stands.
class MaskedEdit : public QAbstractSpinBox {
    Q_OBJECT
public:
    explicit MaskedEdit(QWidget* parent = nullptr);
    void setRange(int lowest, int highest, int digits);
    QString text() const { return lineEdit()->text(); }
    void setText(const QString& text);

protected:
    void stepBy(int steps) override;
    StepEnabled stepEnabled() const override { return StepUpEnabled | StepDownEnabled; }

private:
    int m_lowest = 0, m_highest = 9999;
};

/// A picture of the program by its bare name; nothing when there is none.
class Picture : public QLabel {
    Q_OBJECT
public:
    using QLabel::QLabel;
    void setPicture(const QString& bareName, const QSize& size = {});
};
