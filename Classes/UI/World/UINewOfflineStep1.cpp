#include "UINewOfflineStep1.h"

#include <algorithm>

#include "Boxes.h"
#include "DataManager.h"
#include "Dispatch.h"
#include "Fill.h"
#include "KeepUp.h"
#include "News.h"
#include "OpenScreen.h"
#include "Rewards.h"
#include "UserData.h"
#include "expeditionConfig.h"

namespace {
constexpr int kShortest = 1;  // of the three times that a land offers; longer ones are for those who walk

int Target(int land) {
    return expeditionConfig::RunOf(land, kShortest);
}

// What is rarest comes first: the second box opens only for a team that has kept together.
std::vector<Reward> FindsOf(const expeditionConfig& land) {
    constexpr int last = 7, secret = 630;  // the find of which nobody tells
    const expeditionConfig::Option& option = land.options[kShortest - 1];
    Drops finds, more;
    Helper::GetBoxDrop(more, option.secondBox);
    Helper::GetBoxDrop(finds, option.firstBox);
    for (const Reward& reward : more)
        if (!std::ranges::count(finds, reward.itemId, &Reward::itemId)) finds.insert(finds.begin(), reward);
    if (land.id == last) std::erase_if(finds, [](const Reward& reward) { return reward.itemId == secret; });
    for (Reward& reward : finds) reward.count = 0;
    return finds;
}
}  // namespace

void UINewOfflineStep1::Bind(Binder<UINewOfflineStep1>& layout) {
    layout.Members("mBaseItem", &UINewOfflineStep1::mBaseItem);
    layout.Member("mContainer", &UINewOfflineStep1::mContainer);
    layout.Member("mName", &UINewOfflineStep1::mName);
    layout.Member("mTime", &UINewOfflineStep1::mTime);
    layout.Member("mNeedCoin", &UINewOfflineStep1::mNeedCoin);
    layout.Press("OnChange",
                 [](UINewOfflineStep1& choice, Node* sender, int) { choice.UpdateInfo(sender->Tag() + 1); });
    layout.Press("OnStart", &UINewOfflineStep1::OnStart);
}

void UINewOfflineStep1::OnEntered() {
    mContainer->SetCells<UINewOfflineStep1Item>(
        "UINewOfflineStep1Item.ccbi", [this](UINewOfflineStep1Item& cell, int index) { cell.ShowItem(mFinds[index]); });
    Hear(News::ExplorationStarted, [this](const Event&) { Remove(); });  // off they go
    UpdateInfo(std::clamp(UserData::GetIntValue(SlotKey::LastLand, 1), 1, DataManager::Instance()->MapOpendCount()));
    KeepUp(*this, [this] { ShowLands(); });
}

void UINewOfflineStep1::UpdateInfo(int land) {
    mLand = land;
    UserData::SetIntValue(SlotKey::LastLand, land);
    const expeditionConfig& row = expeditionConfigMgr::Instance()[land];
    UpdateLable(mName, row.name);
    UpdateTime(mTime, Helper::FlightTime(Target(land)));
    mFinds = FindsOf(row);
    mContainer->ShowAnew(mFinds.size());
    ShowLands();
}

// Those that are open by now, and whether the town can pay for the chosen one.
void UINewOfflineStep1::ShowLands() {
    const int opened = DataManager::Instance()->MapOpendCount();
    for (int i = 0; i < static_cast<int>(mBaseItem.size()); ++i) {
        mBaseItem[i]->SetVisible(i < opened);
        mBaseItem[i]->SetScale(i + 1 == mLand ? 1 : 0.8f);
    }
    UpdateNeedCoin(mNeedCoin, expeditionConfigMgr::Instance()[mLand].options[kShortest - 1].cost);
}

void UINewOfflineStep1::OnStart(Node*, int) {
    OpenScreen("UINewTeam.ccbi", Target(mLand));  // from where he comes back to choose another land
}

void UINewOfflineStep1Item::Bind(Binder<UINewOfflineStep1Item>& layout) {
    layout.Member("mQuality", &UINewOfflineStep1Item::mQuality);
    layout.Member("mIcon", &UINewOfflineStep1Item::mIcon);
    layout.Member("mNum", &UINewOfflineStep1Item::mNum);
    layout.Press("OnClick",
                 [](UINewOfflineStep1Item& cell, Node*, int) { Helper::UpdateItemSp2(nullptr, cell.mReward); });
}

void UINewOfflineStep1Item::ShowItem(const Reward& reward) {
    mReward = reward;
    Helper::UpdateItemSp2(mQuality, mIcon, mNum, nullptr, reward);
}
