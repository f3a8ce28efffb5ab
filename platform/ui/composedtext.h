#pragma once

#include <QInputMethodEvent>

/// An input method composes a syllable from several keys, and the field shows it before it holds it. Whoever
/// does something else meanwhile has typed it there, and once.
///
/// In a busy program, keys that pass an input method come later than others typed after them. So no key does
/// while English is typed, which needs none; in other languages all keys of a grid do.
class ComposedText : public QObject {
public:
    explicit ComposedText(QObject* parent);
    static void finish(); ///< the field gets what it shows

protected:
    bool eventFilter(QObject* object, QEvent* event) override;

private:
    bool passesNone(QInputMethodQueryEvent& query) const;

    bool m_isLate; ///< keys that pass this input method come late
    /// The input method knows that it has the focus. Until then it gets the answer of any other field:
    /// without a field, the keys that switch the language would do nothing.
    QObject* m_field = nullptr;
};
