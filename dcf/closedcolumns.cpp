/*
 * Describes as data which columns of the entry tables close, and on what grounds: the school's
 * lowest or highest class, pre-primary classes, or a setting. Small functions each make a list
 * with one rule, `inNewFormat` and `byFormat` change such lists, and each constant joins the lists
 * for one purpose. A rule finds its columns by a regular expression, so a change to a shared
 * pattern reaches every constant that uses it.
 */
#include "dcf/closedcolumns.h"

namespace {

ClosingRules below(int least, int most, const char* columns) {
    return {{.by = ClosingRule::LowestClass, .columns = columns, .least = least, .most = most}};
}
ClosingRules above(int least, int most, const char* columns) {
    return {{.by = ClosingRule::HighestClass, .columns = columns, .least = least, .most = most}};
}
// These patterns have no group, since a pre-primary column carries no class number.
ClosingRules withoutPrePrimary(const char* columns) {
    return {{.by = ClosingRule::PrePrimary, .columns = columns}};
}
// Without limits given, the range is 0 to 99.
ClosingRules unused(int setting, const char* columns, int least = 0, int most = 99) {
    return {
        {.by = ClosingRule::Setting, .columns = columns, .least = least, .most = most, .setting = setting}};
}
// Takes the rules by value, so the caller's list stays as it was.
ClosingRules inNewFormat(ClosingRules rules) {
    for (ClosingRule& rule : rules) rule.newFormat = true;
    return rules;
}
/// The older format doesn't close classes above VIII.
ClosingRules byFormat(const ClosingRules& rules) {
    // Splits each rule in two at class 8: one copy ends there, the other starts at 9 and is marked
    // for the new format. No class falls under both.
    ClosingRules lower = rules, upper = inNewFormat(rules);
    for (ClosingRule& rule : lower) rule.to = 8;
    for (ClosingRule& rule : upper) rule.from = 9;
    return lower + upper;
}

// Patterns for the columns of the tables. The first group is the class, or the number of a variable.
constexpr auto admissions = "(?:PRV|CUR)(?:NEW|TC)_(\\d+)[BG]", pupils = "C(\\d+)_[BG]",
               agesAndMedia = "C(\\d+)[BG]", categories = "(?:V\\d)?C(\\d+)(?:_SEC|[GCTO]?[BG])",
               minority = "C(\\d+)M[BG]", prePrimary = "(?:V\\d)?CPP[GCTOM]?[BG]", ages = "C(\\d+)[BG]_\\w+",
               media = "C(\\d+)[BG]MED\\d", reasons = "[CA](\\d+)[BG](?:FAIL|ABS|READ)",
               repeaters = "C(\\d+)[BG](?:SC|ST|OBC|MIN)",
               disabilities = "C(\\d+)(?:BLIND|DEAF|ORTHO|MENTAL|OTH|DUMB)[BG]",
               multiple = "C(\\d+)MULTI[BG]";

} // namespace

// In PRVNEW_2G the group takes 2, in CURTC_10B it takes 10.
const ColumnClosing wf_lowclass_grade{below(2, 8, admissions)};
const ColumnClosing wf_highclass_grade{byFormat(above(2, 8, admissions))};
const ColumnClosing wf_lowclass_grade_2k6{below(9, 12, admissions)};
// Only the rule for 8 is tied to the new format; the one for 9 to 11 isn't.
const ColumnClosing wf_highclass_grade_2k6{inNewFormat(above(8, 8, admissions)), above(9, 11, admissions)};

const ColumnClosing wf_lowclass_rptr_2k6{below(2, 11, pupils)};
const ColumnClosing wf_highclass_rptr_2k6{above(2, 11, pupils)};
const ColumnClosing wf_lowclass_medium_2k6{below(2, 11, agesAndMedia)};
const ColumnClosing wf_highclass_medium_2k6{above(2, 11, agesAndMedia)};

/// The class is the first number in a column's name, but for that of a variable: C9_B, V1C9B, PRVNEW_2G.
constexpr auto anyClass = "(?:V\\d)?+[A-Z_]+?(\\d+)[A-Z_].*";
// The possessive `?+` keeps the variable's prefix from being given back. Otherwise a name like
// V1TOTAL would match after all, with 1 as its class. A name that ends in its number doesn't
// match.
const ColumnClosing untaughtClasses{below(1, 12, anyClass), above(1, 12, anyClass)};

// Matches PP_B and PPB as well as CPP_B and CPPB.
const ColumnClosing prePrimaryCounts{withoutPrePrimary("C?PP_?[BG]")};

// The group accepts only 5 and 8, so columns of other classes aren't touched by this rule.
const ColumnClosing wf_lowclass_exam_2k6{below(6, 99, "C([58])[BG]_\\w+")};
const ColumnClosing wf_highclass_exam{above(0, 5, "C(8)[BG]_\\w+")};

// `categories` takes V1C5B, C5GB and C5_SEC, but not C5MB: M isn't among its letters. So the
// minority columns need rules of their own, which here hold for the new format only.
const ColumnClosing wf_low_class{below(2, 8, categories), inNewFormat(below(2, 8, minority)),
                                 inNewFormat(withoutPrePrimary(prePrimary))};
const ColumnClosing wf_high_class{byFormat(above(4, 5, categories)), inNewFormat(above(4, 5, minority))};
const ColumnClosing wf_high_class123{above(2, 3, categories), above(2, 3, minority)};
const ColumnClosing wf_high_class_628{above(6, 8, categories), above(6, 8, minority)};
const ColumnClosing wf_low_class_2k6{withoutPrePrimary(prePrimary), below(7, 11, categories),
                                     below(7, 11, minority)};
const ColumnClosing wf_high_class_2k6{above(7, 11, categories), above(7, 11, minority)};

// In C2B_5 the class is 2; the number after the underscore is outside the group.
const ColumnClosing wf_lowclass_age{below(2, 8, ages)};
const ColumnClosing wf_highclass_age{byFormat(above(2, 8, ages))};
const ColumnClosing wf_lowclass_age_2k6{below(7, 12, ages)};
const ColumnClosing wf_highclass_age_2k6{withoutPrePrimary("PP[BG]_\\w+"), above(9, 11, ages)};

const ColumnClosing wf_lowclass_rptr{below(2, 8, reasons), below(2, 8, repeaters)};
// The reasons, such as A3BFAIL, are split by format at class 8, while the repeaters, such as
// C3BSC, have a rule in the new format alone.
const ColumnClosing wf_highclass_rptr{byFormat(above(2, 8, reasons)), inNewFormat(above(2, 8, repeaters))};
// In C3BMED2 the class is 3, and the last digit isn't captured.
const ColumnClosing wf_lowclass_medium{below(2, 8, media)};
const ColumnClosing wf_highclass_medium{byFormat(above(2, 8, media))};

// C5BLINDB falls under the first pattern and C5MULTIB under the second, which applies in the new
// format only.
const ColumnClosing wf_lowclass_disable{below(2, 8, disabilities), inNewFormat(below(2, 8, multiple))};
const ColumnClosing wf_highclass_disable{byFormat(above(2, 8, disabilities)),
                                         inNewFormat(above(2, 8, multiple))};
const ColumnClosing wf_lowclass_disable_2k6{below(9, 11, disabilities), inNewFormat(below(9, 11, multiple))};
const ColumnClosing wf_highclass_disable_2k6{
    withoutPrePrimary("CPP(?:BLIND|DEAF|ORTHO|MENTAL|OTH|DUMB|MULTI)[BG]"), above(7, 11, disabilities),
    above(7, 11, multiple)};

// The class is written into each group, so the 60 of PASSM60 can't be taken for it: PASSM605B
// gives 5. Names with SC or ST before the class, such as APPEARSC5B, have separate rules because
// they are tied to the new format.
const ColumnClosing wf_lowclass_exam{
    below(6, 12, "(?:ENROL|APPEAR|TPASSED|PASSM60)(5)[BG]"),
    below(9, 12, "(?:ENROL|APPEAR|TPASSED|PASSM60)(7)[BG]"),
    inNewFormat(below(6, 12, "(?:ENROL|APPEAR|TPASSED|PASSM60)S[CT](5)[BG]")),
    inNewFormat(below(9, 12, "(?:ENROL|APPEAR|TPASSED|PASSM60)S[CT](7)[BG]")),
    inNewFormat(below(11, 12, "(?:ENROL|APPEAR|TPASSED|PASSM60)(10)[BG]"))};

// Here the group holds the number of a variable, not a class: 2 in a name that starts with OTH2_.
const ColumnClosing wf_high_incent{unused(4, "OTH(\\d)_\\w+", 1, 2)};
const ColumnClosing wf_lowclass_incent{unused(5, "OTH(\\d)_\\w+")};
const ColumnClosing wf_lowclass_incentup{unused(15, "UPOTH(\\d)_\\w+")};
// The class stands outside the group, so V2C7B gives variable 2. This constant covers classes 1 to
// 8, and the next one takes 9 and those from 10 on, with the same setting.
const ColumnClosing wf_novar_enrol{unused(4, "V(\\d)C[1-8][BG]")};
const ColumnClosing wf_novar_enrol_2k6{unused(4, "V(\\d)C(?:9|1\\d)[BG]")};
