#pragma once

#include "dcf/classrange.h"
#include "dcf/sections.h"
#include "windows/schoollistwindow.h"

class QBoxLayout;

/// The entry form: the DCF of one school, a section at a time. Next, Previous and jumps are the same step,
/// and every save goes the same road. What stands beside single sections is in sectioncontrols.h. Opened
/// without a school, the window lists the schools first.
class w_master : public SchoolListWindow {
    Q_OBJECT
public:
    w_master() : w_master(Frame) { addMenu(); }

    DataView* const dw_master; ///< the section shown
    const School& school() const { return m_school; }
    const Format& format() const { return *m_format; }
    /// Number of the section shown; 0: none yet
    int opt_no() const { return m_section ? m_section->number : 0; }
    /// Whether the section shown stores in this table, whatever its number is in the year's format
    bool writes(const char* table) const { return dw_master->definition().table == table; }
    /// Arguments of the section's form: school, year, and more
    const Values& arguments() const { return m_arguments; }
    QStringList isdw_array; ///< data windows of the pages of 2001

    /// Stores what was typed in the section, together with the work `alongside`, which is done even if
    /// nothing was typed. False: nothing is stored, or the school is no longer the one that the form has
    /// shown. The user has been told why, in a box with this title.
    bool saveSection(const std::function<bool()>& alongside = {}, QString title = refusalTitle);
    /// Runs `work` on the database and marks the school as to be checked again: all of it is committed, or
    /// nothing is, and the user has been told why. `work` finds the school as it is now, and may change the
    /// `title` to that of the step that it is at. `deleted`: the row of a teacher whom it deletes.
    bool change(const std::function<bool()>& work, const QString& title = refusalTitle, int deleted = 0);

    /// Shows a section, after the one before has been saved. `more`: what its form is retrieved with beside
    /// school and year.
    void showSection(int number, const Values& more = {}) { showSection(*m_format->find(number), more); }
    virtual void showSection(const Section& section, const Values& more = {});
    /// Reads the school and the rows of the section again, for work that others have done on them.
    void readAgain();

    /// Adds a control over the form. It is hidden until a section names it.
    template <class T> T* addControl(const char* name, const QString& text = {}) {
        T* control = add<T>(name, text);
        placeControl(control);
        return control;
    }
    /// Runs `script` each time a section has been shown or read again, for controls that depend on it.
    void whenRead(std::function<void()> script) { m_whenRead.push_back(std::move(script)); }

protected:
    /// Titles of boxes: of questions and faults, of a section that can't be stored, and of sums that can't be
    /// written for the only medium
    static constexpr const char *dataTitle = "V E M U 2 0 0 9 - School data",
                                *refusalTitle = "Error in saving data",
                                *singleMediumTitle = "Single Medium School";

    explicit w_master(Kind kind); ///< without a menu
    /// Goes to another school. False: the school has no form, and the user has been told.
    virtual bool takeSchool(const QString& code, const QString& name);
    virtual void leaveClasses(bool forwards);
    void step(int from, int direction);

    void ue_postopen() override;
    void allowCommands(bool allowed) override;
    void showBlock() override;

    School m_school;
    const Format* m_format = &presentFormat;

protected slots:
    void ue_previous();

private slots:
    void open();
    bool closequery();
    void close_();

    void ue_next();
    void ue_setoptno(); ///< to the section behind `dcf_itemno`
    void ue_save();

    void ue_sort() { dw_master->sort(); }
    void ue_filter();
    void ue_print() { dw_master->print(); }
    void ue_preview();
    void ue_zoom(int percent);
    void ue_saveas() { dw_master->saveAs(); }

private:
    void addMenu();
    void allow(const char* command, bool allowed); ///< enables or disables a command of the menu
    void placeControl(QWidget* control);
    void showPreviewMark();
    void showLastYear();

    // From section to section (sectionsteps.cpp).
    void allowJumps();
    bool readParticulars();
    void readRows(QString fault = {}, const char* title = dataTitle);
    void wf_set_dwcol_attributes();
    void setColour();

    // What is typed (fieldchecks.cpp).
    int itemChanged(int row, const QString& column, const QString& text);
    bool refuses(int row, const QString& column, const QString& text);
    bool replaceClass(int row, const QString& column, When when, const Value& category, const Value& value);
    void takeBackClasses(int row, const QString& typed = {});
    void itemEntered(int row, const QString& column);

    // Storing it (savesection.cpp).
    bool storeSection();
    bool areTeachersRight();
    void followNewNames(int deleted);
    bool isSameSchool() const;
    bool isAsShown();
    /// Tells why `tran_orcl` has refused something. What others have changed is read again; else the cursor
    /// goes to the refused field. Always false.
    bool showRefusal(const QString& title = refusalTitle);

    // The list of schools (schoollistmode.cpp).
    bool showsList() const { return !m_list->isHidden(); } ///< in place of a section
    /// Whether the window was opened without a school, and goes from one to the next.
    bool listsSchools() const { return !m_listButtons->isHidden(); }
    void layOutList(QBoxLayout* layout);
    void showList();
    void returnToList(int direction);
    bool enterSchool();
    void switchTo(QWidget* shown);
    void nameNext();
    void importRows();

    const Section* m_section = nullptr;
    Values m_arguments;
    UpdateFault m_fault;             ///< where the section couldn't be stored, until the user is told
    QString m_refused;               ///< the last typed text, if it was refused
    QMap<QString, Value> m_replaced; ///< what this has changed: columns with their former values
    QWidget *m_list, *m_listButtons;
    QBoxLayout* m_bar;
    std::vector<QWidget*> m_controls; ///< in m_bar
    std::vector<std::function<void()>> m_whenRead;
};
