/*
 * Draws the clerk's next action from weighted tables. doSomething() seeds the dice, so its number
 * decides the draws that follow, and returns m_fault once the boxes are answered. An action may
 * draw again, as glance() does from the second table.
 */
#include "tests/clerk/clerk.h"

// What the clerk does between two figures, and how often.

const std::vector<Clerk::Habit> Clerk::habits = {
    // At the cells
    {4, &Clerk::clickCell},
    {2, &Clerk::doubleClickCell},
    {3, &Clerk::clickLabel},
    {5, &Clerk::clickFarAside},
    {2, &Clerk::goFromNothing},
    {3, &Clerk::fillCell},
    {2, &Clerk::typeWrong},
    {4, &Clerk::pressKey},
    {1, &Clerk::pressAlt},
    // With lists
    {2, &Clerk::openList},
    {1, &Clerk::lookAtList},
    {2, &Clerk::searchList},
    {4, &Clerk::pickEntry},
    // With commands
    {2, &Clerk::sort},
    {2, &Clerk::filter},
    {1, &Clerk::save},
    {3, &Clerk::goToNextSection},
    {3, &Clerk::doubleClickNext},
    {2, &Clerk::add},
    {2, &Clerk::visitForm},
    // Elsewhere
    {6, &Clerk::glance},
    {1, &Clerk::leaveMenuOpen},
    {2, &Clerk::clickAnything},
};

const std::vector<Clerk::Habit> Clerk::glances = {
    {3, &Clerk::lookIntoMenu}, {1, &Clerk::lookIntoTextMenu},  {3, &Clerk::turnWheel},
    {2, &Clerk::resizeWindow}, {1, &Clerk::visitOtherProgram},
};

// The weights are taken off the number in turn until it falls below zero. In glances a 3 becomes
// 0, then -1: lookIntoTextMenu().
void Clerk::follow(const std::vector<Habit>& some) {
    int all = 0;
    for (const Habit& habit : some) all += habit.weight;
    int number = random(all);
    for (const Habit& habit : some)
        if ((number -= habit.weight) < 0) return (this->*habit.act)();
}

QString Clerk::doSomething(unsigned dice) {
    m_dice.seed(dice);
    // The flag falls even if the dice decide against the first key.
    if (std::exchange(m_isNew, false) && random(2))
        pressFirstKey();
    else
        follow(habits);
    answerBoxes();
    return m_fault;
}
