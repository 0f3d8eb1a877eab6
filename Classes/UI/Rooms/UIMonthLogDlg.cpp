/*
 * Shows three of a building's figures for the month beside their titles. The tag names the
 * building, and the figures are drawn on entry and again at news of a visit to that same building.
 */
#include "UIMonthLogDlg.h"

#include "Fill.h"
#include "Messages.h"
#include "News.h"
#include "TownState.h"

void UIMonthLogDlg::Bind(Binder<UIMonthLogDlg>& layout) {
    layout.Members("mTitle", &UIMonthLogDlg::mTitle);
    layout.Members("mData", &UIMonthLogDlg::mData);
}

void UIMonthLogDlg::OnEntered() {
    constexpr int titles = 2285;
    for (int i = 0; i < 3; ++i) UpdateLable(mTitle[i], Helper::TextFromCode(titles + i));
    UpdateInfo(Tag());
    Hear(News::BuildingVisited, [this](const Event& event) {
        if (event.Number() == Tag()) UpdateInfo(Tag());
    });
}

void UIMonthLogDlg::UpdateInfo(int building) {
    const auto& accounts = OpenTown().buildTradeInfoMap;
    const auto found = accounts.find(building);
    // A building without an entry gets a default record, so the lookup adds nothing to the map.
    const TownState::buildTradeInfo month = found == accounts.end() ? TownState::buildTradeInfo{} : found->second;
    const int numbers[] = {month.visitors, month.trades, month.tradeCoins};
    for (size_t i = 0; i < mData.size(); ++i) {
        constexpr float gap = 10;
        UpdateCoin(mData[i], numbers[i]);
        // The number is written first because its width decides the title's room: a number at x
        // 200, 50 wide, and a title at 20 leave 200 - 20 - 50 - 10 = 120.
        Fit(*mTitle[i], mData[i]->Position().x - mTitle[i]->Position().x - mData[i]->ContentSize().width - gap);
    }
}
