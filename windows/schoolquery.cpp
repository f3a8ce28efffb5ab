#include "platform/ui/queryline.h"
#include "windows/schoollistwindow.h"

/// Switches the query mode. While it is on, a blank line takes conditions in place of the schools; switching
/// it off lists the schools that fit. Choosing another block or village ends it, too.
void SchoolListWindow::ue_querymode() {
    if (!dw_schlst->acceptText() || dw_schlst->definition().columns.empty()) return;
    const bool isOn = dw_schlst->definition().table.isEmpty(); // the line of conditions writes nothing
    if (isOn) {
        const Values typed = typedConditions(*dw_schlst);
        showSchools(m_queriedPlace, m_queriedList);
        showOnly(queryFilter(*dw_schlst, typed));
        return;
    }
    if (!save()) return;
    m_queriedPlace = dw_schlst->argument("Place").text();
    m_queriedList = dw_schlst->definitionName();
    dw_schlst->setDefinition(queryLine(*dw_schlst));
    dw_schlst->insertRow();
    allowCommands(false);
    dw_schlst->setFocus();
}
