#pragma once

#include <QIcon>

/// The icon of a toolbar button by the name of its file in resources/icons, without ".svg". An empty one when
/// there is none: the button then shows its text.
QIcon findIcon(const QString& picture);
