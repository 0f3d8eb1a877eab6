// A town from its first day on, under a mayor who does what any sensible player does, with what the town earns.
#include "BuildingSites.h"
#include "ClassChange.h"
#include "Craft.h"
#include "CraftList.h"
#include "Dispatch.h"
#include "HeroView.h"
#include "Life.h"
#include "MissonBoard.h"
#include "Places.h"
#include "Recruits.h"
#include "Requests.h"
#include "Storekeeping.h"
#include "Teams.h"
#include "TownTest.h"
#include "buildingConfig.h"

// Govern gives one round of orders and Live lets the town carry them out; the test takes turns
// between them. The mayor acts through the same helpers for building, hiring, crafting and sending
// teams throughout, and where a helper refuses an order he simply goes on to the next.
struct MayorTest : TownTest {
    // In seconds: a season has 10,800, and the twelve seasons of the test have 129,600.
    static constexpr int Day = 900, Season = 12 * Day;

    MayorTest() {
        // The town has to be founded before heroes move in, and the first missions are drawn here
        // so that the mayor finds some in his first round.
        InitGame();
        InitHero(-1, 0, 0, false);
        town.calendar.Start();
        RefreshMisson(town.missonIds);
    }
    // The clock moves first, so that whatever falls due during a pass is settled in the same pass.
    // Time goes by in whole passes: if seconds is no multiple of Life::Pass, the last one runs
    // beyond it.
    void Live(int seconds) {
        for (int passed = 0; passed < seconds; passed += Life::Pass) {
            Clock::Advance(Life::Pass);
            Life::Live(Life::Pass);
            town.Update(Life::Pass);
            town.UpdateMissonRefreshTime(Life::Pass);
            town.CompleteBuildings();
        }
    }

    void Build() {
        std::vector<int> ready, lacking, rest;
        Helper::FilterBuildByState(ready, lacking, rest);
        // The list was drawn up before the first start, so a later building may find that things
        // have changed; the answer is ignored.
        for (const int building : ready) Helper::StartBuilding(building);
    }
    void Hire() {
        // Refreshing comes before the loop, so that newcomers are asked in the same round. The
        // flag is set only with more than 300 diamonds in hand.
        Helper::RefreshRecruits(town.diamond > 300);
        for (peopleInfo& person : town.rRecord) Helper::Hire(person);
    }
    void AskForMaterials() {
        int most = 0;
        for (const int board : {Building::Guild, Building::Farm})
            for (const int material : Helper::ResFilter(board, most))
                if (DataHelper::CountOf(town.bag, material) < 100)
                    Helper::PublishRes(board, material, Helper::MaxPublishNum(board));
    }
    void Make() {
        std::vector<std::pair<int, int>> learned;
        for (const int shop : {Building::WeaponShop, Building::ArmourShop, Building::JewelleryShop,
                               Building::AlchemyShop, Building::Farm}) {
            Helper::LearnShopRecipes();
            // Finished pieces are fetched before the places are looked at, so that a place that
            // has just become free gets new work in this round.
            Helper::CollectCraft(shop, learned);
            for (int place = 0; place < std::ssize(town.craft[shop]); ++place)
                for (const int recipe : Helper::CraftList(shop, 0, true))
                    if (town.craft[shop][place].formulaId == 0 && Helper::IsCraftOpen(shop, recipe) &&
                        Helper::GetEquNum(recipe) + DataHelper::CountOf(town.bag, recipe) < 4)
                        Helper::StartCraft(shop, place, recipe);
        }
    }
    void Sell() {
        for (const ShopItem& piece : Helper::OffTheShelves())
            Helper::PutOnSale({.key = piece->itemKey, .item = piece}, Helper::Worth(piece->itemKey));
    }
    void Listen() {
        // The requests are answered job by job, and the cleaning waits until all four jobs have
        // been gone through.
        for (int job = 2; job <= 5; ++job)
            for (const int id : Helper::FilterChangeClassByTarget(job))
                Helper::AcceptChangeClass(*heroes.GetEntityFromID(id));
        Helper::CleanChangeClassData();
    }
    // The best five who are free go where they are nearly a match for whoever waits there.
    void Send() {
        town.CheckTeamIds();
        // The next area comes first and so gets the pick of the best heroes; open missions share
        // those who are left. The board holds pairs, an id at 2 * place and its state right behind
        // it.
        std::vector<int> targets{town.MapOpendCount() + 1};
        for (int place = 0; place < DataManager::missonCount; ++place)
            if (town.missonIds[2 * place + 1] == DataManager::missonOpen) targets.push_back(town.missonIds[2 * place]);
        for (const int target : targets) {
            const int team = Helper::IdleTeam();
            std::vector<Hero*> best = Helper::Candidates();
            // A state of -1 means that he is free. Without this, a hero who is asleep or at work
            // could be drafted.
            std::erase_if(best, [](const Hero* hero) { return hero->HeroState() != -1; });
            std::ranges::sort(best, std::greater(), &Hero::BattleScore);
            int place = 0;
            // The place moves on only when a hero was accepted, so a refusal leaves no gap: the
            // next best is tried there.
            for (const Hero* hero : best)
                if (place < 5 && Helper::PlaceHero(team, place, hero->id)) ++place;
            // Against an enemy power of 1,000 a team needs more than 900. The first condition
            // skips targets that aren't a positive id.
            if (target > 0 && Helper::TeamPower(team) > 0.9 * Helper::EnemyPower(target))
                Helper::SendTeam(team, target);
            // This runs after a successful departure too, so it has to leave a team on its way
            // alone. For all others it frees the heroes for the next target.
            Helper::ReleaseTeam(team);
        }
    }
    void Govern() {
        // Make stands before Sell, so that pieces fetched in this round are on the shelves at
        // once.
        Build();
        Hire();
        AskForMaterials();
        Make();
        Sell();
        Listen();
        Send();
    }
};

TEST_F(MayorTest, ATownThrivesForThreeYears) {
    struct : HeroView {
        void Arrives(const Hero& hero, int location) override {
            // Only the latest journey is kept, since the test asks how long ago it was.
            if (IsOutside(location)) travelled[hero.id] = Clock::Now();
        }
        std::map<int, double> travelled;
    } view;
    std::map<int, int> lines;
    // That makes 432 rounds of 300 seconds each.
    for (int passed = 0; passed < 12 * Season; passed += Day / 3) {
        Govern();
        Live(Day / 3);
        for (auto& [building, log] : town.buildingLogs) {
            // A log line starts with its number, and stoi stops at the first bar: "07|c2&h10|100"
            // counts as 7. The log is then cleared, or its lines would be counted again next
            // round.
            for (const std::string& line : log) ++lines[std::stoi(line)];
            log.clear();
        }
    }
    const int people = heroes.GetCount();
    int levels = 0, idle = 0;
    for (const Hero* hero : heroes.Townsmen()) {
        levels += hero->level;
        // A hero who has never been outside gets the time 0 here and so counts as idle.
        idle += Clock::Now() - view.travelled[hero->id] > Season;
    }
    EXPECT_GT(people, 35);
    // Whole numbers are divided, so the average level has to reach 14. Likewise, of 36 people at
    // most 8 may be idle.
    EXPECT_GT(levels / people, 13);
    EXPECT_LT(idle, people / 4) << "stroll through the town instead of travelling";
    EXPECT_GE(town.BuildingLevel(Building::TownHall), 3);
    EXPECT_GE(town.MapOpendCount(), 2);
    EXPECT_GE(town.missonRecord.size(), 4);
    EXPECT_GT(town.coin, 100000);
    for (const auto& [line, deed] : {std::pair{4, "brings materials"},
                                     {7, "sleeps at the inn"},
                                     {11, "buys gear"},
                                     {32, "has it repaired"},
                                     {40, "buys potions"},
                                     {41, "drinks"},
                                     {42, "eats"},
                                     {43, "works on the farm"},
                                     {48, "takes a course"}})
        EXPECT_GT(lines[line], 10) << "hardly anybody " << deed;
}
