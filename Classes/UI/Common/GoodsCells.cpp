#include "GoodsCells.h"

#include "Fill.h"
#include "Format.h"
#include "Goods.h"
#include "Rewards.h"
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
    UpdateFrame(mQuality, Format("p_%d.png", itemKey % 10));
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
    UpdateLable(mNum, count > 0 ? Format("%d", count) : "");
}

void UIHeroBagItemM::OnClick(Node*, int) {
    if (DataHelper::IsMaterial(mGood)) return Helper::ShowMaterialnfo(nullptr, mGood);
    const itemConfig& prop = itemConfigMgr::Instance()[mGood / 10];
    UIMaterialnfo::ShowInfo(nullptr, {}, std::string(prop.name).c_str(), std::string(prop.description).c_str());
}
