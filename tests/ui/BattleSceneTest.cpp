/*
 * Checks which map numbers yield a battle scene and that the ground scrolls only between
 * BgScrolling(true) and BgScrolling(false), by counting the sprites that change place within
 * thirty frames.
 */
#include "ScreenTest.h"
#include "Sprite.h"
#include "UIBattleSence.h"

namespace {
struct BattleSceneTest : ScreenTest {
    // How many pictures are elsewhere after a while.
    int Moved() {
        const auto places = [&] {
            std::vector<Vec2> all;
            for (const Sprite* sprite : All<Sprite>(Root())) all.push_back(sprite->NodeToWorld({}));
            return all;
        };
        const std::vector<Vec2> before = places();
        for (int i = 0; i < 30; ++i) Frame();
        const std::vector<Vec2> after = places();
        int moved = 0;
        // Old and new places are matched by index, so this relies on the tree keeping its sprites
        // and their order meanwhile.
        for (size_t i = 0; i < before.size(); ++i) moved += before[i] != after[i];
        return moved;
    }
};
}  // namespace

TEST_F(BattleSceneTest, AMapHasItsLandAndAllRoadsShareOne) {
    for (const int map : {1, 7, 199, 799, -499}) EXPECT_TRUE(UIBattleSence::createNode(map)) << map;
    for (const int map : {0, 8, -1, 99, 899, 101}) EXPECT_FALSE(UIBattleSence::createNode(map)) << map;
}

TEST_F(BattleSceneTest, TheLandPassesWhileHeroesWalkAndStandsStillInAFight) {
    UIBattleSence* scene = Root()->Add(UIBattleSence::createNode(1));
    // Some sprites may move without any scrolling, so this count is the baseline for both later
    // ones.
    const int inTheAir = Moved();
    scene->BgScrolling(true);
    const int walking = Moved();
    EXPECT_GT(walking, inTheAir + 10);
    scene->BgScrolling(false);
    EXPECT_EQ(Moved(), inTheAir);
}
