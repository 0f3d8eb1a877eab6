/*
 * Shows one star of the town with its conditions and price, and lets the player step up to the
 * next. UpdateInfo fills the whole window for a level; OnUpdate calls it for the star of a pressed
 * button, OnStepUp after a step up. The configuration row of a level is the level plus 1 in both.
 */
#include "UITownClass.h"

#include <algorithm>

#include "ChoiceButtons.h"
#include "DataManager.h"
#include "Fill.h"
#include "Format.h"
#include "Messages.h"
#include "UIConfirmDlg.h"
#include "UITextTip.h"
#include "UITriumph.h"

void UITownClassItem0::Bind(Binder<UITownClassItem0>& layout) {
    layout.Member("mTypePic", &UITownClassItem0::mTypePic);
    layout.Member("mText", &UITownClassItem0::mText);
    layout.Member("mNum", &UITownClassItem0::mNum);
}

void UITownClassItem0::UpdateInfo(const Requirement& requirement) {
    SetVisible(requirement.required > 0);
    UpdateFrame(mTypePic, requirement.IsMet() ? "check2.png" : "check1.png");
    UpdateLable(mText, requirement.text);
    UpdateLableWithColor(mNum, Format("%d/%d", requirement.current, requirement.required),
                         requirement.IsMet() ? Color::Green : Color::Red);
}

void UITownClass::Bind(Binder<UITownClass>& layout) {
    layout.Member("mName", &UITownClass::mName);
    layout.Member("mIntro", &UITownClass::mIntro);
    layout.Member("mNeedCoin", &UITownClass::mNeedCoin);
    layout.Member("mStars", &UITownClass::mStars);
    layout.Member("mStepUp", &UITownClass::mStepUp);
    layout.Members("mReq", &UITownClass::mReqs);
    layout.Members("mLock", &UITownClass::mLocks);
    layout.Press("OnStepUp", &UITownClass::OnStepUp);
    layout.Press("OnUpdate", &UITownClass::OnUpdate);
}

void UITownClass::UpdateInfo(int level) {
    // Kept as passed, not clamped, so that -1 still means the next star when the window is filled
    // again after a step up.
    mLevel = level;
    const DataManager& town = *DataManager::Instance();
    const int next = town.GetNexTownClassLevel();
    // With next at 3, a level of -1 gives shown 3 and row 4. If next lies above the highest level,
    // shown stays below it and the button is hidden.
    const int shown = std::clamp(level == -1 ? next : level, 0, town.TownMaxLevel()), row = shown + 1;
    const auto requirements = TownClassHelper::Requirements(row);
    for (size_t i = 0; i < mReqs.size(); ++i)
        if (mReqs[i]) mReqs[i]->UpdateInfo(requirements[i]);
    // With its price also while something is missing, so that one knows what to save for.
    mStepUp->SetVisible(shown == next);
    mStepUp->SetEnabled(TownClassHelper::CheckTownUpdate(row));
    const townclassConfig& stars = townclassConfigMgr::Instance()[row];
    UpdateLable(mName, stars.name);
    UpdateLable(mIntro, stars.desc);
    UpdateNeedCoin(mNeedCoin, stars.upgradeCoins);
    LightUp(mStars, [shown](int tag) { return tag == shown; });
    // Star 1 uses mLocks[0], so the highest level must not exceed the 7 entries of mLocks.
    for (int star = 1; star <= town.TownMaxLevel(); ++star)
        UpdateFrame(mLocks[star - 1], star < next ? "rank_finish.png" : star == next ? "rank_up.png" : "rank_lock.png");
}

// A call with a sender only asks; the step is taken on a call without one. The conditions and
// coins are checked on both, since they may change while the question is open.
void UITownClass::OnStepUp(Node* sender, int) {
    constexpr int question = 3155;
    DataManager& town = *DataManager::Instance();
    const int row = town.GetNexTownClassLevel() + 1;
    const townclassConfig& next = townclassConfigMgr::Instance()[row];
    if (!TownClassHelper::CheckTownUpdate(row)) return;
    if (!town.CanPayCoins(next.upgradeCoins)) return;
    if (sender)
        return UIConfirmDlg::Ask(Helper::TextFromCode(question, next.name, next.desc, Grouped(next.upgradeCoins)), this,
                                 &UITownClass::OnStepUp);
    if (!TownClassHelper::StepUp()) return;
    // The row was looked up before the step, so next still names the star just reached.
    UITriumph::Show(nullptr, town.GetCurTownClassLevel(), next.name, next.desc);
    UpdateInfo(-1);
}

void UITownClass::OnUpdate(Node* sender, int) {
    if (sender && sender->Tag() <= DataManager::Instance()->GetNexTownClassLevel()) UpdateInfo(sender->Tag());
}
