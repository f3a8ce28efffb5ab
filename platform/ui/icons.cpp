#include "platform/ui/icons.h"

#include <QFile>
#include <QHash>

namespace {

const QHash<QString, QString> stockNames = {
    {"ArrangeIcons!", "habitation"},
    {"Custom001!", "modify"},
    {"Custom007!", "export"},
    {"Custom008!", "save"},
    {"Custom009!", "delete"},
    {"Custom035!", "next"},
    {"Custom036!", "previous"},
    {"Custom038!", "add"},
    {"Custom068!", "printersetup"},
    {"Custom070!", "school"},
    {"Database!", "mapping"},
    {"Debug!", "neverenrolled"},
    {"DosEdit5!", "schooldata"},
    {"EditDataGrid!", "preview"},
    {"EnglishEdit!", "year"},
    {"Environment!", "villagedata"},
    {"Exit!", "exit"},
    {"Globals!", "district"},
    {"Help!", "help"},
    {"NewspaperColumns!", "sort"},
    {"NotFound!", "inconsistency"},
    {"Picture!", "population"},
    {"PictureListBox!", "panchayat"},
    {"Preferences!", "options"},
    {"Print!", "print"},
    {"Quarry!", "export"},
    {"Query!", "filter"},
    {"Query5!", "generate"},
    {"Run!", "dropout"},
    {"Save!", "save"},
    {"Search!", "zoom"},
    {"StaticText2!", "fonts"},
    {"Structure!", "variables"},
    {"Tile!", "mergeblocks"},
    {"UserObject!", "village"},
    {"VCRFirst!", "first"},
    {"VCRLast!", "last"},
    {"VCRNext!", "nextpage"},
    {"VCRPrior!", "previouspage"},
    {"Window!", "block"},
};

} // namespace

QIcon findIcon(const QString& picture) {
    const QString file = VEMU_RESOURCES "/icons/" + stockNames.value(picture, picture) + ".svg";
    return QFile::exists(file) ? QIcon(file) : QIcon();
}
