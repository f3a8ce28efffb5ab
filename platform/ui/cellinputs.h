#pragma once

#include "platform/data/definition.h"

#include <QCheckBox>
#include <QLineEdit>

/// What a cell's editor has to know.
struct CellContent {
    const Column& column;
    const std::vector<Code>& choices;
    Value value;
    QString shown; ///< the value as it is typed
};

/// The real widgets that can lie over a cell. Each serves all cells of its kind, one after another.
///
/// A cell is either chosen or being edited. Chosen: its whole text is marked, and the first key replaces it.
/// Being edited: keys go on in the text. Only words have a caret that moves in them; everything else is a
/// figure, and two figures never join.
class CellInput {
public:
    virtual ~CellInput() = default;

    virtual QWidget* widget() = 0;
    virtual void show(const CellContent& content) = 0;
    /// The typed text in the form that DataStore::check() takes.
    virtual QString text() const = 0;
    virtual void setText(const QString& text) = 0;

    virtual void choose() {}
    virtual bool isChosen() const { return true; }
    virtual bool isWords() const { return false; }
    /// Whether a key acts in the widget although it would lead on elsewhere: it does in an open list.
    virtual bool keeps(const QKeyEvent&) const { return false; }

    /// The data window passes clicks on; the widgets never get the mouse themselves. `again`: the cell was
    /// the current one already.
    virtual void click(const QMouseEvent& press, bool again) = 0;
    virtual void drag(const QMouseEvent&) {}

    std::function<void()> typed;  ///< after every keystroke that changed the text
    std::function<void()> picked; ///< an entry or a tick, to be stored at once
};

class FieldInput : public QLineEdit, public CellInput {
public:
    explicit FieldInput(QWidget* parent);
    QWidget* widget() override { return this; }
    void show(const CellContent& content) override;
    QString text() const override { return QLineEdit::text(); }
    void setText(const QString& text) override;
    void choose() override;
    bool isChosen() const override { return m_chosen; }
    bool isWords() const override;
    void click(const QMouseEvent& press, bool again) override;
    void drag(const QMouseEvent& move) override;

protected:
    bool event(QEvent* event) override;
    void inputMethodEvent(QInputMethodEvent* event) override;
    void keyPressEvent(QKeyEvent* event) override;
    void focusOutEvent(QFocusEvent* event) override;
    void paintEvent(QPaintEvent* event) override;

private:
    void showSelection(bool shown); ///< marked text is coloured only while the field has the focus

    bool m_chosen = true;
    bool m_isTyping = false; ///< the text changes by a key that types
    bool m_isText = false;
    QString m_prompt; ///< a new row's first text, such as "Type name here": it counts as no words
};

/// A tick box, switched by a click anywhere in its cell or by the space bar.
class TickInput : public QCheckBox, public CellInput {
public:
    explicit TickInput(QWidget* parent);
    QWidget* widget() override { return this; }
    void show(const CellContent& content) override { setText(content.value.text()); }
    QString text() const override { return isChecked() ? QStringLiteral("1") : QStringLiteral("0"); }
    void setText(const QString& text) override { setChecked(text.toDouble() != 0); }
    void click(const QMouseEvent&, bool) override { QCheckBox::click(); }

protected:
    void paintEvent(QPaintEvent* event) override; ///< as the other cells' boxes are drawn
};
