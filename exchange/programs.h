#pragma once

#include <QString>

/// The program that a clerk means: "Exp.Exe" is `exp` beside this one. A name with a folder means that very
/// file.
QString programFile(const QString& typed);
