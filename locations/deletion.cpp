/*
 * Guides the deletion of a location or school from the first count to the deletion itself. The
 * constructor counts what uses the place and what depends on it, isAgreed builds its questions
 * from these counts, and run deletes only if they still hold. run doesn't ask anything, so the
 * caller must have had a Yes from isAgreed first.
 */
#include "locations/deletion.h"

#include "current/globals.h"
#include "platform/system/text.h"
#include "platform/ui/dialogs.h"

// Members are initialised in the order of their declaration. countUses reads m_kind and m_code, so
// the class must declare both before m_uses.
Deletion::Deletion(const LocationKind& kind, const QString& code, const QString& name)
    : m_kind(kind), m_code(code), m_name(name), m_title(kind.title + " initialization"), m_uses(countUses()),
      m_dependants(dependantsOf(kind.holds, code)) {}

/// Schools don't keep a habitation from being deleted: they only lose its name.
int Deletion::countUses() const {
    // The leading :: is needed, because the member hides the free function of the same name.
    return m_kind.holds == Holds::Habitation ? 0 : ::countUses(m_kind.holds, m_code);
}

bool Deletion::isAgreed() const {
    // A negative number means that the uses couldn't be counted, so nothing is offered for
    // deletion.
    if (m_uses < 0) {
        messageBox(m_title, tran_orcl.SQLErrText);
        return false;
    }
    if (m_kind.holds == Holds::School) return agreesToSchool();
    if (!m_kind.isInHierarchy()) return agreesToDetach();
    if (m_uses == 0) return agreesToPlace();
    // A place in the hierarchy that is still in use is refused without a question. The name is
    // joined on after arg has filled in the number and the dependants, so a percent sign in it
    // does no harm.
    messageBox(m_title, m_kind.inUse.arg(QString::number(m_uses), m_kind.dependants) + quoted(m_name) +
                            ".\r\rPlease delete the existing " + m_kind.dependants + '.');
    return false;
}

bool Deletion::agreesToSchool() const {
    if (m_uses < 2) {
        // A school without any record gets gyear in the question, too, since max gives null then
        // and nvl replaces it.
        QString year = gyear;
        // When a school was moved for the year in use alone, its former code has the record of another year.
        tran_orcl.selectInto("select nvl(max(AC_YEAR), ?2) from VEMU2K_MASTER where SCHCODE = ?1",
                             {m_code, gyear}, year);
        return agrees(m_title, "Are you sure to delete " + m_name + " for academic year " + year);
    }
    // Here the uses are years. The second question, which warns that all of them go, comes only
    // after a Yes to the first.
    return agrees(m_title, "Data related with school " + quoted(m_name) + " exist in the data tables for " +
                               QString::number(m_uses) +
                               " years. Are you sure to delete the selected school.") &&
           agrees(
               "V E M U 2 0 0 1 - Delete school data",
               "This will delete the data of the selected school for all the years. Are you sure to delete.");
}

// A kind outside the hierarchy can go while schools use it: they are detached, which takes a
// second Yes. Unused, it needs one.
bool Deletion::agreesToDetach() const {
    if (m_uses == 0) return agrees(m_title, "Are you sure to delete " + m_name);
    return agrees(m_title, "Data related with " + m_kind.title + ' ' + quoted(m_name) +
                               " exist in the data tables for " + QString::number(m_uses) +
                               " schools.\r\t\tAre you sure to delete the selected " + m_kind.title + '.') &&
           agrees("V E M U 2 0 0 1 - Delete " + m_kind.title,
                  "This will detach the schools from the selected " + m_kind.asked +
                      " for all the years. Are you sure to delete?");
}

bool Deletion::agreesToPlace() const {
    QStringList along;
    QString losers;
    // Dependants with an empty third part are deleted along with the place and share one sentence.
    // The others stay but lose something, and each gets a sentence of its own.
    for (const auto& [what, number, loses] : m_dependants) {
        const QString counted = QString::number(number) + ' ' + what;
        if (loses.isEmpty())
            along << counted;
        else
            losers += "\r\r" + counted + " will lose " + loses + '.';
    }
    QString text = "Are you sure to delete " + m_kind.asked + ": '" + m_name + "'?";
    if (!along.isEmpty()) text += "\r\rIt takes along " + along.join(", ") + '.';
    text += losers;
    return agrees(m_title, text);
}

// The data may have changed while the question stood open. Both counts are therefore made again,
// and the place is deleted only if they match what the clerk agreed to.
bool Deletion::run() const {
    return isStillTrue(m_uses, countUses()) &&
           isStillTrue(m_dependants, dependantsOf(m_kind.holds, m_code)) && deletePlace(m_kind.holds, m_code);
}
