/*
 * Lists the medal recipes and makes one medal of the chosen kind at a press. LoadItems builds the
 * list and UpdateItemInfo fills the details beside it. The choice lives in the container, not in a
 * field here: a press or LoadItems sets it, and UpdateItemInfo, OnMake and the cells read it.
 * OnEntered leaves the loading to KeepUp, so LoadItems must cope with being run again while the
 * player has something chosen.
 */
#include "UIManufactureSp.h"

#include "Craft.h"
#include "DataHelper.h"
#include "Fill.h"
#include "Format.h"
#include "Goods.h"
#include "KeepUp.h"
#include "Medals.h"
#include "Messages.h"
#include "Recipes.h"
#include "Rewards.h"
#include "Touches.h"
#include "TownState.h"
#include "UITextTip.h"
#include "formulaConfig.h"
#include "materialConfig.h"

void UIManufactureSp::Bind(Binder<UIManufactureSp>& layout) {
    layout.Member("mContainer", &UIManufactureSp::mContainer);
    layout.Member("mCheck", &UIManufactureSp::mCheck);
    layout.Member("mAbout", &UIManufactureSp::mAbout);
    layout.Members("mBtn", &UIManufactureSp::mBtns);
    layout.Members("mText", &UIManufactureSp::mTexts);
    layout.Member("mNeedCoin", &UIManufactureSp::mNeedCoin);
    layout.Member("mName", &UIManufactureSp::mName);
    layout.Member("mIntro", &UIManufactureSp::mIntro);
    layout.Member("mIcon", &UIManufactureSp::mIcon);
    layout.Member("mEmpty", &UIManufactureSp::mEmpty);
    layout.Press("OnHide", &UIManufactureSp::OnHide);
    layout.Press("OnMake", &UIManufactureSp::OnMake);
    // One handler does for the three buttons, because the pressed button's tag names the material
    // to show.
    for (const char* handler : {"OnBtn0", "OnBtn1", "OnBtn2"})
        layout.Press(handler, [](UIManufactureSp&, Node* sender, int) {
            if (sender) Helper::ShowMaterialnfo(nullptr, sender->Tag());
        });
}

void UIManufactureSp::OnEntered() {
    mContainer->SetCells<UIManufactureItemSp>("UIManufactureSpItem.ccbi", [this](UIManufactureItemSp& cell, int index) {
        cell.UpdateInfo(mRecipes[index], mRecipes[index] == mContainer->Chosen());
    });
    mContainer->SetPress([this](int index) {
        // Choose has to come first, as UpdateItemInfo takes the recipe from the container.
        mContainer->Choose(mRecipes[index]);
        UpdateItemInfo();
    });
    KeepUp(*this, [this] { LoadItems(); });
}

void UIManufactureSp::LoadItems() {
    std::vector<int> medals = RecipesOf(formulaConfig::Medal);
    if (mMakeable) std::erase_if(medals, [](int recipe) { return !Helper::IsEnoughRes(recipe); });
    // The old list goes in beside the new one. OnHide empties mRecipes beforehand, so that nothing
    // of the old list has a say after the filter changes.
    mRecipes = InPlace(mRecipes, medals, kExistsForever);
    if (mCheck) mCheck->SetHighlighted(mMakeable);
    UpdateEmpty(mEmpty, Helper::kNoMaterials, mRecipes.empty());
    mContainer->Show(mRecipes);
    // The first recipe is chosen only when there is no choice yet, so a reload keeps what the
    // player picked.
    if (!mContainer->Chosen() && !mRecipes.empty()) mContainer->Choose(mRecipes.front());
    UpdateItemInfo();
}

// If the choice names no recipe, as with 0, the details are hidden and their old contents stay
// untouched. A medal without a material row gets an empty description.
void UIManufactureSp::UpdateItemInfo() {
    const formulaConfig* recipe = formulaConfigMgr::Instance().Find(mContainer->Chosen());
    if (mAbout) mAbout->SetVisible(recipe != nullptr);
    if (!recipe) return;
    const materialConfig* medal = DataHelper::FindMaterial(recipe->itemId);
    UpdateLable(mName, recipe->name);
    UpdateLable(mIntro, medal ? std::string(medal->description) : "");
    UpdateFrame(mIcon, GoodsPicture(recipe->itemId));
    // Buttons, texts and materials go together by index, so a recipe needs at least as many
    // entries in res as there are buttons, which is three.
    for (size_t i = 0; i < mBtns.size(); ++i) UpdateResInfo(mBtns[i], mTexts[i], recipe->res[i].id, recipe->res[i].num);
    UpdateNeedCoin(mNeedCoin, recipe->coin);
}

// Choice and list are cleared before LoadItems, which then picks the first recipe of the new list.
// Scrolling comes last, when that list is in place.
void UIManufactureSp::OnHide(Node*, int) {
    mMakeable = !mMakeable;
    mContainer->Choose(0);
    mRecipes.clear();
    LoadItems();
    mContainer->ScrollTo(0);
}

// MakeMedal hands back a message code whatever happens, so success and failure are both told by
// the same line. Cells and details are redrawn in either case, since stocks may have changed.
void UIManufactureSp::OnMake(Node*, int) {
    if (mContainer->Chosen() == 0) return;
    UITextTip::Say(Helper::MakeMedal(mContainer->Chosen()));
    mContainer->Refresh();
    UpdateItemInfo();
    Touches::Instance().ForgetWhatLiesThere();  // no medal can be given back
}

void UIManufactureItemSp::Bind(Binder<UIManufactureItemSp>& layout) {
    layout.Member("mBtn", &UIManufactureItemSp::mBtn);
    layout.Member("mQuality", &UIManufactureItemSp::mQuality);
    layout.Member("mIcon", &UIManufactureItemSp::mIcon);
    layout.Member("mName", &UIManufactureItemSp::mName);
    layout.Member("mLevel", &UIManufactureItemSp::mLevel);
    layout.Member("mNum", &UIManufactureItemSp::mNum);
    layout.Press("OnClick", &UIManufactureItemSp::OnClick);
}

// Name, level and quality come from the recipe's row, while picture and number in the bag go by
// row.itemId, the medal that it makes.
void UIManufactureItemSp::UpdateInfo(int recipe, bool chosen) {
    const formulaConfig& row = formulaConfigMgr::Instance()[recipe];
    UpdateFrame(mBtn, chosen ? "craft_bg2.png" : "craft_bg.png");
    UpdateFrame(mQuality, Format("p_%d.png", row.quality));
    UpdateFrame(mIcon, GoodsPicture(row.itemId));
    UpdateLable(mName, row.name);
    UpdateLable(mLevel, Format("Lv.%d", row.lv));
    UpdateLable(mNum, Format("%'d", DataHelper::CountOf(OpenTown().bag, row.itemId)));
}
