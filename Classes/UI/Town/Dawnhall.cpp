/*
 * Sets up the main scene and decides what the player sees first: the replay of his absence, a
 * chapter of the tutorial, or a word of welcome. A replay takes a step every tenth of a second
 * through mAbsence until it has run out, and then opens the report. Meanwhile bUpdateLock holds
 * back the two ticks that otherwise move heroes and town. News of a return to the open game takes
 * the same way, but without chapter or welcome.
 */
#include "Dawnhall.h"

#include "AbsenceReport.h"
#include "BattleStage.h"
#include "Chapters.h"
#include "DataManager.h"
#include "Director.h"
#include "EntityManager.h"
#include "Life.h"
#include "MainTown.h"
#include "NewGame.h"
#include "News.h"
#include "PaidProducts.h"
#include "Platform.h"
#include "UIGuide.h"
#include "UIProfit4.h"
#include "UITouchEffectLayer.h"
#include "UITown.h"
#include "UserData.h"
#include "dailyConfig.h"

namespace {
constexpr int kTouchEffect = 9999992;                      // z-order and tag, above everything
constexpr int kPage = 999, kReport = 998, kWelcome = 997;  // a z-order and two tags; toasts have the tag 999
constexpr int kStart = -1, kSettling = 2361;

// Looked up by the number that NextChapter gives, so the order must stay as it is.
constexpr const char* kChapters[] = {
    "UIGuideIntroStep1.ccbi",     "UIGuideRecruitStep0.ccbi",  "",
    "UIGuideMissonStep0.ccbi",    "UIGuideInitheroStep0.ccbi", "UIGuideBuildingStep1.ccbi",
    "UIGuideMakeequipStep1.ccbi", "UIGuideTaskStep1.ccbi"};
}  // namespace

void Dawnhall::Open() {
    Director::Instance().Run(createScene());
    Platform::Current().DoEnter(UserData::ArchiveIndex() + 1, DataManager::Instance()->townName);
}

std::unique_ptr<Scene> Dawnhall::createScene() {
    auto scene = std::make_unique<Scene>();
    scene->Add(std::make_unique<Dawnhall>());
    // IsCovered counts on the scene having just these two children. Another one that stays for
    // good would make the town look covered forever, and FollowChapters would open nothing more.
    scene->Add(UITouchEffectLayer::createNode("UITouchEffectLayer.ccbi"), kTouchEffect, kTouchEffect);
    return scene;
}

void Dawnhall::OnEntered() {
    DataManager& town = *DataManager::Instance();
    town.CompleteBuildings();  // the absence knows what there was before
    Add(std::make_unique<PaidProducts>());
    Schedule("EntityMgr", Life::Tick, [](float dt) {
        const Touches::ByItself town;
        if (!bUpdateLock) Life::Live(dt);
    });
    // The capture refers to the DataManager itself, not to the local name, and so stays valid
    // after OnEntered has returned.
    Schedule("DataMgr", 1, [&town](float dt) {
        const Touches::ByItself itself;
        if (!bUpdateLock) town.Update(dt);
    });
    Hear(News::Returned, [this](const Event& event) { Return(event.Number()); });

    Add(MainTown::createNode("MainTown.ccbi"));
    Add(UITown::createNode("UITown.ccbi"));
    // Scheduled before Welcome, because OpenChapter may already take this tick off again when no
    // chapter is left.
    Schedule("chapters", 1, [this](float) { FollowChapters(); });
    Welcome();
    town.UpdateDaily(dailyConfig::LogIn, 1);
}

void Dawnhall::OnLeaving() {
    // The flag is static and outlives the scene. If the player leaves in the middle of a replay,
    // the next town would otherwise stand still.
    bUpdateLock = false;
}

bool Dawnhall::IsCovered() const {
    constexpr int always = 2;  // this and the trail of the finger
    return Parent()->ChildCount() > always || !MainTown::Self() || !MainTown::Self()->Visible();
}

void Dawnhall::FollowChapters() {
    if (!IsCovered()) OpenChapter();
}

// One that was broken off comes again, a few times at most. Nobody plays in a town without heroes until then.
bool Dawnhall::OpenChapter() {
    constexpr int often = 3;
    int chapter = NextChapter();
    // A chapter that keeps coming back is opened with counts 1, 2 and 3; the fourth time it is
    // marked as finished and the next one is taken.
    if (chapter == mChapter && mTimesTold == often) {
        FinishChapter(chapter);
        chapter = NextChapter();
    }
    if (chapter == -1) {
        Unschedule("chapters");
        if (EntityManager::Instance()->GetCount() == 0) InitHero(-1, 2, 5, true);
        return false;
    }
    // A chapter that cannot begin yet is not counted; the tick tries again a second later.
    if (!BeginChapter(chapter)) return false;
    mTimesTold = chapter == mChapter ? mTimesTold + 1 : 1;
    mChapter = chapter;
    return Parent()->Add(UIGuide::createNode(kChapters[chapter]), UIGuide::Above) != nullptr;
}

// What has happened without the player comes first. A chapter of the tutorial waits until he has read it.
void Dawnhall::Welcome() {
    bool told = false;
    DataManager::Instance()->SaveWith([&] {
        const int away = SecondsAway();
        CatchUpWithClock(away);
        // Before the town has settled, no absence is replayed, though the clock has been caught up
        // with.
        told = HasSettled() && DoOfflineAlgo(away, kStart);
    });
    if (told || OpenChapter()) return;
    // The welcome lies at 997, under the loading page at 999, and comes to light when that one
    // goes.
    Parent()->Add(UIProfit5::createNode("UIProfit5.ccbi"), kWelcome, kWelcome);
    if (auto* bar = Parent()->Add(UIProfit4::createNode("UIProfit4.ccbi"), kPage, kReport)) bar->ShowLoading();
}

void Dawnhall::Return(int seconds) {
    DataManager::Instance()->SaveWith([&] {
        CatchUpWithClock(seconds);
        DoOfflineAlgo(seconds, kSettling);
    });
}

bool Dawnhall::DoOfflineAlgo(int seconds, int tipCode) {
    // Asked before Add, which may set the replay going. If one was running already, the new
    // seconds just join it: bar, lock and tick are there and must not be set up twice.
    const bool runs = mAbsence.IsRunning();
    if (!mAbsence.Add(seconds, tipCode == kStart, UIProfit0::Self())) return false;
    if (runs) return true;
    bUpdateLock = true;
    BattleStage::Close();  // nobody can follow a fight that passes in no time
    if (auto* bar = Parent()->Add(UIProfit4::createNode("UIProfit4.ccbi"), kPage, kReport)) {
        bar->ShowRandomTip(999, tipCode);
        bar->UpdateBar(1);
    }
    Schedule("Offline", 0.1f, [this, tipCode](float dt) { Replay(dt, tipCode); });
    return true;
}

void Dawnhall::Replay(float dt, int tipCode) {
    // The step comes before the question, so the last one leads straight to the report. A missing
    // bar does not stop the replay, only its display.
    mAbsence.Step();
    if (mAbsence.IsRunning()) {
        if (!UIProfit4::Self()) return;
        UIProfit4::Self()->ShowRandomTip(dt, tipCode);
        UIProfit4::Self()->UpdateBar(mAbsence.Left());
        return;
    }
    Unschedule("Offline");
    // Unlocked before the report opens, so the town lives on behind it.
    bUpdateLock = false;
    BattleStage::Follow();
    if (UIProfit4::Self()) UIProfit4::Self()->Remove();
    UIProfit0* report = UIProfit0::Self();
    // A report that is still unread is filled again instead of getting a second one on top.
    if (!report) report = Parent()->Add(UIProfit0::createNode("UIProfit0.ccbi"), kPage, kReport);
    if (report) report->UpdateInfo(mAbsence);
}
