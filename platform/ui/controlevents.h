#pragma once

#include <functional>
#include <QByteArray>

class QWidget;

/// Calls `run` when the user, not a script, causes the event at the control. Focus events and "modified" are
/// the window's own business.
void whenUserCauses(QWidget* control, const QByteArray& event, std::function<void()> run);

/// True once after the user has typed something into an edit.
bool takeTyped(QWidget* control);
