/*
 * Checks in which order nodes enter and leave the screen, and what happens to their events, timers
 * and actions on the way. Witness nodes write each hook into one log and may then run an act that
 * changes the tree in the middle of the walk. A test builds a tree off screen, adds it to the
 * root, takes it away again and compares the log. Removed nodes live on until the frame ends,
 * which is why acts may still use them.
 */
#include "Node.h"

#include "Action.h"
#include "Events.h"
#include "Stage.h"

namespace {

// Writes down its hooks, and does in each what the test wants.
struct Witness : Node {
    Witness(std::string name, std::string& log) : name(std::move(name)), log(log) {}
    void OnEntering() override { Note("enter"); }
    void OnEntered() override { Note("entered"); }
    void OnLeaving() override { Note("leaving"); }
    void OnGone() override { Note("left"); }
    // Logs first and acts second, so whatever an act sets off stands after its cause in the log.
    void Note(const std::string& hook) {
        log += name + "." + hook + " ";
        if (auto at = acts.find(hook); at != acts.end()) at->second();
    }
    std::string name;
    std::string& log;
    std::map<std::string, std::function<void()>> acts;
};

struct NodeTest : Stage {
    std::unique_ptr<Witness> Make(const std::string& name) { return std::make_unique<Witness>(name, log); }
    std::string log;
};

}  // namespace

TEST_F(NodeTest, ChildrenEnterAndLeaveBeforeTheirHost) {
    auto host = Make("host");
    host->Add(Make("a"));
    host->Add(Make("b"));
    EXPECT_EQ(log, "");
    // Nothing is heard until the host reaches the root. Then the whole tree hears the first hook,
    // children first, before the second one goes round; leaving takes two rounds as well.
    Node* added = Root()->Add(std::move(host));
    EXPECT_EQ(log, "a.enter b.enter host.enter a.entered b.entered host.entered ");
    log.clear();
    added->SetLeaveCall([this] { log += "call "; });
    added->Remove();
    EXPECT_EQ(log, "a.leaving b.leaving host.leaving call a.left b.left host.left ");
}

TEST_F(NodeTest, AChildAddedInAHookEntersOnce) {
    for (const std::string hook : {"enter", "entered"}) {
        log.clear();
        auto host = Make("host");
        Witness* at = host.get();
        at->acts[hook] = [this, at] { at->Add(Make("late")); };
        Root()->Add(std::move(host));
        // Added in the first round, the child takes part in both; added in the second, it catches
        // up on both after the host is done.
        EXPECT_EQ(log, hook == "enter" ? "host.enter late.enter late.entered host.entered "
                                       : "host.enter host.entered late.enter late.entered ");
    }
}

TEST_F(NodeTest, ANodeMayRemoveItselfOrItsParentAnywhereAndGoOn) {
    for (const std::string hook : {"enter", "entered", "leaving", "left"}) {
        log.clear();
        Node* parent = Root()->Add(std::make_unique<Node>());
        auto child = Make("child");
        Witness* at = child.get();
        at->acts[hook] = [at, parent] {
            at->Remove();
            parent->Remove();
            at->SetTag(7);  // still there until the frame ends
        };
        NodeRef<Node> seen(at);
        // For the two entering hooks the act runs inside this Add, for the other two inside the
        // Remove below. In the first case that Remove meets a parent that is already gone.
        parent->Add(std::move(child));
        parent->Remove();
        EXPECT_EQ(Root()->ChildCount(), 0) << hook;
        EXPECT_EQ(seen->Tag(), 7) << hook;
        Frame();
        EXPECT_FALSE(seen) << hook;
    }
}

TEST_F(NodeTest, AHostThatIsRemovedWhileItEntersBringsNoMoreChildrenIn) {
    auto host = Make("host");
    Node* at = host.get();
    host->Add(Make("a"))->acts["enter"] = [at] { at->Remove(); };
    host->Add(Make("b"));
    Root()->Add(std::move(host));
    // The host gets its leaving hooks although its turn to enter had not come; b was not reached
    // yet and gets none.
    EXPECT_EQ(log, "a.enter a.leaving host.leaving a.left host.left ");
}

TEST_F(NodeTest, WhatIsRemovedWhileItsHostLeavesDoesNotComeBackWithIt) {
    auto host = Make("host");
    Witness* at = host.get();
    host->acts["leaving"] = [at] { at->RemoveChild(1); };
    host->Add(Make("a"), 0, 1);
    Witness* b = host->Add(Make("b"));
    b->acts["leaving"] = [b] { b->Remove(); };
    Root()->Add(std::move(host));
    log.clear();
    Root()->Add(at->Detach());
    // b removes itself and is gone before the host's own hook. a has had its leaving hook by then
    // and gets just the last one. Neither enters again with the host.
    EXPECT_EQ(log, "a.leaving b.leaving b.left host.leaving a.left host.left host.enter host.entered ");
}

TEST_F(NodeTest, HearsEventsOnlyWhileItIsOnScreen) {
    auto made = Make("host");
    Witness* host = made.get();
    host->acts["entered"] = [this, host] { host->Hear({"day"}, [this](const Event&) { log += "heard "; }); };
    Root()->Add(std::move(made));
    auto back = host->Detach();
    log.clear();
    Events::Instance().Send({"day"});
    EXPECT_EQ(log, "");
    Root()->Add(std::move(back));
    Events::Instance().Send({"day"});
    // It is heard once although the host has asked on both visits, because leaving the screen
    // ended the first request.
    EXPECT_EQ(log, "host.enter host.entered heard ");
}

TEST_F(NodeTest, TheOldSceneHasLeftBeforeTheNewOneEnters) {
    Root()->Add(Make("old"))->ScheduleOnce("go", 0, [this] {
        auto next = std::make_unique<Scene>();
        next->Add(Make("new"));
        Director::Instance().Run(std::move(next));
        log += "replaced ";
    });
    log.clear();
    Frame();
    // The switch waits until the timer's callback is through, as that code belongs to a node of
    // the old scene.
    EXPECT_EQ(log, "replaced old.leaving old.left new.enter new.entered ");
}

TEST_F(NodeTest, TimersAndActionsWaitForTheScreenAndEndWithIt) {
    auto made = std::make_unique<Node>();
    Node* node = made.get();
    int ticks = 0;
    node->Schedule("tick", 0, [&](float) { ++ticks; });
    node->Run(MoveTo(1, {10, 0}));
    Frame(0.5f);
    EXPECT_EQ(ticks, 0);
    Root()->Add(std::move(made));
    Frame(0.5f);
    EXPECT_EQ(ticks, 1);
    // The half second spent off screen does not count, so the move of one second is halfway, at 5
    // of 10.
    EXPECT_FLOAT_EQ(node->Position().x, 5);
    auto back = node->Detach();
    Root()->Add(std::move(back));
    Frame(0.5f);
    EXPECT_EQ(ticks, 1);
    EXPECT_FLOAT_EQ(node->Position().x, 5);
}

TEST_F(NodeTest, ActionsStartOnTheNextFrameAndMovesWhereTheNodeStandsThen) {
    Node* node = Root()->Add(std::make_unique<Node>());
    std::string steps;
    node->Run(Sequence(Wait(1), MoveBy(1, {10, 0}), Call([&] { steps += "moved "; }), RemoveSelf(),
                       Call([&] { steps += "never "; })));
    // A tween of no length goes straight to its end value, so 4 is written without a 3 before it.
    node->Run(Tween(0, 3, 4, [&](float value) { steps += std::to_string(static_cast<int>(value)) + " "; }));
    EXPECT_EQ(steps, "");
    Frame(0.5f);
    EXPECT_EQ(steps, "4 ");
    node->SetPosition(100, 0);
    Frame(1);
    // 1.5 seconds have passed: one of waiting and half of the move, which starts from the 100 set
    // in between.
    EXPECT_FLOAT_EQ(node->Position().x, 105);
    node->SetMotionPaused(true);
    Frame(1);
    EXPECT_FLOAT_EQ(node->Position().x, 105);
    node->SetMotionPaused(false);
    // The move ends and the node takes itself away; the last call of the sequence goes with it.
    Frame(1);
    EXPECT_EQ(steps, "4 moved ");
    EXPECT_EQ(Root()->ChildCount(), 0);
}

TEST_F(NodeTest, AnActionThatStartsItselfAgainRunsOnceAFrame) {
    Node* node = Root()->Add(std::make_unique<Node>());
    int rounds = 0;
    std::function<void()> again = [&] { ++rounds, node->Run(Sequence(Wait(0), Call(again))); };
    again();
    for (int i = 0; i < 5; ++i) Frame();
    // One round comes from the direct call and one from each of five frames. An action started
    // inside a call waits for the next frame; otherwise Wait(0) would go round without end.
    EXPECT_EQ(rounds, 6);
}

TEST_F(NodeTest, PlacesFollowAnchorScaleAndParents) {
    auto made = std::make_unique<Layer>();
    made->SetContentSize({200, 100});
    made->SetPosition(10, 20);
    made->SetScale(2);  // around its middle
    Node* layer = Root()->Add(std::move(made));
    // The middle stays at (10 + 100, 20 + 50). The doubled sides then begin at 110 - 200 = -90 and
    // 70 - 100 = -30.
    EXPECT_EQ(layer->BoundingBox(), (Rect{{-90, -30}, {400, 200}}));
    Node* child = layer->Add(std::make_unique<Node>());
    child->SetPosition(100, 50);
    EXPECT_EQ(child->NodeToWorld({}), (Vec2{110, 70}));
    EXPECT_EQ(child->WorldToNode({130, 70}), (Vec2{10, 0}));
}
