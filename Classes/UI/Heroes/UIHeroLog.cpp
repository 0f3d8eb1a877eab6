/*
 * Fills the log page of the hero chosen in the roster from his counters and picks a picture for
 * each medal by whether his reputation reaches its threshold; with nobody chosen the page stays as
 * it was.
 */
#include "UIHeroLog.h"

#include <numeric>

#include "Fill.h"
#include "Format.h"
#include "Hero.h"

void UIHeroLog::Bind(Binder<UIHeroLog>& layout) {
    layout.Members("mText", &UIHeroLog::mTexts);
    layout.Members("mRp", &UIHeroLog::mMedals);
}

void UIHeroLog::UpdateInfo() {
    constexpr int medals[] = {500, 3000, 9000, 15000, 30000};  // the reputation that earns each
    const Hero* hero = Chosen();
    if (!hero) return;
    const auto& deeds = hero->logCounters;
    for (int i = 0; i < 3; ++i) UpdateLable(mTexts[i], Format("%'d", deeds[i]));
    // Whatever lies between the first three counters and the last one shares a label as a sum.
    UpdateLable(mTexts[3], Format("%'d", std::accumulate(deeds.begin() + 3, deeds.end() - 1, 0)));
    UpdateCoin(mTexts[4], deeds.back());
    for (std::size_t i = 0; i < mMedals.size(); ++i)
        UpdateFrame(mMedals[i], hero->reputation >= medals[i] ? "medal_0.png" : "medal.png");
}
