/*
 * Finds out whether a save slot is empty, sound, damaged or stored with another key, and what
 * exactly is lost in it. A value is damaged when the store reports it as lost, or when a trial
 * reading of its text fails. The keys found in this way are turned into words for the player, and
 * giving them up in the open slot lets the rest be loaded. After a rescue of the store's file,
 * missing values are first marked as lost, then those of no town are removed, and a message is
 * kept until it has been shown.
 */
#include "Damage.h"

#include <algorithm>
#include <filesystem>
#include <set>

#include "Hero.h"
#include "Messages.h"
#include "Platform.h"
#include "SaveSlots.h"
#include "Sections.h"
#include "SlotKeys.h"
#include "SlotSummary.h"
#include "Store.h"
#include "UserData.h"

namespace {

// One entry in the list that the player sees, however many of its sections are damaged. The name
// is the code of its text.
struct Topic {
    std::span<const Section> (*sections)();
    int name;
    std::array<std::string_view, 3> numbers{};  // which belong to it, too
};
constexpr Topic kTopics[] = {
    {BaseSections, 3072},
    {BuildingSections, 3073},
    {GoodsSections, 3074},
    {MarketSections, 3075},
    {ProductionSections, 3076},
    {PeopleSections, 3077},
    {TownsfolkSections, 3078},
    {MissionSections, 3079},
    {ChronicleSections, 3080, {SlotKey::GalasHeld, SlotKey::GalaVisitors, SlotKey::Unlived}},
};
constexpr int kHeroes = 3081, kSomeHeroes = 3841, kFights = 3890, kPurchases = 3082;
// They follow from the rest, or the town does as well without them.
constexpr const char* kNotMissed[] = {SlotKey::Heroes,      SlotKey::Founded,    SlotKey::LivedUntil,
                                      SlotKey::PlayedSince, SlotKey::HeroPlaces, SlotKey::AchievementsCounted,
                                      SlotKey::LastRecipe,  SlotKey::LastLand,   SlotKey::VersionShared};
constexpr int kUnknown = 0;  // nobody has this id: it stands for those whose names are lost together with their list

const std::string kPurpleDiamonds = "fc";                                   // which belong to no town
constexpr const char *kRescued = "rescued", *kDamagedFile = "damagedFile";  // until the player has been told

// Everything that a slot may hold, without its heroes.
const std::vector<std::string>& KeysOfASlot() {
    // Put together once, at the first call. The heroes aren't in it because they differ from slot
    // to slot; KeysIn adds them to a copy.
    static const std::vector<std::string> all = [] {
        std::vector<std::string> keys{SlotKey::Heroes, SlotKey::Fights};
        for (const Section& section : Sections()) keys.push_back(section.key);
        keys.insert(keys.end(), OtherKeys().begin(), OtherKeys().end());
        for (const SlotNumber& number : SlotNumbers()) keys.push_back(number.key);
        return keys;
    }();
    return all;
}

std::vector<std::string> KeysIn(int slot) {
    std::vector<std::string> keys = KeysOfASlot();
    for (const int id : HeroesIn(slot)) keys.push_back(HeroKey(id));
    return keys;
}

// Gives the keys without their slot, as the sections call them, although the store is asked for
// the full ones.
std::set<std::string> LostIn(int slot) {
    std::set<std::string> lost;
    // The search below needs these in sorted order. Mostly there are none, and then the list of
    // keys needn't be built.
    const std::vector<std::string> all = Store::LostKeys();
    if (all.empty()) return lost;
    for (const std::string& key : KeysIn(slot))
        if (std::ranges::binary_search(all, Helper::MakeSlotKey(key.c_str(), slot))) lost.insert(key);
    return lost;
}

// Reads the text into something that is thrown away, so no town changes. An empty text counts as
// sound here: whether a value is lost is for LostIn to tell.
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

// All that a saved town has, and those whom it lists.
std::vector<std::string> KeysOfATown(int slot) {
    // Unlike KeysIn, this takes the heroes from the saved list. So a hero who is listed but has no
    // value of his own is noticed.
    std::vector<std::string> keys{SlotKey::Founded, SlotKey::LivedUntil, SlotKey::Unlived, SlotKey::AchievementsCounted,
                                  SlotKey::Heroes,  SlotKey::Fights};
    for (const Section& section : Sections()) keys.push_back(section.key);
    try {
        for (const int id : ReadIds(ParseSection(Helper::GetStringData(SlotKey::Heroes, slot))))
            keys.push_back(HeroKey(id));
    } catch (const std::runtime_error&) {  // damaged too
        // Nobody has this key, so LoseWhatIsMissing will mark it as lost. DamageOf takes it as the
        // sign that the number of heroes isn't known.
        keys.push_back(HeroKey(kUnknown));
    }
    return keys;
}

// Where any of that is left, there was a town. What it lacks counts as lost, which is a guess: an older game may never
// have saved it.
void LoseWhatIsMissing() {
    // Fetched once for the three slots, and searched as a sorted list.
    const std::vector<std::string> all = Store::Keys("");
    for (const int slot : {0, 1, 2}) {
        std::vector<std::string> missing;
        for (const std::string& name : KeysOfATown(slot)) missing.push_back(Helper::MakeSlotKey(name.c_str(), slot));
        // Counts the keys that do exist and leaves the others in the list. With 40 expected and 30
        // found, 10 are marked as lost; with none found and no hero either, the slot never had a
        // town.
        const auto found =
            std::erase_if(missing, [&](const std::string& key) { return std::ranges::binary_search(all, key); });
        if (found == 0 && HeroesIn(slot).empty()) continue;
        for (const std::string& key : missing) Store::Lose(key);
        if (!std::ranges::binary_search(all, kPurpleDiamonds)) Store::Lose(kPurpleDiamonds);
    }
}

// They start anew. True when the purple diamonds are among them.
bool ForgetLostSettings() {
    // The three slots are gathered first, since a key may be removed only when it belongs to none
    // of them. What a town has lost must stay marked, or the slot would no longer count as
    // damaged.
    std::set<std::string> ofTowns;
    for (const int slot : {0, 1, 2})
        for (const std::string& key : LostIn(slot)) ofTowns.insert(Helper::MakeSlotKey(key.c_str(), slot));
    bool purpleDiamonds = false;
    for (const std::string& key : Store::LostKeys()) {
        if (ofTowns.contains(key)) continue;
        Store::Remove(key);
        purpleDiamonds |= key == kPurpleDiamonds;
    }
    return purpleDiamonds;
}

bool IsEmpty(int slot) {
    try {
        return Helper::GetIntData(SlotKey::Founded, slot, -1) == -1 &&
               Helper::GetStringData(SlotKey::Base, slot).empty();
    } catch (const LostValue&) {
        // A lost value shows that something was there, so the slot isn't empty.
        return false;
    }
}

// The store answers what was written, or tells that it is lost. So when not one disguised text of a town can be read,
// that isn't damage.
bool NeedsOtherKey(int slot) {
    constexpr std::size_t shortest = 5;  // "{}" may look the same with several keys
    if (IsEmpty(slot)) return false;
    const std::set<std::string> lost = LostIn(slot);
    bool isDisguised = false;
    for (const std::string& key : KeysIn(slot)) {
        if (lost.contains(key)) continue;
        const std::string stored = Store::GetText(Helper::MakeSlotKey(key.c_str(), slot));
        // A text that begins with a brace isn't disguised and tells nothing about the key; nor
        // does one of fewer than five characters.
        if (stored.size() < shortest || stored.starts_with('{')) continue;
        try {
            ParseSection(Helper::GetStringData(key.c_str(), slot));
            // One text that can be read proves the key right. Whatever else fails is damage.
            return false;
        } catch (const JsonError&) {
            isDisguised = true;
        }
    }
    return isDisguised;
}

std::set<std::string> DamagedIn(int slot) {
    std::set<std::string> damaged = LostIn(slot);
    // Lost values are left out, as reading them throws LostValue. The fights and the single
    // numbers aren't read on trial: they count as damaged only when the store has lost them.
    const auto check = [&](const std::string& key) {
        if (!damaged.contains(key) && !IsSound(key, Helper::GetStringData(key.c_str(), slot))) damaged.insert(key);
    };
    check(SlotKey::Heroes);
    for (const Section& section : Sections()) check(section.key);
    for (const int id : HeroesIn(slot)) check(HeroKey(id));
    return damaged;
}

}  // namespace

SlotState StateOf(int slot) {
    // The order matters: with another key the texts would fail in DamagedIn, too, and the town
    // would pass for damaged.
    return IsEmpty(slot)             ? SlotState::Empty
           : NeedsOtherKey(slot)     ? SlotState::OtherKey
           : DamagedIn(slot).empty() ? SlotState::Sound
                                     : SlotState::Damaged;
}

SlotState StateOf(std::string_view copy) {
    return copy.empty()                  ? SlotState::Empty
           : AreFromNewerGame(copy)      ? SlotState::NewerGame
           : SummaryOf(copy).has_value() ? SlotState::Sound
                                         : SlotState::Damaged;
}

Damage DamageOf(int slot) {
    if (NeedsOtherKey(slot)) return {};
    std::set<std::string> damaged = DamagedIn(slot);
    // Takes a copy of the keys before the set is used up below. So GiveUp also gets those of which
    // the player isn't told.
    Damage damage{{damaged.begin(), damaged.end()}, {}};
    const auto miss = [&](bool isLost, const std::string& what) {
        if (isLost) damage.missing.push_back(what);
    };
    for (const Topic& topic : kTopics) {
        std::size_t lost = 0;
        // Each key is taken out of the set by the topic that names it, and erase returns 1 or 0.
        // Whatever remains at the end has no topic.
        for (const Section& section : topic.sections()) lost += damaged.erase(section.key);
        for (const std::string_view number : topic.numbers) lost += damaged.erase(std::string(number));
        miss(lost > 0, Helper::TextFromCode(topic.name));
    }
    // Must be asked before the next line takes the heroes out.
    const bool isUnknownHowMany = damaged.contains(HeroKey(kUnknown));
    const std::size_t heroes = std::erase_if(damaged, IsHeroKey);
    miss(heroes > 0, isUnknownHowMany ? Helper::TextFromCode(kSomeHeroes) : Helper::TextFromCode(kHeroes, heroes));
    // These go first, since any key still left at the end is reported as purchases. If LastRecipe
    // alone is lost, the player is told of nothing missing.
    for (const char* key : kNotMissed) damaged.erase(key);
    miss(damaged.erase(SlotKey::Fights) > 0, Helper::TextFromCode(kFights));
    miss(!damaged.empty(), Helper::TextFromCode(kPurchases));
    return damage;
}

bool HasLostValues(int slot) {
    return !LostIn(slot).empty();
}

void GiveUp(const Damage& damage) {
    // These keys carry no slot and are deleted in the open one, so the damage must be that of the
    // same slot. Without Base, the town loses Founded as well, and IsEmpty then holds for it.
    for (const std::string& key : damage.keys) UserData::deleteValueForKey(key.c_str());
    // A town that has lost its purse begins with that of a new one.
    if (UserData::GetStringValue(SlotKey::Base, "", true).empty())
        UserData::deleteValueForKey(SlotKey::Founded);
    else
        UserData::SetIntValue(SlotKey::Founded, 1);
    // The list can be made anew from the heroes that are in the slot, as each is stored on its
    // own. An undamaged list stays as it is.
    if (std::ranges::find(damage.keys, SlotKey::Heroes) == damage.keys.end()) return;
    UserData::SetStringValue(SlotKey::Heroes, Flat("v2", HeroesIn(UserData::ArchiveIndex())), true);
}

void SettleRescue(const std::string& keptAs, bool knowsLostKeys) {
    constexpr int townsBeginAnew = 3085, withoutPurpleDiamonds = 3083, townsRescued = 3086;
    // Has to come before the settings are forgotten, because it may mark the purple diamonds as
    // lost.
    if (!knowsLostKeys) LoseWhatIsMissing();
    const bool lostPurpleDiamonds = ForgetLostSettings();
    const bool hasTowns = !std::ranges::all_of(std::array{0, 1, 2}, IsEmpty);
    // The first message needs both: the lost keys were unknown, and the three slots are empty. A
    // slot with a lost Founded or Base still counts as a town, so damage alone doesn't lead there.
    Store::SetInt(kRescued, !knowsLostKeys && !hasTowns ? townsBeginAnew
                            : lostPurpleDiamonds        ? withoutPurpleDiamonds
                                                        : townsRescued);
    Store::SetText(kDamagedFile, std::filesystem::path(keptAs).filename().string());
}

bool TellOfRescue() {
    const int message = Store::GetInt(kRescued, 0);
    if (message == 0) return false;
    Platform::Current().ShowMessage(FormatAll(Helper::TextFromCode(message), {Store::GetText(kDamagedFile)}), {});
    const Store::Batch batch(Store::Batch::Remember);
    // Removed after the message has been handed over, so a later call finds 0 and returns false.
    for (const char* told : {kRescued, kDamagedFile}) Store::Remove(told);
    return true;
}
