/*
 * Builds and runs the dialog for work on the whole database. The constructor lays out the
 * controls, and open() takes the kind of work from the window's parameter and sets the texts. A
 * click on the first button goes to act(), which asks, closes other windows and triggers the event
 * listed for that kind. The handler of the event does its work through run() and populate(), whose
 * steps report by the callbacks of job(). What went wrong gathers in flags that act() clears
 * before the work and that shape the closing texts after it.
 */
#include "upgrade/databasedialog.h"

#include "app/f_center_screen.h"
#include "platform/data/shapes.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/script.h"
#include "windows/closelists.h"
#include "windows/look.h"

#include <QElapsedTimer>

// A key of the refused row and the reason for it can be long, so these two columns wrap over two
// lines. The names given to findCell() must be among those that makeList() has just laid out.
static Definition refusedRows() {
    Definition rows{.title = "Refused rows",
                    .columns = {{.name = "table", .width = 30},
                                {.name = "row", .width = 120},
                                {.name = "why", .width = 200}}};
    makeList(rows, {{"table", "Table", 21}, {"row", "Refused row", 30}, {"why", "Reason", 38}});
    for (const char* column : {"row", "why"}) {
        Cell* cell = findCell(rows, column);
        cell->wrap = true;
        cell->lines = 2;
    }
    return rows;
}

DatabaseDialog::DatabaseDialog(const QString& build, const QStringList& events)
    : Window(ModalNoClose), m_choices(new QHBoxLayout), m_events(events) {
    auto* frame = add<GroupBox>("gb_2");
    auto* layout = new QVBoxLayout(frame);
    m_head = new QHBoxLayout;
    m_head->addWidget(dress(add<Label>("st_6a", build), {}, accent::yellow, accent::darkRed), 0,
                      Qt::AlignTop);
    m_head->addStretch();
    m_head->addWidget(
        dress(add<Label>("st_1a"), {.points = 20, .bold = true, .italic = true, .serif = true}));
    layout->addLayout(m_head);

    auto* work = add<GroupBox>("gb_1");
    auto* lines = new QVBoxLayout(work);
    // The row of choices is still empty here; a derived dialog fills it, for example through
    // addStages().
    lines->addLayout(m_choices);
    lines->addLayout(report());
    layout->addWidget(work);
    layout->addLayout(foot());
    (new QVBoxLayout(body()))->addWidget(frame);

    // Both buttons are made by foot(), so the handlers can't be attached any earlier.
    on(cb_create, "clicked", [this] { act(); });
    on(cb_close, "clicked", [this] { close(); });
}

QLayout* DatabaseDialog::report() {
    st_mess = add<Label>("st_mess");
    st_mess->setSunken();
    lb_msg = add<ListBox>("lb_msg");
    // Measured in characters and lines of the current font, so that the report stays readable at
    // any font size. The list also takes the spare height.
    lb_msg->setMinimumSize(104 * fontMetrics().averageCharWidth(), 11 * fontMetrics().lineSpacing());
    dw_error = add<DataView>("dw_error");
    dw_error->setReadOnly(true);
    dw_error->setMinimumHeight(7 * fontMetrics().lineSpacing());
    dw_error->hide(); // shown with the first refused row
    auto* layout = new QVBoxLayout;
    layout->addWidget(st_mess);
    layout->addWidget(lb_msg, 1);
    layout->addWidget(dw_error);
    return layout;
}

QLayout* DatabaseDialog::foot() {
    auto* boxes = new QGridLayout;
    // Each entry becomes one column of the grid, with its caption above and its value below. The
    // names in `box` are the ones by which count(), open() and run() find the labels.
    const struct {
        const char *caption, *text, *box;
    } facts[] = {{"st_1", "Read", "st_read"},      {"st_3", "Written", "st_written"},
                 {"st_4", "Errors", "st_error"},   {"st_6", "Time(sec.)", "st_time"},
                 {"st_7", "User name", "st_user"}, {"st_8", "Tablespace name", "st_tblspace"}};
    int column = 0;
    for (const auto& [caption, text, box] : facts) {
        boxes->addWidget(add<Label>(caption, text), 0, column, Qt::AlignHCenter);
        auto* value = add<Label>(box);
        value->setSunken();
        value->setAlignment(Qt::AlignCenter);
        boxes->addWidget(value, 1, column++);
    }
    cb_create = add<Button>("cb_create", "Create");
    cb_close = add<Button>("cb_close", "&Close");
    setDefaultButton(cb_create);
    auto* buttons = new QHBoxLayout;
    buttons->addWidget(cb_create);
    buttons->addStretch();
    buttons->addWidget(cb_close);
    auto* layout = new QVBoxLayout;
    layout->addLayout(boxes);
    layout->addLayout(buttons);
    return layout;
}

// A dialog opened for populating or upgrading must have called this before open(), which reads the
// check box in these two cases.
void DatabaseDialog::addStages(QBoxLayout* layout, const char* box, const QString& caption, const char* list,
                               const QString& all, const QList<Stage>& stages) {
    m_populates = add<CheckBox>(box, caption);
    m_stages = add<DropDownList>(list);
    m_stages->setSorted(true);
    m_stages->addItem(m_all = all);
    // The list sorts its entries for the eye, while m_stageWork keeps the order given. That order
    // is the one in which the stages run.
    for (const Stage& stage : m_stageWork = stages) m_stages->addItem(stage.entry);
    m_stages->setEnabled(false);
    layout->addWidget(m_populates);
    layout->addWidget(m_stages, 1);
    on(m_populates, "clicked", [this] { offerStages(); });
}

void DatabaseDialog::offerStages() {
    m_stages->setEnabled(m_populates->isChecked());
    // Unticking leaves the chosen entry as it is; populate() looks at the tick first, so the entry
    // has no effect then. Ticking again starts from item 1.
    if (!m_populates->isChecked()) return;
    m_stages->selectItem(1);
    setFocusOn(m_stages);
}

void DatabaseDialog::open() {
    // Both lists are indexed by the number of the work, with an unused place at 0. A number
    // outside them gives an empty title and the caption "Create".
    static const QStringList titles{"",
                                    "Create Tables",
                                    "Drop Tables",
                                    "Populate Tables",
                                    "Upgrade Database",
                                    "Drop New Tables",
                                    "Create Indexes"},
        captions{"Create", "Create", "&Drop", "&Populate", "&Upgrade", "&Drop", "Create"};
    f_center_screen(*this);
    mnu_type = int(parameter().integer());
    title_text = titles.value(mnu_type);
    setWindowTitle(title_text);
    control<GroupBox>("gb_1")->setTitle(title_text);
    control<Label>("st_1a")->setText(title_text);
    cb_create->setText(captions.value(mnu_type, "Create"));

    QString space;
    // The name is compared in capitals on both sides, so it doesn't matter how the user typed it.
    tran_orcl.selectInto("select DEFAULT_TABLESPACE from DBA_USERS where upper(USERNAME) = ?",
                         {usr_name.toUpper()}, space);
    control<Label>("st_user")->setText(usr_name.toUpper());
    control<Label>("st_tblspace")->setText(space.toUpper());
    // For other kinds of work a dialog may have no stages and m_populates may be null, so the
    // number is tested first.
    const bool populates = mnu_type == 3 || mnu_type == 4;
    if (populates && m_populates->isChecked()) offerStages();
}

// The callbacks hold a pointer to this dialog, so a job must not outlive it. `moved` adds to the
// boxes, so a step has to pass what is new since its last report and not a running total.
DatabaseJob DatabaseDialog::job() {
    return {.line = [this](const QString& line) { lb_msg->addLine(line); },
            .status = [this](const QString& text) { st_mess->setText(text); },
            .refused = [this](const QString& table, const QString& row,
                              const QString& why) { refuse(table, row, why); },
            .moved =
                [this](qint64 read, qint64 written) {
                    count("st_read", read);
                    count("st_written", written);
                }};
}

void DatabaseDialog::refuse(const QString& table, const QString& row, const QString& why) {
    // isHidden() tells whether the list itself was hidden, whether or not the dialog is on the
    // screen. The definition is thus set once, with the first refused row, and later rows don't
    // clear the list.
    if (dw_error->isHidden()) {
        dw_error->setDefinition(refusedRows());
        dw_error->show();
    }
    const int line = dw_error->insertRow();
    dw_error->setItem(line, "table", table);
    dw_error->setItem(line, "row", row);
    dw_error->setItem(line, "why", why);
    count("st_error", 1);
}

void DatabaseDialog::count(const char* counter, qint64 more) {
    auto* label = control<Label>(counter);
    // The label itself holds the number. An empty one reads as 0, so 5 and then 3 more show "5"
    // and then "8".
    label->setText(QString::number(label->text().toLongLong() + more));
}

void DatabaseDialog::run(const std::function<bool(const DatabaseJob&)>& step) {
    if (m_locked) return;
    QElapsedTimer time; // of the work alone, without the questions
    time.start();
    const bool done = step(job());
    // The seconds add up over the steps: 1200 ms and then 800 ms show as 2.0.
    m_seconds += time.elapsed() / 1000.0;
    control<Label>("st_time")->setText(QString::number(m_seconds, 'f', 1));
    if (done) return;
    // One failed step marks the whole work, and a later success doesn't take that back. Further
    // steps still run unless the failure was a lock.
    m_whole = false;
    m_locked = tran_orcl.error == SqlError::Locked; // each further step would wait for it in vain
}

void DatabaseDialog::done(const QString& title, const QString& text) {
    QString result = m_whole ? text : "Over, but errors occurred. The list above tells what is missing.";
    // Leaving out the tables changes the closing text in both cases: "Over." replaces the good
    // news, but the sentence about errors stays in front.
    if (m_unpopulated) result = (m_whole ? "Over." : result) + " The tables were not populated.";
    messageBox(title, result);
}

void DatabaseDialog::populate(const QString& question) {
    const QString chosen = m_stages->text();
    // The question is for all stages at once. A single chosen stage runs without it, as does the
    // whole set when the caller passes no question.
    const bool asks = chosen == m_all && !question.isEmpty();
    if (!m_populates->isChecked() || (asks && !agrees("Populate VEMU2009 Tables", question))) {
        // Unticked and refused come to the same: nothing runs, and the closing texts mention it.
        m_unpopulated = true;
        return;
    }
    busy();
    // Each stage goes through run(), so after a locked database the remaining ones are passed
    // over, while after other errors they are still tried.
    for (const Stage& stage : m_stageWork)
        if (chosen == m_all || chosen == stage.entry) run(stage.populate);
}

void DatabaseDialog::act() {
    const QString event = m_events.value(mnu_type);
    // The event is tested after the question, so a kind of work without one still asks and then
    // ends without a change.
    if (ask(title_text + " ...", "Are You sure to " + title_text + '.') != Answer::Yes || event.isEmpty())
        return;
    if (!closeListsAndForms(*this)) return; // they would show rows from before the change
    busy();
    // A cancelled run can be started again in the same dialog, so the outcome of the last one must
    // be cleared first.
    m_whole = true;
    m_seconds = 0;
    m_locked = m_cancelled = m_unpopulated = false;
    // While the work runs, it can't be started a second time and the dialog can't be closed by its
    // button.
    cb_create->setEnabled(false);
    cb_close->setEnabled(false);
    trigger(event);
    cb_close->setEnabled(true);
    // After a cancelled question the user may try again. In all other cases the button stays
    // disabled, since the work is done once per opening.
    if (m_cancelled) return cb_create->setEnabled(true);
    if (mnu_type == 2) return done(title_text + " ...", title_text + " Complete.");
    // Errors come before all else in this line; a run that left the tables empty says "over" and
    // not "Completed".
    const QString over = m_unpopulated ? " process over." : " process Completed.";
    st_mess->setText(title_text + (m_whole ? over : " process over, but errors occurred."));
    done(title_text + "...", title_text + " process Complete.");
}
