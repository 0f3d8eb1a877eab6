// A hero as the town's rules know him: who he is, what he owns, and what can happen to him. How he lives is his own
// business and is added by the class that derives from this one.
#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <vector>

struct peopleInfo;

// The places that the town's rules ask about, by the codes that heroes' records keep.
namespace Location {
enum Type {
    CityGate = 1,
    Church = 6,
    InnRoom = 13,
    WeaponShop = 15,
    ArmourShop = 16,
    JewelleryShop = 17,
    AlchemyShop = 24,
    TradingCentre = 27,
};
}

class Hero {
public:
    static constexpr float Visitor = -999;  // a stationMark of this or below: here for a few days only

    virtual ~Hero() = default;
    bool IsVisitor() const { return stationMark <= Visitor; }

    int id = 0;
    int classId = 1;
    int spId = -1;  // row of the special heroes, -1 for everybody else
    int nameId = 0;
    int quality = 1;
    int level = 1;
    int age = 0;
    int moodPoint = 0;  // 0 to 255
    int location = Location::CityGate;
    int expedition = 0;          // the mission that he leads a team to; negative on an expedition of the balloon
    int teamId = -1;             // the hero who leads his team
    std::vector<int> memberIds;  // a leader's: who else is in the team
    float stationMark = 0;
    float churchTime = 0;  // seconds until he comes back from the dead
    std::int64_t coin = 0;
    std::map<int, int> bag;       // what he carries: materials, item keys, and under 990 his bank tickets
    std::map<int, int> visitMap;  // by location: 0 still to visit, 1 done

    virtual std::string GetName(bool generated) const = 0;
    // As words, or as the code that stored texts carry: "c2" for the class, "c2&h120" with the hero's name.
    virtual std::string GetClassName(bool withHero, bool asCode) const = 0;
    virtual int BattleScore() const = 0;
    virtual int HeroState() const = 0;     // -1 when he is free
    virtual int MonthRevenue() const = 0;  // the tax that he pays for this month

    virtual void AddMoodPoint(int points) = 0;
    virtual void AddCoin(int amount) = 0;
    virtual void AddExp(int amount) = 0;
    virtual void AddReputation(int amount) = 0;
    virtual void LeaveTeam() = 0;
    virtual void SetDefault() = 0;  // back to his life in the town
    virtual void UpdateBaseInfo(const peopleInfo& candidate) = 0;
    // Moves into the town: fed and rested, with his first purse. A level above 0 makes him that experienced.
    virtual void MoveIn(int level) = 0;
    virtual void StartAnywhere() = 0;  // somewhere in the town instead of at its gate
    virtual void ResetVisitMap() = 0;
    virtual void SetTmpWaitingTime(float seconds) = 0;

    int Tickets() const {
        const auto found = bag.find(990);
        return found == bag.end() ? 0 : found->second;
    }
    int GetHeroClassType() const { return classId > 10 ? classId / 10 : classId; }  // the base class, 1 to 5
};
