#pragma once

#include "locations/kinds.h"
#include "schema/deleterows.h"

/// The deletion of a location, from the question to the last of its rows.
class Deletion {
public:
    Deletion(const LocationKind& kind, const QString& code, const QString& name);

    /// Asks the user whether the location may go. A place that has others in it or is named by schools can't,
    /// a unit outside the hierarchy is taken away from its schools, a school goes with all its years.
    bool isAgreed() const;
    /// Deletes the location, in the caller's unit of work, if no more depends on it than the question said.
    /// False: `tran_orcl` tells why.
    bool run() const;

private:
    int countUses() const;
    bool agreesToSchool() const;
    bool agreesToDetach() const;
    bool agreesToPlace() const;

    const LocationKind& m_kind;
    const QString m_code, m_name, m_title;
    const int m_uses;              ///< -1: they couldn't be counted
    const Dependants m_dependants; ///< what goes with it
};
