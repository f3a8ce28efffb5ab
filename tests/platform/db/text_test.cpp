/*
 * Checks the values, texts, dates and clock that the rest of the program calculates and prints
 * with. Most tests run through a table of inputs and expected results, so a new rule needs just a
 * new row. The default locale and the clock are shared by the whole process, and the tests that
 * change them set them back at their end.
 */
#include "platform/db/value.h"
#include "platform/system/clock.h"
#include "platform/system/text.h"

#include <gtest/gtest.h>
#include <QLocale>

TEST(Value, ConvertsBetweenTextsAndNumbers) {
    // Integers are cut towards zero, so -2.9 gives -2. A text that isn't a number as a whole gives
    // 0, as does 1e300 as an integer, which is out of range. 9007199254740993 is 2^53 + 1: a
    // double can't hold it, so the integer must not be reached by way of one.
    const struct {
        Value value;
        QString text;
        qint64 integer;
        double number;
    } cases[] = {
        {{}, "", 0, 0},
        {"", "", 0, 0},
        {" 7 ", " 7 ", 7, 7},
        {"2.9", "2.9", 2, 2.9},
        {-2.9, "-2.9", -2, -2.9},
        {"00 - All", "00 - All", 0, 0},
        {"nan", "nan", 0, 0},
        {3.0, "3", 3, 3},
        {0.1 + 0.2, "0.3", 0, 0.1 + 0.2},
        {1e300, "1e+300", 0, 1e300},
        {"9007199254740993", "9007199254740993", 9007199254740993, 9007199254740992.0},
    };
    for (const auto& test : cases) {
        EXPECT_EQ(test.value.text(), test.text);
        EXPECT_EQ(test.value.integer(), test.integer) << test.text.toStdString();
        EXPECT_EQ(test.value.number(), test.number) << test.text.toStdString();
    }
}

TEST(Value, ComparesNumbersBySizeTextsByLettersAndNullWithNothing) {
    EXPECT_TRUE(Value(9) < Value(10));
    // Two texts compare letter by letter, and '9' comes after '1'. With a number on one side, size
    // decides.
    EXPECT_TRUE(Value("9") > Value("10"));
    EXPECT_TRUE(Value(9) < Value("10"));
    EXPECT_TRUE(Value("B") < Value("a"));
    EXPECT_TRUE(Value(2.5) > Value(2));
    EXPECT_EQ(Value(2.0), Value(2));
    EXPECT_EQ(Value(5), Value("5"));
    // A number equals a text only if it would be written that way.
    EXPECT_NE(Value(5), Value("05"));
    EXPECT_NE(Value("5"), Value("05"));

    const Value null;
    // Null equals the empty text, but every order comparison with it is false, even null <= null.
    EXPECT_EQ(null, Value(""));
    EXPECT_NE(null, Value(0));
    EXPECT_FALSE(null < Value(1) || null > Value(1) || null <= null || Value("a") > null);
}

TEST(Text, NumbersFollowTheirMask) {
    // The commas of the mask set the groups, so "#,##,##0" gives 12,34,567. A # drops a zero that
    // a 0 would print. Halves go away from zero, and 1.005 becomes 1.01 although its binary value
    // lies slightly below. What rounds to zero loses its minus.
    const struct {
        double number;
        const char *mask, *text;
    } cases[] = {
        {1234567, "#,##0", "1,234,567"},
        {1234567, "#,##,##0", "12,34,567"},
        {0, "#,##0", "0"},
        {0, "#,###", ""},
        {999, "#,##0", "999"},
        {-1234, "#,##0", "-1,234"},
        {1.005, "0.00", "1.01"},
        {2.5, "0", "3"},
        {-0.001, "0.00", "0.00"},
        {0.5, "##0.0", "0.5"},
        {0.25, "#.##", ".25"},
        {123456789012.0, "#,##0", "123,456,789,012"},
    };
    for (const auto& test : cases)
        EXPECT_EQ(numberText(test.number, test.mask), test.text) << test.number << test.mask;
}

TEST(Text, DatesHaveEnglishMonthsEverywhere) {
    // Month names would come out in Hindi if dateText() followed the default locale.
    QLocale::setDefault(QLocale(QLocale::Hindi));
    const QDateTime time(QDate(2009, 3, 5), QTime(0, 30));
    EXPECT_EQ(dateText(time, "dd-MMM-yyyy, hh:mm:ss AP"), "05-Mar-2009, 12:30:00 AM");
    EXPECT_EQ(dateText(time, "dd, MMMM yyyy"), "05, March 2009");
    EXPECT_EQ(dateText({}, "dd"), "");
    QLocale::setDefault(QLocale::c());
}

TEST(Text, TrimmedLosesBlanksOnly) {
    // The tab stays, and protects nothing but itself: the blank after it goes.
    EXPECT_EQ(trimmed("  a b\t "), "a b\t");
    EXPECT_EQ(trimmed("   "), "");
    // Null stays null and doesn't become an empty text.
    EXPECT_TRUE(trimmed({}).isNull());
}

TEST(Clock, StandsAndGoesAgain) {
    setClock(QDateTime(QDate(2009, 10, 1), QTime(8, 0)));
    EXPECT_EQ(today(), QDate(2009, 10, 1));
    // An empty time lets the clock go again; otherwise it would stand still for later tests too.
    setClock({});
    EXPECT_LT(now().secsTo(QDateTime::currentDateTime()), 60);
}
