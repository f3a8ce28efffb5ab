#pragma once

#include "platform/db/value.h"

class DropDownList;

/// Drop-down lists of the district's places, as the year in use knows them: "03 - Rampur".

void listBlocks(DropDownList* list);
void listVillages(DropDownList* list, const QString& block); ///< without a block all of them
void listClusters(DropDownList* list, const QString& block);
/// The code with which the chosen item begins; empty when none is chosen.
QString chosenCode(const DropDownList* list);

/// Fills any list with the texts that a query gives.
void fillList(DropDownList* list, const QString& query, const Values& values = {});
