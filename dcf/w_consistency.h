#pragma once

#include "dcf/contradictions.h"
#include "platform/ui/controls.h"
#include "platform/ui/dataview.h"
#include "platform/ui/window.h"

/// The contradictions in the year's forms, and the way to where they are corrected. When the user comes back
/// from a school's form, that school is checked again, and all are when he comes by the menu.
class w_consistency : public Window {
    Q_OBJECT
public:
    w_consistency();

private slots:
    void open();
    void show_again() { check(m_opened); }
    void ue_opened_again() { ue_check(); }
    void ue_check() { check(); }
    void ue_dataentry();

private:
    void check(const QString& school = {}); ///< all schools, or the one with this code

    QList<Contradiction> m_found;
    QString m_opened; ///< code of the school whose form was opened here
    DataView* const dw_inconsistency;
    Label* const st_count;
};
