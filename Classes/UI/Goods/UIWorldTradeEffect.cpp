/*
 * Keeps the ship at the pier in step with the trade voyages. News of a voyage sent makes it
 * depart, news of payment makes it look at its state again, and a tap does what that state allows.
 * HomeAt gives the base class the time of return.
 */
#include "UIWorldTradeEffect.h"

#include "DataManager.h"
#include "Messages.h"
#include "News.h"
#include "OpenScreen.h"
#include "TownCover.h"
#include "UITextTip.h"
#include "UIWorldTrade.h"
#include "buildingConfig.h"

void UIWorldTradeEffect::Bind(Binder<UIWorldTradeEffect>& layout) {
    BindVoyage(layout);
    layout.Press("OnClick", &UIWorldTradeEffect::OnClick);
}

void UIWorldTradeEffect::OnEntered() {
    Hear(News::TradeSent, [this](const Event&) {
        Depart();
        SayWhen();
    });
    Hear(News::TradePaid, [this](const Event& event) {
        constexpr int back = 2228;
        UITextTip::Say(Helper::TextFromCode(back, event.Number()));
        CheckState(true);
    });
    CheckState(true);
}

std::int64_t UIWorldTradeEffect::HomeAt() const {
    const auto& voyages = DataManager::Instance()->tradeInfoList;
    // The latest voyage counts, and 0 means that there is none.
    return voyages.empty() ? 0 : voyages.back().endTime;
}

void UIWorldTradeEffect::OnClick(Node*, int) {
    // A ship that is back is settled first, and saved only if that succeeded. One still away tells
    // when it returns, and one that is ready opens the exchange unless it is open already.
    if (IsBack()) {
        if (!DataManager::Instance()->UpdateTradeInfo()) return;
        DataManager::Instance()->Save(true);
    } else if (mState != State::Ready) {
        SayWhen();
    } else if (!UIWorldTrade::Self()) {
        if (Node* exchange = OpenScreen("UIWorldTrade.ccbi")) Helper::ShowHelp(exchange->Parent(), Building::Harbour);
    }
}
