#pragma once
#include "Table.h"

// What heroes are called. A hero keeps the id of his row, so that his name follows the language.
struct nameConfig {
    static constexpr int Visitor = 999;  // always the last row

    int id = 0;
    TextGroup surname;
    TextGroup maleName;
    TextGroup femaleName;

    static Columns columns() {
        return {{"id", &nameConfig::id},
                {"surname", &nameConfig::surname},
                {"maleName", &nameConfig::maleName},
                {"femaleName", &nameConfig::femaleName}};
    }
};
using nameConfigMgr = Table<int, nameConfig, "name">;
