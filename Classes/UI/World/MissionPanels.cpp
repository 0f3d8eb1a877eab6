/*
 * Shows the panels that lead from the world map to sending a team: who asks for a mission, what it
 * pays, and what a land's dungeon offers. A panel reads its mission or area from its tag, fills
 * its labels from the config tables, and hands the same tag to the next screen. It makes way for
 * that screen only if it opened. State that can change meanwhile is asked of DataManager again
 * rather than remembered.
 */
#include "MissionPanels.h"

#include <algorithm>

#include "DataManager.h"
#include "Dispatch.h"
#include "Fill.h"
#include "Format.h"
#include "GoodsCells.h"
#include "KeepUp.h"
#include "Layers.h"
#include "Messages.h"
#include "MissionResults.h"
#include "OpenScreen.h"
#include "Rewards.h"
#include "TownLog.h"
#include "UISetPrice.h"
#include "UITextTip.h"
#include "buildingConfig.h"
#include "missonConfig.h"

void UIMissonIntro::Bind(Binder<UIMissonIntro>& layout) {
    layout.Member("mNpc", &UIMissonIntro::mNpc);
    layout.Member("mText", &UIMissonIntro::mText);
    layout.Press("OnClick", [](UIMissonIntro& intro, Node*, int) {
        if (OpenScreen("UIOfflineStep1.ccbi", intro.Tag())) intro.Remove();
    });
    layout.Press("OnBack", [](UIMissonIntro& intro, Node*, int) { intro.Remove(); });
}

void UIMissonIntro::OnEntered() {
    UpdateLable(mNpc, buildingConfigMgr::Instance().At(Building::Guild, 1).name);
    UpdateLable(mText, missonConfigMgr::Instance()[Tag()].desc);
}

void UIMissonAward::Bind(Binder<UIMissonAward>& layout) {
    layout.Member("mBox", &UIMissonAward::mBox);
    layout.Member("mMissonStar", &UIMissonAward::mMissonStar);
    layout.Member("mMissonName", &UIMissonAward::mMissonName);
    layout.Member("mMissonInto", &UIMissonAward::mMissonInto);
    layout.Member("mLevel", &UIMissonAward::mLevel);
    layout.Members("mIcon", &UIMissonAward::mIcon);
    layout.Members("mItemNum", &UIMissonAward::mItemNum);
    layout.Member("mAcceptMisson", &UIMissonAward::mAcceptMisson);
    layout.Press("OnClick", &UIMissonAward::OnClick);
    layout.Press("OnClose", [](UIMissonAward& panel, Node*, int) { panel.Remove(); });
    layout.Press("OnTip", [](UIMissonAward& panel, Node* sender, int) {
        // The sender's tag is the index in mRewards. Fewer than seven places may be filled, so a
        // tag past the end does nothing.
        if (sender->Tag() < std::ssize(panel.mRewards)) Helper::UpdateItemSp2(nullptr, panel.mRewards[sender->Tag()]);
    });
}

void UIMissonAward::OnEntered() {
    const missonConfig& row = missonConfigMgr::Instance()[Tag()];
    // Two digits: a star of 3 gives misson_star03.png.
    UpdateFrame(mMissonStar, Format("misson_star%.2d.png", row.star));
    UpdateLable(mMissonName, MissionTitle(row));
    UpdateLable(mMissonInto, row.desc);
    UpdateLable(mLevel, Format("Lv.%d", std::max(Helper::TargetLevel(Tag()), 1)));
    mRewards = PromisedRewards(row);
    for (size_t i = 0; i < mIcon.size(); ++i) {
        // With 4 rewards, places 0 to 3 are filled and 4 to 6 are hidden; rewards beyond the
        // seventh are not shown.
        const bool filled = i < mRewards.size();
        mIcon[i]->Parent()->SetVisible(filled);
        if (filled) Helper::UpdateItemSp2(nullptr, mIcon[i], mItemNum[i], nullptr, mRewards[i]);
    }
    // The mission can be taken while the panel is open, so the button follows its state instead of
    // being set once.
    KeepUp(*this, [this] {
        mAcceptMisson->SetEnabled(DataManager::Instance()->GetMissonState(Tag()) == DataManager::missonOpen);
    });
}

void UIMissonAward::OnClick(Node*, int) {
    const bool offered = DataManager::Instance()->GetMissonState(Tag()) == DataManager::missonOpen;
    if (!offered) UITextTip::Say(Helper::kNoLongerOffered);  // others have come while he read
    // The first test cuts the second short: a mission that is gone opens nothing and closes the
    // panel, and one still offered closes it only when the team screen came up.
    if (!offered || OpenScreen("UINewTeam.ccbi", Tag())) Remove();
}

void UIMainMissonInfo::Bind(Binder<UIMainMissonInfo>& layout) {
    layout.Member("mBox", &UIMainMissonInfo::mBox);
    layout.Member("mIcon", &UIMainMissonInfo::mIcon);
    layout.Member("mFuBenName", &UIMainMissonInfo::mFuBenName);
    layout.Member("mTextTTF", &UIMainMissonInfo::mTextTTF);
    layout.Member("mContainer", &UIMainMissonInfo::mContainer);
    layout.Member("mPrice", &UIMainMissonInfo::mPrice);
    layout.Member("mPriceTag", &UIMainMissonInfo::mPriceTag);
    layout.Member("mAcceptMisson", &UIMainMissonInfo::mAcceptMisson);
    layout.Member("mActivity", &UIMainMissonInfo::mActivity);
    layout.Press("OnSelect", &UIMainMissonInfo::OnSelect);
    layout.Press("OnPrice", &UIMainMissonInfo::OnPrice);
    layout.Press("OnClose", [](UIMainMissonInfo& panel, Node*, int) { panel.Remove(); });
}

void UIMainMissonInfo::OnEntered() {
    const int area = Tag();
    const forceConfig& road = forceConfigMgr::Instance().At(area, MapLayer::Road);
    UpdateFrame(mIcon, Format("map_icon_%d.png", area));
    UpdateLable(mFuBenName, Format("%d. %s", area, Helper::ForceName(Format("p%d", area))));
    UpdateLable(mTextTTF, road.desc);
    // The lambda keeps a reference to the table row, so the row has to outlive the grid.
    mContainer->SetCells<UIGood>("UIGood.ccbi",
                                 [&road](UIGood& cell, int index) { cell.UpdateInfo(road.dropMaterials[index], 0); });
    mContainer->Show(road.dropMaterials.size());
    mActivity->UpdateInfo(area);
    ShowFee();
    // The rest is for a land not yet opened: a grey fee tag and a red button with another title.
    // Neither is disabled here; OnPrice answers with a tip, and OnSelect still opens the team
    // screen.
    if (DataManager::Instance()->IsMapOpened(area)) return;
    constexpr int firstTime = 269;
    mPriceTag->SetTint(Color::Grey);
    UpdateFrame(mAcceptMisson, "button_red.png");
    mAcceptMisson->SetTitle(Helper::BmfFromCode(firstTime));
}

void UIMainMissonInfo::ShowFee() {
    constexpr int fee = 2306;
    // True asks for the fee now in force, false for the usual one that SetFee measures against.
    UpdateLable(mPrice, Helper::TextFromCode(fee, DataManager::Instance()->GetMainQusetPrice(Tag(), true)));
}

void UIMainMissonInfo::OnSelect(Node*, int) {
    if (OpenScreen("UINewTeam.ccbi", Tag())) Remove();
}

void UIMainMissonInfo::OnPrice(Node*, int) {
    constexpr int openItFirst = 2327;
    DataManager& town = *DataManager::Instance();
    if (!town.IsMapOpened(Tag())) return UITextTip::Say(openItFirst);
    auto* dialog = static_cast<UISetPrice*>(OpenScreen("UISetPrice.ccbi"));
    if (!dialog) return;
    dialog->SetPrice(town.GetMainQusetPrice(Tag(), false), town.GetMainQusetPrice(Tag(), true), true);
    dialog->Name(Helper::ForceName(Format("p%d", Tag())));
    dialog->SetCallBk(this, &UIMainMissonInfo::SetFee);
}

void UIMainMissonInfo::SetFee(int coins) {
    DataManager& town = *DataManager::Instance();
    const int usual = town.GetMainQusetPrice(Tag(), false);
    // The fee is kept as a whole percentage of the usual one: 50 coins against a usual 40 give
    // 125, and against 60 they give 83, rounded down. A usual fee of 0 would divide by zero, so
    // nothing is stored then.
    if (usual > 0) town.mainQuestInfoMap.at(Tag()).pricePercent = coins * 100 / usual;
    // Reads the price back, so the label shows what the town now charges, not the coins handed in.
    ShowFee();
}
