/*
 * Checks when the adviser writes a letter, when he keeps quiet and when a letter goes again.
 * Called without arguments, CheckCondition goes through the subjects once, while with arguments it
 * is told of one event. Letters land in town.assistantMsgs, and Advisor::cd holds how long a
 * subject still has to rest. That map is static and outlives a test, so the fixture empties it and
 * tests set the rests they need.
 */
#include "Advisor.h"

#include <set>

#include "BattleTest.h"
#include "BuildingSites.h"
#include "Concerns.h"
#include "Craft.h"
#include "Proposals.h"
#include "Recipes.h"
#include "Requests.h"
#include "assistantConfig.h"
#include "buildingConfig.h"
#include "formulaConfig.h"
#include "materialConfig.h"

TEST(Advisor, DoesNotSayEverythingAtOnce) {
    // A fixed seed makes the drawn rests the same in each run, without which the count of eleven
    // below could fail by chance.
    Random::Seed(7);
    Advisor::cd = {{5, 77}};
    Advisor::InitAllCd();
    std::set<int> tenths;
    for (const assistantConfig& subject : assistantConfigMgr::Instance()) {
        const int rest = Advisor::cd.at(subject.id);
        if (subject.id == 5) {
            EXPECT_EQ(rest, 77) << "it was resting already";
            continue;
        }
        // A rest has to be a whole number of tenths of cdMax. If cdMax were 100, 30 would pass
        // with 300 % 100 = 0, while 35 would leave 50.
        EXPECT_EQ(rest * 10 % subject.cdMax, 0) << subject.id;
        tenths.insert(rest * 10 / subject.cdMax);
    }
    // From 0 to 10 tenths there are eleven possible values, and among the subjects each must come
    // up at least once.
    EXPECT_EQ(tenths.size(), 11u) << "from none to the whole rest";
}

struct AdvisorTest : BattleTest {
    AdvisorTest() { Advisor::cd.clear(); }
};

TEST_F(AdvisorTest, MentionsEachThingOnceWhileItIsOnHisList) {
    using enum assistantConfig::Type;
    Advisor::CheckCondition(NewArea, 1, {"p2"});
    Advisor::CheckCondition(NewArea, 1, {"p2"});
    // The same text under another subject adds no second letter, and it starts no rest for that
    // subject either, as the map below shows.
    Advisor::CheckCondition(Defeat, 1, {"p2"});
    ASSERT_EQ(town.assistantMsgs.size(), 1u);
    EXPECT_EQ(town.assistantMsgs[0].id, 21);
    EXPECT_EQ(town.assistantMsgs[0].wordId, 95101);
    // A new letter carries its time with a minus sign, and saving and loading must keep that sign.
    EXPECT_EQ(town.assistantMsgs[0].postTime, -Now);
    EXPECT_EQ(Advisor::cd, (std::map<int, int>{{21, 1200}}));

    town.Save(true);
    ASSERT_TRUE(Reopen());
    ASSERT_EQ(town.assistantMsgs.size(), 1u) << "it waits until it is read";
    EXPECT_EQ(town.assistantMsgs[0].text, "p2");
    EXPECT_EQ(town.assistantMsgs[0].postTime, -Now);

    // Makes the list one longer than 6 + 3 * level, which is 10 letters at level 1. An ordinary
    // defeat is then dropped, but new areas still get through.
    town.assistantMsgs.resize(6 + 3 * town.BuildingLevel(1) + 1);
    Advisor::CheckCondition(Defeat, 1, {"c2&h120"});
    EXPECT_NE(town.assistantMsgs.back().id, 22) << "he has enough to say";
    for (const char* area : {"p3", "p4"}) {
        Advisor::CheckCondition(NewArea, 1, {area});
        EXPECT_EQ(town.assistantMsgs.back().text, area) << "nobody would tell of it later";
    }
}

TEST_F(AdvisorTest, CallsAnAreaNewOnce) {
    // The same victory twice: the first opens area 2 and brings the letter "p3", the second finds
    // it open and brings none.
    for (const std::string news : {"p3", ""}) {
        AddParty({2, 3, 4}, 70).expedition = 2;
        Begin(201);
        Finish();
        ASSERT_TRUE(town.IsMapOpened(2));
        EXPECT_EQ(town.assistantMsgs.empty() ? "" : town.assistantMsgs[0].text, news);
        town.assistantMsgs.clear();
        // The next round adds a party of its own, so this one has to go first.
        heroes.Clear(false);
    }
}

// Each subject in a town that has the reason to write about it, and in the same one without. There the letter goes,
// too.
TEST_F(AdvisorTest, WritesWhileThereIsAReason) {
    constexpr int sword = 111101, cloth = 101, asked = 100;
    for (int id = Building::Church; id <= Building::Harbour; ++id) town.build[id].level = 2;
    Hero &rich = AddHero(1, 2, 30), &other = AddHero(2, 2, 10);
    // Replaces what the owner has on sale by count pieces that were put there five days ago. Each
    // is an object of its own, so a change to one leaves the others alone.
    const auto offer = [this](int owner, int item, SaleFlag flag, int count = 1) {
        constexpr int days = 5 * 86400;
        const shopItemInfo piece{owner, item, Now - days, 100, flag};
        town.shop[owner].clear();
        for (int i = 0; i < count; ++i) town.shop[owner].push_back(std::make_shared<shopItemInfo>(piece));
    };
    const auto fillPantry = [this] {
        for (const materialConfig& material : materialConfigMgr::Instance()) {
            town.Discover(material.id);
            town.bag[material.id] = 900;
        }
    };
    const auto emptyPantry = [this] { town.bag.clear(); };
    const auto haveCoins = [this](float share) {
        town.coin = static_cast<int>(static_cast<float>(town.MaxCoin()) * share);
    };
    const auto buildAllBut = [this](int last) {
        // The comparison counts as 1 for the building named, which leaves it one level below its
        // highest while the others are finished.
        for (const int id : Helper::ListedBuildings()) town.build[id].level = Helper::GetBuildMaxLv(id) - (id == last);
    };
    // The cases run in this order in one town and what they change stays, so moving or removing
    // one can take away the reason of a later one. Where a subject needs other conditions, its
    // case has to set them itself.
    const struct {
        int subject;
        std::function<void()> arises, passes;
    } cases[] = {
        {1, [&] { town.shop.clear(); }, [&] { town.bag[sword] = 1; }},
        {7, [&] { offer(kPlayer, sword, SaleFlag::Unsold); }, [&] { offer(kPlayer, sword, SaleFlag::OnSale); }},
        {13, [&] { other.equipment[0] = sword; }, [&] { rich.equipment[0] = sword; }},
        {17, [] {}, [&] { town.build[Building::JewelleryShop].level = 0; }},
        {19, [&] { town.Discover(cloth), rich.bag[cloth] = 60; },
         [&] {
             town.task[cloth] = {asked, asked};
         }},
        {20,
         [&] {
             // This subject does not arise from the state of the town alone, so the event is
             // reported by hand. The task is emptied first because the case before has filled it,
             // which would settle the matter at once.
             town.task[cloth] = {}, Advisor::CheckCondition(assistantConfig::Materials, 2, {"m101", cloth});
         },
         [&] {
             town.task[cloth] = {asked, asked};
         }},
        {22,
         [&] {
             // A defeat is an event, too, and is therefore reported here rather than found by the
             // round of checks.
             Advisor::CheckCondition(assistantConfig::Defeat, 1, {"c2&h20", 2});
         },
         [&] { other.stationMark = Hero::Visitor; }},
        {24, [&] { offer(1, sword, SaleFlag::OnSale); }, [&] { town.shop[1][0]->saleTime = -1; }},
        {30, [&] { haveCoins(0.9f); }, [&] { haveCoins(0.5f); }},
        {31, [&] { haveCoins(1); }, [&] { haveCoins(0.9f); }},
        {32,
         [&] {
             town.studyPoints = {100, 100, 100};
         },
         [&] { town.formula = RecipesOf(formulaConfig::Gear); }},
        {33, [&] { fillPantry(), haveCoins(0), rich.coin = 5000; }, [&] { rich.coin = 500; }},
        {33, [&] { rich.coin = 5000; },
         [&] { emptyPantry(), town.build[Building::Church].state = 1; }},  // there is nothing to spend coins on
        {34,
         [&] {
             town.marketInfoMap[cloth] = {cloth, 0, 5};
         },
         [&] { town.bag[cloth] = 900; }},
        {35, [&] { Helper::DiscoverCrops(); },
         [&] {
             town.task[801] = {1, asked};
         }},
        {36, fillPantry, emptyPantry},
        {37, fillPantry, emptyPantry},
        {38, fillPantry, emptyPantry},
        {39, [&] { offer(kPlayer, sword, SaleFlag::Unsold, 201); },
         [&] {
             town.tradeInfoList = {{100, Now}};
         }},
        {40,
         [&] {
             // The case of subject 22 left this hero as a visitor, so his mark is taken back
             // before he can be a reason again. The other bag is emptied so that it gives no
             // reason of its own.
             other.stationMark = 0, other.bag = {{cloth, 60}}, rich.bag.clear();
         },
         [&] { other.bag[cloth] = 9; }},
        {41, [&] { other.exp = 0; }, [&] { heroes.RemoveEntity(other.id); }},
        {42,
         [&] {
             town.changeClassInfoMap = {{5, {5, 2, 0}}, {6, {6, 2, 0}}, {7, {7, 21, 0}}};
         },
         [&] { town.changeClassInfoMap[7].targetClass = -21; }},
        {46, [&] { AddHero(3, 21, 60), town.skill.clear(), fillPantry(), haveCoins(1); },
         [&] {
             town.skill[200] = {2, 600, Now, 200};
         }},
        {30, [&] { buildAllBut(Building::Inn), haveCoins(0.9f); }, [&] { ++town.build[Building::Inn].level; }},
        {31, [&] { buildAllBut(Building::Inn), haveCoins(1); }, [&] { ++town.build[Building::Inn].level; }},
    };
    for (const auto& [subject, arises, passes] : cases) {
        // Tells whether exactly one letter on the subject is there after thirty rounds, so a
        // double counts as a failure, too. The subject gets no rest and the others a very long
        // one. On the second call a letter that is absent is thus due to the reason having passed,
        // not to a rest.
        const auto writes = [&, subject = subject] {
            for (const assistantConfig& other : assistantConfigMgr::Instance())
                Advisor::cd[other.id] = other.id == subject ? 0 : 100000;
            for (int minute = 0; minute < 30; ++minute) Advisor::CheckCondition();
            return std::ranges::count(town.assistantMsgs, subject, &DataManager::AssistantMsgInfo::id) == 1;
        };
        // Cleared before arises, because some cases report their event there. It is not cleared
        // again before passes, so the old letter has to be withdrawn for the second check to hold.
        town.assistantMsgs.clear();
        arises();
        EXPECT_TRUE(writes()) << subject;
        passes();
        EXPECT_FALSE(writes()) << subject;
    }
}

TEST_F(AdvisorTest, ProposesGearForItsWearerAndWhatCanBeMadeFirst) {
    constexpr int weapon = 1, shoes = 4, warrior = 2, mage = 3;
    town.build[Building::WeaponShop].level = town.build[Building::ArmourShop].level = 2;
    town.coin = 100000;
    int id = 0;
    for (const int classId : {warrior, mage}) {
        const Hero& hero = AddHero(++id, classId, 15);
        for (const int part : {weapon, shoes}) {
            town.bag.clear();
            const std::vector<int> recipes = Helper::GearToMake(part, &hero);
            // At least two recipes are needed, or the first and the last would be the same and the
            // check below would say nothing.
            ASSERT_GT(recipes.size(), 1u);
            for (const int recipe : recipes) EXPECT_TRUE(hero.IsCanUse(recipe)) << recipe;
            // Buys the materials for just the recipe that came last. Asked again, the list must
            // begin with something that can be made, so having the materials has to outweigh the
            // order from before.
            for (const MaterialCost& need : formulaConfigMgr::Instance()[recipes.back()].res)
                town.bag[need.id] = need.num;
            EXPECT_TRUE(Helper::IsEnoughRes(Helper::GearToMake(part, &hero).front()));
        }
    }
}

TEST_F(AdvisorTest, WhoeverLagsBehindKeepsHisLetterWhenAnotherIsWeakerStill) {
    for (const int id : {1, 2, 3, 4}) AddHero(id, 2, 10 * id);  // the older, the weaker for his level
    // Hero 4 is weaker for his level than hero 3, yet hero 3 still lags and keeps his letter. Hero
    // 1 does not lag, so his is dropped.
    for (const auto& [hero, lags] : {std::pair{3, true}, {1, false}}) {
        town.assistantMsgs.clear();
        Advisor::CheckCondition(assistantConfig::Weakest, 1, {"h", hero});
        Advisor::DropSettled();
        EXPECT_EQ(town.assistantMsgs.size() == 1, lags);
    }
}

TEST_F(AdvisorTest, LeavesASubjectAloneForAWhileOnceItsLetterHasGone) {
    constexpr int fullBag = 40, cloth = 101, day = 15;
    Hero& hero = AddHero(1);
    // A huge rest keeps the other subjects quiet, so a letter in the list can only be about the
    // full bag.
    for (const assistantConfig& subject : assistantConfigMgr::Instance())
        Advisor::cd[subject.id] = subject.id == fullBag ? 0 : 1000000;
    const auto fill = [&](int count) { hero.bag = {{cloth, count}}; };
    // Counts rounds until a letter is there and gives up at 100, so that a subject which stays
    // silent fails the test instead of hanging it. With a letter already in the list it returns 0.
    const auto minutesToALetter = [&] {
        int minutes = 0;
        for (; town.assistantMsgs.empty() && minutes < 100; ++minutes) Advisor::CheckCondition();
        return minutes;
    };
    fill(60);
    EXPECT_LT(minutesToALetter(), day);
    for (const bool byHand : {false, true}) {
        // An hour with the bag still full must leave the one letter as it is, with no second one
        // beside it.
        for (int minute = 0; minute < 60; ++minute) Advisor::CheckCondition();
        ASSERT_EQ(town.assistantMsgs.size(), 1u);
        if (byHand) {
            town.assistantMsgs.clear();
        } else {
            // 40 pieces are no longer a full bag, so the next round withdraws the letter. In the
            // second pass it is deleted by hand while the bag stays full.
            fill(40);
            Advisor::CheckCondition();
            ASSERT_TRUE(town.assistantMsgs.empty());
            fill(60);
        }
        const int minutes = minutesToALetter();
        // The first letter came in under 15 rounds because its rest was 0. After a letter has
        // gone, either way, the next has to take longer than that, yet still come within 100.
        EXPECT_GT(minutes, day) << byHand;
        EXPECT_LT(minutes, 100) << byHand;
    }
}
