/*
 * Shows a keeper's level in two forms, a short one with a bar and a longer one with his bonus,
 * experience and next story. Both read the town's state afresh at each update and keep no copy.
 * They share one way of staying current: draw on entry, then draw again when the news carries
 * their own tag.
 */
#include "UINpcNameLv.h"

#include "CollectionBook.h"
#include "DataHelper.h"
#include "Fill.h"
#include "Format.h"
#include "Messages.h"
#include "News.h"
#include "OpenScreen.h"
#include "TownState.h"
#include "UIPokekdexPage3_2.h"
#include "npcinfoConfig.h"

namespace {
// Returns a copy, so a keeper without an entry gets a default record and the map stays as it was.
TownState::npcLvInfo LevelOf(int npc) {
    const auto& levels = OpenTown().npcLevels;
    const auto found = levels.find(npc);
    return found == levels.end() ? TownState::npcLvInfo{} : found->second;
}

// Works for a panel with public UpdateInfo, Hear and Tag.
template <class Panel>
void Follow(Panel& panel) {
    panel.UpdateInfo();
    panel.Hear(News::KeeperLearned, [&panel](const Event& event) {
        if (event.Number() == panel.Tag()) panel.UpdateInfo();
    });
}
}  // namespace

void UINpcNameLv::Bind(Binder<UINpcNameLv>& layout) {
    layout.Member("mName", &UINpcNameLv::mName);
    layout.Member("mLv", &UINpcNameLv::mLv);
    layout.Member("mExp", &UINpcNameLv::mExp);
}

void UINpcNameLv::OnEntered() {
    Follow(*this);
}

void UINpcNameLv::UpdateInfo() {
    const auto level = LevelOf(Tag());
    UpdateLable(mName, npcinfoConfigMgr::Instance()[Tag()].name);
    UpdateLable(mLv, Format("Lv.%d", level.level));
    UpdateBar(mExp, level.progress);
}

void UINpcEffect::Bind(Binder<UINpcEffect>& layout) {
    layout.Member("mText0", &UINpcEffect::mText0);
    layout.Member("mText1", &UINpcEffect::mText1);
    layout.Member("mLv", &UINpcEffect::mLv);
    layout.Member("mExp", &UINpcEffect::mExp);
    layout.Press("OnNpcPoke", &UINpcEffect::OnNpcPoke);
}

void UINpcEffect::OnEntered() {
    Follow(*this);
}

void UINpcEffect::UpdateInfo() {
    const auto level = LevelOf(Tag());
    UpdateLable(mText0, npcinfoConfigMgr::Instance()[Tag()].bonusText);
    UpdateLable(mLv, Format("Lv.%d", level.level));
    // Both experience counts are totals, so the level's start is taken off: 130 gathered in a
    // level from 100 to 250 shows 30/150.
    const int gathered = DataHelper::CountOf(OpenTown().npcExp, Tag()) - level.levelExp;
    // With no next level the second number is 0 instead of negative.
    const int needed = level.nextLevelExp < 1 ? 0 : level.nextLevelExp - level.levelExp;
    UpdateLable(mExp, Format("Exp:%'d/%'d", gathered, needed));

    constexpr int storyAt = 3140, allTold = 3141;
    const int next = Helper::NextStoryLevel(Tag());
    UpdateLable(mText1, next > 0 ? Helper::TextFromCode(storyAt, next) : Helper::TextFromCode(allTold));
}

void UINpcEffect::OnNpcPoke(Node*, int) {
    // The cast is unchecked, so the layout's root must stay a UIPokekdexPage3_2; a null result
    // opens nothing.
    if (auto* stories = static_cast<UIPokekdexPage3_2*>(OpenScreen("UIPokekdexPage3_2.ccbi"))) {
        stories->SetPosition(20, 60);
        stories->LoadItems(Tag(), true);
    }
}
