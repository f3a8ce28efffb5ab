#include "platform/ui/composedtext.h"

#include <QGuiApplication>
#include <QWindow>

static QString composed; ///< shown, but not yet held
static QString finished; ///< the input method may send it once more, wherever the keys go by then

ComposedText::ComposedText(QObject* parent) : QObject(parent), m_isLate(qgetenv("QT_IM_MODULE") == "ibus") {
    qApp->installEventFilter(this);
    QInputMethod* method = QGuiApplication::inputMethod();
    const auto askAgain = [=] { method->update(Qt::ImEnabled); };
    connect(method, &QInputMethod::localeChanged, method, askAgain);
    connect(qApp, &QGuiApplication::focusObjectChanged, method, [=, this](QObject* field) {
        m_field = field;
        askAgain();
    });
}

void ComposedText::finish() {
    QObject* field = QGuiApplication::focusObject();
    if (composed.isEmpty() || !field) return;
    const QString text = composed;
    QInputMethodEvent whole;
    whole.setCommitString(text);
    QCoreApplication::sendEvent(field, &whole);
    finished = text;
    QGuiApplication::inputMethod()->reset();
}

/// True: the text has come before.
static bool isRepeat(const QInputMethodEvent& step) {
    const QString& text = step.commitString();
    composed = step.preeditString();
    if (text.isEmpty() && composed.isEmpty()) return false;
    return std::exchange(finished, {}) == text && composed.isEmpty();
}

bool ComposedText::eventFilter(QObject* object, QEvent* event) {
    switch (event->type()) {
    case QEvent::InputMethodQuery:
        return object == m_field && passesNone(*static_cast<QInputMethodQueryEvent*>(event));
    case QEvent::InputMethod: return isRepeat(*static_cast<QInputMethodEvent*>(event));
    // No key is among these: the input method sees it first, and sends the text before it passes the key on.
    case QEvent::MouseButtonPress:
    case QEvent::Wheel:
    case QEvent::Move:
    case QEvent::Resize:
    case QEvent::FocusAboutToChange:
    case QEvent::Close:
        if (object == QGuiApplication::focusWindow()) finish();
        return false;
    default: return false;
    }
}

/// Answers for a control that its keys pass no input method.
bool ComposedText::passesNone(QInputMethodQueryEvent& query) const {
    const bool isEnglish = QGuiApplication::inputMethod()->locale().language() == QLocale::English;
    if (!m_isLate || !isEnglish || !(query.queries() & Qt::ImEnabled)) return false;
    query.setValue(Qt::ImEnabled, false);
    return true;
}
