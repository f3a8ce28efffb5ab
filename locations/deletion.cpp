#include "locations/deletion.h"

#include "app/globals.h"
#include "platform/system/text.h"
#include "platform/ui/dialogs.h"
#include "schema/deleterows.h"

static bool mayDeleteSchool(const QString& title, const QString& name, int years) {
    if (years < 2) return agrees(title, "Are you sure to delete " + name + " for academic year " + gyear);
    return agrees(title, "Data related with school " + quoted(name) + " exist in the data tables for " +
                             QString::number(years) +
                             " years. Are you sure to delete the selected school.") &&
           agrees(
               "V E M U 2 0 0 1 - Delete school data",
               "This will delete the data of the selected school for all the years. Are you sure to delete.");
}

static bool mayDetach(const LocationKind& kind, const QString& title, const QString& name, int schools) {
    if (schools == 0) return agrees(title, "Are you sure to delete " + name);
    return agrees(title, "Data related with " + kind.title + ' ' + quoted(name) +
                             " exist in the data tables for " + QString::number(schools) +
                             " schools.\r\t\tAre you sure to delete the selected " + kind.title + '.') &&
           agrees("V E M U 2 0 0 1 - Delete " + kind.title,
                  "This will detach the schools from the selected " + kind.asked + " for year " + gyear +
                      ". Are you sure to delete?");
}

bool mayDelete(const LocationKind& kind, const QString& code, const QString& name) {
    const QString title = kind.title + " initialization";
    const int uses = kind.holds == Holds::Habitation ? 0 : countUses(kind.holds, code);
    if (uses < 0) {
        messageBox(title, tran_orcl.SQLErrText);
        return false;
    }
    if (kind.holds == Holds::School) return mayDeleteSchool(title, name, uses);
    if (!kind.isInHierarchy()) return mayDetach(kind, title, name, uses);
    if (uses == 0) return agrees(title, "Are you sure to delete " + kind.asked + ": '" + name + "'?");
    messageBox(title, kind.inUse.arg(QString::number(uses), kind.dependants) + quoted(name) +
                          ".\r\rPlease delete the existing " + kind.dependants + '.');
    return false;
}
