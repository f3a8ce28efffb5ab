#pragma once

#include "platform/ui/printer.h"
#include "platform/ui/process.h"

/// Hands a PDF to the printing system, through its program lp. The result tells whether it has been taken,
/// and why not; a printer that stands still prints it later.
ProgramResult sendToPrinter(const Printer& printer, const QString& pdf, const QString& title,
                            const QPageSize& paper);
