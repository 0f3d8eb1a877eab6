// What workshop and refining institute do with points, rune stones and gear that nobody bought.
#include "Batch.h"
#include "Boost.h"
#include "Develop.h"
#include "Disassemble.h"
#include "Medals.h"
#include "Storekeeping.h"
#include "TownTest.h"
#include "buildingConfig.h"
#include "itemConfig.h"
#include "npcbufferConfig.h"
#include "workshopConfig.h"

struct WorkshopTest : TownTest {
    static constexpr int Weapons = 1;
    static constexpr int Sword(int quality) { return itemConfig::KeyOf(11110, quality); }
    const workshopConfig& first = workshopConfigMgr::Instance()[1];

    // The piece is shared between the shop and the caller. Tests can thus compare pieces by
    // identity, see a changed key, and still look at one that the shop has dropped.
    ShopItem Keep(int itemKey, SaleFlag flag = SaleFlag::Unsold) {
        town.shop[0].push_back(std::make_shared<shopItemInfo>(shopItemInfo{0, itemKey, Now, 100, flag, 100}));
        return town.shop[0].back();
    }
};

TEST_F(WorkshopTest, MoreAndRarerPointsBringBetterQualitiesWithinReach) {
    using Shares = Helper::QualityShares;
    // The shares are percentages from the first quality to the fifth and add up to 100, except
    // without points, where all are 0. The same 20 points yield only the first quality when they
    // are of the first kind, the second and third when of the second, and the third to fifth when
    // of the third.
    const struct {
        int level;
        StudyPoints points;
        Shares shares;
    } cases[] = {{1, {}, {}},
                 {1, {20, 0, 0}, {100, 0, 0, 0, 0}},
                 {1, {0, 20, 0}, {0, 57, 43, 0, 0}},
                 {1, {0, 0, 20}, {0, 0, 46, 43, 11}},
                 {1, {7, 7, 6}, {0, 69, 31, 0, 0}},
                 {7, {0, 0, 140}, {0, 0, 33, 54, 13}}};
    for (const auto& [level, points, shares] : cases)
        EXPECT_EQ(Helper::SharesOf(Helper::CalDevelopChances(workshopConfigMgr::Instance()[level],
                                                             static_cast<int>(Helper::DevelopPower(points)))),
                  shares);
}

TEST_F(WorkshopTest, QualitiesAreDrawnAsOftenAsTheirSharesSay) {
    const Helper::QualityChances furnace = Helper::CalDevelopChances(first, 184);
    const Helper::QualityChances boost = Helper::CalQualityChances(Sword(2), std::array{Sword(3), Sword(3)});
    for (const Helper::QualityChances& chances : {furnace, boost}) {
        const Helper::QualityShares shares = Helper::SharesOf(chances);
        Helper::QualityShares drawn{};
        // DrawQuality answers from 1 to 5, hence the - 1. Counts out of 10,000 divided by 100 are
        // percentages; a share of 50 typically strays by about 0.5, so a tolerance of 2 leaves
        // ample room.
        for (int i = 0; i < 10000; ++i) ++drawn[Helper::DrawQuality(chances) - 1];
        for (size_t i = 0; i < shares.size(); ++i) EXPECT_NEAR(shares[i], drawn[i] / 100.0, 2);
    }
}

TEST_F(WorkshopTest, ANewRecipeIsLearnedAndAKnownOneLeavesFuel) {
    town.studyPoints = {30, 0, 5};
    town.coin = 2500;
    town.formula.clear();
    // The third argument sets the quality: by themselves, 20 points of the first kind would give
    // only quality 1.
    const Helper::Developed found = Helper::Develop(first, {20, 0, 0}, 2, Weapons);
    EXPECT_TRUE(found.isNew);
    EXPECT_EQ(itemConfig::QualityOf(found.recipe), 2);
    EXPECT_EQ(town.formula, std::vector{found.recipe});
    EXPECT_EQ(town.studyPoints, (StudyPoints{10, 0, 5}));
    EXPECT_EQ(town.coin, 1500);
    EXPECT_EQ(town.buildingLogs[Building::Workshop].back(), "27|f" + std::to_string(found.recipe));
    EXPECT_GT(Helper::LastDeveloped(), 0);

    // Fills the list with every number in the range, so that whatever recipe comes up is known
    // already. The next call spends all the 10, 0 and 5 points that are left, so the town then
    // holds just the fuel given back.
    for (int recipe = 111101; recipe < 999999; ++recipe) town.formula.push_back(recipe);
    const Helper::Developed known = Helper::Develop(first, {10, 0, 5}, 2, Weapons);
    EXPECT_FALSE(known.isNew);
    EXPECT_GE(known.left[0], 2);
    EXPECT_LE(known.left[0], 6);
    EXPECT_EQ(town.studyPoints, known.left);
}

TEST_F(WorkshopTest, FuelIsTakenAsFarAsItGoes) {
    town.studyPoints = {5, 3, 2};
    EXPECT_EQ(Helper::FillFurnace(first), town.studyPoints);
    town.studyPoints = {100, 0, 0};
    // The furnace of the first level takes 20 in all, so the 10 points above went in whole and
    // these 100 are cut.
    EXPECT_EQ(Helper::FillFurnace(first), (StudyPoints{20, 0, 0}));
    town.build[Building::Workshop] = {8};
    EXPECT_EQ(Helper::MaxDevelopLevel(), 7) << "there are no recipes beyond";
}

// A medal costs 2000 coins and two of item 971. At first both are short, and the material is what
// gets named; with enough of it, 1999 coins miss the price by one.
TEST_F(WorkshopTest, MedalsTakeRuneStonesAndCoins) {
    constexpr int bronze = 9912, noMaterial = 2062, noCoins = 2063;
    town.bag = {{971, 1}};
    town.coin = 1999;
    EXPECT_EQ(Helper::MakeMedal(bronze), noMaterial);
    town.bag[971] = 3;
    EXPECT_EQ(Helper::MakeMedal(bronze), noCoins);
    town.coin = 2500;
    EXPECT_EQ(Helper::MakeMedal(bronze), Helper::kMedalMade);
    EXPECT_EQ(town.bag, (std::map<int, int>{{971, 1}, {991, 1}}));
    EXPECT_EQ(town.coin, 500);
}

TEST_F(WorkshopTest, SacrificedGearMakesAnotherPieceBetter) {
    const ShopItem target = Keep(Sword(1)), best = Keep(Sword(5)), onSale = Keep(Sword(1), SaleFlag::OnSale);
    EXPECT_EQ(Boost::Targets(), ShopItems{target});
    Boost boost(target);
    EXPECT_EQ(boost.Offered(), ShopItems{best});
    EXPECT_EQ(boost.Commit(), Boost::Outcome::Nothing);

    Random::Script({0.5, 0.5});  // not the fifth quality at 12 %, but the fourth at 50 %
    EXPECT_TRUE(boost.Toggle(best));
    // Qualities are tried from the top down. Of the 87 % that miss the fifth, half take the
    // fourth, which makes 44, and 43 remain for the third.
    EXPECT_EQ(boost.Shares(), (Helper::QualityShares{0, 0, 43, 44, 13}));
    EXPECT_EQ(boost.Commit(), Boost::Outcome::Better);
    EXPECT_EQ(target->itemKey, Sword(4));
    EXPECT_EQ(Helper::KeptGear(), ShopItems{target});

    const ShopItem equal = Keep(Sword(1)), other = Keep(Sword(1));
    // The target is of the fourth quality by now, which a piece of the first cannot raise. Without
    // a chance the sacrifice is not used up.
    Boost vain(target);
    vain.Toggle(equal);
    EXPECT_EQ(vain.Commit(), Boost::Outcome::Nothing) << "it had no chance";
    EXPECT_FALSE(Helper::HasGone(*equal));

    Boost unlucky(Keep(Sword(1)));
    Random::Script({0.31});  // with 30 %
    unlucky.Toggle(equal);
    unlucky.Toggle(other);
    EXPECT_EQ(unlucky.Commit(), Boost::Outcome::Failed);
    EXPECT_TRUE(Helper::HasGone(*equal)) << "it is gone all the same";
}

TEST_F(WorkshopTest, ABoostNamesTheBestOfTheGoodGearThatItUsesUp) {
    Boost boost(Keep(Sword(1)));
    boost.Toggle(Keep(Sword(2)));
    EXPECT_FALSE(boost.TooGood());
    const ShopItem rare = Keep(Sword(3)), advanced = Keep(111701);
    boost.Toggle(rare);
    EXPECT_EQ(boost.TooGood(), rare);
    boost.Toggle(advanced);
    EXPECT_EQ(boost.TooGood(), advanced) << "it takes a hero of level 70 to wear it";
}

TEST_F(WorkshopTest, ResearchRaisesTheChancesOfABoost) {
    Boost boost(Keep(Sword(1)));
    for (int i = 0; i < 2; ++i) boost.Toggle(Keep(Sword(1)));
    const int before = boost.Shares()[1];
    town.townup[Research::Strengthening] = 0;
    // One piece is taken out and another put in, so there are two again and only the research
    // differs. Six more then make eight, the most a boost takes.
    boost.Toggle(boost.Pieces().front());
    boost.Toggle(Keep(Sword(1)));
    EXPECT_GT(boost.Shares()[1], before);
    for (int i = 0; i < 6; ++i) EXPECT_TRUE(boost.Toggle(Keep(Sword(5))));
    EXPECT_EQ(boost.Shares()[4], 100);
    EXPECT_FALSE(boost.Toggle(Keep(Sword(1)))) << "eight are enough";
}

TEST_F(WorkshopTest, BrokenGearGivesMaterialsBack) {
    const ShopItem sword = Keep(Sword(1)), another = Keep(Sword(1)), novice = Keep(999301);
    EXPECT_TRUE(Helper::EquDisassembleAlgo({novice}).empty()) << "less than one of each";
    // This only works out the yield; the gear stays until Disassemble takes it. Forging such a
    // sword costs two of each material, so half comes back.
    EXPECT_EQ(Helper::EquDisassembleAlgo({sword}), (std::map<int, int>{{201, 1}, {301, 1}}));
    town.bag.clear();
    Helper::Disassemble({sword, another});
    EXPECT_EQ(town.bag, (std::map<int, int>{{201, 2}, {301, 2}}));
    EXPECT_EQ(Helper::KeptGear(), ShopItems{novice});
}

TEST_F(WorkshopTest, TheQualityAnnouncedForAnOrderCanBeHopedFor) {
    constexpr int better = 111301, rare = Sword(3);
    const Helper::ForgedQuality likely = Helper::LikelyQuality(better, std::vector(9, rare));
    EXPECT_EQ(likely.quality, 4) << "the fifth would be announced with 0 %";
    EXPECT_GE(likely.chance, 0.01f);
}

TEST_F(WorkshopTest, AnOrderTakesEverythingAtOnceOrNothing) {
    constexpr int recipe = Sword(1), blade = Sword(3), friedRice = 8104011;
    town.coin = 1600;
    town.bag = {{201, 8}, {301, 8}, {802, 9}, {807, 9}, {blade, 4}};
    // One sword costs 500 coins and two each of 201 and 301. The materials would do for four, but
    // 1600 coins only for three.
    EXPECT_EQ(Helper::CalMaxMakeNum(recipe), 3);
    EXPECT_FALSE(Helper::StartBatch(recipe, 4, {})) << "coins are short";
    EXPECT_FALSE(Helper::StartBatch(recipe, 3, std::array{blade, blade})) << "six blades would be needed";
    EXPECT_FALSE(Helper::StartBatch(friedRice, 1, {}));
    EXPECT_TRUE(Helper::StartBatch(recipe, 2, std::array{blade, blade}));
    EXPECT_EQ(town.coin, 600);
    // The refused starts took nothing, so only the batch of two is missing here: 1000 coins, four
    // of each material, and two blades for each sword.
    EXPECT_EQ(town.bag, (std::map<int, int>{{201, 4}, {301, 4}, {802, 9}, {807, 9}, {blade, 0}}));
    EXPECT_FALSE(Helper::StartBatch(recipe, 1, {})) << "one is at work";
    // Nothing can be collected while the work goes on, and a finished batch only once.
    EXPECT_FALSE(Helper::CollectBatch());
    town.diamond = 3;
    EXPECT_TRUE(Helper::FinishBatch(recipe));
    EXPECT_EQ(Helper::CollectBatch()->count, 2);
    EXPECT_FALSE(Helper::CollectBatch());
}
