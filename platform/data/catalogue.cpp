#include "platform/data/catalogue.h"

#include <map>
#include <optional>

namespace {

struct Entry {
    DefinitionEntry::Make make;
    std::optional<Definition> made = {};
};

/// The entries stand in a function, as other libraries add theirs before this file's own objects exist.
std::map<QString, Entry>& entries() {
    static std::map<QString, Entry> all;
    return all;
}

} // namespace

DefinitionEntry::DefinitionEntry(const char* className, Make make) {
    entries()[QString::fromUtf8(className).toLower()] = {std::move(make)};
}

const Definition* findDefinition(const QString& className) {
    const auto found = entries().find(className.trimmed().toLower());
    if (found == entries().end()) return nullptr;
    Entry& entry = found->second;
    if (!entry.made) {
        Definition made = entry.make();
        complete(made);
        entry.made = std::move(made);
    }
    return &*entry.made;
}
