// The panels of town hall, bank, black market, and the shops' settings.
#include "DataManager.h"
#include "EntityManager.h"
#include "Format.h"
#include "Market.h"
#include "Messages.h"
#include "News.h"
#include "ScreenTest.h"
#include "TownHallPanels.h"
#include "UIBank.h"
#include "UIBlackMarket.h"
#include "UIConfirmDlg.h"
#include "UIShopSettingDlg.h"
#include "UITownReward.h"
#include "buildingConfig.h"
#include "npcbufferConfig.h"

namespace {

// The town starts with 20000 coins and one hero who has 9000. Most tests compare with these sums,
// so changing them here changes the expected results below.
struct TownHallPanelsTest : ScreenTest {
    TownHallPanelsTest() {
        town.coin = 20000;
        auto hero = EntityManager::Instance()->MakeHero(2);
        hero->MoveIn(20);
        hero->coin = 9000;
        // The manager takes ownership of the hero, so the local pointer is empty from here on and
        // tests reach him through One.
        EntityManager::Instance()->RegisterEntity(std::move(hero), false);
    }
    static Hero& One() { return *EntityManager::Instance()->Heroes().front(); }
};

}  // namespace

TEST_F(TownHallPanelsTest, TheBankBuysItsTicketsBack) {
    constexpr int ticket = 990;
    // The hero's bag must hold as many tickets as the bank counts as sold, here 3. Buying back
    // costs 1050 for each, 3150 in all, and the interest is 3 times 50.
    town.bankItemInfoMap[ticket] = {ticket, 1000, 3, 10};
    One().bag[ticket] = 3;
    Root()->Add(UIBank02::createNode("UIBank02.ccbi"));
    EXPECT_TRUE(Shows("1,050")) << "for one";
    EXPECT_TRUE(Shows("The town pays 50 coins a month for each key, now 150 in all."));
    Press("Buy back");
    Press("Confirm");
    EXPECT_EQ(One().Tickets(), 0);
    EXPECT_EQ(town.coin, 20000 - 3150);
}

TEST_F(TownHallPanelsTest, AFingerMayRestOnAHeroOfTheBankWhileTheListIsKeptUpToDate) {
    constexpr int ticket = 990;
    town.bankItemInfoMap[ticket] = {ticket, 1000, 2, 10};
    One().bag[ticket] = 2;
    auto* bank = Root()->Add(UIBank02::createNode("UIBank02.ccbi"));
    Frame();
    const auto buttons = All<Button>(bank);
    // Hidden buttons may bear the same title, so the button must be visible as well as named.
    const auto deal = std::ranges::find_if(
        buttons, [](const Button* button) { return button->VisibleInTree() && button->Title() == "Buy back"; });
    ASSERT_NE(deal, buttons.end());
    const Size size = (*deal)->ContentSize();
    const Vec2 middle = (*deal)->ToWorld() * Vec2{size.width / 2, size.height / 2};
    Touches::Instance().Began(0, middle);
    // More than a second passes between the touch and its release, so that the list is brought up
    // to date under the finger. The button must survive this and still count as pressed.
    Frame(1.1f);
    Touches::Instance().Ended(0, middle);
    EXPECT_TRUE(UIConfirmDlg::Self());
}

TEST_F(TownHallPanelsTest, AHeroWhoHasSpentHisCoinsIsSoldNothing) {
    constexpr int ticket = 990;
    town.bankItemInfoMap[ticket] = {ticket, 1000, 0, 10};
    One().coin = 9000;
    Root()->Add(UIBank01::createNode("UIBank01.ccbi"));
    Press("Sell");
    // The coins go while the question is open. With 999 he is one short of the price of 1000, so
    // Confirm has to check again instead of relying on what was true when the question was asked.
    One().coin = 999;
    Press("Confirm");
    EXPECT_FALSE(UIConfirmDlg::Self());
    EXPECT_TRUE(Shows(Helper::TextFromCode(4102, One().GetName(false))));
}

TEST_F(TownHallPanelsTest, AHeroIsOfferedWhatTheQuestionSays) {
    constexpr int ticket = 990;
    town.bankItemInfoMap[ticket] = {ticket, 1000, 0, 10};
    One().coin = 9000;
    Root()->Add(UIBank01::createNode("UIBank01.ccbi"));
    // A hero may decline, so the offer is repeated until he buys, at most 50 times. The loop ends
    // with the first sale, and the last check fails if there was none.
    for (int day = 0; day < 50 && One().Tickets() == 0; ++day) {
        Press("Sell");
        // The text is copied before Confirm, because the dialog is gone afterwards. If he then
        // holds 2 tickets, the question must have contained "x2 =".
        const std::string question = All<Label>(UIConfirmDlg::Self()).front()->Text();
        Press("Confirm");
        ASSERT_FALSE(UIConfirmDlg::Self());
        if (One().Tickets() < 1) continue;
        EXPECT_NE(question.find(Format("x%d =", One().Tickets())), std::string::npos) << question;
    }
    EXPECT_GT(One().Tickets(), 0);
}

TEST_F(TownHallPanelsTest, SmugglersSellWhatTheyHave) {
    constexpr int cloth = 101;
    town.marketInfoMap = {{cloth, {cloth, 1, 5}}};
    Root()->Add(UIBlackMarket::createNode("UIBlackMarket.ccbi"));
    Press("Buy");
    Press("Confirm");
    EXPECT_EQ(town.bag[cloth], 5);
    EXPECT_EQ(town.marketInfoMap[cloth].amount, 0);
    // The price isn't pinned down here, only that something was paid.
    EXPECT_LT(town.coin, 20000);
}

TEST_F(TownHallPanelsTest, OtherGoodsOfSmugglersArePaidForOnlyIfThereAreMore) {
    constexpr int cloth = 101, most = 10;
    town.task = {{cloth, {}}};
    town.diamond = 1000;
    // With 10 in stock nothing could be gained, so the 1000 diamonds stay. With 1 in stock the
    // refresh costs 300 and fills the stock up to 10. The order matters, as the second round
    // starts with the diamonds that the first one left.
    for (const auto& [stock, left] : {std::pair{most, 1000}, {1, 700}}) {
        town.marketInfoMap = {{cloth, {cloth, 0, stock}}};
        Node* market = Root()->Add(UIBlackMarket::createNode("UIBlackMarket.ccbi"));
        Press("Refresh");
        Press("Confirm");
        EXPECT_EQ(town.diamond, left);
        EXPECT_EQ(town.marketInfoMap[cloth].amount, most);
        // Without this, the panel of the first round would still be there when the second looks
        // for its buttons.
        market->Remove();
    }
}

TEST_F(TownHallPanelsTest, AGuestWhoLeavesTakesNoAmountOutOfTheHand) {
    constexpr int relief = 3, each = 500;
    // Together with the hero of the fixture there are five, so the slider runs from 1 to 5.
    for (int id = 11; id <= 14; ++id) AddHero(id);
    Root()->Add(UITownEventList::createNode("UITownEventList.ccbi"))->Hold(relief);
    Frame();
    auto* bar = All<Slider>(UIAmountDlg::Self()).front();
    const Size size = bar->ContentSize();
    const auto at = [&](float share) { return bar->ToWorld() * Vec2{size.width * share, size.height / 2}; };
    Pause();
    Touches::Instance().Began(0, at(0.5f));
    // A hero leaves before each move, yet the range under the finger stays 1 to 5: a share of 0.9
    // still gives 4.6 and the right end gives 5.
    for (const float share : {0.9f, 1.0f}) {
        heroes.RemoveEntity(heroes.Heroes().back()->id);
        Frame(1.1f);
        Touches::Instance().Moved(0, at(share));
        EXPECT_EQ(bar->Value(), 1 + 4 * share);
    }
    Touches::Instance().Ended(0, at(1));
    Press("Confirm");
    EXPECT_FALSE(UIAmountDlg::Self());
    // Once the finger is lifted, the amount comes down to the three heroes who are left, and 3
    // times 500 is paid.
    EXPECT_EQ(town.coin, 20000 - 3 * each);
}

TEST_F(TownHallPanelsTest, AShopKeepsItsSettingsOnlyWhenConfirmed) {
    // Cancel has to come first: it must leave the 150 percent that the shop starts with, while
    // Confirm changes them to 200 for good.
    for (const char* answer : {"Cancel", "Confirm"}) {
        Root()->Add(UIShopSettingDlg::createNode("UIShopSettingDlg.ccbi"), 0, Building::WeaponShop);
        for (Slider* slider : All<Slider>(Root())) slider->SetValue(2);
        Press(answer);
        EXPECT_EQ(town.ShopSetting(Building::WeaponShop).pricePercent, answer == std::string("Cancel") ? 150 : 200);
    }
}

TEST_F(TownHallPanelsTest, PotionsKeepTheirPricesUntilTheirShareOfTheWorthChanges) {
    constexpr int potion = 8200011, dish = 8104011;
    Helper::SetFoodPrice(dish, 5);
    // Odd percentages such as 53 and 59 must be shown and kept as they are, not rounded to a step
    // of the slider. As long as nothing is moved, the price of 77 stays too, though it doesn't
    // follow from the percentage. Only the third case sets a new price, 1200 at 200 percent.
    for (const auto& [before, moved, after, price] :
         {std::tuple{53, false, 53, 77}, {59, false, 59, 77}, {53, true, 200, 1200}}) {
        town.ShopSetting(Building::AlchemyShop).pricePercent = before;
        Helper::SetFoodPrice(potion, 77);
        Root()->Add(UIShopSettingDlg::createNode("UIShopSettingDlg.ccbi"), 0, Building::AlchemyShop);
        EXPECT_TRUE(Shows(std::to_string(before) + "%"));
        if (moved)
            for (Slider* slider : All<Slider>(Root())) slider->SetValue(2);
        Press("Confirm");
        EXPECT_EQ(town.ShopSetting(Building::AlchemyShop).pricePercent, after);
        EXPECT_EQ(town.foodInfoMap[potion].price, price);
    }
    // The dish isn't sold by the alchemy shop, so its price must outlast all three rounds.
    EXPECT_EQ(town.foodInfoMap[dish].price, 5);
}

TEST_F(TownHallPanelsTest, TheTradingCentreBuysNothingBackUnasked) {
    auto dialog = UIShopSettingDlg2::createNode("UIShopSettingDlg2.ccbi");
    // The building is handed over as the tag, which is in place before the dialog is added.
    dialog->SetTag(Building::TradingCentre);
    Root()->Add(std::move(dialog));
    Press("Confirm");
    EXPECT_FALSE(town.ShopSetting(Building::TradingCentre).onSale);
    EXPECT_EQ(town.ShopSetting(Building::TradingCentre).pricePercent, 50);
}

// The highest bar is 256 high and the others follow in proportion: 900 of 1800 gives 128. The
// month without revenue shows no bar, so two heights are expected for three months.
TEST_F(TownHallPanelsTest, TheBestMonthOfTheYearHasTheHighestBar) {
    for (const auto& [month, total] : {std::pair{20, 900}, {21, 1800}, {22, 0}})
        town.revenueInfoMap[month] = {.month = month, .total = total};
    Node* chart = Root()->Add(UIRevenueInfo::createNode("UIRevenueInfo.ccbi"));
    Frame();
    EXPECT_TRUE(Shows("1,800"));
    std::vector<float> heights;
    // The chart has other stretched pictures too; its bars are told apart by their width of 32.
    for (NineSlice* bar : All<NineSlice>(chart))
        if (bar->ContentSize().width == 32 && bar->VisibleInTree()) heights.push_back(bar->ContentSize().height);
    EXPECT_EQ(heights, (std::vector<float>{128, 256}));
}

TEST_F(TownHallPanelsTest, TheBuyerGetsTheMaterialThatHeWasAskedAbout) {
    constexpr int wanted = 102, other = 101;
    town.marketInfoMap = {{wanted, {wanted, 0, 5}}};
    Root()->Add(UIBlackMarket::createNode("UIBlackMarket.ccbi"));
    Frame();
    Press("Buy");
    // The offers change while the question is open, and the new one has the lower id. A panel that
    // remembered the place in the list instead of the material would now sell the wrong one.
    town.marketInfoMap = {{other, {other, 0, 5}}, {wanted, {wanted, 0, 5}}};
    Events::Instance().Send(News::OffersChanged);
    Press("Confirm");
    EXPECT_EQ(town.bag[wanted], 5);
    // Asking with contains adds no entry to the bag, which the index operator would do.
    EXPECT_FALSE(town.bag.contains(other));
}

TEST_F(TownHallPanelsTest, SmugglersAskAgainOnlyWhenTheyAreDearer) {
    constexpr int cloth = 101;
    town.marketInfoMap = {{cloth, {cloth, 0, 5}}};
    // The entry counts even at 0: prices are lower with it than after it is cleared below.
    town.townup[Research::MaterialTrade] = 0;
    Root()->Add(UIBlackMarket::createNode("UIBlackMarket.ccbi"));
    Press("Buy");
    Pause();
    const auto* bar = All<Slider>(UIAmountDlg::Self()).front();
    Touches::Instance().Began(0, bar->ToWorld() * Vec2{bar->ContentSize().width, 0});
    ASSERT_TRUE(bar->Held());
    town.townup.clear();
    // The price has risen since it was read, so this press buys nothing and the dialog stays open
    // for another answer.
    Press("Confirm");  // with another finger
    EXPECT_EQ(town.bag.count(cloth), 0) << "he had read a lower price";
    // A smaller stock makes the purchase cheaper, not dearer, so the next Confirm goes through at
    // once and brings the 3 that are left.
    town.marketInfoMap[cloth].amount = 3;
    Press("Confirm");
    EXPECT_EQ(town.bag[cloth], 3);
}

TEST_F(TownHallPanelsTest, TheFountainPaysByTheTimeOfTheServer) {
    constexpr int pause = 28800, now = 1'700'000'000;
    // The pause is eight hours. At the first answer 28799 seconds have passed, at the second
    // exactly 28800, which is enough.
    town.plazaRewardTime = now - pause + 1;
    Root()->Add(UIPlazaReward::createNode("UIPlazaReward.ccbi"));
    const auto answer = [](int time) {
        Events::Instance().Send({"PlazaRewardMsg"}, Format(R"({"reCode": 200, "data": {"timestamp": %d}})", time));
    };
    const int before = town.diamond;
    answer(now);
    EXPECT_EQ(town.diamond, before) << "a second too early";
    answer(now + 1);
    EXPECT_GT(town.diamond, before);
    // The time that is kept comes from the answer, so the next pause is counted from there.
    EXPECT_EQ(town.plazaRewardTime, now + 1);
}
