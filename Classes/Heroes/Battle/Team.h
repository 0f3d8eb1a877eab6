// One side of a battle: nine places in three rows, the front row first. The members of a row share its health, strike
// together and fall together, and the other side takes each blow at once.
#pragma once
#include <array>
#include <ranges>
#include <span>
#include <vector>

#include "BattleView.h"
#include "Hero.h"
#include "Monster.h"
#include "skillConfig.h"

class Battle;

class Team {
public:
    static constexpr int Places = 9, Rows = 3, PlacesARow = 3;
    enum team_color { Heroes, Monsters };

    Team(Battle& battle, team_color color);
    Team(const Team&) = delete;
    ~Team();
    void Update(float dt);

    team_color Color() const { return mColor; }
    Battle& GetBattle() const { return mBattle; }
    Team& Opponents() const;

    // --- Who stands where (Formation.cpp). Rows without anybody close up when the side is formed.
    auto Members(int row = -1) const {  // in the order of their places; -1: of all rows
        const std::span all(mMembers);
        return (row < 0 ? all : all.subspan(row * PlacesARow, PlacesARow)) |
               std::views::filter([](Fighter* fighter) { return fighter != nullptr; }) |
               std::views::transform([](Fighter* fighter) -> Fighter& { return *fighter; });
    }
    auto HeroGroup(int row = -1) const {  // the same on the heroes' side
        return Members(row) | std::views::transform([](Fighter& hero) -> Hero& { return static_cast<Hero&>(hero); });
    }
    bool IsEmpty() const { return Members().begin() == Members().end(); }
    int RowOf(const Fighter& fighter) const;
    void Leave(Fighter& fighter);

    // --- The health that the members of a row share
    BattleView::Pools rows;
    bool IsDead() const;

    // --- Its turns (TeamTurns.cpp)
    StateMachine<Team> stateMachine{*this};
    void HoldControl();
    bool InControl() const;
    int turnCount = 0;  // monsters grow stronger the longer it lasts

    // --- Blows (Blows.cpp)
    void BeginTurn();
    void Attacking();  // the next row that can strike does, once the last blow is over
    bool IsTurnRound() const { return mRow == Rows && mAttackTimer <= 0; }
    void Aim(skillConfig::Kind kind, skillConfig::Scope scope, int amount);  // adds to the blow that is struck now
    void Defensing();                                                        // takes the blow of the other side

    // --- Healing and buffs (Care.cpp)
    void ChangeHp(Fighter& fighter, int amount);                         // his own and his row's
    void AddHp(skillConfig::Scope scope, int amount);                    // to everybody in the rows that still stand
    void AddBuffer(skillConfig::Scope scope, int strength, int buffId);  // to the fallen, too

    float food = 0;     // all that the party carries
    void UpdateFood();  // it eats, and is healed by it (Meal.cpp)

    // --- The end (Loot.cpp, Result.cpp)
    void ArmyDrop();              // what a beaten group leaves to the heroes
    void LostBattle(bool early);  // early: recalled, or out of food

private:
    void InitPositon();
    void InitPositon(const std::vector<int>& monsters);
    void Place(Fighter& fighter, int place);
    void RevisePositon();
    void ShareTalents();

    bool CanStrike() const;
    bool Strike(int row, int least);  // false when nobody in it can
    int ShareOf(const Fighter& fighter, int row) const;
    void TakeHit(int row, int physical, int magic);
    void Changed(int row, int amount);

    Battle& mBattle;
    const team_color mColor;
    std::array<Fighter*, Places> mMembers{};
    std::vector<std::unique_ptr<Monster>> mMonsters;
    int mArmyId = -1;  // whose loot is still to be had

    int mRow = 0;  // the next to strike
    float mAttackTimer = 0;
    struct Harm {
        int physical = 0, magic = 0;
    };
    std::array<Harm, Rows> mBlow;  // of the row that strikes now, by the row that it is aimed at
};

extern const State<Team> ReadyBattle, Attacking, Defensing, WinBattle, FailBattle;
