// One party's run along a road or through the floors of an area. Groups of monsters come one after the other, and
// between them the party marches and eats. It ends when the heroes have fallen, when the last group of the road or of
// the last floor is beaten, and when the food is gone on a floor while another group waits.
//
// It runs alike whether anybody watches or not. Only a view that follows it (BattleView.h) is told what happens.
#pragma once
#include <memory>
#include <span>
#include <vector>

#include "BattleView.h"
#include "Layers.h"
#include "Team.h"

class Battle {
public:
    static constexpr float RoundTime = 2;  // seconds between the blows of two rows

    // His whole party fights: on this layer, or else where it was saved, if that belongs to the same leg of its trip.
    Battle(int leaderId, int layer, std::span<const int> saved);
    void Update(float dt);

    const int id;  // the leader's
    int layer;
    int groupsLeft = 0;     // on this layer, with the one that is there
    bool finished = false;  // nothing happens any more; the heroes are free once the register has let go of it

    Team& Heroes() { return mHeroes; }
    Team& Monsters() { return *mMonsters; }
    Team::team_color turn = Team::Heroes;  // whose turn it is
    bool IsRoad() const { return MapLayer::IsRoad(layer); }
    bool IsLastGroup() const { return groupsLeft < 2; }
    bool March();  // one side's step towards the other; true when they have met
    void WaitBeforeEnd(float seconds) { mWait = seconds; }

    std::vector<int> Progress() const;  // as it is saved

    // --- For whoever follows it
    bool traced = false;
    BattleView* View() const { return traced && BattleView::IsThere() ? &BattleView::Current() : nullptr; }
    BattleView::Blow* blow = nullptr;   // the one that is struck at this moment, when somebody sees it
    void Show(BattleView& view) const;  // as it stands (Show.cpp)
    void ShowHeroes(BattleView& view) const;
    void ShowMonsters(BattleView& view) const;
    BattleView::Way Way() const;
    BattleView::Goal Goal() const;  // what beating the last group of this layer brings

private:
    bool Resume(std::span<const int> progress);
    void CreateLayer(int newLayer);
    void CreateTeam();
    void DoWaveSpeed();
    bool CheckFirstAttackFlag() const;
    bool IsFoodGone() const;

    std::vector<float> mWaveTimes;  // how long the march to each group of this layer takes
    float mMarch = 0;               // twice what is left of it, as both sides take their steps off it
    float mWait = 0;                // before the battle goes on without the side that has fallen
    Team mHeroes;
    std::unique_ptr<Team> mMonsters;
};

namespace Helper {

float TeamMoveSpeedParm(const Team& heroes);  // how much faster than others the party marches, -0.6 to 0.6

}  // namespace Helper
