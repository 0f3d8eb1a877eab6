// The register of all heroes, in the order of their ids.
#pragma once
#include <map>
#include <memory>
#include <vector>

#include "Hero.h"

class EntityManager {
public:
    static EntityManager* Instance();

    std::unique_ptr<Hero> MakeHero(int classId, int spId = -1) const;  // with the next free id

    // Nothing happens when the id is taken. `announce` greets a newcomer: a good mood, and the achievements.
    void RegisterEntity(std::unique_ptr<Hero> hero, bool announce);
    void RemoveEntity(int id);
    Hero* GetEntityFromID(int id) const;  // null when he has left
    std::vector<Hero*> Heroes() const;    // everybody
    std::vector<Hero*> Townsmen() const;  // without the visitors
    int GetMaxId() const;                 // at least 1
    int GetCount() const;                 // without the visitors
    bool IsSpHeroExist(int spId) const;
    void Save() {}
    void Load() {}
    void Clear(bool /*deleteKeys*/) { mHeroes.clear(); }

private:
    std::map<int, std::unique_ptr<Hero>> mHeroes;
};
