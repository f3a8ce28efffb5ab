#pragma once

#include <QString>

/// Makes a district's report card of 1999-00, a row of Vemu2k_RepCard, from the tables of the census before
/// this one: B_Gen_Mast, B_DBlock and b_dpopul. The old card goes only when the new one is there.
void f_distrepcrd(const QString& distcd);
