// The register of all heroes, in the order of their ids.
#pragma once
#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "Hero.h"

class EntityManager {
public:
    static EntityManager* Instance();

    // Who makes a hero of an id, a class and a special hero's row. Without a maker nobody can move in.
    using Maker = std::function<std::unique_ptr<Hero>(int id, int classId, int spId)>;
    void SetMaker(Maker maker) { mMaker = std::move(maker); }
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
    Maker mMaker;
    std::map<int, std::unique_ptr<Hero>> mHeroes;
};
