/*
 * Draws a party's way as a bar with marks and a tip that moves along it. LoadBattle turns the
 * lengths of the marches into shares of the whole and schedules the movement; Show paints one
 * share.
 */
#include "UIBattleProgress.h"

#include <algorithm>
#include <numeric>

void UIBattleProgress::Bind(Binder<UIBattleProgress>& layout) {
    layout.Member("mBegin", &UIBattleProgress::mBegin);
    layout.Member("mBar", &UIBattleProgress::mBar);
    layout.Member("mEnd", &UIBattleProgress::mEnd);
    layout.Member("mTip", &UIBattleProgress::mTip);
}

void UIBattleProgress::LoadBattle(const BattleView::Way& way) {
    constexpr float aWhile = 0.1f;
    for (const Mark& mark : mMarks) mark.node->Remove();
    mMarks.clear();
    const Vec2 from = mBegin->Position(), to = mEnd->Position();
    const float all = std::accumulate(way.marches.begin(), way.marches.end(), 0.0f);
    if (all <= 0) return;
    float passed = 0;
    for (const float march : way.marches) {
        passed += march;
        Sprite* node = Add(Sprite::Create("battle_progress_node.png"), 1);
        node->SetPosition(from + (to - from) * (passed / all));
        mMarks.push_back({node, passed / all});
    }
    // With marches of 10, 20 and 10, one behind and 5 passed, the tip starts at 15 of 40 and halts
    // at 30, where the current march ends.
    const auto behind = way.marches.begin() + std::min(way.behind, static_cast<int>(way.marches.size()));
    const float before = std::accumulate(way.marches.begin(), behind, way.passed);
    const float next = behind == way.marches.end() ? all : before - way.passed + *behind;
    Show(before / all);
    Schedule("LoadBattleUpdate", aWhile, [=, this, at = before](float dt) mutable {
        at = std::min(at + dt, next);
        Show(at / all);
    });
}

void UIBattleProgress::Show(float share) {
    // Sums of floats can fall just short of a mark, so this slack still lights one that is
    // reached. Nothing here darkens a mark again; LoadBattle makes new ones.
    constexpr float nearly = 0.001f;
    for (const auto& [node, at] : mMarks)
        if (at < share + nearly) node->SetPicture("battle_progress_node1.png");
    const float way = (mEnd->Position().x - mBegin->Position().x) * share;
    mBar->SetScaleX(way);
    mTip->SetPosition(mBegin->Position().x + way, mTip->Position().y);
}
