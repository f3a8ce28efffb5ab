#include "dcf/olderpages.h"

#include "dcf/columnclosing.h"
#include "dcf/w_master.h"
#include "platform/system/text.h"

// The position counts: setTitle takes the entry at section number minus 2, so a row put in between
// shifts the titles after it.
static const struct {
    const char *dataWindow, *title;
} pages[] = {
    {"Dw_Master", "School particulars"},
    {"Dw_Master_Equip", "Building, equipment, facilities, furniture data"},
    {"Dw_Master_TchView", "Teachers data"},
    {"Dw_Master_Enrol", "Enrolment data"},
    {"Dw_Master_EnrolGrade", "New admissions and transfer cases"},
    {"Dw_Master_EnrolAge", "Enrolment by age grade"},
    {"Dw_Master_EnrolRptr", "Repeaters and re-admission"},
    {"Dw_Master_MedInstr", "Enrolment by medium of instruction"},
    {"Dw_Master_Incent", "Incentives (Primary classes)"},
    {"Dw_Master_IncentUp", "Incentives (Upper primary classes)"},
    {"Dw_Master_Exam", "Examination results"},
    {"Dw_Master_Disability", "Children with disabilities"},
};

/// `pages` begins with section 2: section 1 is the list of schools.
static void setTitle(w_master& form, const char* program) {
    // Section 2 gives page 0, "School particulars", and section 13 gives page 11. Section 1 gives
    // -1, and like numbers above 13 it gets an empty title.
    const int page = form.opt_no() - 2;
    const char* title = page >= 0 && page < int(std::size(pages)) ? pages[page].title : "";
    form.setWindowTitle(program + (" - " + trimmed(form.school().code)) + " (" + trimmed(form.school().name) +
                        ") - " + title);
}

void wf_set_dwarray(w_master& form) {
    // Without this a second call would append the names again.
    form.isdw_array.clear();
    for (const auto& page : pages) form.isdw_array << page.dataWindow;
    setTitle(form, "V E M U 2 0 0 1");
}

void wf_set_title(w_master& form) { setTitle(form, "V E M U 2 0 0 9"); }

QString wf_setmedium_text(int medium) {
    static const QStringList names =
        QString("Assamese Bengali Gujarati Hindi Kannada Kashmiri Konkani Malayalam Manipuri Marathi Nepali "
                "Oriya Punjabi Sanskrit Sindhi Tamil Telgu Urdu English Bodo Mising Dogri Khasi Garo Mizo "
                "Bhutia Lepcha Limboo French")
            .split(' ');
    // Tested before the lookup, which would give "" here. In the list, code 1 is Assamese and 19
    // English; value() returns "" for 0 or 30.
    if (medium == noMedium) return "None";
    return medium == 99 ? "Others" : names.value(medium - 1);
}

static void nameMedia(DataStore& form, const School& school) {
    for (size_t slot = 0; slot < school.media.size(); slot++)
        form.setCellText("medium" + QString::number(slot + 1), wf_setmedium_text(school.media[slot]));
}

// C5GMED3 matches and captures 3. MED1 columns never match, nor does C10BMED2, which the next
// pattern takes.
static const ColumnClosing lowerClasses{{{.by = ClosingRule::Medium, .columns = "C[1-8][BG]MED([2-4])"}}};
static const ColumnClosing upperClasses{
    {{.by = ClosingRule::Medium, .columns = "C(?:9|1\\d)[BG]MED([2-4])", .newFormat = true}}};

void wf_supvar_gen(DataStore& form, const School& school) {
    nameMedia(form, school);
    lowerClasses(form, school);
}

void wf_mediuminstr(DataStore& form, const School& school) {
    wf_supvar_gen(form, school);
    upperClasses(form, school);
}
