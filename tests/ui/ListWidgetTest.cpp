// What lists are made of: the grid of cells, the category tabs, and the currency bar above them.
#include "CellGrid.h"
#include "DataManager.h"
#include "Fill.h"
#include "News.h"
#include "NineSlice.h"
#include "ScreenTest.h"
#include "UICoinAndDiamond.h"
#include "UIConfirmDlg.h"
#include "UIEquipLabel.h"
#include "UINumEffect.h"
#include "buildingConfig.h"

namespace {

struct ListWidgetTest : ScreenTest {
    CellGrid* Grid(int columns, int rows, bool slots) {
        auto grid = std::make_unique<CellGrid>();
        // Sets the properties by name through the registered class, the way a layout describes
        // them, so the grid must have been registered before.
        const LayoutClass& kind = *LayoutClasses::Find("CellGrid");
        kind.properties.at("columns").set(*grid, columns);
        kind.properties.at("rows").set(*grid, rows);
        kind.properties.at("slots").set(*grid, slots);
        grid->SetContentSize({500, 400});
        // A cell is given its own index as data, so a test can ask a cell which entry it shows.
        grid->SetCells<UINumEffect>("UINumEffect.ccbi", [](UINumEffect& cell, int index) { cell.SetData(index); });
        return Root()->Add(std::move(grid));
    }
};

}  // namespace

TEST_F(ListWidgetTest, AGridFillsItsPlacesAndKeepsItsPlace) {
    CellGrid* grid = Grid(5, 4, true);
    grid->Show(11);
    const auto shown = [&] {
        int count = 0;
        for (const Node* cell : All<UINumEffect>(grid)) count += cell->Visible();
        return count;
    };
    EXPECT_EQ(shown(), 11);
    EXPECT_EQ(grid->CellAt(11), nullptr);
    // 500 by 400 for 5 columns and 4 rows makes places of 100 by 100. Index 7 is 5 + 2, so its
    // middle lies at x = 2 * 100 + 50 and y = 400 - 100 - 50, both 250.
    EXPECT_EQ(grid->CellAt(7)->ToWorld() * Vec2(80, 20), Vec2(250, 250));  // the third of the second row

    grid->Show(1000);
    // Row 100 comes to the top, as 500 / 5 = 100. Cells exist for the 20 entries 500 to 519 and
    // for none above them.
    grid->ScrollTo(500);
    ASSERT_TRUE(grid->CellAt(500));
    EXPECT_EQ(grid->CellAt(499), nullptr);
    // Shorter, but 519 is still within 900, so the grid must not jump back to the start.
    grid->Show(900);
    ASSERT_TRUE(grid->CellAt(519));
    EXPECT_EQ(grid->CellAt(519)->Data(), 519);
    grid->Show(3);
    EXPECT_EQ(shown(), 3);
}

TEST_F(ListWidgetTest, APressNamesTheEntryAndTheChoiceStaysWithTheList) {
    CellGrid* grid = Grid(5, 4, false);
    int filled = 0, pressed = -1;
    // Replaces the cells from Grid by ones that count how often they are filled.
    grid->SetCells<UINumEffect>("UINumEffect.ccbi", [&](UINumEffect&, int) { ++filled; });
    grid->SetPress([&](int index) {
        pressed = index;
        // The choice is a value of its own and not the index, hence the 1000: entry 58 becomes
        // 1058.
        grid->Choose(1000 + index);
    });
    grid->Show(100);
    grid->ScrollTo(50);
    // Forgets the filling done by Show and ScrollTo. The 20 counted below, 5 times 4, come from
    // the choice, which fills each cell in view once more.
    filled = 0;
    CellGrid::Press(*grid->CellAt(58));
    EXPECT_EQ(pressed, 58);
    EXPECT_EQ(filled, 20);
    // Cell 58 is out of view now, and the choice must not go with it.
    grid->ScrollTo(0);
    EXPECT_EQ(grid->Chosen(), 1058);
}

TEST_F(ListWidgetTest, AListThatIsKeptUpToDateSwingsOn) {
    CellGrid* grid = Grid(5, 4, false);
    const std::vector<int> heroes(100);
    grid->Show(heroes);
    // Pulls the list up by 200, two rows of 100, and lets go while it still swings. Entry 20
    // begins the fifth row, just below the first view, and so has come into sight.
    Drag({250, 100}, {250, 300});
    const Node& cell = *grid->CellAt(20);
    const float height = cell.NodeToWorld({}).y;
    // The same list is shown again in mid-swing. This must neither stop the movement nor replace
    // the cell that the reference points to.
    grid->Show(heroes);
    Frame();
    EXPECT_GT(cell.NodeToWorld({}).y, height);
}

TEST_F(ListWidgetTest, AQuestionAboutAnEntryGoesWithIt) {
    struct Seller : Node {
        void OnSell(Node*, int) {}
    };
    CellGrid* grid = Grid(1, 4, false);
    grid->Show(std::vector{10, 20, 30});
    // The one who asks is a child of the cell for 20, so the question lives as long as that entry
    // has its cell.
    UIConfirmDlg::Ask("Sell it?", grid->CellAt(1)->Add(std::make_unique<Seller>()), &Seller::OnSell);
    grid->Show(std::vector{10, 20});
    EXPECT_TRUE(Shows("Sell it?"));
    // There is still a second entry, but it is 30 now. A question bound to the place would stay
    // open and sell the wrong thing.
    grid->Show(std::vector{10, 30});
    EXPECT_FALSE(Shows("Sell it?"));
}

TEST_F(ListWidgetTest, ATabNamesItsCategoryAndStaysLit) {
    std::vector<int> sent;
    Root()->Hear(News::TabChosen, [&](const Event& event) { sent.push_back(event.Number()); });
    auto* tabs = Root()->Add(UIEquipLabel::createNode("UIEquipLabel.ccbi"));
    EXPECT_FALSE(tabs->Visible());
    tabs->ShowMenu(3);
    // The menu waits for the next frame before it shows itself and names its category.
    EXPECT_TRUE(sent.empty());
    Frame();
    EXPECT_TRUE(tabs->Visible());
    const auto buttons = All<Button>(tabs);
    const auto lit = [&] {
        std::vector<int> open;
        for (size_t i = 0; i < buttons.size(); ++i)
            if (buttons[i]->Highlighted()) open.push_back(static_cast<int>(i));
        return open;
    };
    EXPECT_EQ(lit(), std::vector{4});
    buttons[6]->Press();
    EXPECT_EQ(lit(), std::vector{6});
    tabs->ShowMenu(5);
    Frame();
    EXPECT_EQ(lit(), std::vector{6});
    // One message for each change: the first menu, the press and the second menu. They carry the
    // number of the category, not that of the button: button 4 sent 5, and button 6 sent 9 in one
    // menu and 0 in the other.
    EXPECT_EQ(sent, (std::vector{5, 9, 0}));
}

TEST_F(ListWidgetTest, ABarLooksEmptyOnlyWhenItIs) {
    auto* fill = Root()->Add(NineSlice::Create("fill200_gold.png"));
    // A full bar is 200 wide. One percent would be 2 but is drawn as 22, so that a little is still
    // seen; zero hides the bar, and a share of 2 stops at 200.
    for (const auto& [share, width] : {std::pair{0.0f, 0}, {0.01f, 22}, {0.5f, 100}, {2.0f, 200}}) {
        UpdateBar(fill, share);
        EXPECT_EQ(fill->Visible() ? fill->PreferredSize().width : 0, width) << share;
    }
}

TEST_F(ListWidgetTest, TheCurrencyBarTellsWhereWeAreAndHowFullTheVaultIs) {
    DataManager& town = *DataManager::Instance();
    town.build[Building::WarriorsHall].level = 2;
    // The bar hangs in a layer of its own with a tag, because going back has to take the whole
    // scene away and not just the bar.
    auto scene = std::make_unique<Layer>();
    auto* bar = scene->Add(UICoinAndDiamond::createNode("UICoinAndDiamond.ccbi"));
    Root()->Add(std::move(scene), 0, 909);
    EXPECT_TRUE(Shows("Lv.2 Warrior Guild (members: 0)"));
    EXPECT_FALSE(Shows("Almost full"));

    town.AddDiamond(1234, Flow::Gain);
    // One coin short of the limit gives the warning, but not yet the message that the vault is
    // full.
    town.EarnCoin(town.MaxCoin() - 1);
    Frame(1);
    EXPECT_TRUE(Shows("Almost full"));
    town.EarnCoin(town.MaxCoin());
    EXPECT_TRUE(Shows("+1,234"));
    Frame(1);
    EXPECT_TRUE(Shows("1,234"));
    EXPECT_TRUE(Shows("Full: sales bring nothing"));
    // Adding nothing is a way to read the balance: nearly a whole second vault was earned, and
    // what went over the limit is gone.
    EXPECT_EQ(town.AddCoin(0, false), town.MaxCoin());

    bar->OnBack(nullptr, Released);
    EXPECT_EQ(Root()->Child(909), nullptr);
}
