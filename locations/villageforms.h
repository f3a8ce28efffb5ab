#pragma once

#include "platform/data/definition.h"

/// What is asked of a village every year. Made for a block, whose clusters can be chosen.
struct VillageForm {
    const char *table, *title, *control;
    const char* variables = ""; ///< of the office, in a list of centres
    bool isList() const { return *variables; }
};
const QList<VillageForm>& villageForms();

/// Retrieved with village and year.
Definition definitionOf(const VillageForm& form, const QString& block, const QString& year);
