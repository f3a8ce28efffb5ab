/*
 * Checks the code lists behind columns, and how typed texts and values set by scripts become
 * stored values. Retrieving a data window also fills its lists that need no arguments, once; a
 * list with arguments waits until the test retrieves it through child. Typed texts pass through
 * check, which answers with a fault or an empty text and hands the converted value back without
 * storing it. The database and the definitions come from the Register fixture.
 */
#include "tests/platform/data/register.h"

#include "platform/data/rules.h"

namespace {

// Starts each test with the schools' data window connected but not yet retrieved, so a test can
// still replace the definition or fill a list first.
class Lists : public Register {
protected:
    Lists() {
        dw.setDefinition("dw_school");
        dw.setTransaction(transaction);
    }
    DataStore dw;
};

TEST_F(Lists, AListWithoutArgumentsFillsItselfOnce) {
    dw.retrieve();
    EXPECT_EQ(dw.shownText("cl_code", "C2"), "Hill");
    EXPECT_EQ(dw.shownText("cl_code", "C7"), "C7") << "a value that the list lacks";
    EXPECT_EQ(dw.choices("CL_CODE").size(), 2u);
    // The new cluster is in the database at once, but a second retrieve of the window leaves its
    // filled list alone. C7 shows as "Lake" after the list itself is retrieved again.
    run("insert into CLUSTER values ('C7', 'Lake')");
    dw.retrieve();
    EXPECT_EQ(dw.shownText("cl_code", "C7"), "C7");
    dw.child("cl_code").retrieve();
    EXPECT_EQ(dw.shownText("cl_code", "C7"), "Lake");
}

TEST_F(Lists, TheWindowCanFillAListFirst) {
    Definition d = schoolList();
    // Column 2 is cl_code. Its new list takes a pattern as argument, so it can't fill itself; it
    // gets its own transaction and is retrieved before the window.
    d.columns[2].list.definition = "ddw_cluster_of";
    dw.setDefinition(d);
    DataStore& list = dw.child("cl_code");
    list.setTransaction(transaction);
    EXPECT_EQ(list.retrieve({"C2"}), 1);
    // Retrieving the window must keep the one row that the test has put into the list, and not
    // fetch the list again without its argument.
    dw.retrieve();
    EXPECT_EQ(dw.choices("cl_code").size(), 1u);

    // Nothing can be chosen from an empty list, whether or not it gets a blank entry.
    EXPECT_EQ(list.retrieve({"X"}), 0);
    dw.retrieve();
    // Set beforehand to show that a refused text leaves the caller's value as it was.
    Value value = "old";
    EXPECT_NE(dw.check(1, "cl_code", "C2", value), "");
    list.insertRow();
    dw.retrieve();
    EXPECT_NE(dw.check(1, "cl_code", "C2", value), "");
    EXPECT_EQ(value, Value("old"));
    // An empty text is no choice from the list but clears the field, so it passes even here and
    // gives null.
    EXPECT_EQ(dw.check(1, "cl_code", "", value), "");
    EXPECT_TRUE(value.isNull());
    // A column without a list, or a name that doesn't exist, still yields a store to refer to, but
    // not the list of another column.
    EXPECT_EQ(dw.child("schcode").rowCount(), 0);
    EXPECT_NE(&dw.child("nowhere"), &list);
}

TEST_F(Lists, ColumnsShareAListButNotAnArgument) {
    Definition d = schoolList();
    // Columns 0 and 2 name the same list in different case and share one store. Columns 1 and 4
    // also name one list, but it takes an argument, and each column may need different rows from
    // it, so they get a store each.
    d.columns[0].list = {"DDW_cluster", "cl_code", "cl_code"};
    d.columns[1].list = d.columns[4].list = {"ddw_cluster_of", "cl_code", "cl_code"};
    dw.setDefinition(d);
    EXPECT_EQ(&dw.child("schcode"), &dw.child("cl_code"));
    EXPECT_NE(&dw.child("school_schname"), &dw.child("boys"));
}

/// A code list whose items belong under others of the same list.
const DefinitionEntry dw_item("dw_item", [] {
    // SCHCAT is read both as the id and as the parent, so an item's parent is the item itself:
    // category 9 leads back to "South".
    return Definition{
        .query = "select SCHCAT, SCHNAME, SCHCAT from SCHOOL",
        .columns = {{.name = "id", .type = Type::Number},
                    {.name = "item"},
                    {.name = "parent", .type = Type::Number, .list = {"dw_item", "item", "id"}}}};
});

// Setting up the lists of a definition that refers to itself must come to an end instead of
// opening the same list without limit.
TEST_F(Lists, AListCanNameItself) {
    dw.setDefinition("dw_item");
    EXPECT_EQ(dw.retrieve(), 3);
    EXPECT_EQ(dw.shownText("parent", 9), "South");
}

TEST_F(Lists, TypedTexts) {
    Definition d = schoolList();
    // A rule returns the fault, or an empty text if there is none. It can read the arguments of
    // the retrieval, here "5", through the row.
    d.columns[1].rule = [](const QString& text, const RowRef& row) {
        return text.startsWith(row.argument("least").text()) ? QString()
                                                             : "Begin with " + row.argument("least").text();
    };
    d.columns[0].rule = characters(2);
    d.columns[5].rule = notNegative("Not below 0.");
    // Width 5 with 2 decimals leaves 3 digits before the point, so 123.45 fits and 1234 doesn't.
    d.columns.push_back({.name = "area", .type = Type::Number, .width = 5, .decimals = 2});
    d.columns.push_back({.name = "floors", .type = Type::Number, .width = 1});
    // The query was already composed when the two columns were added, so it gets two constants at
    // its end to match them by position.
    d.query.replace(" from", ", 0, 0 from");
    dw.setDefinition(d);
    dw.retrieve({"5"});

    // Stands for a fault whose wording doesn't matter: the loop then asks for no more than that
    // the answer isn't empty.
    const QString refused = "refused";
    // An omitted fault means that the text is accepted, and an empty stored value means null. A
    // sign doesn't count as a digit (-1234 fits in 4), and a comma is taken between thousands, as
    // in 1,234, but not in 1,5.
    const struct {
        const char *column, *typed;
        Value stored;
        QString fault = {};
    } cases[] = {
        {"boys", "12", 12},
        {"boys", " 007 ", 7},
        {"boys", "१२", 12},
        {"boys", "", {}},
        {"boys", "9x", {}, "\"9x\" is not a number."},
        {"boys", "1e3", {}, refused},
        {"boys", "nan", {}, refused},
        {"boys", "1.5", {}, "A whole number is needed here."},
        {"boys", "12345", {}, "At most 4 digits fit here."},
        {"boys", "100000000000000000000", {}, "At most 4 digits fit here."},
        {"boys", "-1234", -1234},
        {"boys", "1,234", 1234},
        {"boys", "1,5", {}, refused},
        {"area", "123.45", 123.45},
        {"area", "1234", {}, "At most 3 digits fit here."},
        {"floors", "12", {}, "At most 1 digit fits here."},
        {"area", "1.234", {}, "At most 2 decimals fit here."},
        {"girls", "-1", {}, "Not below 0."},
        {"girls", "", {}},
        {"schcode", "05", "05"},
        {"schcode", "०५", "05"},
        {"schcode", "5 ", {}, "\"5 \" is not allowed here."},
        {"schcode", "123", {}, "At most 2 characters fit here."},
        {"school_schname", "5th", "5th"},
        {"school_schname", "5th\tgrade\r\n", "5th grade"},       // copied from a spreadsheet
        {"school_schname", "5th\u00A0grade\u00A0", "5th grade"}, // from a letter or a web page
        {"school_schname", "5 वार्ड २", "5 वार्ड २"},              // digits within words stay
        {"school_schname", "6th", {}, "Begin with 5"},
        {"school_schname", "", {}, "Begin with 5"},
        {"schcat", "9", 9},
        {"schcat", "09", 9},
        {"schcat", "9 - No Response", 9},
        {"schcat", "7", {}, "\"7\" is not in the list."},
        {"cl_code", "Hill", "C2"},
        {"cl_code", "C2", "C2"},
        {"visited", "5/3/2009", "2009-03-05"},
        {"visited", "०५/०३/२००९", "2009-03-05"},
        {"visited", "05-03-2009", "2009-03-05"},
        {"visited", "2009-03-05", "2009-03-05"},
        {"visited", "__/__/____", {}},
        {"visited", "31/02/2009", {}, refused},
        {"visited", "05/03/09", {}, refused},
    };
    for (const auto& [column, typed, stored, fault] : cases) {
        SCOPED_TRACE(std::string(column) + ": " + typed);
        // Made anew for each case, so a refused text must leave it null.
        Value value;
        const QString answer = dw.check(1, column, typed, value);
        if (fault == refused)
            EXPECT_NE(answer, "");
        else
            EXPECT_EQ(answer, fault);
        EXPECT_EQ(value, stored);
        // The kind is compared as well as the value: "05" must remain a text in schcode, while "
        // 007 " becomes the number 7 in boys.
        EXPECT_EQ(value.isText(), stored.isText());
    }
}

TEST_F(Lists, ScriptsConvertButNeverStoreNonsense) {
    dw.retrieve();
    // A number set into a text column is converted to text. A text that is no number is refused
    // for a number column, and the old 10 remains.
    EXPECT_TRUE(dw.setItem(1, "schcode", 5));
    EXPECT_EQ(dw.item(1, "schcode"), Value("5"));
    EXPECT_FALSE(dw.setItem(1, "boys", "many"));
    EXPECT_EQ(dw.number(1, "boys"), 10);
    EXPECT_TRUE(dw.setItem(1, "boys", ""));
    EXPECT_TRUE(dw.item(1, "boys").isNull());
    EXPECT_EQ(dw.shownText("visited", dw.item(1, "visited")), "05/03/2009");
}

} // namespace
