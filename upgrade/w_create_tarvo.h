#pragma once

#include "upgrade/databasedialog.h"

/// The tables of the sections for secondary schools: created and filled, or dropped.
class w_create_tarvo : public DatabaseDialog {
    Q_OBJECT
public:
    w_create_tarvo();

protected slots:
    void open() override;
    void ue_create_new(); ///< creates or drops, as chosen
    void ue_create_tarvotbls();
    void ue_drop();
    void ue_populate();

private:
    RadioButton *rb_createtarvotbls, *rb_droptarvotbls;
};
