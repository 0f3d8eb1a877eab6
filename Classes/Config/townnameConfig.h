#pragma once
#include "Table.h"

// Names for a new town. A town that bears one of them changes its name with the language.
struct townnameConfig {
    int id = 0;
    TextGroup name;

    static Columns columns() { return {{"id", &townnameConfig::id}, {"name", &townnameConfig::name}}; }
};
using townnameConfigMgr = Table<int, townnameConfig, "townname">;
