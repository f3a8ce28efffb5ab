#include "dcf/mediumrows.h"

#include "dcf/sectionrows.h"
#include "forms/countform.h"
#include "forms/school.h"
#include "schema/steps.h"

/// A query for the keys of a table's rows: each medium of the school, with the columns `more` that come
/// `from` other rows.
static QString eachMedium(const QString& more = {}, const QString& from = {}) {
    QStringList media;
    for (int slot = 1; slot <= 4; slot++)
        media << QString("select MEDINSTR%1 as MEDIUM from VEMU2K_MASTER where SCHCODE = ?1 and AC_YEAR = ?2")
                     .arg(slot);
    return "select MEDIUM" + more + " from (" + media.join(" union ") + ')' + from +
           " where nvl(MEDIUM, 98) <> 98";
}

static BlankRows teachers() {
    BlankRows rows{.table = "VEMU2K_TCHCASTEMEDIUM", .keys = eachMedium(", column1", ", (values (1), (2))")};
    for (const char* fact : {"SCHMGT", "SCHCAT", "RURURB", "SCHTYPE"}) rows.contents.push_back({fact, "9"});
    return rows;
}

static BlankRows pupilRows() {
    BlankRows rows{.table = "VEMU2K_ENRCASTEMEDIUM", .keys = eachMedium()};
    for (const QString fact : {"SCHMGT", "SCHCAT", "RURURB", "CLCODE", "SCHTYPE"})
        rows.contents.push_back({fact, "record." + fact});
    return rows;
}

static const RowMaker wf_insert_enrcastemedium{pupilRows()};
static const RowMaker wf_insert_tchcastemedium{teachers()};
static const RowMaker wf_insert_tchcatmedium{
    {.table = "VEMU2K_TCHCATMEDIUM", .keys = eachMedium(", TCHCAT_ID", ", VEMU2K_TCHCAT")}};

/// A query for the children in a column of section 7, of one category or (0) of all. Minority children,
/// category 5, are also counted in one of the other four.
static QString enrolled(const QString& column, int category) {
    const QString which = category == 0 ? "CASTEID <= 4" : "CASTEID = " + QString::number(category);
    return "(select nvl(sum(" + column +
           "), 0) from VEMU2K_ENROLMENT09 where SCHCODE = ?1 and AC_YEAR = ?2 and ITEMIDGROUP = " +
           (category == 5 ? "2" : "1") + " and " + which + ')';
}

/// Counts by medium have room for three digits, in the older tables as well. A larger sum is stored as 0.
static constexpr int mostByMedium = 999;
static QString withRoom(const QString& sum) {
    return "iif(" + sum + " <= " + QString::number(mostByMedium) + ", " + sum + ", 0)";
}

/// A query for the sums of section 7 in one row, with a column for each class and sex. They are null when the
/// school has no rows there.
static QString enrolment() {
    QStringList sums;
    for (const Caption& count : underClasses("C{class}_{sex}", "1-12"))
        sums << "sum(nvl(" + count.column + ", 0)) as " + count.column;
    return "(select " + sums.join(", ") +
           " from VEMU2K_ENROLMENT09 where SCHCODE = ?1 and AC_YEAR = ?2 and ITEMIDGROUP = 1 and CASTEID "
           "between 1 and 4)";
}

/// Where section 7 has children, the medium in `slot` gets them, and all others get none.
static bool passOnTo(int slot, const School& school) {
    QStringList counts, sums;
    for (const Caption& count : underClasses("C{class}_{sex}", "1-12")) {
        sums << "enrolled." + count.column;
        counts << QString(count.column).remove('_') + " = iif(MEDSEQ = ?3 and MEDINSTR = ?4, " +
                      withRoom(sums.last()) + ", 0)";
    }
    return tran_orcl.execute("update VEMU2K_ENRMEDINSTR set " + counts.join(", ") + " from " + enrolment() +
                                 " as enrolled where SCHCODE = ?1 and AC_YEAR = ?2 and (" +
                                 sums.join(" or ") + ')',
                             {school.code, school.year, slot, slot ? school.media[slot - 1] : noMedium});
}

bool wf_enrcaste4singlemedium(const School& school) { return passOnTo(school.onlyMedium(), school); }
bool takeBackEnrolment(const School& school) { return passOnTo(0, school); }

QStringList sumsWithoutRoom(const School& school) {
    QStringList without;
    ResultTable sums;
    if (school.onlyMedium() == 0 ||
        !tran_orcl.read("select * from " + enrolment(), {school.code, school.year}, sums))
        return without;
    const std::vector<Caption> counts = underClasses("C{class}_{sex}", "1-12");
    for (int i = 0; i < int(counts.size()); ++i)
        if (sums.at(0, i).number() > mostByMedium)
            without << "Class " + QString(counts[i].text).replace("|", ", ") + ": " + sums.at(0, i).text();
    return without;
}

/// Reads whose counts the slots have: those of the record's media. But when two media change places one after
/// the other, the record names one of them twice for a while. Then the slot that got it last still has the
/// counts of its former medium.
static bool readCountedMedia(const School& school, std::array<int, 4>& media) {
    media = school.media;
    ResultTable rows;
    if (!tran_orcl.read("select MEDSEQ, MEDINSTR from VEMU2K_ENRMEDINSTR where SCHCODE = ? and AC_YEAR = ? "
                        "and MEDSEQ between 1 and 4",
                        {school.code, school.year}, rows))
        return false;
    std::array<int, 4> stored = school.media;
    for (int i = 0; i < rows.rowCount(); i++)
        stored[rows.at(i, 0).integer() - 1] = int(rows.at(i, 1).integer());
    for (int slot = 0; slot < 4; slot++)
        for (int other = 0; other < 4; other++) {
            const int medium = school.media[other];
            if (other != slot && medium != noMedium && medium == school.media[slot] &&
                medium == stored[other])
                media[slot] = stored[slot];
        }
    return true;
}

bool makeEnrolmentByMediumRows(const School& school) {
    std::array<int, 4> media;
    UnitOfWork unit(tran_orcl);
    // Older databases can have two rows of a slot. The two can't get the same medium: the second row keeps
    // the medium that it has.
    return f_insert_enrmedinstr(school.code, school.name, school.year) && readCountedMedia(school, media) &&
           tran_orcl.execute(
               "update or ignore VEMU2K_ENRMEDINSTR set MEDINSTR = case MEDSEQ when 1 then ?3 when 2 then ?4 "
               "when 3 then ?5 else ?6 end where SCHCODE = ?1 and AC_YEAR = ?2 and MEDSEQ between 1 and 4",
               {school.code, school.year, media[0], media[1], media[2], media[3]}) &&
           (school.onlyMedium() == 0 || wf_enrcaste4singlemedium(school)) && unit.keep();
}

/// For each slot, counted from 1, the one whose counts belong there now.
static std::array<int, 4> formerSlots(const std::array<int, 4>& before, const std::array<int, 4>& now) {
    std::array<int, 4> from{};
    const auto fit = [&](int slot, int former) {
        const bool isSameMedium = now[slot] != noMedium && now[slot] == before[former];
        return 2 * isSameMedium + (slot == former);
    };
    for (int best = 3; best >= 0; best--)
        for (int slot = 0; slot < 4; slot++)
            for (int former = 0; former < 4; former++)
                if (fit(slot, former) == best && from[slot] == 0 && std::ranges::count(from, former + 1) == 0)
                    from[slot] = former + 1;
    return from;
}

bool moveCountsWithMedia(const School& before, const School& now) {
    std::array<int, 4> counted;
    if (!readCountedMedia(before, counted)) return false;
    const std::array<int, 4> from = formerSlots(counted, now.media);
    if (from == std::array{1, 2, 3, 4}) return true;
    const auto update = [&](const QString& table, const QString& changes, const QString& rows = "true") {
        return tran_orcl.execute("update " + table + " set " + changes +
                                     " where SCHCODE = ? and AC_YEAR = ? and " + rows,
                                 {now.code, now.year});
    };
    // The slot is part of the key. Through numbers that no slot has, no row meets another one.
    QString numbers = "case MEDSEQ";
    for (int slot = 1; slot <= 4; slot++)
        numbers += QString(" when %1 then %2").arg(from[slot - 1] + 10).arg(slot);
    if (!update("VEMU2K_ENRMEDINSTR", "MEDSEQ = MEDSEQ + 10", "MEDSEQ between 1 and 4") ||
        !update("VEMU2K_ENRMEDINSTR", "MEDSEQ = " + numbers + " end", "MEDSEQ between 11 and 14"))
        return false;
    for (const auto& [table, classes] :
         {std::pair{"VEMU2K_ENRBYSUBJECTGRP", "11-12"}, {"VEMU2K_DISABILITY", "PP 1-12"}}) {
        QStringList moved;
        for (const Caption& count : underClasses("C{class}{sex}MED", classes))
            for (int slot = 1; slot <= 4; slot++)
                moved << QString("%1%2 = %1%3").arg(count.column).arg(slot).arg(from[slot - 1]);
        if (!update(table, moved.join(", "))) return false;
    }
    return true;
}

bool wf_enrbymed_from_enrbycaste(const School& school, int medium) {
    QStringList values, typed;
    for (const QString& number : steps("PP 1-12")) {
        if (number != "PP") {
            typed << 'C' + number + "_SEC";
            values << typed.last() + " = (select nvl(sum(C" + number +
                          "_B), 0) from VEMU2K_ENROLMENT09 where SCHCODE = ?1 and AC_YEAR = ?2 and "
                          "ITEMIDGROUP = 0)";
        }
        for (const QString sex : {"B", "G"}) {
            const QString stored = 'C' + number + '_' + sex, total = 'C' + number + "_TOT" + sex;
            for (const auto& [caste, category] : {std::pair{'G', 1}, {'C', 2}, {'T', 3}, {'O', 4}, {'M', 5}})
                values << 'C' + number + caste + sex + " = " + enrolled(stored, category);
            values << total + " = " + enrolled(stored, 0);
            typed << total << 'C' + number + 'M' + sex;
        }
    }
    return tran_orcl.execute("update VEMU2K_ENRCASTEMEDIUM set " + values.join(", ") +
                                 " where SCHCODE = ?1 and AC_YEAR = ?2 and MEDIUM = ?3 and " +
                                 typed.join(" + ") + " = 0", // nobody has filled it in
                             {school.code, school.year, medium});
}

bool wf_enrcaste4singlemedium_2k6(const School& school) {
    const int only = school.onlyMedium();
    if (only == 0) return true;
    QStringList sums, enrolled;
    for (const QString& number : steps("PP 1-12"))
        for (const QString sex : {"B", "G"}) {
            QStringList castes;
            for (const char* caste : {"G", "C", "T", "O"}) castes << "nvl(C" + number + caste + sex + ", 0)";
            // Some classes have a total alone, without its parts.
            enrolled << "coalesce(nullif(" + castes.join(" + ") + ", 0), C" + number + "_TOT" + sex + ", 0)";
            for (int slot = 1; slot <= 4; slot++)
                sums << 'C' + number + sex + "MED" + QString::number(slot) + " = " +
                            (slot == only ? withRoom(enrolled.last()) : "0");
        }
    return tran_orcl.execute("update VEMU2K_DISABILITY set " + sums.join(", ") +
                                 " from VEMU2K_ENRCENTXAM as older where VEMU2K_DISABILITY.SCHCODE = ?1 and "
                                 "VEMU2K_DISABILITY.AC_YEAR = ?2 and older.SCHCODE = ?1 and older.AC_YEAR = "
                                 "?2 and (" +
                                 enrolled.join(" or ") + ')',
                             {school.code, school.year});
}

bool makePagesByMediumRows(const School& school) {
    UnitOfWork unit(tran_orcl);
    for (const RowMaker* make :
         {&wf_insert_enrcastemedium, &wf_insert_tchcastemedium, &wf_insert_tchcatmedium})
        if (!(*make)(school.code, school.name, school.year)) return false;
    const int only = school.onlyMedium();
    return (only == 0 || wf_enrbymed_from_enrbycaste(school, school.media[only - 1])) && unit.keep();
}
