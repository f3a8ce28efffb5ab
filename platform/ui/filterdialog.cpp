/*
 * Lets the user set conditions on the columns of a store and turns them into a test for its rows.
 * askConditions shows the dialog, filled with the earlier conditions, and reads its lines back
 * once it was accepted. rowFilter then looks up each column and converts each text a single time,
 * so that the function it returns only has to compare. A row passes when all conditions hold.
 */
#include "platform/data/conversion.h"
#include "platform/system/text.h"
#include "platform/ui/dialogs.h"
#include "platform/ui/rowdialog.h"
#include "platform/ui/rowdialogs.h"
#include "platform/ui/windows.h"

#include <QGridLayout>

namespace {

constexpr int conditionCount = 6;
// In the order of RowCondition::Kind: the dialog turns a kind into a place in this list and back
// by adding or taking away 1.
const char* const kinds[] = {"is", "contains", "is smaller than", "is larger than", "is empty"};

bool compares(RowCondition::Kind kind) {
    return kind == RowCondition::Smaller || kind == RowCondition::Larger;
}

class FilterDialog : public RowDialog {
public:
    FilterDialog(const DataStore& store, const std::vector<RowCondition>& before)
        : RowDialog(store, "Filter rows"), m_store(store) {
        for (int line = 1; line <= conditionCount; line++) {
            // Lines count from 1, the vectors from 0. Lines beyond the earlier conditions start
            // with a default one.
            const RowCondition condition = size_t(line) <= before.size() ? before[line - 1] : RowCondition();
            addColumns(line, line == 1 ? "Rows whose" : "and", condition.column);
            auto* kind = add<DropDownList>("");
            kind->setObjectName(QStringLiteral("condition%1").arg(line));
            for (const char* text : kinds) kind->addItem(text);
            kind->selectItem(condition.kind + 1);
            auto* text = add<LineEdit>("", condition.text);
            text->setObjectName(QStringLiteral("text%1").arg(line));
            text->selectAllOnFocus(); // the next value replaces the last one
            m_lines->addWidget(kind, line, 2);
            m_lines->addWidget(text, line, 3);
            m_kinds.push_back(kind);
            m_texts.push_back(text);
        }
        m_lines->setColumnStretch(3, 1);
        addButtons();
    }

    std::vector<RowCondition> conditions() const {
        std::vector<RowCondition> all;
        for (int line = 1; line <= conditionCount; line++)
            if (const QString name = column(line); !name.isEmpty())
                all.push_back({name, RowCondition::Kind(m_kinds[line - 1]->selectedIndex() - 1),
                               m_texts[line - 1]->text()});
        return all;
    }

protected:
    bool isComplete() override {
        for (const RowCondition& condition : conditions()) {
            const Type type =
                m_store.definition().columns[m_store.definition().columnIndex(condition.column)].type;
            // Only an order needs a text that converts to the column's type; the other kinds can
            // go by the text that is shown.
            if (!compares(condition.kind) || convert(condition.text, type)) continue;
            messageBox(windowTitle(), quoted(condition.text) +
                                          (type == Type::Date ? " is not a date." : " is not a number."));
            return false;
        }
        return true;
    }

private:
    const DataStore& m_store;
    std::vector<DropDownList*> m_kinds;
    std::vector<LineEdit*> m_texts;
};

/// A condition ready to be asked of thousands of rows.
struct Test {
    int column;
    RowCondition::Kind kind;
    QString text;
    Value value; ///< the text as the column would hold it
};

/// Some columns store figures as text. These compare as numbers, too: 125 is larger than 30.
bool isLess(const Value& one, const Value& other) {
    // Both must be numbers: with "12a" and "30" the order of the values themselves decides.
    bool isNumber = false, isOther = false;
    const double number = one.text().toDouble(&isNumber), otherNumber = other.text().toDouble(&isOther);
    return isNumber && isOther ? number < otherNumber : one < other;
}

bool holds(const DataStore& store, const Test& test, const RowRef& row) {
    const Value value = row[test.column];
    // Without a text every kind asks for empty cells. This must come before the next line, which
    // turns them away.
    if (test.kind == RowCondition::Empty || test.text.isEmpty()) return value.isNull();
    // An empty cell isn't smaller than 30 either.
    if (value.isNull()) return false;
    if (test.kind == RowCondition::Smaller) return isLess(value, test.value);
    // The same comparison with its sides swapped, so an equal value is neither smaller nor larger.
    if (test.kind == RowCondition::Larger) return isLess(test.value, value);
    const QString shown = store.shownText(store.definition().columns[test.column].name, value);
    if (test.kind == RowCondition::Contains) return shown.contains(test.text, Qt::CaseInsensitive);
    // Where a column shows something other than it stores, either may be typed.
    return value == test.value || shown.compare(test.text, Qt::CaseInsensitive) == 0;
}

} // namespace

std::optional<std::vector<RowCondition>> askConditions(const DataStore& store,
                                                       const std::vector<RowCondition>& before) {
    auto* dialog = new FilterDialog(store, before);
    openWindow(dialog);
    // Nothing at all means cancelled; an accepted dialog without conditions gives an empty list.
    if (!dialog->isAccepted()) return {};
    return dialog->conditions();
}

std::function<bool(const RowRef&)> rowFilter(const DataStore& store,
                                             const std::vector<RowCondition>& conditions) {
    std::vector<Test> tests;
    for (const RowCondition& condition : conditions) {
        const int column = store.definition().columnIndex(condition.column);
        // A condition on a column that the store doesn't have is dropped and holds back no row.
        if (column < 0) continue;
        const auto value = convert(condition.text, store.definition().columns[column].type);
        tests.push_back({column, condition.kind, condition.text, value.value_or(Value())});
    }
    // The function is empty when there is nothing to test, so callers must check it before they
    // call it.
    if (tests.empty()) return {};
    // The tests are copied, but the store is only referred to: it must outlive the function.
    return [&store, tests](const RowRef& row) {
        return std::ranges::all_of(tests, [&](const Test& test) { return holds(store, test, row); });
    };
}
