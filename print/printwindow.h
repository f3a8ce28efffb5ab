#pragma once

#include "platform/ui/controls.h"
#include "platform/ui/dataview.h"
#include "platform/ui/window.h"
#include "print/pagestyle.h"
#include "print/printedpages.h"

#include <optional>

class QBoxLayout;
class FormRun;
class PrintRun;

/// What both print windows have in common: the clerk chooses schools, place by place, and prints pages of the
/// form for all of them in one run.
class PrintWindow : public Window {
    Q_OBJECT
public:
    /// The form of the page that the last run came to; before the first run page A.
    Definition lastPage() const;

protected:
    struct Texts {
        QStringList classes; ///< the ranges, each after its number
        QString selected, preview, build;
    };
    explicit PrintWindow(const Texts& texts);

    void fillChoices();                        ///< years, managements, categories
    void choose(DropDownList* list, int item); ///< as if the user had chosen it
    void addChoice(QBoxLayout* line, const char* label, const QString& text, DropDownList* list,
                   int stretch = 0);
    QLayout* laySchools(); ///< both lists with what belongs to them
    /// From the first click on the box is black while it is ticked, else red.
    void colourByTick(CheckBox* box);
    /// Adds a button that is enabled as soon as schools are chosen.
    Button* addPrintButton(const char* name, const QString& text, std::function<void()> script);

    /// Asks, then previews and prints these pages of the form for each chosen school.
    void printPages(const QList<const PrintedPage*>& pages);
    virtual bool isOlder() const { return false; }

    // In the order of the Tab key.
    DropDownList* const ddlb_year = add<DropDownList>("ddlb_year");
    DropDownList* const ddlb_level = add<DropDownList>("ddlb_level");
    DropDownList* const ddlb_blk = add<DropDownList>("ddlb_blk");
    DropDownList* const ddlb_classes = add<DropDownList>("ddlb_classes");
    DropDownList* const ddlb_lang = add<DropDownList>("ddlb_lang");
    DropDownList* const ddlb_mgt = add<DropDownList>("ddlb_mgt");
    CheckBox* const cbx_printyn = add<CheckBox>("cbx_printyn", "Print to Printer");
    DropDownList* const ddlb_cat = add<DropDownList>("ddlb_cat");
    CheckBox* const cbx_preview = add<CheckBox>("cbx_preview");
    ListBox* const lb_schlist = add<ListBox>("lb_schlist");
    Button* const cb_move = add<Button>("cb_move", "Move =>");
    Button* const cb_moveall = add<Button>("cb_moveall", "Move All =>");
    Button* const cb_remove = add<Button>("cb_remove", "<=&Remove");
    Button* const cb_removeall = add<Button>("cb_removeall", "Remove A&ll");
    Button* const cb_filter = add<Button>("cb_filter", "Search");
    LineEdit* const sle_schcd = add<LineEdit>("sle_schcd");
    ListBox* const lb_schlistready = add<ListBox>("lb_schlistready");
    Button* const cb_setup = add<Button>("cb_setup", "Printer Setup");
    Button* const cb_close = add<Button>("cb_close", "E&xit"); ///< the last one, behind those of the window

    Label* const st_7 = add<Label>("st_7", "Total Schools :");
    Label* const st_5 = add<Label>("st_5");
    Label* const st_totsch = add<Label>("st_totsch", "");
    Label* const st_6aa = add<Label>("st_6aa");
    Label* const st_mess = add<Label>("st_mess", "");
    DataView* const dw_1 = add<DataView>("dw_1");

protected slots:
    void open();

private:
    void attachChoices();
    void attachReadyList();
    void listPlaces();
    void listSchools();
    void makeReady(const QString& school);
    void readyListChanged();
    PageChoice pageChoice() const;
    PageStyle styleOf(const PageChoice& choice) const;
    QString runPages(const QList<const PrintedPage*>& pages);
    int expectedSheets(const FormRun& run) const;
    QString printSchool(const FormRun& run, PrintRun& job, const QString& code, const QString& name);
    QString preview(const FormRun& run, const QString& code, const QString& name);

    QString tyear;        ///< of the schools and of their forms
    int ilevel = 0;       ///< schools are chosen by 1 block, 2 cluster, 3 village
    QString tcode;        ///< code of the block, cluster or village chosen
    Value istmgt, istcat; ///< null: all managements, all categories
    int itclasses = 0;    ///< 1: up to class 8, 2: 10, 3: 12
    int iilang = 0;       ///< 4 Hindi, 19 English
    std::optional<Definition> m_lastPage;

    std::vector<Button*> m_printButtons;
};
