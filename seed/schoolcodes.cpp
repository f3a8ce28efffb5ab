/*
 * Holds the code lists for schools that the functions in masteritems.cpp store. Each list names
 * its table, may set a limit up to which texts are restored, and gives its codes with an English
 * text and, for some, a number and a regional text. Other code relies on these numbers:
 * wf_create_grouptable.cpp uses 4 and 19 from VEMU2K_MEDINSTR as languages, and the school filters
 * look for 9 in category and management. A code that is in use must therefore keep its meaning.
 */
#include "seed/codelists.h"

// In the first six lists 9 is "No Response" and 99 is "Only upto State Level". VEMU2K_MEDINSTR
// differs: there 9 is a language and 99 is "No Response", so a check for missing answers can't use
// one number for all lists. Code 0 stands in the category and management lists alone, as the entry
// for all of them; the drop-down lists of these two tables leave out 0 and 99.
const QList<CodeList>& schoolCodes() {
    // The limit decides whether 99 is included: 99 does so for VEMU2K_SCHCAT, while 9 for
    // VEMU2K_WATER leaves the text of code 99 alone. The third value of a code needn't equal the
    // code nor be unique: in VEMU2K_SCHMGT code 8 has 7, and in VEMU2K_BLDSTATUS codes 5, 6 and 7
    // share 5. Don't renumber it to match.
    static const QList<CodeList> lists{
        {.table = "VEMU2K_SCHCAT",
         .restoredUpTo = 99,
         .codes =
             {
                 {1, "Primary", 1, "izkFkfed"},
                 {2, "Primary with Upper Primary", 2, "izkFkfed ds lkFk mPp izkFkfed"},
                 {3, "Pr. with Up.Pr. & sec./H.Sec.", 3,
                  "izkFkfed ds lkFk m-izkFkfed vkSj ek/;fed@mPp ek/;fed"},
                 {4, "Upper Primary only", 4, "dsoy mPp izkFkfed"},
                 {5, "Up. Primary with sec./H.sec", 5, "mPp izkFkfed ds lkFk ek/;fed@mPp ek/;fed"},
                 {6, "Secondary Only"},
                 {7, "Secondary with Higher Secondary"},
                 {8, "Higher Secondary Only"},
                 {9, "No Response"},
                 {0, "All Categories"},
                 {99, "Only upto State Level"},
             }},
        {.table = "VEMU2K_SCHMGT",
         .restoredUpTo = 99,
         .codes =
             {
                 {1, "Department of Education", 1, "f'k{kk foHkkx"},
                 {2, "Tribal/Social Welfare Dept.", 2, "tutkrh;@lekt dY;k.k foHkkx"},
                 {3, "Local body", 3, "LFkkuh; fudk;"},
                 {4, "Pvt. Aided", 4, "v'kkldh; lgk;rk izkIr"},
                 {5, "Pvt. Unaided", 5, "v'kkldh; vlgkf;d"},
                 {6, "Others", 6, "vU;"},
                 {7, "Central Govt. Schools like K.V.S."},
                 {8, "Un-Recognised", 7, "xSaj ekU;rk izkIr"},
                 {9, "No Response", 8},
                 {0, "All Managements", 9},
                 {99, "Only upto State Level"},
             }},
        {.table = "VEMU2K_BLDSTATUS",
         .restoredUpTo = 99,
         .codes =
             {
                 {1, "Private", 1, "izkbZosV"},
                 {2, "Rented", 2, "]fdjk;s ij"},
                 {3, "Government", 3, "ljdkjh"},
                 {4, "Govt. school in rent free building", 4, "ljdkjh Ldwy fu%'kqYd Hkou esa"},
                 {5, "No Building", 5, "Hkoughu"},
                 {6, "Dilapilated", 5, "ttZj"},
                 {7, "Under Construction", 5},
                 {9, "No Response"},
                 {99, "Only upto State Level"},
             }},
        {.table = "VEMU2K_BNDRYWALL",
         .restoredUpTo = 9,
         .codes =
             {
                 {1, "Pucca", 1, "iDdh"},
                 {2, "Pucca but Broken", 2, "iDdh ijUrq VwVh gqbZ"},
                 {3, "Barbed wire fencing", 3, "d¡Vhys rkjksa }kjk"},
                 {4, "Hedges", 4, "ckM+ (Hedges) ¼ikS/kksa }kjk½"},
                 {5, "No Boundary wall", 5, "pgkjnhokjh jfgr"},
                 {6, "Others", 6, "vU;"},
                 {7, "Partially Built"},
                 {9, "No Response"},
                 {99, "Only upto State Level"},
             }},
        {.table = "VEMU2K_WATER",
         .restoredUpTo = 9,
         .codes =
             {
                 {1, "Handpump", 1, "gS.MiEi"},
                 {2, "Well", 2, "dqvk¡"},
                 {3, "Tap Water", 3, "lIykbZ okVj"},
                 {4, "Others", 4, "vU;"},
                 {5, "None", 5, "dqN Hkh ugha"},
                 {9, "No Response"},
                 {99, "Only upto State Level"},
             }},
        {.table = "VEMU2K_RESITYPE",
         .restoredUpTo = 99,
         .codes =
             {
                 {1, "Ashram (Govt.)", 1, "vkJe ¼ljdkjh½"},
                 {2, "Non-Ashram (Govt.)", 2, "xSj&vkJe ¼ljdkjh½"},
                 {3, "Private", 3, "izkbosV"},
                 {4, "Others", 4, "vU;"},
                 {5, "Not Applicable", 5, "tks ykxw u gks"},
                 {6, "KGBV (Model 1)", 1},
                 {7, "KGBV (Model 2)", 1},
                 {8, "KGBV (Model 3)", 1},
                 {9, "No Response"},
                 {99, "Only upto State Level"},
             }},
        {.table = "VEMU2K_MEDINSTR",
         .codes =
             {
                 {1, "01 - Assamese"}, {2, "02 - Bengali"},   {3, "03 - Gujarati"},     {4, "04 - Hindi"},
                 {5, "05 - Kannada"},  {6, "06 - Kashmiri"},  {7, "07 - Konkani"},      {8, "08 - Malayalam"},
                 {9, "09 - Manipuri"}, {10, "10 - Marathi"},  {11, "11 - Nepali"},      {12, "12 - Oriya"},
                 {13, "13 - Punjabi"}, {14, "14 - Sanskrit"}, {15, "15 - Sindhi"},      {16, "16 - Tamil"},
                 {17, "17 - Telugu"},  {18, "18 - Urdu"},     {19, "19 - English"},     {20, "20 - Bodo"},
                 {21, "21 - Mising"},  {22, "22 - Dogri"},    {23, "23 - Khasi"},       {24, "24 - Garo"},
                 {25, "25 - Mizo"},    {26, "26 - Bhutia"},   {27, "27 - Lepcha"},      {28, "28 - Limboo"},
                 {29, "29 - French"},  {98, "98 - None"},     {99, "99 - No Response"},
             }},
    };
    // The list is built at the first call and lives until the program ends, so the reference stays
    // valid. Whoever needs other texts or limits must change a copy.
    return lists;
}
