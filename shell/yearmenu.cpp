#include "shell/yearmenu.h"

#include "current/globals.h"
#include "platform/ui/menu.h"

#include <QStringList>

namespace {

const char* const locationItems =
    "m_statedistrict m_block m_village m_school m_cluster m_habitation m_panchayat";
const char* const entryItems = "m_schooldata m_populationdata m_datainconsistency m_supplementaryvariables";
const char* const formatItems =
    "m_entities m_schoolparticulars m_schoolcategory m_schoolmanagement m_mediumofinstruction "
    "m_buildingequipment m_buildingstatus m_boundarywall m_drinkingwater "
    "m_teachers m_caste m_category m_qualification m_academic m_professional m_classestaught "
    "m_subjectstaught "
    "m_optionalentities m_educationalblocks m_assemblyconstituency m_municipality m_city "
    "m_dropoutinfo m_neverenrolledchildren";

} // namespace

void switchMenuByYear(const QString& year) {
    Menu* menu = findMenu("m_vemu2");
    if (!menu) return;
    const auto enable = [menu](const QString& items, bool enabled) {
        for (const QString& item : items.split(' ')) menu->setEnabled(item, enabled);
    };

    QString newest;
    tran_orcl.selectInto("select max(ac_year) from vemu2k_master", {}, newest);
    enable(locationItems, year >= newest);

    int schools = 0;
    tran_orcl.selectInto("select count(schcode) from vemu2k_school where inityear <= ?", {year}, schools);
    enable(entryItems, schools > 0);

    enable(formatItems, newdcf);
}
