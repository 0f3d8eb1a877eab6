/*
 * Lists the townsmen and hands Load to KeepUp to keep the list current. The view stores ids, and a
 * cell's hero is looked up when it is drawn, so no hero pointer is kept between redraws. The flag
 * mMoods switches the bars of the whole list between fatigue and mood. A tap on a remaining time
 * goes from the cell to HurryUp, whose dialog refreshes the list when it leaves.
 */
#include "UIHeroView.h"

#include "Button.h"
#include "EntityManager.h"
#include "Fill.h"
#include "HeroBars.h"
#include "KeepUp.h"
#include "Messages.h"
#include "UINewTeamTimeFastDlg.h"

void UIHeroView::Bind(Binder<UIHeroView>& layout) {
    layout.Member("mContainer", &UIHeroView::mContainer);
    layout.Member("mHeroCount", &UIHeroView::mHeroCount);
    layout.Member("mNobody", &UIHeroView::mNobody);
    layout.Press("OnShowType", &UIHeroView::OnShowType);
}

void UIHeroView::OnEntered() {
    mContainer->SetCells<UIHeroViewItem>("UIHeroViewItem.ccbi", [this](UIHeroViewItem& cell, int index) {
        const int id = mHeroes[index];
        cell.UpdateInfo(EntityManager::Instance()->GetEntityFromID(id), mMoods, id == mContainer->Chosen());
    });
    // The press brings a position, but the choice is kept as an id, which the cells compare with
    // their own. The mark thus stays with the hero when the order changes.
    mContainer->SetPress([this](int index) { mContainer->Choose(mHeroes[index]); });
    KeepUp(*this, [this] { Load(); });
}

void UIHeroView::Load() {
    std::vector<int> heroes;
    for (const Hero* hero : EntityManager::Instance()->Townsmen()) heroes.push_back(hero->id);
    mHeroes = InPlace(mHeroes, heroes);
    mNobody->SetVisible(mHeroes.empty());
    UpdateHeroCount(mHeroCount);
    mContainer->Show(mHeroes);
}

void UIHeroView::OnShowType(Node* sender, int) {
    constexpr int strength = 185, joy = 186;
    // Switched first, so that the label names what the bars show from now on.
    mMoods = !mMoods;
    UpdateLable(dynamic_cast<Button*>(sender), Helper::BmfFromCode(mMoods ? joy : strength));
    mContainer->Refresh();
}

void UIHeroView::HurryUp(int hero) {
    auto dialog = UINewTeamTimeFastDlg::createNode("UINewTeamTimeFastDlg.ccbi");
    if (!dialog) return;
    dialog->SetLeaveCall([this] {
        // The view may be gone or replaced by the time the dialog leaves, so the list is touched
        // only if this view is still the current one.
        if (Self() == this) mContainer->Refresh();
    });
    Add(std::move(dialog), 0, hero);
}

void UIHeroViewItem::Bind(Binder<UIHeroViewItem>& layout) {
    layout.Member("mSelectedTag", &UIHeroViewItem::mSelectedTag);
    layout.Member("mQuality", &UIHeroViewItem::mQuality);
    layout.Member("mIcon", &UIHeroViewItem::mIcon);
    layout.Member("mFollowTag", &UIHeroViewItem::mFollowTag);
    layout.Member("mBar", &UIHeroViewItem::mBar);
    layout.Member("mStateTime", &UIHeroViewItem::mStateTime);
    layout.Press("OnSelect", &UIHeroViewItem::OnSelect);
    layout.Press("OnStateTime", &UIHeroViewItem::OnStateTime);
}

void UIHeroViewItem::UpdateInfo(const Hero* hero, bool mood, bool chosen) {
    // Without a hero the cell hides and keeps its old content; the next call with one shows it
    // again.
    SetVisible(hero);
    if (!hero) return;
    mHero = hero->id;
    ShowHero(*hero, {.quality = mQuality, .icon = mIcon, .follow = mFollowTag});
    mSelectedTag->SetVisible(chosen);
    if (mood)
        ShowMood(mBar, *hero);
    else
        ShowFatigue(mBar, *hero);
    const int left = UINewTeamTimeFastDlg::SecondsLeft(mHero);
    // The parent is hidden along with the time, so an idle hero shows no empty frame.
    mStateTime->Parent()->SetVisible(left > 0);
    UpdateTime2(mStateTime, left);
}

void UIHeroViewItem::OnStateTime(Node*, int) {
    if (UIHeroView::Self()) UIHeroView::Self()->HurryUp(mHero);
}
