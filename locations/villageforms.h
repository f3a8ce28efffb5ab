#pragma once

#include "platform/data/definition.h"

/// A form for a part of what is asked of a village every year.
struct VillageForm {
    const char *table, *title, *control;
    const char* variables = ""; ///< how the ids of its variables begin; only a list of centres has any
    bool isList() const { return *variables; }
};
const QList<VillageForm>& villageForms();

/// The form for the villages of a block, whose clusters can be chosen. It is retrieved with village and year.
Definition definitionOf(const VillageForm& form, const QString& block, const QString& year);
