/*
 * Holds the fixed table of district reports, pairing the caption that the user sees with the data
 * window that draws the report, and hands it out as a read-only span.
 */
#include "shell/districtreports.h"

// The captions count from 00, so each number equals the index of its row: "06 - Block Summary" is
// reports[6]. A row put in between shifts the numbers after it.
static const DistrictReport reports[] = {
    {"00 - Data Status", "dw_rep_facilities_without_dist_2k6"},
    {"01 - Compare Initialized Items (needs time-series data)", "dw_rep_initialized_compare_blk"},
    {"02 - Compare Key Variables (needs time-series data)", "dw_rep_keyvar_compare_blk"},
    {"03 - Compare Enrolment (needs time-series data)", "dw_rep_enr_compare_blk"},
    {"04 - Compare Teacher (needs time-series data)", "dw_rep_tch_compare_blk"},
    {"05 - Compare Facilities (needs time-series data)", "dw_rep_facilitiesno_compare_blk"},
    {"06 - Block Summary", "dw_rpt_blksum_dist_2k6"},
    {"07 - Villages without School", "dw_rpt_villageswithoutschool_dst"},
    {"08 - Schools without School Building", "dw_rpt_schwithnobldg_dist_2k6"},
    {"09 - Schools without Blackboard", "dw_rpt_schwithoutbboard_dist_2k6"},
    {"10 - Schools without Enrolment", "dw_rpt_schwithenr0_dist_2k6"},
    {"11 - Schools without Teacher", "dw_rpt_schwithouttch_dist_2k6"},
    {"12 - Schools without Classroom (All Schools)", "dw_rpt_schwithoutclrooms_dist_2k6"},
    {"13 - Schools with No Response in Data Items", "dw_rep_schwithnoresponse_blk"},
    {"14 - Schools without Classroom (in schools having building)",
     "dw_rpt_schwithoutclroomswithbld_dist_2k6"},
};

// The span takes its length from the array. The extern declaration in the header gives this const
// object external linkage.
const std::span<const DistrictReport> districtReports(reports);
