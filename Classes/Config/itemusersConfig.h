#pragma once
#include "Table.h"

// Who a piece of equipment is made for.
struct itemusersConfig {
    int id = 0;
    IntList classList;  // hero classes; 99: all of them
    TextGroup name;

    static Columns columns() {
        return {
            {"id", &itemusersConfig::id}, {"classList", &itemusersConfig::classList}, {"name", &itemusersConfig::name}};
    }
};
using itemusersConfigMgr = Table<int, itemusersConfig, "itemusers">;
