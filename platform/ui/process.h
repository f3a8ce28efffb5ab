#pragma once

#include <QByteArray>
#include <QStringList>

struct ProgramResult {
    int exitCode = -1; ///< -1: could not be started, or crashed
    QString output;    ///< what the program printed, errors included
};
/// Runs a program to its end. The windows stay drawn but take no clicks. A secret goes through `input`, its
/// standard input: arguments are visible to everybody on the machine.
ProgramResult runProgram(const QString& program, const QStringList& arguments, const QByteArray& input = {});
