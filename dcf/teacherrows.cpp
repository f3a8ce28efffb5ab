/*
 * Numbers, inserts and checks rows of VEMU2K_TEACHER. `addTeachers` writes blank rows straight to
 * the table inside the form's `change`, while `numberNewTeachers` and `teacherFault` work on the
 * rows that a DataStore holds. Both ways of numbering start from the highest SLNO in the table, so
 * a gap that a deleted teacher left below it isn't filled.
 */
#include "dcf/teacherrows.h"

#include "dcf/w_master.h"
#include "forms/recordforms.h"
#include "platform/system/text.h"
#include "platform/ui/dialogs.h"
#include "schema/catalogue.h"

int highestNumber(const School& school) {
    int highest = 0;
    tran_orcl.selectInto("select nvl(max(SLNO), 0) from VEMU2K_TEACHER where SCHCODE = ? and AC_YEAR = ?",
                         {school.code, school.year}, highest);
    return highest;
}

static bool insertTeacher(const School& school, int number) {
    QStringList columns, places;
    Values values;
    for (const auto& [column, value] : blankTeacher(school, number)) {
        columns << column;
        places << "?";
        values << value;
    }
    return tran_orcl.execute(
        "insert into VEMU2K_TEACHER (" + columns.join(", ") + ") values (" + places.join(", ") + ')', values);
}

bool addTeachers(w_master& form, int count, int number) {
    const School& school = form.school();
    const QString refused = "Error in Inserting Tchr Data";
    QString title = refused + QString::number(number);
    const auto add = [&] {
        // Free posts limit the count, and numbering goes on from the highest SLNO, not from the
        // count of teachers: with 10 posts, 7 teachers, `count` 5 and highest number 9, three rows
        // get 10, 11 and 12. Without a free post nothing is inserted, and that counts as success.
        const int missing = std::min(count, school.posts - school.teachers), last = highestNumber(school);
        int made = 0;
        while (made < missing && insertTeacher(school, last + made + 1)) made++;
        // `number` serves the message alone: if it is 8 and the second insert fails, the title
        // ends in 9.
        if (made < missing) title = refused + QString::number(number + made);
        return made >= missing;
    };
    return form.change(add, title);
}

void numberNewTeachers(DataStore& form, const School& school) {
    int last = highestNumber(school);
    // `last` grows with each number given, which keeps the new rows apart: above a stored 12, new
    // rows 12 and 13 become 13 and 14.
    for (int row = 1; row <= form.rowCount(); row++)
        if (form.rowState(row) == RowState::NewChanged && form.number(row, "SLNO") <= last)
            form.setItem(row, "SLNO", ++last);
}

UpdateFault teacherFault(const DataStore& form) {
    for (int row = 1; row <= form.rowCount(); row++) {
        if (const RowState state = form.rowState(row);
            state != RowState::Changed && state != RowState::NewChanged)
            continue;
        for (const TableColumn& column : knownTable("VEMU2K_TEACHER").columns)
            if (column.required && form.item(row, column.name).isNull())
                return {row, column.name, column.title + " is missing."};
        // An empty date of birth gives 0 here, so the year of joining passes.
        const int born = form.text(row, "DOB").left(4).toInt();
        const Value joined = form.item(row, "YOJ");
        if (!joined.isNull() && joined < Value(born))
            return {row, "YOJ",
                    trimmed(form.text(row, "TCHNAME")) + " was born in " + QString::number(born) +
                        " and can't have joined in " + joined.text() + '.'};
    }
    return {};
}
