#pragma once

#include "platform/ui/window.h"

/// The frame that stays open from the login to the end: main menu, clock, status line, release notes.
class w_main : public Window {
    Q_OBJECT
public:
    w_main();
    static const QString title; ///< the window's title, which the academic year follows

private slots:
    void open();
    void ue_postopen(); ///< start-up: year, schema, code tables, settings, views
    void timer();
    bool closequery();
    void ue_upgrade_database(); ///< brings an older database over; only the older main menu has it

public:
    /// Inserts a school without any answer in 1999-00, the first year that the program knew.
    void wf_insert_school(const QString& schcode);
};
