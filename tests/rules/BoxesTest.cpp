/*
 * Opens treasure boxes with scripted random draws and compares what falls out with an expected
 * text. A script lists its draws in the order in which the rules take them, and the tests check at
 * the end that none is left over. Drops handed from one call to the next are added up, so later
 * expectations contain the earlier finds.
 */
#include "Boxes.h"

#include "TownTest.h"

namespace {

struct Boxes : TownTest {};

std::string Text(const Drops& drops) {
    std::string text;
    for (const Reward& drop : drops)
        text +=
            std::to_string(int(drop.kind)) + ':' + std::to_string(drop.itemId) + ':' + std::to_string(drop.count) + ' ';
    return text;
}

// The first draw picks by weight, the next tests the chance and the last is the count. In 981 a
// draw of 50 still gives item 981, and 51 already gives 971.
TEST_F(Boxes, DropByWeightChanceAndCount) {
    const struct {
        int treasure;
        std::initializer_list<double> draws;
        std::string_view expected;
    } cases[] = {
        {981, {50, 100, 2}, "3:981:2 "},
        {981, {51, 100, 1}, "3:971:1 "},
        {9502, {51, 1, 15}, "3:972:15 "},
        {6001, {70, 1, 125, 1, 2}, "3:505:2 "},      // opens treasure box 501 in its place, once
        {100999052, {91, 1, 71, 1, 1}, "3:610:1 "},  // opens 6001
        {18080001, {100, 1, 1}, "5:3001013:1 "},
        {991, {}, ""},  // nobody packed it
    };
    for (const auto& [treasure, draws, expected] : cases) {
        Random::Script(draws);
        Drops drops;
        trueBoxDrop(treasure, drops);
        EXPECT_EQ(Text(drops), expected) << treasure;
        EXPECT_EQ(Random::Scripted(), 0) << treasure;
    }
}

TEST_F(Boxes, RollEachTreasureBoxByItself) {
    Drops drops;
    Random::Script({15, 1, 1, 2, 4});  // 101 comes, 102 does not
    boxDrop(1001, drops);
    EXPECT_EQ(Text(drops), "3:101:2 ");

    // Draws of 45 and 33 pass with the bonus; counts 1 and 4 join the 2 from before: 7.
    Random::Script({45, 1, 1, 1, 33, 1, 1, 4});  // a bonus of 30 lets both in; the same cloth adds up
    boxDrop(1001, drops, 30);
    EXPECT_EQ(Text(drops), "3:101:7 ");

    Random::Script({100, 100});
    boxDrop(1001, drops, -15);
    boxDrop(0, drops, 100);
    EXPECT_EQ(Text(drops), "3:101:7 ");
    EXPECT_EQ(Random::Scripted(), 0);
    EXPECT_EQ(town.eventIds, std::vector{101}) << "the town is told of a new material once";
}

TEST_F(Boxes, ShowWhatTheyMayHold) {
    Drops list;
    Helper::GetBoxDrop(list, 980001);
    Helper::GetBoxDrop(list, 980001);
    EXPECT_EQ(Text(list), "9:101:0 8:999:0 ");
}

}  // namespace
