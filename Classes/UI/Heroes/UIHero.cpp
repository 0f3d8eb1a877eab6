#include "UIHero.h"

#include <algorithm>

#include "ChoiceButtons.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "Fill.h"
#include "Format.h"
#include "Messages.h"
#include "OpenScreen.h"
#include "Roster.h"
#include "TownCover.h"
#include "UIConfirmDlg.h"
#include "UIHeroAttr.h"
#include "formulaConfig.h"

namespace {

struct Tab {
    const char *handler, *layout;  // without a layout: the sheet itself
    int part = 0;                  // the page's Data
    bool covers = false;           // the whole roster
};
// By the number of their buttons, mBtn0 to mBtn7.
constexpr Tab kTabs[] = {{"OnAttr", nullptr},
                         {"OnBag", "UIHeroBag.ccbi"},
                         {"OnSkill", "UIHeroSkill.ccbi"},
                         {"OnUpdate", "UIHeroLog.ccbi"},
                         {"OnEquUpdate", "UIEquTrade.ccbi", 0, true},
                         {"OnExpUpdate", "UIHeroAddExpDlg.ccbi"},
                         {"OnSpSkill", "UIHeroSkill.ccbi", 1},
                         {"OnLover", "UIHeroLover.ccbi"}};
constexpr int kSheet = 0, kPage = 1;  // a tab, and the tag of its page
constexpr int kAllJobs = 5;

void UpdateControlButtonTitle(const Node* from, Button* to) {
    if (const auto* chosen = dynamic_cast<const Button*>(from); chosen && to) to->SetTitle(chosen->Title());
}

}  // namespace

Hero* RosterPanel::Chosen() {
    return UIHero::Self() ? UIHero::Self()->Chosen() : nullptr;
}

void UIHero::Bind(Binder<UIHero>& layout) {
    layout.Member("mContainer", &UIHero::mContainer);
    layout.Member("mPanels", &UIHero::mPanels);
    layout.Member("mSheet", &UIHero::mSheet);
    layout.Member("mNobody", &UIHero::mNobody);
    layout.Member("mSortBk", &UIHero::mSortBk);
    layout.Member("mJobBk", &UIHero::mJobBk);
    layout.Member("mSortTitle", &UIHero::mSortTitle);
    layout.Member("mJobTitle", &UIHero::mJobTitle);
    layout.Member("mJobNum", &UIHero::mJobNum);
    layout.Members("mJobNum", &UIHero::mJobNums);
    layout.Members("mBtn", &UIHero::mBtns);
    for (int tab = 0; tab < static_cast<int>(std::size(kTabs)); ++tab)
        layout.Press(kTabs[tab].handler, [tab](UIHero& roster, Node*, int) { roster.Open(tab); });
    for (int job = 0; job <= kAllJobs; ++job)
        layout.Press(Format("OnJobClick%d", job), [job](UIHero& roster, Node* sender, int) {
            roster.ChooseJob(job == kAllJobs ? -1 : job, sender);
        });
    layout.Press("OnJobClick", &UIHero::OnJobClick);
    layout.Press("OnSort", &UIHero::OnSort);
    layout.Press("OnSort_", &UIHero::OnSort_);
    layout.Press("OnRecruit", &UIHero::OnRecruit);
}

void UIHero::OnEntered() {
    mBuilding = Helper::g_build;
    Helper::CoverTown(true);
    CloseOnTap([this] { FoldMenus(); });
    FoldMenus();
    mContainer->SetCells<UIHeroItem_>("UIHeroItem_.ccbi", [this](UIHeroItem_& cell, int index) {
        const int id = mHeroes[index];
        cell.UpdateInfo(EntityManager::Instance()->GetEntityFromID(id), mSort, id == mContainer->Chosen());
    });
    mContainer->SetPress([this](int index) { ShowAttrInfo(mHeroes[index]); });
    UpdateHeroList();
}

void UIHero::OnLeaving() {
    if (mBuilding == -1) Helper::CoverTown(false);
    DataManager::Instance()->Save(true);
}

Hero* UIHero::Chosen() const {
    return EntityManager::Instance()->GetEntityFromID(mContainer->Chosen());
}

void UIHero::UpdateHeroList() {
    std::vector<Hero*> heroes = Helper::UpdateJobNum(mJob, false);
    Helper::SortHero(heroes, mSort);
    mHeroes.clear();
    for (const Hero* hero : heroes) mHeroes.push_back(hero->id);
    UpdateLable(mJobNum, Format("%d", mHeroes.size()));
    mNobody->SetVisible(mHeroes.empty());
    mPanels->SetVisible(!mHeroes.empty());
    mBtns[kSheet]->Parent()->SetVisible(!mHeroes.empty());
    mContainer->Show(mHeroes.size());
    mContainer->ScrollTo(0);
    Open(kSheet);
    ShowAttrInfo(mHeroes.empty() ? 0 : mHeroes.front());
}

void UIHero::ShowAttrInfo(int hero) {
    mContainer->Choose(hero);
    UpdateHero();
}

void UIHero::UpdateHero() {
    mContainer->Refresh();
    for (Node* child : mPanels->Children())
        if (auto* panel = dynamic_cast<RosterPanel*>(child)) panel->UpdateInfo();
}

void UIHero::DoSelect(const Hero* hero, Page page) {
    constexpr int tabs[] = {kSheet, 2, 4, 1};
    if (!hero) return;
    if (std::ranges::count(mHeroes, hero->id) == 0) ChooseJob(-1, nullptr);
    const auto place = std::ranges::find(mHeroes, hero->id);
    if (place == mHeroes.end()) return;
    mContainer->ScrollTo(static_cast<int>(place - mHeroes.begin()));
    ShowAttrInfo(hero->id);
    Open(tabs[page]);
}

void UIHero::Open(int tab) {
    const auto& [handler, layout, part, covers] = kTabs[tab];
    if (covers) {
        Open(kSheet);
        OpenScreen(layout, NoTag, this);
        return;
    }
    mPanels->RemoveChild(kPage);
    mSheet->ShowAttrUI(!layout);
    if (layout) {
        auto page = ReadLayout(layout);
        page->SetData(part);
        mPanels->Add(std::move(page), 0, kPage);
    }
    for (int i = 0; i < static_cast<int>(mBtns.size()); ++i) mBtns[i]->SetHighlighted(i == tab);
}

void UIHero::OnDel(Node* sender, int) {
    constexpr int question = 2143;
    Hero* hero = Chosen();
    if (!hero) return;
    if (sender)
        return UIConfirmDlg::Ask(Format(Helper::TextFromCode(question), hero->GetName(false)), this, &UIHero::OnDel);
    Helper::Dismiss(*hero);
    UpdateHeroList();
}

void UIHero::OnRecruit(Node*, int) {
    OpenScreen("UIHeroRecruit.ccbi", NoTag, this);
}

// ---------------------------------------------------------------- whom the strip shows, and in which order

void UIHero::FoldMenus() {
    mSortBk->SetVisible(false);
    mJobBk->SetVisible(false);
}

void UIHero::OnSort(Node*, int) {
    const bool open = !mSortBk->Visible();
    FoldMenus();
    mSortBk->SetVisible(open);
    LightUp(mSortBk, [this](int tag) { return tag == mSort; });
}

void UIHero::OnSort_(Node* sender, int) {
    if (!sender) return;
    mSort = sender->Tag();
    UpdateControlButtonTitle(sender, mSortTitle);
    FoldMenus();
    UpdateHeroList();
}

void UIHero::OnJobClick(Node*, int) {
    const bool open = !mJobBk->Visible();
    FoldMenus();
    mJobBk->SetVisible(open);
    LightUp(mJobBk, [this](int tag) { return tag == (mJob == -1 ? kAllJobs : mJob); });
    for (int job = 0; job <= kAllJobs; ++job)
        UpdateLable(mJobNums[job], Format("%d", Helper::UpdateJobNum(job == kAllJobs ? -1 : job, false).size()));
}

void UIHero::ChooseJob(int job, const Node* sender) {
    mJob = job;
    UpdateControlButtonTitle(sender ? sender : mJobNums[kAllJobs]->Parent(), mJobTitle);
    FoldMenus();
    UpdateHeroList();
}

// ---------------------------------------------------------------- a hero of the strip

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
    SetVisible(hero);
    if (!hero) return;
    ShowHero(*hero, {.quality = mQuality, .icon = mHead, .follow = mGuanZhu});
    UpdateAttr(mCurAttr, sort, *hero);
    UpdateFrame(mBtnSelect, chosen ? "cha_border_select.png" : "empty.png");
    for (int slot = 0; slot < static_cast<int>(mEquState.size()); ++slot) {
        const int gear = hero->GetEqu(slot);
        const formulaConfig* recipe = formulaConfigMgr::Instance().Find(gear);
        const int level = recipe ? recipe->lv : 0;
        mEquState[slot]->SetTint(gear == -1 ? Color::Grey : level < hero->level ? Color::White : Color::Yellow);
    }
}
