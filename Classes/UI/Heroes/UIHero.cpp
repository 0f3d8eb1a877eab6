/*
 * Runs the roster screen: the strip chooses a hero, the table of tabs decides which page lies
 * beside his figure, and UpdateHero tells the panels to follow. Opening a tab takes away the page
 * tagged kPage and reads a new one, while the sheet stays and is only shown, hidden or reduced.
 * Pages reach the hero through RosterPanel::Chosen, and after changing him they call UpdateHero so
 * that strip and panels agree again.
 */
#include "UIHero.h"

#include "ChoiceButtons.h"
#include "EntityManager.h"
#include "Hero.h"
#include "Messages.h"
#include "OpenScreen.h"
#include "Roster.h"
#include "TownCover.h"
#include "TownState.h"
#include "UIConfirmDlg.h"
#include "UIHeroAttr.h"
#include "UITextTip.h"

namespace {

struct Tab {
    const char *handler, *layout;  // without a layout: the sheet itself
    int part = 0;                  // the page's Data
    bool covers = false;           // his figure, too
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

}  // namespace

// Pages ask the roster each time instead of keeping a pointer, so they must expect null when no
// roster is open or nobody is chosen.
Hero* RosterPanel::Chosen() {
    return UIHero::Self() ? UIHero::Self()->Chosen() : nullptr;
}

void UIHero::Bind(Binder<UIHero>& layout) {
    layout.Member("mStrip", &UIHero::mStrip);
    layout.Member("mPanels", &UIHero::mPanels);
    layout.Member("mSheet", &UIHero::mSheet);
    layout.Member("mNobody", &UIHero::mNobody);
    layout.Members("mBtn", &UIHero::mBtns);
    // Each handler holds its own copy of the index, which must match the button's number because
    // Open lights mBtns by it.
    for (int tab = 0; tab < static_cast<int>(std::size(kTabs)); ++tab)
        layout.Press(kTabs[tab].handler, [tab](UIHero& roster, Node* sender, int) {
            if (!IsLit(sender)) roster.Open(tab);
        });
    layout.Press("OnRecruit", &UIHero::OnRecruit);
}

void UIHero::OnEntered() {
    mBuilding = Helper::g_build;
    Helper::CoverTown(true);
    // Set before the list is loaded, so that a choice made during loading would already reach the
    // panels.
    mStrip->onChoice = [this] { UpdateHero(); };
    UpdateHeroList();
}

void UIHero::OnLeaving() {
    // The value of g_build at entry decides, not the present one: the cover is lifted only if it
    // was -1 then.
    if (mBuilding == -1) Helper::CoverTown(false);
    SaveTown();
}

void UIHero::UpdateHeroList() {
    Open(kSheet);
    mStrip->Load();
}

void UIHero::UpdateHero() {
    const bool nobody = mStrip->IsEmpty();
    // The notice asks the town and the panels ask the strip, so an empty strip in a town with
    // people hides the panels without showing the notice.
    mNobody->SetVisible(EntityManager::Instance()->Townsmen().empty());
    mPanels->SetVisible(!nobody);
    mBtns[kSheet]->Parent()->SetVisible(!nobody);
    mStrip->Refresh();
    // Children of other types are passed over.
    for (Node* child : mPanels->Children())
        if (auto* panel = dynamic_cast<RosterPanel*>(child)) panel->UpdateInfo();
}

void UIHero::DoSelect(const Hero* hero, Page page) {
    // Indexed by Page and must keep its order: Gifts is 2, which gives tab 4, the page of
    // UIEquTrade.ccbi.
    constexpr int tabs[] = {kSheet, 2, 4, 1};
    if (!hero || !mStrip->Show(hero->id)) return;
    Open(tabs[page]);
}

void UIHero::Open(int tab) {
    const auto& [handler, layout, part, covers] = kTabs[tab];
    mPanels->RemoveChild(kPage);
    mSheet->SetVisible(!covers);
    mSheet->ShowAttrUI(!layout);
    if (layout) {
        auto page = ReadLayout(layout);
        // Data goes in before the page is added, so it is there when the page enters. Tabs 2 and 6
        // share one layout and differ only in this number, 0 or 1.
        page->SetData(part);
        mPanels->Add(std::move(page), 0, kPage);
    }
    for (int i = 0; i < static_cast<int>(mBtns.size()); ++i) mBtns[i]->SetHighlighted(i == tab);
}

void UIHero::OnDel(Node* sender, int) {
    constexpr int question = 2143;
    Hero* hero = Chosen();
    if (!hero) return;
    // Checked on both passes, before the question and again before the dismissal, as things may
    // change while the dialog is open.
    if (const std::string why = Helper::WhyHeStays(*hero); !why.empty()) return UITextTip::Say(why);
    // A call with a sender only asks; one without a sender goes on and dismisses him.
    if (sender) return UIConfirmDlg::Ask(Helper::TextFromCode(question, hero->GetName(false)), this, &UIHero::OnDel);
    Helper::Dismiss(*hero);
    Open(kSheet);
    mStrip->CloseRanks();
}

void UIHero::OnRecruit(Node*, int) {
    OpenScreen("UIHeroRecruit.ccbi", NoTag, this);
}
