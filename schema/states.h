#pragma once

#include <QList>
#include <QString>

/// A state of the country; its code is its place in the list, from 01.
struct State {
    QString name;
    QString districts; ///< divided by "; ", in the order of their numbers from 01
};
const QList<State>& states();
