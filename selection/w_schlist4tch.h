#pragma once

#include "windows/schoollistwindow.h"

class w_master;

/// Moves a teacher to another school, which is chosen from a list. The window belongs to the entry form,
/// which fills its four labels for the teacher and his school.
class w_schlist4tch : public SchoolListWindow {
    Q_OBJECT
public:
    w_schlist4tch();

protected:
    void ue_postopen() override;
    void allowCommands(bool allowed) override { cb_transfer->setEnabled(allowed); }

private slots:
    void open();
    void close_();

private:
    void layOut();
    bool showTypedName(w_master& form);
    void transfer();

    QString tmpschcd; ///< the teacher's school
    Label *st_slno, *st_tch2transfer, *st_4, *st_schsrcname;
    Button *cb_transfer, *cb_close;
};
