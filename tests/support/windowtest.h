#pragma once

#include "platform/ui/windows.h"
#include "tests/support/answers.h"
#include "tests/support/print.h"
#include "tests/support/user.h"

#include <gtest/gtest.h>
#include <QTemporaryDir>

/// Every test that opens windows. It has data and settings folders of its own, starts without an open window,
/// and lets no box wait for anybody.
///
///     class ClusterTest : public WindowTest {};
///
///     TEST_F(ClusterTest, DeletingAsksFirst) {
///         openWindow("w_initial", 5);
///         Window& list = openedWindow("w_initial");
///         answer(Answer::No);
///         click(list, "cb_delete");
///         EXPECT_EQ(lastBox(), "Delete: Are you sure to delete the cluster?");
///     }
class WindowTest : public testing::Test {
protected:
    WindowTest();
    ~WindowTest() override;
    QString folder() const { return m_folder.path(); }

private:
    QTemporaryDir m_folder;
};

/// The open window of that class, ready for input. Ends the test when there is none.
Window& openedWindow(const QString& className);
