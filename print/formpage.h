#pragma once

#include "platform/data/datastore.h"
#include "print/pagestyle.h"
#include "print/printedpages.h"

/// A page of the form, for every school of a run: retrieved with its code, the year and the name that the
/// user knows. All three stand on every sheet. Sections of which the school has no rows print all their
/// lines.
Definition formPage(const PrintedPage& page, const PageStyle& style);
