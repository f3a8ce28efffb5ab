/*
 * Sends a block's codes and its data of a year to a second SQLite database and back through the
 * dialogs, and checks what arrives, what stays and what is undone. The district's own data is
 * reached through tran_orcl, while the helpers open a separate connection to the exchange database
 * for each call. A typical test uploads, changes one side or both as two offices would, merges and
 * compares. The number of queued answers is part of a test: it says how many questions and boxes a
 * run may bring.
 */
#include "current/globals.h"
#include "exchange/blockdialog.h"
#include "exchange/exchangedatabase.h"
#include "platform/ui/controls.h"
#include "schema/deleterows.h"
#include "tests/support/census.h"
#include "tests/support/everytable.h"
#include "tests/support/meanwhile.h"
#include "tests/support/sql.h"
#include "tests/support/windowtest.h"

#include <sqlite3.h>

/// What a query finds in the exchange database.
static QString exchanged(const QString& sql, const Values& values = {}) {
    // A connection of its own sees only what a dialog has committed. If connecting or reading
    // fails, the error text is returned in place of the values, so a failed comparison shows the
    // reason.
    Transaction exchange;
    ResultTable rows;
    if (!connectExchange(exchange) || !exchange.read(sql, values, rows)) return exchange.SQLErrText;
    QStringList texts;
    for (const Value& value : rows.values) texts << value.text();
    return texts.join(' ');
}

class ExchangeTest : public WindowTest {
protected:
    ExchangeTest() {
        openDistrict();
        // The result is the error text, so an empty one means success.
        EXPECT_EQ(createExchangeDatabase(), "");
    }
    ~ExchangeTest() override { tran_orcl.disconnect(); }

    /// Chooses the block and presses Ok; the questions and boxes to come need their answers before.
    static void proceed(const QString& dialogClass, const Value& parameter, const QString& block,
                        const std::function<void(Window&)>& look = {}) {
        inNextWindow([=](Window& dialog) {
            // An empty block leaves the list alone: w_import gets its block as the parameter. In
            // the other two dialogs the parameter is the direction, 1 for out and 2 for back.
            if (!block.isEmpty()) choose(dialog, "ddlb_blk", block);
            click(dialog, "cb_ok");
            screenshot(dialog, dialogClass);
            if (look) look(dialog);
            click(dialog, "cb_cancel");
        });
        openWindow(dialogClass, parameter);
    }
    /// Brings the codes of Amla and its data of the year into the exchange database.
    static void upload() {
        // The codes go first, because a merge could not offer Amla without them. That run only
        // asks; the one for the data also ends with a box.
        answer(Answer::Yes);
        proceed("w_xport1", 1, "Amla");
        answer(Answer::Yes);
        answerOk();
        proceed("w_dem_data", 1, "Amla");
    }
    /// Does what another office may have done there.
    static void changeThere(std::initializer_list<const char*> changes) {
        Transaction exchange;
        ASSERT_TRUE(connectExchange(exchange));
        for (const char* change : changes)
            ASSERT_TRUE(exchange.execute(change)) << exchange.SQLErrText.toStdString();
        exchange.disconnect();
    }
    static QString text(Window& dialog, const char* label) { return dialog.control<Label>(label)->text(); }
};

TEST_F(ExchangeTest, ABlocksYearGoesOutAndComesBackWhole) {
    fillEveryTable({{Holds::School, "0100101"}, {Holds::Village, "01001"}, {Holds::Block, "01"}}, "2009-10");
    // This row has to stay at home: the exchange database may have none with CODEID 0 after the
    // upload.
    run("insert into VEMU2K_POPULATION (BVHCODE, AC_YEAR, CODEID) values ('0117', '2009-10', 0)");
    // A figure that only the merge can bring back, once deleteSchoolYear has taken it away.
    run("update VEMU2K_ENROLMENT09 set C3_G = 17 where SCHCODE = '0100101' and CASTEID = 2");
    tran_orcl.commit();
    // Sorted by key, because merged rows are stored anew and could otherwise come in another
    // order.
    const auto rowsOfTables = [&] {
        QStringList rows;
        for (const Table& table : tables())
            if (isExchanged(table))
                rows << found("select * from " + table.name + " order by " + table.key.join(", "));
        return rows;
    };
    const QStringList before = rowsOfTables();
    answer(Answer::Yes);
    proceed("w_xport1", 1, "Amla"); // the merge offers the blocks of the exchange database

    answer(Answer::Yes);
    answerOk();
    QString written;
    proceed("w_dem_data", 1, "Amla", [&](Window& dialog) {
        // Kept for later: the merge has to write just as many rows as the upload did.
        written = text(dialog, "st_written");
        EXPECT_EQ(text(dialog, "st_read"), written);
        EXPECT_EQ(text(dialog, "st_error"), "0");
    });
    EXPECT_EQ(lastBox(), "Upload data: Uploading of data for block 'Amla' and year '2009-10' completed,");
    EXPECT_EQ(exchanged("select count(*) from VEMU2K_POPULATION where CODEID = 0"), "0");
    EXPECT_EQ(exchanged("select count(distinct SCHCODE) from VEMU2K_MASTER"), "2") << "of this block only";

    // Three differences for the merge: a school's year that is gone, a record that was changed and
    // a teacher who is new. The first two must return to their uploaded state, the third must
    // stay.
    ASSERT_TRUE(deleteSchoolYear("0100101", "2009-10"));
    run("update VEMU2K_MASTER set SCHNAME = 'Later' where SCHCODE = '0100102' and AC_YEAR = '2009-10'");
    run("insert into VEMU2K_TEACHER (SCHCODE, AC_YEAR, SLNO, TCHNAME, SEX, CASTE, CATEGORY) "
        "values ('0100102', '2009-10', 9, 'Typed later', 2, 1, 1)");
    tran_orcl.commit();
    openWindow("w_initial", 3);
    answer(Answer::No);
    proceed("w_dem_data", 2, "Amla");
    EXPECT_EQ(stored("select count(*) from VEMU2K_MASTER where SCHNAME = 'Later'"), "1");
    EXPECT_TRUE(findWindow("w_initial"));
    answer(Answer::Yes);
    answerOk();
    proceed("w_dem_data", 2, "Amla", [&](Window& dialog) { EXPECT_EQ(text(dialog, "st_written"), written); });
    EXPECT_FALSE(findWindow("w_initial")) << "it could write former rows back";
    EXPECT_EQ(stored("select TCHNAME from VEMU2K_TEACHER where SLNO = 9"), "Typed later")
        << "a merge deletes nothing";
    // The one difference that a merge leaves, so it has to go before the comparison.
    run("delete from VEMU2K_TEACHER where SLNO = 9");
    const QStringList after = rowsOfTables();
    for (int i = 0; i < before.size(); ++i)
        EXPECT_TRUE(after[i] == before[i]) << after[i].left(300).toStdString();

    // A school that is deleted before the next upload isn't in it any more.
    ASSERT_TRUE(deleteSchoolYear("0100102", "2009-10"));
    tran_orcl.commit();
    answer(Answer::Yes);
    answerOk();
    proceed("w_dem_data", 1, "Amla");
    // The first upload had brought 0100102 too, so the second must clear the block's former rows
    // and not just write over those that it brings.
    EXPECT_EQ(exchanged("select SCHCODE from VEMU2K_MASTER"), "0100101");
}

/// Another office has corrected a medium, and given the code of one of our schools to one of its own.
TEST_F(ExchangeTest, AMergeKnowsSchoolsByTheirNames) {
    run("update VEMU2K_MASTER set HABITCD = '0100101'"); // nobody knows it here
    upload();
    // Only the first name may raise a question; the second, in small letters and with a double
    // blank, still counts as the same school. Dropping and adding TOILETC moves it to the end of
    // its table, so the columns of the two databases no longer stand in the same order and have to
    // be paired by name.
    changeThere({"update VEMU2K_MASTER set SCHNAME = 'Theirs' where SCHCODE = '0100101'",
                 "update VEMU2K_MASTER set SCHNAME = 'gps  barsali old' where SCHCODE = '0100102'",
                 "update VEMU2K_ENRMEDINSTR set MEDINSTR = 19, C1B = 7 where MEDSEQ = 1",
                 "alter table VEMU2K_MASTER drop column TOILETC",
                 "alter table VEMU2K_MASTER add column TOILETC NUMBER(1)", // an older program: 2 is no
                 "update VEMU2K_MASTER set TOILETC = 2"});
    // Only VEMU2K_SCHOOL gets the new name. The record of the year keeps the former one, and the
    // school must still be recognized.
    run("update VEMU2K_SCHOOL set SCHNAME = 'New name' where SCHCODE = '0100102'");
    // Now the cluster and the panchayat are as unknown here as the habitation above, so a merged
    // record may not keep any of the three codes.
    ASSERT_TRUE(deletePlace(Holds::Cluster, "010001") && deletePlace(Holds::Panchayat, "01001"));
    tran_orcl.commit();

    // The second answer is for the question about schools with other names: Yes takes their data,
    // No keeps ours. The result is the number of rows that did not arrive.
    const auto merge = [](Answer theirs) {
        answer(Answer::Yes);
        answer(theirs);
        answerOk();
        QString errors;
        proceed("w_dem_data", 2, "Amla", [&](Window& dialog) { errors = text(dialog, "st_error"); });
        return errors;
    };
    const auto school = [](const char* code) {
        return stored(QString("select SCHNAME, TOILETC, coalesce(CLCODE, PNCHCD, HABITCD), (select "
                              "group_concat(MEDINSTR || ' ' || C1B, ', ') "
                              "from VEMU2K_ENRMEDINSTR as media where SCHCODE = school.SCHCODE and AC_YEAR = "
                              "school.AC_YEAR and MEDSEQ = 1) from VEMU2K_MASTER as school where SCHCODE = "
                              "'%1' and AC_YEAR = '2009-10'")
                          .arg(code));
    };
    const QString before = school("0100101");
    // The teachers are only a part of the refused school's rows. Its record in VEMU2K_MASTER comes
    // on top, hence greater and not equal.
    const QString rows = exchanged("select count(*) from VEMU2K_TEACHER where SCHCODE = '0100101'");
    EXPECT_GT(merge(Answer::No).toInt(), rows.toInt());
    // The last box tells the outcome, so the question is the one before it. The empty lines on
    // both sides of 0100101 show that no other school is listed.
    EXPECT_TRUE(
        boxes()[boxes().size() - 2].contains("\r\r0100101: \"Theirs\" there, \"GPS Barsali\" here\r\r"))
        << boxes().join('\n').toStdString();
    EXPECT_TRUE(lastBox().contains("not all data has arrived"));
    EXPECT_EQ(school("0100101"), before);
    // The name, 0 for the 2 in TOILETC, nothing for the three codes and then medium 19 with 7 in
    // C1B. The double blank before 19 is the empty place of the codes.
    EXPECT_EQ(school("0100102"), "gps  barsali old 0  19 7");

    answer(Answer::Yes);
    // The names of 0100102 agreed when the question was put and no longer do when it is answered.
    // The merge has to compare again before it writes, or it would overwrite 'Third' without
    // having asked.
    answerAfter([] { // another copy changes a name while the question stands
        for (const char* table : {"SCHOOL", "MASTER"})
            run(QString("update VEMU2K_%1 set SCHNAME = 'Third' where SCHCODE = '0100102'").arg(table));
        tran_orcl.commit();
        answerOk();
    });
    proceed("w_dem_data", 2, "Amla");
    EXPECT_TRUE(school("0100102").startsWith("Third")) << school("0100102").toStdString();
    // This Yes covers both schools, as 'Third' now differs from the name there too.
    EXPECT_EQ(merge(Answer::Yes), "0");
    EXPECT_TRUE(lastBox().endsWith("completed,"));
    EXPECT_EQ(school("0100101"), "Theirs 0  19 7");
}

TEST_F(ExchangeTest, FiguresFollowTheMediaThatComeBack) {
    run("update VEMU2K_MASTER set MEDINSTR2 = 19");
    run("delete from VEMU2K_ENRMEDINSTR where SCHCODE = '0100101'"); // is typed in this office alone
    tran_orcl.commit();
    upload();
    // The two media have changed places since the upload, and the figures are typed in the new
    // order: 20 for medium 19, 40 for medium 4. The merge brings back the former order in the
    // school's record, so the figures must move with their media. Otherwise the 20 would count for
    // medium 4.
    run("update VEMU2K_MASTER set MEDINSTR1 = 19, MEDINSTR2 = 4");
    run("insert into VEMU2K_ENRMEDINSTR (SCHCODE, AC_YEAR, MEDSEQ, MEDINSTR, C1B) values "
        "('0100101', '2009-10', 1, 19, 20), ('0100101', '2009-10', 2, 4, 40)");
    tran_orcl.commit();
    answer(Answer::Yes);
    answerOk();
    proceed("w_dem_data", 2, "Amla");
    EXPECT_EQ(stored("select MEDSEQ, MEDINSTR, C1B from VEMU2K_ENRMEDINSTR where SCHCODE = '0100101' and "
                     "AC_YEAR = '2009-10' order by 1"),
              "1 4 40 2 19 20");
}

/// A later form has made blank rows for the years before the school's first record. Here another school may
/// have the code in such a year, and nobody could tell by the name.
TEST_F(ExchangeTest, BoardResultsOfASchoolWithoutRecordStayThere) {
    const QString results = "select TOTENR_B from VEMU2K_EXAMRESULT_TS where SCHCODE like '010010%' and "
                            "AC_YEAR = '2009-10' order by SCHCODE";
    run("delete from VEMU2K_EXAMRESULT_TS");
    run("insert into VEMU2K_EXAMRESULT_TS (SCHCODE, AC_YEAR, CLASSID, TOTENR_B) values "
        "('0100101', '2009-10', 10, 5), ('0100102', '2009-10', 10, 6)");
    tran_orcl.commit();
    upload();
    changeThere({"update VEMU2K_EXAMRESULT_TS set TOTENR_B = 0",
                 "delete from VEMU2K_MASTER where SCHCODE = '0100102'"});
    answer(Answer::Yes);
    answerOk();
    proceed("w_dem_data", 2, "Amla");
    // The 5 of 0100101 gives way to the 0 from there. 0100102 has no record there whose name could
    // be compared, so its 6 stays.
    EXPECT_EQ(stored(results), "0 6");
}

TEST_F(ExchangeTest, ADamagedExchangeDatabaseIsNotMerged) {
    upload();
    // EMAIL is the mark that would show a merged row. The index is filled by SEX and then declared
    // to be on TCHNAME, so its entries no longer fit the table, although the table itself can
    // still be read.
    changeThere({"update VEMU2K_MASTER set EMAIL = 'theirs'", "create index torn on VEMU2K_TEACHER (SEX)",
                 "pragma writable_schema = on", // the index now lacks all that it should hold
                 "update sqlite_schema set sql = replace(sql, 'SEX', 'TCHNAME') where name = 'torn'"});
    answer(Answer::Yes);
    answerOk();
    proceed("w_dem_data", 2, "Amla");
    EXPECT_TRUE(lastBox().startsWith("Merge data: The file is damaged")) << lastBox().toStdString();
    EXPECT_EQ(stored("select count(*) from VEMU2K_MASTER where EMAIL = 'theirs'"), "0");
}

TEST_F(ExchangeTest, TheCodesOfABlockReplaceThoseOfAnother) {
    // Each select gives one text, and pairs of codes are run together. For Amla, "010010101001" is
    // school 0100101 in village 01001, "0100101" is panchayat 01001 in block 01, and "Amla0" is
    // the name with CHK_BIT.
    const char* const codes =
        "select group_concat(VILCODE) from VEMU2K_VILLAGE union all "
        "select group_concat(CL_CODE) from VEMU2K_CLUSTER union all "
        "select group_concat(SCHCODE || VILCODE) from VEMU2K_SCHOOL union all "
        "select group_concat(PNCHCD || BLKCD) from VEMU2K_PANCHAYAT union all "
        "select BLKNAME || CHK_BIT from VEMU2K_BLOCK union all select DISTNAME from VEMU2K_DISTRICT";
    const auto extract = [](const QString& block, bool whole) {
        proceed("w_xport1", 1, block, [=](Window& dialog) {
            EXPECT_EQ(dialog.control<CheckBox>("cbx_sch")->isChecked(), whole);
            EXPECT_EQ(text(dialog, "st_mess"),
                      whole ? "Extracting of codes over."
                            : "Extracting of codes over, with errors. Nothing was changed.");
        });
    };
    answer(Answer::Yes);
    extract("Betul", true);
    answer(Answer::Yes);
    extract("Amla", true);
    const QString amla = "01001 010001 010010101001,010010201001 0100101 Amla0 Rampur";
    EXPECT_EQ(exchanged(codes), amla);

    // Breaks off the replacement at the first panchayat. The codes of Amla, which were to make
    // room for those of Betul, must all be there afterwards.
    changeThere({"create trigger full before insert on VEMU2K_PANCHAYAT begin "
                 "select raise(abort, 'half-way'); end"});
    answer(Answer::Yes);
    answerOk();
    extract("Betul", false);
    EXPECT_EQ(lastBox(), "Error in Extracting panchayat data: half-way");
    EXPECT_NE(createExchangeDatabase(), "") << "never over an existing one";
    EXPECT_EQ(exchanged(codes), amla);

    // The trigger still stands, so an import that brought a panchayat would fail. The second run
    // must not double anything: 02001 is expected once.
    answer(Answer::Yes);
    proceed("w_import", "02", {}); // the import only adds, and takes no panchayats
    answer(Answer::Yes);
    proceed("w_import", "02", {});
    EXPECT_EQ(exchanged("select group_concat(VILCODE) from VEMU2K_VILLAGE"), "01001,02001");
    answer(Answer::Yes);
    answerOk();
    proceed("w_import", "07", {});
    EXPECT_EQ(lastBox(), "Error in exporting block data: The database has 0 rows for this block.");
    answer(Answer::Yes);
    answerOk();
    proceed("w_import", {}, {});
    EXPECT_EQ(lastBox(), "Export codes: No block was given, so there is nothing to export.");
}

TEST_F(ExchangeTest, OnlyBlocksOfTheYearThatTheDistrictKnowsCanBeChosen) {
    run("insert into VEMU2K_BLOCK (BLKCD, BLKNAME, BLK_TRIB, INITYEAR) values ('04', 'Next year', '0', "
        "'2010-11')");
    tran_orcl.commit();
    // With No nothing is extracted, so the exchange database still has no block in the count
    // below.
    answer(Answer::No);
    proceed("w_xport1", 1, "Amla", [](Window& dialog) {
        EXPECT_EQ(dialog.control<DropDownList>("ddlb_blk")->findText("Next year"), -1);
    });
    proceed("w_xport1", 2, "Amla"); // Extract is disabled, so nothing is asked
    EXPECT_EQ(exchanged("select count(*) from VEMU2K_BLOCK"), "0");

    Transaction exchange;
    ASSERT_TRUE(connectExchange(exchange));
    // Here code 01 belongs to Amla. The same code under another name is no block that the district
    // knows, so Ok brings the box about a missing choice and no question.
    ASSERT_TRUE(exchange.execute("insert into VEMU2K_BLOCK (BLKCD, BLKNAME, BLK_TRIB, INITYEAR) values "
                                 "('01', 'Elsewhere', '0', '2008-09')"));
    exchange.commit();
    exchange.disconnect();
    answerOk();
    proceed("w_dem_data", 2, "Elsewhere");
    EXPECT_EQ(lastBox(), "Block selection: Please select a block to export codes.");
}

TEST_F(ExchangeTest, AFailedStepIsUndoneAndTheOthersArrive) {
    Transaction exchange;
    ASSERT_TRUE(connectExchange(exchange));
    ASSERT_TRUE(exchange.execute("drop table VEMU2K_TCHBYSUBJECT"));
    exchange.disconnect();
    answer(Answer::Yes);
    // One Ok for the failed step and one for the box at the end of the run.
    answerOk();
    answerOk();
    proceed("w_dem_data", 1, "Amla");
    EXPECT_EQ(boxes()[boxes().size() - 2],
              "Error in Upload data: Error : Table does not exist. Error Object : "
              "'p_dem_teacher_data_todb'\rno such table: VEMU2K_TCHBYSUBJECT");
    EXPECT_TRUE(lastBox().contains("not all data has arrived")) << lastBox().toStdString();
    // VEMU2K_TEACHER itself exists, but it is filled in the same step as the missing table, so its
    // rows are taken back. The records of the two schools belong to another step and stay.
    EXPECT_EQ(exchanged("select count(*) from VEMU2K_TEACHER"), "0");
    EXPECT_EQ(exchanged("select count(*) from VEMU2K_MASTER"), "2");
}

/// While another program holds the exchange database, a run shows one box and not one for every table.
TEST_F(ExchangeTest, TheFirstLockEndsARun) {
    sqlite3* other = nullptr;
    sqlite3_open(exchangeFile().toUtf8(), &other);
    // Takes the lock for writing but lets others read, so the run can still connect and fails when
    // it wants to write.
    sqlite3_exec(other, "begin immediate", nullptr, nullptr, nullptr);
    answer(Answer::Yes);
    // A single Ok is queued, so a second box would find no answer.
    answerOk();
    proceed("w_xport1", 1, "Amla");
    EXPECT_EQ(lastBox(), "Extract codes: Another program is using the database.");
    answer(Answer::Yes);
    // Here two boxes are due, one for the lock and one for the end of the run.
    answerOk();
    answerOk();
    proceed("w_dem_data", 1, "Amla");
    EXPECT_TRUE(lastBox().contains("not all data has arrived"));
    // Closing rolls the open transaction back and so frees the lock.
    sqlite3_close(other);
}

TEST_F(ExchangeTest, WithoutItsDatabaseARunTellsWhy) {
    // By default SQLite creates a missing file when it opens it. A run has to name the file
    // instead of going on with an empty one.
    QFile::remove(exchangeFile());
    for (const auto& [window, direction] : {std::pair{"w_xport1", 1}, {"w_dem_data", 1}}) {
        answer(Answer::Yes);
        answerOk();
        proceed(window, direction, "Amla");
        EXPECT_TRUE(lastBox().contains("process.\r\rThere is no file " + exchangeFile()))
            << lastBox().toStdString();
    }
}

TEST_F(ExchangeTest, EverySchoolGetsItsFirstRows) {
    // The first rows belong to the year in which the district begins, so this moves them to a year
    // without other data.
    run("update VEMU2K_DISTRICT set INITYEAR = '2005-06'");
    // This school has its row already, which must come through both runs unchanged.
    addSchoolYear("0100102", "There already", "2005-06");
    tran_orcl.commit();
    const QString made = "select SCHCODE, SCHNAME, MEDINSTR4, WATER, CLROOMS from VEMU2K_MASTER "
                         "where AC_YEAR = '2005-06' order by 1";
    const auto insert = [](Answer goOn) {
        // Neither of the two results, so it shows when the function was not reached.
        int result = -1;
        inNextWindow([&](Window& dialog) {
            // A box comes first and then the question whether to go on.
            answerOk();
            answer(goOn);
            result = dynamic_cast<BlockDialog&>(dialog).wf_insert_school();
            click(dialog, "cb_cancel");
        });
        openWindow("w_dem_data", 0);
        return result;
    };
    EXPECT_EQ(insert(Answer::No), 0);
    // The three blanks before the 0 come from MEDINSTR4 and WATER, which are empty in this row.
    // Rows made by the function have 99 and 9 there.
    EXPECT_EQ(stored(made), "0100102 There already   0");
    EXPECT_EQ(insert(Answer::Yes), 1);
    EXPECT_EQ(stored(made), "0100101 GPS Barsali 99 9 0 0100102 There already   0 0200101 GHSS Khedi 99 9 0");
    EXPECT_EQ(stored("select count(*) from VEMU2K_INCENTIVES where AC_YEAR = '2005-06' and CHKBIT = 0"), "3");
}

TEST_F(ExchangeTest, ClustersGetTheCodeOfTheirBlockWithTheirSchools) {
    // The new code is the block's code put before the old one: in block 03, 0417 becomes 030417.
    // For 0418 that gives 030418, which is taken already.
    run("insert into VEMU2K_CLUSTER (CL_CODE, CL_NAME, INITYEAR) values ('0417', 'Old East', '2008-09'), "
        "('0418', 'Old West', '2008-09'), ('0419', 'Other', '2008-09'), ('030418', 'Taken', '2008-09')");
    run("update VEMU2K_MASTER set CLCODE = '0417' where SCHCODE = '0100101'");
    tran_orcl.commit();
    const QString before = "010001 020001 030418 0417 0418 0419";
    const auto mapped = [](const QStringList& clusters, const QString& look) {
        inNextWindow([=](Window& dialog) {
            choose(dialog, "ddlb_block", "Chicholi");
            // Moved over and back, the cluster is no longer chosen, so there is nothing to map and
            // the button must be disabled.
            doubleClick(dialog, "lb_clus", "Other");
            doubleClick(dialog, "lb_selclus", "Other"); // and back again
            EXPECT_FALSE(dialog.control("cb_map")->isEnabled());
            for (const QString& cluster : clusters) doubleClick(dialog, "lb_clus", cluster);
            answer(Answer::Yes);
            answerOk();
            click(dialog, "cb_map");
            screenshot(dialog, look);
            click(dialog, "cb_close");
        });
        openWindow("w_clmaping");
        return lastBox();
    };
    // The code for Old East is free, but the collision of Old West must undo the whole mapping.
    EXPECT_EQ(mapped({"Old East", "Old West"}, "taken"),
              "Error in UpdatingOld West: There is already a row with this Cluster code.");
    // Makes permanent whatever the window has left open, so that a half-done mapping without a
    // rollback would show in the next query.
    tran_orcl.commit();
    EXPECT_EQ(stored("select CL_CODE from VEMU2K_CLUSTER order by 1"), before);

    openWindow("w_initial", 3);
    EXPECT_EQ(mapped({"Old East", "Other"}, "mapped"), "Cluster mapping: 2 clusters mapped");
    // Old West was not chosen this time, so 0418 keeps its code.
    EXPECT_EQ(stored("select CL_CODE from VEMU2K_CLUSTER order by 1"),
              "010001 020001 030417 030418 030419 0418");
    // A single value for all years shows that the older records of the school have followed too.
    EXPECT_EQ(stored("select distinct CLCODE from VEMU2K_MASTER where SCHCODE = '0100101'"), "030417");
    EXPECT_FALSE(findWindow("w_initial")) << "it could write former codes back";
}
