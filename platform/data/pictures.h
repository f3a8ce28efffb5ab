#pragma once

#include <QImage>

/// A picture of the program by its bare name, as large as it fits into `size` (device pixels). Null when
/// there is none.
QImage pictureOf(const QString& name, const QSize& size);
