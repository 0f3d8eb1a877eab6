// A hero, who lives by himself: his record (HeroRecord.h) and what can happen to him, by topic. Each topic stands in
// the source that its heading names. What he does in each place of the town is in Places/.
#pragma once
#include <initializer_list>
#include <span>
#include <string>
#include <string_view>

#include "HeroRecord.h"
#include "LogLine.h"
#include "giftConfig.h"
#include "heroConfig.h"

class Json;
struct Payment;
struct peopleInfo;

class Hero : public HeroRecord {
public:
    static constexpr float Visitor = -999;  // a stationMark of this or below: here for a few days only, or dismissed
    static constexpr float Sent = 999999;   // the stationMark of whom the player has sent out
    static inline float s_hero_update_dt = 1 / 60.0f;  // the step that heroes live at this moment

    Hero(int id, int classId, int spId);      // 1001 is no special hero either
    explicit Hero(int id) { this->id = id; }  // for a record to be loaded
    Hero(const Hero&) = delete;
    ~Hero() { LeaveSide(); }
    Hero& operator=(const Hero&) = delete;

    void Update(float dt);
    StateMachine<Hero> stateMachine{*this};
    void LoadFSMState();  // the state that belongs to his location, without entering it
    void SetDefault();    // back to his life in the town, at its gate
    void CopyLeaderState(const Hero& leader);
    // What keeps him from anything else. Whoever gathers a party in the square is away, too.
    enum class Duty { None = -1, Away = 1, Rest, Death, Course, Work };
    Duty OnDuty() const;
    int HeroState() const;   // the same by its number, for the screens; -1 while he only gathers a party
    float BusyTime() const;  // the seconds until his rest, death, training or work ends
    bool IsVisitor() const { return stationMark <= Visitor; }
    bool IsHired() const { return stationMark > 0; }  // what he finds belongs to the town
    bool IsSpecial() const { return spId != -1; }

    // --- Names and texts (HeroNames.cpp)
    std::string GetName(bool generated) const;
    std::string NameCode() const;  // as stored texts carry it (Names.h): what he is called now
    // As words, or as a code: "c2" for the class, "c2&h120" with the hero's name.
    std::string GetClassName(bool withName, bool asCode) const;
    operator HeroCode() const { return {GetClassName(true, true)}; }
    std::string GetTitle() const;      // "Lv.3 Warrior Kay"
    std::string PositionText() const;  // where he is and what he does, as a sentence
    std::string GetAniFileName() const;
    std::string GetTxBFileName() const;
    std::string GetTxSFileName() const;
    std::string GetDeadFileName() const;

    // --- Becoming a townsman (Newcomer.cpp)
    void UpdateBaseInfo(const peopleInfo& candidate);
    void MoveIn(int level);  // fed and rested, with his first purse; a level above 0 makes him that experienced
    void StartAnywhere();    // somewhere in the town instead of at its gate
    // Out of a house that is drawn; he stays at the gate when it doesn't stand, or is null.
    void StepOutOf(std::initializer_list<const State<Hero>*> doors);

    // --- Attributes (Attributes.cpp). Asking for them changes nothing in him.
    struct What {
        bool equipment = true, talents = true;
    };
    HeroAttr AttrAt(int level, int quality, What with) const;
    static HeroAttr AttrOf(int classId, int spId, int level, int quality);  // what anybody like him has
    int BattleScoreAt(int level, int quality) const;
    int BattleScore() const { return BattleScoreAt(level, quality); }
    // `attr` and `battleDef` anew. In a fight the effects stay that his team shares with him.
    void UpdateAttr();
    void MakeAttr();           // the same, when he dresses, rises or goes to fight: what he wears wears off a little
    void UpdateEffects();      // talentValues and skillValues, from his own talents and skills
    void ResetBattleSkills();  // ready again, and those of his class alone
    // Adds what his talents or skills do: to himself, to himself and his team, to the others of his team.
    using Effects = std::map<int, float>;
    void CalTalent(Effects& own, Effects& selfAndTeam, Effects& teamOnly) const;
    void CalSkill(Effects& own, Effects& selfAndTeam, Effects& teamOnly) const;
    float Talent(giftConfig::Kind kind) const;  // percent, of what he was born with and has studied; 0 without one
    void ClearEffectData();                     // the battle's: rests and buffs
    bool IsBoostMonth() const;

    // --- Experience, class, studies (Growth.cpp, NewClass.cpp, Study.cpp, Training.cpp)
    std::int64_t AddExp(int amount);
    void CalHeroLevel(std::int64_t exp);
    int MaxExp() const;
    int MaxLevel() const;
    int GetHeroExpType() const;                                           // 0 adventurer, 1 base, 2 advanced
    int GetHeroClassType() const { return heroConfig::BaseOf(classId); }  // the base class, 1 to 5
    void Transfer(int fromClass, int toClass);                            // asks the mayor for a base class,
    void Transfer2(int fromClass, int toClass);                           // or for an advanced one
    void ChangeClass(int fromClass, int toClass);                         // the mayor has agreed
    void FreshStudySkill(int diamonds);                                   // offers him three other passive skills
    void InitStudySkill();  // the same for free, when he has studied one of them
    int GetStudyPoint() const;
    int GetStudyIndex() const;           // of the offer that he would choose himself
    bool CompleteStudySkill(int index);  // false when he has studied it already
    bool StartTrain(int buildingId);
    bool UpdateTrainTime(float dt);
    void AddTrainParam(int index, int amount);
    bool FinishTrain();

    // --- Gear (Equipment.cpp, AutoCraft.cpp). Slots 0 to 5 are the parts 1 to 6 of the item table.
    int GetEqu(int slot) const;                   // -1 for none
    bool IsCanUse(int itemKey) const;             // made for his class, and he is experienced enough
    bool IsLocked(int itemKey) const;             // the player keeps the slot that it belongs in
    void Wear(int itemKey);                       // what he wore there goes into his bag
    void UpdateEquipment(int slot, int itemKey);  // what he wore there is gone
    void UpdateEquHp(int slot);                   // may wear off a little
    void UpdateEquHp();                           // all of it, as after a fight
    int RepairEqu();                              // coins paid
    bool AutoCraft(int part);
    bool AutoCraftTools();

    // --- Needs (Needs.cpp, Meals.cpp, Death.cpp, Work.cpp)
    int GetMaxFood() const;
    bool IsNeedFood(float fraction) const;
    bool IsNeedFatigue(float fraction) const;
    void ChangeValueOutHotel(bool alsoFatigue);
    float AddFatigueEvent(int occupiedRooms);
    bool Rest();
    bool Ai_BuyFood(int buildingId);
    bool BuyFood(int buildingId, int foodKey, int unitPrice, int quantity);
    bool UsePotion(int itemKey, int building);  // false when he has none; the building's log tells
    void EnterChurch();
    bool UpdateChurchTime(float dt);
    float ReviveTotal() const;  // seconds, as long as nothing shortens them
    bool Revive();
    void Ai_CheckWorkEvent(int buildingId);
    void DoWorkEvent(int buildingId, int minutes);
    bool IsWorkState() const;  // has a place at work, also while his pay waits for him
    float GetWorkTime() const;
    bool FinishWork();
    void TakePay();  // when his work is done; the place is free then

    // --- Purse, mood, fame (HeroPurse.cpp); trade (Trading.cpp)
    std::int64_t AddCoin(int amount);
    void Pay(const Payment& payment);                // to the town (Payment.h)
    void GetPaid(const Payment& payment);            // by the town
    static void TownEarns(int building, int coins);  // from heroes, as much as the vault has room for
    static bool TownPays(int building, int coins);   // to heroes, for what they bring there
    void SetDefaultCoin();
    int AddReputation(int points);
    void AddMoodPoint(int points);
    int MoodPointLevel() const;  // 1 to 5
    static constexpr int MostMood = 255;
    static constexpr int MoodPercent(int points) { return points * 100 / MostMood; }  // what the player sees
    void Cheer(int percent);                                                          // no less than so much more
    int MonthRevenue() const;  // the tax that he pays for this month
    void OpenBoxId(int boxId);
    void Unload();  // what he carries for the town is the town's, diamonds among it
    void CommitTask();
    int Tickets() const;
    bool IsDoTheft() const;
    bool HasOtherGoods() const;  // than those that he offers
    void FreshTradeMap(bool keep);
    void ReadyForTrade();
    enum class Deal { TooPoor = -1, Done, Cheated, Refused, Lost };
    Deal DoTrade(int offer);  // coins for tradeMap
    void Ai_CheckTicket();
    void BuyTicket(int count);
    void SellTicket(int count);
    bool IsHasItemForSaling() const;

    // --- His tour, walks and talk (Tour.cpp, Walk.cpp, Talk.cpp)
    void ResetVisitMap();
    bool IsWelcome(int place) const;  // to those who visit a house of that location
    int NextVisitIndex();
    void SetVisited(int location, int value) { visitMap[location] = value; }
    void SavePath(std::span<const int> points);
    int GetNextPathIndex() const { return path.empty() ? -1 : path.back(); }
    void ArrivedNextPathIndex();
    bool IsArrived() const { return path.empty(); }
    Vec2 GetPostion() const;
    bool UpdateWaitTime(float dt);
    void AddVisitorLog(int buildingId);
    static void AddTradeCoinLog(int buildingId, int coins);  // in the house's account of the month
    void Say(int place, int situation) const;                // or not, as it happens (wordConfig.h)
    void MovingTo(Vec2 from, Vec2 to, int place, int situation, int speed, float delay);
    void SetOffLater(float seconds);  // than he would have
    bool UpdateMovingTime(float dt);
    bool IsMovingCompleted() const { return moveElapsed >= moveDuration; }
    void FinishMove() { moveElapsed = moveDuration; }
    bool IsTracing() const;  // the player follows him
    bool IsMemberTracing() const;

    // --- The square, teams and trips (Square.cpp, Trips.cpp)
    void ResetSquareTime();
    bool UpdateSquareTime(float dt);
    void ResetEventTime();
    bool UpdateEventTime(float dt);
    void DoPalzaEnvet(int squareLevel);
    Hero* findLeader() const;  // himself, if he leads; null when nobody does any more
    bool IsSent() const;       // his team has orders of the player's
    void LeaveTeam();
    void EndTrip();  // with it end his team, his fight and his blessing
    int TeamHeroMaxLevel() const;
    bool IsMembersArrived(int atLocation);
    void SetTeamTmpWaitingTime(float step);
    void SetTmpWaitingTime(float seconds) { tmpWaitingTime = seconds; }
    bool UpdateTmpWaitingTime(float dt);
    bool CanRecall() const;  // his team has left the town
    bool Recall(bool confirmed, bool free);
    void ChooseLand();                 // where he leads his team
    int MapIndex(bool dungeon) const;  // the first floor of the dungeon there, or the road to it

    // --- The record in the open slot (HeroArchive.cpp)
    void Save();
    void Load(const Json& record);  // into the open town; raises a JsonError when it can't be read

private:
    void Book(const Payment& payment);
    bool FollowStory();  // of a special hero: his name, class and grade; false for everybody else
};
