#pragma once
#include "Table.h"

// The six places of a hero's equipment. His slot is one below the id.
struct itempartConfig {
    int id = 0;
    TextGroup name;

    static Columns columns() { return {{"id", &itempartConfig::id}, {"name", &itempartConfig::name}}; }
};
using itempartConfigMgr = Table<int, itempartConfig, "itempart">;
