#pragma once

#include "platform/ui/controls.h"
#include "platform/ui/window.h"

class DataView;
class QBoxLayout;

/// The settings for what the state wants of data entry and printing. Every way of closing the window stores
/// them.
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

    /// The captions of the entry form in the regional language; nothing in the window shows them.
    void addCaptions(QBoxLayout* layout);
    void sectionChosen();
    /// Asks whether to save typed captions; false when they should have been saved and couldn't be.
    bool settleCaptions();
    bool saveCaptions();

    std::vector<Switch> m_switches;
    CheckBox *cbx_statedw, *cbx_tarvo, *cbx_statecolor;
    MaskedEdit *em_r, *em_g, *em_b;
    Label* st_color;
    DropDownList *ddlb_entryupto, *ddlb_items;
    DataView* dw_varlist;
    bool data_modified = false; ///< captions have been typed that nobody was asked about
};
