#pragma once

#include <QString>

/// One line in the program's log (standard error and vemu.log in the data folder). Never a secret.
void logLine(const QString& line);
