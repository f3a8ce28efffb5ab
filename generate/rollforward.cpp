#include "generate/rollforward.h"

#include "current/academicyear.h"
#include "current/globals.h"
#include "generate/movedschools.h"
#include "platform/system/log.h"
#include "platform/system/text.h"
#include "platform/ui/controls.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/script.h"
#include "platform/ui/windows.h"

#include <optional>
#include <QElapsedTimer>
#include <QSet>

using AfterError = RollForward::AfterError;

namespace {

/// What the clerk is asked after an error: whether to go on.
struct Question {
    QString title, error;
};

/// The walk through the schools. The dialog, if it is open, shows it.
class Walk {
public:
    /// `passed`: titles of the questions to which the clerk has said Yes in earlier walks.
    Walk(const RollForward& how, const QSet<QString>& passed)
        : m_how(how), m_passed(passed), m_dialog(findWindow("w_message")) {}

    bool findSchools();
    int schoolCount() const { return int(m_schools.size()); } ///< that have to be carried
    int knownCount() const { return m_known; }                ///< that have their record of the new year
    bool carrySchools(); ///< false: the walk ended before the last school
    const std::optional<Question>& question() const { return m_question; } ///< that ended the walk
    bool hasErrors() const { return m_hasErrors; }

private:
    struct School {
        QString code, name;
    };

    bool carry(const QString& school);
    bool mayGoOn(const QString& title, const QString& error);
    void showPlace(const QString& name, const QString& place);
    void showStatus(const QString& text) const;
    void report(const QString& line) const;

    const RollForward& m_how;
    const QSet<QString>& m_passed;
    Window* const m_dialog;
    const QString m_from = yearsLater(m_how.year, -1);
    QList<School> m_schools;
    int m_known = 0;
    std::optional<Question> m_question;
    bool m_hasErrors = false;
    QElapsedTimer m_shown;
};

bool Walk::findSchools() {
    ResultTable found;
    MovedSchools moved;
    if (!tran_orcl.read("select SCHCODE, SCHNAME, exists (select 1 from VEMU2K_MASTER as made where "
                        "made.SCHCODE = old.SCHCODE and made.AC_YEAR = ?4) "
                        "from VEMU2K_MASTER as old where AC_YEAR = ?1 "
                        "and (?2 is null or substr(SCHCODE, 1, length(?2)) = ?2) "
                        "and (?3 or nvl(SCHSTATUS, 0) = 0) order by SCHCODE",
                        {m_from, m_how.block, m_how.closedToo, m_how.year}, found) ||
        !findMovedSchools(m_from, m_how.year, moved))
        return false;
    for (int i = 0; i < found.rowCount(); ++i) {
        const School school{found.at(i, 0).text(), found.at(i, 1).text()};
        const QString newCode = moved.value(school.code);
        if (found.at(i, 2).integer() == 0 && newCode.isEmpty()) {
            m_schools << school;
            continue;
        }
        ++m_known;
        if (!newCode.isEmpty() && m_passed.isEmpty()) // else an earlier walk has told it
            report(school.code + " : " + school.name + " is not carried. In " + m_how.year +
                   " it has the code " + newCode);
    }
    return true;
}

bool Walk::carrySchools() {
    for (int i = 0; i < schoolCount(); ++i) {
        const QString place = QString("%1 of %2").arg(i + 1).arg(schoolCount());
        // The dialog is drawn ten times a second at most: a school takes longer to show than to carry.
        const bool isDue = !m_shown.isValid() || m_shown.elapsed() >= 100 || i + 1 == schoolCount();
        if (isDue) showPlace(m_schools[i].name, place);
        if (carry(m_schools[i].code)) continue;
        if (!isDue) showPlace(m_schools[i].name, place);
        if (m_how.afterError == AfterError::Stop) showStatus("Error in generating data for school " + place);
        return false;
    }
    return true;
}

/// After an error the other tables still go on, so that the clerk sees everything that is wrong.
bool Walk::carry(const QString& school) {
    const QStringList& statements = carryStatements(m_how.carried);
    const bool asksPerTable = m_how.afterError == AfterError::AskPerTable;
    const QString title = "Error in Inserting School: " + quoted(school);
    const bool isKnown = m_passed.contains(title);
    QString error;
    for (int i = 0; i < statements.size(); ++i) {
        if (tran_orcl.execute(statements[i], {school, m_from, m_how.year})) continue;
        error = tran_orcl.SQLErrText;
        if (asksPerTable) {
            if (!mayGoOn(m_how.tableNames[i] + ' ' + title, error)) return false;
        } else if (!isKnown) {
            report(m_how.tableNames[i] + " Error : SchoolCode : " + quoted(school) + " : " + error);
        }
    }
    if (asksPerTable || error.isEmpty()) return true;
    m_hasErrors = true;
    return m_how.afterError == AfterError::AskPerSchool && mayGoOn(title, error);
}

bool Walk::mayGoOn(const QString& title, const QString& error) {
    if (m_passed.contains(title)) return true;
    m_question = {title, error};
    return false;
}

void Walk::showPlace(const QString& name, const QString& place) {
    m_shown.start();
    showStatus(m_how.status + (m_how.namesSchool ? name : place));
    if (m_dialog && m_how.namesSchool) m_dialog->setWindowTitle("Generate data - School " + place);
}

void Walk::showStatus(const QString& text) const {
    if (m_dialog) m_dialog->control<Label>("st_message")->setText(text);
}

void Walk::report(const QString& line) const {
    if (m_dialog)
        m_dialog->control<ListBox>("lb_mess")->addLine(line);
    else
        logLine(line);
}

/// Makes one walk, and stores or undoes it. When it can't go on without an answer, it gives the `question`.
Generation walkOnce(const RollForward& how, const QSet<QString>& passed, std::optional<Question>& question) {
    UnitOfWork unit(tran_orcl); // another copy may be carrying the same schools
    Walk walk(how, passed);
    if (!walk.findSchools()) {
        unit.undo();
        messageBox("Error in Opening School Cursor", tran_orcl.SQLErrText);
        return {Generated::Undone};
    }
    const int carried = walk.schoolCount(), known = walk.knownCount();
    if (carried == 0 && known > 0) return {Generated::Already, carried, known};
    walk.carrySchools();
    if ((question = walk.question())) return {Generated::Undone};
    QString text =
        "There are errors in inserting data into data tables. So the data will not be saved in the "
        "tables.";
    if (!walk.hasErrors()) {
        if (how.complete() && unit.commit())
            return {carried > 0 ? Generated::Stored : Generated::NoSchools, carried, known};
        text += "\r\r" + tran_orcl.SQLErrText;
    }
    unit.undo();
    messageBox("VEMU2001 - Generate Data", text);
    return {Generated::Undone};
}

} // namespace

Generation rollForward(const RollForward& how) {
    if (ask(how.title, how.question) != Answer::Yes) return {Generated::Declined};
    // While a walk writes, no other copy of the program can save. So it doesn't wait for an answer: it is
    // undone before the question, and a new one begins after a Yes.
    for (QSet<QString> passed;;) {
        busy();
        std::optional<Question> question;
        const Generation run = walkOnce(how, passed, question);
        if (!question) return run;
        if (!agrees(question->title, question->error + "\rDo you want to continue ?"))
            return {Generated::Undone};
        passed << question->title;
    }
}

bool completeStatuses(const QString& year) {
    return tran_orcl.execute("update VEMU2K_MASTER set SCHSTATUS = 0 where SCHSTATUS is null "
                             "and (?1 is null or AC_YEAR = ?1)",
                             {year});
}
