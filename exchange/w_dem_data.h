#pragma once

#include "exchange/blockdialog.h"

#include <optional>

class Transaction;

/// Moves a block's data of the year in use into the exchange database (opened with 1) or back from there (2).
class w_dem_data : public BlockDialog {
    Q_OBJECT
public:
    w_dem_data();

private slots:
    void open();
    void ue_postopen();
    void ue_export() { move(true); }
    void ue_import() { move(false); }

private:
    void addCounter(const char* name, const char* box, const QString& title);
    void proceed();
    void move(bool upload);
    /// Asks about schools that have another name here. Gives the codes of those that the merge leaves out;
    /// nothing when the names can't be compared, and the user knows why.
    std::optional<QString> schoolsLeftOut(Transaction& exchange);
    void wf_pipe_error(int err_val, const QString& err_object, const QString& why);

    QString title_text; ///< title of the window and of its boxes
};
