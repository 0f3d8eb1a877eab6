/*
 * Lists the heroes who ask for the class of a hall and lets the player accept or refuse each.
 * LoadHero filters their ids into mHeroes, and the grid's callback fills a row from that list by
 * its index. A row keeps only the id and looks the hero up at each press, because he may be gone
 * by then. Both answers end in LoadHero, which brings the list up to date.
 */
#include "UIChangeClassList.h"

#include <cmath>

#include "ClassChange.h"
#include "DataManager.h"
#include "DaytAccelerateHelper.h"
#include "EntityManager.h"
#include "Fill.h"
#include "Format.h"
#include "KeepUp.h"
#include "Messages.h"
#include "Names.h"
#include "UITextTip.h"

namespace {
Hero* Find(int id) {
    return EntityManager::Instance()->GetEntityFromID(id);
}
}  // namespace

void UIChangeClassList::Bind(Binder<UIChangeClassList>& layout) {
    layout.Member("mContainer", &UIChangeClassList::mContainer);
    layout.Member("mNum", &UIChangeClassList::mNum);
    layout.Member("mTip", &UIChangeClassList::mTip);
}

void UIChangeClassList::OnEntered() {
    Helper::CleanChangeClassData();
    // The callback reads mHeroes when a row is filled, so LoadHero must renew the list before it
    // calls Show.
    mContainer->SetCells<UIChangeClassListItem>(
        "UIChangeClassListItem.ccbi",
        [this](UIChangeClassListItem& row, int index) { row.UpdateInfo(mHeroes[index]); });
    KeepUp(*this, [this] { LoadHero(); });
}

void UIChangeClassList::OnLeaving() {
    // Cleaning comes before saving, so that the cleaned requests are what is saved.
    Helper::CleanChangeClassData();
    DataManager::Instance()->Save(true);
}

void UIChangeClassList::LoadHero() {
    constexpr int conditions = 2380;
    mHeroes = InPlace(mHeroes, Helper::FilterChangeClassByTarget(Data()));
    UpdateLable(mNum, Format("%d", static_cast<int>(mHeroes.size())));
    UpdateEmpty(mTip, conditions, mHeroes.empty());
    mContainer->Show(mHeroes);
}

void UIChangeClassListItem::Bind(Binder<UIChangeClassListItem>& layout) {
    layout.Member("mQulity", &UIChangeClassListItem::mQulity);
    layout.Member("mIcon", &UIChangeClassListItem::mIcon);
    layout.Member("mOldTarget", &UIChangeClassListItem::mOldTarget);
    layout.Member("mNewTarget", &UIChangeClassListItem::mNewTarget);
    layout.Member("mLv", &UIChangeClassListItem::mLv);
    layout.Member("mName", &UIChangeClassListItem::mName);
    layout.Member("mIntro", &UIChangeClassListItem::mIntro);
    layout.Member("mTime", &UIChangeClassListItem::mTime);
    layout.Press("OnAccept", &UIChangeClassListItem::OnAccept);
    layout.Press("OnRefuse", &UIChangeClassListItem::OnRefuse);
}

void UIChangeClassListItem::UpdateInfo(int id) {
    constexpr int transfer = 2136;
    // The id is stored even if no hero is found, so a row never answers for the hero it showed
    // before.
    const Hero* hero = Find(mHero = id);
    if (!hero) return;
    const auto& request = DataManager::Instance()->changeClassInfoMap[id];
    // The sign is dropped for display: -3 and 3 both give class name c3 and target_3.png.
    const int target = std::abs(request.targetClass);
    ShowHero(*hero, {mQulity, mIcon, mLv, mName});
    UpdateLable(mIntro, Helper::TextFromCode(transfer, Helper::ClassName(Format("c%d", target))));
    UpdateLable(mTime, DaytAccelerateHelper::Instance()->Time2String(request.day));
    UpdateFrame(mOldTarget, Format("target_%d.png", hero->classId));
    UpdateFrame(mNewTarget, Format("target_%d.png", target));
}

void UIChangeClassListItem::OnAccept(Node*, int) {
    constexpr int thanks = 2313;
    Hero* hero = Find(mHero);
    if (!hero) return;
    // A gift of 0 is passed over without a word.
    if (const int gift = Helper::AcceptChangeClass(*hero)) UITextTip::Say(Helper::TextFromCode(thanks, gift));
    // The list may have been closed, hence the check. Reloading comes last, as it can fill this
    // very row anew.
    if (UIChangeClassList::Self()) UIChangeClassList::Self()->LoadHero();
}

void UIChangeClassListItem::OnRefuse(Node*, int) {
    if (const Hero* hero = Find(mHero)) Helper::RefuseChangeClass(*hero);
    if (UIChangeClassList::Self()) UIChangeClassList::Self()->LoadHero();
}
