#pragma once

#include <QIcon>

/// The icon of a toolbar button: by the menu tables' stock names ("Exit!"), or by the name of a file in
/// resources/icons. An empty one when there is none: the button then shows its text.
QIcon findIcon(const QString& picture);
