#pragma once

#include "platform/ui/controls.h"
#include "platform/ui/window.h"

class QGridLayout;
class QHBoxLayout;

/// What the backup dialog and the dialogs of the exchange database share: heading and banner, a box with the
/// files or databases, a box with what is moved, a foot with Ok and Exit. Only Exit closes them.
class ExchangeDialog : public Window {
    Q_OBJECT
protected:
    ExchangeDialog(const QString& heading, const QString& filesTitle, const QString& partsTitle);

    /// Adds a line to the box of files: a label and its edit, with a button where one is named.
    LineEdit* addFile(const char* label, const QString& caption, const char* edit, const QString& text,
                      const char* browse = nullptr);
    /// Adds a check box to the box of parts, which has two columns of them.
    CheckBox* addPart(const char* name, const QString& caption);
    /// Tab goes through these controls, in this order, and through no other.
    void setTabs(const QStringList& names);

    Label *st_1a, *st_2;
    GroupBox *gb_ts, *gb_priv;
    Button *cb_ok, *cb_cancel;
    QGridLayout *m_files, *m_parts;
    QHBoxLayout* m_foot; ///< takes what stands before the buttons
};
