#pragma once

class QString;
class Window;

/// Opens the entry form of a school ("0100101 - Name of the school") in place of a list, which shows again
/// when the form closes. The form of another school closes first; when that one has to stay open, so does the
/// list.
void openSchoolForm(Window& list, const QString& school);
