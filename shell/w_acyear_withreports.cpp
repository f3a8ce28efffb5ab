/*
 * Shows eleven key figures for the year selected in the list, each summed over the block rows of a
 * district report. The figures table drives both halves: layFigures makes a captioned field for
 * each entry, and showFigures finds the fields again by name and fills them. ue_postopen loads the
 * years first and then the figures; a new selection refreshes them. The erasure panel is built
 * along with the rest but starts hidden.
 */
#include "shell/w_acyear_withreports.h"

#include "current/academicyear.h"
#include "current/globals.h"
#include "platform/data/datastore.h"
#include "platform/ui/script.h"
#include "platform/ui/windows.h"

#include <QBoxLayout>
#include <QFormLayout>

static const WindowEntry<w_acyear_withreports> w_acyear_withreports_entry("w_acyear_withreports");

namespace {

const char dataStatus[] = "dw_rep_facilities_without_dist_2k6",
           withoutEnrolment[] = "dw_rpt_schwithenr0_dist_2k6";

/// The figures of the panel: sums over the blocks of a district report.
const struct {
    const char *label, *caption, *field;
    bool isLack; ///< stands under "Schools without"
    // A null column counts rows instead of adding up a column; as each row stands for a block,
    // that gives the number of blocks.
    const char *report, *column;
    const char* status; ///< "Retrieving ... information..."
} figures[] = {
    {"st_4", "Blocks", "st_blk", false, dataStatus, nullptr, "total"},
    {"st_3", "Villages", "st_vil", false, dataStatus, "Villages", "total"},
    {"st_5", "Schools", "st_sch", false, dataStatus, "Schools", "total"},
    {"st_6", "Teachers", "st_tch", false, dataStatus, "Teachers", "teachers"},
    {"st_8", "Enrolment", "st_enr", false, dataStatus, "Enrolment", "Enrolment"},
    {"st_10", "Enrolment", "st_schenr0", true, withoutEnrolment, "TotSch", "Schools Without Enrolment"},
    {"st_12", "Classrooms", "st_schcls0", true, dataStatus, "NoRooms", "Schools Without Classrooms"},
    {"st_15", "Building", "st_schbld0", true, dataStatus, "NoBuilding", "Schools Without Building"},
    {"st_14", "Teacher", "st_schtch0", true, dataStatus, "NoTeacher", "Schools Without Teacher"},
    {"st_13", "Black Board", "st_schbboard0", true, dataStatus, "NoBoards", "Schools Without Black Board"},
    {"st_16", "Common Toilet", "st_schtoiletc0", true, dataStatus, "NoToilet_C",
     "Schools Without Common Toilet"},
};

} // namespace

w_acyear_withreports::w_acyear_withreports() : YearWindow(Vemu2001) {
    auto* frame = add<GroupBox>("gb_2");
    auto* upper = new QVBoxLayout(frame);
    upper->addLayout(heading());
    auto* row = new QHBoxLayout;
    row->addLayout(layYears());
    row->addWidget(layFigures("gb_3", "Total ", false));
    row->addWidget(layFigures("st_11", "Schools without", true));
    upper->addLayout(row);
    auto* layout = new QVBoxLayout(body());
    layout->addWidget(frame);
    // Needed even while hidden: layErasure creates st_mess, in which showFigures reports its
    // progress.
    layout->addWidget(m_erasure = layErasure(), 1);
    m_erasure->hide();
    on(lb_year, "selectionchanged", [this] {
        offerListedYear();
        showFigures();
    });
}

QLayout* w_acyear_withreports::layYears() {
    auto* cbx_dcf = add<CheckBox>("cbx_dcf", "DCF Rel. 2.0");
    cbx_dcf->setChecked(true);
    // Ticked and disabled, the box informs but offers no choice.
    cbx_dcf->setEnabled(false);
    auto* cb_del = add<Button>("cb_del", "Delete data");
    cb_del->hide();
    on(cb_del, "clicked", [this] { openErasure(); });

    auto* layout = new QGridLayout;
    layout->addWidget(st_2, 0, 0, 1, 2);
    layout->addWidget(lb_year, 1, 0, 1, 2);
    layout->addWidget(add<Label>("st_1", "New year"), 2, 0);
    layout->addWidget(em_yr, 2, 1);
    layout->addWidget(cbx_dcf, 3, 0, 1, 2);
    layout->addWidget(cb_del, 4, 0);
    layout->addWidget(cb_close, 4, 1);
    return layout;
}

QWidget* w_acyear_withreports::layFigures(const char* box, const QString& title, bool lacks) {
    auto* group = add<GroupBox>(box, title);
    auto* layout = new QFormLayout(group);
    for (const auto& figure : figures) {
        // The constructor calls this once for each group; the flag splits the table into five
        // totals and six lacks.
        if (figure.isLack != lacks) continue;
        auto* field = add<Label>(figure.field);
        field->setSunken();
        field->setAlignment(Qt::AlignRight);
        field->setMinimumWidth(10 * fontMetrics().averageCharWidth());
        layout->addRow(add<Label>(figure.label, figure.caption), field);
    }
    return group;
}

void w_acyear_withreports::ue_postopen() {
    showYears(proposedFirstYear());
    showFigures();
}

void w_acyear_withreports::showFigures() {
    // Without a year there is nothing to retrieve, and the fields stay as they are.
    if (lb_year->totalItems() == 0) return;
    busy();
    std::map<QString, std::pair<DataStore, int>> reports; // each is read when its first figure is due
    for (const auto& figure : figures) {
        showRetrieving(figure.status);
        // try_emplace adds an unread store only under a new key, so ten figures share one
        // retrieval of dataStatus, and two retrievals serve all eleven.
        const auto [place, isNew] = reports.try_emplace(figure.report);
        auto& [report, rows] = place->second;
        if (isNew) {
            report.setDefinition(figure.report);
            report.setTransaction(tran_orcl);
            rows = report.retrieve({lb_year->selectedItem()});
        }
        // A negative row count gives no sum, and the field keeps its old text. As the count is
        // stored with the report, its later figures are skipped too, without another retrieval.
        if (rows < 0) continue;
        // Rows count from 1. With 40 schools in block 01 and 60 in block 02, an empty iblkcd gives
        // 100 and "02" gives 60; the figure for blocks is then 2 or 1.
        qint64 sum = 0;
        for (int row = 1; row <= rows; row++)
            if (iblkcd.isEmpty() || report.text(row, "blkcd") == iblkcd)
                sum += figure.column ? report.number(row, figure.column) : 1;
        control<Label>(figure.field)->setText(QString::number(sum));
    }
    st_mess->setText("");
}

void w_acyear_withreports::showRetrieving(const QString& what) {
    st_mess->setText("Retrieving " + what + " information...");
}
