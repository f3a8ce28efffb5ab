#include "reports/reportviews.h"

#include "schema/f_create_vemu2009.h"
#include "schema/steps.h"
#include "schema/view.h"

namespace {

/// The select of one view: a table of the entry form beside an older one, school-year by school-year.
class Figures {
public:
    /// Joins one row of a section, found by the rest of its key.
    void join(const QString& table, const QString& alias, const QString& key = {}) {
        m_joins += " LEFT JOIN " + table + ' ' + alias + " ON " + sameYear(alias) +
                   (key.isEmpty() ? "" : " AND " + key);
    }
    /// Joins the older table for those school-years alone in which the section has no counts. There its
    /// figures hold; elsewhere its columns are null. `rows`: which rows of the section count, if not all.
    void joinOlder(const QString& table, const QString& alias, const QString& section,
                   const QString& rows = "1") {
        QStringList counts;
        for (const QString& count : knownTable(section).holding(Holds::Count)) counts << "s." + count;
        join(table, alias,
             "NOT EXISTS (SELECT 1 FROM " + section + " s WHERE " + sameYear("s") + " AND " + rows +
                 " AND (" + counts.join(" OR ") + "))");
    }
    void add(const QString& name, const QStringList& sources) {
        m_columns += ", coalesce(" + sources.join(", ") + ", 0) AS " + name;
    }
    QString select() const {
        return "SELECT m.SCHCODE, m.AC_YEAR" + m_columns + " FROM VEMU2K_MASTER m" + m_joins;
    }

    static QString sameYear(const QString& alias) {
        return alias + ".SCHCODE = m.SCHCODE AND " + alias + ".AC_YEAR = m.AC_YEAR";
    }

private:
    QString m_columns, m_joins;
};

const QStringList classNumbers = steps("1-12"), sexLetters{"B", "G"};

QString sum(const QString& pattern, const QStringList& parts) {
    QStringList terms;
    for (const QString& part : parts) terms << "coalesce(" + QString(pattern).arg(part) + ", 0)";
    return '(' + terms.join(" + ") + ')';
}

/// The examined pupils of a class: those of all castes. But the older column without a caste counts every
/// child, and has filled the general category. While the figures are as they were filled, it holds.
QString examined(const QString& result, const QString& older, const QString& now) {
    QStringList before, filled;
    for (const auto& [caste, group] : {std::pair{"", "GEN"}, {"SC", "SC"}, {"ST", "ST"}}) {
        before << "coalesce(f." + result + caste + older + ", 0)";
        filled << "coalesce(" + now + group + ", 0)";
    }
    return "CASE WHEN " + before[0] + " > 0 AND (" + before.join(", ") + ") = (" + filled.join(", ") +
           ") THEN " + before[0] + " ELSE " + sum(now + "%1", {"GEN", "SC", "ST", "OBC"}) + " END";
}

QString enrolmentTotals() {
    Figures figures;
    const QString castes = "GCTO"; // general, SC, ST, OBC
    figures.join("VEMU2K_ENROLMENT09", "sec", "sec.ITEMIDGROUP = 0 AND sec.CASTEID = 0");
    for (int i = 0; i < 4; i++)
        figures.join("VEMU2K_ENROLMENT09", QString("e%1").arg(castes[i]),
                     QString("e%1.ITEMIDGROUP = 1 AND e%1.CASTEID = %2").arg(castes[i]).arg(i + 1));
    figures.joinOlder("VEMU2K_ENRCENTXAM", "o", "VEMU2K_ENROLMENT09");
    figures.joinOlder("VEMU2K_ENRCENTXAM", "t", "VEMU2K_ENROLMENT09", "s.ITEMIDGROUP > 0");
    for (const QString& grade : classNumbers) {
        figures.add('C' + grade + "_SEC", {"o.C" + grade + "_SEC", "sec.C" + grade + "_B"});
        for (const QString& sex : sexLetters) {
            for (const QChar caste : castes) {
                const QString name = 'C' + grade + caste + sex;
                figures.add(name, {"o." + name, QString("e%1.C%2_%3").arg(caste).arg(grade, sex)});
            }
            const QStringList each = QString("G C T O").split(' ');
            // Some older years have only totals, without castes: they hold until the section has a pupil.
            figures.add('C' + grade + "_TOT" + sex,
                        {"nullif(" + sum("e%1.C" + grade + '_' + sex, each) + ", 0)",
                         "nullif(" + sum("o.C" + grade + "%1" + sex, each) + ", 0)",
                         "iif(" + sum("t.C" + grade + "%1" + sex, each) + " = 0, t.C" + grade + "_TOT" + sex +
                             ", 0)"});
        }
    }

    const QStringList incentives{"TEXT", "STATION", "UNIFORM", "ATTEND"},
        results{"ENROL", "APPEAR", "TPASSED", "PASSM60"};
    for (int i = 0; i < 4; i++) {
        const QString number = QString::number(i + 1);
        figures.join("VEMU2K_INCENTIVES09", 'i' + number,
                     QString("i%1.GRADEPRUPR = 5 AND i%1.INCENT_TYPE = %1").arg(number));
        figures.join("VEMU2K_EXAMINATION09", 'x' + number, QString("x%1.ITEMID = %1").arg(number));
    }
    figures.joinOlder("VEMU2K_ENRCENTXAM", "oi", "VEMU2K_INCENTIVES09", "s.GRADEPRUPR = 5");
    figures.joinOlder("VEMU2K_ENRCENTXAM", "ox", "VEMU2K_EXAMINATION09");
    figures.join("VEMU2K_ENRCENTXAM", "f");
    const std::pair<QString, QString> groups[] = {{"A", "GEN"}, {"C", "SC"}, {"T", "ST"}, {"O", "OBC"}};
    const std::pair<QString, QString> grades[] = {{"5", "5"}, {"7", "8"}}; // the older class 7 is class 8 now
    for (int i = 0; i < 4; i++) {
        const QString number = QString::number(i + 1);
        for (const QString& sex : sexLetters) {
            for (const auto& [older, group] : groups) {
                const QString name = incentives[i] + '_' + older + sex;
                figures.add(name, {"oi." + name, 'i' + number + '.' + group + '_' + sex});
            }
            for (const auto& [older, grade] : grades) {
                const QString name = results[i] + older + sex;
                figures.add(name, {"ox." + name, examined(results[i], older + sex,
                                                          'x' + number + ".C" + grade + sex + '_')});
            }
        }
    }
    return figures.select();
}

/// The third reason, re-admission, also has the repeaters for reasons that the office has added: reports show
/// it in the sum of all alone.
QString admissionsAndRepeaters() {
    Figures figures;
    const QStringList reasons{"FAIL", "ABS", "READ"};
    figures.join("VEMU2K_ENROLAGE2", "n");
    for (const QString& item : steps("1-2"))
        figures.join("VEMU2K_REPEATERS", 'r' + item,
                     QString("r%1.ITEMIDGROUP = 3 AND r%1.ITEMID = %1").arg(item));
    figures.joinOlder("VEMU2K_ENROLAGE2", "o", "VEMU2K_REPEATERS");
    for (const QString& grade : classNumbers)
        for (const QString& sex : sexLetters) {
            figures.add("CURNEW_" + grade + sex, {"n.CURNEW_" + grade + sex});
            const QString count = ".C" + grade + '_' + sex;
            const QStringList counts{"r1" + count, "r2" + count,
                                     "(SELECT sum(r" + count + ") FROM VEMU2K_REPEATERS r WHERE " +
                                         Figures::sameYear("r") +
                                         " AND r.ITEMIDGROUP = 3 AND r.ITEMID >= 3)"};
            for (int i = 0; i < 3; i++) {
                QString name = 'C' + grade + sex + reasons[i];
                if (name == "C5GABS") name = "A5GABS"; // this column is misspelt in every copy of the data
                figures.add(name, {"o." + name, counts[i]});
            }
        }
    return figures.select();
}

QString disabilities() {
    Figures figures;
    const QStringList kinds{"BLIND", "DEAF", "DUMB", "ORTHO", "MENTAL", "MULTI", "OTH"};
    figures.joinOlder("VEMU2K_DISABILITY", "o", "VEMU2K_DISABILITY09");
    const auto add = [&](const QString& name, const QStringList& grades, const QString& sex) {
        QStringList older, current;
        for (const QString& grade : grades) {
            older << sum("o.C" + grade + "%1" + sex, kinds);
            current << "coalesce(d.C" + grade + '_' + sex + ", 0)";
        }
        figures.add(name, {"CASE WHEN o.SCHCODE IS NULL THEN (SELECT sum(" + current.join(" + ") +
                           ") FROM VEMU2K_DISABILITY09 d WHERE " + Figures::sameYear("d") + ") ELSE " +
                           older.join(" + ") + " END"});
    };
    for (const QString& sex : sexLetters) {
        for (const QString& grade : classNumbers) add('C' + grade + "_DIS_" + sex, {grade}, sex);
        const QString total = sex == "B" ? "TOT_DIS_BOYS" : "TOT_DIS_GIRLS";
        add(total, classNumbers.first(8), sex);
        add(total + "912", classNumbers.mid(8), sex);
    }
    return figures.select();
}

/// The plus before the sex keeps SQLite from reading all teachers of that sex for each school.
QString teachersOfSex(const QString& name, int sex) {
    return QString("SELECT m.SCHCODE, m.AC_YEAR, (SELECT count(*) FROM VEMU2K_TEACHER t WHERE %1 AND "
                   "+t.SEX = %2) AS %3 FROM VEMU2K_MASTER m")
        .arg(Figures::sameYear("t"))
        .arg(sex)
        .arg(name);
}

QString pupilsToClass8() {
    QStringList totals;
    for (const QString& grade : classNumbers.first(8)) totals << 'C' + grade + "_TOTB + C" + grade + "_TOTG";
    return "SELECT SCHCODE, AC_YEAR, " + totals.join(" + ") + " AS C1_8TOT FROM VEMU2KV_ENRCENTXAM";
}

/// Creates the tables of sections that the views read and that a database of the release before lacks.
bool createSections(const DatabaseJob& job) {
    ResultTable present;
    if (!job.transaction.read("select upper(name) from sqlite_schema where type = 'table'", {}, present))
        return job.failed("Reading the tables");
    for (const char* name : {"VEMU2K_ENROLMENT09", "VEMU2K_INCENTIVES09", "VEMU2K_EXAMINATION09",
                             "VEMU2K_REPEATERS", "VEMU2K_DISABILITY09"}) {
        const Table& section = knownTable(name);
        if (!present.values.contains(section.name) &&
            !(createTable(job, section) && createSynonym(job, section)))
            return false;
    }
    return true;
}

} // namespace

bool createReportViews(const DatabaseJob& job) {
    if (!createSections(job)) return false;
    const struct {
        const char *name, *source;
        QString select;
    } views[] = {{"ENRCENTXAM", "VEMU2K_ENROLMENT09", enrolmentTotals()},
                 {"ENROLAGE2", "VEMU2K_REPEATERS", admissionsAndRepeaters()},
                 {"DISABILITY", "VEMU2K_DISABILITY09", disabilities()},
                 {"TOTTCHM", "VEMU2K_TEACHER", teachersOfSex("TCHM", 1)},
                 {"TOTTCHF", "VEMU2K_TEACHER", teachersOfSex("TCHF", 2)},
                 {"TOTTCHNR", "VEMU2K_TEACHER", teachersOfSex("TCHNR", 9)},
                 {"CLSENR", "VEMU2K_MASTER", pupilsToClass8()}};
    bool created = true;
    for (const auto& [name, source, select] : views) {
        created &= createOrReplaceView(job, QString("VEMU2KV_") + name, select, source);
        // Each further view would wait as long
        if (!created && job.transaction.error == SqlError::Locked) break;
    }
    return created;
}
