// Saves and loads a whole town: a text a section in the open slot, all of them written in one go, so that a slot never
// holds half a save.
#include <algorithm>

#include "BattleManager.h"
#include "Clock.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "Log.h"
#include "Messages.h"
#include "Names.h"
#include "Recruits.h"
#include "Sections.h"
#include "SlotKeys.h"
#include "Store.h"
#include "TownView.h"
#include "UserData.h"
#include "buildingConfig.h"
#include "npclvConfig.h"

namespace {

// Settle gives each of these at least three craft places.
constexpr int kCrafters[] = {Building::WeaponShop, Building::ArmourShop, Building::JewelleryShop, Building::AlchemyShop,
                             Building::Farm};

// Ends the batch, so it comes after the last write. A failure shows the tip and is passed on to
// the caller.
bool IsKept(Store::Batch& batch) {
    const bool kept = batch.End();
    if (!kept) TownView::Current().ShowTip(Helper::TextFromCode(Helper::kSavingFailed));
    return kept;
}

}  // namespace

const std::vector<Section>& Sections() {
    static const std::vector<Section> sections = [] {
        std::vector<Section> found;
        for (const auto& topic :
             {BaseSections(), BuildingSections(), GoodsSections(), MarketSections(), ProductionSections(),
              PeopleSections(), TownsfolkSections(), MissionSections(), ChronicleSections()})
            found.insert(found.end(), topic.begin(), topic.end());
        // The place in SavedSections decides the order for saving and loading; a key that is not
        // in it sorts last.
        std::ranges::sort(found, {}, [](const Section& s) {
            return std::ranges::find(SavedSections(), s.key) - SavedSections().begin();
        });
        return found;
    }();
    return sections;
}

bool DataManager::Save(bool flush) {
    // Nothing is written before a Load has succeeded, nor after a Clear. Otherwise an empty town
    // could replace the stored one.
    if (!mLoaded) return false;
    worldExp = std::max(worldExp, 0);
    coin = std::max(coin, 0);
    diamond = std::max(diamond, 0);
    for (int& points : studyPoints) points = std::clamp(points, 0, 99999);
    lastSaveTime = Clock::Seconds();
    if (createTime < 1) createTime = lastSaveTime;
    if (townNameId == -1) townNameId = Helper::FindNameId(townName);

    Store::Batch batch;
    SaveFishCoin();
    for (const Section& section : Sections()) UserData::SetStringValue(section.key, section.write(*this), true);
    EntityManager::Instance()->Save();
    BattleManager::Instance()->Save();
    if (flush) UserData::Save();
    // The batch is ended before the view hears of the save, and the view hears of it even when the
    // save failed.
    const bool kept = IsKept(batch);
    TownView::Current().Saved();
    return kept;
}

// The outer batch opens before the change runs, so that what the change writes and the save that
// follows belong together. Save has a batch of its own inside; the answer comes from the outer
// one, not from Save.
bool DataManager::SaveWith(const std::function<void()>& change) {
    Store::Batch batch(Store::Batch::Remember);
    change();
    Save(true);
    return IsKept(batch);
}

bool DataManager::Load() {
    try {
        LoadFishCoin();
        for (const Section& section : Sections()) {
            const std::string text = UserData::GetStringValue(section.key, "", true);
            if (!text.empty()) section.read(*this, ParseSection(text));
        }
        // Within the try, so a JsonError from the entities also discards the town. Settle needs
        // them loaded, since it looks up the inn's guests.
        EntityManager::Instance()->Load();  // their strength and their plans depend on the town
    } catch (const JsonError& error) {
        LogNote(std::string("This archive can't be read: ") + error.what());
        BattleManager::Instance()->Clear(false);
        EntityManager::Instance()->Clear(false);
        Clear(false);
        return false;
    }
    // Opens the way for Save. The branch above leaves it false through Clear.
    mLoaded = true;
    Settle();
    return true;
}

// What must hold in every town, however its archive was written.
void DataManager::Settle() {
    CalTownClassValue();
    for (int building : kCrafters)
        if (craft[building].size() < 3) craft[building].resize(3);
    // Recruits get the same treatment as the records: a negative id means a new name.
    for (auto* people : {&rRecord, &rsp})
        for (peopleInfo& each : *people)
            if (each.nameId < 0) {
                each.name.clear();
                CreateHeroName(each);
            }
    if (rsp.empty()) rsp.push_back({"", 0, 2, 1, 1, 0, {0, 0, 0}, 0, 0});

    // Guests whose hero is gone or is no longer in an inn room lose their place.
    std::erase_if(hotelIds, [](int id) {
        const Hero* hero = EntityManager::Instance()->GetEntityFromID(id);
        return !hero || hero->location != Location::InnRoom;
    });

    teamIds.resize(teamCount * teamSize, -1);
    missonIds.resize(missonCount * 2, -1);
    CheckMissonIds();
    CheckTeamIds();

    for (const npclvConfig& row : npclvConfigMgr::Instance()) {
        if (row.lv != 1) continue;
        // Lifts each npc to at least the total of its first level: with a total of 100, 40 becomes
        // 100 and 250 stays. An npc without an entry starts from 0.
        npcExp[row.npc] = std::max(npcExp[row.npc], row.totalExp);
        CalNpcLevel(row.npc);
    }
    DisbandClosedTeams();
    achievements.CatchUp();

    classTreeInfoMap[1] = {1, true, 0};
    InitFoodInfoMap();
    UpdateBankTicket();
    FitDaily();

    if (const int hall = BuildingLevel(Building::TownHall); hall > 0)
        achievements.UpdateAchievement(Quest::TownHallLevel, -1, hall, false);
    achievements.UpdateAchievement(Quest::Areas, -1, MapOpendCount(), false);
}

void DataManager::Clear(bool deleteKeys) {
    if (deleteKeys) {
        const Store::Batch batch;
        for (const SlotNumber& number : SlotNumbers()) UserData::deleteValueForKey(number.key.c_str());
        // Numbers, travelling sections and the other keys go in one batch.
        for (const Keys* keys : {&TravellingSections(), &OtherKeys()})
            for (const std::string& key : *keys) UserData::deleteValueForKey(key.c_str());
    }
    static_cast<PurseState&>(*this) = {};
    static_cast<BuildingState&>(*this) = {};
    static_cast<GoodsState&>(*this) = {};
    static_cast<ProductionState&>(*this) = {};
    static_cast<PeopleState&>(*this) = {};
    static_cast<MissionState&>(*this) = {};
    static_cast<ChronicleState&>(*this) = {};
    // Done after the states are replaced, so that even a town that was never settled has all its
    // team places, each holding -1.
    teamIds.assign(teamCount * teamSize, -1);
    achievements = {};
    calendar = {};
    // Save refuses from here until the next successful Load.
    mLoaded = false;
    recruitTime = Clock::Seconds() + DataHelper::RecruitTime();
    lastSaveTime = Clock::Seconds();
    FitDaily();
}
