/*
 * Checks figures made of bones and pictures: how they are found, played, dressed and measured.
 * Animations run on numbered tracks that move on with Advance, and a listener hears when one ends.
 * Below the figure, a file computes a pose from animations and their times, which is tested
 * directly with points carried by the bones.
 */
#include "Skeleton.h"

#include <gtest/gtest.h>

#include "Files.h"

namespace {
class SkeletonTest : public testing::Test {
protected:
    // All users share one Files, so the destructor has to set the usual folder again for the tests
    // that follow.
    SkeletonTest() { Files::Instance().SetFolders({"tests/engine_view/pictures"}); }
    ~SkeletonTest() override { Files::Instance().SetFolders({"assets"}); }
};

TEST_F(SkeletonTest, AFigureNeedsAFileAndPictures) {
    EXPECT_TRUE(Skeleton::Create("spine/doll1.skel"));
    EXPECT_FALSE(Skeleton::Create("doll2"));  // nothing is drawn for it
    EXPECT_FALSE(Skeleton::Create("ghost"));
}

TEST_F(SkeletonTest, TellsWhenARunOrARoundEnds) {
    const auto doll = Skeleton::Create("doll1");
    std::vector<int> ended;
    doll->SetCompleteListener([&](int track) {
        ended.push_back(track);
        if (track == 1) doll->Play(2, "wave", false);
    });
    doll->Play(0, "wave", true);
    // 2.5 seconds hold two whole rounds of the wave, and the end of each is told even though it
    // loops.
    for (int i = 0; i < 5; ++i) doll->Advance(0.5f);
    EXPECT_EQ(ended, (std::vector{0, 0}));
    EXPECT_TRUE(doll->Current(0)->loop);

    doll->ClearTracks();
    EXPECT_FALSE(doll->Current(0));
    ended.clear();
    doll->Play(1, "fall", false);
    // The listener starts the wave on track 2 from within Advance, and 1.8 seconds are enough for
    // both to end.
    for (int i = 0; i < 6; ++i) doll->Advance(0.3f);
    EXPECT_EQ(ended, (std::vector{1, 2}));
    EXPECT_EQ(doll->Current(1)->animation, "fall");  // its last pose stays
}

TEST_F(SkeletonTest, StandsOnItsPositionAtItsOwnScale) {
    const auto doll = Skeleton::Create("doll1", 2);
    doll->SetPosition(100, 50);
    const Rect box = doll->BoundingBox();
    // At its own size the doll reaches 4 to the left, 16 to the right and 30 up. Doubled and
    // standing at (100, 50), that gives 92, 132 and 110.
    EXPECT_NEAR(box.MinX(), 92, 2);
    EXPECT_NEAR(box.MaxX(), 132, 2);  // the arm
    EXPECT_NEAR(box.MinY(), 50, 2);
    EXPECT_NEAR(box.MaxY(), 110, 2);
    doll->SetSkin("unknown");
    EXPECT_EQ(doll->BoundingBox(), box);
    doll->SetSkin("bare");
    EXPECT_NEAR(doll->BoundingBox().MaxX(), 108, 2);
}

TEST_F(SkeletonTest, AWordDressesTheWholeFigureFromOneDrawing) {
    const auto puppet = Skeleton::Create("puppet");
    EXPECT_NEAR(puppet->BoundingBox().MaxY(), 20, 2);  // "default" is worn from the beginning, and the hat is not
    puppet->SetSkin("tall");
    EXPECT_NEAR(puppet->BoundingBox().MaxY(), 30, 2);
    puppet->SetSkin("default");
    EXPECT_NEAR(puppet->BoundingBox().MaxY(), 20, 2);
}

TEST_F(SkeletonTest, BodiesOfOneFileMayDifferInJointsAndMotions) {
    const auto plain = SkeletonFile::Find("puppet"), other = SkeletonFile::Find("marionette");
    EXPECT_EQ(plain->bones[0].joint, (Vec2{20, 30}));
    EXPECT_EQ(other->bones[0].joint, (Vec2{20, 10}));
    EXPECT_EQ(plain->animations.at("bow").seconds, 1);
    EXPECT_EQ(other->animations.at("bow").seconds, 2);
}

TEST_F(SkeletonTest, WhoTurnsIntoAnotherGoesOnWithWhatHeDoes) {
    const auto figure = Skeleton::Create("puppet");
    figure->Play(3, "bow", true);
    figure->TurnInto("marionette");
    ASSERT_TRUE(figure->Current(3));
    EXPECT_TRUE(figure->Current(3)->loop);
    // The loop on track 3 goes on, but the length now comes from the new figure's own bow, 2
    // seconds instead of 1.
    EXPECT_EQ(figure->Length("bow"), 2);
}

TEST_F(SkeletonTest, BonesCarryOneAnother) {
    const auto file = SkeletonFile::Find("doll1");
    // These point into the file, which has to live as long as they are used.
    const SkeletonFile::Moment moments[] = {{&file->animations.at("fall"), 2}, {&file->animations.at("wave"), 2}};
    const SkeletonFile::Pose pose = file->At(moments, {});
    // Both points are 16 apart in the drawing and in the pose, but the hand ends up to the left: a
    // quarter turn comes from the body and another from the arm.
    const Vec2 shoulder = pose.bones[1] * Vec2{20, 20}, hand = pose.bones[1] * Vec2{36, 20};
    EXPECT_LT(shoulder.Distance({30, 30}), 0.01f);  // the body lies to the right
    EXPECT_LT(hand.Distance({14, 30}), 0.01f);      // the arm has turned on from there
    EXPECT_EQ(pose.shown[1], "fist");
}
}  // namespace
