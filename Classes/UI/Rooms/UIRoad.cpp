/*
 * Keeps the followed hero in place on screen by shifting the whole street against his movement
 * each frame, while four background pieces are laid out anew around him. OnEntered and OnLeaving
 * must stay paired, as one takes back what the other announces.
 */
#include "UIRoad.h"

#include <cmath>

#include "DaytAccelerateHelper.h"
#include "EntityManager.h"
#include "FullScreenFit.h"
#include "News.h"
#include "TownCover.h"
#include "UIBuildBg.h"

namespace {
constexpr float kTile = 560, kMiddle = 640;
}  // namespace

void UIRoad::Bind(Binder<UIRoad>& layout) {
    layout.Member("mRoot", &UIRoad::mRoot);
    layout.Members("mBg", &UIRoad::mBg);
    layout.Member("mContainer", &UIRoad::mContainer);
    layout.Member("mNight", &UIRoad::mNight);
}

void UIRoad::OnLoaded() {
    ShowSeasonOutside();
    mContainer->SetUp(HeroStage::Kind::Road, [](const Hero& hero) { return hero.IsTracing(); });
}

void UIRoad::OnEntered() {
    Helper::EnterBuild(-1);
    Events::Instance().Send(News::TownCovered, 1);
    ScheduleUpdate();
}

void UIRoad::OnLeaving() {
    Helper::ExitBuild(-1);
    Events::Instance().Send(News::TownCovered, 0);
}

void UIRoad::Update(float) {
    mNight->SetVisible(DaytAccelerateHelper::Instance()->IsDark());
    const Node* hero = mContainer->Figure(EntityManager::Instance()->tracingHeroId);
    if (!hero) return;
    const float passed = hero->Position().x - kMiddle;
    mRoot->SetPosition(-passed, 0);
    // Rounding down also holds left of the start. With no offset and the hero at 1200, 560 have
    // passed, so tiles 1 to 4 are laid; the double remainder below turns tile -1 into piece 3.
    const auto first = static_cast<int>(std::floor((passed - static_cast<float>(g_fullScreenFitOffsetX)) / kTile));
    for (int tile = first; tile < first + 4; ++tile)
        mBg[((tile % 4) + 4) % 4]->SetPosition(static_cast<float>(tile) * kTile, 0);
}
