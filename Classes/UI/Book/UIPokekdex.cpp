/*
 * Shows the collection book as a frame of tabs around one page at a time. Pressing a tab leads to
 * ShowPage, which lights its button and replaces the page; UpdateCount fills the totals, and other
 * screens may call it when these change.
 */
#include "UIPokekdex.h"

#include "ChoiceButtons.h"
#include "CollectionBook.h"
#include "Fill.h"
#include "Format.h"
#include "News.h"
#include "TownCover.h"
#include "TownState.h"
#include "UIPokekdexPage3_2.h"
#include "buildingConfig.h"
#include "spheroConfig.h"

namespace {
// Indexed by tab. The stories are not listed, because their page needs LoadItems before it is
// added.
constexpr const char* kPages[] = {"UIPokekdexPage0.ccbi", "UIPokekdexPage1.ccbi", "UIPokekdexPage2.ccbi"};
constexpr int kStories = 3;
}  // namespace

void UIPokekdex::Bind(Binder<UIPokekdex>& layout) {
    layout.Member("mPageContainer", &UIPokekdex::mPageContainer);
    layout.Members("mBtn", &UIPokekdex::mBtns);
    layout.Members("mCount", &UIPokekdex::mCounts);
    for (int tab = 0; tab < 4; ++tab)
        layout.Press(Format("OnBtn%d", tab), [tab](UIPokekdex& book, Node* sender, int) {
            // Pressing the lit tab again would only rebuild its page and lose what was chosen
            // there.
            if (!IsLit(sender)) book.ShowPage(tab);
        });
}

void UIPokekdex::OnEntered() {
    // Remembered until OnLeaving, which uncovers the town only if this was -1 on entering;
    // otherwise the cover stays.
    mBuilding = Helper::g_build;
    Helper::CoverTown(true);
    Events::Instance().Send(News::TownCovered, 1);
    // Tags 1 to 3 open that tab, all other values the first.
    ShowPage(Tag() >= 1 && Tag() <= kStories ? Tag() : 0);
    UpdateCount();
}

void UIPokekdex::OnLeaving() {
    if (mBuilding == -1) Helper::CoverTown(false);
    Events::Instance().Send(News::TownCovered, 0);
}

void UIPokekdex::ShowPage(int tab) {
    for (int i = 0; i < 4; ++i)
        if (mBtns[i]) mBtns[i]->SetHighlighted(i == tab);
    if (!mPageContainer) return;
    mPageContainer->RemoveAllChildren();
    if (tab != kStories) {
        mPageContainer->Add(ReadLayout(kPages[tab]));
    } else if (auto stories = UIPokekdexPage3_2::createNode("UIPokekdexPage3_2.ccbi")) {
        stories->LoadItems(Building::Inn, false);
        mPageContainer->Add(std::move(stories));
    }
}

void UIPokekdex::OnlyShowBtn(int tab) {
    for (int i = 0; i < 4; ++i)
        if (mBtns[i]) mBtns[i]->SetVisible(i == tab);
}

void UIPokekdex::UpdateCount() {
    const auto show = [](Label* label, int has, std::size_t all) {
        UpdateLable(label, Format("%d/%d", has, static_cast<int>(all)));
    };
    show(mCounts[0], Helper::SpecialHeroesInTown(), spheroConfigMgr::Instance().size());
    show(mCounts[1], static_cast<int>(OpenTown().formula.size()), Helper::BookRecipes().size());
    show(mCounts[2], Helper::MonstersMet(), Helper::BookMonsters().size());
}
