#pragma once

#include <QApplication>
#include <QTemporaryDir>
#include <QWidget>

/// The program without a user, on a database of its own: 2,500 schools in blocks of equal size, each with its
/// record, enrolment and five teachers of some years, the last of them the year in use. Boxes that nobody has
/// prepared an answer for end it.
class District {
public:
    District(int& argc, char** argv, int blocks, int years);

private:
    QApplication m_application;
    QTemporaryDir m_folder;
};

QString blockCode(int block); ///< from 1

void run(const QString& sql); ///< ends the program when it is refused
void paint(QWidget& view);    ///< now, with what posted events still change in it
