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
    QString doStep(int step, unsigned dice);
    /// Types into a cell: does it hold exactly this, and is everything else as before?
    QString typeAndLook(unsigned dice);

    static constexpr char question[] = "\n  then"; ///< stands in the story before each typing and looking

private:
    Hand m_hand;
    Desk m_desk;
    std::minstd_rand m_dice;
    QString m_fault;       ///< seen on the way
    bool m_typing = false; ///< a text has been begun and not left

    int random(int below) { return int(m_dice() % unsigned(below)); }
    QPoint tremble() { return {random(7) - 3, random(5) - 2}; }
    QPoint placeIn(const QRect& cell);
    static void tell(const QString& what);

    std::optional<Spot> anyCell(const std::function<bool(const Spot&)>& fits);
    bool answerBoxes();
    QString typeNowhere();
    QString expectNothingFrom(const QString& keys);
    QString leaveRefused();
    bool command(const char* item); ///< presses the key of a menu item
    bool opensDialog(const char* item);
    void leaveDialog();
    QString differences(const QMap<QString, QString>& before, const QString& cell, const QString& expected,
                        bool alone);

    // The steps.
    void clickCell();
    void doubleClickCell();
    void clickClosedCell();
    void openTextMenu();
    void fillCell();
    void typeWrong();
    void pressKey();
    void openList();
    void lookAtList();
    void searchList();
    void openMenu();
    void sort();
    void filter();
    void save();
    void goToNextSection();
    void add();
    void visitOtherWindow();
    void turnWheel();
    static const std::vector<void (Clerk::*)()> steps;

public:
    static int stepCount() { return int(steps.size()); }
};
