#pragma once
#include "Table.h"

// The town's star classes: what the step up to each of them asks for, and what the town gains. The id is one above the
// class level: row 1 is a town without stars, row 8 the seven star town.
struct townclassConfig {
    enum class BonusKind { None, CoinCap = 2, Heroes = 3, OfflinePercent = 5 };  // nothing reads 1 and 4
    struct Bonus {
        BonusKind kind = BonusKind::None;
        int amount = 0;
    };

    int id = 0;
    TextGroup name;
    TextGroup desc;
    int upgradeCoins = 0;
    std::array<int, 6> quests{};  // all must be met; 0 is an empty line of the screen
    std::array<Bonus, 5> bonuses{};

    static Columns columns() {
        return {{"id", &townclassConfig::id},
                {"name", &townclassConfig::name},
                {"desc", &townclassConfig::desc},
                {"upgradeCoins", &townclassConfig::upgradeCoins},
                {"quest", &townclassConfig::quests, Ref{"townquest.id"}},
                {"bonus", &townclassConfig::bonuses, {{"Kind", &Bonus::kind}, {"Amount", &Bonus::amount}}}};
    }
};
using townclassConfigMgr = Table<int, townclassConfig, "townclass">;
