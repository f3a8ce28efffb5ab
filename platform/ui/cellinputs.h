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
class CellInput {
public:
    virtual ~CellInput() = default;

    virtual QWidget* widget() = 0;
    virtual void show(const CellContent& content) = 0;
    /// As DataStore::check() takes it.
    virtual QString text() const = 0;
    virtual void setText(const QString& text) = 0;
    virtual void selectAll() {} ///< the next key begins anew

    std::function<void()> typed;  ///< after every keystroke that changed the text
    std::function<void()> chosen; ///< an entry or a tick, to be stored at once
};

class FieldInput : public QLineEdit, public CellInput {
public:
    explicit FieldInput(QWidget* parent);
    QWidget* widget() override { return this; }
    void show(const CellContent& content) override;
    QString text() const override { return QLineEdit::text(); }
    void setText(const QString& text) override { QLineEdit::setText(text); }
    void selectAll() override { QLineEdit::selectAll(); }

protected:
    void focusInEvent(QFocusEvent* event) override;
    void focusOutEvent(QFocusEvent* event) override;

private:
    void showSelection(bool shown); ///< only while keys go here
};

/// Ticked or not: anywhere in its cell, by a click or the space bar.
class TickInput : public QCheckBox, public CellInput {
public:
    explicit TickInput(QWidget* parent);
    QWidget* widget() override { return this; }
    void show(const CellContent& content) override { setText(content.value.text()); }
    QString text() const override { return isChecked() ? QStringLiteral("1") : QStringLiteral("0"); }
    void setText(const QString& text) override { setChecked(text.toDouble() != 0); }

protected:
    bool hitButton(const QPoint& position) const override { return rect().contains(position); }
};
