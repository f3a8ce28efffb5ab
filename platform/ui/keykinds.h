#pragma once

#include <QKeyEvent>

/// What a key means wherever something can be typed.

inline bool isModifier(int key) {
    return (key >= Qt::Key_Shift && key <= Qt::Key_ScrollLock) || key == Qt::Key_AltGr;
}

inline bool isEnter(int key) { return key == Qt::Key_Return || key == Qt::Key_Enter; }

/// An arrow, Home, End, Page Up or Page Down.
inline bool isMove(int key) { return key >= Qt::Key_Home && key <= Qt::Key_PageDown; }

/// A letter, a digit, the blank ...: no command, and not Enter, Tab or Backspace either.
inline bool typesText(const QKeyEvent& key) {
    return !key.text().isEmpty() && key.text()[0].isPrint() &&
           !(key.modifiers() & (Qt::ControlModifier | Qt::AltModifier));
}

/// A key that types, or takes away what was typed.
inline bool changesText(const QKeyEvent& key) {
    return typesText(key) || key.key() == Qt::Key_Backspace || key.key() == Qt::Key_Delete;
}
