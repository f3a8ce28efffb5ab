#include "forms/olderforms.h"

#include "forms/classgrid.h"
#include "forms/countform.h"
#include "forms/variables.h"
#include "schema/steps.h"
#include "schema/words.h"

namespace {

/// Up to 2000-01 the form asked for elementary classes alone, and had one list of incentives for all of them.
bool isFirstFormat(const School& school) { return school.year <= "2000-01"; }

QString classesOf(const School& school) { return isFirstFormat(school) ? "1-8" : "PP 1-12"; }

/// A line for each of the values that a part of the columns' names runs over: "C{of}{sex}_{age}".
std::vector<GridLine> linesOf(const QString& part, const QString& values, const QString& columns,
                              bool summed = true) {
    std::vector<GridLine> lines;
    for (const QString& value : steps(values)) {
        QString label = word(part, value);
        label[0] = label[0].toUpper();
        lines.push_back({label, QString(columns).replace('{' + part + '}', value), summed});
    }
    return lines;
}

Definition gridOf(const QString& table, const School& school, const std::vector<GridHead>& heads,
                  const std::vector<GridLine>& lines, const QString& total = "Total") {
    Definition d = countRows(table, school);
    addGrid(d, heads, lines, total);
    return d;
}

/// `stage` begins the names of the columns: "UP" for upper primary. `group` has up to five incentives that
/// the office has named itself.
Definition incentivesOf(const QString& table, const QString& stage, const QString& group,
                        const School& school) {
    std::vector<GridLine> lines =
        linesOf("incentive", "TEXT STATION UNIFORM ATTEND MDM", stage + "{incentive}_{of}{sex}", false);
    for (const Question& variable : variableQuestions(group, school)) {
        const QString number = variable.columns.right(1);
        lines.push_back({variable.caption.isEmpty() ? "Incentive " + number : variable.caption,
                         stage + "OTH" + number + "_{of}{sex}", false});
    }
    return gridOf(table, school, {{"A", "General"}, {"C", "SC"}, {"T", "ST"}, {"O", "OBC"}}, lines);
}

} // namespace

Definition olderAdmissions(const School& school) {
    return gridOf("VEMU2K_ENROLAGE2", school, classHeads(classesOf(school).remove("PP ")),
                  linesOf("admission", "PRVNEW PRVTC CURNEW CURTC", "{admission}_{of}{sex}", false));
}

Definition olderEnrolment(const School& school) {
    Definition d = countRows("VEMU2K_ENRCENTXAM", school);
    addEnrolmentGrid(d, school, classesOf(school));
    return d;
}

/// No class has a column for every age: cells without one stay blank.
Definition olderAges(const School& school) {
    return gridOf("VEMU2K_ENROLAGE", school, classHeads(classesOf(school)),
                  linesOf("age", "L5 5-14 M14 16 M16", "C{of}{sex}_{age}"));
}

Definition olderRepeaters(const School& school) {
    std::vector<GridLine> lines = linesOf("reason", "FAIL ABS READ", "C{of}{sex}{reason}");
    for (const GridLine& caste : linesOf("reason", "SC ST OBC MIN", "C{of}{sex}{reason}", false))
        lines.push_back(caste);
    Definition d = gridOf("VEMU2K_ENROLAGE2", school, classHeads(classesOf(school).remove("PP ")), lines);
    d.detail[0].lines.back()[0].text = "Total by reason";
    return d;
}

/// Lines without a medium are closed, unless they have figures: those can be corrected.
Definition olderMedia(const School& school) {
    const QString table = "VEMU2K_DISABILITY";
    std::vector<GridLine> lines;
    for (size_t slot = 0; slot < school.media.size(); slot++)
        lines.push_back({mediumName(school.media[slot]), "C{of}{sex}MED" + QString::number(slot + 1)});
    Definition d = gridOf(table, school, classHeads(classesOf(school)), lines);
    for (size_t slot = 0; slot < lines.size(); slot++) {
        Line& line = d.detail[0].lines[slot];
        line[0].name = "medium" + QString::number(slot + 1);
        const QString columns = QString(lines[slot].columns).replace("{of}", "{class}");
        if (school.media[slot] != noMedium || hasFigures(table, school, underClasses(columns, "PP 1-12")))
            continue;
        for (Cell& cell : line)
            if (cell.look == Look::Field) cell.editable = [](const RowRef&) { return false; };
    }
    return d;
}

Definition olderDisability(const School& school) {
    return gridOf("VEMU2K_DISABILITY", school, classHeads(classesOf(school)),
                  linesOf("disability", "BLIND DEAF DUMB ORTHO MENTAL OTH MULTI", "C{of}{disability}{sex}"));
}

Definition olderIncentives(const School& school) {
    return incentivesOf("VEMU2K_ENRCENTXAM", "", "INCNT", school);
}

Definition olderUpperIncentives(const School& school) {
    return incentivesOf("VEMU2K_INCENTIVES", "UP", isFirstFormat(school) ? "INCNT" : "UINCNT", school);
}

/// The children under "All" include SC and ST, so there are no sums.
Definition olderExamination(const School& school) {
    std::vector<GridHead> heads;
    const QStringList taught = steps(classesOf(school));
    for (const GridHead& head : classHeads("5 7 10 12")) {
        if (!taught.contains(head.part)) continue;
        heads.push_back({head.part, head.text + "|All"});
        if (head.part.size() > 1) continue;
        for (const char* caste : {"SC", "ST"}) heads.push_back({caste + head.part, head.text + '|' + caste});
    }
    return gridOf("VEMU2K_ENRCENTXAM", school, heads,
                  linesOf("result", "ENROL APPEAR TPASSED PASSM60", "{result}{of}{sex}", false), QString());
}
