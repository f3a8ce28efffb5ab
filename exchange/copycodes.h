#pragma once

#include <QString>

class Window;

/// Copying the codes of the district, one block and the places under it into the exchange database, all or
/// nothing. The dialog that asks for it shows the progress in `st_mess` and ticks its boxes at the end.
struct CodesCopy {
    QString verb; ///< "Export", in the texts
    QString block;
    bool emptiesFirst = false; ///< takes out what the last copy left; else its rows are overwritten
    int tables = 0;            ///< how many of exchangedCodes() are copied, from the first on
};
void copyCodes(Window& dialog, const CodesCopy& copy);
