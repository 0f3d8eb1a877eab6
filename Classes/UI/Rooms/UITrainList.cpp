/*
 * Lists the courses of one training hall with the hero who takes each. OnEntered collects the
 * courses once; LoadItems then matches heroes to them and redraws only when somebody has started
 * or stopped. Between redraws each row runs its own countdown, price and bar.
 */
#include "UITrainList.h"

#include <algorithm>

#include "Countdown.h"
#include "EntityManager.h"
#include "Fill.h"
#include "Format.h"
#include "KeepUp.h"
#include "Maths.h"
#include "Messages.h"
#include "Roster.h"
#include "TownState.h"
#include "UITextTip.h"
#include "trainConfig.h"

void UITrainList::Bind(Binder<UITrainList>& layout) {
    layout.Member("mContainer", &UITrainList::mContainer);
    layout.Member("mNum", &UITrainList::mNum);
}

void UITrainList::OnEntered() {
    // Keeps pointers into the config table, not copies. The order found here is the order of the
    // rows, and mTrainees follows it index by index.
    for (const trainConfig& course : trainConfigMgr::Instance())
        if (course.hallBuildingId == Data()) mCourses.push_back(&course);
    mContainer->SetCells<UITrainListItem>("UITrainListItem.ccbi", [this](UITrainListItem& row, int index) {
        row.UpdateInfo(*mCourses[index], mTrainees[index]);
    });
    // Comes after the courses and cells are set up, as LoadItems needs both.
    KeepUp(*this, [this] { LoadItems(); });
}

void UITrainList::OnLeaving() {
    SaveTown();
}

void UITrainList::LoadItems() {
    const std::vector<Hero*> heroes = Helper::FilterTrainHerosByBuild(Data());
    std::vector<int> trainees;
    for (const trainConfig* course : mCourses) {
        // A course that nobody takes gets -1, so both lists stay equally long. If hero 12 takes
        // the second of three courses, the result is -1, 12, -1.
        const auto trainee = std::ranges::find(heroes, course->attributeCode, &Hero::trainId);
        trainees.push_back(trainee == heroes.end() ? -1 : (*trainee)->id);
    }
    // Remaining time isn't compared, since the rows count it down themselves.
    if (trainees == mTrainees) return;
    mTrainees = trainees;
    UpdateLable(mNum, Format("%d/%d", heroes.size(), mCourses.size()));
    mContainer->Show(mTrainees);
}

void UITrainListItem::Bind(Binder<UITrainListItem>& layout) {
    layout.Member("mQulity", &UITrainListItem::mQulity);
    layout.Member("mIcon", &UITrainListItem::mIcon);
    layout.Member("mLv", &UITrainListItem::mLv);
    layout.Member("mName", &UITrainListItem::mName);
    layout.Member("mEffectStr1", &UITrainListItem::mEffectStr1);
    layout.Member("mTime", &UITrainListItem::mTime);
    layout.Member("mTimeBar", &UITrainListItem::mTimeBar);
    layout.Member("mNeedCoin", &UITrainListItem::mNeedCoin);
    layout.Member("mTaken", &UITrainListItem::mTaken);
    layout.Member("mFree", &UITrainListItem::mFree);
    layout.Press("OnBoost", &UITrainListItem::OnBoost);
}

void UITrainListItem::UpdateInfo(const trainConfig& course, int trainee) {
    mTrainee = trainee;
    UpdateLable(mName, course.name);
    UpdateLable(mEffectStr1, course.effect);
    const Hero* hero = EntityManager::Instance()->GetEntityFromID(trainee);
    mTaken->SetVisible(hero);
    mFree->SetVisible(!hero);
    if (hero) ShowHero(*hero, {.quality = mQulity, .icon = mIcon, .level = mLv});
    // Captures the id and looks the hero up each time, because a kept pointer could outlive him.
    // If he is gone, the time left is 0.
    const auto left = [trainee] {
        const Hero* hero = EntityManager::Instance()->GetEntityFromID(trainee);
        return hero ? Cut(hero->trainTime) : 0;
    };
    CountDown(mTime, left);
    CountDownPrice(mNeedCoin, left);
    // With 150 of 600 seconds left the bar stands at 0.75. The clamp holds it at 0 if more time is
    // left than the course lasts.
    const auto progress = [this, left, whole = static_cast<float>(course.trainSeconds)] {
        UpdateBar(mTimeBar, std::clamp(1 - static_cast<float>(left()) / whole, 0.0f, 1.0f));
    };
    // Drawn once right away, as the schedule below would leave the old bar standing for its first
    // second.
    progress();
    Schedule("progress", 1, [progress](float) { progress(); });
}

void UITrainListItem::OnBoost(Node*, int) {
    Hero* hero = EntityManager::Instance()->GetEntityFromID(mTrainee);
    // The training may have ended since the row was drawn, and then there is nothing left to
    // finish.
    if (!hero || hero->trainTime <= 0) return;
    if (!hero->FinishTrain()) return;
    if (UITrainList::Self()) UITrainList::Self()->LoadItems();
}
