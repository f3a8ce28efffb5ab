/*
 * Builds a sample list of schools, and a window that shows it between an edit and a button. The
 * definition comes first, the window takes it over, and the rows are then added one by one. Tests
 * can pass another definition or number of rows, and read from the window's public members what
 * happened.
 */
#pragma once

#include "platform/data/shapes.h"
#include "platform/ui/controls.h"
#include "tests/support/cells.h"
#include "tests/support/windowtest.h"

#include <QVBoxLayout>

/// A list with every kind of cell: text, code list, number with a rule, date, check box.
inline Definition schoolList() {
    Definition list{.title = "Schools",
                    .columns = {{.name = "code", .width = 2},
                                {.name = "name", .width = 20},
                                {.name = "category",
                                 .type = Type::Number,
                                 .width = 2,
                                 .codes = {{"Primary", 1},
                                           {"Upper primary", 2},
                                           {"Upper primary and secondary", 3},
                                           {"All classes", 12},
                                           {"No response", 9},
                                           {"13 Boarding school", 13},
                                           {.text = "Night school", .value = 14, .offered = false}}},
                                {.name = "pupils",
                                 .type = Type::Number,
                                 .width = 4,
                                 .rule =
                                     [](const QString& text, const RowRef&) {
                                         // An empty string accepts the entry, other text is the
                                         // reason for refusing it: 900 passes, 901 doesn't. Text
                                         // that is no number becomes 0 here and passes.
                                         return text.toInt() > 900 ? QString("Too many pupils.") : QString();
                                     }},
                                {.name = "opened", .type = Type::Date},
                                {.name = "rural", .type = Type::Number, .width = 1, .edit = Edit::CheckBox}},
                    .table = "school",
                    .keys = {"code"}};
    makeList(list, {{"code", "Code"},
                    {"name", "Name of school"},
                    {"category", "Category"},
                    {"pupils", "Pupils"},
                    {"opened", "Opened on"},
                    {"rural", "Rural"}});
    // The code can be typed only while the row has no name. The rows that addSchool makes have
    // one, so their code is locked, while a freshly inserted row is open.
    findCell(list, "code")->editable = [](const RowRef& row) { return row["name"].isNull(); };
    return list;
}

/// A data window between two other controls.
class SchoolWindow : public Window {
public:
    explicit SchoolWindow(Definition definition = schoolList(), int rows = 3) : Window(Frame) {
        auto* layout = new QVBoxLayout(body());
        for (QWidget* control : std::initializer_list<QWidget*>{search, &schools, save})
            layout->addWidget(control);
        resize(700, 320);
        on(save, "clicked", [this] {
            // Counts the clicks, so a test can tell whether the button was really pressed, and
            // then takes over what is still being typed in the list.
            saves++;
            schools.acceptText();
        });
        // The definition has to be there before the rows, which are filled by the names of its
        // columns.
        schools.setDefinition(std::move(definition));
        for (int row = 1; row <= rows; row++) addSchool(row);
    }

    // The row must be the number that the inserted row gets, so schools are added in the order 1,
    // 2, 3. School 2 then has 20 pupils and a category that the code list lacks.
    void addSchool(int row) {
        schools.insertRow();
        schools.setItem(row, "name", QString("School %1").arg(row));
        schools.setItem(row, "category", row == 2 ? 7 : 1); // 7 isn't in the list
        schools.setItem(row, "pupils", row * 10);
        schools.setItem(row, "opened", "2001-06-15");
    }

    LineEdit* search = add<LineEdit>("search");
    // The base class creates the control; this is only a reference to it, so that tests can write
    // schools.setItem.
    DataView& schools = *add<DataView>("schools");
    Button* save = add<Button>("save", "&Save");
    int saves = 0;
};
