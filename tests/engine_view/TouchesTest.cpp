/*
 * Checks who is asked about a touch, in which order, and who loses it again. Named listeners write
 * their calls into one log; a drag helper clears it, sends a press and a release and returns what
 * was written, so a test can compare one string. Touches is shared and remembers the touch before,
 * so the helper pauses first unless a double tap is meant. Frames count as well: what has just
 * come up or changed refuses the finger for a while.
 */
#include "Stage.h"

namespace {

struct TouchesTest : Stage {
    Node* AddListener(const std::string& name, bool claims, bool swallow, Node* parent = nullptr,
                      bool overChildren = false) {
        Node* node = (parent ? parent : Root())->Add(std::make_unique<Node>());
        // Copies the name into each callback, since these run long after this function has
        // returned.
        auto note = [=, this](const char* what) { return [=, this](const TouchPtr&) { log += name + what + " "; }; };
        node->Listen(TouchListener{[=, this](const TouchPtr&) {
                                       log += name + "? ";
                                       return claims;
                                   },
                                   note(".moved"), note(".ended"), note(".cancelled"), swallow, overChildren});
        return node;
    }
    void AddMulti(const std::string& name) {
        auto note = [=, this](const char* what) {
            return [=, this](std::span<const TouchPtr>) { log += name + what + " "; };
        };
        Root()->Listen(MultiTouchListener{note(".began"), note(".moved"), note(".ended"), {}});
    }
    // The pause keeps this drag from being taken for the second half of a double tap with the one
    // before.
    std::string Drag() {
        Pause();
        return DragAtOnce();
    }
    std::string DragAtOnce() {
        log.clear();
        touches.Began(0, {1, 1});
        // No move is sent, but the release is in another place than the press, so listeners are
        // told of a move before the end.
        touches.Ended(0, {5, 5});
        return log;
    }
    Touches& touches = Touches::Instance();
    std::string log;
};

}  // namespace

TEST_F(TouchesTest, TheTopmostIsAskedFirstAndSwallowsFromAllBelow) {
    AddMulti("map");
    AddListener("low", true, true);
    Node* panel = AddListener("panel", false, true);
    AddListener("button", true, false, panel);
    // The button claims without swallowing, so the question goes on. The panel would swallow but
    // does not claim, so it holds nothing back. The low one does both, and the map hears nothing.
    EXPECT_EQ(Drag(), "button? panel? low? button.moved low.moved button.ended low.ended ");
    panel->SetVisible(false);
    EXPECT_EQ(Drag(), "low? low.moved low.ended ");
    Root()->RemoveAllChildren();
    EXPECT_EQ(Drag(), "map.began map.moved map.ended ");
}

TEST_F(TouchesTest, APanelThatClosesWithoutClaimingLetsTheSameTouchThrough) {
    AddListener("below", true, true);
    Node* panel = Root()->Add(std::make_unique<Node>());
    // Stands behind the panel's own listener, so it would be asked next if the panel had not just
    // closed.
    AddListener("in the panel", true, true, panel)->SetZOrder(-1);
    // Removing comes last, because hiding can be undone for the next round and removing cannot.
    const std::function<void()> ways[] = {[&] { panel->SetVisible(false); }, [&] { panel->Remove(); }};
    for (const auto& close : ways) {
        panel->StopListening();
        panel->Listen(TouchListener{.began = [&](const TouchPtr&) {
            close();
            return false;
        }});
        panel->SetVisible(true);
        EXPECT_EQ(Drag(), "below? below.moved below.ended ");
    }
}

TEST_F(TouchesTest, AListTakesTheTouchOverFromItsPressedButton) {
    Node* list = Root()->Add(std::make_unique<Node>());
    // With overChildren the list hears the touch although its button swallows it. On the first
    // move it steals it: the button is cancelled, and the end goes to the list alone.
    list->Listen(TouchListener{.began = [](const TouchPtr&) { return true; },
                               .moved = [&](const TouchPtr& touch) { touches.Steal(touch, list); },
                               .ended = [&](const TouchPtr&) { log += "list.ended "; },
                               .overChildren = true});
    AddListener("button", true, true, list);
    AddListener("below", true, true)->SetZOrder(-1);
    EXPECT_EQ(Drag(), "button? button.moved button.cancelled list.ended ");
}

TEST_F(TouchesTest, ATapBesideAnOpenMenuOnlyFoldsItIn) {
    Node* list = AddListener("list", true, true, nullptr, true);
    Node* menu = list->Add(std::make_unique<Node>());
    menu->SetContentSize({100, 100});
    menu->SetPosition(50, 50);
    menu->FoldOutside();
    AddListener("button", true, true, list);
    EXPECT_EQ(Drag(), "button? list? button.moved list.moved button.ended list.ended ");
    menu->SetVisible(true);
    // The finger comes down at (1, 1), beside the menu, which begins at (50, 50). The button is
    // left out, while the list around it still hears the touch.
    EXPECT_EQ(Drag(), "list? list.moved list.ended ") << "which may be scrolled";
    EXPECT_FALSE(menu->Visible());
    EXPECT_EQ(DragAtOnce(), "") << "the second half of a double tap";
    menu->SetVisible(true);
    EXPECT_TRUE(Root()->GoBack());
    // The second GoBack finds nothing left to fold in and says so.
    EXPECT_FALSE(menu->Visible() || Root()->GoBack());

    menu->SetVisible(true);
    Node* plate = Root()->Add(std::make_unique<Node>());
    plate->SetContentSize({10, 10});
    plate->TakeTouches();
    // The plate covers (1, 1) and keeps the touch from all the others, and yet the menu folds in.
    EXPECT_EQ(Drag(), "");
    EXPECT_FALSE(menu->Visible()) << "also where something else can't be touched through";

    menu->SetVisible(true);
    auto dialog = std::make_unique<Layer>();
    dialog->Listen(TouchListener{.began = [](const TouchPtr&) { return true; }});
    // The menu is out of sight here although its own flag still says visible; the dialog has to
    // fold it in all the same.
    menu->Parent()->SetVisible(false);  // as all around it
    Root()->Add(std::move(dialog));
    menu->Parent()->SetVisible(true);
    EXPECT_FALSE(menu->Visible()) << "nothing stays open under what opens by itself";
    menu->SetVisible(true);
    EXPECT_EQ(Drag(), "");
    EXPECT_FALSE(Root()->GoBack());
    EXPECT_TRUE(menu->Visible()) << "a dialog covers it";
}

TEST_F(TouchesTest, TheTrailFollowsAndEndsAlsoWhereOnlyTheMapWantsTheTouch) {
    AddMulti("map");
    for (const EventName event : {kTouchMoved, kTouchEnded})
        Root()->Hear(event, [=, this](const Event&) { log += std::string(event) + " "; });
    // The map hears each step before the event for the trail goes out.
    EXPECT_EQ(Drag(), "map.began map.moved onTouchMoved map.ended onTouchEnded ");
}

TEST_F(TouchesTest, ADoubleTapPressesNothingThatItsFirstHalfHasBroughtUp) {
    AddListener("town", true, true);
    Node* dialog = AddListener("dialog", true, true);
    // The dialog lies on top and swallows this one; the quick drag after its removal would
    // otherwise fall through to the town.
    Drag();
    dialog->Remove();
    EXPECT_EQ(DragAtOnce(), "") << "it was meant for what has just closed";
    EXPECT_EQ(Drag(), "town? town.moved town.ended ");
    EXPECT_EQ(DragAtOnce(), "town? town.moved town.ended ") << "a button may be pressed as fast as one likes";
    // It lies behind the town and claims nothing, but a newcomer under the finger is enough to
    // hold back a quick second tap.
    AddListener("menu", false, true)->SetZOrder(-1);
    EXPECT_EQ(DragAtOnce(), "") << "the same button would fold in what it has just unfolded";
    EXPECT_EQ(Drag(), "town? town.moved town.ended ");
    touches.ForgetWhatLiesThere();
    EXPECT_EQ(DragAtOnce(), "") << "the next entry of a list has moved up";
}

TEST_F(TouchesTest, WhatComesUpBelowAnOpenScreenTakesNoTapFromIt) {
    auto screen = std::make_unique<Layer>();
    screen->Listen(TouchListener{.began = [](const TouchPtr&) { return true; }});
    Node* key = AddListener("key", true, true, Root()->Add(std::move(screen)));
    EXPECT_EQ(Drag(), "key? key.moved key.ended ");
    // Unlike a newcomer among open listeners, one behind a layer that claims touches does not hold
    // back a quick tap on that layer.
    AddListener("hero", true, true)->SetZOrder(-1);
    EXPECT_EQ(DragAtOnce(), "key? key.moved key.ended ");
    // This one comes up within the open screen, so it does count.
    AddListener("help", false, true, key);
    EXPECT_EQ(DragAtOnce(), "");
}

TEST_F(TouchesTest, WhateverHidesOrCoversANodeTakesTheFingerOffIt) {
    Node* menu = Root()->Add(std::make_unique<Node>());
    AddListener("entry", true, true, menu);
    const auto openScreen = [&] {
        auto screen = std::make_unique<Layer>();
        screen->Listen(TouchListener{.began = [](const TouchPtr&) { return true; }});
        Root()->Add(std::move(screen));
    };
    const std::function<void()> ways[] = {[&] { menu->SetVisible(false); }, openScreen};
    for (const auto& cover : ways) {
        for (const bool atOnce : {true, false}) {
            menu->SetVisible(true);
            // A node that has just been shown refuses touches at first, so the finger has to wait.
            Pause();
            log.clear();
            touches.Began(0, {1, 1});
            cover();
            // With or without a frame before the release, the entry is cancelled once and hears of
            // no end.
            if (!atOnce) Frame();
            touches.Ended(0, {1, 1});
            EXPECT_EQ(log, "entry? entry.cancelled ");
            // The menu is the last child unless a screen was opened; the screen has to go, or it
            // would cover the next round.
            if (Node* screen = Root()->Children().back(); screen != menu) screen->Remove();
        }
    }
}

TEST_F(TouchesTest, AScreenThatHasJustChangedStillCoversWhatLiesBelow) {
    AddListener("town", true, true);
    auto screen = std::make_unique<Layer>();
    screen->Listen(TouchListener{.began = [](const TouchPtr&) { return true; }});
    Node* dialog = Root()->Add(std::move(screen));
    AddListener("yes", true, true, dialog);
    // Marks the dialog as just changed. Until that wears off it takes no press, but it must not
    // let one through to the town either.
    touches.LetGoOf(*dialog);
    EXPECT_EQ(DragAtOnce(), "");
    EXPECT_EQ(Drag(), "yes? yes.moved yes.ended ");
}

TEST_F(TouchesTest, NobodyPressesWhatHeHasNotReadYet) {
    Node* button = AddListener("button", true, true);
    // A std::function and not auto, since town keeps just a reference to what it is given; a
    // lambda would be turned into a temporary that is gone when the change runs.
    const std::function<void()> comesUp = [&] {
        button->SetVisible(false);
        // The frame in between makes it a real coming up; hidden and shown within one frame, as in
        // whileFilled, the button stays ready.
        Frame();
        button->SetVisible(true);
    };
    const std::function<void()> showsOther = [&] { touches.LetGoOf(*button); };
    const auto isPressed = [&](const std::function<void()>& change, bool touched, int framesLater) {
        // Two seconds, so that neither the round before nor an earlier touch has a say in this
        // one.
        for (int frame = 0; frame < 60; ++frame) Frame();
        if (touched) Drag();
        change();
        for (int frame = 0; frame < framesLater; ++frame) Frame();
        return !DragAtOnce().empty();
    };
    const auto town = [&](const std::function<void()>& change) {
        return [&] {
            // While this object lives, changes count as not made by the player, even right after a
            // touch.
            const Touches::ByItself town;
            change();
        };
    };
    const auto whileFilled = [&] {
        button->SetVisible(false);
        button->SetVisible(true);
    };
    const struct {
        const char* what;
        std::function<void()> change;
        bool touched;
        int unread;  // frames, 30 a second
    } cases[] = {{"it has come up by itself", comesUp, false, 15},
                 {"the town has brought it up just after a touch", town(comesUp), true, 15},
                 {"it shows something else by itself", showsOther, false, 15},
                 {"the player has made it show that", showsOther, true, 6}};
    // Checks both sides of the limit: after 15 frames, half a second, the button still refuses,
    // and after 16 it takes the press. For a change by the player the limit is 6.
    for (const auto& [what, change, touched, unread] : cases) {
        EXPECT_FALSE(isPressed(change, touched, unread)) << what;
        EXPECT_TRUE(isPressed(change, touched, unread + 1)) << what;
    }
    EXPECT_TRUE(isPressed(whileFilled, false, 0));
    EXPECT_TRUE(isPressed(comesUp, true, 7)) << "the player has brought it up himself";
}
