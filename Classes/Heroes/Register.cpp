// The heroes in the open slot: a list of their ids, and a record for each of them. What an archive has got wrong about
// teams is set right when it is loaded.
#include <map>
#include <set>
#include <utility>

#include "EntityManager.h"
#include "Groups.h"
#include "Places.h"
#include "SlotKeys.h"
#include "Store.h"
#include "TownState.h"
#include "UserData.h"

namespace {

std::string Stored(const std::string& key) {
    return UserData::GetStringValue(key.c_str(), "", true);
}

}  // namespace

void EntityManager::Save() {
    for (int id : mSaved)
        if (!mHeroes.contains(id)) UserData::deleteValueForKey(HeroKey(id).c_str());
    mSaved.clear();
    for (Hero* hero : mList) {
        mSaved.push_back(hero->id);
        hero->Save();
    }
    UserData::SetStringValue(SlotKey::Heroes, Flat("v2", mSaved), true);
}

void EntityManager::Load() {
    Clear(false);
    const std::string list = Stored(SlotKey::Heroes);
    if (list.empty()) return;
    mSaved = HeroesIn(UserData::ArchiveIndex());  // also who was left by an earlier town, and goes with the next save
    for (int id : ReadIds(ParseSection(list))) {
        const std::string record = Stored(HeroKey(id));
        if (record.empty()) continue;
        auto hero = std::make_unique<Hero>(id);
        hero->Load(ParseSection(record));
        RegisterEntity(std::move(hero), false);
    }
    RepairTeams();
    std::map<int, Hero*> special;  // of two who are the same, the more experienced stays it
    for (Hero* hero : mList) {
        if (!hero->IsSpecial()) continue;
        Hero*& only = special.try_emplace(hero->spId, hero).first->second;
        if (only == hero) continue;
        if (hero->exp > only->exp) std::swap(only, hero);
        hero->spId = -1;
    }
    const std::string firstSpecialHero = SlotKey::Bought(20001);
    if (special.contains(1))
        UserData::SetIntValue(firstSpecialHero.c_str(), 1);
    else
        UserData::deleteValueForKey(firstSpecialHero.c_str());
}

void EntityManager::Clear(bool deleteKeys) {
    if (deleteKeys) {
        const Store::Batch batch;
        for (int id : HeroesIn(UserData::ArchiveIndex())) UserData::deleteValueForKey(HeroKey(id).c_str());
        UserData::deleteValueForKey(SlotKey::Heroes);
    }
    mHeroes.clear();
    mList.clear();
    mLeaving.clear();
    mSaved.clear();
    tracingHeroId = -1;
}

// A hero is in one team, whose leader lists him and takes him along. All others start again at the gate.
void EntityManager::RepairTeams() {
    const auto& runs = OpenTown().offlineMap;
    std::set<int> settled;
    for (Hero* leader : mList) {
        if (leader->teamId != leader->id) continue;
        const std::vector<int> members = leader->memberIds;
        const bool neverReturns = leader->expedition < 0 && !runs.contains(leader->id);
        if (neverReturns || !settled.insert(leader->id).second) {
            for (int id : members)
                if (Hero* member = GetEntityFromID(id)) member->SetDefault();
            leader->SetDefault();
            continue;
        }
        for (int id : members) {
            Hero* member = GetEntityFromID(id);
            if (!member) continue;
            if (member->teamId == leader->id && settled.insert(id).second) {
                member->CopyLeaderState(*leader);
            } else {
                std::erase(leader->memberIds, id);
                member->SetDefault();
            }
        }
    }
    for (Hero* hero : mList) {
        const bool lost = hero->teamId != -1 || IsOutside(hero->location);
        if (lost && !settled.contains(hero->id)) hero->SetDefault();
    }
}
