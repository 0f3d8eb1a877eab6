/*
 * Lists the town's teams by their leaders' ids and shows one chosen hero beside them. LoadItems
 * rebuilds the list and passes the choice to UpdateInfo, which fills the panel and records the
 * choice in the container; a tap on a row comes in through the same UpdateInfo. The buttons read
 * the choice back from the container and look the hero up again by id, since he may have left
 * meanwhile.
 */
#include "UIPlazaList.h"

#include <algorithm>

#include "EntityManager.h"
#include "Fill.h"
#include "Format.h"
#include "HeroBars.h"
#include "KeepUp.h"
#include "Messages.h"
#include "Teams.h"
#include "TownState.h"
#include "UIEquInfo.h"
#include "UIPlazaListItem.h"
#include "itemConfig.h"

namespace {

Hero* Find(int id) {
    return EntityManager::Instance()->GetEntityFromID(id);
}

}  // namespace

void UIHeroAttrCommon3::Bind(Binder<UIHeroAttrCommon3>& layout) {
    layout.Member("mName", &UIHeroAttrCommon3::mName);
    layout.Member("mTarget", &UIHeroAttrCommon3::mTarget);
    layout.Member("mPower0", &UIHeroAttrCommon3::mPower0);
    BindAttributes(layout, &UIHeroAttrCommon3::mAttributes, 0);
}

void UIHeroAttrCommon3::UpdateInfo(const Hero& hero) {
    UpdateLable(mName, Helper::LevelAndName(hero.level, hero.GetName(false)));
    UpdateFrame(mTarget, Format("target_%d.png", hero.classId));
    UpdateCoin(mPower0, hero.BattleScore());
    const HeroAttr attributes = hero.AttrAt(hero.level, hero.quality, {});
    for (size_t i = 0; i < kShownAttributes.size(); ++i)
        UpdateLable(mAttributes[i], Format("%'d", attributes[kShownAttributes[i].attribute]));
}

void UIPlazaList::Bind(Binder<UIPlazaList>& layout) {
    layout.Member("mContainer", &UIPlazaList::mContainer);
    layout.Member("mNum", &UIPlazaList::mNum);
    layout.Member("mText", &UIPlazaList::mText);
    layout.Member("mInfoBg", &UIPlazaList::mInfoBg);
    layout.Member("mNobody", &UIPlazaList::mNobody);
    layout.Member("mPosition", &UIPlazaList::mPosition);
    layout.Member("mDelTeam", &UIPlazaList::mDelTeam);
    layout.Member("mNeedCoin", &UIPlazaList::mNeedCoin);
    layout.Member("mAttributes", &UIPlazaList::mAttributes);
    layout.Members("mIcon", &UIPlazaList::mIcons);
    layout.Members("mLv", &UIPlazaList::mLevels);
    layout.Members("mLock", &UIPlazaList::mLocks);
    layout.Members("mWear", &UIPlazaList::mWear);
    layout.Press("OnTrace", &UIPlazaList::OnTrace);
    layout.Press("OnDelTeam", &UIPlazaList::OnDelTeam);
    // The six handlers differ only in the slot they capture, so the layout's names must run from
    // OnEquInfo0 to OnEquInfo5.
    for (int slot = 0; slot < 6; ++slot)
        layout.Press("OnEquInfo" + std::to_string(slot),
                     [slot](UIPlazaList& list, Node*, int) { list.ShowEquInfo(slot); });
}

void UIPlazaList::OnEntered() {
    // Rows get their leader by index, so mLeaders and what the container shows must change
    // together, as they do in LoadItems.
    mContainer->SetCells<UIPlazaListItem>("UIPlazaListItem.ccbi", [this](UIPlazaListItem& row, int index) {
        row.UpdateInfo(mLeaders[index], mContainer->Chosen());
    });
    KeepUp(*this, [this] { LoadItems(); });
}

void UIPlazaList::LoadItems() {
    std::vector<int> leaders;
    for (const Hero* leader : Helper::TeamLeaders()) leaders.push_back(leader->id);
    mLeaders = InPlace(mLeaders, leaders);
    // The text's parent is what appears when there are no teams.
    mText->Parent()->SetVisible(mLeaders.empty());
    UpdateLable(mNum, Format("%d", mLeaders.size()));
    mContainer->Show(mLeaders);
    // A choice of 0 means that nobody has been chosen yet, and only then does the first leader
    // step in.
    int shown = mContainer->Chosen();
    if (shown == 0 && !mLeaders.empty()) shown = mLeaders.front();  // and nobody in place of who has left
    // The panel is emptied first because UpdateInfo returns early for a hero it can't find;
    // without this the details of one who has left would stay on show.
    ShowSomebody(false);
    UpdateInfo(shown);
}

void UIPlazaList::ShowSomebody(bool somebody) {
    mInfoBg->SetVisible(somebody);
    mNobody->SetVisible(!somebody);
}

// Takes any hero's id, not just a leader's: a tapped member becomes the choice, and his row marks
// him. An unknown id changes nothing.
void UIPlazaList::UpdateInfo(int id) {
    const Hero* hero = Find(id);
    if (!hero) return;
    ShowSomebody(true);
    mAttributes->UpdateInfo(*hero);
    ShowEquipment(*hero);
    mDelTeam->SetVisible(hero->CanRecall());
    UpdateNeedCoin(mNeedCoin, Helper::CalTeamNeedCoin(hero->teamId));
    UpdateLable(mPosition, hero->PositionText());
    mContainer->Choose(id);
}

void UIPlazaList::ShowEquipment(const Hero& hero) {
    // The lock depends on the slot's state alone and is set before empty slots are skipped. An
    // empty slot hides the icon's parent, which is also the sprite that carries the quality frame.
    for (int slot = 0; slot < 6; ++slot) {
        const int itemKey = hero.GetEqu(slot);
        mIcons[slot]->Parent()->SetVisible(itemKey > 0);
        mLocks[slot]->SetVisible(hero.equState[slot] == 1);
        if (itemKey < 1) continue;
        UpdateFrame(static_cast<Sprite*>(mIcons[slot]->Parent()), Format("p_%d.png", itemConfig::QualityOf(itemKey)));
        UpdateFrame(mIcons[slot], GoodsPicture(itemKey));
        UpdateLable(mLevels[slot], Format("Lv.%d", itemConfig::Of(itemKey).level));
        // Durability counts in hundredths here: 75 fills the bar to 0.75.
        UpdateBar(mWear[slot], static_cast<float>(Durability(hero, slot)) / 100);
    }
}

void UIPlazaList::OnTrace(Node*, int) {
    // The id is read before Remove, so that nothing afterwards needs this screen.
    const int hero = mContainer->Chosen();
    Remove();
    EntityManager::Instance()->Follow(hero);
}

void UIPlazaList::OnDelTeam(Node*, int) {
    Hero* hero = Find(mContainer->Chosen());
    // When the recall is refused, neither the save nor the reload happens.
    if (!hero || !hero->Recall(false, false)) return;
    SaveTown();
    LoadItems();
}

void UIPlazaList::ShowEquInfo(int slot) {
    const Hero* hero = Find(mContainer->Chosen());
    // A hero who is gone gives -1, which the test below treats like an empty slot.
    const int itemKey = hero ? hero->GetEqu(slot) : -1;
    if (itemKey > 0) UIEquInfo::ShowInfo(nullptr, {}, itemKey, Durability(*hero, slot));
}
