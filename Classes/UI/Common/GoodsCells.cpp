/*
 * Fills the cells that show goods and answers presses on them. Bind ties members to the layout,
 * and UpdateInfo then fills them from a key. A press brings no key with it, so the cells that open
 * an info window keep theirs, while the house bag cell hands its press to the grid. Stocks and
 * building levels are read from the open town during the call, so a change there shows only after
 * another update.
 */
#include "GoodsCells.h"

#include "CellGrid.h"
#include "Craft.h"
#include "DataHelper.h"
#include "Fill.h"
#include "Format.h"
#include "Goods.h"
#include "Rewards.h"
#include "Storekeeping.h"
#include "TownState.h"
#include "UIEquInfo.h"
#include "UIMaterialnfo.h"
#include "itemConfig.h"

void UIHeroBagItemE::Bind(Binder<UIHeroBagItemE>& layout) {
    layout.Member("mQuality", &UIHeroBagItemE::mQuality);
    layout.Member("mIcon", &UIHeroBagItemE::mIcon);
    layout.Press("OnClick", &UIHeroBagItemE::OnClick);
}

void UIHeroBagItemE::UpdateInfo(int itemKey) {
    mItem = itemKey;
    UpdateFrame(mQuality, Format("p_%d.png", itemConfig::QualityOf(itemKey)));
    UpdateFrame(mIcon, GoodsPicture(itemKey));
}

void UIHeroBagItemE::OnClick(Node*, int) {
    UIEquInfo::ShowInfo(nullptr, {}, mItem, -1);
}

void UIHeroBagItemM::Bind(Binder<UIHeroBagItemM>& layout) {
    layout.Member("mIcon", &UIHeroBagItemM::mIcon);
    layout.Member("mNum", &UIHeroBagItemM::mNum);
    layout.Press("OnClick", &UIHeroBagItemM::OnClick);
}

void UIHeroBagItemM::UpdateInfo(int key, int count) {
    mGood = key;
    UpdateFrame(mIcon, GoodsPicture(key));
    // A count of 0 or less leaves the number blank but keeps the picture.
    UpdateLable(mNum, count > 0 ? Format("%'d", count) : "");
}

void UIHeroBagItemM::OnClick(Node*, int) {
    // Material numbers and item keys share mGood, so this test has to come before the item table
    // is asked.
    if (DataHelper::IsMaterial(mGood)) return Helper::ShowMaterialnfo(nullptr, mGood);
    const itemConfig& prop = itemConfig::Of(mGood);
    // Both strings last only until this statement ends, so the pointers are good for the call
    // itself and no longer.
    UIMaterialnfo::ShowInfo(nullptr, {}, std::string(prop.name).c_str(), std::string(prop.description).c_str());
}

void UIGood::UpdateInfo(int key, int count) {
    const bool isHeap = !Helper::IsGear(key);  // potions and scrolls come in heaps, too
    // Both halves are set each time, or a cell that changes from gear to a potion would go on
    // showing the gear as well.
    mHeap->SetVisible(isHeap);
    mGear->SetVisible(!isHeap);
    if (isHeap)
        mHeap->UpdateInfo(key, count);
    else
        mGear->UpdateInfo(key);
}

void UIHouseBagItem::Bind(Binder<UIHouseBagItem>& layout) {
    layout.Member("mQuality", &UIHouseBagItem::mQuality);
    layout.Member("mBtn", &UIHouseBagItem::mBtn);
    layout.Member("mNum", &UIHouseBagItem::mNum);
    layout.Member("mSelect", &UIHouseBagItem::mSelect);
    layout.Member("mBetter", &UIHouseBagItem::mBetter);
    layout.Press("OnClick", &UIHouseBagItem::OnClick);
}

void UIHouseBagItem::UpdateInfo(int key, int sortKind, bool chosen, bool better) {
    const bool material = DataHelper::IsMaterial(key);
    // Only item keys are looked up for a quality; all materials share one background.
    UpdateFrame(mQuality, material ? "cell_bg_2.png" : Format("p_%d.png", itemConfig::QualityOf(key)));
    UpdateFrame(mBtn, GoodsPicture(key));
    if (material)
        UpdateLable(mNum, Format("%'d", DataHelper::CountOf(OpenTown().bag, key)));
    else
        ShowEquAttr(mNum, key, sortKind);
    if (mSelect) mSelect->Parent()->SetVisible(chosen);
    if (mBetter) mBetter->SetVisible(better);
}

void UIHouseBagItem::OnClick(Node*, int) {
    CellGrid::Press(*this);
}

void UIMaterialItem::Bind(Binder<UIMaterialItem>& layout) {
    layout.Member("mIcon", &UIMaterialItem::mIcon);
    layout.Member("mNum", &UIMaterialItem::mNum);
    layout.Press("OnInfo", &UIMaterialItem::OnInfo);
}

void UIMaterialItem::UpdateInfo(int materialId, std::string_view picture, int count) {
    mMaterial = materialId;
    UpdateFrame(mIcon, picture);
    UpdateLable(mNum, count > 0 ? Format("%'d", count) : "");
}

void UIMaterialItem::OnInfo(Node*, int) {
    Helper::ShowMaterialnfo(nullptr, mMaterial);
}

void UIEquResContidon::Bind(Binder<UIEquResContidon>& layout) {
    layout.Member("mResIcon", &UIEquResContidon::mResIcon);
    layout.Member("mResNeedNum", &UIEquResContidon::mResNeedNum);
    layout.Member("mResName", &UIEquResContidon::mResName);
    layout.Member("mResTotalNum", &UIEquResContidon::mResTotalNum);
}

int UIEquResContidon::UpdateInfo(int materialId, int each, int units) {
    const materialConfig* material = DataHelper::FindMaterial(materialId);
    // Past the return below, material isn't null and each is above 0. The name and the division at
    // the end rely on that.
    SetVisible(material && each > 0);
    if (!Visible()) return 999;
    const int have = DataHelper::CountOf(OpenTown().bag, materialId);
    UpdateFrame(mResIcon, GoodsPicture(materialId));
    UpdateLable(mResNeedNum, Format("%d", each));
    UpdateLable(mResName, material->name);
    // With 3 for each of 5 units and 17 in stock this reads 15/17, and the result is 17 / 3 = 5,
    // rounded down.
    UpdateLable(mResTotalNum, Format("%'d/%'d", each * units, have));
    return have / each;
}

void UIEquResContidon::UpdateBuildInfo(int building, int level) {
    // The number has at least two digits: building 7 takes s_btn_build07.png.
    UpdateFrame(mResIcon, Format("s_btn_build%.2d.png", building));
    if (mResNeedNum) mResNeedNum->SetVisible(false);
    UpdateLable(mResName, Helper::GetBuildName(building));
    // A higher level will do, too: a building of level 5 makes Lv.3 green.
    const bool stands = OpenTown().BuildingLevel(building) >= level;
    UpdateLableWithColor(mResTotalNum, Format("Lv.%d", level), stands ? Color::Green : Color::Red);
}
