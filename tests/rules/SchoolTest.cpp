/*
 * Checks how a hero's wish for another class is filed, accepted and carried out, and how heroes
 * come by skills, training and hall research. The tests set up halls, coins and heroes by hand,
 * call a rule on the hero or in Helper, and read the effects back from the town's maps, purses and
 * logs. Where chance matters, Random::Script fixes the draws beforehand; where time matters,
 * Clock::Advance or UpdateTrainTime moves it on.
 */
#include "ClassChange.h"
#include "ClassSkills.h"
#include "NewClass.h"
#include "Study.h"
#include "TownTest.h"
#include "TownView.h"
#include "buildingConfig.h"
#include "skillConfig.h"

// What heroes learn, and what they become.
struct SchoolTest : TownTest {};

// The first case just meets the conditions and the others spoil one value each: 499 coins instead
// of 500, level 9 instead of 10, no hall, a fourth warrior in a hall of level 1, or a closed
// class.
TEST_F(SchoolTest, AnAdventurerAsksForAClassThatHeCanHave) {
    const struct {
        int coins, level, hall, warriors;
        bool closed;
        NewClass hurdle;
    } cases[] = {{500, 10, 1, 3, false, NewClass::Ready},   {499, 10, 1, 3, false, NewClass::Coins},
                 {500, 9, 1, 3, false, NewClass::NotYet},   {500, 10, 0, 3, false, NewClass::Hall},
                 {500, 10, 1, 4, false, NewClass::Crowded}, {500, 10, 1, 3, true, NewClass::Closed}};
    for (const auto& [coins, level, hall, warriors, closed, hurdle] : cases) {
        const bool asks = hurdle == NewClass::Ready;
        heroes.Clear(false);
        town.changeClassInfoMap.clear();
        town.build[Building::WarriorsHall] = {hall};
        town.classTreeInfoMap[2] = {2, closed, 0};
        // Three warriors take ids 2 to 4, which leaves id 1 to the hero who asks.
        for (int id = 2; id < 2 + warriors; ++id) AddHero(id, 2);
        Hero& hero = AddHero(1, 1, level);
        hero.coin = coins;
        EXPECT_EQ(Helper::HurdleToNewClass(hero), hurdle) << coins << level << hall << warriors << closed;
        hero.Transfer(1, 2);
        EXPECT_EQ(town.changeClassInfoMap.contains(1), asks) << coins << level << hall << warriors << closed;
        hero.Transfer(1, 3);
        EXPECT_EQ(town.changeClassInfoMap.size(), asks) << "one wish at a time";
        // A filed wish is a hurdle itself from now on, while the refused cases still report their
        // old one.
        EXPECT_EQ(Helper::HurdleToNewClass(hero), asks ? NewClass::Asked : hurdle);
    }
}

// The first draw decides whether he gives at all: 40 gives nothing, 41 does. The second is the
// sum, capped by his purse, so 5000 becomes 10000 / 4 = 2500.
TEST_F(SchoolTest, SomeThankForTheirNewClassWithAPartOfTheirCoins) {
    const struct {
        int target;
        std::vector<double> draws;
        int gift;
    } cases[] = {{2, {40}, 0}, {2, {41, 1500}, 1500}, {21, {41, 5000}, 2500}};
    Hero& hero = AddHero(1, 1, 30);
    for (const auto& [target, draws, gift] : cases) {
        town.coin = 0;
        hero.coin = 10000;
        // Written straight into the map, the wish passes by the conditions of Transfer, so one
        // hero can be accepted three times running.
        town.changeClassInfoMap[1].targetClass = target;
        Random::Script(draws);
        EXPECT_EQ(Helper::AcceptChangeClass(hero), gift);
        EXPECT_EQ(town.coin, gift) << "never more than a quarter of what he has";
        EXPECT_EQ(hero.classId, target);
    }
}

TEST_F(SchoolTest, ASpecialHeroHasHisOwnWay) {
    town.build[Building::PriestsHall] = {3};
    for (int id = 2; id < 9; ++id) AddHero(id, 41);
    Hero& hero = AddHero(1, 4, 30);
    hero.spId = 2;
    hero.quality = 3;
    hero.coin = 2000;
    // The refused class comes first, as a wish already filed would spoil the check for an empty
    // map. Hero, hall and purse are the same for both calls, so the target alone makes the
    // difference.
    hero.Transfer2(4, 42);
    EXPECT_TRUE(town.changeClassInfoMap.empty());
    hero.Transfer2(4, 41);
    EXPECT_EQ(town.changeClassInfoMap[1].targetClass, 41);
}

TEST_F(SchoolTest, ANewClassBringsItsOwnSkills) {
    // The view is handed to nobody, yet ChangeClass reaches it, so it has to exist before that
    // call.
    struct : TownView {
        void PlayEffect(const char* sound) override { played = sound; }
        std::string played;
    } view;
    Hero& hero = AddHero(1, 2, 30);
    EXPECT_EQ(hero.battleSkills, (std::map<int, int>{{201, 0}, {211, 0}}));
    hero.coin = 1500;
    hero.location = Location::WarriorsHall;
    hero.ChangeClass(2, 21);
    EXPECT_EQ(hero.coin, 0);
    EXPECT_EQ(hero.battleSkills, (std::map<int, int>{{2101, 0}, {2111, 0}}));
    EXPECT_EQ(hero.attr.att, hero.AttrAt(30, 1, {}).att);
    EXPECT_EQ(hero.MaxLevel(), 70);
    EXPECT_EQ(town.buildingLogs[9], std::vector<std::string>{"16|c2&h10|c21"});
    EXPECT_EQ(view.played, "change_job.mp3");
}

// The last digit is the level, the digits before it the skill. 202 is refused because 203 is
// known, but the call still drops 201 from the map it is given; 204 then replaces 203.
TEST_F(SchoolTest, AHigherSkillReplacesTheLowerOnes) {
    std::map<int, int> skills{{193, 0}, {201, 0}, {203, 0}, {211, 0}};
    EXPECT_FALSE(Helper::CanStudyNewSkill(202, skills, true));
    EXPECT_EQ(skills, (std::map<int, int>{{193, 0}, {203, 0}, {211, 0}}));
    EXPECT_TRUE(Helper::CanStudyNewSkill(204, skills, true));
    EXPECT_EQ(skills, (std::map<int, int>{{193, 0}, {211, 0}}));
}

TEST_F(SchoolTest, HeStudiesPassiveSkillsLevelByLevel) {
    Hero& hero = AddHero(1, 2, 13);
    EXPECT_EQ(hero.GetStudyPoint(), 2);
    hero.InitStudySkill();
    ASSERT_EQ(hero.studyRecord.size(), 3);
    // A copy, as the hero's own record may change once he has taken a skill.
    const std::vector<int> offer = hero.studyRecord;
    for (int row : offer) EXPECT_EQ(row % 10, 1);
    hero.InitStudySkill();
    EXPECT_EQ(hero.studyRecord, offer) << "it stands until he has taken one";
    EXPECT_TRUE(hero.CompleteStudySkill(1));
    EXPECT_FALSE(hero.CompleteStudySkill(1));
    EXPECT_FALSE(hero.CompleteStudySkill(3));
    EXPECT_EQ(hero.skills, (std::map<int, int>{{offer[1], 1}}));
    EXPECT_FALSE(hero.skillValues.empty());
    EXPECT_EQ(hero.GetStudyPoint(), 1);

    // The key stays that of the first level while the value counts the levels learnt: 111 at 1
    // opens 112, and a skill at 3 has nothing more to offer.
    hero.skills = {{111, 1}, {121, 3}};
    std::vector<int> open;
    Helper::GiftSkillList(hero.skills, open);
    EXPECT_EQ(open.size(), 17);
    EXPECT_EQ(open.front(), 112);
    hero.studyRecord = {131, 141, 112};
    EXPECT_EQ(hero.GetStudyIndex(), 2) << "left to himself he goes on with what he has begun";
}

TEST_F(SchoolTest, WhoPaysForOtherSkillsSeesOthers) {
    Hero& hero = AddHero(1, 2, 13);
    town.diamond = 1000;
    std::vector<int> open;
    Helper::GiftSkillList({}, open);
    // Everything is learnt to the end but four skills. With three on offer, a change has to bring
    // in the fourth, so the new set must differ from the one before, whatever its order.
    for (const int row : open) hero.skills[row] = 3;
    for (int i = 0; i < 4; ++i) hero.skills.erase(open[i]);
    for (int i = 0; i < 10; ++i) {
        const std::vector<int> before = hero.studyRecord;
        EXPECT_TRUE(Helper::ChangeOffer(hero));
        EXPECT_FALSE(std::ranges::is_permutation(hero.studyRecord, before));
    }
    hero.skills[open[0]] = 3;
    const int diamonds = town.diamond;
    EXPECT_FALSE(Helper::ChangeOffer(hero)) << "only three are left";
    EXPECT_EQ(town.diamond, diamonds);
}

TEST_F(SchoolTest, AHallTrainsOneHeroACourse) {
    town.coin = 0;
    for (int id : {1, 2, 3}) {
        Hero& hero = AddHero(id, 2);
        hero.location = Location::WarriorsHall;
        hero.coin = 600;
        EXPECT_TRUE(hero.StartTrain(Building::WarriorsHall));
        // Two courses are taken, for 1100 coins together. The third hero finds none free:
        // StartTrain still returns true, but his trainTime stays 0 and he pays nothing.
        EXPECT_EQ(hero.trainTime, id == 3 ? 0 : 300);
        EXPECT_EQ(hero.StartTrain(Building::WarriorsHall), id == 3) << "he is training already";
    }
    EXPECT_EQ(town.coin, 500 + 600);
    Hero& hero = *heroes.GetEntityFromID(1);
    EXPECT_FALSE(hero.UpdateTrainTime(299));
    EXPECT_TRUE(hero.UpdateTrainTime(1));
    const int course = hero.trainId;
    // trainId counts from one, trainParams from zero.
    hero.AddTrainParam(course - 1, 1);
    EXPECT_EQ(hero.trainParams[course - 1], 1);
    EXPECT_EQ(hero.HeroState(), -1);
}

TEST_F(SchoolTest, AHallResearchesOneLevelAtATimeAndThenTeachesIt) {
    constexpr int sweep = 200, other = 210;
    // ResearchSkill answers with something empty when the research has begun, so true means begun.
    const auto begin = [](int skill, int level) {
        return Helper::ResearchSkill(skillConfigMgr::Instance().At(skill, level)).empty();
    };
    town.build[Building::WarriorsHall] = {1};
    town.coin = 3999;
    EXPECT_EQ(Helper::ResearchedLevel(sweep), 1) << "the first level comes by itself";
    EXPECT_FALSE(begin(sweep, 2)) << "it takes 4000 coins";
    town.coin = 50000;
    // Coins are plentiful here, so the refusals come from the levels: 1 is known already, and 3
    // would skip 2.
    EXPECT_FALSE(begin(sweep, 1) || begin(sweep, 3) || begin(other, 3));
    EXPECT_TRUE(begin(sweep, 2));
    EXPECT_EQ(town.coin, 46000);
    EXPECT_FALSE(begin(other, 2)) << "the hall is busy";
    EXPECT_EQ(Helper::ResearchedLevel(sweep), 1);
    // 359 + 1 = 360 ends the research, and the level counts without a call to finish it.
    Clock::Advance(359);
    EXPECT_EQ(Helper::SkillResearchLeft(Building::WarriorsHall), 1);
    Clock::Advance(1);
    EXPECT_EQ(Helper::SkillResearchLeft(Building::WarriorsHall), 0);
    EXPECT_EQ(Helper::ResearchedLevel(sweep), 2);

    EXPECT_TRUE(begin(other, 2));
    town.diamond = 0;
    // A refusal for want of diamonds leaves the research running, so that it can still be finished
    // below.
    EXPECT_FALSE(Helper::FinishSkillResearch(Building::WarriorsHall));
    town.diamond = 100;
    EXPECT_TRUE(Helper::FinishSkillResearch(Building::WarriorsHall));
    EXPECT_LT(town.diamond, 100);
    EXPECT_EQ(Helper::ResearchedLevel(other), 2);
}
