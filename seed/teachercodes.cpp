/*
 * Holds the code lists for teachers, which masteritems.cpp stores as they are or after changing a
 * copy. Every list has a limit up to which its texts are restored, and in each of them the limit
 * lies below 99, so the text of that code stays as the office has it. Where a list has no regional
 * texts here, as with VEMU2K_TCHCAT, withRegionalTexts() can supply them.
 */
#include "seed/codelists.h"

// VEMU2K_TCHCLSTAUGHT is given twice because one limit can't describe what it needs. The first
// list restores codes 1 to 5 and leaves 6, 7, 8 and 99 alone; the second restores code 9. Put
// together with a limit of 9, they would also overwrite the texts of 6 to 8.
const QList<CodeList>& teacherCodes() {
    // An empty {} in third place, as for codes 5 and 6 of VEMU2K_TCHPQUAL, leaves the number out
    // but still lets a regional text follow. "Others" has no common code: it is 7 in
    // VEMU2K_TCHAQUAL, 0 in VEMU2K_TCHSUBTAUGHT and 8 in VEMU2K_TCHCAT.
    static const QList<CodeList> lists{
        {.table = "VEMU2K_TCHAQUAL",
         .restoredUpTo = 9,
         .codes =
             {
                 {1, "Below Secondary", 1, "iwoZ&ek/;fed"},
                 {2, "Secondary", 2, "ek/;fed"},
                 {3, "Higher Secondary", 3, "mPprj ek/;fed"},
                 {4, "Graduate", 4, "Lukrd"},
                 {5, "Post Graduate", 5, "LukrdksÙkj"},
                 {6, "M. Phil. or Ph. D.", 6, ",e-fQy ;k ih-&,p-Mh"},
                 {7, "Others", 7, "vU;"},
                 {9, "No Response"},
                 {99, "Only upto State Level"},
             }},
        {.table = "VEMU2K_TCHPQUAL",
         .restoredUpTo = 9,
         .codes =
             {
                 {1, "J.V., J.B.T. or equivalent", 1, "ts-oh-] ts-ch-Vh-] ch-Vh-lh- ;k led{k"},
                 {2, "S.V., C.T. S.B.T. or equivalent", 2, ",l-oh-] lh-Vh-,l-ch-Vh- ;k led{k"},
                 {3, "L.T., B.T., B.Ed. or equivalent", 3, ",y-Vh-] ch-Vh-] ch&,M- ;k led{k"},
                 {4, "M. Ed. or equivalent", 4, ",e&,M~ ;k led{k"},
                 {5, "Others", {}, "vU;"},
                 {6, "None", {}, "dqN Hkh ugha"},
                 {9, "No Response"},
                 {99, "Only upto State Level"},
             }},
        {.table = "VEMU2K_TCHCASTE",
         .restoredUpTo = 9,
         .codes =
             {
                 {1, "General", 1, "lkekU;"},
                 {2, "SC", 2, "vuqlwfpr tkfr"},
                 {3, "ST", 3, "vuqlwfpr tutkfr"},
                 {4, "OBC", 4, "vU; fiNM+h tkfr"},
                 {5, "ORC", 5, "vU; vkjf{kr tkfr;k¡"},
                 {6, "Others", 6, "vU;"},
                 {9, "No Response"},
                 {99, "Only upto State Level"},
             }},
        {.table = "VEMU2K_TCHCLSTAUGHT",
         .restoredUpTo = 5,
         .codes =
             {
                 {1, "Primary Only", 1, "dsoy izkFkfed"},
                 {2, "Upper Primary Only", 2, "dsoy mPp izkFkfed"},
                 {3, "Mostly Primary"},
                 {4, "Mostly Upper Primary"},
                 {5, "Not Sure"},
                 {6, "Secondary Only"},
                 {7, "Mostly Secondary"},
                 {8, "Higher Secondary"},
                 {99, "Only upto State Level"},
             }},
        {.table = "VEMU2K_TCHCLSTAUGHT", .restoredUpTo = 9, .codes = {{9, "No Response"}}},
        {.table = "VEMU2K_TCHSUBTAUGHT",
         .restoredUpTo = 9,
         .codes =
             {
                 {0, "Others"},
                 {1, "All Subjects"},
                 {2, "Languages"},
                 {3, "Mathematics"},
                 {4, "Environment Studies"},
                 {5, "Sports"},
                 {6, "Music"},
                 {7, "Science"},
                 {8, "Arts/Craft"},
                 {9, "No Response"},
                 {99, "Only upto State Level"},
             }},
        {.table = "VEMU2K_TCHCAT",
         .restoredUpTo = 9,
         .codes =
             {
                 {1, "Head teacher"},
                 {2, "Acting head teacher"},
                 {3, "Teacher"},
                 {4, "Para teacher"},
                 {5, "Part time teacher"},
                 {6, "Community Teacher"},
                 {7, "Language teacher"},
                 {8, "Others"},
                 {9, "No Response"},
                 {99, "Only upto State Level"},
             }},
    };
    // Built once, at the first call; all callers share this one object.
    return lists;
}
