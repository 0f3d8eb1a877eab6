#include "Chapters.h"

#include "TownTest.h"
#include "buildingConfig.h"

struct ChaptersTest : TownTest {
    std::vector<int> Told() {
        std::vector<int> chapters;
        for (int next = NextChapter(); next != -1; next = NextChapter()) {
            chapters.push_back(next);
            FinishChapter(next);
        }
        return chapters;
    }
};

TEST_F(ChaptersTest, ComeInTheirOrderAndWhenTheTownIsReady) {
    EXPECT_EQ(Told(), (std::vector{0, 1, 3, 4, 5, 7}));
    town.build[Building::WeaponShop].level = 1;
    EXPECT_EQ(NextChapter(), 6);
    town.build[Building::WeaponShop].level = 2;
    EXPECT_EQ(NextChapter(), -1);
}

TEST_F(ChaptersTest, ATownThatHasGrownByItselfNeedsNone) {
    town.worldLevel = 10;
    EXPECT_EQ(NextChapter(), -1);
    EXPECT_EQ(UserData::GetIntValue("YD6", -1), 1);
    EXPECT_EQ(UserData::GetIntValue("YD7", -1), -1);
}
