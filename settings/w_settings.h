#pragma once

#include "platform/ui/controls.h"
#include "platform/ui/window.h"

class QBoxLayout;

/// What the state wants of data entry and printing. Every way of closing stores it.
class w_settings : public Window {
    Q_OBJECT
public:
    w_settings();

private slots:
    void open();
    bool closequery();

private:
    enum Group { General, StateDefined, Secondary };
    /// A check box and the setting that it stands for: "0" is on, anything else off.
    struct Switch {
        CheckBox* box;
        QString name;
        LineEdit* line; ///< shows the setting as it will be stored; may be missing
        Group group;
    };

    QLayout* headLine();
    QWidget* secondaryGroup();
    QLayout* colourLine();
    CheckBox* addSwitch(QBoxLayout* layout, const char* box, const char* caption, const char* name,
                        const char* line = nullptr, Group group = General);
    static void showLine(const Switch& each);
    void enableStateDefined();
    void enableSecondary();
    void showColour();
    QColor typedColour() const;

    std::vector<Switch> m_switches;
    CheckBox *cbx_statedw, *cbx_tarvo, *cbx_statecolor;
    MaskedEdit *em_r, *em_g, *em_b;
    Label* st_color;
    DropDownList* ddlb_entryupto;
};
