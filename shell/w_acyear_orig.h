#pragma once

#include "shell/yearwindow.h"

/// The choice of the academic year of the older release: it can also choose the older data capture format.
class w_acyear_orig : public YearWindow {
    Q_OBJECT
public:
    w_acyear_orig();

    QString iblkcd; ///< the block that ue_erasedata erases

protected:
    bool choosesNewFormat() override;

private slots:
    void ue_postopen();
    void ue_erasedata(); ///< erases all years and places of the block, unasked
};
