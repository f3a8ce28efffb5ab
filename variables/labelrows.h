#pragma once

#include <QString>
#include <QStringList>

/// A group of variables that the office names for itself, as the label window lists it.
struct LabelGroup {
    int number; ///< also its row in VEMU2K_SETTINGS, which says how many of the variables are in use
    const char *name, *prefix;
};
/// In the order of the list. The last one stands for the state's own variables and has no prefix.
const QList<LabelGroup>& labelGroups();

/// The unnamed variables of a group for a year that has none of them, all or none; committed. False:
/// `tran_orcl` tells why. `label`: the variables' first name, where it isn't the usual one.
bool makeLabels(const QString& prefix, const QString& label = {});
