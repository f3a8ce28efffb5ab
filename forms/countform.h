#pragma once

#include "forms/school.h"
#include "platform/data/shapes.h"

/// What tables of counts are made of: a line for each of the school's rows, under each class or category a
/// column for boys and one for girls.

/// The school's rows of a table in its year. `rest`: further conditions and the order. `computed`: columns
/// that the query works out.
Definition countRows(const QString& table, const School& school, const QString& rest = {},
                     const std::vector<Column>& computed = {});

/// Whether the school has a figure in one of these columns. Such columns stay in view, even if the school has
/// given up the class.
bool hasFigures(const QString& table, const School& school, const std::vector<Caption>& counts,
                const QString& rows = "1");

QString classHeading(const QString& number); ///< "5" is V
QString mediumName(int code);                ///< the medium's name; its code where it has no name
/// Counts under each class: with "C{class}_{sex}" and "PP 1-12" C5_B stands under V, Boys.
std::vector<Caption> underClasses(const QString& columns, const QString& classes);
/// Counts under each social category, as underClasses() has them under classes; {caste} is GEN, SC, ST, OBC
/// and MIN. `over`: their common heading.
std::vector<Caption> underCategories(const QString& columns, const QString& over = {});
/// Adds the sums of these counts, for boys and for girls. Minority children are in another category already,
/// and aren't added again.
void addSums(const Definition& definition, std::vector<Caption>& counts, const QString& heading = "Total",
             const QStringList& sexes = {"Boys", "Girls"});

/// A column that names the lines, with the texts of its codes.
struct LineName {
    QString column, heading = {};
    std::vector<Code> texts = {};
};
/// Lays out counts beside the names of their lines; the names stay in view.
void makeCountTable(Definition& definition, const std::vector<LineName>& names,
                    const std::vector<Caption>& counts);
/// Makes a form behave as all tables of counts do: arrow keys go from cell to cell, and the first columns,
/// which name the lines, don't scroll away.
void behaveAsCounts(Definition& definition, int names = 1);

/// The background of a sum that can't be right.
extern const QColor wrongSum;
