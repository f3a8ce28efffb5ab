/*
 * Lays out incentives and examination results with columns for each social category and sex. Each
 * form takes its rows from countRows(), its columns from underCategories() and its sums from
 * addSums(), and makeCountTable() puts them together last, because it needs the finished list of
 * columns. The two incentive forms differ only in level and list of entries.
 */
#include "forms/answers.h"
#include "forms/countform.h"
#include "forms/countforms.h"

// Sections 11 to 13: a column for each social category and sex.

static Definition incentivesForm(const School& school, int level, int list) {
    const QString table = "VEMU2K_INCENTIVES09";
    Definition d = countRows(table, school,
                             "and GRADEPRUPR = " + QString::number(level) + " and " +
                                 linesOfList(table, "INCENT_TYPE", 5, list) + " order by INCENT_TYPE");
    std::vector<Caption> counts = underCategories("{caste}_{sex}");
    addSums(d, counts);
    makeCountTable(d, {{"INCENT_TYPE", "Incentive", namesOf(QString::number(list))}}, counts);
    return d;
}

Definition primaryIncentivesForm(const School& school) { return incentivesForm(school, 5, 14); }
Definition upperIncentivesForm(const School& school) { return incentivesForm(school, 8, 26); }

static bool isExamined(const School& school, int grade) {
    // Of the classes asked about, only 10 and 12 can drop out. The query for figures runs only
    // when such a class is outside the school's range.
    return grade <= 8 || (school.lowClass <= grade && grade <= school.highClass) ||
           hasFigures("VEMU2K_EXAMINATION09", school,
                      underCategories(QString("C%1{sex}_{caste}").arg(grade)));
}

/// On paper each class has a table of its own, so the Tab key finishes one class before the next.
Definition examinationForm(const School& school) {
    Definition d = countRows("VEMU2K_EXAMINATION09", school, "order by ITEMID");
    std::vector<Caption> counts;
    // The 0 belongs to the cell that names the line. After it comes one entry for each column,
    // sums included, so that parts[i] fits cell i; hence addSums() has to run before the size is
    // taken.
    std::vector<int> parts{0};
    for (const int grade : {5, 8, 10, 12}) {
        if (!isExamined(school, grade)) continue;
        const QString heading = "Class " + classHeading(QString::number(grade));
        std::vector<Caption> ofClass = underCategories(QString("C%1{sex}_{caste}").arg(grade), heading);
        addSums(d, ofClass, heading + "|Total");
        counts.insert(counts.end(), ofClass.begin(), ofClass.end());
        parts.insert(parts.end(), ofClass.size(), grade);
    }
    makeCountTable(d, {{"ITEMID", "Students", namesOf("25")}}, counts);
    Line& line = d.detail[0].lines[0];
    for (size_t i = 0; i < line.size(); i++) line[i].part = parts[i];
    return d;
}
