/*
 * Lets the player mark the pieces to sacrifice, up to Boost::most. It keeps no selection itself:
 * each press changes the Boost in the panel beside it, and then the panel, the marks and the
 * counter are drawn from that.
 */
#include "UIEquBoostSelect.h"

#include <algorithm>

#include "Fill.h"
#include "Format.h"
#include "KeepUp.h"
#include "UIEquBoost.h"

void UIEquBoostSelect::Bind(Binder<UIEquBoostSelect>& layout) {
    layout.Member("mContainer", &UIEquBoostSelect::mContainer);
    layout.Member("mNum", &UIEquBoostSelect::mNum);
    layout.Member("mText", &UIEquBoostSelect::mText);
    layout.Member("mWindow", &UIEquBoostSelect::mWindow);
    layout.Press("OnBack", &UIEquBoostSelect::OnBack);
}

void UIEquBoostSelect::OnEntered() {
    UIEquBoostItemInfo* info = UIEquBoostItemInfo::Self();
    if (!info) return;
    mWindow->TakeTouches();
    mList.Open(mContainer,
               {.chosen = [info](const ShopItem& piece) { return std::ranges::count(info->boost.Pieces(), piece) > 0; },
                .press =
                    [this, info](const ShopItem& piece) {
                        // Toggle returns false when it does not accept the press, and then there
                        // is nothing to redraw.
                        if (!info->boost.Toggle(piece)) return;
                        info->UpdateInfo();
                        mList.Refresh();
                        ShowNumber();
                    },
                .anyLevel = true});
    ShowNumber();
    KeepUp(*this, [this, info] {
        constexpr int nothingElseKept = 3200;
        const ShopItems offered = info->boost.Offered();
        mList.Show(offered);
        mContainer->SetVisible(!offered.empty());
        UpdateEmpty(mText, nothingElseKept, offered.empty());
    });
}

void UIEquBoostSelect::ShowNumber() {
    // Relies on the panel being there; OnEntered returns before its first call if it is not.
    UpdateLable(mNum, Format("%d/%d", UIEquBoostItemInfo::Self()->boost.Pieces().size(), Boost::most));
}

void UIEquBoostSelect::OnBack(Node*, int) {
    if (UIEquBoostItemInfo* info = UIEquBoostItemInfo::Self()) {
        // Going back drops the whole selection, so the panel must be updated to show its chances
        // without it.
        info->boost.Clear();
        info->UpdateInfo();
    }
    Remove();
}
