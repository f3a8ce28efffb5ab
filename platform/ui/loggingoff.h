#pragma once

#include <QObject>

class QSessionManager;

/// Who logs off is asked about unsaved figures as long as he can still decline, which cancels the logging
/// off. No window closes yet: the desktop also asks when it only stores the session, and other programs may
/// cancel it, too.
class LoggingOff : public QObject {
public:
    explicit LoggingOff(QObject* parent);

protected:
    bool eventFilter(QObject* object, QEvent* event) override;

private:
    bool m_agreed = false; ///< every window may close, and the user has done nothing since
};
