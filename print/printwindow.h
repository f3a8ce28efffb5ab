#pragma once

#include "platform/ui/controls.h"
#include "platform/ui/dataview.h"
#include "platform/ui/window.h"
#include "print/printedpages.h"

class QBoxLayout;
class FormRun;

/// What both print windows have in common: the clerk chooses schools, place by place, and prints pages of the
/// form for all of them in one run.
class PrintWindow : public Window {
    Q_OBJECT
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
    /// Black while the box is ticked, else red, from the first click on.
    void colourByTick(CheckBox* box);
    /// A button that needs chosen schools.
    Button* addPrintButton(const char* name, const QString& text, std::function<void()> script);

    /// Asks, then previews and prints these pages of the form for each chosen school.
    void printPages(const QList<const PrintedPage*>& pages);
    virtual bool isOlder() const { return false; }

    DropDownList *const ddlb_year,
        *const ddlb_level, *const ddlb_blk, *const ddlb_classes, *const ddlb_lang, *const ddlb_mgt,
                                                                                       *const ddlb_cat;
    CheckBox *const cbx_printyn, *const cbx_preview;
    Label *const st_6aa, *const st_mess;
    DataView* const dw_1;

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
    QString runPages(const QList<const PrintedPage*>& pages);
    QString preview(const FormRun& run, const QString& code, const QString& name);

    QString tyear;        ///< of the schools and of their forms
    int ilevel = 0;       ///< schools are chosen by 1 block, 2 cluster, 3 village
    QString tcode;        ///< of that place
    Value istmgt, istcat; ///< null: all managements, all categories
    int itclasses = 0;    ///< 1: up to class 8, 2: 10, 3: 12
    int iilang = 0;       ///< 4 Hindi, 19 English

    ListBox *const lb_schlist, *const lb_schlistready;
    Button *const cb_move, *const cb_moveall, *const cb_remove, *const cb_removeall, *const cb_filter,
                                                                                         *const cb_setup,
                                                                                             *const cb_close;
    LineEdit* const sle_schcd;
    Label *const st_7, *const st_5, *const st_totsch;
    std::vector<Button*> m_printButtons;
};
