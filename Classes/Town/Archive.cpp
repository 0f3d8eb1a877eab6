// Saves, loads and moves a whole town. The archive is the same for all: a text a section in the open slot, all of them
// written in one go, so that a slot never holds half a save.
#include <algorithm>

#include "BaseArchive.h"
#include "BattleManager.h"
#include "Clock.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "Log.h"
#include "Messages.h"
#include "Sections.h"
#include "Store.h"
#include "TownLog.h"
#include "TownView.h"
#include "UserData.h"
#include "tokenshopConfig.h"

namespace {

// In the order of writing and reading.
constexpr std::string_view kOrder[] = {"base",
                                       "build",
                                       "bag",
                                       "shop",
                                       "task",
                                       "craft",
                                       "taskHot",
                                       "formula",
                                       "rRecord",
                                       "rsp",
                                       "hotelIds",
                                       "eventIds",
                                       "skill",
                                       "duplicate",
                                       "log",
                                       "teamIds",
                                       "missonIds",
                                       "missonRecord",
                                       "ad",
                                       "monsterIds",
                                       "offline",
                                       "npcExp",
                                       "archievementIds",
                                       "npcStory",
                                       "skillPrice",
                                       "classTreeInfo",
                                       "corpInfo",
                                       "foodInfo",
                                       "prayInfo",
                                       "marketInfo",
                                       "mainQuestInfo",
                                       "changeClassInfo",
                                       "workerInfo",
                                       "bankItemInfo",
                                       "revenueInfo",
                                       "buildTradeInfo",
                                       "dropEqu",
                                       "tradeInfo",
                                       "exchangeInfo",
                                       "townup",
                                       "sSInfo",
                                       "daily",
                                       "equLike",
                                       "dateInfo"};

// Those that travel with an archive, in the order in which it holds them.
constexpr const char* kTravelling[] = {"base",
                                       "build",
                                       "bag",
                                       "shop",
                                       "task",
                                       "taskHot",
                                       "formula",
                                       "rRecord",
                                       "hotelIds",
                                       "eventIds",
                                       "skill",
                                       "duplicate",
                                       "log",
                                       "teamIds",
                                       "missonIds",
                                       "missonRecord",
                                       "monsterIds",
                                       "offline",
                                       "npcExp",
                                       "archievementIds",
                                       "skillPrice",
                                       "classTreeInfo",
                                       "corpInfo",
                                       "foodInfo",
                                       "prayInfo",
                                       "marketInfo",
                                       "craft",
                                       "mainQuestInfo",
                                       "changeClassInfo",
                                       "workerInfo",
                                       "bankItemInfo",
                                       "revenueInfo",
                                       "dateInfo",
                                       "buildTradeInfo",
                                       "dropEqu",
                                       "tradeInfo",
                                       "exchangeInfo",
                                       "rsp",
                                       "townup",
                                       "sSInfo",
                                       "daily",
                                       "equLike"};

// The code of the tip that Save shows when its batch could not be ended properly.
constexpr int kNoSpace = 2212;

// What else a slot holds and a new town must not inherit.
constexpr const char* kSlotKeys[] = {"extra",    "extra1",  "extra2",  "lastOfflineId", "tv3", "tv6", "cj",
                                     "sv",       "lastFid", "ad",      "ad1",           "ad2", "ad3", "ad4",
                                     "npcStory", "sign",    "showFlag"};

// Saving and loading both walk this list, and CanLoadArchive searches it. It is put together on
// the first call and stays the same afterwards.
const std::vector<Section>& Sections() {
    static const std::vector<Section> sections = [] {
        std::vector<Section> found;
        for (const auto& topic :
             {BaseSections(), BuildingSections(), GoodsSections(), MarketSections(), ProductionSections(),
              PeopleSections(), TownsfolkSections(), MissionSections(), ChronicleSections()})
            found.insert(found.end(), topic.begin(), topic.end());
        // The topics deliver their sections in their own order; the place in kOrder decides here.
        // A key that kOrder lacks gets the place behind its end and so sorts last.
        std::ranges::sort(found, {}, [](const Section& s) { return std::ranges::find(kOrder, s.key) - kOrder; });
        return found;
    }();
    return sections;
}

// The slot's own numbers beside the sections, with the value that stands for a missing one.
struct SlotNumber {
    // The name in the slot and in a travelling archive alike.
    std::string key;
    // MakeArchive writes this when the slot has no such number.
    int otherwise = -1;
    // CanLoadArchive reads a required number even if the archive doesn't have it, but passes over
    // any other that is missing.
    bool required = false;  // of a received archive
};

// One list serves making, checking, loading and clearing, so a number added here travels with the
// archive and is also deleted for a new town.
const std::vector<SlotNumber>& SlotNumbers() {
    static const std::vector<SlotNumber> numbers = [] {
        std::vector<SlotNumber> found{{"Init", -1, true}, {"Story"}, {"VIP1", -1, true}, {"VIP2", -1, true}};
        constexpr int vault = 33001;
        // Only shop rows with a purchase limit of one, with a bonus on the first purchase, or the
        // vault row get a number. Row 33001 gives the key SJ33001.
        for (const tokenshopConfig& row : tokenshopConfigMgr::Instance())
            if (row.buyLimit == 1 || row.firstBuyBonus == 1 || row.id == vault)
                found.push_back({"SJ" + std::to_string(row.id)});
        found.push_back({"SJ0"});
        // Gives YD0 to YD11.
        for (int chapter = 0; chapter < 12; ++chapter) found.push_back({"YD" + std::to_string(chapter)});
        for (const char* platform : {"1", "23", "10"}) found.push_back({std::string("SharePlatType") + platform});
        // A missing time counts as 0, not as -1 like the numbers above.
        for (const char* time : {"offlineTime", "delOfflineTime", "lastServerTime"}) found.push_back({time, 0});
        return found;
    }();
    return numbers;
}

// The markers of the diamond cards follow the cards themselves.
void SettleCardMarkers() {
    // Without VIP1 its three markers go; with it they stay as they are. The marker of VIP2 is set
    // or deleted in either case, so this must run after both card numbers are in the slot.
    if (UserData::GetIntValue("VIP1", -1) == -1)
        for (const char* marker : {"SJ30001", "SJ30002", "SJ30003"}) UserData::deleteValueForKey(marker);
    if (UserData::GetIntValue("VIP2", -1) == -1)
        UserData::deleteValueForKey("SJ32002");
    else
        UserData::SetIntValue("SJ32002", 1);
}

}  // namespace

void DataManager::Save(bool flush) {
    // After a failed load the town in memory is empty. Writing it would replace the archive that
    // is still in the slot.
    if (mUnreadable) return;
    // The values are put in range before any section is written, so that the slot and the town in
    // memory agree. Study points of 120000 become 99999, and -5 becomes 0.
    worldExp = std::max(worldExp, 0);
    coin = std::max(coin, 0);
    diamond = std::max(diamond, 0);
    for (int& points : studyPoints) points = std::clamp(points, 0, 99999);
    lastSaveTime = Clock::Seconds();
    // The first save gives a town its creation time; later ones leave it alone.
    if (createTime < 1) createTime = lastSaveTime;
    if (townNameId == -1) townNameId = Helper::FindNameId(townName);

    // Opened before the first write, since sections, fish coins, entities and battles must all go
    // into the same batch.
    Store::Batch batch;
    SaveFishCoin();
    for (const Section& section : Sections())
        UserData::SetStringValue(std::string(section.key).c_str(), section.write(*this), true);
    logShop.clear();
    EntityManager::Instance()->Save();
    BattleManager::Instance()->Save();
    if (flush) UserData::Save();
    // The batch is ended by hand here, because only its result tells whether the player must see
    // the tip.
    if (!batch.End()) TownView::Current().ShowTip(Helper::TextFromCode(kNoSpace));
}

// Reads the slot into the town and then settles it. A section without text is skipped and leaves
// its part of the town as it was, so a caller who changes towns clears the old one first.
bool DataManager::Load() {
    try {
        // It catches its own errors, so a broken balance doesn't cost the whole town.
        LoadFishCoin();
        for (const Section& section : Sections()) {
            const std::string text = UserData::GetStringValue(std::string(section.key).c_str(), "", true);
            if (!text.empty()) section.read(*this, Json::Parse(text));
        }
    } catch (const JsonError& error) {
        LogNote(std::string("This archive can't be read: ") + error.what());
        // Some sections may have been read before the error. The half-filled town is thrown away,
        // while the keys in the slot stay.
        BattleManager::Instance()->Clear(false);
        EntityManager::Instance()->Clear(false);
        Clear(false);
        // Must come after Clear, which sets it to false. From now on Save does nothing, until a
        // later Clear lifts the mark.
        mUnreadable = true;
        return false;
    }
    Settle();
    return true;
}

// What must hold in every town, however its archive was written.
void DataManager::Settle() {
    CalTownClassValue();
    // These craft lists have at least three places; longer ones keep their length.
    for (int building : {5, 6, 7, 18, 20})
        if (craft[building].size() < 3) craft[building].resize(3);
    for (peopleInfo& each : rRecord)
        if (each.nameId < 0) {
            each.name.clear();
            CreateHeroName(each);
        }
    if (rsp.empty()) rsp.push_back({"", 0, 2, 1, 1, 0, {0, 0, 0}, 0, 0});

    // Both lists get their full length before they are checked. New places hold -1, and places
    // beyond the length fall away.
    teamIds.resize(teamCount * teamSize, -1);
    missonIds.resize(missonCount * 2, -1);
    CheckMissonIds();
    CheckTeamIds();

    for (int npc : {2, 4, 5, 6, 7, 8}) RaiseNpcToFirstLevel(npc);
    // Goes through a copy of the map, so that the loop holds even if CalNpcLevel changes npcExp.
    for (const auto& [npc, exp] : std::map(npcExp)) CalNpcLevel(npc);
    DisbandClosedTeams();
    achievements.CatchUp();

    // Replaces whatever the archive held for entry 1.
    classTreeInfoMap[1] = {1, true, 0};
    InitFoodInfoMap();
    if (!bankItemInfoMap.empty()) UpdateBankTicket();
    FitDaily();

    // The level is set and not added: a hall of level 5 counts as 5 however often the town is
    // loaded. Without a hall nothing is reported.
    if (const int hall = BuildingLevel(1); hall > 0) achievements.UpdateAchievement(74, -1, hall, false);
    achievements.UpdateAchievement(77, -1, MapOpendCount(), false);
}

// Empties the town in memory, and with deleteKeys also its slot. Load and LoadArchive pass false,
// because the stored texts must outlive the clearing.
void DataManager::Clear(bool deleteKeys) {
    if (deleteKeys) {
        const Store::Batch batch;
        for (const SlotNumber& number : SlotNumbers()) UserData::deleteValueForKey(number.key.c_str());
        for (const char* key : kTravelling) UserData::deleteValueForKey(key);
        // The sections ad and npcStory don't travel and so are missing from kTravelling; this list
        // deletes them.
        for (const char* key : kSlotKeys) UserData::deleteValueForKey(key);
    }
    // Assigning an empty value to each base part sets all its members back to their defaults, so a
    // new field in one of them needs no line of its own here.
    static_cast<PurseState&>(*this) = {};
    static_cast<BuildingState&>(*this) = {};
    static_cast<GoodsState&>(*this) = {};
    static_cast<ProductionState&>(*this) = {};
    static_cast<PeopleState&>(*this) = {};
    static_cast<MissionState&>(*this) = {};
    static_cast<ChronicleState&>(*this) = {};
    achievements = {};
    calendar = {};
    mUnreadable = false;
    // A point in time, not a span: now plus the waiting time.
    recruitTime = Clock::Seconds() + DataHelper::RecruitTime();
    lastSaveTime = Clock::Seconds();
    FitDaily();
}

// Takes everything from the slot and nothing from the town in memory. What has changed since the
// last Save is not in the archive, so save first.
std::string DataManager::MakeArchive() const {
    JsonObject archive;
    for (const SlotNumber& number : SlotNumbers())
        archive.Add(number.key, UserData::GetIntValue(number.key.c_str(), number.otherwise));
    // Each section goes in as a text that itself holds JSON, which is why reading parses twice. A
    // missing section travels as an empty text.
    for (const char* key : kTravelling) archive.Add(key, UserData::GetStringValue(key, "", true));
    return archive.Text();
}

// Tries the whole text without touching the slot: the numbers must be readable, and each section
// is read into a spare town that is dropped at the end.
bool DataManager::CanLoadArchive(std::string_view text) {
    try {
        const Json archive = Json::Parse(text);
        for (const SlotNumber& number : SlotNumbers())
            if (number.required || archive.Has(number.key)) archive[number.key].Int();
        DataManager spare;
        for (const char* key : kTravelling) {
            if (!archive.Has(key)) continue;
            const std::string section = archive[key].Text();
            // The search result is used unchecked, so each key in kTravelling needs a section of
            // the same key. Empty texts are left out, just as Load does.
            if (!section.empty()) std::ranges::find(Sections(), key, &Section::key)->read(spare, Json::Parse(section));
        }
        return true;
    } catch (const JsonError&) {
        return false;
    }
}

// Replaces the slot's town by a received one. The text is tried in full before the first write, so
// a text that fails leaves slot and town unchanged.
bool DataManager::LoadArchive(std::string_view text) {
    if (!CanLoadArchive(text)) return false;
    const Json archive = Json::Parse(text);
    {
        // The block ends the batch before Load reads the slot again.
        const Store::Batch batch;
        for (const SlotNumber& number : SlotNumbers())
            if (archive.Has(number.key)) UserData::SetIntValue(number.key.c_str(), archive[number.key].Int());
        // Reads VIP1 and VIP2, so it follows the loop that writes them.
        SettleCardMarkers();
        for (const char* key : kTravelling)
            if (archive.Has(key)) UserData::SetStringValue(key, archive[key].Text(), true);
    }
    // Load skips empty sections, and without this they would keep the values of the town that was
    // open before.
    Clear(false);
    return Load();
}

void DataManager::SaveFishCoin() {
    // The fish coins lie under a key of their own, outside the sections, and so neither travel
    // with an archive nor go when Clear deletes the keys.
    Store::SetText("fc", JsonObject().Add("fc", CheckedBalance(fishCoin)).Text());
}

void DataManager::LoadFishCoin() {
    try {
        if (const std::string text = Store::GetText("fc"); !text.empty()) {
            const Json checks = Json::Parse(text)["fc"];
            // With fewer than two numbers, or no text at all, fishCoin stays as it was.
            if (checks.Size() >= 2) fishCoin = BalanceOf({checks[0].Int(), checks[1].Int(), 0, 0}, fishCoin);
        }
    } catch (const JsonError&) {
        LogNote("The fish coins can't be read.");
    }
}
