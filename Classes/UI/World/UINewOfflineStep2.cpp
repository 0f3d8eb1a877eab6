/*
 * Shows the report of one expedition: the land, a title picture that depends on whether the team
 * kept together, the heroes and the finds. Show keeps its own copy of the finds, because the
 * grid's cells read them from this screen by index. Taps do nothing until the layout calls
 * OnFinish.
 */
#include "UINewOfflineStep2.h"

#include <algorithm>

#include "EntityManager.h"
#include "Fill.h"
#include "Format.h"
#include "MyArmature.h"
#include "UINewOfflineStep1.h"
#include "UITracing.h"
#include "expeditionConfig.h"

void UINewOfflineStep2::Bind(Binder<UINewOfflineStep2>& layout) {
    layout.Member("mTitleTag", &UINewOfflineStep2::mTitleTag);
    layout.Member("mName", &UINewOfflineStep2::mName);
    layout.Members("mHeroNode", &UINewOfflineStep2::mHeroNode);
    layout.Member("mContainer", &UINewOfflineStep2::mContainer);
    layout.Call("OnFinish", &UINewOfflineStep2::OnFinish);
}

void UINewOfflineStep2::OnLoaded() {
    CloseOnTap([this] {
        if (mFinished) Remove();
    });
    mContainer->SetCells<UINewOfflineStep1Item>(
        "UINewOfflineStep1Item.ccbi", [this](UINewOfflineStep1Item& cell, int index) { cell.ShowItem(mFinds[index]); });
}

void UINewOfflineStep2::OnEntered() {
    Helper::AutoClose(*this);
}

void UINewOfflineStep2::Show(const ExpeditionReport& report) {
    UpdateFrame(mTitleTag, report.together ? "fuben_v02.png" : "fuben_v01.png");
    UpdateLable(mName, expeditionConfigMgr::Instance()[report.expedition].name);
    // The shorter of the two sets the limit: three heroes leave two nodes without an item, and a
    // sixth hero would not be shown.
    for (size_t i = 0; i < std::min(report.heroes.size(), mHeroNode.size()); ++i)
        mHeroNode[i]->Add(UINewOfflineStep2Item::createNode("UINewOfflineStep2Item.ccbi"))->ShowHero(report.heroes[i]);
    mFinds = report.finds;
    mContainer->Show(mFinds.size());
}

void UINewOfflineStep2Item::Bind(Binder<UINewOfflineStep2Item>& layout) {
    layout.Member("mSpine", &UINewOfflineStep2Item::mSpine);
    layout.Member("mStar", &UINewOfflineStep2Item::mStar);
    layout.Member("mLevel", &UINewOfflineStep2Item::mLevel);
}

// An id without a hero hides the whole item instead of leaving it half filled.
void UINewOfflineStep2Item::ShowHero(int id) {
    const Hero* hero = EntityManager::Instance()->GetEntityFromID(id);
    SetVisible(hero != nullptr);
    if (!hero) return;
    MyArmature::create(hero, mSpine, 0, id, {}, hero->GetAniFileName(), 0.26f, "stand", true);
    // The picture's number is one below the quality: quality 3 takes sx_chenghao2_.png.
    UpdateFrame(mStar, Format("sx_chenghao%d_.png", hero->quality - 1));
    UpdateLable(mLevel, Format("Lv.%d", hero->level));
}
