// The register of all heroes, in the order of their ids. They live here too: each update lets everybody live for a
// while, one after the other.
#pragma once
#include <memory>
#include <unordered_map>
#include <vector>

#include "Hero.h"

class EntityManager {
public:
    static EntityManager* Instance();

    void Update(float dt);  // after the battles have

    std::unique_ptr<Hero> MakeHero(int classId, int spId = -1) const;  // with the next free id
    // Nothing happens when the id is taken. `announce` greets a newcomer: a good mood, and the achievements.
    void RegisterEntity(std::unique_ptr<Hero> hero, bool announce);
    void RemoveEntity(int id);  // for good; during an update at its end
    void RecallAll();           // everybody is home, without a team or a battle

    Hero* GetEntityFromID(int id) const;                        // null when he has left
    const std::vector<Hero*>& Heroes() const { return mList; }  // everybody; no newcomers while you go through them
    std::vector<Hero*> Townsmen() const;                        // without the visitors
    int GetMaxId() const;                                       // at least 1
    int GetCount() const;                                       // without the visitors
    int TargetIdCount(int classId) const;                       // the same, of one class
    bool IsSpHeroExist(int spId) const;
    float SkillBuildTime() const;  // the factor that talents and research make of building times

    void Follow(int heroId);  // the player watches him from now on, or nobody (-1). Visitors like to be left alone
    int tracingHeroId = -1;   // whom he follows

    // --- The heroes of the open slot (Register.cpp)
    void Save();
    void Load();  // raises a JsonError when a record can't be read. The town itself must be there already
    void Clear(bool deleteKeys);

private:
    void RepairTeams();

    std::unordered_map<int, std::unique_ptr<Hero>> mHeroes;
    std::vector<Hero*> mList;
    bool mLiving = false;
    std::vector<int> mLeaving;
    std::vector<int> mSaved;  // whose records are in the slot
};
