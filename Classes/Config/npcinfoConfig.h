#pragma once
#include "Table.h"

// Who keeps a building: the words on the name tag, the panel of bonuses and the page of stories.
struct npcinfoConfig {
    int id = 0;  // also of the portrait
    TextGroup name;
    TextGroup bonusText;  // above the list of bonuses
    TextGroup pageText1;  // the story page: two texts around the line that tells the level, with a %d for it
    TextGroup levelText;
    TextGroup pageText2;

    static Columns columns() {
        return {{"id", &npcinfoConfig::id},
                {"name", &npcinfoConfig::name},
                {"bonusText", &npcinfoConfig::bonusText},
                {"pageText1", &npcinfoConfig::pageText1},
                {"levelText", &npcinfoConfig::levelText},
                {"pageText2", &npcinfoConfig::pageText2}};
    }
};

using npcinfoConfigMgr = Table<int, npcinfoConfig, "npcinfo">;
