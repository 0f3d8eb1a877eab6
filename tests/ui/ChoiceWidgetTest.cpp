// Where players choose: prices, filters and orders of lists, news and the town's log.
#include "Clock.h"
#include "DataManager.h"
#include "GoodsFilters.h"
#include "Hero.h"
#include "Messages.h"
#include "News.h"
#include "ScreenTest.h"
#include "TownCover.h"
#include "TownNews.h"
#include "UIAchievement.h"
#include "UIAttrSort.h"
#include "UIDomobDlg.h"
#include "UIHeroOption.h"
#include "UIQualityFilter.h"
#include "UISetPrice.h"
#include "UIShopLog.h"
#include "UITipBar.h"
#include "UITown.h"
#include "buildingConfig.h"

namespace {

// Turns the three choice events into one text, "name number; " for each, in the order in which
// they arrive. A test that compares the whole of sent therefore notices an event too many or in
// the wrong place as well as a missing one.
struct ChoiceWidgetTest : ScreenTest {
    ChoiceWidgetTest() {
        for (const EventName name : {News::OrderChosen, News::QualityChosen, News::HeroesChosen})
            Root()->Hear(name, [this, name](const Event& event) {
                sent += std::string(name) + " " + std::to_string(event.Number()) + "; ";
            });
    }
    template <class T>
    T* Open(const std::string& layout) {
        return Root()->Add(T::createNode(layout + ".ccbi"));
    }
    // Goes by the tag because these buttons are told apart by number, not by caption. It finds
    // hidden buttons too, which is why a test can ask whether one is visible. Without a match it
    // returns null, and callers use the result at once, so the tag has to exist in the layout.
    static Button* WithTag(Node* node, int tag) {
        for (Button* button : All<Button>(node))
            if (button->Tag() == tag) return button;
        return nullptr;
    }
    std::string sent;
};

// Receives the callbacks of the dialogs. The -1 in sold tells "never called" from a sale at price
// 0, which is one of the cases below.
struct Shop : Node {
    void Sell(int price) { sold = price; }
    // Counts a call only if the sender is null, so a dialog that passed itself along would leave
    // repaired at 0.
    void Repair(Node* sender, int) { repaired += !sender; }
    int sold = -1, repaired = 0;
};

}  // namespace

TEST_F(ChoiceWidgetTest, APriceIsAShareOfTheWorthAndNeverChangesByItself) {
    auto* shop = Root()->Add(std::make_unique<Shop>());
    // A preset of -1 means that no preset button is pressed. With 1000 and 333 the label says 33%,
    // yet 333 is sold and not 330: the rounded share is for show only. 900 for a worth of 200
    // would be 450% and is held at 300%, which gives 600. Without a current price the dialog
    // starts at 150%, and 187.5 becomes 187. A worth of 0 shows 100% and sells for 0, whatever the
    // current price was.
    struct {
        int worth, current;
        bool useCurrent;
        int preset, sold;
        const char* percent;
    } cases[] = {{200, 300, true, -1, 300, "150%"}, {1000, 333, true, -1, 333, "33%"},
                 {100, 59, true, -1, 59, "59%"},    {200, 900, true, -1, 600, "300%"},
                 {200, 0, true, -1, 0, "0%"},       {125, 125, false, -1, 187, "150%"},
                 {200, 0, true, 2, 600, "300%"},    {0, 50, true, -1, 0, "100%"}};
    for (const auto& [worth, current, useCurrent, preset, sold, percent] : cases) {
        auto* dialog = Open<UISetPrice>("UISetPrice");
        dialog->SetCallBk(shop, &Shop::Sell);
        dialog->SetPrice(worth, current, useCurrent);
        if (preset >= 0) WithTag(dialog, preset)->Press();
        EXPECT_TRUE(Shows(percent)) << percent;
        Press("Confirm");
        EXPECT_EQ(shop->sold, sold);
        // Confirming has to close the dialog, as the next case opens its own and reaches it
        // through the same Self().
        EXPECT_FALSE(UISetPrice::Self());
    }
}

TEST_F(ChoiceWidgetTest, GoodsPassWhatWasChosenAndTheButtonSaysWhen) {
    EXPECT_TRUE(UINewQualityFilter::Lets(3));
    auto* filter = Open<UINewHouseBagFilter>("UINewHouseBagFilter");
    filter->SetPosition(700, 600);
    filter->OnFilter(filter, Released);
    UINewQualityFilter& quality = *UINewQualityFilter::Self();
    // A second press takes a choice back, so 3, 5, 5 leaves only quality 3 chosen.
    for (int chosen : {3, 5, 5}) quality.OnFilter(WithTag(&quality, chosen), Released);
    EXPECT_TRUE(UINewQualityFilter::Lets(5)) << "the player is still choosing";
    EXPECT_EQ(sent, "");
    // The same call that opened the panel closes it, and only now does the choice count. Three
    // presses lead to a single event; its number is -1 rather than a quality, so listeners have to
    // ask Lets for each item.
    filter->OnFilter(filter, Released);
    EXPECT_EQ(sent, "QualityEvent -1; ");
    EXPECT_TRUE(UINewQualityFilter::Lets(3));
    EXPECT_FALSE(UINewQualityFilter::Lets(5));
    EXPECT_TRUE(UINewLevelFilter::Lets(20));
    // The first round opens and closes without a choice and must send nothing. The second adds
    // quality 4 and must send exactly one event. The panel is reached through the reference taken
    // earlier, so closing may hide it but not destroy it.
    for (const bool chooses : {false, true}) {
        sent.clear();
        filter->OnFilter(filter, Released);
        if (chooses) quality.OnFilter(WithTag(&quality, 4), Released);
        // The first tap, away from the filter, closes the panels. The second finds them closed
        // already and must neither open them nor send the event again.
        for (int tap = 0; tap < 2; ++tap) {
            Tap({50, 50});
            EXPECT_FALSE(filter->IsOpen());
        }
        EXPECT_EQ(sent, chooses ? "QualityEvent -1; " : "") << "a choice counts however the panels are closed";
    }
}

TEST_F(ChoiceWidgetTest, ListsHearTheirOrderAndTheirQuality) {
    auto* sort = Open<UIAttrSort>("UIAttrSort");
    sort->OnSort(nullptr, Released);
    // Going back closes the open list without choosing: the button for order 5 is hidden again,
    // and the text at the end of the test contains no event from this step.
    EXPECT_TRUE(Root()->GoBack());
    EXPECT_FALSE(WithTag(sort, 5)->VisibleInTree());
    sort->OnSort(nullptr, Released);
    WithTag(sort, 5)->Press();
    auto* quality = Open<UIQualityFilter>("UIQualityFilter");
    // Pressing the chosen quality again clears it, which is sent as -1. Three presses thus give 3,
    // -1, 3.
    for (int i = 0; i < 3; ++i) WithTag(quality, 3)->Press();
    EXPECT_EQ(sent, "SortEvent 5; QualityEvent 3; QualityEvent -1; QualityEvent 3; ");
}

TEST_F(ChoiceWidgetTest, OnlyOkKeepsWhichHeroesAreShown) {
    Hero thief(1, 52, -1);
    thief.level = 12;
    // Opens the dialog, flips one box and leaves by the given button. If the dialog is still there
    // after that, it is closed, so the next call starts with a fresh one.
    const auto choose = [&](const char* title, const char* button) {
        Open<UIHeroOption>("UIHeroOption");
        Press(title);
        Press(button);
        if (UIHeroOption::Self()) UIHeroOption::Self()->OnClose(nullptr, Released);
    };
    EXPECT_TRUE(UIHeroOption::Lets(thief));
    choose("Thief", "Reset");
    EXPECT_TRUE(UIHeroOption::Lets(thief));
    choose("Thief", "Confirm");
    EXPECT_FALSE(UIHeroOption::Lets(thief));
    // There is one event so far, from Confirm. Reset and the closing after it have sent none.
    EXPECT_EQ(sent, "OptionMsg 0; ");
    // Switches thieves on again, so that the level alone decides next: the hero's 12 lies within
    // 11-20.
    choose("Thief", "Confirm");
    choose("11-20", "Confirm");
    EXPECT_FALSE(UIHeroOption::Lets(thief));
    choose("11-20", "Confirm");
    EXPECT_TRUE(UIHeroOption::Lets(thief));
}

TEST_F(ChoiceWidgetTest, NewsIsReadOneByOne) {
    // News is read from the end of the list: 103 comes before 5. The two equal entries count as
    // one piece of news, and reading it removes both.
    town.eventIds = {5, 103, 103};
    UITipBar::ShowTip(Root(), town.eventIds, false);
    EXPECT_TRUE(Shows("New material found!"));
    UITipBar::Self()->OnInfo(nullptr, Released);
    EXPECT_TRUE(Shows("New material found: Cyan gauze. You can request it now!"));
    EXPECT_EQ(town.eventIds, std::vector{5});
    Frame();
    Tap({640, 360});
    EXPECT_TRUE(Shows("Construction completed!"));
    UITipBar::Self()->OnInfo(nullptr, Released);
    EXPECT_TRUE(Shows("Weapon Shop is built!"));
    Frame();
    Tap({640, 360});
    EXPECT_FALSE(UITipBar::Self());

    town.achievements.UpdateAchievement(Quest::FreeRolls, -1, 1, true);
    // These two are passed as negative numbers straight to the bar, not by way of town.eventIds.
    // The second has to queue behind the first.
    UITipBar::ShowTip(Root(), {-Helper::kSomebodyFound}, true);
    UITipBar::ShowTip(Root(), {-Helper::kNewAchievement}, true);
    EXPECT_FALSE(Shows("New achievement completed!")) << "before the other has passed by";
    for (int i = 0; i < 160; ++i) Frame();
    EXPECT_TRUE(Shows("New achievement completed!"));
    // Put in the list while the achievement is still on display, to see that opening one piece of
    // news brings up the next without a further frame.
    town.eventIds = {103};
    UITipBar::Self()->OnInfo(nullptr, Released);
    EXPECT_TRUE(UIAchievement::Self()) << "it leads to what it tells of";
    EXPECT_TRUE(Shows("New material found!")) << "and the next news follow";
}

TEST_F(ChoiceWidgetTest, NewsOfARewardStaysAwayOnceThePlayerHasIt) {
    town.achievements.UpdateAchievement(Quest::FreeRolls, -1, 1, true);
    UITipBar::ShowTip(Root(), {-Helper::kNewAchievement}, true);
    // Stays in the Inn for 160 frames, long enough for a message in the open town to run out. If
    // it shows after the visit, the time in the room has not been counted.
    const auto visitARoom = [this] {
        Helper::EnterBuild(Building::Inn, [] {});
        for (int i = 0; i < 160; ++i) Frame();
        Helper::ExitBuild(Building::Inn);
        Frame();
    };
    visitARoom();
    EXPECT_TRUE(Shows("New achievement completed!"));
    // Once the reward is taken the message has nothing left to tell, so the same visit must now
    // end without a bar.
    town.achievements.RewardAchievement(town.achievements.CheckAchievement(1).reached);
    visitARoom();
    Frame();
    EXPECT_FALSE(UITipBar::Self());
}

TEST_F(ChoiceWidgetTest, AMessageBelowAListOrAPageComesInAgain) {
    town.achievements.UpdateAchievement(Quest::FreeRolls, -1, 1, true);
    auto* talk = Root()->Add(UITownMessage::createNode("UITownMessage.ccbi"));
    // The list has to be closed when the message starts; it is opened over the running message
    // afterwards.
    talk->HideMsg();
    UITipBar::ShowTip(Root(), {-Helper::kNewAchievement}, true);
    const auto wait = [this] {
        for (int i = 0; i < 160; ++i) Frame();
    };
    talk->OnMessage(nullptr, Released);
    wait();
    talk->HideMsg();
    Frame();
    EXPECT_TRUE(UITipBar::Self());
    Node* page = Root()->Add(UIAchievement::createNode("UIAchievement.ccbi"));
    wait();
    page->Remove();
    Frame();
    EXPECT_TRUE(UITipBar::Self());
    // The same wait with nothing on top ends the message. This shows that the two waits before
    // were long enough to have ended it, had they counted.
    wait();
    EXPECT_FALSE(UITipBar::Self());
}

TEST_F(ChoiceWidgetTest, WhoIsBackIsNewsUntilSomebodyFetchesHim) {
    constexpr int leader = 1;
    // The return lies two seconds ahead, so the first frame must not announce it yet.
    town.offlineMap[leader] = {-11, Clock::Seconds() + 2};
    Root()->Add(UITown::createNode("UITown.ccbi"));
    Frame(1);
    EXPECT_FALSE(UITipBar::Self());
    Clock::Advance(2);
    const auto wait = [this] {
        // Ten seconds pass, and the message must outlast them, since nobody has fetched the
        // explorers.
        for (int i = 0; i < 100; ++i) Frame(0.1f);
    };
    wait();
    EXPECT_TRUE(Shows("Explorers are back. See what they found!"));
    town.Announce(103);
    EXPECT_TRUE(Shows("New material found!")) << "other news comes between";
    UITipBar::Self()->OnInfo(nullptr, Released);
    Frame();
    Tap({640, 360});
    wait();
    EXPECT_TRUE(Shows("Explorers are back. See what they found!"));
    // Only the end of the expedition takes the message away; time and other news have not.
    town.EndExpedition(leader);
    Frame();
    EXPECT_FALSE(UITipBar::Self());
}

TEST_F(ChoiceWidgetTest, AShipThatIsBackIsNewsHoweverFullTheVaultIs) {
    town.AddTradeInfo(500, Clock::Seconds());
    Root()->Add(UITown::createNode("UITown.ccbi"));
    // Switches twice between a full vault and one with room for a single coin. The message has to
    // survive the change in both directions.
    for (const int room : {0, 1, 0, 1}) {
        town.coin = town.MaxCoin() - room;
        Frame(1);
        EXPECT_TRUE(Shows("The trade ship is back. Collect its gold!"));
    }
}

TEST_F(ChoiceWidgetTest, TheLogShowsItsNewestLineFirstUntilItIsCleared) {
    auto& log = town.buildingLogs[1];
    const auto write = [&log](int level) { log.push_back("36|b5|" + std::to_string(level)); };
    for (int level = 1; level <= 150; ++level) write(level);
    auto* window = Open<UIShopLog>("UIShopLog");
    auto* view = All<ScrollView>(window)[0];
    // Checks two things at once: the text holds 100 line breaks although 150 lines or more were
    // written, and the given level stands in the first line. If the level is missing, find returns
    // npos, which is larger than the position of the first break, so the result is false.
    const auto begins = [view](std::string_view level) {
        const std::string& text = All<Label>(view)[0]->Text();
        EXPECT_EQ(std::ranges::count(text, '\n'), 100);
        return text.find(level) < text.find('\n');
    };
    EXPECT_TRUE(begins("150"));
    write(151);
    Frame(1);
    EXPECT_TRUE(begins("151")) << "which has happened meanwhile";
    // Moves the view 500 away from its top, as a reader of older lines would. New lines must then
    // neither move the view nor change the text under the reader.
    const Vec2 place = view->Offset() + Vec2{0, 500};
    view->SetOffset(place);
    write(152);
    Frame(1);
    EXPECT_EQ(view->Offset(), place);
    EXPECT_TRUE(begins("151")) << "whoever reads an older one goes on";
    view->SetOffset(view->MinOffset());
    Frame(1);
    EXPECT_TRUE(begins("152"));
    // The reference points into the town itself, so this proves that the town's log is emptied and
    // not just the text in the window.
    window->OnClear(nullptr, Released);
    EXPECT_TRUE(log.empty());
}

TEST_F(ChoiceWidgetTest, APromptAsksByItsTagAndCallsItsOpener) {
    auto* shop = Root()->Add(std::make_unique<Shop>());
    auto made = UIDomobDlg::createNode("UIDomobDlg.ccbi");
    // Tag and callback are in place before the dialog joins the tree. The tag selects the
    // question, and the callback is what Confirm calls.
    made->SetTag(3);
    made->SetCallBk(shop, &Shop::Repair);
    Root()->Add(std::move(made));
    EXPECT_TRUE(Shows("Do you want to repair the data?"));
    Press("Confirm");
    EXPECT_EQ(shop->repaired, 1);
    EXPECT_FALSE(UIDomobDlg::Self());
}
