// The mayor's goods: what he puts on his shelves, takes back, scraps, sells and buys from heroes.
#include "Chests.h"
#include "Clock.h"
#include "DataManager.h"
#include "Messages.h"
#include "News.h"
#include "Offers.h"
#include "ScreenTest.h"
#include "Storekeeping.h"
#include "UIBlackMarket.h"
#include "UIConfirmDlg.h"
#include "UIFoodSell.h"
#include "UIHouseBag.h"
#include "UIMaterialBag.h"
#include "UISetPrice.h"
#include "UIShopSJ.h"
#include "UIShopSell.h"
#include "UITask.h"
#include "UIWorldTrade.h"
#include "UIWorldTradeEffect.h"
#include "buildingConfig.h"
#include "itemConfig.h"

namespace {

struct GoodsScreensTest : ScreenTest {
    static constexpr int Sword = 111101, Blade = 111202;  // which is worth more

    GoodsScreensTest() {
        town.build[Building::WeaponShop] = {1};
        town.build[Building::TownHall] = {7};
        town.coin = 10000;
    }
    // Puts a sword at 100 coins into an owner's shop, where owner 0 is the player. The town and
    // the test share the piece, so a test can turn it into a blade before a screen opens and read
    // its flag afterwards.
    ShopItem Put(SaleFlag flag, int owner = 0) {
        auto good = std::make_shared<shopItemInfo>(shopItemInfo{owner, Sword, Clock::Seconds(), 100, flag});
        town.shop[owner].push_back(good);
        return good;
    }
    // Adds the screen under a tag and lets 30 frames pass so that its list is there to tap. For
    // UIHouseBag the tag decides what is listed: 1 and 5 show the pieces in town.shop, 18 the
    // contents of town.bag.
    template <class Screen>
    void Open(const char* layout, int tag) {
        Root()->Add(Screen::createNode(layout), 0, tag);
        for (int i = 0; i < 30; ++i) Frame();
    }
    // Ticks or unticks one quality. The handler reads the quality from the tag of its sender, so a
    // bare node with that tag will do.
    static void Tick(int quality) {
        Node choice;
        choice.SetTag(quality);
        UINewQualityFilter::Self()->OnFilter(&choice, Released);
    }
    // Taps in the first grid of the tree. The index must be in view, because CellAt has no cell
    // for a place that is scrolled away.
    void TapGood(int index) { CellGrid::Press(*All<CellGrid>(Root()).front()->CellAt(index)); }
};

}  // namespace

TEST_F(GoodsScreensTest, UnsoldPiecesGoBackOnTheShelfAtANewPrice) {
    const ShopItem sword = Put(SaleFlag::Unsold), blade = Put(SaleFlag::Unsold);
    blade->itemKey = Blade;
    Open<UIHouseBag>("UIHouseBag.ccbi", 1);
    EXPECT_FALSE(CanPress("Sell")) << "the best lies first, but nobody has chosen it";
    EXPECT_TRUE(Shows("Tap something in the list first."));
    // The blade is worth more and lies first, so index 1 is the sword.
    TapGood(1);
    Press("Sell");
    Press("300%");
    Press("Confirm");
    EXPECT_FALSE(CanPress("Sell"));
    EXPECT_EQ(blade->flag, SaleFlag::Unsold);
    EXPECT_EQ(sword->flag, SaleFlag::OnSale);
    EXPECT_EQ(sword->price, 3 * Helper::Worth(Sword));
    UIHouseBag::Self()->Remove();

    Open<UIShopSJ>("UIShopSJ.ccbi", 1);
    EXPECT_TRUE(Shows("300%"));
    Press("Off shelf");
    // A piece taken down gets a flag of its own and doesn't go back to Unsold.
    EXPECT_EQ(sword->flag, SaleFlag::TakenOff);
}

TEST_F(GoodsScreensTest, WhoeverMeantASoldPieceTakesNoOtherOffTheShelf) {
    const ShopItem sword = Put(SaleFlag::OnSale);
    Open<UIShopSJ>("UIShopSJ.ccbi", 1);
    Press("Reprice");
    // A second piece arrives while the price of the first is being set, and then the first one
    // goes. The dialog has to close, and the choice must not slide over to the newcomer.
    const ShopItem other = Put(SaleFlag::OnSale);
    Helper::TakeAway(*sword);
    Frame(1.1f);
    EXPECT_FALSE(UISetPrice::Self());
    // Calls the handler directly, as a late press would: with the chosen piece gone it has nothing
    // to act on.
    UIShopSJ::Self()->OnDel(nullptr, Released);
    EXPECT_EQ(other->flag, SaleFlag::OnSale);
    // After a tap of its own the other piece can be taken down as usual.
    TapGood(0);
    Press("Off shelf");
    EXPECT_EQ(other->flag, SaleFlag::TakenOff);
}

TEST_F(GoodsScreensTest, WhatComesIntoTheOpenWarehouseIsNotWhatWasChosen) {
    const ShopItem sword = Put(SaleFlag::Unsold), other = Put(SaleFlag::Unsold);
    Open<UIHouseBag>("UIHouseBag.ccbi", 1);
    TapGood(0);
    // The blade sorts before both swords and moves them down by one. A choice kept as an index
    // would now point at the blade, so it has to follow the piece.
    const ShopItem blade = Put(SaleFlag::Unsold);
    blade->itemKey = Blade;
    Frame(1.1f);
    EXPECT_TRUE(Shows("3"));
    // With a null sender the handler scraps at once. With a real one, as further below, it asks
    // first.
    UIHouseBag::Self()->OnDestory(nullptr, Released);
    EXPECT_TRUE(Helper::HasGone(*sword));
    EXPECT_FALSE(Helper::HasGone(*blade) || Helper::HasGone(*other));
}

TEST_F(GoodsScreensTest, TheWheelTurnsTheListBehindItsClosedFilters) {
    for (int i = 0; i < 100; ++i) Put(SaleFlag::Unsold);
    Open<UIHouseBag>("UIHouseBag.ccbi", 1);
    auto* list = All<CellGrid>(UIHouseBag::Self()).front();
    // Cell 0 has to exist first, or its absence after the wheel would prove nothing.
    ASSERT_TRUE(list->CellAt(0));
    Touches::Instance().Wheel(list->NodeToWorld({100, 100}), -5);
    EXPECT_FALSE(list->CellAt(0));
}

TEST_F(GoodsScreensTest, PotionsAreNeitherScrappedNorPutOnAShelf) {
    constexpr int potion = 8200161;
    town.build[Building::AlchemyShop] = {1};
    town.bag = {{potion, 3}, {Sword, 1}, {101, 7}};
    Open<UIHouseBag>("UIHouseBag.ccbi", 18);
    EXPECT_TRUE(Shows("7")) << "the materials come first";
    Events::Instance().Send(News::TabChosen, 0);
    EXPECT_TRUE(Shows("1")) << "the sword alone";
    UIHouseBag::Self()->OnSelectAll(nullptr, Released);
    UIHouseBag::Self()->OnDestory(nullptr, Released);
    // The scrapped sword stays in the map with a count of 0. "Select all" has passed over the
    // potions, and the materials belong to another tab.
    EXPECT_EQ(town.bag, (std::map<int, int>{{potion, 3}, {Sword, 0}, {101, 7}}));
    Helper::PutOnSale({potion, nullptr}, 100);
    // Putting a potion on sale must not take it out of the bag either.
    EXPECT_EQ(town.bag[potion], 3);
}

TEST_F(GoodsScreensTest, ANewListBeginsAtItsTopAndTheQuestionSaysWhatGoes) {
    // 61 swords and one blade are more than the list shows at once, so it can be scrolled. The
    // blade sorts first, and place 59 holds a sword.
    for (int i = 0; i < 61; ++i) Put(SaleFlag::Unsold);
    Put(SaleFlag::Unsold)->itemKey = Blade;
    Open<UIHouseBag>("UIHouseBag.ccbi", 5);
    auto* list = All<CellGrid>(UIHouseBag::Self()).front();
    list->ScrollTo(59);
    TapGood(59);
    // Opens the filters and closes them again without changing any.
    for (int look = 0; look < 2; ++look) UINewHouseBagFilter::Self()->OnFilter(nullptr, Released);
    Events::Instance().Send(News::OrderChosen, 0);
    UIHouseBag::Self()->OnDestory(nullptr, Released);
    EXPECT_GT(town.coin, 10000) << "a look at the filters leaves it ticked, and so does the order that it had";
    EXPECT_FALSE(list->CellAt(0)) << "whoever has parted with a piece goes on where he was";
    // Another tab is a new list and starts at its top, unlike the list above, which kept its place
    // after the scrapping.
    Events::Instance().Send(News::TabChosen, 1);
    EXPECT_TRUE(list->CellAt(0)) << "the best piece";
    UIHouseBag::Self()->OnSelectAll(nullptr, Released);
    // With a full vault the question isn't even asked, so the coins are set to 0 before the next
    // try.
    town.coin = town.MaxCoin();
    UIHouseBag::Self()->OnDestory(UIHouseBag::Self(), Released);
    EXPECT_FALSE(UIConfirmDlg::Self()) << "the vault is full";
    town.coin = 0;
    UIHouseBag::Self()->OnDestory(UIHouseBag::Self(), Released);
    const std::string question = All<Label>(UIConfirmDlg::Self()).front()->Text();
    // One of the 62 pieces has been scrapped, which leaves 61. The question also names the blade,
    // the most valuable piece among them.
    EXPECT_NE(question.find("61"), std::string::npos) << question;
    EXPECT_NE(question.find(itemConfig::Of(Blade).name), std::string::npos) << question;
}

TEST_F(GoodsScreensTest, TheTownBuysWhatHeroesOffer) {
    constexpr int hero = 17;
    const ShopItem sword = Put(SaleFlag::OnSale, hero), other = Put(SaleFlag::OnSale, hero);
    // The town's price depends on the time, so it is worked out before the screen opens.
    const int price = Helper::TownPrice(*sword, Clock::Now());
    Open<UIShopSell>("UIShopSell.ccbi", 5);
    TapGood(0);
    Press("Buy");
    EXPECT_FALSE(CanPress("Buy")) << "a double tap";
    EXPECT_EQ(town.coin, 10000 - price);
    // The second offer vanishes while the first purchase is still being shown. The frames that
    // follow last 1.1 seconds, and in them nothing may be paid again.
    Helper::TakeAway(*other);
    for (int i = 0; i < 11; ++i) Frame(0.1f);
    EXPECT_EQ(town.coin, 10000 - price);
    EXPECT_EQ(sword->flag, SaleFlag::Bought);
    EXPECT_TRUE(Shows("Only surplus equipment from adventurers will be sold as second-hand!"));
}

TEST_F(GoodsScreensTest, AnOfferCountsDownToItsNextMarkdown) {
    constexpr int pause = 600, step = 3600;
    Clock::Set(1'700'000'000);
    const ShopItem sword = Put(SaleFlag::OnSale, 17), other = Put(SaleFlag::OnSale, 18);
    // The first markdown step ends pause + step = 4200 seconds after the sale began. Set back by
    // 4100, the offer has 100 seconds left, which reads 01:40.
    sword->saleTime -= pause + step - 100;
    Open<UIShopSell>("UIShopSell.ccbi", 5);
    EXPECT_TRUE(Shows("01:40"));
    sword->saleTime = -1;  // a hero was faster
    for (int i = 0; i < 11; ++i) Frame(0.1f);
    EXPECT_FALSE(Shows("01:40"));
    // The other offer has just been put up and still costs its full 100.
    EXPECT_TRUE(Shows("100"));
}

TEST_F(GoodsScreensTest, MaterialsAreSoldAndChestsOpened) {
    constexpr int chest = 984;
    town.bag = {{101, 5}, {chest, 12}};
    Open<UIMaterialBag>("UIMaterialBag.ccbi", 4);
    Press("Sell");
    Press("Confirm");
    // Without a change to the amount one piece is sold, 5 - 1 = 4.
    EXPECT_EQ(town.bag[101], 4);
    EXPECT_GT(town.coin, 10000);

    // Emptied so that the coins counted below come from the chests alone.
    town.coin = 0;
    // One call opens at most ten chests, so 2 of the 12 stay in the bag.
    EXPECT_EQ(Helper::OpenChests(chest).size(), 10u);
    EXPECT_EQ(town.bag[chest], 2);
    EXPECT_EQ(town.coin, 10000);
}

TEST_F(GoodsScreensTest, AnEmptyListSaysWhatWouldFillIt) {
    const auto says = [this](int message) { return Shows(Helper::TextFromCode(message)); };
    constexpr int makeSome = 2356, takeSomeDown = 2359, nothingFits = 3331, perfect = 5;
    // The first round finds no pieces at all and advises making some. It ends by putting a sword
    // on sale, so the second round finds everything on the shelf and advises taking some down.
    for (const int expected : {makeSome, takeSomeDown}) {
        Open<UIHouseBag>("UIHouseBag.ccbi", 1);
        EXPECT_TRUE(says(expected));
        UIHouseBag::Self()->Remove();
        Open<UIWorldTrade>("UIWorldTrade.ccbi", 0);
        EXPECT_TRUE(says(expected));
        UIWorldTrade::Self()->Remove();
        Put(SaleFlag::OnSale);
    }
    // Now the warehouse does hold a piece, but the filter for perfect quality hides it, which
    // calls for a different message.
    Put(SaleFlag::TakenOff);
    Open<UIHouseBag>("UIHouseBag.ccbi", 1);
    UINewHouseBagFilter::Self()->OnFilter(nullptr, Released);
    Tick(perfect);
    // The second call closes the filters, and only then is the list built anew.
    UINewHouseBagFilter::Self()->OnFilter(nullptr, Released);
    EXPECT_TRUE(says(nothingFits));
}

TEST_F(GoodsScreensTest, OfEqualPiecesTheOneThatWasTappedIsChosenAndLetGo) {
    // Three equal swords lie in three cells but are a mere count in the bag, so nothing but their
    // place tells them apart.
    town.bag = {{Sword, 3}};
    Open<UIHouseBag>("UIHouseBag.ccbi", 18);
    Events::Instance().Send(News::TabChosen, 1);
    TapGood(1);
    // Long enough for the list to refresh. If that moved the choice to an equal neighbour, the
    // second tap would choose again instead of letting go, and "Sell" would stay enabled.
    Frame(1.1f);
    TapGood(1);
    EXPECT_FALSE(CanPress("Sell"));
}

TEST_F(GoodsScreensTest, AListWaitsUntilItsFiltersAreChosen) {
    constexpr int common = 1;
    Put(SaleFlag::Unsold)->itemKey = Blade;
    Put(SaleFlag::Unsold);
    Open<UIHouseBag>("UIHouseBag.ccbi", 1);
    // Chooses the blade, which lies first by its worth.
    TapGood(0);
    UINewHouseBagFilter::Self()->OnFilter(nullptr, Released);
    // The first tap ticks the quality and the second unticks it. While the filters are open the
    // list must ignore both, although the blade doesn't fit the first.
    for (int tap = 0; tap < 2; ++tap) {
        Tick(common);
        Frame(1.1f);
        EXPECT_TRUE(CanPress("Sell")) << "the blade is still ticked";
    }
    UINewHouseBagFilter::Self()->OnFilter(nullptr, Released);
    UIHouseBag::Self()->OnDestory(nullptr, Released);
    // The blade was put in first, so it is front() in the shop as well as first in the list.
    EXPECT_TRUE(Helper::HasGone(*town.shop[kPlayer].front())) << "and still the first";
}

TEST_F(GoodsScreensTest, WhoeverScrapsAllThatFitsAndTapsTheSameAgainKeepsTheRest) {
    constexpr int common = 1;
    const ShopItem sword = Put(SaleFlag::Unsold), blade = Put(SaleFlag::Unsold);
    blade->itemKey = Blade;
    Open<UIHouseBag>("UIHouseBag.ccbi", 1);
    UINewHouseBagFilter::Self()->OnFilter(nullptr, Released);
    // The sword is common and passes the filter, the blade doesn't.
    Tick(common);
    UINewHouseBagFilter::Self()->OnFilter(nullptr, Released);
    // The first time scraps the sword and leaves nothing that fits. The second time must then
    // choose nothing, rather than fall back on the pieces that the filter hides.
    for (int time = 0; time < 2; ++time) {
        UIHouseBag::Self()->OnSelectAll(nullptr, Released);
        UIHouseBag::Self()->OnDestory(nullptr, Released);
    }
    EXPECT_TRUE(Helper::HasGone(*sword));
    EXPECT_FALSE(Helper::HasGone(*blade));
}

TEST_F(GoodsScreensTest, ANewMonthLeavesTheChoiceOnWhatIsStillOffered) {
    constexpr int cloth = 102;
    town.marketInfoMap = {{101, {101, 0, 5}}, {cloth, {cloth, 0, 6}}};
    Open<UIBlackMarket>("UIBlackMarket.ccbi", 0);
    // Offers are listed by material, so 102 is second after 101.
    TapGood(1);
    // Now 102 comes before 104 and moves up to the first place. A choice remembered by index would
    // land on 104.
    town.marketInfoMap = {{104, {104, 0, 1}}, {cloth, {cloth, 0, 8}}};
    Events::Instance().Send(News::OffersChanged);
    EXPECT_EQ(All<CellGrid>(Root()).front()->Chosen(), cloth);
}

TEST_F(GoodsScreensTest, TheShipTakesWhatFitsAndComesHomeWithItsWorth) {
    town.build[Building::Harbour] = {1};
    const ShopItem blade = Put(SaleFlag::Unsold);
    blade->itemKey = Blade;
    // With the blade that makes 12 unsold pieces. The sword on the shelf below is not among them.
    for (int i = 0; i < 11; ++i) Put(SaleFlag::Unsold);
    const ShopItem onShelf = Put(SaleFlag::OnSale);
    Clock::Set(1'700'000'000);
    Root()->Add(UIWorldTradeEffect::createNode("UIWorldTradeEffect.ccbi"));
    Open<UIWorldTrade>("UIWorldTrade.ccbi", 0);
    // Ten swords at three each fill the hold of 30, and the dearer blade stays at home.
    Press("Load cheapest");
    Node plus;
    plus.SetTag(1);
    UIWorldTrade::Self()->OnExchange(&plus, Released);  // there is no second level
    EXPECT_TRUE(Shows("30/30") && Shows("10/12"));      // a sword takes three
    Press("Departure");
    Press("Confirm");
    EXPECT_GT(blade->saleTime, 0) << "the player hasn't chosen it";
    EXPECT_FALSE(UIWorldTrade::Self());
    ASSERT_EQ(town.tradeInfoList.size(), 1);
    const int coins = town.tradeInfoList[0].coins, before = town.coin;
    // The voyage takes 1800 seconds from the departure.
    EXPECT_EQ(town.tradeInfoList[0].endTime, 1'700'001'800);
    // A saleTime of -1 marks a piece that has gone, here the ten swords on board.
    EXPECT_EQ(std::ranges::count(town.shop[0], -1, &shopItemInfo::saleTime), 10);
    EXPECT_GT(onShelf->saleTime, 0);

    // Passes six seconds of frames for the ship's display. The clock itself stands still, so the
    // countdown remains at 30 minutes.
    const auto wait = [this] {
        for (int i = 0; i < 12; ++i) Frame(0.5f);
    };
    UIWorldTradeEffect& ship = *UIWorldTradeEffect::Self();
    wait();
    EXPECT_TRUE(Shows("00:30:00"));
    ship.OnClick(nullptr, Released);  // still away
    EXPECT_EQ(town.coin, before);
    // Exactly the end time: the ship must be home at that second, not one later.
    Clock::Set(1'700'001'800);
    wait();
    ship.OnClick(nullptr, Released);
    ship.OnClick(nullptr, Released);  // paid once
    EXPECT_EQ(town.coin, before + coins);
    EXPECT_TRUE(town.tradeInfoList.empty());
}

TEST_F(GoodsScreensTest, WhoBuysAllIsAskedAnewWhenAPieceHasGoneMeanwhile) {
    Put(SaleFlag::OnSale, 7);
    const ShopItem other = Put(SaleFlag::OnSale, 7);
    Open<UIShopSell>("UIShopSell.ccbi", 1);
    // The screen passes itself as the sender, so the purchase is asked about before it is made.
    UIShopSell::Self()->OnBuyAll(UIShopSell::Self(), Released);
    Helper::TakeAway(*other);
    // The question was about two pieces. With one gone this press must buy nothing and bring up a
    // new question.
    Press("Confirm");
    EXPECT_EQ(town.coin, 10000);
    Press("Confirm");
    // The second answer buys the piece that is left, for 100.
    EXPECT_EQ(town.coin, 9900);
}

TEST_F(GoodsScreensTest, TheBoardAsksForWhatIsPaidAndTakesItBack) {
    town.task = {{101, {}}};
    Open<UITask>("UITask.ccbi", 0);
    All<UITaskItem>(Root()).front()->OnSelect(nullptr, 0);
    Press("Publish");
    Press("+10");
    Press("Confirm");
    // The amount starts at 1, and +10 makes it 11. At 30 coins each, 330 are paid in advance.
    EXPECT_EQ(town.coin, 10000 - 11 * 30);
    EXPECT_EQ(town.task[101].remaining, 11);
    EXPECT_TRUE(Shows("0/11"));
    All<UITaskItem>(Root()).back()->OnSelect(nullptr, 0);
    Press("Remove");
    Press("Confirm");
    // Nothing has been delivered, and 297 of the 330 coins come back: a tenth is kept.
    EXPECT_EQ(town.coin, 10000 - 33);
    EXPECT_EQ(town.task[101].remaining, 0);
}

TEST_F(GoodsScreensTest, TheStallKeepsThePriceOfADish) {
    constexpr int bread = 810001;
    Open<UIFoodSell>("UIFoodSell.ccbi", 1);
    // The dish has its price as soon as the screen is open, before the player touches it.
    EXPECT_EQ(town.foodInfoMap[bread].price, 200);
    Press("Adjust");
    Press("300%");
    Press("Confirm");
    // The percentage applies to the 200 above, 3 * 200 = 600, and the town keeps the result after
    // "Confirm".
    EXPECT_EQ(town.foodInfoMap[bread].price, 600);
}
