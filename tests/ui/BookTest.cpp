// The collection book and the board of research.
#include "CollectionBook.h"
#include "DataManager.h"
#include "FindControls.h"
#include "ScreenTest.h"
#include "UIPokekdex.h"
#include "UIPokekdexPage1.h"
#include "UIPokekdexPage3_2.h"
#include "UITextTip.h"
#include "UITownUpdate.h"
#include "buildingConfig.h"

namespace {

struct BookTest : ScreenTest {};

}  // namespace

TEST_F(BookTest, TheBookTellsOnlyWhatTheTownKnows) {
    town.monsterIds = {1001};
    town.formula = {Helper::BookRecipes()[20]};
    auto* book = Root()->Add(UIPokekdex::createNode("UIPokekdex.ccbi"));
    EXPECT_TRUE(Shows("1/42") && Shows("1/555") && Shows("0/32"));
    book->ShowPage(1);
    EXPECT_TRUE(Shows("???") && Shows("1/31"));
    // 555 entries on 31 pages make 18 to a page, so number 21 lies on the second.
    UIPokekdexPage1::Self()->DoSelect(21);
    EXPECT_TRUE(Shows("2/31") && Shows("NO.21"));
    // A number beyond the end leads to the last page instead of failing.
    UIPokekdexPage1::Self()->DoSelect(9999);
    EXPECT_TRUE(Shows("31/31"));
    book->ShowPage(2);
    EXPECT_FALSE(Shows("???"));
}

TEST_F(BookTest, ASpecialHeroIsInvitedForCardsAndMovesIn) {
    town.heroCard = 457;
    Root()->Add(UIPokekdex::createNode("UIPokekdex.ccbi"));
    EXPECT_TRUE(Shows("457/450") && Shows("0/32"));
    // Searches anew on each call, because the button disappears once the hero has moved in and a
    // kept pointer would be of no use.
    const auto invitations = [this] { return FindControls(*Root(), "UIPokekdexPage0.OnConvert"); };
    ASSERT_EQ(invitations().size(), 1u);
    invitations().front()->Press();
    EXPECT_EQ(town.heroCard, 457) << "it asks first";
    Press("Confirm");
    // 457 cards less the price of 450.
    EXPECT_EQ(town.heroCard, 7);
    EXPECT_EQ(heroes.GetCount(), 1);
    EXPECT_TRUE(Shows("1/32"));
    EXPECT_TRUE(invitations().empty()) << "he lives here";
}

TEST_F(BookTest, AStoryOpensWithTheKeepersLevelAndIsReadOnce) {
    town.npcLevels[Building::WeaponShop].level = 6;  // which opens the first and one from the end of the table
    auto stories = UIPokekdexPage3_2::createNode("UIPokekdexPage3_2.ccbi");
    stories->LoadItems(Building::WeaponShop, true);
    Root()->Add(std::move(stories));
    EXPECT_TRUE(Shows("Good morning, steel"));
    EXPECT_FALSE(Shows("Nineteen swords"));
    // Being listed doesn't count as being read: the 0 stays until the card is clicked, which makes
    // it 1.
    EXPECT_EQ(town.npcStory[Building::WeaponShop][1], 0);
    const auto cards = All<UIPokekdexPage3_2Item>(Root());
    EXPECT_EQ(cards[0]->Tag(), 1);
    EXPECT_EQ(cards[1]->Tag(), 61) << "before all that are closed";
    cards.front()->OnClick(nullptr, Released);
    EXPECT_EQ(town.npcStory[Building::WeaponShop][1], 1);
}

TEST_F(BookTest, TheBookLeadsToAllWhoTellStories) {
    auto* book = Root()->Add(UIPokekdex::createNode("UIPokekdex.ccbi"));
    book->ShowPage(3);
    for (const char* keeper : {"The weaponsmith", "The armourer", "The jeweller", "The tinkerer", "The guild clerk"}) {
        // Steps on before it looks, so the keeper with whom the page opens isn't among the five,
        // and their order in the list matters.
        UIPokekdexPage3_2::Self()->OnRight(nullptr, Released);
        EXPECT_TRUE(Shows(keeper)) << keeper;
    }
}

TEST_F(BookTest, AResearchCanBeStudiedAndEnded) {
    for (int building : {2, 8}) town.build[building] = {1};
    // Stocks the whole range, so the test needn't know which materials the first research takes.
    for (int material = 600; material < 1000; ++material) town.bag[material] = 999;
    town.coin = 100000;
    town.diamond = 10000;
    Root()->Add(UITownUpdate::createNode("UITownUpdate.ccbi"));
    Press("Study");
    ASSERT_EQ(town.townup.size(), 1);
    Press("Speed up");
    // Speeding up sets the end to 0 but keeps the entry, which marks the research as done.
    EXPECT_EQ(town.townup.begin()->second, 0);
    EXPECT_TRUE(Shows("Research successful!"));
    // This tip has to go, or the check below that no tip is open would fail.
    UITextTip::Self()->Remove();

    // The key is read before the map is replaced, so the same research runs again with two seconds
    // left.
    town.townup = {{town.townup.begin()->first, Clock::Seconds() + 2}};
    Root()->Add(UITownUpdate::createNode("UITownUpdate.ccbi"));
    // Without its rows the screen itself must notice that the time is up.
    for (auto* row : All<UITownUpdateItem>(Root())) row->Remove();  // scrolled out of view
    Frame(1);
    EXPECT_FALSE(UITextTip::Self());
    Clock::Advance(2);
    Frame(1);
    EXPECT_TRUE(Shows("Research successful!"));
}
