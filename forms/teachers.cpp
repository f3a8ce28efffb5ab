/*
 * Defines what is asked about a teacher, what a new teacher's row begins with, and the list in
 * which a school's teachers are entered. teacherQuestions gives the questions in the order of the
 * columns, with the office's own variables in between. teachersForm turns them into a record form,
 * shortens the codes, makes a caption of each question and takes the starting values from
 * blankTeacher. The questions and the captions therefore stay in step by themselves.
 */
#include "forms/questionform.h"
#include "forms/recordforms.h"
#include "forms/variables.h"
#include "platform/data/shapes.h"

// Section 5: teachers.

/// The office's own variables have narrow fields: their texts are short as a rule, and wider fields would
/// take a second screen.
static Questions variables(const School& school) {
    Questions questions = variableQuestions("UDV", school);
    // UDV10 is left out and keeps the width that variableQuestions gave it.
    for (Question& question : questions)
        if (question.columns != "UDV10") question.chars = 12;
    return questions;
}

// The order here is the order on the screen. Code and name must stay the first two, because
// teachersForm freezes two columns. The variables vary in number with the settings and the school,
// so nothing may count on the position of a question behind them.
Questions teacherQuestions(const School& school) {
    return Questions{
               {"", "TCHCODE", "Teacher\ncode", "", 13},
               {"", "TCHNAME", "Name", "", 22},
               {"", "SEX", "Sex", "sex"},
               {"", "DOB", "Date of\nbirth"},
               {"", "CASTE", "Caste", "TCHCASTE"},
               {"", "CATEGORY", "Post", "TCHCAT"},
               {"", "YOJ", "Year\njoined"},
               {"", "QUALACAD", "Acad.\nqual.", "TCHAQUAL"},
               {"", "QUALPROF", "Prof.\nqual.", "TCHPQUAL"},
               {"", "CLSTAUGHT", "Classes\ntaught", "TCHCLSTAUGHT"},
               {"", "MAINTAUGHT", "Main\nsubj.", "TCHSUBTAUGHT"},
               {"", "MATHUPTO", "Maths\nupto"},
               {"", "ENGUPTO", "Engl.\nupto"},
               {"", "TRNBRC", "Train.\nBRC"},
               {"", "TRNCRC", "Train.\nCRC"},
               {"", "TRNDIET", "Train.\nDIET"},
               {"", "TRNOTHER", "Train.\nother"},
               {"", "NONTCHASS", "Non-tch.\ndays"},
               {"", "MAINTAUGHT1", "2nd\nsubj.", "TCHSUBTAUGHT"},
           } +
           variables(school) +
           Questions{
               {"", "WORKINGSINCE", "Here\nsince"},      {"", "POST_STATUS", "Post\nstatus"},
               {"", "DISABILITY_TYPE", "Disa-\nbility"}, {"", "DEPUTATION_YN", "Depu-\ntation", "yes"},
               {"", "SCIENCEUPTO", "Science\nupto"},     {"", "CWSNTRAINED_YN", "CWSN\ntrained", "yes"},
           };
}

QList<std::pair<QString, Value>> blankTeacher(const School& school, int number) {
    // School, year and `number`, the SLNO, tell whose row it is. Category, management, area and
    // cluster are copied from the school, so they are those it had when the row was made.
    QList<std::pair<QString, Value>> answers{{"SCHCODE", school.code},
                                             {"AC_YEAR", school.year},
                                             {"SLNO", number},
                                             {"TCHCODE", "Tch Code"},
                                             {"TCHNAME", unnamedTeacher},
                                             {"SCHCAT", school.category},
                                             {"SCHMGT", school.management},
                                             {"RURURB", school.area},
                                             {"CLCODE", school.cluster},
                                             {"QUALPROF", 6},
                                             {"POST_STATUS", 1},
                                             {"DISABILITY_TYPE", 1},
                                             {"DEPUTATION_YN", 2},
                                             {"CWSNTRAINED_YN", 2}};
    // These columns begin with 9, the code for a question without an answer.
    for (const char* unanswered : {"SEX", "CASTE", "CATEGORY", "QUALACAD", "CLSTAUGHT", "MAINTAUGHT",
                                   "MAINTAUGHT1", "MATHUPTO", "ENGUPTO", "SCIENCEUPTO"})
        answers.append({unanswered, 9});
    for (const char* variable : {"UDV1", "UDV2", "UDV3", "UDV4", "UDV5"}) answers.append({variable, 0});
    return answers;
}

/// One line a teacher. The cells show codes alone, so that more of a line fits the screen.
Definition teachersForm(const School& school) {
    const Questions questions = teacherQuestions(school);
    Definition d = recordForm("VEMU2K_TEACHER", school, questions);
    std::vector<Caption> captions;
    for (const Question& question : questions) {
        // `columns` of a question must name a single column of the definition, as the index is
        // used as it is.
        Column& column = d.columns[d.columnIndex(question.columns)];
        // The name has to be saved in `also` before the text is replaced by the bare code. A text
        // such as "2 Female" with the value 2 leaves "Female" in `also` and "2" in the cell; a
        // text without a space leaves `also` empty.
        for (Code& code : column.codes) {
            code.also = code.text.section(' ', 1);
            code.text = code.value.text();
        }
        captions.push_back(
            {.column = question.columns,
             .text = asLevel(question.caption.isEmpty() ? questionText(question, d.table, question.columns)
                                                        : question.caption),
             .chars = question.chars,
             .name = question.label});
    }
    // These values fill the line that a school without teachers begins with. A click marks a text as a whole
    // while it is still this one, so that typing replaces it.
    for (const auto& [name, value] : blankTeacher(school, 1))
        if (const int column = d.columnIndex(name); column >= 0) d.columns[column].initial = value;
    // The order is appended as plain text, so the query must still end with its condition here,
    // and no further condition can be added after this line. The rows appear by serial number.
    d.query += " order by SLNO";
    makeList(d, captions);
    d.frozen = 2;
    d.paper = Paper::Landscape;
    return d;
}
