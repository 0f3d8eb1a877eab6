#include "UIWorldTradeEffect.h"

#include "Clock.h"
#include "DataManager.h"
#include "Events.h"
#include "Fill.h"
#include "Format.h"
#include "Messages.h"
#include "OpenScreen.h"
#include "TownCover.h"
#include "UITextTip.h"
#include "UIWorldTrade.h"
#include "buildingConfig.h"

void UIWorldTradeEffect::Bind(Binder<UIWorldTradeEffect>& layout) {
    layout.Member("mTime", &UIWorldTradeEffect::mTime);
    layout.Press("OnClick", &UIWorldTradeEffect::OnClick);
    layout.Call("OnLeave", &UIWorldTradeEffect::OnLeave);
    layout.Call("OnBack", &UIWorldTradeEffect::OnBack);
}

void UIWorldTradeEffect::OnEntered() {
    Hear("NewTrade", [this](const Event&) {
        Unschedule("checkTime");
        Become(State::Leaving);
    });
    Hear("FinishTrade", [this](const Event& event) {
        constexpr int back = 2228;
        UITextTip::ShowTip(nullptr, {}, Format(Helper::TextFromCode(back), event.Number()).c_str());
        CheckState(true);
    });
    CheckState(true);
}

void UIWorldTradeEffect::Become(State state) {
    static constexpr const char* timelines[] = {"ready", "update", "finish", "leave", "back"};
    mState = state;
    Play(timelines[static_cast<int>(state)]);
}

void UIWorldTradeEffect::CheckState(bool direct) {
    mDirect = direct;
    Schedule("checkTime", 1, [this](float) { Check(); });
    Check();
}

void UIWorldTradeEffect::Check() {
    const auto& voyage = DataManager::Instance()->tradeInfoList;
    const int left = voyage.empty() ? 0 : voyage.back().endTime - Clock::Seconds();
    if (left > 0) {
        UpdateTime(mTime, left);
        if (mState != State::Away) Become(State::Away);
        return;
    }
    Unschedule("checkTime");
    Become(voyage.empty() ? State::Ready : mDirect ? State::Home : State::Returning);
}

void UIWorldTradeEffect::OnClick(Node*, int) {
    if (mState == State::Home) {
        DataManager::Instance()->UpdateTradeInfo();
        DataManager::Instance()->Save(true);
    } else if (mState == State::Ready && !UIWorldTrade::Self()) {
        if (Node* exchange = OpenScreen("UIWorldTrade.ccbi")) Helper::ShowHelp(exchange->Parent(), Building::Harbour);
    }
}
