// Saves and loads a whole town: a text a section in the open slot, all of them written in one go, so that a slot never
// holds half a save.
#include <algorithm>

#include "BattleManager.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "Log.h"
#include "Names.h"
#include "Recruits.h"
#include "Requests.h"
#include "Sections.h"
#include "TownKeeper.h"
#include "TownLog.h"
#include "UserData.h"
#include "buildingConfig.h"
#include "npclvConfig.h"

namespace {

constexpr int kCrafters[] = {Building::WeaponShop, Building::ArmourShop, Building::JewelleryShop, Building::AlchemyShop,
                             Building::Farm};

void WriteTimes(const DataManager& town) {
    UserData::SetIntValue(SlotKey::LivedUntil, town.livedUntil);
    UserData::SetIntValue(SlotKey::PlayedSince, 0);
    UserData::SetIntValue(SlotKey::Unlived, town.offlineTime);
}

// Older games wrote the first of them at a start only, and then counted the seconds that they ran, whichever town was
// open. This one has lived no longer than until its last save. That goes by the device's clock: no measure for others.
void ReadTimes(DataManager& town) {
    const std::int64_t start = UserData::GetLongValue(SlotKey::LivedUntil, 0);
    const std::int64_t played = UserData::GetIntValue(SlotKey::PlayedSince, 0);
    std::int64_t away = UserData::GetIntValue(SlotKey::Unlived, 0), until = start + played;
    if (played > 0 && town.lastSaveTime < until) {
        until = town.lastSaveTime;
        away -= std::max<std::int64_t>(start - until, 0);  // they belong to what has passed since
    }
    if (start > 0)
        town.livedUntil = until;
    else if (town.createTime > 0)
        town.livedUntil = town.lastSaveTime;
    town.offlineTime = static_cast<int>(std::max<std::int64_t>(away, 0));
}

struct Archivist : TownKeeper {
    void Write(const DataManager& town) override {
        for (const Section& section : Sections()) UserData::SetStringValue(section.key, section.write(town), true);
        WriteTimes(town);
        EntityManager::Instance()->Save();
        BattleManager::Instance()->Save();
    }
    void DeleteSections() override {
        for (const Section& section : Sections()) UserData::deleteValueForKey(section.key);
    }
} archivist;

// Some sections need others to be read before them, and an archive on the road keeps the order that it always had. What
// is in neither list comes last.
constexpr std::string_view kSavingOrder =
    "base build bag shop task craft craftPaid taskHot formula rRecord rsp hotelIds eventIds skill duplicate log "
    "teamIds missonIds missonRecord ad monsterIds offline npcExp archievementIds npcStory skillPrice classTreeInfo "
    "corpInfo foodInfo prayInfo marketInfo mainQuestInfo changeClassInfo workerInfo bankItemInfo revenueInfo "
    "buildTradeInfo dropEqu tradeInfo exchangeInfo townup sSInfo daily equLike dateInfo letters guest";
constexpr std::string_view kOrderOnTheRoad =
    "base build bag shop task taskHot formula rRecord hotelIds eventIds skill duplicate log teamIds missonIds "
    "missonRecord monsterIds offline npcExp archievementIds skillPrice classTreeInfo corpInfo foodInfo prayInfo "
    "marketInfo craft mainQuestInfo changeClassInfo workerInfo bankItemInfo revenueInfo dateInfo buildTradeInfo "
    "dropEqu tradeInfo exchangeInfo rsp townup sSInfo daily equLike craftPaid letters guest";

template <class Items, class Key>
void PutInOrder(Items& items, std::string_view order, Key key) {
    const std::vector<std::string> keys = Helper::splitStr(order, " ");
    std::ranges::stable_sort(items, {}, [&](const auto& item) { return std::ranges::find(keys, key(item)); });
}

}  // namespace

const std::vector<Section>& Sections() {
    static const std::vector<Section> sections = [] {
        std::vector<Section> found;
        for (const auto& topic :
             {BaseSections(), BuildingSections(), GoodsSections(), MarketSections(), ProductionSections(),
              PeopleSections(), TownsfolkSections(), MissionSections(), ChronicleSections()})
            found.insert(found.end(), topic.begin(), topic.end());
        PutInOrder(found, kSavingOrder, std::mem_fn(&Section::key));
        return found;
    }();
    return sections;
}

const std::vector<std::string>& SectionsOnTheRoad() {
    static const std::vector<std::string> keys = [] {
        std::vector<std::string> found;
        for (const Section& section : Sections())
            if (!section.staysBehind) found.push_back(section.key);
        PutInOrder(found, kOrderOnTheRoad, std::identity());
        return found;
    }();
    return keys;
}

bool DataManager::Load() {
    try {
        LoadFishCoin();
        for (const Section& section : Sections()) {
            const std::string text = UserData::GetStringValue(section.key, "", true);
            if (!text.empty()) section.read(*this, ParseSection(text));
        }
        ReadTimes(*this);
        EntityManager::Instance()->Load();       // their strength and their plans depend on the town
    } catch (const std::runtime_error& error) {  // a lost value, or a text that isn't what it should be
        LogNote(std::string("This archive can't be read: ") + error.what());
        BattleManager::Instance()->Clear(false);
        EntityManager::Instance()->Clear(false);
        Clear(false);
        return false;
    }
    mLoaded = true;
    Settle();
    return true;
}

// What must hold in every town, however its archive was written.
void DataManager::Settle() {
    CalTownClassValue();
    for (int building : kCrafters)
        if (craft[building].size() < 3) craft[building].resize(3);
    for (auto* people : {&rRecord, &rsp})
        for (peopleInfo& each : *people)
            if (each.nameId < 0) {
                each.name.clear();
                CreateHeroName(each);
            }
    if (rsp.empty()) rsp.push_back({"", 0, 2, 1, 1, 0, {0, 0, 0}, 0, 0});

    std::erase_if(hotelIds, [](int id) {
        const Hero* hero = EntityManager::Instance()->GetEntityFromID(id);
        return !hero || hero->location != Location::InnRoom;
    });

    // Else the next newcomer, who may get the same number, would be in that team.
    std::ranges::replace_if(
        teamIds, [](int id) { return !EntityManager::Instance()->GetEntityFromID(id); }, -1);
    teamIds.resize(teamCount * teamSize, -1);
    missonIds.resize(missonCount * 2, -1);
    CheckMissonIds();
    CheckTeamIds();

    for (const npclvConfig& row : npclvConfigMgr::Instance()) {
        if (row.lv != 1) continue;
        npcExp[row.npc] = std::max(npcExp[row.npc], row.totalExp);
        CalNpcLevel(row.npc);
    }
    for (auto& [research, end] : townup)
        if (end <= lastSaveTime) end = 0;  // older games kept it, and told of none
    DisbandClosedTeams();
    achievements.CatchUp();

    classTreeInfoMap[1] = {1, true, 0};
    InitFoodInfoMap();
    UpdateBankTicket();
    Helper::DiscoverCrops();
    FitDaily();
    mClock = lastSaveTime;
    FitToClock();

    if (const int hall = BuildingLevel(Building::TownHall); hall > 0)
        achievements.UpdateAchievement(Quest::TownHallLevel, -1, hall, false);
    achievements.UpdateAchievement(Quest::WorldLevel, -1, worldLevel, false);
    achievements.UpdateAchievement(Quest::Areas, -1, MapOpendCount(), false);
}
