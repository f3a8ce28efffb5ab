#pragma once

#include "tests/clerk/desk.h"
#include "tests/clerk/hand.h"

#include <random>

/// The clerk works in one window and tells on the standard output what he does. Everything random comes from
/// the `dice` given. Both calls return what went wrong.
class Clerk {
public:
    explicit Clerk(Window* window) : m_desk{window} {}

    /// One of the things that happen between two figures.
    QString doSomething(unsigned dice);
    /// Types into a cell: does it hold exactly this, and is everything else as before?
    QString typeAndLook(unsigned dice);

    static constexpr char question[] = "\n  then"; ///< stands in the story before each typing and looking

private:
    Hand m_hand;
    Desk m_desk;
    std::minstd_rand m_dice;
    QString m_fault;          ///< seen on the way
    bool m_typing = false;    ///< a text has been begun and not left
    bool m_hasOpened = false; ///< the last click into the grid has opened a list
    bool m_isNew = true;      ///< a window, section or list has just been read

    int random(int below) { return int(m_dice() % unsigned(below)); }
    QPoint tremble() { return {random(7) - 3, random(5) - 2}; }
    QPoint placeIn(const QRect& cell);
    static void tell(const QString& what);

    // What he sees and concludes.
    std::optional<Spot> anyCell(const std::function<bool(const Spot&)>& fits);
    std::optional<Thing> anyLabel();
    std::optional<Thing> anyNothing();
    bool answerBoxes();
    void clickBehind();
    QString beginAndGlance(const Spot& cell, const QString& keys);
    QString typeNowhere();
    QString expectNothingFrom(const QString& keys);
    QString leaveRefused();
    void expectStillAt(const Whereabouts& before);
    QString differences(const QMap<QString, QString>& before, const QString& cell, const QString& expected,
                        bool alone);

    /// What he is used to do.
    struct Habit {
        int weight; ///< how often he does it among the others
        void (Clerk::*act)();
    };
    static const std::vector<Habit> habits, glances;
    void follow(const std::vector<Habit>& some);

    // At the cells.
    bool clickAt(const QString& name, const QPoint& place, bool twice = false);
    bool clickInto(const Spot& cell, bool twice = false);
    bool clickNothing(const Thing& nothing);
    QString anyKeyOn(const Typing& typed);
    bool go(const QString& key, QRect from = {});
    void expectInLine(const QString& key, const QRect& from, const Spot& now, const QPoint& moved);
    void comeBack(const Spot& last);
    void clickCell();
    void doubleClickCell();
    void clickLabel();
    void clickFarAside();
    void goFromNothing();
    void fillCell();
    void typeWrong();
    void pressKey();
    void pressFirstKey();
    void pressAlt();

    // With lists, in cells and beside grids.
    QString openAnyList();
    void openList();
    void lookAtList();
    void searchList();
    int typeBeginning(const std::vector<Entry>& all);
    void pickEntry();

    // With commands.
    bool command(const char* item); ///< presses the key of a menu item
    bool opensDialog(const char* item);
    void leaveDialog();
    void sort();
    void filter();
    void save();
    void goToNextSection();
    void doubleClickNext();
    void add();
    void visitForm();

    // A glance at something else: afterwards everything is as before, and the keys go where they went.
    void glance();
    std::optional<QPoint> openMenu();
    void lookIntoMenu();
    void lookIntoTextMenu();
    void turnWheel();
    void resizeWindow();
    void visitOtherProgram();
    void leaveMenuOpen();
    void clickAnything();
};
