/*
 * Connects callbacks to the signals of user actions, by the control's class, and reads whether
 * text was typed, clearing that mark in the same call.
 */
#include "platform/ui/controlevents.h"

#include "platform/ui/controls.h"

void whenUserCauses(QWidget* control, const QByteArray& event, std::function<void()> run) {
    if (auto* button = qobject_cast<QAbstractButton*>(control)) {
        if (event == "clicked") QObject::connect(button, &QAbstractButton::clicked, run);
    } else if (auto* list = qobject_cast<DropDownList*>(control)) {
        // Unlike currentIndexChanged, activated isn't emitted when a script sets the index.
        if (event == "selectionchanged") QObject::connect(list, &QComboBox::activated, run);
    } else if (auto* box = qobject_cast<ListBox*>(control)) {
        if (event == "selectionchanged") QObject::connect(box, &ListBox::picked, run);
        if (event == "doubleclicked") QObject::connect(box, &ListBox::doubleClickedByUser, run);
    }
}

bool takeTyped(QWidget* control) {
    if (auto* text = qobject_cast<QPlainTextEdit*>(control)) {
        const bool typed = text->document()->isModified();
        text->document()->setModified(false);
        return typed;
    }
    // A spin box is no QLineEdit, so the cast below would miss it and report nothing typed.
    if (auto* masked = qobject_cast<MaskedEdit*>(control)) return masked->takeTyped();
    auto* edit = qobject_cast<QLineEdit*>(control);
    if (!edit) return false;
    const bool typed = edit->isModified();
    edit->setModified(false);
    return typed;
}
