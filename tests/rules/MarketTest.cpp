/*
 * Checks how the town earns and what it asks: plaza diamonds and rent, bank tickets, black market
 * offers, caravans and price tags. A test writes straight into the town's fields, calls a rule and
 * compares its answer with the fields that the call has to change. Time stands at Now until a test
 * advances the clock, so deadlines are written as offsets from it.
 */
#include "DataHelper.h"
#include "Goods.h"
#include "Market.h"
#include "TownTest.h"
#include "Voyage.h"
#include "buildingConfig.h"
#include "materialConfig.h"
#include "npcbufferConfig.h"
#include "skillConfig.h"

struct MarketTest : TownTest {};

TEST_F(MarketTest, TheFountainAndTheHousesPayByLevelCardAndResearch) {
    constexpr int never = -1;
    struct Case {
        int level, researchEnd, timedCardUntil, lastingCardSince, diamonds;
    };
    // The rows sit on the edges of time. A research or a timed card that ends at Now counts, and
    // so does a lasting card that begins at Now; one second to the wrong side, nothing is added.
    // Bonuses multiply: the last row fits 300 x 1.1 x 1.5 x 1.5 = 742.5, with the fraction
    // dropped.
    for (const Case& c : {Case{0, never, never, never, 300},
                          {3, never, never, never, 400},
                          {9, never, never, never, 600},
                          {1, Now, never, never, 330},
                          {1, Now + 9, never, never, 300},
                          {1, never, Now, never, 450},
                          {1, never, Now - 1, Now + 1, 300},
                          {1, Now, Now, Now, 742}}) {
        town.build = {{3, {c.level}}};
        // The rows share one town, so a research left over from the fourth row would raise the
        // rewards of the later ones.
        town.townup.clear();
        if (c.researchEnd != never) town.StartTownUpdate(Research::FountainYield, c.researchEnd);
        UserData::SetIntValue("VIP1", c.timedCardUntil);
        UserData::SetIntValue("VIP2", c.lastingCardSince);
        town.diamond = 0;
        EXPECT_EQ(town.GetPlazaReward(), c.diamonds);
        EXPECT_EQ(town.diamond, c.diamonds);
    }
    const int rent = town.GetTownReward();
    EXPECT_GT(rent, 0);
    town.build[1].level = 7;
    EXPECT_GT(town.GetTownReward(), rent);
}

TEST_F(MarketTest, TheBankIssuesTicketsByItsLevel) {
    // The 30 and the 12 tickets in the two bags are the 42 that the bank later reports as sold.
    AddHero(1).bag[990] = 30;
    AddHero(2).bag[990] = 12;
    EXPECT_FALSE(town.bankItemInfoMap.contains(990));
    town.build[24].level = 2;
    town.FinishTownUpdate(Research::TicketIssue);
    town.UpdateBankTicket();
    const auto& ticket = town.bankItemInfoMap.at(990);
    EXPECT_EQ(std::tie(ticket.price, ticket.soldCount, ticket.issuedCount), std::tuple(1000, 42, 2400));
    // Starting the research again takes its bonus away until it ends: 2,000 tickets at level 2,
    // and a fifth more, 2,400, from second Now + 60 on.
    town.StartTownUpdate(Research::TicketIssue, Now + 60);
    EXPECT_EQ(town.BankTicket().issuedCount, 2000);
    Clock::Advance(60);
    EXPECT_EQ(town.BankTicket().issuedCount, 2400) << "from the moment when the research ends";
    // Flag 0 stops buying only; whoever holds a ticket can still sell it.
    town.ChangeBuyFlag(990, 0);
    EXPECT_FALSE(town.IsCanBuy(990));
    EXPECT_TRUE(town.IsCanSell(990));
}

TEST_F(MarketTest, TheBlackMarketOffersWhatTheTownKnows) {
    Heard refreshed(News::OffersChanged);
    // Without a discovered material there is nothing to offer, but listeners hear of the refresh
    // all the same. It is the first of the 51 counted below.
    town.UpdateMarketInfoMap();
    EXPECT_TRUE(town.marketInfoMap.empty());
    int farmGoods = 0;
    for (const materialConfig& material : materialConfigMgr::Instance()) town.Discover(material.id);
    town.build = {{21, {3}}, {20, {2}}};
    for (int month = 0; month < 50; ++month) {
        town.UpdateMarketInfoMap();
        EXPECT_FALSE(town.marketInfoMap.empty());
        for (const auto& [id, offer] : town.marketInfoMap) {
            const materialConfig& material = *DataHelper::FindMaterial(id);
            EXPECT_EQ(std::tie(offer.itemId, offer.flag), std::tuple(id, 0));
            EXPECT_TRUE(offer.amount >= 1 && offer.amount <= 30) << offer.amount;
            EXPECT_GT(material.marketRarity, 0);
            if (material.category != materialConfig::Ingredients) continue;
            EXPECT_LE(material.quality, 2);
            // The count shows that the quality limit was really put to the test: without any
            // ingredient among the offers, the loop would pass without checking it.
            ++farmGoods;
        }
    }
    EXPECT_GT(farmGoods, 0);
    EXPECT_EQ(refreshed.numbers.size(), 51);
}

TEST_F(MarketTest, OneCaravanIsOnItsWayAtATime) {
    Heard started(News::TradeSent), paid(News::TradePaid);
    town.AddTradeInfo(500, Now + 60);
    // The second caravan is turned away while the first is under way. Payment comes once, however
    // often the update runs: 500 coins, not 1,000 and not 1,400.
    town.AddTradeInfo(900, Now + 90);
    town.UpdateTradeInfo();
    town.UpdateTradeInfo();
    EXPECT_EQ(town.coin, 500);
    EXPECT_EQ(started.numbers.size(), 1);
    EXPECT_EQ(paid.numbers, std::vector{500});

    town.build[Building::Harbour] = {3};
    constexpr int ordinary = 111101, epic = 111404;  // worth 1,000 and 13,500
    // Half of 1,000 + 13,500 is 7,250; the grade of the goods and the harbour at level 3 lift that
    // to 9,743.
    EXPECT_EQ(Helper::Trade_Algo(std::array{ordinary, epic}), 9743) << "half as much, and more for grade and harbour";
    constexpr int epicRing = 310304;
    EXPECT_EQ(Helper::Trade_Algo_Auto(std::array{epicRing, ordinary, ordinary}, 4), std::vector{1})
        << "the ring would still fit, but nobody has chosen it";
}

TEST_F(MarketTest, TagsTellThePriceOfWhatTheTownKnows) {
    constexpr int potion = 8200011, sword = 111101, cloth = 101, slash = 201, ticket = 990;
    for (const int unknown : {potion, sword, cloth, 3105, -1}) EXPECT_FALSE(Helper::PriceOnTag(unknown)) << unknown;
    // Things become known in different ways: gear by its recipe, material by its entry in task,
    // food by its own price, a skill by being studied.
    town.formula = {sword};
    town.task[cloth] = {};
    town.bag[potion] = 1;
    town.foodInfoMap[potion] = {potion, true, 45};
    // A level under study doesn't count yet, so the tag takes the fee of level 2 and the surcharge
    // stored under 202. The 7 under 203 must not show.
    town.skill[200] = {3, 60, Now, 200};  // the third level is being studied
    town.skillPrice = {{202, 50}, {203, 7}};
    EXPECT_EQ(Helper::PriceOnTag(potion), 45);
    EXPECT_EQ(Helper::PriceOnTag(sword), 1500);
    // The sword is worth 1,000, so its first tag of 1,500 is one and a half times that, and 300
    // percent makes it 3,000.
    town.ShopSetting(Building::WeaponShop).pricePercent = 300;
    EXPECT_EQ(Helper::PriceOnTag(sword), 3000) << "as the mayor has set it";
    EXPECT_EQ(Helper::PriceOnTag(cloth), 62) << "two and a half times what selling it brings";
    EXPECT_EQ(Helper::PriceOnTag(slash), skillConfigMgr::Instance().At(200, 2).studyFee + 50);
    EXPECT_EQ(Helper::PriceOnTag(ticket), 1000);
}
