/*
 * Lists one row for each opened land and lets the player set the stars of its bounty. The list
 * only hands a row its area; the row looks up the monster, the stars and the coins for itself. A
 * press on a star writes to DataManager and fills the row anew from there, and leaving the list
 * saves.
 */
#include "UIMainQuestList.h"

#include <algorithm>
#include <numeric>

#include "ChoiceButtons.h"
#include "DataManager.h"
#include "Fill.h"
#include "Format.h"
#include "KeepUp.h"
#include "Messages.h"
#include "UITextTip.h"
#include "forceConfig.h"
#include "monstermenuConfig.h"
#include "wantedConfig.h"

void UIMainQuestList::OnEntered() {
    mContainer->SetCells<UIMainQuestListItem>("UIMainQuestListItem.ccbi",
                                              [](UIMainQuestListItem& row, int index) { row.UpdateInfo(index + 1); });
    KeepUp(*this, [this] {
        std::vector<int> areas(DataManager::Instance()->MapOpendCount());
        // Areas count from 1 and rows from 0: with three lands open this holds 1, 2, 3, and row 0
        // shows area 1.
        std::iota(areas.begin(), areas.end(), 1);
        mContainer->Show(areas);
    });
}

void UIMainQuestList::OnLeaving() {
    DataManager::Instance()->Save(true);
}

void UIMainQuestListItem::Bind(Binder<UIMainQuestListItem>& layout) {
    layout.Member("mIcon", &UIMainQuestListItem::mIcon);
    layout.Member("mName", &UIMainQuestListItem::mName);
    layout.Member("mIntro", &UIMainQuestListItem::mIntro);
    layout.Member("mNeedCoin", &UIMainQuestListItem::mNeedCoin);
    layout.Member("mStars", &UIMainQuestListItem::mStars);
    layout.Member("mActivity", &UIMainQuestListItem::mActivity);
    layout.Press("OnStar", &UIMainQuestListItem::OnStar);
}

void UIMainQuestListItem::UpdateInfo(int area) {
    mArea = area;
    const auto& table = wantedConfigMgr::Instance();
    const auto wanted = std::ranges::find(table, area, &wantedConfig::area);
    if (wanted == std::ranges::end(table)) return;
    const int star = DataManager::Instance()->GetMainQuestStar(area);
    const int bounties[] = {0, wanted->coin1Star, wanted->coin2Star, wanted->coin3Star};
    UpdateFrame(mIcon, Format("tx_%d.png", wanted->monsterId));
    UpdateLable(mName, monstermenuConfigMgr::Instance()[wanted->monsterId].name);
    const auto floors = forceConfigMgr::Instance().Group(area);  // the last is the road
    // The size is unsigned, so fewer than two floors must be caught before 2 is taken away. Of
    // four floors, this names the third.
    UpdateLable(mIntro, floors.size() < 2 ? TextGroup() : floors[floors.size() - 2].name);
    // A star outside 0 to 3 would read past the table.
    mBounty = bounties[std::clamp(star, 0, 3)];
    UpdateCoin(mNeedCoin, mBounty);
    LightUp(mStars, [star](int tag) { return tag == star; });
    mActivity->UpdateInfo(area);
}

void UIMainQuestListItem::OnStar(Node* sender, int) {
    constexpr int forEach = 3183;
    DataManager::Instance()->SetMainQusetStar(mArea, sender->Tag());
    // Has to come before the tip, as it works out mBounty for the new star.
    UpdateInfo(mArea);
    if (mBounty > 0) UITextTip::Say(Helper::TextFromCode(forEach, mBounty));
}
