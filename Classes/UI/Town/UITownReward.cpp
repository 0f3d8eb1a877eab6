/*
 * Runs a loop of countdown, button and reward for one kind of income. OnBack starts the countdown,
 * OntBtn asks for the server's time, and the answer to mAnswer leads to Take, which collects; the
 * end of the "ShowReward" timeline calls OnBack again.
 */
#include "UITownReward.h"

#include "Audio.h"
#include "Countdown.h"
#include "Fill.h"
#include "Format.h"
#include "HttpHelper.h"
#include "Messages.h"
#include "ServerReply.h"
#include "TimeHelper.h"
#include "UITextTip.h"

void TownReward::OnEntered() {
    OnBack(nullptr);
    Hear(mAnswer, [this](const Event& answer) {
        // Cleared before the answer is examined, so that the button works again after a failure
        // too.
        mAsked = false;
        if (answer.Text().empty()) return UITextTip::Say(HttpHelper::Instance()->WhyNobody());
        ReadSuccess(answer, [this](const Json& data) {
            if (data.Has("timestamp")) Take(data["timestamp"].Long());
        });
    });
}

void TownReward::OnBack(Node*) {
    const auto left = [this] {
        const int seconds = Helper::IncomeWait(mIncome, Helper::TimeHelper::Instance()->Now());
        // With 15 of 60 seconds left the bar stands at 0.75.
        UpdateBar(mTimeBar, 1 - static_cast<float>(seconds) / static_cast<float>(Helper::IncomePause(mIncome)));
        return seconds;
    };
    Play(left() > 0 ? "ShowTime" : "ShowBtn");
    CountDown(mTime, left, [this] { Play("ShowBtn"); });
}

void TownReward::OntBtn(Node*, int) {
    if (!std::exchange(mAsked, true)) Helper::TimeHelper::Instance()->GetServerTime(mAnswer.word);
}

void TownReward::Take(std::int64_t serverTime) {
    constexpr int tooEarly = 2103;
    // The wait is checked again because the countdown ran on Now(), while collecting goes by the
    // server's answer.
    if (Helper::IncomeWait(mIncome, serverTime) > 0) return UITextTip::Say(tooEarly);
    const int amount = Helper::Collect(mIncome, serverTime);
    if (amount < 1) return;
    UpdateLable(mReward, Format("+%'d", amount));
    Play("ShowReward");
    Audio::Instance().Play("reward.mp3");
    if (mIncome == Helper::Income::Fountain) UITextTip::Say(Helper::TextFromCode(Helper::kGotDiamonds, amount));
}
