#pragma once

#include "platform/db/value.h"

struct MasterList;

/// A code list to which the office can add codes of its own.
struct OwnCodeList {
    const char* name;  ///< "School Category"
    int list;          ///< number of the code list
    const char* fixed; ///< codes that aren't the office's own: "0-9 99"
};
const QList<OwnCodeList>& ownCodeLists();

/// One of the office's own codes on its way out: what the schools' data hold of it in the year in use becomes
/// another code, then it leaves its list.
class OwnCode {
public:
    OwnCode(const OwnCodeList& list, int code, const QString& name);

    /// Counts the school-years that have the code, or the schools with teachers who have it, in all years;
    /// -1: they can't be counted.
    int count() const;
    /// The code for "no response", by which this one is replaced unless the user chooses another: 9, and for
    /// a medium 99 in the first place and 98 in the others. As a question names it: "9".
    QString noResponse() const;
    QString keptByOtherYears() const; ///< what a question has to add, as in masteritems/codeuse.h
    /// Whether `code` is another code of the list that the entry form takes.
    bool canBecome(const QString& code) const;
    /// Stores the replacement and the deletion, or nothing. `counted`: what the user was told. An empty
    /// `replacement` stands for no response. False: `tran_orcl` tells why. Where another code has got the
    /// number, the next try is about that one.
    bool remove(int counted, const QString& replacement);

private:
    bool isStillSame();

    const MasterList& m_list;
    const int m_code;
    QString m_name; ///< by which the user knows the code
};
