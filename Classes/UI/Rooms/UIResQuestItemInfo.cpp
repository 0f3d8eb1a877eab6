/*
 * Fills the panel for one material and publishes whatever amount its slider is moved to.
 * UpdateInfo remembers building and material and loads the standing order; from then on
 * valueChanged1 sends each move to Helper::PublishRes under those two numbers, rewrites the cost
 * and refreshes the board if it is open. A smaller part shows a crop's harvest months and bonus.
 */
#include "UIResQuestItemInfo.h"

#include "DataHelper.h"
#include "Fill.h"
#include "Format.h"
#include "Maths.h"
#include "Messages.h"
#include "Requests.h"
#include "UIResQuest.h"
#include "UITextTip.h"
#include "buildingConfig.h"

void UIResQuestItemInfo20Ex::Bind(Binder<UIResQuestItemInfo20Ex>& layout) {
    layout.Member("mNum0", &UIResQuestItemInfo20Ex::mNum0);
    layout.Member("mNum1", &UIResQuestItemInfo20Ex::mNum1);
    layout.Press("OnInfo", &UIResQuestItemInfo20Ex::OnInfo);
}

void UIResQuestItemInfo20Ex::UpdateInfo(const materialConfig& crop) {
    std::string months;
    for (const int month : crop.harvestMonths) months = Helper::Listed(months, std::to_string(month));
    UpdateLable(mNum0, months);
    UpdateLable(mNum1, Format("+%d%%", crop.harvestBonus));
    // Without harvest months the whole part is hidden, so its bonus label is never seen alone.
    SetVisible(!months.empty());
}

void UIResQuestItemInfo20Ex::OnInfo(Node*, int) {
    constexpr int season = 2319;
    UITextTip::Say(Helper::TextFromCode(season, mNum0->Text(), mNum1->Text()));
}

void UIResQuestItemInfo::Bind(Binder<UIResQuestItemInfo>& layout) {
    layout.Member("mName", &UIResQuestItemInfo::mName);
    layout.Member("mIntro", &UIResQuestItemInfo::mIntro);
    layout.Member("mBaseCoin", &UIResQuestItemInfo::mBaseCoin);
    layout.Member("mBuyNum", &UIResQuestItemInfo::mBuyNum);
    layout.Member("mBar", &UIResQuestItemInfo::mBar);
    layout.Member("mBtnOpen", &UIResQuestItemInfo::mBtnOpen);
    layout.Member("mSeason", &UIResQuestItemInfo::mSeason);
    layout.Press("valueChanged1", &UIResQuestItemInfo::valueChanged1);
    layout.Press("OnOpen", &UIResQuestItemInfo::OnOpen);
}

void UIResQuestItemInfo::UpdateInfo(int building, int material) {
    // A refresh during a drag would pull the slider out from under the finger, so the same
    // material is left alone until it is released. Another material is loaded even then.
    if (mBar->Held() && material == mMaterial) return;
    mBuilding = building;
    mMaterial = material;
    const materialConfig& row = *DataHelper::FindMaterial(material);
    if (building == Building::Guild)
        UpdateLableWithColor(mName, row.name, QualityColor(row.quality));
    else
        UpdateLable(mName, row.name);
    UpdateLable(mIntro, row.description);
    if (mSeason) mSeason->UpdateInfo(row);

    const int wanted = Helper::ResWanted(material);
    // Setting the slider can call valueChanged1, which would publish an order the player never
    // made; the flag turns those calls away.
    mFilling = true;
    mBar->SetMaximum(static_cast<float>(Helper::MaxPublishNum(row)));
    mBar->SetValue(static_cast<float>(wanted));
    mFilling = false;
    ShowCost(wanted);
}

void UIResQuestItemInfo::valueChanged1(Node*, int) {
    if (mFilling) return;
    const int units = Cut(mBar->Value());
    Helper::PublishRes(mBuilding, mMaterial, units);
    ShowCost(units);
    if (UIResQuest::Self()) UIResQuest::Self()->Refresh();
}

void UIResQuestItemInfo::ShowCost(int units) {
    const materialConfig& row = *DataHelper::FindMaterial(mMaterial);
    const int price = Helper::ResPrice(row);
    UpdateLable(mBuyNum, Format("%d/%d", units, Helper::MaxPublishNum(row)));
    // A price of 12 and 5 units read "12x5=60".
    UpdateLable(mBaseCoin, Format("%'dx%d=%s", price, units, Grouped(price * units)));
}
