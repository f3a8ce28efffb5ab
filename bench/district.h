#pragma once

#include <QApplication>
#include <QTemporaryDir>
#include <QWidget>

/// The program without a user, on a database of its own: 2,500 schools in blocks of equal size, each with its
/// record, enrolment and five teachers of some years, the last of them the year in use. A message box for
/// which no answer was prepared ends the program.
class District {
public:
    District(int& argc, char** argv, int blocks, int years);

private:
    QApplication m_application;
    QTemporaryDir m_folder;
};

QString blockCode(int block); ///< from 1

void run(const QString& sql); ///< ends the program when the database refuses it
/// Sends a key to whatever has the focus; a letter or digit as its text, too.
void press(Qt::Key key, const QString& text = {});
void paint(QWidget& view); ///< draws the window at once, with all changes still waiting in posted events
