#pragma once

#include "platform/ui/controls.h"
#include "platform/ui/window.h"

/// The first start: creates the district's database with its first user.
class w_newdatabase : public Window {
    Q_OBJECT
public:
    w_newdatabase();

private slots:
    void open();

private:
    void create();
    bool refuse(LineEdit* field, const QString& why);

    LineEdit *sle_database, *sle_user, *sle_password, *sle_again;
};
