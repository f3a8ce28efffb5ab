#pragma once

#include "dcf/filling.h"

/// How the sections of the entry form are filled when a district comes over from the older form.

// These fillings show the texts of the database window.
extern const Filling wf_populate_enrolment09;
extern const Filling wf_populate_enrmedinstr;
extern const Filling wf_populate_disability09;
extern const Filling wf_populate_pincentives09; ///< primary
extern const Filling wf_populate_uincentives09; ///< upper primary
extern const Filling wf_populate_repeaters;
extern const Filling wf_populate_mdm;
extern const Filling wf_populate_examination09;
extern const Filling wf_populate_enragebycaste;
extern const Filling wf_populate_suppvarentry;
extern const Filling wf_populate_attendance091;
extern const Filling wf_populate_attendance09; ///< the rows of wf_populate_attendance091 under another text

// These fillings make the same rows as the wf_ ones of the same sections, but show the texts of the frame's
// upgrade.
extern const Filling f_populate_mdm;
extern const Filling f_populate_princentives09;
extern const Filling f_populate_uprincentives09;
extern const Filling f_populate_disability09;
extern const Filling f_populate_enragebycaste;
extern const Filling f_populate_repeaters;
extern const Filling f_populate_enrmedinstr;

/// Those that take figures from the older tables, each once.
const QList<const Filling*>& fillingsFromOlder();
