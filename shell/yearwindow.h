#pragma once

#include "platform/ui/controls.h"
#include "platform/ui/window.h"

class QLayout;

/// The choice of the academic year on which the whole program then works: one that has data, or a new one.
/// Such a dialog closes only with a confirmed year.
class YearWindow : public Window {
    Q_OBJECT
protected:
    enum Release : char { Vemu2001, Vemu2009 }; ///< named by the main frame afterwards
    explicit YearWindow(Release release);

    QLayout* heading();
    /// Lists the years that have data and offers the newest. Without any, the proposed one is offered.
    void showYears(int proposedYear);
    void offerListedYear();
    void offerTypedYear();
    /// Whether the data capture format of today will be in use.
    virtual bool choosesNewFormat() { return true; }
    /// Tells the result of an erasure, which has deleted everything or nothing.
    static void tellErased(bool erased);

    ListBox* const lb_year;
    MaskedEdit* const em_yr;
    Label* const st_year; ///< hidden: the year that will be offered for confirmation
    Label* const st_2;    ///< over or beside the list
    Button* const cb_close;

private slots:
    void open();
    bool closequery();

private:
    void apply(const QString& year);
    const Release m_release;
};
