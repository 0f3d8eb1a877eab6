/*
 * Tests the widgets that the map and other wide views are made of, with sizes and fingers chosen
 * so that the results can be worked out by hand. Touches go in either as whole taps and drags or
 * as single events of numbered fingers, and the positions and scales that come out are compared.
 * The window counts as 1280 by 720. The extra width at its sides comes from the global
 * g_fullScreenFitOffsetX, which the fixture puts back to 0 after each test.
 */
#include "Button.h"
#include "FullScreenFit.h"
#include "NineSlice.h"
#include "PanZoomLayer.h"
#include "ScrollBar.h"
#include "ScrollView.h"
#include "SortNode.h"
#include "Sprite.h"
#include "Stage.h"
#include "Texture.h"
#include "UIAutoFitNode.h"

namespace {

struct MapWidgetTest : Stage {
    void TearDown() override {
        // The offset is a global, so without this a test that widens the window would shift the
        // ones after it.
        g_fullScreenFitOffsetX = 0;
        Stage::TearDown();
    }
    // The bounds are 3136 by 1952 and centred on the map's origin. They are set before the scale,
    // since the limits of scaling and moving depend on them.
    PanZoomLayer* AddMap() {
        auto* map = Root()->Add(std::make_unique<PanZoomLayer>());
        map->SetPanBoundsRect({{-1568, -976}, {3136, 1952}});
        map->SetScale(1);
        return map;
    }
    Touches& fingers = Touches::Instance();
};

}  // namespace

TEST_F(MapWidgetTest, TheMapStaysOverTheWindow) {
    PanZoomLayer* map = AddMap();
    struct {
        float scale, held;
    } scales[] = {{1, 1}, {0.2f, 1280.f / 3136}, {3, 1.25f}};
    // The smallest scale is where the map just fills the window: 1280 / 3136 is about 0.41 and
    // more than 720 / 1952, about 0.37, so the width decides. The largest is 1.25.
    for (const auto& [scale, held] : scales) {
        map->SetScale(scale);
        EXPECT_FLOAT_EQ(map->Scale(), held);
    }
    map->SetScale(1);
    struct {
        int wider;
        Vec2 to, held;
    } places[] = {{0, {-5000, -5000}, {-288, -256}}, {0, {5000, 5000}, {1568, 976}}, {140, {-5000, 0}, {-148, 0}}};
    // At scale 1 the right edge must reach 1280, so x is at least 1280 - 1568 = -288, and y at
    // least 720 - 976 = -256. The left and lower edges allow at most 1568 and 976. A window 140
    // wider at each side needs 140 more: -288 + 140 = -148.
    for (const auto& [wider, to, held] : places) {
        g_fullScreenFitOffsetX = wider;
        map->SetPosition(to);
        EXPECT_EQ(map->Position(), held);
    }
}

TEST_F(MapWidgetTest, OneFingerDragsAndTwoPinchAroundTheirMiddle) {
    PanZoomLayer* map = AddMap();
    map->SetPosition({600, 400});
    fingers.Began(0, {600, 400});
    fingers.Moved(0, {620, 390});
    EXPECT_EQ(map->Position(), (Vec2{620, 390}));
    // The second finger lands exactly on the first, so their distance is 0 and no ratio can be
    // formed from it. The move to 640 makes it 20, and the one to 644 makes it 24, which gives 24
    // / 20 = 1.2.
    fingers.Began(1, {620, 390});
    fingers.Moved(1, {640, 390});  // from the same spot: no zoom, only the middle moves
    EXPECT_FLOAT_EQ(map->Scale(), 1);
    const Vec2 held = map->WorldToNode({620, 390});
    fingers.Moved(1, {644, 390});
    EXPECT_FLOAT_EQ(map->Scale(), 1.2f);
    EXPECT_NEAR(map->NodeToWorld(held).x, 620, 2);
    // The second finger is lifted while the map is held. Were it still counted afterwards, the
    // next move of the first would be taken for a pinch instead of a drag by 10.
    map->Holding();
    fingers.Ended(1, {644, 390});
    map->UnHolding();
    const Vec2 before = map->Position();
    fingers.Moved(0, {630, 390});
    EXPECT_EQ(map->Position(), before + (Vec2{10, 0}));  // the finger lifted meanwhile no longer counts
}

TEST_F(MapWidgetTest, ABuildingIsPressedByATapAndNotByADragOfTheMap) {
    PanZoomLayer* map = AddMap();
    auto* building = map->Add(std::make_unique<Button>());
    building->SetContentSize({200, 200});
    building->SetPosition(300, 300);
    int pressed = 0;
    building->On(Released, [&](Node*, int) { ++pressed; });
    PanZoomLayer::GetBuildBtn = [&](int tag) { return tag == 3 ? building : nullptr; };
    // Buildings grow as the map shrinks, so that they stay easy to hit: on the screen they measure
    // 0.5 * 1.8 = 0.9 and 1.25 * 0.8 = 1 of their size.
    map->SetScale(0.5f);
    EXPECT_FLOAT_EQ(building->Scale(), 1.8f);
    map->SetScale(1.25f);
    EXPECT_FLOAT_EQ(building->Scale(), 0.8f);
    // The hook is static and refers to a local variable of this test, so it must not outlive it.
    PanZoomLayer::GetBuildBtn = nullptr;
    const Vec2 at = building->NodeToWorld({100, 100});
    Tap(at);
    EXPECT_EQ(pressed, 1);
    const Vec2 before = map->Position();
    Drag(at, at + Vec2{40, 0});
    EXPECT_EQ(pressed, 1);
    EXPECT_EQ(map->Position(), before + (Vec2{40, 0}));
}

TEST_F(MapWidgetTest, WhoStandsLowerIsInFrontWhenAsked) {
    // Opens the sorting to the test, so that the order can be asked for without drawing a frame.
    struct Walkers : SortNode {
        using SortNode::SortAllChildren;
    };
    auto* street = Root()->Add(std::make_unique<Walkers>());
    const Vec2 places[] = {{0, 100}, {50, 300}, {20, 300}, {0, 200}};
    for (int i = 0; i < 4; ++i) street->Add(std::make_unique<Node>(), -i, i)->SetPosition(places[i]);
    const auto order = [&] {
        street->SortAllChildren();
        std::string tags;
        for (const Node* child : street->Children()) tags += std::to_string(child->Tag());
        return tags;
    };
    // Without sortDepth the children stay in the order they were added. Afterwards a greater y
    // comes first and is thus drawn behind: 300, 300, 200, 100 are the tags 2, 1, 3, 0.
    EXPECT_EQ(order(), "0123");
    street->sortDepth();
    EXPECT_EQ(order(), "2130");
    street->Child(0)->SetPosition(0, 900);
    EXPECT_EQ(order(), "2130");

    Node map, hero;
    map.SetContentSize({2240, 720});
    // The hero is kept at the middle of the window: at 1000 the map goes to 640 - 1000 = -360. It
    // stops at its ends, 0 on the left and 1280 - 2240 = -960 on the right.
    for (const auto& [x, shown] : {std::pair{100.f, 0.f}, {2000.f, -960.f}, {1000.f, -360.f}}) {
        hero.SetPosition(x, 100);
        SortNode::sceneScroll(&hero, &map);
        EXPECT_EQ(map.Position(), (Vec2{shown, 0}));
    }
}

TEST_F(MapWidgetTest, ARowOfPicturesDriftsForEver) {
    for (int i = 1; i <= 3; ++i)
        Textures::Instance().Add("hill" + std::to_string(i), std::make_shared<Texture>(Drawing{{100, 10}, {}, {}}));
    Node* row = Root()->Add(std::make_unique<Node>());
    // It is all or nothing: one missing picture or a speed of 0 leaves the row empty, not half
    // filled.
    SortNode::MovePng(row, "hill%d", 4, 50, 0);  // the fourth is missing
    SortNode::MovePng(row, "hill%d", 3, 0, 0);
    EXPECT_EQ(row->ChildCount(), 0);
    SortNode::MovePng(row, "hill%d", 3, 50, 0);
    EXPECT_EQ(row->Child(2)->Position().x, 200);
    // At 50 a second the row is at -100 after two seconds. The first picture, 100 wide, has then
    // left the window and is put behind the third, at 300 within the row. The row itself moves on
    // without jumping back.
    Frame(2);
    EXPECT_EQ(row->Position().x, -100);
    EXPECT_EQ(row->Child(0)->Position().x, 300);
    Frame(1);
    EXPECT_EQ(row->Position().x, -150);
}

TEST_F(MapWidgetTest, AScrollBarFollowsItsViewAndDragsIt) {
    Textures::Instance().Add("stick", std::make_shared<Texture>(Drawing{{20, 60}, {4, 4, 4, 4}, {}}));
    auto* view = Root()->Add(std::make_unique<ScrollView>(Size{400, 720}));
    auto* bar = Root()->Add(ScrollBar::create("stick", "stick", view, SclBarDirection::Vertical));
    bar->SetPosition(600, 360);
    EXPECT_FALSE(bar->Visible());
    // Nothing has to be scrolled yet, so the bar is hidden, and a touch on it must do no harm.
    Tap({610, 360});
    view->SetContentSize({400, 1440});
    view->SetOffset({0, -720});
    Frame();
    ASSERT_TRUE(bar->Visible());
    const Node* slider = bar->Children()[1];
    // Half of the content is visible, so the slider takes half of the 720. Offset -720 shows the
    // upper end, which puts the slider's middle 180 above that of the bar.
    EXPECT_EQ(slider->ContentSize().height, 360);
    EXPECT_EQ(slider->Position().y, 180);
    // The slider has 360 to travel for 720 of content, so 90 down moves the view by 180: -720 +
    // 180 = -540. The next drag goes far beyond the end and is stopped at -720.
    Drag({610, 500}, {610, 410});
    EXPECT_FLOAT_EQ(view->Offset().y, -540);
    Drag({610, 500}, {610, 5000});
    EXPECT_FLOAT_EQ(view->Offset().y, -720);
    // A cancelled touch must let go of the slider, or the tap after it would not be taken as a new
    // one. There the slider's lower end comes to 10, and 10 * 720 / 360 gives the offset -20.
    fingers.Began(0, {610, 500});
    fingers.CancelAll();
    Tap({610, 10});  // below the slider: its lower end comes to the finger
    EXPECT_FLOAT_EQ(view->Offset().y, -20);
}

TEST_F(MapWidgetTest, ControlsGoToTheEdgesOfAWideWindow) {
    g_fullScreenFitOffsetX = 140;
    // Without a tag a control moves left by the offset, 50 - 140 = -90. Tag 1 moves it right to
    // 190, and tag 2 leaves it where it is.
    for (const auto& [tag, x] : {std::pair{Node::NoTag, -90.f}, {1, 190.f}, {2, 50.f}}) {
        UIAutoFitNode node;
        node.SetTag(tag);
        node.SetPosition(50, 20);
        node.AutoFit();
        EXPECT_EQ(node.Position(), (Vec2{x, 20}));
    }
}
