/*
 * Moves a block's data of one year between the user's database and the exchange file, in the
 * direction that the window's parameter gives: 1 uploads, 2 merges. open() sets the words for it,
 * ue_postopen lists the blocks of the source, and proceed() asks before it triggers the work.
 * move() connects anew, then runs the yearly steps one after the other, with a unit of work for
 * each. A merge does more than an upload: it checks the exchange file for damage, asks about
 * schools whose names differ, and moves counts along with their media. Failures in single steps
 * are shown at once and summed up at the end.
 */
#include "exchange/w_dem_data.h"

#include "app/exit.h"
#include "app/f_center_screen.h"
#include "app/uo_pipe.h"
#include "current/globals.h"
#include "dcf/mediumrows.h"
#include "exchange/doubtfulschools.h"
#include "exchange/exchangedatabase.h"
#include "exchange/tablesof.h"
#include "exchange/yearlydata.h"
#include "forms/school.h"
#include "platform/system/text.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/script.h"
#include "platform/ui/windows.h"

#include <QBoxLayout>
#include <QElapsedTimer>

static const WindowEntry<w_dem_data> w_dem_data_entry("w_dem_data");

w_dem_data::w_dem_data() : BlockDialog("Upload data", "Settings...", "Tables...") {
    auto* st_3 = add<Label>("st_3", "(using intermediate database)");
    st_3->setAlignment(Qt::AlignCenter);
    // The cast is unchecked: the body must have a box layout.
    static_cast<QBoxLayout*>(body()->layout())->insertWidget(1, st_3); // below the heading
    addDatabase("st_src", "&Source Database", "sle_log", exchangeFile());
    addDatabase("st_dest", "&Destination Database", "sle_out", usr_name + "'s database");
    addBlockList();
    addCounter("st_read", "gb_rr", "Read");
    addCounter("st_written", "gb_rw", "Written");
    addCounter("st_error", "gb_re", "Errors");
    addCounter("st_time", "gb_rt", "Time in Secs.");
    cb_ok->setText("Proceed");
    // Comes after all controls have been added, because controls made later would keep their own
    // place in the Tab order.
    setTabs({"ddlb_blk", "cb_ok", "cb_cancel", "sle_log"});
    on(cb_ok, "clicked", [this] { proceed(); });
}

// move() finds the counters again by `name`, so the names given in the constructor and there must
// agree.
void w_dem_data::addCounter(const char* name, const char* box, const QString& title) {
    auto* frame = add<GroupBox>(box, title);
    auto* counter = add<Label>(name);
    counter->setSunken();
    counter->setAlignment(Qt::AlignCenter);
    (new QVBoxLayout(frame))->addWidget(counter);
    m_foot->addWidget(frame);
}

void w_dem_data::open() {
    f_center_screen(*this);
    if (parameter().integer() == 1) {
        title_text = "Upload data";
        // The upper edit shows the exchange file in both directions. In an upload that is the
        // destination, so the captions are swapped and the edits stay.
        control<Label>("st_src")->setText("Destination Database");
        control<Label>("st_dest")->setText("Source Database");
    } else if (parameter().integer() == 2) {
        title_text = "Merge data";
    }
    setWindowTitle(title_text);
    st_1a->setText(title_text);
    post("Ue_PostOpen");
}

void w_dem_data::ue_postopen() {
    if (parameter().integer() == 1) return listBlocks(tran_orcl);
    if (parameter().integer() != 2) return;
    Transaction exchange;
    // This connection serves the list of blocks alone; move() opens another.
    if (connectExchange(exchange)) return listBlocks(exchange);
    messageBox(title_text, notConnected(exchange, "source", "merge data"));
}

void w_dem_data::proceed() {
    const bool upload = parameter().integer() == 1;
    const QString question = upload ? "Are You sure to Upload data to intermediate database ?"
                                    : "Are You sure to merge data from intermediate database ?";
    if (ask(title_text, question) != Answer::Yes) return;
    // A form that is still open would write its older figures over the merged ones.
    if (!upload && !finishOtherWork({this, findWindow("w_main")})) return;
    // The buttons stay off while the work runs, so that it can't be started a second time from
    // within.
    for (Button* button : {cb_ok, cb_cancel}) button->setEnabled(false);
    trigger(upload ? "Ue_Export" : "Ue_Import");
    for (Button* button : {cb_ok, cb_cancel}) button->setEnabled(true);
}

static bool findDoubtfulSchools(Transaction& exchange, const QString& block, DoubtfulSchools& doubtful) {
    doubtful.clear();
    ResultTable there;
    // The first two characters of a school's code are its block: block 07 has the codes that begin
    // with 07.
    if (!exchange.read("select SCHCODE, SCHNAME from VEMU2K_MASTER where substr(SCHCODE, 1, 2) = ? and "
                       "AC_YEAR = ?",
                       {block, gyear}, there) &&
        exchange.error != SqlError::NoSuchObject) // the copying will tell what is missing
        return tran_orcl.fail(exchange.error, exchange.SQLErrText);
    return findDoubtfulSchools(there, tran_orcl, doubtful);
}

std::optional<QString> w_dem_data::schoolsLeftOut(Transaction& exchange) {
    // `asked` has the schools named in the question, `leftOut` those of a second comparison after
    // the answer. Nothing is returned when a comparison failed, which differs from an empty text:
    // that means that no school is left out.
    DoubtfulSchools asked, leftOut;
    bool merges = false;
    bool isCompared = findDoubtfulSchools(exchange, tblkcd, asked);
    if (!asked.isEmpty()) {
        merges = agrees(title_text, "These schools have another name in the exchange database than here. "
                                    "They may be different schools with the same code.\r\r" +
                                        firstOf(linesOf(asked), 15, "\r") +
                                        "\r\rDo you want to merge their data, too?");
        busy();
        isCompared = findDoubtfulSchools(exchange, tblkcd, leftOut); // a name may have changed meanwhile
    }
    if (!isCompared) {
        messageBox(title_text, tran_orcl.SQLErrText);
        return {};
    }
    // The consent covers only the schools that were shown. If A and B were agreed to and C turned
    // up in the meantime, C is still left out. After a refusal all three are.
    if (merges) leftOut.removeIf([&](const DoubtfulSchool& school) { return asked.contains(school); });
    return codesOf(leftOut);
}

/// Finds the records of a block's schools in the year in use.
static bool findSchools(const QString& block, QList<School>& schools) {
    ResultTable codes;
    if (!tran_orcl.read("select SCHCODE from VEMU2K_MASTER where substr(SCHCODE, 1, 2) = ? and AC_YEAR = ?",
                        {block, gyear}, codes))
        return false;
    for (const Value& code : codes.values)
        if (!readSchool(schools.emplace_back(School{.code = code.text(), .year = gyear}))) return false;
    return true;
}

/// Records that came back can have the media in other slots: what is counted by slot here goes along.
static bool moveCounts(const QList<School>& before) {
    // Each school is read again and compared with its former state, so this has to run after the
    // pipeline and inside the same unit. An empty list gives true, which is why move() can call it
    // in all steps.
    return std::ranges::all_of(before, [](const School& school) {
        School now = school;
        return readSchool(now) && moveCountsWithMedia(school, now);
    });
}

void w_dem_data::move(bool upload) {
    busy();
    st_mess->setText(upload ? "Connecting to destination database..." : "Connecting to source database...");
    Transaction exchange;
    if (!connectExchange(exchange)) {
        st_mess->setText(upload ? "Destination connecting failed" : "Source connecting failed");
        return messageBox(title_text, upload ? notConnected(exchange, "Destination", "upload data")
                                             : notConnected(exchange, "source", "merge data"));
    }
    // Only a merge checks the file, before anything is read from it into the user's database.
    if (const QString damage = upload ? QString() : damageOf(exchange); !damage.isEmpty()) {
        st_mess->setText("");
        return messageBox(title_text, damage);
    }
    Transaction &source = upload ? tran_orcl : exchange, &destination = upload ? exchange : tran_orcl;

    Values arguments{tblkcd, gyear};
    if (!upload) {
        const auto leftOut = schoolsLeftOut(exchange);
        // The reason has been shown already.
        if (!leftOut) return st_mess->setText("");
        arguments = mergeArguments(exchange, tblkcd, gyear, *leftOut);
    }

    QElapsedTimer time;
    // Started after the questions, so that the time taken to answer them isn't counted.
    time.start();
    uo_pipe i_pipe;
    const qint64 leftOut = upload ? 0 : rowsLeftOut(exchange, arguments);
    // Rows that are left out count as read and as errors. With 3 of them and a step that reads and
    // writes 100, the counters show 103 read, 100 written and 3 errors.
    qint64 read = leftOut, written = 0, errors = leftOut;
    bool whole = leftOut == 0;
    for (const YearlyStep& step : yearlySteps) {
        st_mess->setText((upload ? "Exporting " : "Merging ") + QString(step.subject) + " data");
        i_pipe.DataObject = "p_dem_" + QString(step.name) + (upload ? "_data_todb" : "_data_fromdb");
        // A failed step is undone alone; the steps committed before it stay.
        UnitOfWork unit(destination);
        // Compares addresses, so `step` must remain a reference to the element and not become a
        // copy.
        const bool bringsRecords = !upload && &step == &yearlySteps[0];
        QList<School> before;
        // The schools have to be read before the pipeline runs, as their former media are gone
        // afterwards. If that fails, the pipeline isn't started, and the 1 only leads into the
        // next condition, which turns it into a failure.
        const bool isReady = !bringsRecords || findSchools(tblkcd, before);
        int result = isReady ? i_pipe.Start(source, destination, arguments) : 1;
        // The counts are moved before the commit, so that records and counts arrive together or
        // not at all. If either fails, the rows are undone, hence the 0 for written ones.
        if (result == 1 && !(isReady && moveCounts(before) && unit.commit())) {
            result = PipelineRunner::DestinationFailed;
            i_pipe.fault = destination.SQLErrText;
            i_pipe.rowsWritten = 0;
        }
        // Undone before wf_pipe_error opens its box, so that the destination isn't held while
        // somebody reads it.
        if (result != 1) unit.undo();
        // A step can succeed with some rows in error: the other rows are committed, but the result
        // no longer counts as whole.
        if (result != 1 || i_pipe.rowsInError > 0) {
            whole = false;
            wf_pipe_error(result, i_pipe.DataObject, i_pipe.fault);
        }
        read += i_pipe.rowsRead;
        written += i_pipe.rowsWritten;
        errors += i_pipe.rowsInError;
        if (result != 1 && destination.error == SqlError::Locked) break; // the other steps would wait as long
    }
    const auto show = [this](const char* counter, const QString& text) {
        control<Label>(counter)->setText(text);
    };
    show("st_time", numberText(time.elapsed() / 1000.0, "##0.0"));
    show("st_read", QString::number(read));
    show("st_written", QString::number(written));
    show("st_error", QString::number(errors));
    messageBox(title_text, (upload ? "Uploading" : "Merging") + QString(" of data for block '") +
                               ddlb_blk->text() + "' and year '" + gyear + "' " +
                               (whole ? "completed," : "over. There were errors: not all data has arrived."));
    st_mess->setText("");
}

void w_dem_data::wf_pipe_error(int err_val, const QString& err_object, const QString& why) {
    messageBox("Error in " + title_text,
               pipelineError(err_val, err_object) + (why.isEmpty() ? "" : "\r" + why));
}
