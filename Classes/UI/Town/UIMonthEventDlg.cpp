/*
 * Fills a dialog with the totals of one month and up to three heroes with what each has paid.
 * UpdateInfo runs on entering, and UITown calls it again when a new month comes while the dialog
 * is open.
 */
#include "UIMonthEventDlg.h"

#include "EntityManager.h"
#include "Fill.h"
#include "Messages.h"
#include "TownState.h"
#include "UITracing.h"

void UIMonthEventDlg::Bind(Binder<UIMonthEventDlg>& layout) {
    layout.Member("mText", &UIMonthEventDlg::mText);
    layout.Members("mQuality", &UIMonthEventDlg::mQuality);
    layout.Members("mIcon", &UIMonthEventDlg::mIcon);
    layout.Members("mFollowTag", &UIMonthEventDlg::mFollowTag);
    layout.Members("mCoin", &UIMonthEventDlg::mCoin);
    layout.Press("OnYes", [](UIMonthEventDlg& dialog, Node*, int) { dialog.Remove(); });
}

void UIMonthEventDlg::OnEntered() {
    UpdateInfo();
    Helper::AutoClose(*this);
}

void UIMonthEventDlg::UpdateInfo() {
    constexpr int total = 2351, keys = 3483;
    const auto& months = OpenTown().revenueInfoMap;
    if (months.empty()) return;
    // The last entry in the order of the keys is the month shown.
    const auto& month = months.rbegin()->second;
    std::string text = Helper::TextFromCode(total, Grouped(month.total));
    if (month.interest > 0) text += "\n" + Helper::TextFromCode(keys, Grouped(month.interest));
    UpdateLable(mText, text);
    const int heroes[] = {month.heroId1, month.heroId2, month.heroId3};
    const int coins[] = {month.revenue1, month.revenue2, month.revenue3};
    for (size_t i = 0; i < mIcon.size(); ++i) {
        const Hero* hero = EntityManager::Instance()->GetEntityFromID(heroes[i]);
        // The place of a hero who is not found is hidden as a whole, two levels above the label.
        // It is set both ways because a later month may fill it again.
        mCoin[i]->Parent()->Parent()->SetVisible(hero != nullptr);
        if (!hero) continue;
        ShowHero(*hero, {.quality = mQuality[i], .icon = mIcon[i], .follow = mFollowTag[i]});
        UpdateCoin(mCoin[i], coins[i]);
    }
}
