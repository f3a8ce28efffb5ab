#pragma once

#include "platform/ui/controls.h"
#include "platform/ui/dataview.h"
#include "platform/ui/window.h"

/// Where the office names the variables of its own, one group at a time: what the window of today and the
/// older one have in common.
class LabelWindow : public Window {
    Q_OBJECT
protected:
    explicit LabelWindow(const QString& labels); ///< data window of a group

    /// Shows a group's labels of the year in use; one without any gets its unnamed variables first.
    void showGroup(const QString& prefix, const QString& label = {});
    /// Stores everything that was typed, all or nothing. False: the user knows why.
    bool save() { return store(true); }
    /// Stores only what the window has beside the labels, before those of another group come.
    bool saveMore() { return m_declined || !hasMore() || store(false); }
    /// Before another group comes: what should have been saved and couldn't be is tried again. False: the
    /// user knows why it still can't.
    bool mayChange() { return !m_refused || save(); }

    virtual bool storeMore() { return true; } ///< what the window has beside the labels
    virtual bool hasMore() { return false; }  ///< whether something was typed in what storeMore() stores

    DataView* const dw_varlist;
    Button *const cb_save, *const cb_close;
    /// Where the user went when he didn't want stored what was typed until then.
    const QWidget* m_declined = nullptr;

private slots:
    bool closequery();

private:
    bool isTyped();
    bool store(bool withLabels);
    void offerToSave();

    const QString m_labels;
    bool m_refused = false; ///< the user wanted it saved, and it isn't
};
