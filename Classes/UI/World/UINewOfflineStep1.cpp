#include "UINewOfflineStep1.h"

#include <algorithm>

#include "Boxes.h"
#include "ChoiceButtons.h"
#include "Countdown.h"
#include "DataManager.h"
#include "Dispatch.h"
#include "Fill.h"
#include "Format.h"
#include "GoodsCells.h"
#include "OpenScreen.h"
#include "UITown.h"
#include "UserData.h"
#include "expeditionConfig.h"

namespace {
constexpr const char* kLast = "lastOfflineId";

int SecondsLeft() {
    const auto& away = DataManager::Instance()->offlineMap;
    return away.empty() ? 0 : std::max(DataManager::Instance()->UpdateOfflineMap(away.begin()->first, false), 0);
}
}  // namespace

void UINewOfflineStep1::Bind(Binder<UINewOfflineStep1>& layout) {
    layout.Members("mBaseItem", &UINewOfflineStep1::mBaseItem);
    layout.Member("mContainer", &UINewOfflineStep1::mContainer);
    layout.Member("mOptions", &UINewOfflineStep1::mOptions);
    layout.Member("mAway", &UINewOfflineStep1::mAway);
    layout.Member("mChoice", &UINewOfflineStep1::mChoice);
    layout.Member("mName", &UINewOfflineStep1::mName);
    layout.Member("mTime", &UINewOfflineStep1::mTime);
    layout.Member("mLeft", &UINewOfflineStep1::mLeft);
    layout.Member("mNeedCoin", &UINewOfflineStep1::mNeedCoin);
    layout.Press("OnChange", [](UINewOfflineStep1& choice, Node* sender, int) {
        choice.mLand = sender->Tag() + 1;
        choice.Refresh();
    });
    layout.Press("OnOption", [](UINewOfflineStep1& choice, Node* sender, int) {
        choice.mOption = sender->Tag();
        choice.Refresh();
    });
    layout.Press("OnStart", &UINewOfflineStep1::OnStart);
}

void UINewOfflineStep1::OnEntered() {
    mLand = std::clamp(UserData::GetIntValue(kLast, 1), 1, DataManager::Instance()->MapOpendCount());
    mContainer->SetCells<UIGood>("UIGood.ccbi",
                                 [this](UIGood& cell, int index) { cell.UpdateInfo(mFinds[index].itemId, 0); });
    if (UITown::Self()) UITown::Self()->CheckExpedition();
    Refresh();
    Hear("DeleteOffline", [this](const Event&) { Refresh(); });
}

void UINewOfflineStep1::Refresh() {
    const bool away = !DataManager::Instance()->offlineMap.empty();
    mAway->SetVisible(away);
    mChoice->SetVisible(!away);
    CountDown(mLeft, SecondsLeft);
    const int opened = DataManager::Instance()->MapOpendCount();
    for (int i = 0; i < static_cast<int>(mBaseItem.size()); ++i) {
        mBaseItem[i]->SetVisible(i < opened);
        mBaseItem[i]->SetScale(i + 1 == mLand ? 1 : 0.8f);
    }
    LightUp(mOptions, [this](int tag) { return tag == mOption; });

    const expeditionConfig& row = expeditionConfigMgr::Instance()[mLand];
    const expeditionConfig::Option& option = row.options[mOption - 1];
    UserData::SetIntValue(kLast, mLand);
    UpdateLable(mName, row.name);
    UpdateTime(mTime, option.duration);
    UpdateNeedCoin(mNeedCoin, option.cost);
    Drops finds;
    Helper::GetBoxDrop(finds, option.firstBox);
    Helper::GetBoxDrop(finds, option.secondBox);
    mFinds.clear();
    for (const Reward& find : finds)
        if (find.kind == RewardKind::Material) mFinds.push_back(find);
    mContainer->Show(mFinds.size());
}

void UINewOfflineStep1::OnStart(Node*, int) {
    if (OpenScreen("UINewTeam.ccbi", Target())) Remove();
}
