#pragma once

#include "upgrade/databasedialog.h"

/// The tables of the census: created, dropped, or brought over from the older form and filled.
class w_create : public DatabaseDialog {
    Q_OBJECT
public:
    w_create();

    /// Tells what the result of a pipeline means, for those that run one beside this window.
    void wf_pipeerror(int err_val, const QString& err_object);

protected slots:
    void open() override;
    void ue_create();
    void ue_create_synonym();
    void ue_drop_vemu2009();
    void ue_populate();
    void ue_create_new(); ///< upgrade

private:
    CheckBox *cbx_create2009, *cbx_createtbls;
};
