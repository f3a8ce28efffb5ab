#pragma once

#include "platform/data/definition.h"
#include "print/pagestyle.h"

/// A section of the entry form on paper: one or several parts of a page. `caste`: whose enrolment by age; 0:
/// all children.
std::vector<Definition> sectionPapers(int section, int caste, const PageStyle& style);

Definition teachersPaper(const PageStyle& style); ///< section 5
Band teacherLegend(const PageStyle& style);       ///< for the foot of its sheets

/// A table of counts as the entry form has it, with the classes of the page and all its lines, stored or not.
/// A form in parts becomes several tables.
std::vector<Definition> paperGrids(Definition form, int section, int caste, const PageStyle& style);
