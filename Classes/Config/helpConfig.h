#pragma once
#include "Table.h"

// The help pages: a group for each building type, -99 for the introduction and 99 for the contact line. "#" as a title
// or a content stands for no text.
struct helpConfig {
    int group = 0;
    int index = 0;
    TextGroup title;
    TextGroup content;

    static Columns columns() {
        return {{"group", &helpConfig::group},
                {"index", &helpConfig::index},
                {"title", &helpConfig::title},
                {"content", &helpConfig::content}};
    }
};
using helpConfigMgr = Table2<helpConfig, "help">;
