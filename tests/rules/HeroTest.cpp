/*
 * Holds heroes to exact numbers: attributes and battle score, experience, coins and taxes,
 * talents, teams, and the ways to a higher grade. The tests work on heroes registered in the
 * shared town and often set fields directly, so attributes have to be recomputed with MakeAttr
 * before they are compared. Where a loop uses the same id again, the old hero is removed first.
 * Several tests set the town's level as well, since it limits what experience a hero can gain.
 */
#include <functional>

#include "ExpBooks.h"
#include "Merge.h"
#include "Names.h"
#include "Text.h"
#include "TownTest.h"
#include "buildingConfig.h"
#include "expeditionConfig.h"

struct HeroTest : TownTest {
    // A warrior of level 10 who was not born in this month.
    Hero& AddWarrior(int id) {
        Hero& hero = AddHero(id, 2, 10);
        // Month 1 is the current one here: a birth in it raises the attributes as much as grade 3
        // does, which would spoil the base values.
        hero.birthMonth = 2;
        return hero;
    }
};

TEST_F(HeroTest, StrengthComesFromClassGradeGodsGearTalentsAndTraining) {
    constexpr int sword = 111103;
    // Without changes he has 40, 60 and 480. Grade 3 adds a quarter to each, giving 50, 75 and
    // 600, while the god adds a tenth to the attack alone, giving 44.
    const struct {
        const char* what;
        std::function<void(Hero& hero)> change;
        int attack, defence, hp;
    } cases[] = {{"nothing more", [](Hero&) {}, 40, 60, 480},
                 {"grade 3", [](Hero& hero) { hero.quality = 3; }, 50, 75, 600},
                 {"his birthday's month", [](Hero& hero) { hero.birthMonth = 1; }, 50, 75, 600},
                 {"the warriors' god", [](Hero& hero) { hero.prayId = 1; }, 44, 60, 480},
                 {"a good sword", [](Hero& hero) { hero.UpdateEquipment(0, sword); }, 148, 60, 480},
                 {"a noble at his best",
                  [](Hero& hero) {
                      hero.talents = {{9014, 0}}, hero.skills = {{111, 3}};
                  },
                  40, 60, 570},
                 {"some training",
                  [](Hero& hero) {
                      hero.trainParams = {5, 0, 50};
                  },
                  45, 69, 480}};
    town.prayInfoMap[1] = {1, 8, 0};
    for (const auto& [what, change, attack, defence, hp] : cases) {
        Hero& hero = AddWarrior(1);
        change(hero);
        hero.MakeAttr();
        EXPECT_EQ(std::tie(hero.attr.att, hero.attr.def, hero.attr.hpMax), std::tie(attack, defence, hp)) << what;
        heroes.RemoveEntity(1);
    }
}

TEST_F(HeroTest, AskingForHisStrengthChangesNothing) {
    Hero& hero = AddWarrior(1);
    hero.talents[9014] = 5;
    hero.UpdateEquipment(0, 111103);
    const HeroRecord before = hero;
    Random::Script({0});
    EXPECT_EQ(hero.BattleScore(), 4560);
    EXPECT_EQ(hero.BattleScoreAt(11, 1), 4717);
    EXPECT_GT(hero.BattleScoreAt(10, 2), 4560);
    EXPECT_EQ(hero.equHp, before.equHp);
    EXPECT_EQ(hero.attr, before.attr);
    // The one scripted number is still waiting, so no score has drawn a random number.
    EXPECT_EQ(Random::Scripted(), 1);
}

TEST_F(HeroTest, WhatCheersHimUpIsSeenWhole) {
    Hero& hero = AddHero(1, 2, 10);
    // Each pass starts from mood 0 and stops where a full step no longer fits below 100: with 20
    // percent, at 80.
    for (const int percent : {1, 2, 5, 20})
        for (hero.moodPoint = 0; Hero::MoodPercent(hero.moodPoint) < 100 - percent;) {
            const int before = Hero::MoodPercent(hero.moodPoint);
            hero.Cheer(percent);
            EXPECT_GE(Hero::MoodPercent(hero.moodPoint), before + percent);
        }
}

TEST_F(HeroTest, TheTownHoldsBackWhoRunsAheadOfIt) {
    town.worldLevel = 10;
    for (const auto& [level, amount, gained] :
         {std::tuple{3, 100, 100}, {12, 100, 60}, {13, 100, 39}, {15, 100, 0}, {10, -100, -100}}) {
        Hero& hero = AddHero(1, 2, level);
        // AddExp returns the new total, so the gain is the difference. Two levels above the town
        // 60 of 100 remain, five above nothing, and a loss is taken in full.
        const std::int64_t before = hero.exp;
        EXPECT_EQ(hero.AddExp(amount) - before, gained) << level;
        heroes.RemoveEntity(1);
    }
}

TEST_F(HeroTest, EachSortOfClassHasItsLastLevel) {
    // High enough that the town holds back none of them before the last level.
    town.worldLevel = 70;
    for (const auto& [classId, last] : {std::pair{1, 10}, {2, 30}, {21, 70}}) {
        Hero& hero = AddHero(1, classId);
        hero.AddExp(100000000);
        EXPECT_EQ(hero.level, last);
        EXPECT_EQ(hero.attr.hpMax, hero.AttrAt(last, 1, {}).hpMax);
        // At the last level more experience changes nothing: the total stays at the maximum.
        EXPECT_EQ(hero.AddExp(1000), hero.MaxExp());
        heroes.RemoveEntity(1);
    }
    EXPECT_EQ(town.buildingLogs[1], (std::vector<std::string>{"05|c1&h10|10", "05|c2&h10|30", "05|c21&h10|70"}));
}

TEST_F(HeroTest, TaxesFollowLevelGradeClassAgeAndPurse) {
    Hero& hero = AddHero(1, 21, 60);
    hero.quality = 5;
    hero.age = 30;
    hero.coin = 100000;
    EXPECT_EQ(hero.MonthRevenue(), 8100);
    // The purse limits the tax: with 5000 coins he owes 4000 rather than 8100, and asking takes
    // nothing from him.
    hero.coin = 5000;
    EXPECT_EQ(hero.MonthRevenue(), 4000);
    EXPECT_EQ(hero.coin, 5000);
}

TEST_F(HeroTest, TalentsRaiseWhatHeGainsButNotWhatHeSpends) {
    Hero& hero = AddHero(1);
    hero.talents = {{9005, 0}, {9012, 0}};
    hero.MakeAttr();
    EXPECT_EQ(hero.AddCoin(100), 110);
    // A tenth more on spending too would leave 0 instead of 10. The next payment asks for more
    // than he has and stops at 0.
    EXPECT_EQ(hero.AddCoin(-100), 10);
    EXPECT_EQ(hero.AddCoin(-100), 0);
    EXPECT_EQ(hero.AddReputation(1000), 1100);
    // One point above 1000, and the whole amount is refused instead of being cut.
    EXPECT_EQ(hero.AddReputation(1001), 1100) << "nothing brings so much at once";
    EXPECT_EQ(town.reputation, 1100);
}

TEST_F(HeroTest, ASpecialHeroIsWhoHisStorySays) {
    const Hero hero(9, 1, 2);
    EXPECT_EQ(std::tie(hero.classId, hero.gender, hero.quality, hero.nameId), std::tuple(41, 1, 3, -2));
    EXPECT_EQ(hero.GetName(false), Helper::FindNameStr(-2, 1));
    EXPECT_EQ(hero.GetClassName(true, true), "c41&h-19");
    EXPECT_FALSE(Hero(10, 2, 1001).IsSpecial());
}

TEST_F(HeroTest, HisPlaceIsTold) {
    // The expected texts are English; the language is shared, so it is set back to 0 at the end.
    SetTextLanguage(2);
    Hero& hero = AddHero(1);
    const struct {
        int location, target, expedition;
        const char* text;
    } cases[] = {{Location::Inn, 5, 0, "Inn"},
                 {Location::InnRoom, 5, 0, "Inn"},
                 {Location::Street, Location::WayBack, 0, "Street"},
                 {Location::Street, Location::Guild, 0, "Go to Adventurers Association"},
                 {Location::Wild, 5, 0, "Wild area"}};
    for (const auto& [location, target, expedition, text] : cases) {
        hero.location = location;
        hero.targetLocation = target;
        EXPECT_EQ(hero.PositionText(), text);
    }
    // He still stands in the wild from the last case, so the expedition comes before the place.
    hero.expedition = -37;
    EXPECT_EQ(hero.PositionText(), expeditionConfigMgr::Instance()[3].name);
    SetTextLanguage(0);
}

TEST_F(HeroTest, WhoIsNowhereStartsAtTheGate) {
    Hero& hero = AddHero(1);
    hero.location = 18;
    // Nobody leads a team 7 here, so this number has to go as well.
    hero.teamId = 7;
    hero.LoadFSMState();
    EXPECT_EQ(hero.location, Location::CityGate);
    EXPECT_EQ(hero.teamId, -1);
    EXPECT_TRUE(hero.stateMachine.CurrentState());
}

TEST_F(HeroTest, HeMeansToVisitWhatStandsAndIsForHim) {
    for (int building : {Building::Inn, Building::Pub, Building::WarriorsHall, Building::MagesHall})
        town.build[building].level = 1;
    // Class 1 gets 19 and 20 at level 10 but not at 9; class 22 gets only 19 of them, and class 5
    // neither. A 0 in visitMap means still to be visited.
    const struct {
        int classId, level;
        std::vector<int> open;
    } cases[] = {{1, 9, {6, 10, 23}}, {1, 10, {6, 10, 19, 20, 23}}, {22, 40, {6, 10, 19, 23}}, {5, 20, {6, 10, 23}}};
    for (const auto& [classId, level, open] : cases) {
        Hero& hero = AddHero(1, classId, level);
        hero.ResetVisitMap();
        std::vector<int> found;
        for (const auto& [location, done] : hero.visitMap)
            if (done == 0) found.push_back(location);
        EXPECT_EQ(found, open) << classId;
        heroes.RemoveEntity(1);
    }
}

TEST_F(HeroTest, ATeamBreaksUpWithItsLeader) {
    for (int id : {1, 2, 3, 4}) AddHero(id).teamId = 1;
    // There is no hero 99; breaking up has to get past him and still reach all the others.
    heroes.GetEntityFromID(1)->memberIds = {2, 3, 4, 99};
    heroes.GetEntityFromID(3)->LeaveTeam();
    EXPECT_EQ(heroes.GetEntityFromID(1)->memberIds, (std::vector{2, 4, 99}));
    EXPECT_EQ(heroes.GetEntityFromID(4)->teamId, 1);
    heroes.GetEntityFromID(1)->LeaveTeam();
    for (const Hero* hero : heroes.Heroes()) EXPECT_EQ(hero->teamId, -1);
}

TEST_F(HeroTest, ExperienceBooksTellBeforehandWhatTheyBring) {
    town.worldLevel = 9;
    Hero& hero = AddHero(1, 1, 9);
    const Helper::Growing now = Helper::Foresee(hero, 0);
    EXPECT_EQ(std::tie(now.level, now.gained, now.needed, now.score), std::tuple(9, 0, 200, hero.BattleScore()));
    const Helper::Growing last = Helper::Foresee(hero, 5000);  // far beyond what an adventurer can become
    EXPECT_EQ(std::tie(last.level, last.gained, last.needed), std::tuple(10, 200, 200));
    EXPECT_EQ(last.score, hero.BattleScoreAt(10, 1));
    // Two of the first and one of the second already reach the 200, so 28 stay unread. In the next
    // case the one of the third is enough alone.
    EXPECT_EQ(Helper::BooksOfUse(hero, {30, 1, 0}), (BookCounts{2, 1, 0})) << "200 are all that he can use";
    EXPECT_EQ(Helper::BooksOfUse(hero, {3, 0, 1}), (BookCounts{0, 0, 1}));
    town.bag = {{975, 1}};
    EXPECT_FALSE(Helper::ReadBooks(hero, {0, 2, 0}));
    EXPECT_FALSE(Helper::ReadBooks(hero, {0, 0, 0}));
    // Two levels ahead of the town he gets 60 of 100. At town level 4 he is five ahead and gets
    // nothing, and the book stays in the bag.
    town.worldLevel = 7;
    EXPECT_EQ(Helper::Foresee(hero, 100).gained, 60) << "the town holds him back";
    town.worldLevel = 4;
    EXPECT_FALSE(Helper::ReadBooks(hero, {0, 1, 0}));
    EXPECT_EQ(Helper::WhyNoBooks(hero), Helper::Unteachable::AheadOfTown);
    EXPECT_EQ(town.bag[975], 1);
    town.worldLevel = 9;
    town.bag = {{974, 30}};
    EXPECT_TRUE(Helper::ReadBooks(hero, {30, 0, 0}));
    EXPECT_EQ(town.bag[974], 26) << "what teaches him nothing stays";
}

TEST_F(HeroTest, MergingRaisesOneHeroAndCostsTheOther) {
    constexpr int bad = 9003, good = 9001;
    ASSERT_TRUE(giftConfigMgr::Instance()[bad].harmful && !giftConfigMgr::Instance()[good].harmful);
    for (const auto& [roll, gained] : {std::pair{49, good}, {50, Helper::kFailed}}) {
        heroes.Clear(false);
        Hero &main = AddHero(1, 2, 20), &material = AddHero(2, 3, 20);
        main.age = 30;
        material.age = 40;
        main.talents = {{bad, 3}};
        material.talents = {{good, 7}};
        EXPECT_TRUE(Helper::IsCanMerge(main, material) && !Helper::IsCanMerge(main, main));
        const int before = main.AttrAt(20, 1, {}).hpMax;
        // The second number decides about the talent: 49 brings it, 50 does not. Grade, age and
        // health improve either way, and the other hero is lost either way.
        Random::Script({0, static_cast<double>(roll)});
        EXPECT_EQ(Helper::HeroMergeAlg(main, material), gained);
        EXPECT_EQ(main.talents, (gained == good ? std::map<int, int>{{good, 7}} : std::map<int, int>{{bad, 3}}));
        EXPECT_EQ(std::tie(main.quality, main.age), std::tuple(2, 12));
        EXPECT_GT(main.attr.hpMax, before);
        EXPECT_TRUE(material.IsVisitor());
        EXPECT_FALSE(Helper::IsCanMerge(main, AddHero(3, 2, 20))) << "his grade is too low now";
    }
}

TEST_F(HeroTest, WhoHasTheBestGradeMergesOnlyForABetterTalent) {
    constexpr int bad = 9003, good = 9001;
    Hero &main = AddHero(1, 2, 50), &material = AddHero(2, 3, 50);
    main.quality = material.quality = Helper::kBestGrade;
    material.talents = {{good, 7}};
    EXPECT_FALSE(Helper::IsCanMerge(main, material));
    // At the best grade a merge has to replace a harmful talent by a good one; with no talent to
    // lose he is refused, whatever the other offers.
    main.talents = {{bad, 3}};
    EXPECT_TRUE(Helper::IsCanMerge(main, material));
    material.talents = {{bad, 7}};
    EXPECT_FALSE(Helper::IsCanMerge(main, material));
}

TEST_F(HeroTest, TheGuildLetsAHeroRiseWhoIsKnownAndHasAMedal) {
    constexpr int medal = 991;
    // Guild level 2, 200 reputation and one medal are needed, and the last two are spent: 230 and
    // 2 become 30 and 1. The case that succeeds comes last because it raises his grade for good.
    const struct {
        int guild, reputation, medals;
        bool rises;
    } cases[] = {{1, 200, 1, false}, {2, 199, 1, false}, {2, 200, 0, false}, {2, 230, 2, true}};
    Hero& hero = AddHero(1, 2, 20);
    const int before = hero.attr.att;
    for (const auto& [guild, reputation, medals, rises] : cases) {
        town.build[Building::Guild] = {guild};
        town.bag[medal] = medals;
        hero.reputation = reputation;
        EXPECT_EQ(Helper::Advance(hero) == 0, rises) << guild << ' ' << reputation << ' ' << medals;
        EXPECT_EQ(hero.quality, rises ? 2 : 1);
    }
    EXPECT_EQ(hero.reputation, 30);
    EXPECT_EQ(town.bag[medal], 1);
    EXPECT_GT(hero.attr.att, before);
    EXPECT_EQ(town.buildingLogs[Building::TownHall].back(), "39|c2&h10|u1|u2");
    hero.quality = Helper::kBestGrade;
    EXPECT_NE(Helper::Advance(hero), 0);
}
