// The view of the battle that the player follows: the land with both sides, and the bars above them. What the battle
// tells becomes moments here. A blow is a wind-up, a run or a flight, and then the contact, to which all else belongs:
// a short halt, the spark, the recoil, the number, the bar that falls, the sound. The next row strikes two seconds
// later, and all is over by then.
//
// The battle may be faster than its view, when the day is hurried on. Every new moment first lets go of what is still
// under way and puts everybody where he belongs.
#pragma once
#include <array>
#include <functional>
#include <vector>

#include "BattleView.h"
#include "Node.h"
#include "PosesAhead.h"
#include "UIBattle.h"
#include "UIBattleSence.h"
#include "skillConfig.h"

class Battle;

class BattleStage : public Layer, public BattleView {
public:
    // Opens it over the town, for the battle of the followed hero as it stands. Without such a battle, or when it is
    // open already, nothing happens.
    static void Follow();
    static void Close();

    BattleStage();

    static constexpr float Contact = 0.6f;  // from the cue of a blow to its first contact

    void EntersLayer(int layer, float speed) override;
    void HeroesStand(const Side& heroes, int food) override;
    void MonstersStand(const Side& monsters, const std::string& name) override;
    void Marches(const Way& way) override;
    void Meets(bool lastGroup) override;
    void Strikes(const Blow& blow) override;
    void Eats(int food, const Pools& heroes) override;
    void Leaves(int hero, const Pools& heroes) override;
    void Finds(const std::vector<Reward>& loot) override;
    void Wins(Goal goal) override;
    void Falls() override;

private:
    using Stand = UIBattleSence::Stand;
    void OnLeaving() override;
    void Update(float dt) override;

    // --- Time on the stage
    void At(float seconds, std::function<void()> call);
    void Settle();
    void Halt(float seconds);
    void Freeze(bool frozen);

    // --- Both sides
    Pools& PoolsOf(bool heroes) { return mPools[heroes ? 0 : 1]; }
    void ShowPools(bool heroes, bool fall);
    void PlaceEverybody();
    void PlaceBars();
    void PlayAll(bool heroes, std::string_view action, bool loop, float delay = 0);

    // --- A blow (BlowMoments.cpp)
    struct Aim {
        bool heroes;            // who is hit
        std::vector<int> rows;  // that still stand, from the front
    };
    void Act(const Stand& who, const Deed& deed, const Aim& aim, float contact);
    void RunUp(const Stand& who, Vec2 target, float contact, float touch);
    void RaiseDust(Vec2 at);
    void Fly(const std::string& picture, const Stand& who, Vec2 target, float seconds);
    void ShowHarm(const Stand& who, const skillConfig& skill, const Aim& aim, int targetId);
    void ShowHelp(const Stand& who, const skillConfig& skill);
    void Flash(std::string_view what, skillConfig::Element element, Vec2 at, bool mirrored, float scale = 1);
    void NameSkill(const Stand& who, const skillConfig& skill);
    void Land(const Blow& blow);
    void TakeHit(const Hit& hit, bool heroes);

    struct Moment {
        float left;
        std::function<void()> call;
    };
    std::vector<Moment> mMoments;
    float mHalt = 0;

    UIBattleSence* mLand = nullptr;
    UIBattle* mBars = nullptr;
    PosesAhead* mPoses = nullptr;
    int mMap = 0, mLayer = 0;
    std::array<Pools, 2> mPools{};
};
