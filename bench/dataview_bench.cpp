/*
 * Times a view and a data store on three tables in a temporary database. The constructor of Bench
 * builds the database, connects and shows one view; screen() and paper() put one definition after
 * another into that view, and database() compares a store of its own with plain SQLite on the same
 * file. Tables and definitions agree because both take their column names from name(). database()
 * has to come last, as it closes the connection that the view uses.
 */
#include "bench/timing.h"
#include "platform/data/shapes.h"
#include "platform/db/database.h"
#include "platform/system/folders.h"
#include "platform/ui/dataview.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/printer.h"

#include <QApplication>
#include <QKeyEvent>
#include <QTemporaryDir>
#include <sqlite3.h>

// Data windows on tables of a district's size: on the screen, on paper, and against the same statements
// through the plain SQLite interface.

namespace {

// The 255 fields include the code, so the table form has 254 numbers, c1 to c254.
constexpr int gridRows = 5'000, records = 1'000, storedRows = 10'000, fields = 255;

QString name(int column) { return QString("c%1").arg(column); }

/// A table with a code and whole numbers.
Definition tableOf(const QString& table, int numbers) {
    Definition definition{
        .title = table, .columns = {{.name = "code", .width = 7}}, .table = table, .keys = {"code"}};
    for (int i = 1; i <= numbers; i++)
        definition.columns.push_back({.name = name(i), .type = Type::Number, .width = 4});
    return definition;
}

Definition grid(const QString& table, int numbers) {
    Definition definition = tableOf(table, numbers);
    std::vector<Caption> captions{{"code", "Code"}};
    for (int i = 1; i <= numbers; i++) captions.push_back({name(i), QString("Count|No. %1").arg(i)});
    makeList(definition, captions);
    definition.frozen = 1;
    addTotals(definition, definition.summary, "Total");
    selectFrom(definition, "order by code");
    return definition;
}

// One definition serves two uses: with a code it reads a single record, as screen() does, and with
// a null code the condition holds for the whole table, which paper() needs for its 1,000 pages.
Definition form() {
    Definition definition = tableOf("form", fields - 1);
    std::vector<Caption> captions{{"code", "Code"}};
    for (int i = 1; i < fields; i++) captions.push_back({name(i), QString("Question %1 of the form").arg(i)});
    makeForm(definition, captions, 4);
    definition.arguments = {"code"};
    selectFrom(definition, "where :code is null or code = :code order by code");
    return definition;
}

/// Five groups by nine classes and both sexes, with 48 sums.
Definition counts() {
    Definition definition = tableOf("form", fields - 1);
    QStringList headings;
    for (int i = 1; i <= 9; i++)
        headings << QString("Class %1|Boys").arg(i) << QString("Class %1|Girls").arg(i);
    std::vector<CountLine> lines;
    for (int line = 0; line < 14; line++) {
        lines.push_back({.label = QString("Group %1").arg(line + 1), .columns = {}});
        for (int i = 1; i <= 18; i++) lines.back().columns << name(line * 18 + i);
    }
    addCounts(definition, headings, lines);
    definition.pagePerRow = true;
    selectFrom(definition, "where code = '0000001'");
    return definition;
}

// Fills the new table in one statement from a recursive count. Codes are padded to seven digits,
// and column i of row n holds n * i modulo 90: c3 of row 0000031 is 93 % 90 = 3. The count yields
// 1 before it looks at the limit, so even rows = 0 would give one row. The result is false as soon
// as one of the two statements fails.
bool fill(Transaction& transaction, const QString& table, int numbers, int rows) {
    QString columns, values;
    for (int i = 1; i <= numbers; i++) {
        columns += ", " + name(i) + " integer";
        values += QString(", (n * %1) % 90").arg(i);
    }
    return transaction.execute("create table " + table + " (code text primary key" + columns + ")") &&
           transaction.execute("insert into " + table +
                               " with recursive r(n) as (select 1 union all select n + 1 from r "
                               "where n < " +
                               QString::number(rows) + ") select printf('%07d', n)" + values + " from r");
}

class Bench {
public:
    Bench() {
        useFolder(m_folder.path());
        const QString fault = createDatabase("bench", "user", "password", [](Transaction& transaction) {
            return fill(transaction, "grid", 19, gridRows) &&
                   fill(transaction, "form", fields - 1, records) && fill(transaction, "rows", 9, storedRows);
        });
        if (!fault.isEmpty()) qFatal("%s", qPrintable(fault));
        m_transaction.ServerName = "bench";
        m_transaction.LogID = "user";
        m_transaction.LogPass = "password";
        if (!m_transaction.connect()) qFatal("%s", qPrintable(m_transaction.SQLErrText));
        m_view.setTransaction(m_transaction);
        m_view.resize(1000, 600);
        m_view.show();
        m_view.activateWindow();
        m_view.setFocus();
        // Lets the showing and the activation take effect, since keys() ends the program if no
        // widget has the focus.
        QCoreApplication::processEvents();
    }

    // The keys go to whatever definition was opened last, so a measurement of keys has to stay
    // below its open().
    void screen() {
        printLine("Open a grid of 5,000 rows by 20 columns", open(grid("grid", 19)), "under 50");
        printLine("  Tab, with painting", keys({Qt::Key_Tab}), "1 to 3");
        printLine("  Page down", keys({Qt::Key_PageDown}));
        printLine("Open a form of 255 fields", open(form(), {"0000001"}), "under 50");
        printLine("  Tab, with painting", keys({Qt::Key_Tab}), "1 to 3");
        printLine("  close 150 columns after a retrieve", median(
                                                              9, [this] { m_view.retrieve({"0000001"}); },
                                                              [this] {
                                                                  for (int i = 1; i <= 150; i++)
                                                                      m_view.setTabOrder(name(i), 0);
                                                                  show();
                                                              }));
        printLine("Open a count matrix of 252 fields", open(counts()), "under 50");
        printLine("  digit and Tab, 48 sums follow", keys({Qt::Key_5, Qt::Key_Tab}), "2");
    }

    void paper() {
        printer() = {};
        testAnswers().printTo = m_folder.filePath("pages.pdf");
        m_view.setDefinition(form());
        // No argument here, so the form's condition lets the whole table through.
        m_view.retrieve();
        printLine("Print 1,000 form pages into one PDF", median(1, [this] {
                      if (m_view.print(false) != 1) qFatal("not printed");
                  }));
    }

    // Both sides end an update with a commit, and both write a number that the rows do not hold
    // yet: the store counts up from 1, and the plain statements go on from where it stopped.
    // Setting the 10,000 items is preparation and stays apart from the update itself.
    void database() {
        DataStore rows;
        rows.setTransaction(m_transaction);
        rows.setDefinition(grid("rows", 9));
        const double retrieved = median(5, [&] { rows.retrieve(); });
        int value = 0;
        const double updated = median(
            5,
            [&] {
                value++;
                for (int row = 1; row <= storedRows; row++) rows.setItem(row, "c1", value);
            },
            [&] {
                if (rows.update() != 1) qFatal("%s", qPrintable(rows.updateFault().text));
                m_transaction.commit();
            });
        // Closed first, so that the plain connection has the file to itself.
        m_transaction.disconnect();

        sqlite3* plain = nullptr;
        sqlite3_open(databaseFile("bench").toUtf8().constData(), &plain);
        const double read = median(5, [&] { readPlain(plain); });
        const double written = median(5, [&] { writePlain(plain, ++value); });
        sqlite3_close(plain);
        printLine("Retrieve 10,000 rows", retrieved);
        printLine("  plain SQLite", read);
        std::printf("  ratio %.1f\n", retrieved / read);
        printLine("Update 10,000 rows and commit", updated);
        printLine("  plain SQLite", written);
        std::printf("  ratio %.1f\n", updated / written);
    }

private:
    /// Redraws what has changed, without waiting for the screen's next turn.
    void show() {
        // Posted events go first, because they may mark more of the view as changed; the update
        // request then paints what has gathered.
        QCoreApplication::sendPostedEvents();
        QEvent update(QEvent::UpdateRequest);
        QCoreApplication::sendEvent(&m_view, &update);
    }

    /// Shows a definition in the view that is open already, as the entry window goes from section to section.
    double open(const Definition& definition, const Values& arguments = {}) {
        return median(9, [&] {
            m_view.setDefinition(definition);
            m_view.retrieve(arguments);
            show();
        });
    }

    // Sends the whole list of keys a hundred times, with one repaint after each round, and returns
    // the time of one round. For a digit and Tab that is two keys and one painting.
    double keys(const std::vector<Qt::Key>& keys) {
        const int runs = 100;
        return milliseconds([&] {
                   for (int i = 0; i < runs; i++) {
                       for (const Qt::Key key : keys) {
                           // Key codes below 0x80 are the characters themselves, so Key_5, which
                           // is 0x35, gets the text "5"; Tab and Page Down have far higher codes
                           // and get none.
                           QKeyEvent event(QEvent::KeyPress, key, Qt::NoModifier,
                                           key < 0x80 ? QString(QChar(key)) : QString());
                           // Asked again for each key, because Tab can move the focus to another
                           // widget.
                           QWidget* focus = QApplication::focusWidget();
                           if (!focus) qFatal("no focus");
                           QApplication::sendEvent(focus, &event);
                       }
                       show();
                   }
               }) /
               runs;
    }

    // Fetches the codes as strings and the numbers as integers, so that the plain side does the
    // work of reading the values and not just of stepping; the count and the sum then prove that
    // the rows arrived.
    static void readPlain(sqlite3* database) {
        sqlite3_stmt* statement = nullptr;
        sqlite3_prepare_v2(database, "select * from rows order by code", -1, &statement, nullptr);
        QStringList codes;
        qint64 sum = 0;
        while (sqlite3_step(statement) == SQLITE_ROW) {
            codes += QString::fromUtf8(reinterpret_cast<const char*>(sqlite3_column_text(statement, 0)));
            for (int i = 1; i <= 9; i++) sum += sqlite3_column_int64(statement, i);
        }
        sqlite3_finalize(statement);
        if (codes.size() != storedRows || sum == 0) qFatal("not read");
    }

    // One transaction and one prepared statement serve the 10,000 updates. Row 42 is looked up as
    // 0000042, the form that fill() gave the codes.
    static void writePlain(sqlite3* database, int value) {
        sqlite3_stmt* statement = nullptr;
        sqlite3_exec(database, "begin", nullptr, nullptr, nullptr);
        sqlite3_prepare_v2(database, "update rows set c1 = ? where code = ?", -1, &statement, nullptr);
        for (int row = 1; row <= storedRows; row++) {
            const QByteArray code = QByteArray::number(row).rightJustified(7, '0');
            sqlite3_bind_int(statement, 1, value);
            sqlite3_bind_text(statement, 2, code.constData(), int(code.size()), SQLITE_TRANSIENT);
            if (sqlite3_step(statement) != SQLITE_DONE) qFatal("%s", sqlite3_errmsg(database));
            // A statement that has been stepped takes no new values until it is reset.
            sqlite3_reset(statement);
        }
        sqlite3_finalize(statement);
        sqlite3_exec(database, "commit", nullptr, nullptr, nullptr);
    }

    // Members are destroyed from the last to the first: the view before the transaction it uses,
    // and the folder at the end.
    QTemporaryDir m_folder;
    Transaction m_transaction;
    DataView m_view;
};

} // namespace

int main(int argc, char** argv) {
    // Qt chooses its platform while the application is constructed, so the variable has to be set
    // before.
    if (!qEnvironmentVariableIsSet("DISPLAY")) qputenv("QT_QPA_PLATFORM", "offscreen");
    QApplication application(argc, argv);
    testAnswers().on = true;
    testAnswers().fail = [](const QString& fault) { qFatal("%s", qPrintable(fault)); };
    // Holds a widget, so it is made after the application and destroyed before it.
    Bench bench;
    bench.screen();
    bench.paper();
    bench.database();
}
