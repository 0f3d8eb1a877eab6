/*
 * Reads small JSON layouts and checks the nodes, bindings, timelines and touch rules that come of
 * them. A test writes its layout to a scratch folder, reads it into one of two bound classes or a
 * view, and mostly hangs the result on the stage's root, where Frame and Tap drive it. Handlers
 * add to one shared log and the reader's complaints are caught from std::clog; Log and Errors hand
 * over the text and empty it, so a check sees what has happened since the last one.
 */
#include "Layout.h"

#include <filesystem>
#include <fstream>
#include <iostream>
#include <sstream>

#include "Box.h"
#include "Button.h"
#include "Files.h"
#include "Label.h"
#include "ScratchFolder.h"
#include "Screen.h"
#include "ScrollView.h"
#include "Stage.h"
#include "Translation.h"

namespace {

// Global because the screen and card classes below write to it from outside the fixture, whose
// constructor clears it for each test.
std::string gLog;

}  // namespace

// Uses the names mText and OnYes just as TestScreen does, so that a mix-up between the two scopes
// shows in the log or in a wrong pointer.
struct InnerCard : Node {
    static void Bind(Binder<InnerCard>& layout) {
        layout.Member("mText", &InnerCard::mText);
        layout.Press("OnYes", &InnerCard::OnYes);
        layout.Property("Index", &InnerCard::SetIndex);
    }
    // Logs the tag and text as they are at this moment, which shows that both are set before
    // OnLoaded is called.
    void OnLoaded() override { gLog += "inner " + std::to_string(Tag()) + (mText ? " " + mText->Text() : "") + "; "; }
    void OnYes(Node*, int) { gLog += "inner yes; "; }
    // Accepts numbers above 0 and keeps nothing; the result tells the reader whether the value
    // will do.
    bool SetIndex(int index) { return index > 0; }
    // Points to a node of the tree without owning it, and stays null when the layout names no such
    // member.
    Label* mText = nullptr;
};

// Records its life in the log: loaded, entered, leaving, and the calls from buttons and timelines
// in between.
struct TestScreen : Screen<TestScreen> {
    static void Bind(Binder<TestScreen>& layout) {
        layout.Member("mText", &TestScreen::mText);
        layout.Member("mInner", &TestScreen::mInner);
        // Binds the array under numbered names: mBtn0 goes to the first place, mBtn2 to the last.
        layout.Members("mBtn", &TestScreen::mBtn);
        layout.Press("OnYes", &TestScreen::OnYes);
        layout.Call("OnStep", &TestScreen::OnStep);
        layout.Call("OnClose", &TestScreen::OnClose);
    }
    void OnLoaded() override { gLog += "loaded; "; }
    // Self has to be set by the time a screen is entered, and cleared again before OnLeaving runs;
    // a wrong order writes other words to the log.
    void OnEntered() override { gLog += Self() == this ? "entered; " : "no self; "; }
    void OnLeaving() override { gLog += Self() ? "self; " : "leaving; "; }
    void OnYes(Node* sender, int event) { gLog += std::to_string(sender->Tag()) + "/" + std::to_string(event) + "; "; }
    void OnStep(Node*) { gLog += "step; "; }
    void OnClose(Node* node) {
        // Logged before the removal, since Remove leads to OnLeaving: the log then reads close,
        // leaving. The node goes away from inside a call of its own timeline, which the player has
        // to survive.
        gLog += "close; ";
        node->Remove();
    }
    using Screen::CloseOutside;
    using Screen::LetTouchesThrough;
    using Screen::On;
    using Screen::TakeAllTouches;
    Label* mText = nullptr;
    InnerCard* mInner = nullptr;
    std::array<Button*, 3> mBtn{};
};

namespace {

// Needs the class names registered before a layout is read, since the reader looks classes up by
// the name in the JSON.
struct LayoutTest : Stage {
    LayoutTest() {
        LayoutClasses::Add<TestScreen, InnerCard>();
        std::filesystem::create_directories(scratch.path / "layouts/parts");
        gLog.clear();
        old = std::clog.rdbuf(errors.rdbuf());
    }
    ~LayoutTest() override {
        // The stream's buffer is a member and goes after this body, so std::clog must be off it by
        // then.
        std::clog.rdbuf(old);
        Files::Instance().SetFolders({"assets"});
    }
    void Write(const std::string& name, const std::string& json) {
        // The file is closed at the end of this statement, before the folders are set and anything
        // can be read from it.
        std::ofstream(scratch.path / "layouts" / (name + ".json")) << json;
        Files::Instance().SetFolders({scratch.path});
    }
    // Each layout is kept once it is read, so each gets a name of its own.
    template <class T = TestScreen>
    std::unique_ptr<T> Read(const std::string& json) {
        name = "Test" + std::to_string(++count);
        Write(name, json);
        // Asked for as .ccbi although the file is .json: the reader has to get from one to the
        // other.
        return ReadLayout<T>(name + ".ccbi");
    }
    // Hands over the log and leaves it empty in one step.
    std::string Log() { return std::exchange(gLog, {}); }
    std::string Errors() {
        const std::string text = errors.str();
        errors.str("");
        return text;
    }

    const ScratchFolder scratch;
    std::string name;
    // Static, since the fixture is made anew for each test: a counter of its own would start over
    // and meet a layout already kept under that name.
    static inline int count = 0;
    std::stringstream errors;
    std::streambuf* old;
};

}  // namespace

TEST_F(LayoutTest, EachClassIsAScopeOfItsOwn) {
    auto screen = Read(R"({"node": "TestScreen", "children": [
        {"label": "outer", "member": "mText"},
        {"node": "InnerCard", "member": "mInner", "tag": 4, "Index": 2, "children": [
            {"label": "inner", "member": "mText"},
            {"button": "", "tag": 5, "press": "OnYes"}]},
        {"repeat": 2, "of": {"button": "", "tag": "$i", "member": "mBtn$i", "press": "OnYes", "down": "OnYes"}}]})");
    ASSERT_TRUE(screen);
    EXPECT_EQ(Errors(), "");
    // The inner card is finished before the screen around it.
    EXPECT_EQ(Log(), "inner 4 inner; loaded; ");
    EXPECT_EQ(screen->mText->Text(), "outer");
    // The repetition counts $i from 0 to 1, so the third button is never named and stays null.
    EXPECT_EQ(screen->mBtn[2], nullptr);
    // Both ways of pressing lead to one handler, and the number after the slash tells them apart:
    // 32 for a press, 1 for touching down. The button inside the card reaches the card's OnYes
    // instead.
    screen->mBtn[1]->Press();
    screen->mBtn[1]->Press(TouchDown);
    dynamic_cast<Button*>(screen->mInner->Child(5))->Press();
    EXPECT_EQ(Log(), "1/32; 1/1; inner yes; ");
    TestScreen* open = Root()->Add(std::move(screen));
    EXPECT_EQ(TestScreen::Self(), open);
    open->Remove();
    EXPECT_EQ(Log(), "entered; leaving; ");
}

TEST_F(LayoutTest, WhatIsWrongIsNamedWithFileAndLine) {
    // Each case gives a layout, a piece of the message with its line counted from 1, and whether a
    // screen is still made. Some mistakes are reported and passed over, such as an unknown handler
    // or key; others refuse the whole layout, such as broken JSON or an unknown class.
    struct {
        const char *json, *error;
        bool read;
    } cases[] = {
        {"{\"node\": \"TestScreen\",\n \"children\": [}", ":2: ", false},
        {"{\"node\": \"TestScreen\",\n \"children\": [\n{\"lable\": \"\"}]}", ":3: \"lable\" is no kind", false},
        {"{\"node\": \"Nobody\"}", ":1: there is no class \"Nobody\"", false},
        {"{\"node\": \"TestScreen\", \"tag\":\n \"x\"}", ":2: a whole number", false},
        {"{\"node\": \"InnerCard\"}", "another class", false},
        {"{\"node\": \"TestScreen\", \"children\": [{\"button\": \"\",\n \"press\": \"OnNo\"}]}",
         ":2: TestScreen has no handler \"OnNo\"", true},
        {"{\"node\": \"TestScreen\", \"children\": [{\"button\": \"\",\n \"member\": \"mText\"}]}",
         ":2: \"mText\" has to be another kind of node: ", true},
        {"{\"node\": \"TestScreen\", \"colour\": 1}", ":1: \"colour\" means nothing here", true},
        {"{\"node\": \"TestScreen\", \"children\": [],\n \"children\": []}", ":2: \"children\" stands here twice",
         false},
        {"{\"node\": \"TestScreen\", \"children\": [{\"button\": \"\", \"member\": \"mBtn0\"},\n"
         "{\"button\": \"\", \"member\": \"mBtn0\"}]}",
         ":2: the member \"mBtn0\" has its node in line 1", true},
        {"{\"node\": \"TestScreen\", \"children\": [{\"label\": \"\", \"at\": []}]}", "[x, y] or \"center\"", false},
        {"{\"node\": \"TestScreen\", \"children\": [{\"row\": 4, \"align\": \"left\"}]}", "one of bottom, center, top",
         false},
    };
    for (const auto& [json, error, read] : cases) {
        const auto screen = Read(json);
        EXPECT_EQ(screen != nullptr, read) << json;
        EXPECT_NE(Errors().find(error), std::string::npos) << json;
        // A button named for mText must not end up in a pointer to a Label, even where the rest of
        // the layout is kept.
        EXPECT_TRUE(!screen || !screen->mText);
    }
    EXPECT_EQ(ReadLayout("NoSuchLayout.ccbi"), nullptr);
}

TEST_F(LayoutTest, PartsTakeTheirTextsAndFurtherChildren) {
    // The list under "with" holds what the part may be given: null means that it must be, while
    // 100 is used when nothing else is said.
    Write("parts/frame", R"({"with": {"text": null, "wide": 100}, "node": "", "size": ["$wide", 50], "children": [
        {"label": "<$text>"}]})");
    Write("Card", R"({"node": "InnerCard", "tag": 1})");
    auto screen = Read(R"({"node": "TestScreen", "children": [
        {"part": "frame", "text": "hall", "tag": 3, "at": ["right-10", "top"], "children": [{"node": "", "tag": 1}]},
        {"part": "frame", "text": "wide", "wide": 300, "at": ["center", 20]},
        {"part": "Card", "member": "mInner", "tag": 7}]})");
    ASSERT_TRUE(screen) << Errors();
    ASSERT_TRUE(screen->mInner);  // another layout as it stands
    // The tag where the part is used wins over the 1 in its own file.
    EXPECT_EQ(screen->mInner->Tag(), 7);
    Node* frame = screen->Child(3);
    EXPECT_EQ(dynamic_cast<Label*>(frame->Children()[0])->Text(), "<hall>");
    EXPECT_TRUE(frame->Child(1));
    // Measured from the window's edges with the frame's own size: 1280 - 10 - 100 = 1170 and 720 -
    // 50 = 670. The second one is 300 wide, so its centre rule gives (1280 - 300) / 2 = 490.
    EXPECT_EQ(frame->Position(), (Vec2{1170, 670}));
    EXPECT_EQ(screen->Children()[1]->Position(), (Vec2{490, 20}));
    EXPECT_FALSE(Read(R"({"node": "TestScreen", "children": [{"part": "frame"}]})"));
    EXPECT_NE(Errors().find("needs to know \"text\""), std::string::npos);
}

TEST_F(LayoutTest, ARepetitionMayGoOverRecords) {
    auto screen = Read(R"({"node": "TestScreen", "children": [
        {"repeat": [{"text": "one", "wide": 10}, {"text": "two", "wide": 20}],
         "of": {"label": "$i $text", "size": ["$wide", 0]}}]})");
    ASSERT_TRUE(screen) << Errors();
    const auto* second = dynamic_cast<Label*>(screen->Children()[1]);
    // The counter starts at 0 here too, and the fields of the record stand beside it under their
    // own names.
    EXPECT_EQ(second->Text(), "1 two");
    EXPECT_EQ(second->ContentSize().width, 20);
}

TEST_F(LayoutTest, AScrollViewHoldsAllThatStandsInIt) {
    auto view = Read<ScrollView>(R"({"scroll": "vertical", "size": [100, 100], "children": [
        {"column": 0, "at": ["center", "top-10"], "children": [{"repeat": 5, "of": {"node": "", "size": [80, 50]}}]}]})");
    ASSERT_TRUE(view) << Errors();
    // Five nodes of 50 make a column of 250, and the 10 left above it count as content: 260. The
    // offset 100 - 260 = -160 shows the top first. The column is 80 wide in 100, so it starts at
    // 10.
    EXPECT_EQ(view->ContentSize(), (Size{100, 260}));
    EXPECT_EQ(view->Offset(), (Vec2{0, -160}));
    EXPECT_EQ(view->Children()[0]->BoundingBox(), (Rect{{10, 0}, {80, 250}}));
}

TEST_F(LayoutTest, AWideWindowShowsMoreOnBothSides) {
    Director::Instance().SetDesignSize({1560, 720});
    auto screen = Read(R"({"node": "TestScreen", "children": [
        {"color": "#000000", "tag": 1}, {"node": "", "at": "center", "tag": 2}]})");
    // The layout keeps its 1280 units in the middle of the window. The 280 more are shared out,
    // 140 to each side, and a colour without a size reaches over all of them, while the centre
    // stays at 640.
    EXPECT_EQ(screen->Child(1)->BoundingBox(), (Rect{{-140, 0}, {1560, 720}}));
    EXPECT_EQ(screen->Child(2)->Position(), (Vec2{640, 360}));
    // The Director is shared, so later tests would otherwise be laid out in the wide area.
    Director::Instance().SetDesignSize({1280, 720});
}

TEST_F(LayoutTest, BoxesPlaceWhatTheyHoldAndFollowIt) {
    auto box = Read<Box>(R"({"row": 10, "at": [200, 100], "children": [
        {"node": "", "size": [100, 20]},
        {"column": 5, "align": "left", "children": [{"node": "", "size": [30, 10]}, {"node": "", "size": [50, 10]}]}]})");
    ASSERT_TRUE(box) << Errors();
    // Across, 100 + 10 + 50 = 160; upwards the column decides with 10 + 5 + 10 = 25. The node of
    // height 20 is centred in that, at 2.5, and the column's first child lies on top, at 10 + 5 =
    // 15.
    EXPECT_EQ(box->ContentSize(), (Size{160, 25}));
    Node* wide = box->Children()[0];
    Node* column = box->Children()[1];
    EXPECT_EQ(wide->Position(), (Vec2{0, 2.5f}));
    EXPECT_EQ(column->BoundingBox().origin, (Vec2{110, 0}));
    EXPECT_EQ(column->Children()[0]->Position(), (Vec2{0, 15}));

    column->SetPosition(column->Position() + Vec2{0, 7});  // some motion that is under way
    column->Children()[1]->SetContentSize({90, 10});
    wide->SetContentSize({200, 20});
    // One call on the outer box also arranges the column in it. The column has to move by as much
    // as its place has changed, from 110 to 210, and not be set there outright: that keeps the 7
    // units of the motion.
    box->Arrange();
    EXPECT_EQ(box->ContentSize(), (Size{300, 25}));
    EXPECT_EQ(column->BoundingBox().origin, (Vec2{210, 7}));

    auto grid = Read<Box>(R"({"grid": 2, "gap": [10, 10], "cell": [40, 30], "children": [
        {"repeat": 3, "of": {"node": "", "size": [40, 30]}}]})");
    // Two cells and a gap make 40 + 10 + 40 = 90 across, and three nodes need two rows: 30 + 10 +
    // 30 = 70. The third begins the lower row, at the bottom left.
    EXPECT_EQ(grid->ContentSize(), (Size{90, 70}));
    EXPECT_EQ(grid->Children()[2]->Position(), (Vec2{0, 0}));
}

TEST_F(LayoutTest, TimelinesNeverCallInsideTheCallThatStartsThem) {
    auto made = Read(R"({"node": "TestScreen", "start": "ready",
        "children": [{"node": "", "name": "box", "tag": 1, "at": [100, 100],
            "timelines": {"fall": {"turn": {"0": 90}, "call": {"0": "OnStep"}}}}],
        "timelines": {
            "ready": {"box.move": {"0": [0, -40], "1": [0, 0]}, "call": {"0.5": "OnStep"}},
            "blink": {"loops": true, "box.visible": {"0": false, "0.5": true, "0.9": false}, "call": {"1": "OnStep"}},
            "leave": {"call": {"0": "OnClose"}}}})");
    ASSERT_TRUE(made) << Errors();
    Node* box = made->Child(1);
    // Throws away what loading has logged.
    Log();
    TestScreen* screen = Root()->Add(std::move(made));
    // The first key counts at once, before a frame has passed: 100 - 40 = 60. Half a second later
    // it is 100 - 20 = 80.
    EXPECT_EQ(box->Position().y, 60);
    Frame(0.5f);
    EXPECT_EQ(box->Position().y, 80);
    box->SetPosition(200, 80);  // code may place it meanwhile
    Frame(0.5f);
    // A move adds its steps to wherever the node stands, so the last 20 units lead from (200, 80)
    // to (200, 100) and not back to x = 100.
    EXPECT_EQ(box->Position(), (Vec2{200, 100}));
    EXPECT_EQ(Log(), "entered; step; ");

    screen->Play("blink");
    EXPECT_FALSE(box->Visible());
    Frame();
    Frame(0.6f);
    EXPECT_TRUE(box->Visible());
    // Some 2.1 seconds have gone by in a loop that lasts one, so its call at the end has come
    // twice.
    for (int i = 0; i < 3; ++i) Frame(0.5f);
    EXPECT_EQ(Log(), "step; step; ");
    box->Play("fall");  // a group has timelines of its own; their calls go to the class around it
    EXPECT_EQ(box->Rotation(), 90);
    // The turn is done at once, but a call at time 0 waits for the next frame; code that starts a
    // timeline is not called back while it is still inside Play.
    EXPECT_EQ(Log(), "");
    Frame();
    EXPECT_EQ(Log(), "step; ");
    screen->Play("no such timeline");
    box->Play("leave");  // has none of its own
    screen->Play("leave");
    EXPECT_EQ(Log(), "");
    // The first frame closes the screen; the second shows that nothing of it is called after that.
    Frame();
    Frame();
    EXPECT_EQ(Log(), "close; leaving; ");
}

TEST_F(LayoutTest, ATimelineStartedOffScreenWaitsAndReplacesTheFirst) {
    auto made = Read(R"({"node": "TestScreen", "start": "ready", "timelines": {
        "ready": {"call": {"0": "OnStep"}}, "leave": {"call": {"0.5": "OnClose"}}}})");
    Log();
    made->Play("leave");
    // This second must not count for a screen that is off the stage. If it did, the close at 0.5
    // would come before the screen is entered. The log also lacks a step, since "leave" has taken
    // the place of the starting "ready".
    Frame(1);
    Root()->Add(std::move(made));
    Frame();
    Frame(1);
    EXPECT_EQ(Log(), "entered; close; leaving; ");
}

TEST_F(LayoutTest, TextsAreTranslatedWhileTheLayoutIsRead) {
    // Makes a callback that knows one text and has nothing to offer for others, such as the 100 on
    // the second button.
    const auto translate = [](const char* mark) {
        return [mark](const char* text) { return std::string(text) == "城镇" ? std::string(mark) : ""; };
    };
    // Set before the layout is read, since that is when texts are translated; the title and the
    // label have callbacks of their own.
    Helper::SetBTNTranslateStrCallback(translate("a title that is far too wide"));
    Helper::SetBTNTranslateStrCallback(translate("the first callback stays"));
    Helper::SetTTFTranslateStrCallback(translate("town"));
    Helper::SetLg(2);
    auto screen = Read(R"({"node": "TestScreen", "children": [
        {"label": "城镇", "member": "mText"}, {"button": "城镇", "member": "mBtn0", "size": [60, 40]},
        {"button": "100", "member": "mBtn1", "size": [60, 40]}]})");
    EXPECT_EQ(screen->mText->Text(), "town");
    EXPECT_EQ(screen->mBtn[0]->Title(), "a title that is far too wide");
    const Label* title = screen->mBtn[0]->TitleLabel();
    // A title too wide for its button is scaled down until it is exactly as wide as the button,
    // 60. The short one below fits and keeps its scale of 1.
    EXPECT_NEAR(title->ContentSize().width * title->Scale(), 60, 0.01f);
    EXPECT_EQ(screen->mBtn[1]->Title(), "100");
    EXPECT_EQ(screen->mBtn[1]->TitleLabel()->Scale(), 1);
    Helper::SetLg(0);
    // As the first callback stays, it has to be taken out by hand, or it would translate the texts
    // of later tests.
    Helper::g_BTNTranslateStrCallback = Helper::g_TTFTranslateStrCallback = nullptr;
}

TEST_F(LayoutTest, WhatOpensOverASceneTakesAllTouchesUnlessItSaysOtherwise) {
    int below = 0;
    Node* scenery = Root()->Add(std::make_unique<Layer>());
    scenery->Listen(TouchListener{.began = [&](const TouchPtr&) { return ++below > 0; }});
    TestScreen* screen = Root()->Add(Read(R"({"node": "TestScreen", "children": [{"node": "InnerCard"}]})"));
    Tap({500, 500});
    EXPECT_EQ(below, 0);
    screen->Remove();
    auto toast = Read(R"({"node": "TestScreen"})");
    // Said before the toast is added, so that the rule holds from its first touch. The toast stays
    // open under the next screen.
    toast->LetTouchesThrough();
    Root()->Add(std::move(toast));
    Tap({500, 500});
    EXPECT_EQ(below, 1);
    auto choosy = Read(R"({"node": "TestScreen"})");
    // The screen's own listener takes just what lies left of 100, so of the two taps the second
    // gets through and below goes from 1 to 2.
    choosy->Listen(TouchListener{.began = [](const TouchPtr& touch) { return touch->Location().x < 100; }});
    Root()->Add(std::move(choosy));
    Tap({50, 500});
    Tap({500, 500});
    EXPECT_EQ(below, 2) << "what listens by itself says what it takes";
}

TEST_F(LayoutTest, WhatIsSolidTakesTheTouch) {
    int below = 0;
    Root()->Listen(TouchListener{.began = [&](const TouchPtr&) { return ++below > 0; }});
    // The number is how many touches on the panel get through to the root: a plain panel lets them
    // pass, a solid one stops them, also when it is the background of a column.
    constexpr std::pair<const char*, int> cases[] = {
        {R"({"panel": "a.png", "size": [100, 100], "at": [50, 50]})", 1},
        {R"({"panel": "a.png", "solid": true, "size": [100, 100], "at": [50, 50]})", 0},
        {R"({"column": 0, "panel": "a.png", "solid": true, "size": [100, 100], "at": [50, 50]})", 0}};
    for (const auto& [panel, reached] : cases) {
        Node* screen = Root()->Add(Read(R"({"node": "TestScreen", "children": [)" + std::string(panel) + "]}"));
        // Takes the screen's own listening out of the count, so that the panel alone decides.
        screen->StopListening();
        below = 0;
        Tap({50, 50});
        EXPECT_EQ(below, reached) << panel;
        Tap({150, 50});
        // The tap beside the panel always gets through and adds one to what the first tap left.
        EXPECT_EQ(below, reached + 1) << "beside " << panel;
        screen->Remove();
    }
}

TEST_F(LayoutTest, ScreensFollowTheirTouchRule) {
    int below = 0;
    Root()->Listen(TouchListener{.began = [&](const TouchPtr&) { return ++below > 0; }});
    TestScreen* screen = Root()->Add(Read(R"({"node": "TestScreen", "children": [
        {"node": "", "name": "box", "tag": 1, "size": [100, 100]}]})"));
    // With nothing but the screen on the root a tap gets through to the root's listener;
    // TakeAllTouches then changes that while the screen is open.
    Tap({500, 500});
    EXPECT_EQ(below, 1);
    screen->TakeAllTouches();
    Tap({500, 500});
    EXPECT_EQ(below, 1);
    // The box covers 0 to 100, so the tap at (50, 50) leaves the screen open and the one at (500,
    // 500) closes it.
    screen->CloseOutside(screen->Child(1), TestScreen::On::Ended);
    Tap({50, 50});
    EXPECT_TRUE(TestScreen::Self());
    Tap({500, 500});
    EXPECT_FALSE(TestScreen::Self());
    // The tap that closes the screen is used up by it and does not reach the root as well.
    EXPECT_EQ(below, 1);
}
