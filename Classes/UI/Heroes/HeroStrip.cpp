/*
 * Keeps a filtered and sorted list of hero ids and shows it as cells, one of which is chosen. List
 * rebuilds mHeroes from the job, the filter and the order; Load, CloseRanks and Show then settle
 * who is chosen, and Choose tells the grid and onChoice. Entering only keeps the cells up to date,
 * so the owner sets shows, givesAway and onChoice first and then calls Load itself.
 */
#include "HeroStrip.h"

#include <algorithm>
#include <utility>

#include "ChoiceButtons.h"
#include "EntityManager.h"
#include "Fill.h"
#include "Format.h"
#include "KeepUp.h"
#include "Roster.h"
#include "formulaConfig.h"

static constexpr int kAllJobs = 5;  // the last button of that menu

void HeroStrip::Bind(Binder<HeroStrip>& layout) {
    layout.Member("mContainer", &HeroStrip::mContainer);
    layout.Member("mSortBk", &HeroStrip::mSortBk);
    layout.Member("mJobBk", &HeroStrip::mJobBk);
    layout.Member("mSortTitle", &HeroStrip::mSortTitle);
    layout.Member("mJobTitle", &HeroStrip::mJobTitle);
    layout.Member("mJobNum", &HeroStrip::mJobNum);
    layout.Member("mNobody", &HeroStrip::mNobody);
    layout.Members("mJobNum", &HeroStrip::mJobNums);
    for (int job = 0; job <= kAllJobs; ++job)
        layout.Press(Format("OnJobClick%d", job), [job](HeroStrip& strip, Node*, int) {
            // The last button stands for job -1, which is everybody. Choosing the same job again
            // doesn't load, so the chosen hero stays.
            if (strip.ChooseJob(job == kAllJobs ? -1 : job)) strip.Load();
        });
    layout.Press("OnJobClick", &HeroStrip::OnJobClick);
    layout.Press("OnSort", &HeroStrip::OnSort);
    layout.Press("OnSort_", &HeroStrip::OnSort_);
}

void HeroStrip::OnLoaded() {
    mSortBk->FoldOutside();
    mJobBk->FoldOutside();
    mContainer->SetCells<UIHeroItem_>("UIHeroItem_.ccbi", [this](UIHeroItem_& cell, int index) {
        // The list holds ids, not pointers, so a hero who has left is looked up in vain instead of
        // being used after his end.
        const int id = mHeroes[index];
        cell.UpdateInfo(EntityManager::Instance()->GetEntityFromID(id), mSort, id == mContainer->Chosen());
    });
    mContainer->SetPress([this](int index) {
        if (mHeroes[index] != mContainer->Chosen()) Choose(mHeroes[index]);
    });
}

std::vector<Hero*> HeroStrip::OfJob(int job) const {
    std::vector<Hero*> heroes = Helper::UpdateJobNum(job, false);
    if (shows) std::erase_if(heroes, [this](const Hero* hero) { return !shows(*hero); });
    return heroes;
}

std::vector<Hero*> HeroStrip::List() {
    std::vector<Hero*> heroes = OfJob(mJob);
    Helper::SortHero(heroes, mSort);
    mHeroes.clear();
    for (const Hero* hero : heroes) mHeroes.push_back(hero->id);
    UpdateLable(mJobNum, Format("%d", mHeroes.size()));
    mContainer->Show(mHeroes);
    // Shown when this job has nobody but another one has; if the strip would be empty for any job,
    // it stays hidden.
    mNobody->SetVisible(heroes.empty() && !OfJob(-1).empty());
    return heroes;
}

void HeroStrip::Load() {
    const std::vector<Hero*> heroes = List();
    const Hero* first = heroes.empty() ? nullptr : givesAway ? Helper::LeastOf(heroes) : heroes.front();
    // In an empty list the search for null ends at once, which gives place 0.
    mContainer->ScrollTo(static_cast<int>(std::ranges::find(heroes, first) - heroes.begin()));
    // An id of 0 stands for nobody; onChoice is called then, too.
    Choose(first ? first->id : 0);
}

void HeroStrip::CloseRanks() {
    // Must come before List, which replaces mHeroes. If the last of five leaves, his place is 4,
    // four remain, and min(4, 3) chooses the new last one; if the one at 2 leaves, whoever moves
    // up to 2 is chosen.
    const auto place = std::ranges::find(mHeroes, mContainer->Chosen()) - mHeroes.begin();
    const std::vector<Hero*> heroes = List();
    if (heroes.empty()) return Choose(0);
    const int next = static_cast<int>(std::min(place, std::ssize(heroes) - 1));
    mContainer->BringIntoView(next);
    Choose(heroes[next]->id);
}

void HeroStrip::Choose(int hero) {
    mContainer->Choose(hero);
    if (onChoice) onChoice();
}

bool HeroStrip::Show(int hero) {
    // He may be hidden by the job chosen now, so it falls back to everybody. The filter still
    // holds: if that keeps him out, the result is false, but job and choice have changed by then.
    if (std::ranges::count(mHeroes, hero) == 0) {
        ChooseJob(-1);
        Load();
    }
    const auto place = std::ranges::find(mHeroes, hero);
    if (place == mHeroes.end()) return false;
    mContainer->ScrollTo(static_cast<int>(place - mHeroes.begin()));
    Choose(hero);
    return true;
}

void HeroStrip::OnEntered() {
    KeepUp(*this, [this] { Refresh(); });
}

void HeroStrip::Refresh() {
    mContainer->Refresh();
}

Hero* HeroStrip::Chosen() const {
    return EntityManager::Instance()->GetEntityFromID(mContainer->Chosen());
}

// ---------------------------------------------------------------- the menus

void HeroStrip::OnSort(Node*, int) {
    mSortBk->SetVisible(!mSortBk->Visible());
    LightUp(mSortBk, [this](int tag) { return tag == mSort; });
}

void HeroStrip::OnSort_(Node* sender, int) {
    const auto* order = dynamic_cast<Button*>(sender);
    if (!order) return;
    mSortTitle->SetTitle(order->Title());
    mSortBk->SetVisible(false);
    // The tag is the order itself, as SortHero and the cells use it. Picking the same one again
    // just closes the menu.
    if (std::exchange(mSort, order->Tag()) != order->Tag()) Load();
}

void HeroStrip::OnJobClick(Node*, int) {
    mJobBk->SetVisible(!mJobBk->Visible());
    LightUp(mJobBk, [this](int tag) { return tag == (mJob == -1 ? kAllJobs : mJob); });
    // Counted anew at each press and through the same filter as the list, so that the numbers
    // match what a choice would show.
    for (int job = 0; job <= kAllJobs; ++job)
        UpdateLable(mJobNums[job], Format("%d", OfJob(job == kAllJobs ? -1 : job).size()));
}

bool HeroStrip::ChooseJob(int job) {
    // Without such a button in the menu the title stays as it was, but the job is changed all the
    // same.
    if (const auto* chosen = mJobBk->Child<Button>(job == -1 ? kAllJobs : job)) mJobTitle->SetTitle(chosen->Title());
    mJobBk->SetVisible(false);
    return std::exchange(mJob, job) != job;
}

// ---------------------------------------------------------------- one of them

void UIHeroItem_::Bind(Binder<UIHeroItem_>& layout) {
    layout.Member("mQuality", &UIHeroItem_::mQuality);
    layout.Member("mHead", &UIHeroItem_::mHead);
    layout.Member("mGuanZhu", &UIHeroItem_::mGuanZhu);
    layout.Member("mCurAttr", &UIHeroItem_::mCurAttr);
    layout.Member("mBtnSelect", &UIHeroItem_::mBtnSelect);
    layout.Members("mEquSt", &UIHeroItem_::mEquState);
    layout.Press("OnClick", &UIHeroItem_::OnClick);
}

void UIHeroItem_::UpdateInfo(const Hero* hero, int sort, bool chosen) {
    // Hidden rather than left with the hero it showed before.
    SetVisible(hero);
    if (!hero) return;
    ShowHero(*hero, {.quality = mQuality, .icon = mHead, .follow = mGuanZhu});
    UpdateAttr(mCurAttr, sort, *hero);
    UpdateFrame(mBtnSelect, chosen ? "cha_border_select.png" : "empty.png");
    for (int slot = 0; slot < static_cast<int>(mEquState.size()); ++slot) {
        const int gear = hero->GetEqu(slot);
        const formulaConfig* recipe = formulaConfigMgr::Instance().Find(gear);
        const int level = recipe ? recipe->lv : 0;
        // For a hero of level 20, a piece of level 10 is white and one of level 20 yellow. A piece
        // without a recipe counts as level 0.
        mEquState[slot]->SetTint(gear == -1 ? Color::Grey : level < hero->level ? Color::White : Color::Yellow);
    }
}
