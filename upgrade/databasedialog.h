#pragma once

#include "platform/ui/controls.h"
#include "platform/ui/dataview.h"
#include "platform/ui/window.h"
#include "upgrade/stages.h"

#include <QBoxLayout>

/// A dialog that works on all tables of the database: what to do, one button that does it once, and a report.
/// The number with which it is opened chooses the work: 1 create, 2 drop, 3 populate, 4 upgrade.
class DatabaseDialog : public Window {
    Q_OBJECT
protected:
    /// `events`: what each of these numbers triggers, from 0 on. An empty one does nothing.
    DatabaseDialog(const QString& build, const QStringList& events);
    void addStages(QBoxLayout* layout, const char* box, const QString& caption, const char* list,
                   const QString& all, const QList<Stage>& stages);

    DatabaseJob job();
    /// Runs the chosen stage, or all of them after the question. Nothing while populating isn't ticked.
    void populate(const QString& question = {});
    /// Runs a step of the work, unless a step before has found the database locked.
    void run(const std::function<bool(const DatabaseJob&)>& step);
    void done(const QString& title, const QString& text); ///< shows a box; after errors it says so

    QHBoxLayout* m_head;    ///< build and title
    QHBoxLayout* m_choices; ///< what can be chosen, above the report
    QString title_text;
    int mnu_type = 0;
    CheckBox* m_populates = nullptr;
    DropDownList* m_stages = nullptr;
    Label* st_mess;
    Button* cb_create;
    bool m_cancelled = false; ///< the chosen work asked once more, and the user said No

protected slots:
    virtual void open();

private:
    QLayout* report();
    QLayout* foot();
    void act();
    void offerStages();
    void refuse(const QString& table, const QString& row, const QString& why);
    void count(const char* counter, qint64 more);

    const QStringList m_events;
    QString m_all;
    QList<Stage> m_stageWork;
    ListBox* lb_msg;
    DataView* dw_error;
    Button* cb_close;
    bool m_whole = true, m_locked = false;
    bool m_unpopulated = false; ///< the user has left populating out, which the closing texts tell
    double m_seconds = 0;       ///< how long the work has taken
};
