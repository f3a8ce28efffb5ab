#pragma once

#include <QString>

/// What is known of a script that failed; `w_system_error` shows it.
struct ScriptError {
    int number = 0;
    QString text;
    QString window; ///< the window or menu whose script failed
    QString object, event;
    int line = 0;
};
extern ScriptError scriptError;
