// The battles under way, one for each party that is out of town, by the id of the hero who leads it.
//
// A battle that is over stays until the next pass lets go of its heroes. Monsters are not saved: a battle that is
// loaded goes on from its layer with the groups that were left there, once its party is together again.
#pragma once
#include <map>
#include <memory>
#include <string_view>
#include <vector>

class Battle;
class Hero;
class Json;

class BattleManager {
public:
    static BattleManager* Instance();
    BattleManager();
    ~BattleManager();

    void Update(float dt);
    Battle* GetBattleFromID(int leaderId) const;  // null when he has none
    // The party of this hero begins to fight, unless it does already; false when it goes on with a saved battle.
    // News::FightsChanged tells when the list changes.
    bool RegisterBattle(int leaderId, int layer);
    void CallOff(Hero& leader);  // his party is called home: that counts as a defeat, also between two battles

    // Only the battle of this leader tells its view what happens; -1: none.
    bool DoTracing(int leaderId);
    Battle* Followed() const;

    void Save();
    void Load();
    void Clear(bool deleteKeys);
    static void TryOut(const Json& record);  // raises a JsonError when Load could not read it

private:
    using Progress = std::map<int, std::vector<int>>;  // by leader
    static Progress Read(const Json& record);

    std::map<int, std::unique_ptr<Battle>> mBattles;
    Progress mSaved;  // of parties that are not together yet
};
