/*
 * Drives buttons, sliders and edit boxes as a player would, with fingers and keystrokes, and
 * checks what they report. Input goes in through Tap and Drag or straight through the shared
 * Touches and Keyboard instances, and comes back out through handlers that append to the fixture's
 * log. A test that checks several gestures clears the log between them, because an expected text
 * covers the whole log since the last clear. Positions are worked out from the 100 x 20 pictures
 * that the fixture registers.
 */
#include "Button.h"
#include "EditBox.h"
#include "Keyboard.h"
#include "Slider.h"
#include "Stage.h"
#include "Texture.h"

namespace {

struct WidgetTest : Stage {
    WidgetTest() {
        // The widgets look their pictures up by name, so these have to be there before a test
        // creates one. A name outside this list makes Slider::Create return null.
        for (const char* name : {"track", "filled", "thumb"})
            Textures::Instance().Add(name, std::make_shared<Texture>(Drawing{{100, 20}, {4, 4, 4, 4}, {}}));
    }
    Button* AddButton(Vec2 at) {
        auto* button = Root()->Add(Button::Create("track"));
        button->SetPosition(at);
        // One handler hears four events through a bit mask and logs the bare number: 1 for down,
        // 32 for released, 64 for released outside and 128 for cancelled.
        button->On(TouchDown | Released | ReleasedOutside | Cancelled, [this, button](Node* sender, int event) {
            EXPECT_EQ(sender, button);
            log += std::to_string(event) + " ";
        });
        return button;
    }
    std::string log;
};

}  // namespace

TEST_F(WidgetTest, AButtonReportsWhatAFingerDoes) {
    Button* button = AddButton({100, 100});
    Tap({100, 100});
    EXPECT_EQ(log, "1 32 ");
    log.clear();
    // The button is 100 wide around x = 100 and so ends at 150. A finger lifted at 300 is outside,
    // which gives 64 instead of 32.
    Drag({100, 100}, {300, 100});
    EXPECT_EQ(log, "1 64 ");
    log.clear();
    Touches::Instance().Began(0, {100, 100});
    Touches::Instance().CancelAll();
    EXPECT_EQ(log, "1 128 ");
    log.clear();
    button->SetEnabled(false);
    Tap({100, 100});
    EXPECT_EQ(log, "");
    // Press reports the release alone, with no touch down before it, and does so even while the
    // button is disabled.
    button->Press();  // code still may
    EXPECT_EQ(log, "32 ");
    button->RemoveAllChildren();  // icons go, the title is a part of it
    Frame();
    button->SetTitle("still there");
    EXPECT_EQ(button->TitleLabel()->Text(), "still there");
}

TEST_F(WidgetTest, TheWordBelowAButtonPressesIt) {
    Button* button = AddButton({100, 100});
    button->Add(Label::Create("Goods"))->SetPosition(button->ContentSize().width / 2, -30);
    // The label hangs 30 below the lower edge: 100 - 10 - 30 = 60. That point is outside the
    // button's own rectangle, so the hit has to come from the child.
    Tap({100, 100 - button->ContentSize().height / 2 - 30});
    EXPECT_EQ(log, "1 32 ");
}

TEST_F(WidgetTest, AButtonHoldsOneFingerAndKeepsOthersFromWhatLiesBelow) {
    // Both buttons write to the same log, so a touch that slipped through to the lower one would
    // show up as a second "1 ".
    AddButton({100, 100});
    Button* button = AddButton({100, 100});
    Touches::Instance().Began(0, {100, 100});
    Touches::Instance().Began(1, {110, 100});
    Touches::Instance().Ended(1, {110, 100});
    EXPECT_EQ(log, "1 ");
    button->SetEnabled(false);
    Touches::Instance().Ended(0, {100, 100});
    EXPECT_EQ(log, "1 64 ");  // whoever counts up while it is held has to hear of the end
    button->SetEnabled(true);
    Touches::Instance().Began(0, {100, 100});
    // Removal while a finger is down reports 128 at once, and the later end of that finger adds
    // nothing.
    button->Remove();
    Touches::Instance().Ended(0, {100, 100});
    EXPECT_EQ(log, "1 64 1 128 ");
}

TEST_F(WidgetTest, NoFingerHitsWhatIsSqueezedToNothing) {
    // With a scale of 0 a point on the screen cannot be mapped back into the button. Neither a
    // point far away nor the button's own position may count as a hit.
    AddButton({100, 100})->SetScale(0);
    Tap({3, 3});
    Tap({100, 100});
    EXPECT_EQ(log, "");
}

TEST_F(WidgetTest, APressLeavesTheHighlightOfAnOpenTabAlone) {
    Button* button = AddButton({100, 100});
    button->SetTitle("open", Button::State::Highlighted);
    button->SetTitle("closed", Button::State::Normal);
    Touches::Instance().Began(0, {100, 100});
    EXPECT_EQ(button->TitleLabel()->Text(), "open");
    Touches::Instance().Ended(0, {100, 100});
    EXPECT_EQ(button->TitleLabel()->Text(), "closed");
    // Here the highlight is set by code, not by a finger, so the end of the tap must not reset it.
    button->SetHighlighted(true);
    Tap({100, 100});
    EXPECT_TRUE(button->Highlighted());
    EXPECT_EQ(button->TitleLabel()->Text(), "open");
}

TEST_F(WidgetTest, AHandlerMayTakeTheButtonAndItsPanelAway) {
    Node* panel = Root()->Add(std::make_unique<Node>());
    Button* button = panel->Add(Button::Create("track"));
    // The first handler removes the panel that owns the button while the button is still calling
    // its handlers. The sender must stay readable and the second handler must still run.
    button->On(Released, [&](Node* sender, int) {
        panel->Remove();
        log += std::to_string(sender->ContentSize().width);
    });
    button->On(Released, [&](Node*, int) { log += " twice"; });
    Tap({0, 0});
    EXPECT_EQ(log, "100.000000 twice");
    EXPECT_EQ(Root()->ChildCount(), 0);
}

TEST_F(WidgetTest, ASliderHoldsItsValueBetweenItsEnds) {
    EXPECT_EQ(Slider::Create("track", "no such picture", "thumb"), nullptr);
    Slider* slider = Root()->Add(Slider::Create("track", "filled", "thumb"));
    slider->SetPosition(100, 100);
    int reports = 0;
    slider->On(ValueChanged, [&](Node*, int) { ++reports; });
    // Setting the same value twice gives two reports: a handler hears of each call, not just of
    // changes.
    slider->SetValue(0);
    slider->SetValue(0);
    EXPECT_EQ(reports, 2);
    slider->SetMaximum(6);
    struct {
        float set, value;
    } cases[] = {{3, 3}, {8, 6}, {-1, 0}};
    for (const auto& [set, value] : cases) {
        slider->SetValue(set);
        EXPECT_FLOAT_EQ(slider->Value(), value);
    }
    // The track runs from x = 50 to 150 and the values from 0 to 6, so 120 gives 70 / 100 * 6 =
    // 4.2 and 70 gives 20 / 100 * 6 = 1.2.
    Drag({100, 100}, {120, 100});
    EXPECT_FLOAT_EQ(slider->Value(), 4.2f);
    Drag({100, 100}, {70, 100});
    EXPECT_FLOAT_EQ(slider->Value(), 1.2f);
    slider->SetMinimum(5);
    EXPECT_FLOAT_EQ(slider->Value(), 5);
    // The minimum goes down first, since a maximum of 0 would otherwise lie below the minimum of
    // 5. With both ends at 0 the range has no width, and a tap must still give 0, not the result
    // of a division by zero.
    slider->SetMinimum(0);
    slider->SetMaximum(0);
    slider->SetValue(7);
    Tap({120, 100});
    EXPECT_FLOAT_EQ(slider->Value(), 0);
}

TEST_F(WidgetTest, AnEditBoxTakesWholeCharactersAndMayGoWhenItEnds) {
    EditBox* box = Root()->Add(EditBox::Create({200, 40}, "track"));
    box->SetPosition(200, 200);
    // The box removes itself from within its own callback, so closing must not depend on the box
    // still being in the tree afterwards.
    box->ended = [&, box] {
        log += box->Text();
        box->Remove();
    };
    Tap({200, 200});
    ASSERT_TRUE(box->IsOpen());
    Keyboard::Instance().Type("灯火镇ab");
    // Three erasures take b, a and 镇, a whole character each although 镇 has three bytes in UTF-8.
    // Of the twenty digits typed next, seven still fit.
    Keyboard::Instance().Erase();
    Keyboard::Instance().Erase();
    Keyboard::Instance().Erase();
    Keyboard::Instance().Type("12345678901234567890");
    Tap({600, 600});
    EXPECT_EQ(log, "灯火1234567");
    EXPECT_EQ(Root()->ChildCount(), 0);
}

TEST_F(WidgetTest, WhatIsStillComposedWhenAnEditBoxClosesStays) {
    EditBox* box = Root()->Add(EditBox::Create({200, 40}, "track"));
    box->SetPosition(200, 200);
    box->Open();
    Keyboard& keyboard = Keyboard::Instance();
    // The box is centred on (200, 200), so its lower left corner is at 200 - 100 and 200 - 20.
    EXPECT_EQ(keyboard.Place(), (Rect{{100, 180}, {200, 40}}));
    keyboard.Compose("하");
    // The composition is emptied before the finished syllable is typed, so 하 must leave no trace
    // beside 한. What is being composed is not part of Text until it is typed or the box closes.
    keyboard.Compose("");
    keyboard.Type("한");
    keyboard.Compose("글");
    EXPECT_EQ(box->Text(), "한");
    Tap({600, 600});
    EXPECT_EQ(box->Text(), "한글");
    box->Open();
    keyboard.Compose("ㅎ");
    Root()->Add(std::make_unique<Layer>())->Listen(TouchListener{});  // a screen
    keyboard.Compose("");
    keyboard.Type("하");
    box->Close();
    EXPECT_EQ(box->Text(), "한글") << "nobody types below a screen, and what was composed there has gone";
}

TEST_F(WidgetTest, ALetterThatNoFontCanDrawIsRefusedAsItIsTyped) {
    EditBox* box = Root()->Add(EditBox::Create({200, 40}, "track"));
    int refused = 0;
    box->refused = [&] { ++refused; };
    box->Open();
    Keyboard::Instance().Type("é灯");
    EXPECT_EQ(refused, 0);
    // A refusal is counted once per typed text, not per character. The second text keeps its a and
    // b, and the third, a joined sequence of four code points, vanishes whole with one refusal.
    for (const char* text : {"\u0378", "a\u0378b", "\U0001F468\u200D\U0001F469\uFE0F"}) Keyboard::Instance().Type(text);
    EXPECT_EQ(box->Text(), "é灯ab");
    EXPECT_EQ(refused, 3);
}

TEST_F(WidgetTest, TheKeyboardStaysWithTheLastEditBoxAndGoesWithIt) {
    EditBox* first = Root()->Add(EditBox::Create({200, 40}, "track"));
    EditBox* last = Root()->Add(EditBox::Create({200, 40}, "track"));
    first->Open();
    last->Open();
    // The first box lost the keyboard when the second one opened, so its removal must not close
    // it.
    first->Remove();
    EXPECT_TRUE(Keyboard::Instance().IsOpen());
    // This callback tries to reopen the box while it is being removed. The keyboard must be closed
    // all the same, or it would go on serving a box that has left the tree.
    last->ended = [last] { last->Open(); };
    last->Remove();
    Frame();
    EXPECT_FALSE(Keyboard::Instance().IsOpen());
}
