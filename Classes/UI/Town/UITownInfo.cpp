/*
 * Fills two windows: one tells what the player's cards add and how long they last, the other sums
 * up the townsmen and sets their tax. Both hand their filling method to KeepUp on entering, so
 * what they show is read anew from the game's data and not stored in the window. The tax is apart
 * from this: ShowTax runs on entering and after each move of the slider, which writes the rate
 * straight into DataManager.
 */
#include "UITownInfo.h"

#include <algorithm>

#include "Clock.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "Fill.h"
#include "Format.h"
#include "KeepUp.h"
#include "Messages.h"
#include "PopUp.h"
#include "Roster.h"
#include "TownNews.h"
#include "UserData.h"

void UITownInfo::Bind(Binder<UITownInfo>& layout) {
    layout.Member("mBg", &UITownInfo::mBg);
    layout.Member("mText4", &UITownInfo::mText4);
    layout.Member("mText5", &UITownInfo::mText5);
}

void UITownInfo::ShowInfo() {
    ShowPopUp(nullptr, createNode("UITownInfo.ccbi"));
}

void UITownInfo::OnLoaded() {
    CloseOutside(mBg);
}

void UITownInfo::OnEntered() {
    KeepUp(*this, [this] { ShowCards(); });
}

void UITownInfo::ShowCards() {
    constexpr int forever = 3896;
    const bool timed = DataManager::HasTimedCard();
    // A stored -1 means that there is no lasting card. Either kind of card is enough to show the
    // two labels.
    const bool owns = timed || UserData::GetIntValue(SlotKey::LastingCard, -1) != -1;
    UpdateFrame(mBg, owns ? "cz_ts_2.png" : "cz_ts.png");
    for (Label* label : {mText4, mText5})
        if (label) label->SetVisible(owns);
    // The factor includes the normal yield, so 1.5 becomes 150 and is shown as 50%.
    UpdateLable(mText4, Format("%d%%", static_cast<int>(DataManager::CardFactor() * 100) - 100));
    // A timed card goes first: somebody who has both kinds sees the time left, not the text for
    // the lasting one.
    if (timed)
        UpdateTime(mText5, static_cast<int>(UserData::GetLongValue(SlotKey::TimedCard, -1) - Clock::Seconds()));
    else
        UpdateLable(mText5, Helper::TextFromCode(forever));
}

void UITownInfo2::Bind(Binder<UITownInfo2>& layout) {
    layout.Member("mBg", &UITownInfo2::mBg);
    layout.Member("mSexNum0", &UITownInfo2::mSexNum0);
    layout.Member("mSexNum1", &UITownInfo2::mSexNum1);
    layout.Member("mAge", &UITownInfo2::mAge);
    layout.Member("mLevel", &UITownInfo2::mLevel);
    layout.Member("mFatigue", &UITownInfo2::mFatigue);
    layout.Member("mMood", &UITownInfo2::mMood);
    layout.Member("mTex", &UITownInfo2::mTex);
    layout.Member("mTaxTip", &UITownInfo2::mTaxTip);
    layout.Members("mTarget", &UITownInfo2::mTargets);
    layout.Members("mStar", &UITownInfo2::mStars);
    layout.Member("mBar", &UITownInfo2::mBar);
    layout.Press("valueChanged1", &UITownInfo2::valueChanged1);
    layout.Press("OnClose", [](UITownInfo2& people, Node*, int) { people.Remove(); });
}

void UITownInfo2::OnEntered() {
    constexpr int whatItIs = 3486;  // no share of the monthly taxes
    if (UITownMessage::Self()) UITownMessage::Self()->HideMsg();
    UpdateLable(mTaxTip, Helper::TextFromCode(whatItIs));
    // The slider takes the stored rate before ShowTax, so that handle and label agree from the
    // start.
    if (mBar) mBar->SetValue(static_cast<float>(DataManager::Instance()->taxRate));
    ShowTax();
    KeepUp(*this, [this] { ShowPeople(); });
}

void UITownInfo2::ShowPeople() {
    const std::vector<Hero*> heroes = EntityManager::Instance()->Townsmen();
    const int men = static_cast<int>(std::ranges::count(heroes, 0, &Hero::gender));
    const auto tell = [](Label* label, Helper::Message<int> message, int value, bool marked = false,
                         Color color = Color::Red) {
        UpdateLableWithColor(label, Helper::TextFromCode(message, value), marked ? color : Color::White);
    };
    // Sums in 64 bits and drops the fraction: levels 10 and 11 give 10. An empty town gives 0
    // instead of a division by zero.
    const auto average = [&](int Hero::*member) {
        std::int64_t sum = 0;
        for (const Hero* hero : heroes) sum += hero->*member;
        // The size is made signed first; an unsigned divisor could turn a negative sum into a huge
        // number.
        return heroes.empty() ? 0 : static_cast<int>(sum / static_cast<std::int64_t>(heroes.size()));
    };
    // Mood points are averaged first and only the result is turned into a percentage, so the limit
    // of 49 below applies to percent, not to points.
    const int level = average(&Hero::level), age = average(&Hero::age), fatigue = average(&Hero::fatigue),
              mood = Hero::MoodPercent(average(&Hero::moodPoint));
    constexpr Helper::Message<int> classes[] = {2276, 2277, 2278, 2279, 2280};
    tell(mSexNum0, 2270, men);
    tell(mSexNum1, 2271, static_cast<int>(heroes.size()) - men);
    tell(mLevel, 2272, level, level >= 51, Color::Yellow);
    tell(mAge, 2273, age, age >= 61);
    tell(mFatigue, 2274, fatigue, fatigue <= 23);
    tell(mMood, 2275, mood, mood <= 49);
    for (int job = 0; job < 5; ++job)
        tell(mTargets[job], classes[job], static_cast<int>(Helper::UpdateJobNum(job, false).size()));
    // Stops at 7, the size of mStars. Stars not yet reached keep the picture that they have.
    for (int star = 0; star < DataManager::Instance()->townClassLevel && star < 7; ++star)
        UpdateFrame(mStars[star], "star_3.png");
}

void UITownInfo2::ShowTax() {
    constexpr int message = 2281, bearable = 50;
    const int rate = DataManager::Instance()->taxRate;
    // A rate of 50 is still white; 51 is the first in red.
    UpdateLableWithColor(mTex, Helper::TextFromCode(message, rate), rate > bearable ? Color::Red : Color::White);
}

void UITownInfo2::valueChanged1(Node*, int) {
    // The new rate counts at once, without a confirmation. Fractions are cut off, so 37.9 becomes
    // 37.
    if (mBar) DataManager::Instance()->taxRate = static_cast<int>(mBar->Value());
    ShowTax();
}
