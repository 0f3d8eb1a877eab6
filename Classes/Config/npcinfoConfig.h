#pragma once
#include <set>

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

class npcinfoConfigMgr : public Table<int, npcinfoConfig, "npcinfo"> {
public:
    static npcinfoConfigMgr& Instance() {
        static npcinfoConfigMgr table;
        return table;
    }

    // Screens that show a keeper ask here: the arrows of the story page lead to the keepers met since the start.
    const npcinfoConfig& Meet(int npc) {
        mMet.insert(npc);
        return (*this)[npc];
    }
    const std::set<int>& Met() const { return mMet; }

private:
    std::set<int> mMet;
};
