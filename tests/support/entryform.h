#pragma once

#include "dcf/w_master.h"

/// The entry form as a clerk uses it.

w_master& openForm(const char* school = "0100101 - GPS Barsali");
void jump(w_master& form, int section); ///< goes straight to a section, as its menu item does
/// Types over what stands in a field and leaves it with Tab. Row 0: the current one.
void enter(w_master& form, const char* column, const QString& text, int row = 0);
/// Presses the key from the first field to the one where it goes no further; runs `visit` on each.
void walk(w_master& form, const char* key, const std::function<void()>& visit);

/// Changes a school's record of 2009-10: "SCHCAT = 4".
void setSchool(const QString& columns, const char* school = "0200101");
/// The teachers in position.
void setPosts(int regular, int para, const char* school = "0100101");
QString teachers();                  ///< "1:Anita Rao 2:Benu", those of 0100101 in 2009-10
void tick(const QStringList& names); ///< switches on the named Regional Settings
