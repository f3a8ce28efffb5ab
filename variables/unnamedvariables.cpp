/*
 * Provides the starting type, length, label and table of the variables that the office may name.
 * The list is built at the first call and shared afterwards; makeLabels() filters it by group()
 * and turns each number into a row.
 */
#include "variables/unnamedvariables.h"

const QList<UnnamedVariables>& unnamedVariables() {
    // Numbers of one word that differ in type or length need a line each: UDV99 is a date of
    // length 8, UDV1 to UDV9 are texts of 30. The first three letters tell groups apart, so INCNT
    // and UINCNT don't mix.
    static const QList<UnnamedVariables> all{
        {"GEN", "1-5", 2, 30, "GENERAL VAR", "VEMU2K_MASTER"},
        {"EQP", "1-9 99", 2, 30, "Eqp. Info.", "VEMU2K_MASTER"},
        {"UDV", "1-9", 2, 30, "Tch Info.", "VEMU2K_TEACHER"},
        {"UDV", "99", 3, 8, "Tch Info.", "VEMU2K_TEACHER"},
        {"ENROL", "1-3", 1, 3, "ENROL", "VEMU2K_ENRCENTXAM"},
        {"INCNT", "1-5", 1, 3, "Incentives (Primary)", "VEMU2K_ENRCENTXAM"},
        {"NFE", "1-2", 1, 3, "NFE", "VEMU2K_VILNFE"},
        {"NFE", "3-5", 2, 15, "NFE", "VEMU2K_VILNFE"},
        {"PPF", "1-2", 1, 3, "PPF", "VEMU2K_VILPPF"},
        {"PPF", "3-5", 2, 15, "PPF", "VEMU2K_VILPPF"},
        {"DIS", "1-5", 2, 35, "DISTRICT VARIABLE", "VEMU2K_DISTRICT"},
        {"BLK", "1-5", 2, 35, "BLOCK VARIABLE", "VEMU2K_BLOCK"},
        {"VIL", "1-5", 2, 35, "VILLAGE VARIABLE", "VEMU2K_VILLAGE"},
        {"CLU", "1-5", 2, 35, "CLUSTER VARIABLE", "VEMU2K_CLUSTER"},
        {"SCH", "1-5", 2, 35, "School Variable", "VEMU2K_SCHOOL"},
        {"HAB", "1-5", 2, 35, "Habitation Variable", "VEMU2K_HABITATION"},
        {"PNC", "1-5", 2, 35, "Panchayat Variable", "VEMU2K_PANCHAYAT"},
        {"UINCNT", "1-5", 1, 3, "Incentives (Upper Primary)", "VEMU2K_ENRCENTXAM"},
    };
    return all;
}
