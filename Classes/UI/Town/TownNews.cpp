/*
 * Shows the town's log as a running line and the heroes' latest words as a list. The running line
 * keeps itself going: Next takes one line, moves it across, waits and calls itself again, with
 * mShown as its place in the log. The list is rebuilt from logTown when its button is pressed, and
 * on each new remark while it is open.
 */
#include "TownNews.h"

#include <algorithm>

#include "Action.h"
#include "Clock.h"
#include "DataManager.h"
#include "Fill.h"
#include "Format.h"
#include "Names.h"
#include "News.h"
#include "TownLog.h"
#include "buildingConfig.h"
#include "logConfig.h"
#include "wordtextConfig.h"

namespace {
constexpr float kSpeed = 90, kShortest = 800;
}  // namespace

void UITownTip::OnEntered() {
    constexpr size_t newest = 2;
    const size_t lines = DataManager::Instance()->buildingLogs[Building::TownHall].size();
    // Starts with the last two lines: of 5 lines, 3 count as shown; of a single line, none does.
    mShown = lines - std::min(lines, newest);
    Next();
}

// An empty line passes unseen, and then the log is asked again.
void UITownTip::Next() {
    const std::vector<std::string>& log = DataManager::Instance()->buildingLogs[Building::TownHall];
    mShown = std::min(mShown, log.size());  // it may have been cleared
    const std::string line = mShown < log.size() ? log[mShown++] : "";
    SetVisible(!line.empty());
    if (!mTip) return;
    // The bar after the code belongs to the comparison; without it, a code 1 would also match a
    // line that starts with 12.
    const auto is = [&line](const auto&... told) { return (line.starts_with(std::string(told.code) + '|') || ...); };
    mTip->SetTint(is(kLog.ClearedArea, kLog.WonMission, kLog.OpenedArea) ? Color::Yellow
                  : is(kLog.Defeated, kLog.RanOutOfFood)                 ? Color::Red
                                                                         : Color::White);
    UpdateLable(mTip, line.empty() ? "" : Helper::LoadLogStr(line));
    mTip->SetPosition(ContentSize().width, mTip->Position().y);
    const float text = mTip->ContentSize().width, way = text + ContentSize().width;
    // With a text of 300 in a width of 600, the way is 900 and takes 10 seconds at a speed of 90.
    // The wait then makes up for a short text, here (800 - 300) / 90, about 5.6 seconds; from 800
    // on there is none.
    mTip->Run(Sequence(MoveBy(way / kSpeed, {-way, 0}), Call([this] { SetVisible(false); }),
                       Wait(std::max(kShortest - text, 0.f) / kSpeed), Call([this] { Next(); })));
}

void UITownMessage::Bind(Binder<UITownMessage>& layout) {
    layout.Member("mMessageBg", &UITownMessage::mMessageBg);
    layout.Member("mTextRoot", &UITownMessage::mTextRoot);
    layout.Press("OnMessage", &UITownMessage::OnMessage);
}

void UITownMessage::OnEntered() {
    if (mMessageBg) mMessageBg->FoldOutside();
    Hear(News::HeroSpoke, [this](const Event&) {
        // A closed list can ignore the news, because opening it loads everything afresh.
        if (IsOpen()) LoadMsg();
    });
}

void UITownMessage::OnMessage(Node*, int) {
    if (!mMessageBg) return;
    mMessageBg->SetVisible(!mMessageBg->Visible());
    LoadMsg();
}

void UITownMessage::HideMsg() {
    if (mMessageBg) mMessageBg->SetVisible(false);
}

void UITownMessage::LoadMsg() {
    const auto& said = DataManager::Instance()->logTown;
    for (int i = 0; i < 10; ++i) {
        auto* line = mTextRoot ? mTextRoot->Child<Label>(i) : nullptr;
        if (static_cast<size_t>(i) >= said.size()) {
            UpdateLable(line, "");
            continue;
        }
        const auto& [time, hero, text] = said[said.size() - 1 - i];
        UpdateLable(line, Format("[%s] %s: %s", Clock::Text(time, "%H:%M:%S"), Helper::HeroName(hero),
                                 wordtextConfigMgr::Instance()[text].text));
        if (!line) continue;
        // Leaves the line's own x free on both sides: a background of 400 and an x of 20 give 360.
        Fit(*line, mMessageBg->ContentSize().width - 2 * line->Position().x);
    }
}
