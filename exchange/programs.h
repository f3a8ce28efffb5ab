#pragma once

#include <QString>

/// The program that a clerk means: "Exp.Exe" is `exp` beside this one. With a folder it is that file.
QString programFile(const QString& typed);
