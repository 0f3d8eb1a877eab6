#pragma once
#include "Table.h"

// The star signs, by the month of birth.
struct starConfig {
    int id = 0;
    TextGroup name;

    static Columns columns() { return {{"id", &starConfig::id}, {"name", &starConfig::name}}; }
};
using starConfigMgr = Table<int, starConfig, "star">;
