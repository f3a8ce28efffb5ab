#pragma once

#include "platform/data/definition.h"

/// Definitions found by class name in any letter case. Each library enters its own:
///
///     static const DefinitionEntry dw_block("dw_block", [] { Definition d; ...; return d; });
///
/// The function runs once, at first use.
class DefinitionEntry {
public:
    using Make = std::function<Definition()>;
    DefinitionEntry(const char* className, Make make);
};

/// Finds a definition; null when nothing has that name.
const Definition* findDefinition(const QString& className);
