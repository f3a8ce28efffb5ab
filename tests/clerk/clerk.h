#pragma once

#include "tests/clerk/desk.h"
#include "tests/clerk/hand.h"

#include <QStringList>
#include <random>

/// Works in one window and tells what he does.
class Clerk {
public:
    explicit Clerk(Window* window) : m_desk{window} {}

    /// One of the things that happen between two figures. Everything random in it comes from `dice`.
    void doStep(int step, unsigned dice);
    /// Types into a cell: does it hold exactly this, and is everything else as before? Tells what is wrong.
    QString typeAndLook(unsigned dice);

    const QStringList& story() const { return m_story; }
    bool wasAsked() const { return m_asked; } ///< there was a cell, and no box came between

private:
    Hand m_hand;
    Desk m_desk;
    std::minstd_rand m_dice;
    QStringList m_story;
    QString m_fault; ///< of a step
    bool m_asked = false, m_typing = false;

    int random(int below) { return int(m_dice() % unsigned(below)); }
    QPoint tremble() { return {random(7) - 3, random(5) - 2}; }
    QPoint placeIn(const QRect& cell);
    void tell(const QString& what) { m_story << what; }

    std::optional<Spot> anyCell(const std::function<bool(const Spot&)>& fits);
    bool answerBoxes();
    bool command(const char* item); ///< of the menu, by its key
    QString differences(const QMap<QString, QString>& before, const QString& cell, const QString& expected,
                        bool alone);

    // The steps.
    void clickCell();
    void doubleClickCell();
    void clickClosedCell();
    void openTextMenu();
    void fillCell();
    void pressKey();
    void openList();
    void lookAtList();
    void openMenu();
    void sort();
    void filter();
    void save();
    void add();
    void visitOtherWindow();
    void turnWheel();
    static const std::vector<void (Clerk::*)()> steps;

public:
    static int stepCount() { return int(steps.size()); }
};
