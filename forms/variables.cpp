#include "forms/variables.h"

#include <QHash>

/// The settings row that holds how many variables of a group are in use, and how many there can be.
static std::pair<int, int> sizeOf(const QString& group) {
    static const QHash<QString, std::pair<int, int>> sizes{
        {"GEN", {1, 5}},   {"EQP", {2, 10}},    {"UDV", {3, 10}}, {"ENROL", {4, 3}},
        {"INCNT", {5, 5}}, {"UINCNT", {15, 5}}, {"NFE", {6, 5}},  {"PPF", {7, 5}}};
    return sizes.value(group);
}

Questions variableQuestions(const QString& group, const School& school, int number) {
    const auto [setting, most] = sizeOf(group);
    int used = 0;
    // The variables of enrolment and incentives can be switched off as a whole.
    tran_orcl.selectInto("select nvl(SETSUBID, 0) from VEMU2K_SETTINGS where SETID = ? and "
                         "(SETID not in (4, 5, 15) or SETVALUE = 1)",
                         {setting}, used);
    // GEN, EQP and UDV. The other groups belong to older tables of counts, or to villages.
    const bool isOfSchool = setting <= 3;
    if (used < 0 || used > most || (school.allVariables && isOfSchool)) used = most;

    Questions questions;
    for (int n = 1; n <= used; n++) {
        // The label of the tenth variable has the number 99.
        const QString id = group + QString::number(n == 10 ? 99 : n);
        Question question{.number = number ? QString::number(number + n - 1) : QString(),
                          .columns = group + QString::number(n),
                          .label = 't' + QString::number(n)};
        QString label;
        if (tran_orcl.selectInto("select VAR_LBL from VEMU2K_VARSETTINGS where upper(trim(VAR_ID)) = ? and "
                                 "AC_YEAR = ? order by VAR_ID desc limit 1",
                                 {id, school.year}, label))
            question.caption = label.trimmed().isEmpty() ? "Variable" : label;
        questions << question;
    }
    return questions;
}
