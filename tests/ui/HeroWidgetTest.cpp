// What screens show of heroes: the offer to end what keeps one busy, his talents, and the place to tap on his figure.
#include "Countdown.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "HeroMarks.h"
#include "ScreenTest.h"
#include "ScrollView.h"
#include "SkillItems.h"
#include "UINewTeamTimeFastDlg.h"
#include "nameConfig.h"

namespace {

struct HeroWidgetTest : ScreenTest {};

}  // namespace

TEST_F(HeroWidgetTest, ACountdownFollowsEachSecondAndEndsOnce) {
    auto *time = Root()->Add(Label::Create("")), *price = Root()->Add(Label::Create(""));
    int left = 61, ended = 0;
    // The text is there at once, before a frame has passed; later it follows whatever the first
    // function returns.
    CountDown(
        time, [&] { return left; }, [&] { ++ended; });
    CountDownPrice(price, [&] { return left; });
    EXPECT_EQ(time->Text(), "00:01:01");
    // Each begun 20 seconds cost one diamond: 61 seconds make 3.05 and are rounded up to 4, while
    // 60 make exactly 3.
    EXPECT_EQ(price->Text(), "4");
    // Red, as the new town can't pay 4.
    EXPECT_EQ(price->Tint(), Color::Red);
    left = 60;
    Frame(1);
    EXPECT_EQ(time->Text(), "00:01:00");
    EXPECT_EQ(price->Text(), "3");
    left = 0;
    // Three seconds at zero, but the end may be told only once, or what it sets off would happen
    // three times.
    for (int i = 0; i < 3; ++i) Frame(1);
    EXPECT_EQ(ended, 1);
    // Started anew with nothing left, the countdown must not report an end a second time.
    CountDown(
        time, [&] { return left; }, [&] { ++ended; });
    Frame(1);
    EXPECT_EQ(ended, 1);
}

TEST_F(HeroWidgetTest, ARestEndsAtOnceForDiamonds) {
    Hero& hero = AddHero(7);
    hero.location = Location::InnRoom;
    hero.waitTime = 120;
    auto made = UINewTeamTimeFastDlg::createNode("UINewTeamTimeFastDlg.ccbi");
    // The tag carries the hero's id and is set before the dialog joins the tree, so its first
    // texts are already about him.
    made->SetTag(7);
    auto* dialog = Root()->Add(std::move(made));
    EXPECT_TRUE(Shows("Taking a break..."));
    EXPECT_TRUE(Shows("00:02:00"));
    dialog->OnOk(nullptr, Released);
    EXPECT_EQ(hero.waitTime, 120);  // nobody has diamonds
    // Exactly the price: 120 / 20 = 6. The rest ends and the purse is empty, which the two
    // questions about 0 and 1 check from both sides.
    town.AddDiamond(6, Flow::Gain);
    dialog->OnOk(nullptr, Released);
    EXPECT_EQ(hero.waitTime, 0);
    EXPECT_TRUE(town.IsEnoughDiamond(0) && !town.IsEnoughDiamond(1));
    EXPECT_FALSE(UINewTeamTimeFastDlg::Self());
}

TEST_F(HeroWidgetTest, WhoPaysForARestPaysForNothingElse) {
    Hero& hero = AddHero(7);
    hero.location = Location::InnRoom;
    hero.waitTime = 120;
    town.diamond = 100;
    auto made = UINewTeamTimeFastDlg::createNode("UINewTeamTimeFastDlg.ccbi");
    made->SetTag(7);
    auto* dialog = Root()->Add(std::move(made));
    // The rest ends while the dialog is open and a training takes its place. A press was meant for
    // the rest, so it must not pay for the 300 seconds of training.
    hero.waitTime = 0;
    hero.trainId = 1;
    hero.trainTime = 300;
    dialog->OnOk(nullptr, Released);
    EXPECT_EQ(town.diamond, 100);
    // A second later the dialog has seen that its rest is over and closes without being asked.
    Frame(1);
    EXPECT_FALSE(UINewTeamTimeFastDlg::Self());
}

TEST_F(HeroWidgetTest, ATapOnAQuestionThatHasJustClosedPressesNothingBelow) {
    int pressed = 0;
    Button* below = Root()->Add(std::make_unique<Button>());
    // As large as the screen and centred on it, so a tap that gets past the dialog is sure to hit
    // this button.
    below->SetContentSize({1280, 720});
    below->SetPosition(640, 360);
    below->On(Released, [&](Node*, int) { ++pressed; });
    Hero& hero = AddHero(7);
    hero.location = Location::InnRoom;
    hero.waitTime = 120;
    auto made = UINewTeamTimeFastDlg::createNode("UINewTeamTimeFastDlg.ccbi");
    made->SetTag(7);
    Root()->Add(std::move(made));
    // The dialog closes by itself, just as the player may be about to tap it.
    hero.waitTime = 0;
    Frame(1);
    ASSERT_FALSE(UINewTeamTimeFastDlg::Self());
    Tap({640, 360});
    EXPECT_EQ(pressed, 0);
    // Sixteen frames later the same tap gets through, which also proves that the button could be
    // hit all along.
    for (int frame = 0; frame < 16; ++frame) Frame();
    Tap({640, 360});
    EXPECT_EQ(pressed, 1);
}

TEST_F(HeroWidgetTest, AHeroWhoHasGoneKeepsNobodyBusy) {
    auto made = UINewTeamTimeFastDlg::createNode("UINewTeamTimeFastDlg.ccbi");
    // There is no hero 99. The dialog has to live with that: dashes for the time, and a press that
    // neither fails nor closes it.
    made->SetTag(99);
    auto* dialog = Root()->Add(std::move(made));
    EXPECT_TRUE(Shows("--:--:--"));
    dialog->OnOk(nullptr, Released);
    EXPECT_TRUE(UINewTeamTimeFastDlg::Self());
}

TEST_F(HeroWidgetTest, TalentsFlowInLinesFromTheTop) {
    auto* view = Root()->Add(std::make_unique<ScrollView>(Size{260, 100}));
    ShowTalents(view, {9001, 9002, 9003});
    const auto plates = All<UITalentItem>(view);
    ASSERT_EQ(plates.size(), 3u);
    // The view is 100 high and the first line begins 40 below its top. Plates wrap before they
    // pass the width of 260, so the third lands on a lower line.
    EXPECT_EQ(plates[0]->Position().y, 60);
    for (const UITalentItem* plate : plates) EXPECT_LE(plate->Position().x + plate->ContentSize().width, 260);
    EXPECT_LT(plates[2]->Position().y, 60);
}

TEST_F(HeroWidgetTest, ATappedVisitorOnlySaysWhatHeIs) {
    Hero& hero = AddHero(3);
    hero.nameId = nameConfig::Visitor;
    auto* box = Root()->Add(UIHeroBox::createNode("UIHeroBox.ccbi"));
    box->SetData(3);
    box->OnClick(nullptr, Released);
    EXPECT_TRUE(Shows("Visitor"));
}
