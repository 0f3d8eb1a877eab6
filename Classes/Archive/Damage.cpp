#include "Damage.h"

#include <algorithm>
#include <set>

#include "Hero.h"
#include "Messages.h"
#include "SaveSlots.h"
#include "Sections.h"
#include "SlotKeys.h"
#include "Store.h"
#include "UserData.h"

namespace {

struct Topic {
    std::span<const Section> (*sections)();
    int name;
};
constexpr Topic kTopics[] = {
    {BaseSections, 3072},      {BuildingSections, 3073},   {GoodsSections, 3074},
    {MarketSections, 3075},    {ProductionSections, 3076}, {PeopleSections, 3077},
    {TownsfolkSections, 3078}, {MissionSections, 3079},    {ChronicleSections, 3080},
};
constexpr int kHeroes = 3081, kSomeHeroes = 3841, kPurchases = 3082;
constexpr int kUnknown = 0;  // nobody has this id: it stands for those whose names are lost together with their list

// Everything that a slot may hold, without its heroes.
const std::vector<std::string>& KeysOfASlot() {
    static const std::vector<std::string> all = [] {
        std::vector<std::string> keys{SlotKey::Heroes, SlotKey::Fights};
        for (const Section& section : Sections()) keys.push_back(section.key);
        keys.insert(keys.end(), OtherKeys().begin(), OtherKeys().end());
        for (const SlotNumber& number : SlotNumbers()) keys.push_back(number.key);
        return keys;
    }();
    return all;
}

// The disk may have lost even the name of what every town has.
bool IsMissing(const char* key, int slot) {
    return Helper::GetStringData(key, slot).empty() && !IsSlotEmpty(slot);
}

std::set<std::string> LostIn(int slot) {
    std::set<std::string> lost;
    if (const std::vector<std::string> all = Store::LostKeys(); !all.empty()) {
        std::vector<std::string> keys = KeysOfASlot();
        for (const int id : HeroesIn(slot)) keys.push_back(HeroKey(id));
        for (const std::string& key : keys)
            if (std::ranges::binary_search(all, Helper::MakeSlotKey(key.c_str(), slot))) lost.insert(key);
    }
    if (!lost.contains(SlotKey::Heroes) && !HeroesIn(slot).empty() && IsMissing(SlotKey::Heroes, slot))
        lost.insert(SlotKey::Heroes);
    return lost;
}

bool IsSound(const std::string& key, const std::string& text) {
    if (text.empty()) return true;
    try {
        const Json root = ParseSection(text);
        if (key == SlotKey::Heroes)
            ReadIds(root);
        else if (IsHeroKey(key))
            Hero(0).Load(root);
        else
            return DataManager::CanLoad(key, text);
        return true;
    } catch (const JsonError&) {
        return false;
    }
}

// All that a saved town has: its sections, and those whom it lists.
std::vector<std::string> KeysOfATown(int slot) {
    std::vector<std::string> keys;
    for (const Section& section : Sections()) keys.push_back(section.key);
    try {
        for (const int id : ReadIds(ParseSection(Helper::GetStringData(SlotKey::Heroes, slot))))
            keys.push_back(HeroKey(id));
    } catch (const std::runtime_error&) {  // damaged too
        keys.push_back(HeroKey(kUnknown));
    }
    return keys;
}

// Of some values a damaged file has lost even the names. They get a text that can't be read. That is a guess: a town
// that an older game has saved never had all of them.
void MarkWhatIsMissing() {
    const std::vector<std::string> all = Store::Keys("");
    const Store::Batch batch(Store::Batch::Remember);
    for (const int slot : {0, 1, 2}) {
        if (IsSlotEmpty(slot)) continue;
        for (const std::string& name : KeysOfATown(slot))
            if (const std::string key = Helper::MakeSlotKey(name.c_str(), slot); !std::ranges::binary_search(all, key))
                Store::SetText(key, "{");
    }
}

}  // namespace

Damage DamageOf(int slot) {
    std::set<std::string> damaged = LostIn(slot);
    const auto check = [&](const std::string& key) {
        if (!damaged.contains(key) && !IsSound(key, Helper::GetStringData(key.c_str(), slot))) damaged.insert(key);
    };
    if (!damaged.contains(SlotKey::Base) && IsMissing(SlotKey::Base, slot)) damaged.insert(SlotKey::Base);
    check(SlotKey::Heroes);
    for (const Section& section : Sections()) check(section.key);
    for (const int id : HeroesIn(slot)) check(HeroKey(id));

    Damage damage{{damaged.begin(), damaged.end()}, {}};
    const auto miss = [&](bool isLost, const std::string& what) {
        if (isLost) damage.missing.push_back(what);
    };
    for (const Topic& topic : kTopics)
        miss(std::ranges::count_if(topic.sections(),
                                   [&](const Section& section) { return damaged.erase(section.key) > 0; }) > 0,
             Helper::TextFromCode(topic.name));
    const bool isUnknownHowMany = damaged.contains(HeroKey(kUnknown));
    const std::size_t heroes = std::erase_if(damaged, IsHeroKey);
    miss(heroes > 0, isUnknownHowMany ? Helper::TextFromCode(kSomeHeroes) : Helper::TextFromCode(kHeroes, heroes));
    for (const char* found : {SlotKey::Heroes, SlotKey::Fights, SlotKey::Founded})
        damaged.erase(found);  // what follows from the rest
    miss(!damaged.empty(), Helper::TextFromCode(kPurchases));
    return damage;
}

bool HasLostValues(int slot) {
    return !LostIn(slot).empty();
}

bool HasLostItsPurse(int slot) {
    return IsMissing(SlotKey::Base, slot);
}

void GiveUp(const Damage& damage) {
    for (const std::string& key : damage.keys) UserData::deleteValueForKey(key.c_str());
    // A town that has lost its purse begins with that of a new one.
    if (UserData::GetStringValue(SlotKey::Base, "", true).empty())
        UserData::deleteValueForKey(SlotKey::Founded);
    else
        UserData::SetIntValue(SlotKey::Founded, 1);
    if (std::ranges::find(damage.keys, SlotKey::Heroes) == damage.keys.end()) return;
    UserData::SetStringValue(SlotKey::Heroes, Flat("v2", HeroesIn(UserData::ArchiveIndex())), true);
}

bool ForgetLostSettings() {
    if (!Store::KnowsLostKeys()) MarkWhatIsMissing();
    std::set<std::string> ofTowns;
    for (const int slot : {0, 1, 2})
        for (const std::string& key : LostIn(slot)) ofTowns.insert(Helper::MakeSlotKey(key.c_str(), slot));
    bool purpleDiamonds = false;
    for (const std::string& key : Store::LostKeys()) {
        if (ofTowns.contains(key)) continue;
        Store::Remove(key);
        purpleDiamonds |= key == "fc";
    }
    return purpleDiamonds;
}
