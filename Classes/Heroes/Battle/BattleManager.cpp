/*
 * Keeps the running battles by leader and moves them all on with each pass. RegisterBattle starts
 * one, with the progress in mSaved if its leader has any, and Update drops it in the pass after it
 * has finished. Save writes the running battles together with the progress of parties that still
 * wait. Load fills only mSaved, so a battle comes back when its party registers again.
 */
#include "BattleManager.h"

#include <cstdlib>

#include "Battle.h"
#include "EntityManager.h"
#include "Json.h"
#include "Log.h"
#include "News.h"
#include "Result.h"
#include "UserData.h"

static void TellThatBattlesChanged() {
    Events::Instance().Send(News::FightsChanged);
}

// Defined here because destroying the map needs the whole Battle type, which the header only
// declares.
BattleManager::BattleManager() = default;
BattleManager::~BattleManager() = default;

BattleManager* BattleManager::Instance() {
    static BattleManager manager;
    return &manager;
}

// Listeners look at the battles, so they are told when the list is in order again.
void BattleManager::Update(float dt) {
    const auto ended = std::erase_if(mBattles, [](const auto& entry) { return entry.second->finished; });
    for (const auto& [leader, battle] : mBattles) battle->Update(dt);
    // One message for each battle that ended, not one for each pass.
    for (std::size_t i = 0; i < ended; ++i) TellThatBattlesChanged();
}

Battle* BattleManager::GetBattleFromID(int leaderId) const {
    const auto battle = mBattles.find(leaderId);
    return battle == mBattles.end() ? nullptr : battle->second.get();
}

bool BattleManager::RegisterBattle(int leaderId, int layer) {
    if (mBattles.contains(leaderId)) return false;
    // The index makes an empty entry for a leader without saved progress, and the next line
    // removes it either way. An empty list thus means a new battle.
    const std::vector<int> saved = std::move(mSaved[leaderId]);
    mSaved.erase(leaderId);
    Battle& battle = *(mBattles[leaderId] = std::make_unique<Battle>(leaderId, layer, saved));
    // While the battle is built, traced is still false and no view hears of it. Once it is set,
    // Show hands over everything at once.
    for (const Hero& hero : battle.Heroes().HeroGroup()) battle.traced |= hero.IsTracing();
    if (BattleView* view = battle.View()) battle.Show(*view);
    TellThatBattlesChanged();
    return saved.empty();
}

void BattleManager::CallOff(Hero& leader) {
    Battle* const battle = leader.team ? GetBattleFromID(leader.id) : nullptr;
    // A finished battle that still waits for its removal counts as none, so the mission is
    // completed directly.
    if (battle && !battle->finished)
        leader.team->LostBattle(true);
    else
        Helper::CompleteMisson(leader, nullptr, Helper::Ending::CalledHome);
}

bool BattleManager::DoTracing(int leaderId) {
    for (const auto& [leader, battle] : mBattles) battle->traced = leader == leaderId;
    return Followed();
}

Battle* BattleManager::Followed() const {
    for (const auto& [leader, battle] : mBattles)
        if (battle->traced) return battle.get();
    return nullptr;
}

// Still out, but waiting for the others of his party since the town was loaded.
static bool IsWaiting(int leaderId) {
    const Hero* leader = EntityManager::Instance()->GetEntityFromID(leaderId);
    if (!leader || leader->teamId != leaderId || leader->battleResult != -1) return false;
    return leader->location == Location::Wild || leader->location == Location::Dungeon ||
           leader->location == Location::WayBack;
}

void BattleManager::Save() {
    JsonObject record;
    for (const auto& [leader, battle] : mBattles)
        if (!battle->finished) record.Add(std::to_string(leader), battle->Progress());
    // Drops parties that broke up or came home before the rest is written, or their old progress
    // would be saved again and again.
    std::erase_if(mSaved, [](const auto& entry) { return !IsWaiting(entry.first); });
    // Registering takes a leader out of mSaved, so he isn't written twice.
    for (const auto& [leader, progress] : mSaved) record.Add(std::to_string(leader), progress);
    UserData::SetStringValue(SlotKey::Fights, record.Text(), true);
}

BattleManager::Progress BattleManager::Read(const Json& record) {
    Progress saved;
    for (const auto& [leader, numbers] : record.Members()) {
        std::vector<int> progress;
        for (const Json& number : numbers) progress.push_back(number.Int());
        // Empty lists are left out, as an empty one would mean a new battle.
        if (!progress.empty()) saved[std::atoi(leader.c_str())] = std::move(progress);
    }
    return saved;
}

void BattleManager::TryOut(const Json& record) {
    Read(record);
}

void BattleManager::Load() {
    mSaved.clear();
    const std::string text = UserData::GetStringValue(SlotKey::Fights, "", true);
    try {
        // Read fills a map of its own first, so a record that breaks off with an error leaves
        // mSaved empty, not half full.
        if (!text.empty()) mSaved = Read(Json::Parse(text));
    } catch (const JsonError& error) {  // the parties begin their leg anew
        LogNote(std::string("The battles can't be read: ") + error.what());
    }
}

void BattleManager::Clear(bool deleteKeys) {
    // Without deleteKeys the stored record stays, and Load can read it again.
    if (deleteKeys) UserData::deleteValueForKey(SlotKey::Fights);
    mBattles.clear();
    mSaved.clear();
}
