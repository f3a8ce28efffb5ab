/*
 * Turns the short values that column names are made of into the words of a title. Classes follow a
 * rule in word(); other values are looked up by placeholder and then by value in a table of two
 * levels. What the table lacks comes back unchanged, so a missing entry shows up as a bare code in
 * a title and not as an error.
 */
#include "schema/words.h"

#include <QHash>

// The table is built at the first call and then shared. As a static inside a function it is also
// ready for callers that run while other static objects are still being set up.
static const QHash<QString, QHash<QString, QString>>& words() {
    // The placeholder has to come first because the same value means different things: "M" is
    // "men" for staff and "minority" for caste. Two values may share a word, as "PPUCCA" and "PPU"
    // do. If a key is repeated within one group, the later text silently wins.
    static const QHash<QString, QHash<QString, QString>> words{
        {"sex", {{"B", "boys"}, {"G", "girls"}}},
        {"staff", {{"M", "men"}, {"F", "women"}}},
        {"caste",
         {
             {"G", "general"},
             {"A", "general"},
             {"C", "SC"},
             {"T", "ST"},
             {"O", "OBC"},
             {"M", "minority"},
             {"GEN", "general"},
             {"MIN", "minority"},
             {"OTH", "other"},
             {"TOT", "all"},
             {"V1", "variable 1"},
             {"V2", "variable 2"},
             {"V3", "variable 3"},
         }},
        {"age",
         {
             {"L5", "below 5"},
             {"M14", "15"},
             {"M16", "above 16"},
             {"610", "6 to 10"},
             {"1113", "11 to 13"},
             {"611", "6 to 11"},
             {"1214", "12 to 14"},
         }},
        {"incentive",
         {
             {"TEXT", "text books"},
             {"STATION", "stationery"},
             {"UNIFORM", "uniforms"},
             {"ATTEND", "attendance scholarships"},
             {"OTH1", "incentive 1"},
             {"OTH2", "incentive 2"},
             {"OTH3", "incentive 3"},
             {"OTH4", "incentive 4"},
             {"OTH5", "incentive 5"},
             {"MDM", "mid-day meals"},
         }},
        {"stage", {{"P", "Primary"}, {"UP", "Upper primary"}}},
        {"result",
         {{"ENROL", "enrolled"},
          {"APPEAR", "appeared"},
          {"TPASSED", "passed"},
          {"PASSM60", "passed with 60%"}}},
        {"admission",
         {
             {"CURNEW", "new this year"},
             {"CURTC", "transferred this year"},
             {"PRVNEW", "new last year"},
             {"PRVTC", "transferred last year"},
         }},
        {"reason",
         {
             {"FAIL", "repeating after failure"},
             {"ABS", "repeating after absence"},
             {"READ", "re-admitted"},
             {"SC", "SC repeaters"},
             {"ST", "ST repeaters"},
             {"OBC", "OBC repeaters"},
             {"MIN", "minority repeaters"},
         }},
        {"disability",
         {
             {"BLIND", "visual impairment"},
             {"DEAF", "hearing impairment"},
             {"DUMB", "speech impairment"},
             {"ORTHO", "orthopaedic impairment"},
             {"MENTAL", "mental disability"},
             {"OTH", "other disability"},
             {"MULTI", "multiple disabilities"},
         }},
        {"training", {{"TRN", "Trained"}, {"UTR", "Untrained"}}},
        {"rooms", {{"CLS", "Classrooms"}, {"ROOMS", "Other rooms"}}},
        {"condition",
         {{"GOOD", "in good condition"},
          {"MINOR", "needing minor repair"},
          {"MAJOR", "needing major repair"}}},
        {"building",
         {
             {"PUCCA", "pucca"},
             {"PPUCCA", "partly pucca"},
             {"KUCCHA", "kuccha"},
             {"TENT", "tent"},
             {"PPU", "partly pucca"},
             {"KUC", "kuccha"},
             {"TNT", "tent"},
         }},
        {"figure", {{"DIST", "distance"}, {"REC", "recognised"}, {"UREC", "unrecognised"}}},
    };
    return words;
}

QString word(const QString& placeholder, const QString& value) {
    // Classes need no entries: "3" gives "Class 3", and only "PP" is an exception.
    if (placeholder == "class") return value == "PP" ? "Pre-primary" : "Class " + value;
    // An unknown placeholder gives an empty inner table, and the second lookup then falls back to
    // `value`: ("figure", "UREC") gives "unrecognised", ("absent", "BN") stays "BN".
    return words().value(placeholder).value(value, value);
}
