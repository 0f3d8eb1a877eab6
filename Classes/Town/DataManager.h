// The open town: everything in its archive that is no hero and no battle, and the rules that change it.
//
// The members stand in the headers of their topics and may be read by all; whatever has a limit, a price or a
// consequence is changed through the operations below, which stand in the files named with their topic. Those whose
// file is named with a folder need more than the town, such as its heroes: nothing in Town/ can call them.
#pragma once
#include <functional>
#include <span>
#include <string>
#include <string_view>

#include "Flow.h"
#include "TownState.h"
#include "townclassConfig.h"

struct LogEntry;

class DataManager : public TownState {
public:
    static DataManager* Instance();

    // Outlives every town.
    int fishCoin = 0;  // one balance for all archives

    static constexpr int worldMaxLevel = 70, heroMaxLevel = 70;
    const int worldMaxExp, heroMinExp, heroMaxExp, heroMaxLevelExp;

    // --- The archive (DataManager.cpp)
    // The player is told when the disk is full; the answer is false then. The town itself goes on.
    bool Save(bool flush);
    // Saves the town together with what the change stores beside it: both arrive, or none.
    bool SaveWith(const std::function<void()>& change);
    void Clear(bool deleteKeys);
    // What the open slot holds (Archive/Archive.cpp). False when anything in it can't be read: the town is then empty
    // and must not be saved.
    bool Load();
    // The same for towns that travel (Archive/Travel.cpp).
    std::string MakeArchive() const;  // of what was saved last, to travel to another machine
    static bool CanLoadArchive(std::string_view text);
    static bool CanLoad(std::string_view section, std::string_view text);
    bool LoadArchive(std::string_view text);  // all of it or nothing

    void WriteLog(int building, LogEntry entry);  // made by kLog (logConfig.h); nothing for an empty one (TownLog.cpp)
    void Announce(int news);  // it waits over the town until the player has read it: eventIds (TownLog.cpp)

    // --- What the mayor pays and takes in (Purse.cpp). When he has too little, or no room for it, these tell him so.
    bool CanPayCoins(int price) const;
    bool CanPayDiamonds(int price) const;
    bool CanTakeCoins(int coins) const;
    bool PayCoins(int price);
    bool PayDiamonds(int price);
    bool FinishNow(float secondsLeft);  // in diamonds; what is over costs none

    // --- Money and fame (Purse.cpp). Each answers the new balance, which never falls below 0.
    // What the town is given arrives in full, even if the vault holds more than it should then. What the player starts
    // himself asks for room first. Only what heroes pay stops at the limit.
    int AddCoin(int amount, bool effect);
    int EarnCoin(int amount, bool effect = true);  // from heroes; answers how many of them the vault has taken
    int VaultTakes(int coins) const;               // how many it would take
    bool HasRoomFor(int coins) const;
    int MaxCoin() const;
    float FixedCoin() const;  // how full the vault is, 1 at most
    int AddDiamond(int amount, Flow flow);
    int AddHeroCard(int amount, Flow flow);
    int GetHeroCard() const { return heroCard; }
    bool IsEnoughHeroCard(int n) const { return heroCard >= n; }
    int AddFish(int amount, Flow flow);
    int GetFishCoin() const { return fishCoin; }
    bool IsEnoughFishCoin(int n) const { return fishCoin >= n; }
    void SaveFishCoin(int value);  // the new balance
    void SaveFishCoin();
    void LoadFishCoin();
    int AddRune(int amount, Flow flow);
    int GetRune() const { return rune; }
    bool IsEnoughRune(int n) const { return rune >= n; }
    int GetWorldExp() const { return worldExp; }
    // `limit` refuses more than 60000 at once; `tip` tells the player of a new level.
    void AddWorldExp(int amount, bool limit, bool tip);
    // How far the world has come on its way to the next level; `needed` is 0 on the highest one.
    struct LevelProgress {
        int gained = 0, needed = 0;
        float Share() const { return needed > 0 ? static_cast<float>(gained) / static_cast<float>(needed) : 1; }
    };
    LevelProgress WorldLevelProgress() const;
    int TownMaxLevel() const { return 7; }

    // --- Time (Time/Days.cpp): the one-second tick, absence, and what begins with a day, a month, a year
    void Update(float dt);
    void UpdateOfflineCraftMap(float seconds);
    // After a clock that was ahead has been put right: what was over stays over, and nothing waits longer than it takes
    // from now. Mayor/ClockPutRight.cpp
    void FitToClock();
    void DayEvent(int day);
    void MonthEvent(int month);
    int MonthRevenue(int month);
    void YearEvent(int year);
    void PayWorker(workerInfo& place);  // and frees the place (Heroes/Work.cpp)
    void FreeWorkPlaces(int building);  // those whose hero has left the town for good

    // --- Daily tasks, town class, research, main quests (Progress.cpp)
    bool ResetDaily();                        // true when a new day has begun
    std::int64_t UpdateDaily(int id, int n);  // the target in the high half, the progress in the low one
    int ClaimDaily(int id);                   // the diamonds of a finished task; 0 when there is nothing to claim
    int GetCurTownClassLevel() const { return townClassLevel; }
    int GetNexTownClassLevel() const { return townClassLevel + 1; }
    void CalTownClassValue();
    int TownClassValue(townclassConfig::BonusKind kind) const;
    void FinishownClassUpdate();
    void StartTownUpdate(int id, std::int64_t endTime) { townup[id] = endTime; }
    void FinishTownUpdate(int id) { townup[id] = 0; }
    void CheckTownUpdate();  // tells of each research that has ended by itself
    int GetMainQuestStateLevel(int id) const;
    int GetMainQuestStar(int id);
    void SetMainQusetStar(int id, int star);
    void AddMainQuestStatePoint(int id, int points);  // -1: every quest
    int GetMainQusetPrice(int id, bool scaled);

    // --- Buildings and what they yield (Buildings.cpp)
    void RaiseFirstBuildings();  // every town has these
    // Constructions (Mayor/Construction.cpp). One that is due is completed with all that it brings, and
    // News::BuildingCompleted tells of it; `tip`: so does a toast, when the world rises by it.
    bool CompleteBuilding(int id, bool tip);
    void CompleteBuildings(bool tip = false);  // what came to its end by itself; the news tell of it
    static float CardFactor();                 // the diamond cards make the fountain richer while they last
    static bool HasTimedCard();
    int GetPlazaReward();
    int GetTownReward();
    void ResetPlazaRewardData();
    void ResetTownRewardData();

    // --- Goods (Goods.cpp, Market.cpp, Offers.cpp)
    std::map<int, int>& GetWorldBag() { return bag; }
    void UpdateBagItemNum(int key, int delta);
    static void MapMerge(std::map<int, int>& from, std::map<int, int>& into, bool clearFrom);
    bool IsHasTask(int materialId) const;      // -1: any
    void FillTask(int materialId, int units);  // so much of what was asked for has come
    bool Discover(int materialId);             // true when nobody knew it and it can be traded
    void ChangeBuyFlag(int productId, int value);
    void ChangeSellFlag(int productId, int value);
    bool IsCanBuy(int productId);
    bool IsCanSell(int productId);
    bankItemInfo& BankTicket();  // as many as the bank's level and research let it issue now
    void UpdateBankTicket();     // counts those that heroes hold (Heroes/Trading.cpp)
    void UpdateMarketInfoMap();
    void AddTradeInfo(int coins, std::int64_t endTime);
    bool UpdateTradeInfo();  // the ship unloads; false: it waits, as the vault is full
    void UpdateExchangeInfo() {}
    void InitFoodInfoMap();
    shopSettingInfo& ShopSetting(int buildingId);  // made with its defaults when it is missing

    // --- The workshop's orders and the halls' studies (Production.cpp; crafting itself is in Craft.h)
    bool IsManufacture(int formulaId) const { return manufactureMap.contains(formulaId); }
    void FinishManufacture(int formulaId);
    void DelManufactureMap(int formulaId);
    enum OrderCode { kCoins = -888, kQuality = -882, kChance = -881 };  // in an order's list, beside its goods
    struct ManufactureOrder {
        int coins = 0, chance = 0, quality = 0;
        std::vector<int> materials, items;
    };
    ManufactureOrder ManufactureMapItem(int formulaId) const;  // what the order consumed
    int ManufactureItemNum(int formulaId) const;
    std::vector<int> GetStudySkills(int buildingId, int classId, int level) const;
    skillInfo* CurStudyingSkill(int buildingId);  // null when the hall studies nothing

    // --- Candidates and visitors (Heroes/Recruits.cpp, Heroes/Visitors.cpp)
    void CreateHeroName(peopleInfo& candidate) const;
    void ResetRecruitTime(bool add);
    int CalRecruitTime() const;
    void SpRecruitNewDay(int rounds);
    void SpRecruitOffline(int seconds);
    void AddVisitor();
    void GetGashaponHeroCount(std::vector<int>& owned, std::vector<int>& notOwned) const;  // Heroes/Drops/
    bool CalNpcLevel(int npcId);  // Townsfolk.cpp: brings npcLevels up to date; false for who has no levels

    // --- Missions, areas, expeditions, and who is in a team (Missions.cpp)
    int SetMissonState(int missionId, int state);
    int GetMissonState(int missionId) const;  // -100 when it is not on the board
    bool IsCanAccecpt(int missionId) const;
    void ResetMissonRefreshTime();
    void UpdateMissonRefreshTime(int elapsed);
    static bool IsFuBenMap(int area) { return area >= 1 && area <= 7; }
    int MapOpendCount() const;
    bool IsMapOpened(int area) const { return MapOpendCount() >= area; }

    std::span<int> Team(int index) { return {&teamIds[index * teamSize], teamSize}; }
    int GetTeamIndex(int heroId) const;
    int GetFirstHero(int teamIndex) const;
    void UpdateOfflineMap(int leaderId, int runCode);  // starts an expedition (Mayor/Dispatch.cpp)
    int ExpeditionSecondsLeft(int leaderId) const;
    std::vector<int> LeadersWhoAreDue() const;
    void EndExpedition(int leaderId);

    // --- Who is really on a mission, and who goes with whom (Heroes/Teams.cpp)
    void CheckMissonIds();
    void ClearMisson(bool refillBoard);
    void CheckTeamIds();
    int AutoTeamMember(int teamIndex);

    // --- Flags in a 64-bit word
    static void SetFlag(std::int64_t& word, int bit, int on);
    static bool GetFlag(std::int64_t word, int bit);

private:
    DataManager();
    void Settle();
    void FitDaily();
    void PayWorkers();
    void TireHeroes(float dt);
    void DisbandClosedTeams();
    bankItemInfo& BankItem(int id);
    mainQuestInfo& MainQuest(int id);
};
