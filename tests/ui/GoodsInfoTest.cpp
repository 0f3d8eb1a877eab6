// What the game tells about goods and rewards: pop-ups, the panels beside lists, and the cells of rewards.
#include "DataManager.h"
#include "Goods.h"
#include "GoodsCells.h"
#include "Rewards.h"
#include "ScreenTest.h"
#include "Sprite.h"
#include "UICraftRes.h"
#include "UIEquInfo.h"
#include "UIMaterialnfo.h"
#include "UINewMaterialnfo.h"
#include "UITextTip.h"
#include "formulaConfig.h"

namespace {

struct GoodsInfoTest : ScreenTest {};

}  // namespace

TEST_F(GoodsInfoTest, AnInformationTakesThePlaceOfTheLastAndClosesBesideItsPanel) {
    UIMaterialnfo::ShowInfo(nullptr, {}, "Tin ore", "Dug in the mine.");
    UIEquInfo::ShowInfo(nullptr, {}, 111104, 85);
    EXPECT_FALSE(Shows("Tin ore"));
    EXPECT_TRUE(Shows("Lv.10 Iron sword"));
    EXPECT_TRUE(Shows("+132"));
    // The sword's attributes without a value must be left out, not listed as zero.
    EXPECT_FALSE(Shows("0"));
    EXPECT_TRUE(Shows("Durability: 85"));
    Frame();
    // The middle of the screen lies on the panel and leaves it open. The corner lies beside it and
    // closes it.
    Tap({640, 360});
    EXPECT_TRUE(UIEquInfo::Self());
    Tap({20, 20});
    EXPECT_FALSE(UIEquInfo::Self());
    UIEquInfo::ShowInfo(nullptr, {}, 111104, -1);
    // A plain text tip replaces an open information too, not just another panel of the same kind.
    UITextTip::ShowTip(nullptr, {}, "Done!");
    EXPECT_FALSE(UIEquInfo::Self());
}

TEST_F(GoodsInfoTest, AMaterialTellsWhereItComesFrom) {
    auto* info = Root()->Add(UINewMaterialnfo::createNode("UINewMaterialnfo.ccbi"));
    // The same node is updated for each material. For 102 the place is given as question marks
    // instead of a name.
    struct {
        int material;
        const char* origin;
    } cases[] = {
        {101, "Tranquil Forest\n"}, {102, "??????\n"},          {801, "Farm"},
        {986, "Cleared areas"},     {703, "Witch's Residence"},
    };
    for (const auto& [material, origin] : cases) {
        info->UpdateInfo(material);
        EXPECT_TRUE(Shows(origin)) << material;
    }
}

TEST_F(GoodsInfoTest, ARewardShowsWhatItIsAndTellsMoreWhenPressed) {
    // The expected number and name on the cell, then the text of the pop-up. They differ where the
    // pop-up knows more, such as the level of a sword, and experience has no name on its cell at
    // all.
    struct {
        Reward reward;
        const char *count, *name, *told;
    } cases[] = {
        {{RewardKind::Coins, 998, 500}, "500", "Gold coins", "Gold coins"},
        {{RewardKind::Equipment, 111103, 2}, "2", "Iron sword", "Lv.10 Iron sword"},
        {{RewardKind::ResearchPoints, 2, 7}, "7", "Intermediate research points", "Intermediate research points"},
        {{RewardKind::Recipe, 111105, 1}, "1", "Recipe", "Level 10 Iron sword (Weapon)"},
        {{RewardKind::HeroExp, 1, 40}, "40", "", "Exp"},
    };
    // The sprites and labels need a common parent, since UpdateItemSp hides or shows the cell that
    // they sit in.
    Node* cell = Root()->Add(std::make_unique<Node>());
    auto *icon = cell->Add(Sprite::Create("empty.png")), *frame = cell->Add(Sprite::Create("empty.png"));
    auto *count = cell->Add(Label::Create("")), *name = cell->Add(Label::Create(""));
    for (const auto& [reward, number, called, told] : cases) {
        Helper::UpdateItemSp2(frame, icon, count, name, reward);
        EXPECT_EQ(count->Text(), number);
        EXPECT_EQ(name->Text(), called);
        // This overload opens the pop-up instead of filling a cell.
        Helper::UpdateItemSp2(nullptr, reward);
        EXPECT_TRUE(Shows(told)) << told;
    }
    // An empty reward hides the whole cell, and a real one must bring it back, as cells are used
    // again.
    Helper::UpdateItemSp(frame, icon, count, {});
    EXPECT_FALSE(cell->Visible());
    Helper::UpdateItemSp(frame, icon, count, {RewardKind::Material, 101, 3});
    EXPECT_TRUE(cell->Visible());
    // UpdateItemSp writes "x3" where UpdateItemSp2 writes the bare number.
    EXPECT_EQ(count->Text(), "x3");
}

TEST_F(GoodsInfoTest, MaterialsOfARecipeAreCountedAndExplained) {
    auto* strip = Root()->Add(UICraftRes::createNode("UICraftRes.ccbi"));
    const auto& recipe = formulaConfigMgr::Instance()[111101];
    // The first slot must be in use, because its material is the one explained at the end.
    ASSERT_GT(recipe.res[0].num, 0);
    EXPECT_FALSE(strip->UpdateInfo(111101));
    // The bag gets exactly what the recipe asks for, so a stock equal to the need has to be
    // enough.
    for (const auto& [id, count] : recipe.res) town.bag[id] = count;
    EXPECT_TRUE(strip->UpdateInfo(111101));
    EXPECT_FALSE(strip->UpdateInfo(4));
    All<Button>(strip)[0]->Press();
    EXPECT_TRUE(Shows(DataHelper::FindMaterial(recipe.res[0].id)->name));
}

TEST_F(GoodsInfoTest, ARequirementCountsTheStockOrNamesABuilding) {
    auto* cell = Root()->Add(UIEquResContidon::createNode("UIEquResContidon.ccbi"));
    // Three units at 2 each need 6, shown before the stock. The result is what the stock allows: 7
    // / 2 gives 3 units, 1 / 2 gives none.
    for (const auto& [have, units] : {std::pair{7, 3}, {1, 0}}) {
        town.bag[801] = have;
        EXPECT_EQ(cell->UpdateInfo(801, 2, 3), units);
        EXPECT_TRUE(Shows("6/" + std::to_string(have)));
    }
    // A need of zero must not divide the stock: the answer is 999 and the cell hides.
    EXPECT_EQ(cell->UpdateInfo(801, 0, 3), 999);
    EXPECT_FALSE(cell->Visible());
    // Undoes the hiding above before the cell is used for a building.
    cell->SetVisible(true);
    const Label* level = All<Label>(cell).back();
    // The building has to be at level 1: level 0 falls short and is red, level 1 just meets it and
    // is green.
    for (const auto& [stands, color] : {std::pair{0, Color::Red}, {1, Color::Green}}) {
        town.build[20].level = stands;
        cell->UpdateBuildInfo(20, 1);
        EXPECT_EQ(level->Text(), "Lv.1");
        EXPECT_EQ(level->Tint(), color);
    }
}
