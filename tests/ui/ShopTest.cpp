// The diamond shop, and the keypad for redeem codes.
#include "DataManager.h"
#include "HttpHelper.h"
#include "Keyboard.h"
#include "Messages.h"
#include "NewGame.h"
#include "News.h"
#include "SaveSlots.h"
#include "ScreenTest.h"
#include "TownOnServer.h"
#include "UIBigShop.h"
#include "UIBoxDrop.h"
#include "UITextTip.h"
#include "UITreasure.h"

namespace {

// Every test starts in a town freshly founded in slot 0. A test opens a page of the shop first,
// since Buy looks for its cells in the shop that is open.
struct ShopTest : ScreenTest {
    ShopTest() { FoundTown(0, "Here"); }
    ~ShopTest() override { SelectSlot(0); }

    void Open(int page) {
        if (UIBigShop::Self()) UIBigShop::Self()->Remove();
        Root()->Add(UIBigShop::createNode("UIBigShop.ccbi"), 0, page);
        Frame();
    }
    // The product is found by a label whose text matches exactly. A missing product fails the test
    // here, but the assertion leaves only this helper and the test goes on after it.
    void Buy(std::string_view product) {
        const auto cells = All<UIBigShopItem>(UIBigShop::Self());
        const auto cell = std::ranges::find_if(cells, [&](UIBigShopItem* each) {
            return std::ranges::any_of(All<Label>(each), [&](const Label* label) { return label->Text() == product; });
        });
        ASSERT_NE(cell, cells.end()) << product;
        All<Button>(*cell)[0]->Press();
        // The question is answered only if one came up; a purchase that is refused at once may
        // leave no dialog behind.
        if (UIBigShopDlg::Self()) UIBigShopDlg::Self()->OnYes(nullptr, Released);
    }

    TownOnServer server;
};

}  // namespace

TEST_F(ShopTest, CoinsAreBoughtWithDiamondsAsFarAsTheVaultReaches) {
    Open(2);
    const int most = town.MaxCoin();
    struct Case {
        int coins, diamonds, coinsAfter, diamondsAfter;
    };
    // A purchase costs 100 diamonds and brings 10000 coins. The first case is one diamond short,
    // the second has room for only 9999 coins and must cost nothing, and the third fills the vault
    // exactly.
    for (const auto& [coins, diamonds, coinsAfter, diamondsAfter] :
         {Case{0, 99, 0, 99}, Case{most - 9999, 100, most - 9999, 100}, Case{most - 10000, 100, most, 0}}) {
        town.coin = coins;
        town.diamond = diamonds;
        Buy("Some gold coins");
        EXPECT_EQ(town.coin, coinsAfter);
        EXPECT_EQ(town.diamond, diamondsAfter);
    }
}

TEST_F(ShopTest, APackIsSoldOnceForFishCoins) {
    Open(3);
    town.SaveFishCoin(13);
    town.coin = 0;
    const int cloth = town.bag[101];
    // The pack costs 6 fish coins, so 13 become 7. Those 7 would pay for a second one, which shows
    // that the second refusal isn't a matter of price.
    for (int time = 0; time < 2; ++time) Buy("Novice Gift Bag");
    EXPECT_EQ(town.GetFishCoin(), 7);
    EXPECT_EQ(town.bag[101], cloth + 50);
    Buy("Gift Bag for Braves");
    EXPECT_EQ(town.GetFishCoin(), 7) << "too dear";
}

TEST_F(ShopTest, TheKeypadSaysWhyNothingIsSent) {
    HttpHelper::Instance()->userID = -1;
    Events::Instance().Send(Answers::Registration, Event("{}"));
    auto* keypad = Root()->Add(UITreasure::createNode("UITreasure.ccbi"));
    for (const char* digit : {"1", "2", "3", "4"}) Press(digit);
    // Wide digits count as plain ones and other signs are dropped, which makes 1234567893. Erase
    // takes the last 3 away, and nine digits are left before the cursor.
    Keyboard::Instance().Type("5６-7 ８9.3");  // pasted, some of it wide
    Keyboard::Instance().Erase();
    EXPECT_TRUE(Shows("123456789_"));
    keypad->OnYes(nullptr, Released);
    EXPECT_TRUE(Shows(Helper::TextFromCode(2105)));
    Press("0");
    // The tenth digit makes the code long enough to be sent. The second round shows that a failed
    // attempt doesn't block the next one; the tip is removed so that each round must bring its
    // own.
    for (int time = 0; time < 2; ++time) {
        keypad->OnYes(nullptr, Released);
        EXPECT_TRUE(Shows("The server doesn't answer. Please try again later!"));
        UITextTip::Self()->Remove();
    }
    UIBoxDrop::Show({{RewardKind::Coins, 0, 5}});
    Keyboard::Instance().Enter();
    EXPECT_FALSE(UITextTip::Self()) << "nobody types below what a code has brought";
    ASSERT_TRUE(Root()->GoBack());
    Frame();
    Keyboard::Instance().Enter();
    EXPECT_TRUE(UITextTip::Self());
}
