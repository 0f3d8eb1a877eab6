#include "UIEquBoostSelect.h"

#include <algorithm>

#include "Fill.h"
#include "Format.h"
#include "UIEquBoost.h"
#include "UITextTip.h"

void UIEquBoostSelect::Bind(Binder<UIEquBoostSelect>& layout) {
    layout.Member("mContainer", &UIEquBoostSelect::mContainer);
    layout.Member("mNum", &UIEquBoostSelect::mNum);
    layout.Press("OnBack", &UIEquBoostSelect::OnBack);
    layout.Press("OnBoost", &UIEquBoostSelect::OnBoost);
}

void UIEquBoostSelect::OnEntered() {
    UIEquBoostItemInfo* info = UIEquBoostItemInfo::Self();
    if (!info) return;
    mList.Open(mContainer,
               {.chosen = [info](const ShopItem& piece) { return std::ranges::count(info->boost.Pieces(), piece) > 0; },
                .press =
                    [this, info](const ShopItem& piece) {
                        if (!info->boost.Toggle(piece)) return;
                        info->UpdateInfo();
                        mList.Refresh();
                        ShowNumber();
                    },
                .anyLevel = true});
    mList.Show(info->boost.Offered());
    ShowNumber();
}

void UIEquBoostSelect::ShowNumber() {
    UpdateLable(mNum, Format("%d/%d", UIEquBoostItemInfo::Self()->boost.Pieces().size(), Boost::most));
}

void UIEquBoostSelect::OnBack(Node*, int) {
    if (UIEquBoostItemInfo* info = UIEquBoostItemInfo::Self()) {
        info->boost.Clear();
        info->UpdateInfo();
    }
    Remove();
}

void UIEquBoostSelect::OnBoost(Node*, int) {
    constexpr int better = 2176, failed = 2177;
    UIEquBoostItemInfo* info = UIEquBoostItemInfo::Self();
    const Boost::Outcome outcome = info ? info->boost.Commit() : Boost::Outcome::Nothing;
    if (outcome != Boost::Outcome::Nothing) UITextTip::Say(outcome == Boost::Outcome::Better ? better : failed);
    if (UIEquBoost::Self()) UIEquBoost::Self()->LoadItems();
    Remove();
}
