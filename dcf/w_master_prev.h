#pragma once

#include "dcf/w_master.h"

/// The form of the year before, beside the one in use: the same sections with that year's rows, labels and
/// school. Opened with "7 - 0100101", it begins with the section that the entry form shows. Nothing here
/// touches the year in use.
class w_master_prev : public w_master {
    Q_OBJECT
public:
    w_master_prev();

protected:
    bool takeSchool(const QString& code, const QString& name) override;
    void leaveClasses(bool forwards) override;
    using w_master::showSection;
    void showSection(const Section& section, const Values& more) override;

private slots:
    void open();
    void close_() {} ///< only the entry form shows the lists of schools again
    void ue_previous();
    void ue_save() {} ///< steps and closing save

private:
    void fitToYear();

    Section m_shown;
};
