#include "platform/ui/loggingoff.h"

#include "platform/ui/windowsystem.h"

#include <QApplication>
#include <QSessionManager>

LoggingOff::LoggingOff(QObject* parent) : QObject(parent) {
    qApp->installEventFilter(this);
    connect(qApp, &QGuiApplication::commitDataRequest, this, [this](QSessionManager& session) {
        m_agreed = session.allowsInteraction() && WindowSystem::instance().mayEnd();
        if (!m_agreed) session.cancel(); // session.release() before it would let the logging off go on
    });
}

bool LoggingOff::eventFilter(QObject*, QEvent* event) {
    switch (event->type()) {
    case QEvent::KeyPress:
    case QEvent::MouseButtonPress:
    case QEvent::Close: m_agreed = false; return false;
    case QEvent::Quit: // the session ends; without an agreement Qt asks every window to close
        if (m_agreed) WindowSystem::instance().end();
        return m_agreed;
    default: return false;
    }
}
