#pragma once

#include "platform/ui/window.h"

class QHBoxLayout;

/// What About and the memory window share: the way to the development team, whom to contact, a box of facts.
class InformationWindow : public Window {
    Q_OBJECT
protected:
    struct Fact {
        const char *captionName, *caption, *valueName;
    };
    InformationWindow(const QString& factsTitle, const std::vector<Fact>& facts, Qt::Alignment side);
    void fill(const char* valueName, const QString& value);

    QHBoxLayout* m_buttons;
};
