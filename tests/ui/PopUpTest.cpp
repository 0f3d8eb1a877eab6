/*
 * Drives toasts, the confirm dialog, speech bubbles and the touch trail through presses, taps and
 * frames, and checks what stands on the screen afterwards. Small nodes play the openers of the
 * dialog: a press enters their handler with a sender, and a confirmation enters the same handler
 * with a null sender, so one function both asks and acts. Toast and dialog are reached through
 * Self(), which is null while none is open. Timing counts 30 plain frames to the second, and a
 * single Frame(1.1f) gives an open question time to look at the changed state again.
 */
#include "CraftDialogs.h"
#include "Dawnhall.h"
#include "Fill.h"
#include "Messages.h"
#include "ScreenTest.h"
#include "UIConfirmDlg.h"
#include "UILabel.h"
#include "UITextTip.h"
#include "UITouchEffectLayer.h"

namespace {

// Adds nothing to ScreenTest but a name of its own, under which the tests of pop-ups are grouped.
struct PopUpTest : ScreenTest {};

// Opens the dialog when it is pressed and acts when the dialog calls it back.
struct Opener : Node {
    // The null sender is what marks the dialog's call back. Were the dialog to pass itself or the
    // opener instead, this would open a second question and acted would stay 0.
    void OnReset(Node* sender, int event) {
        if (!sender) {
            EXPECT_EQ(event, 32);
            ++acted;
            // The dialog goes while its own call back still runs, so the dialog must not count on
            // being open once the handler returns.
            if (closesItself) UIConfirmDlg::Self()->Remove();
            return;
        }
        auto dialog = UIConfirmDlg::createNode("UIConfirmDlg.ccbi");
        dialog->SetCallBk("Really?", this, &Opener::OnReset);
        // The tag travels to the dialog and decides what happens after Yes: with NoTag it closes,
        // with tag 1 it stays open.
        dialog->SetTag(tag);
        Director::Instance().RunningScene()->Add(std::move(dialog));
    }
    int acted = 0, tag = NoTag;
    bool closesItself = false;
};

// Sells while there is something left, at the price of the moment.
struct Seller : Node {
    // Entered with a sender it asks with the present question and price, so entering it again
    // yields an up-to-date question. Entered with null it takes the money.
    void OnBuy(Node* sender, int) {
        // Stands before the look at the sender, so a sold-out seller neither asks nor takes coins,
        // whichever way the handler is entered.
        if (left < 1) return;
        if (sender) return UIConfirmDlg::Ask(question, this, &Seller::OnBuy, price);
        paid += price;
        UIConfirmDlg::Withdraw(*this);  // as lists do that fill anew
    }
    std::string question = "Buy it?";
    int price = 1500, left = 1, paid = 0;
};

// Asks only while there is a doubt.
struct Giver : Node {
    // Asks returns true when it has put the question, and then nothing is given. It returns false
    // when there is no doubt to clear up or when the null sender says that the player has agreed.
    void OnGive(Node* sender, int) {
        if (!UIConfirmDlg::Asks(sender, doubt, this, &Giver::OnGive)) ++given;
    }
    std::string doubt;
    int given = 0;
};

}  // namespace

// Whatever parent is passed, the toast hangs under the root with tag 999, and a new text takes the
// place of the old one. That is why the given screen has no child even after the first call.
TEST_F(PopUpTest, ThereIsOneToastAndItRemovesItself) {
    Node* screen = Root()->Add(std::make_unique<Layer>());
    UITextTip::ShowTip(screen, {640, 360}, "first");
    UITextTip::ShowTip(nullptr, {640, 360}, "second");
    EXPECT_EQ(screen->ChildCount(), 0);
    ASSERT_EQ(Root()->Child(999), UITextTip::Self());
    UITextTip::ShowTip3(nullptr, {640, 360}, "third", Color::Red);
    EXPECT_TRUE(Shows("third"));
    // While this lock is set ShowTip2 shows nothing, so "third" survives. The flag is static and
    // has to be put back, or later tests would run with it.
    Dawnhall::bUpdateLock = true;
    UITextTip::ShowTip2(nullptr, {640, 360}, "silent");
    Dawnhall::bUpdateLock = false;
    EXPECT_TRUE(Shows("third"));
    // A hundred frames are about 3.3 seconds, more than a short text needs.
    for (int i = 0; i < 100; ++i) Frame();
    EXPECT_EQ(UITextTip::Self(), nullptr);
    EXPECT_EQ(Root()->Child(999), nullptr);
}

// The time grows with the text but doesn't follow from the number of characters alone: the Chinese
// sentence has far fewer than the English one, yet both must stay for 5 to 7 seconds.
TEST_F(PopUpTest, AToastStaysForAsLongAsOneNeedsToReadIt) {
    const struct {
        const char* text;
        int shortest, longest;  // seconds
    } cases[] = {{"Bought!", 1, 2},
                 {"You know all that this fire can bring. Higher research points may find better recipes.", 5, 7},
                 {"这把火能带来的配方你都知道了。更高级的研究点也许能找到更好的配方。", 5, 7}};
    for (const auto& [text, shortest, longest] : cases) {
        SCOPED_TRACE(text);
        UITextTip::Say(text);
        for (int frame = 0; frame < shortest * 30; ++frame) Frame();
        EXPECT_TRUE(Shows(text));
        // Goes on counting where the first loop stopped. For 5 and 7 seconds that is 150 frames
        // with the text still there, then 60 more, after which it must have gone.
        for (int frame = shortest * 30; frame < longest * 30; ++frame) Frame();
        EXPECT_FALSE(UITextTip::Self());
    }
}

// The first tap comes after 0.6 seconds, too early to have read the text, and the toast stays. The
// second comes after about 1.5 seconds and sends it away. Both taps still reach the layer below,
// hence the count of 2.
TEST_F(PopUpTest, AToastThatHasBeenSeenGivesWayToTheNextTouch) {
    int taps = 0;
    Root()->Add(std::make_unique<Layer>())->Listen(TouchListener{.began = [&taps](const TouchPtr&) { return ++taps; }});
    UITextTip::Say("You know all that this fire can bring. Higher research points may find better recipes.");
    for (const bool stays : {true, false}) {
        Frame(0.6f);
        Tap({640, 430});
        for (int frame = 0; frame < 10; ++frame) Frame();
        EXPECT_EQ(UITextTip::Self() != nullptr, stays);
    }
    EXPECT_EQ(taps, 2);
}

// News sent by ShowTip2 and answers given by Say have separate places. An answer removes news, but
// later news leaves the answer alone, and new news replaces older news.
TEST_F(PopUpTest, NewsTakesNothingAwayThatThePlayerReads) {
    // Two entries for the same item are added up: 5 and 2 appear as 7.
    UICraftResult::Show(std::array{std::pair{1, 5}, std::pair{1, 2}}, false);
    UITextTip::ShowTip2(nullptr, {640, 360}, "5 visitors have come!");
    EXPECT_TRUE(Shows("5 visitors have come!"));
    EXPECT_TRUE(Shows("7"));
    UITextTip::Say("Not enough gold!");
    UITextTip::ShowTip2(nullptr, {640, 360}, "5 visitors have come!");
    EXPECT_TRUE(Shows("Not enough gold!"));
    UITextTip::ShowTip2(nullptr, {640, 360}, "World Lv.5");
    EXPECT_TRUE(Shows("World Lv.5") && Shows("Not enough gold!"));
    EXPECT_FALSE(Shows("5 visitors have come!")) << "both in one place";
}

// The counting layer lies below the toast and the craft result. Each tap is made while one of them
// is open, so a count of 2 means that neither kept a touch for itself.
TEST_F(PopUpTest, WhatOnlyTellsTakesNoTouches) {
    int taps = 0;
    Root()->Add(std::make_unique<Layer>())->Listen(TouchListener{.began = [&taps](const TouchPtr&) { return ++taps; }});
    UITextTip::Say("The squad sets off!");
    Tap({640, 430});
    UICraftResult::Show(std::array{std::pair{1, 5}, std::pair{1, 2}}, false);
    EXPECT_TRUE(Shows("7"));
    Tap({640, 600});
    EXPECT_EQ(taps, 2);
}

TEST_F(PopUpTest, YesCallsTheOpenerOnceAndCloses) {
    // The cases are closing by the dialog, closing by the opener during the call, and a tagged
    // dialog that outlasts Yes and has to be cancelled.
    struct {
        bool closesItself;
        int tag;
        bool open;
    } cases[] = {{false, Node::NoTag, false}, {true, Node::NoTag, false}, {false, 1, true}};
    for (const auto& [closesItself, tag, open] : cases) {
        auto* opener = Root()->Add(std::make_unique<Opener>());
        opener->closesItself = closesItself;
        opener->tag = tag;
        opener->OnReset(opener, 32);
        EXPECT_TRUE(Shows("Really?"));
        Press("Confirm");
        EXPECT_EQ(opener->acted, 1);
        EXPECT_EQ(UIConfirmDlg::Self() != nullptr, open);
        if (open) Press("Cancel");
        EXPECT_EQ(UIConfirmDlg::Self(), nullptr);
    }
}

// A second Ask is dropped while a question is open, so the first text and its price of 1,500
// remain and Yes pays for them.
TEST_F(PopUpTest, AQuestionNamesItsPriceAndIsAskedOnce) {
    auto* seller = Root()->Add(std::make_unique<Seller>());
    seller->OnBuy(seller, Released);
    UIConfirmDlg::Ask("And this?", seller, &Seller::OnBuy);
    EXPECT_TRUE(Shows("Buy it?") && Shows("1,500"));
    EXPECT_FALSE(Shows("And this?"));
    Press("Confirm");
    EXPECT_EQ(seller->paid, 1500);
    EXPECT_EQ(UIConfirmDlg::Self(), nullptr);
}

// The question is put at 1,500 and the seller changes before Yes. At 1,400 the purchase goes
// through at the lower price. At 1,600, or with another text, nothing is paid until a second Yes.
// With nothing left the dialog just closes.
TEST_F(PopUpTest, YesConfirmsWhatWasShownOrNothing) {
    struct {
        const char* question;
        int price, left, paid;
    } cases[] = {
        {"Buy it?", 1400, 1, 1400}, {"Buy it?", 1600, 1, 0}, {"Buy that?", 1500, 1, 0}, {"Buy it?", 1500, 0, 0}};
    for (const auto& [question, price, left, paid] : cases) {
        auto* seller = Root()->Add(std::make_unique<Seller>());
        seller->OnBuy(seller, Released);
        seller->question = question;
        seller->price = price;
        seller->left = left;
        Press("Confirm");
        EXPECT_EQ(seller->paid, paid) << question << price;
        if (!UIConfirmDlg::Self()) continue;
        EXPECT_TRUE(Shows(question) && Shows(Grouped(price))) << "it is asked anew";
        Press("Confirm");
        EXPECT_EQ(seller->paid, price);
    }
}

// An open question takes over a new text and price by itself without a message. Once the seller no
// longer asks, it closes, tells that something has changed and takes no coins.
TEST_F(PopUpTest, AnOpenQuestionKeepsUpWithTheTown) {
    auto* seller = Root()->Add(std::make_unique<Seller>());
    seller->OnBuy(seller, Released);
    seller->price = 1200;
    seller->question = "Buy that?";
    Frame(1.1f);
    EXPECT_TRUE(Shows("Buy that?") && Shows("1,200"));
    EXPECT_FALSE(Shows(Helper::TextFromCode(Helper::kHasChanged))) << "he reads it anyway";
    seller->left = 0;
    Frame(1.1f);
    EXPECT_FALSE(UIConfirmDlg::Self());
    EXPECT_TRUE(Shows(Helper::TextFromCode(Helper::kHasChanged)));
    EXPECT_EQ(seller->paid, 0);
}

// Bringing the open question up to date must not run the handler in a way that acts. With the
// doubt gone, entering it again would give at once, so given has to stay at 1 until Confirm.
TEST_F(PopUpTest, WhatIsAskedOnlyInDoubtIsNeverDoneUnconfirmed) {
    auto* giver = Root()->Add(std::make_unique<Giver>());
    giver->OnGive(giver, Released);
    EXPECT_EQ(giver->given, 1);
    giver->doubt = "Sure?";
    giver->OnGive(giver, Released);
    giver->doubt.clear();
    Frame(1.1f);
    EXPECT_EQ(giver->given, 1);
    EXPECT_TRUE(Shows("Sure?"));
    Press("Confirm");
    EXPECT_EQ(giver->given, 2);
}

// Withdraw looks for the asker below the node it is given: the seller hangs under screen and not
// under other, so only the first of them can close the question.
TEST_F(PopUpTest, AScreenTakesBackOnlyItsOwnQuestion) {
    Node* screen = Root()->Add(std::make_unique<Node>());
    Node* other = Root()->Add(std::make_unique<Node>());
    auto* seller = screen->Add(std::make_unique<Seller>());
    seller->OnBuy(seller, Released);
    UIConfirmDlg::Withdraw(*other);
    EXPECT_NE(UIConfirmDlg::Self(), nullptr);
    UIConfirmDlg::Withdraw(*screen);
    EXPECT_EQ(UIConfirmDlg::Self(), nullptr);
    EXPECT_TRUE(Shows(Helper::TextFromCode(Helper::kHasChanged)));
    seller->OnBuy(seller, Released);
    EXPECT_FALSE(Shows(Helper::TextFromCode(Helper::kHasChanged))) << "which would hide the new question";
    Press("Confirm");
    EXPECT_FALSE(Shows(Helper::TextFromCode(Helper::kHasChanged))) << "the player has changed it himself";
}

// The opener is removed between question and answer, so Yes has nobody left to call and must be
// content with closing.
TEST_F(PopUpTest, ADialogWhoseOpenerHasGoneOnlyCloses) {
    auto* opener = Root()->Add(std::make_unique<Opener>());
    opener->OnReset(opener, 32);
    opener->Remove();
    Frame();
    UIConfirmDlg::Self()->OnYes(nullptr, 32);
    EXPECT_EQ(UIConfirmDlg::Self(), nullptr);
}

// The last two arguments are the seconds before the bubble shows and the seconds it stays. A
// second call replaces a bubble still waiting, which leaves one child; it is hidden during the
// first second and gone after the next.
TEST_F(PopUpTest, ASpeechBubbleWaitsShowsAndGoes) {
    Node* hero = Root()->Add(std::make_unique<Node>());
    hero->SetContentSize({100, 100});
    UILabel::ShowTip(hero, {0, 50}, "", 0, 1);
    EXPECT_EQ(hero->ChildCount(), 0);
    UILabel::ShowTip(hero, {0, 50}, "replaced before it shows", 1, 1);
    UILabel::ShowTip(hero, {0, 50}, "Good morning!", 1, 1);
    ASSERT_EQ(hero->ChildCount(), 1);
    const Node* bubble = hero->Children()[0];
    EXPECT_EQ(bubble->Position(), (Vec2{-87, 50}));
    EXPECT_FALSE(bubble->Visible());
    Frame(1);
    EXPECT_TRUE(bubble->Visible());
    // At x 1180 the hero, 100 wide, ends exactly at the screen's right edge of 1280, so an
    // unshifted bubble would stick out.
    hero->SetPosition(1180, 0);
    Frame();
    for (const NineSlice* panel : All<NineSlice>(hero))
        EXPECT_LE(panel->NodeToWorld({panel->ContentSize().width, 0}).x, 1280) << "leans inwards";
    Frame(1);
    EXPECT_EQ(hero->ChildCount(), 0);
}

// The trail draws only for touches that a listener has taken. Letting go removes one of its two
// children at once, and the other fades within 0.3 seconds.
TEST_F(PopUpTest, TheTrailFollowsTheFingerAndFades) {
    Node* trail = Root()->Add(UITouchEffectLayer::createNode("UITouchEffectLayer.ccbi"), 9999992, 9999992);
    Touches::Instance().Began(0, {100, 100});
    EXPECT_EQ(trail->ChildCount(), 0);  // nobody was asked
    Root()->Listen(TouchListener{.began = [](const TouchPtr&) { return true; }});
    Touches::Instance().Began(0, {100, 100});
    Touches::Instance().Moved(0, {200, 150});
    ASSERT_EQ(trail->ChildCount(), 2);
    EXPECT_EQ(trail->Child(11)->Position(), (Vec2{200, 150}));
    Touches::Instance().Ended(0, {200, 150});
    EXPECT_EQ(trail->ChildCount(), 1);
    Frame(0.3f);
    EXPECT_EQ(trail->ChildCount(), 0);
}
