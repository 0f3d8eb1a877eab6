/*
 * Lists keys that a save slot uses, and finds the heroes recorded in it. Both lists are built at
 * the first call and stay as they are, shop rows included. A hero's key is a fixed word with his
 * id behind it: HeroKey writes it, IsHeroKey recognises it, and HeroesIn uses that test to read
 * the ids back.
 */
#include "SlotKeys.h"

#include <algorithm>

#include "Store.h"
#include "UserData.h"
#include "tokenshopConfig.h"

const Keys& OtherKeys() {
    static const Keys keys{SlotKey::HeroPlaces, SlotKey::GrantedPlaces, SlotKey::MoreGrantedPlaces, SlotKey::LastLand,
                           SlotKey::GalasHeld, SlotKey::GalaVisitors, SlotKey::AchievementsCounted,
                           SlotKey::VersionShared, SlotKey::LastRecipe, SlotKey::HelpSeen,
                           // Older games have left these.
                           "ad1", "ad2", "ad3", "ad4", "sign"};
    return keys;
}

const std::vector<SlotNumber>& SlotNumbers() {
    static const std::vector<SlotNumber> numbers = [] {
        std::vector<SlotNumber> found{{SlotKey::Founded, -1, true},
                                      {SlotKey::StorySeen},
                                      {SlotKey::TimedCard, -1, true},
                                      {SlotKey::LastingCard, -1, true}};
        constexpr int vault = 33001;
        for (const tokenshopConfig& row : tokenshopConfigMgr::Instance())
            if (row.buyLimit == 1 || row.firstBuyBonus == 1 || row.id == vault)
                found.push_back({SlotKey::Bought(row.id)});
        found.push_back({SlotKey::Bought(0)});
        for (int chapter = 0; chapter < 12; ++chapter) found.push_back({SlotKey::Chapter(chapter)});
        for (const char* platform : {"1", "23", "10"}) found.push_back({std::string("SharePlatType") + platform});
        // For these three a missing value reads as 0, not as the -1 of the others.
        for (const char* time : {SlotKey::Unlived, SlotKey::PlayedSince, SlotKey::LivedUntil})
            found.push_back({time, 0});
        return found;
    }();
    return numbers;
}

static constexpr std::string_view kHero = "hero";

std::string HeroKey(int id) {
    return std::string(kHero) + std::to_string(id);
}

bool IsHeroKey(std::string_view key) {
    // "hero12" passes, "hero" and "heroes" don't. The size test is needed because an empty rest
    // contains no wrong character either.
    return key.starts_with(kHero) && key.size() > kHero.size() &&
           key.find_first_not_of("0123456789", kHero.size()) == key.npos;
}

std::vector<int> HeroesIn(int slot) {
    const std::string start = Helper::MakeSlotKey(kHero.data(), slot);
    std::vector<int> ids;
    for (const std::string& key : Store::Keys(start))
        if (IsHeroKey(key.substr(start.size() - kHero.size()))) ids.push_back(std::atoi(&key[start.size()]));
    std::ranges::sort(ids);
    return ids;
}
