#pragma once

/// Titles of sections that texts about other sections name, too.
namespace title {
constexpr const char *classes = "School particulars (I)", *enrolment = "Enrolment data",
                     *ages = "Enrolment by Age by Caste", *media = "Enrolment by medium of instruction";
}
