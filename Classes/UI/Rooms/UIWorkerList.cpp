/*
 * Runs the strip of work places in a shop and turns a tap on one into the step its state allows.
 * Load frees places first, then has the items read the shop's record afresh; UpdateInfo settles
 * the state from the shop's level and the places bought, and OnInfo acts on that state. After a
 * purchase or a payment OnInfo calls Load again, so the strip and its warning follow the change.
 */
#include "UIWorkerList.h"

#include "DataManager.h"
#include "EntityManager.h"
#include "Fill.h"
#include "KeepUp.h"
#include "Maths.h"
#include "Messages.h"
#include "OpenScreen.h"
#include "Signs.h"
#include "UIConfirmDlg.h"
#include "UITextTip.h"
#include "UIWarningTip.h"

namespace {
constexpr int kPrice = 500;  // diamonds for a work place
}  // namespace

void UIWorkerList::Bind(Binder<UIWorkerList>& layout) {
    layout.Member("mBg", &UIWorkerList::mBg);
    layout.Members("mPlace", &UIWorkerList::mPlace);
    layout.Press("OnHide", &UIWorkerList::OnHide);
}

void UIWorkerList::OnEntered() {
    KeepUp(*this, [this] { Load(); });  // heroes come, finish and are paid by themselves
}

void UIWorkerList::Load() {
    // Comes before the items are filled, so they draw the places as this call leaves them.
    DataManager::Instance()->FreeWorkPlaces(Tag());
    for (UIWorkerListItem* place : mPlace) place->UpdateInfo(Tag());
    constexpr int workers = 2;
    UIWarningTip::Show(*this, {466, 78}, Helper::CheckState(Tag())[workers], "UIWarningTip2.ccbi");
}

void UIWorkerList::OnHide(Node*, int) {
    mBg->SetVisible(!mBg->Visible());
}

void UIWorkerListItem::Bind(Binder<UIWorkerListItem>& layout) {
    layout.Member("mWorker", &UIWorkerListItem::mWorker);
    layout.Member("mLove", &UIWorkerListItem::mLove);
    layout.Member("mPrice", &UIWorkerListItem::mPrice);
    layout.Member("mBg", &UIWorkerListItem::mBg);
    layout.Member("mQuality", &UIWorkerListItem::mQuality);
    layout.Member("mIcon", &UIWorkerListItem::mIcon);
    layout.Member("mWage", &UIWorkerListItem::mWage);
    layout.Member("mStateTime", &UIWorkerListItem::mStateTime);
    layout.Press("OnInfo", &UIWorkerListItem::OnInfo);
}

void UIWorkerListItem::UpdateInfo(int building) {
    mBuilding = building;
    const auto& places = DataManager::Instance()->workerInfoMap[building];
    // Tags count from 0: at shop level 3 with one place bought, tag 0 is bought, 1 and 2 are for
    // sale, 3 and 4 are locked.
    const bool open = Tag() < DataManager::Instance()->BuildingLevel(building);
    const bool bought = open && Tag() < static_cast<int>(places.size());
    mState = bought ? State::Bought : open ? State::ForSale : State::Locked;
    UpdateFrame(mBg, bought ? "hammer.png" : open ? "plus.png" : "lock.png");
    // The list is indexed only for a bought place; an unbought tag would lie past its end.
    const Hero* hero = bought ? EntityManager::Instance()->GetEntityFromID(places[Tag()].heroId) : nullptr;
    mBg->SetVisible(!hero);
    mWorker->SetVisible(hero);
    mPrice->SetVisible(mState == State::ForSale);
    if (!hero) return;
    ShowHero(*hero, {.quality = mQuality, .icon = mIcon, .follow = mLove});
    const bool works = places[Tag()].seconds > 0;
    mWage->SetVisible(!works);
    if (works)
        UpdateTime2(mStateTime, Cut(places[Tag()].seconds));
    else
        UpdateCoin(mStateTime, places[Tag()].pay);
}

void UIWorkerListItem::OnInfo(Node* sender, int) {
    constexpr int locked = 2222, expand = 2341, paid = 2223, free = 3181;
    DataManager& town = *DataManager::Instance();
    auto& places = town.workerInfoMap[mBuilding];
    if (mState == State::Locked) return UITextTip::Say(locked);
    if (mState == State::ForSale) {
        // A tap has a sender and only asks; the purchase runs when OnInfo is called again with a
        // null one.
        if (sender) return UIConfirmDlg::Ask(Helper::TextFromCode(expand), this, &UIWorkerListItem::OnInfo, kPrice);
        if (!town.PayDiamonds(kPrice)) return;
        // The new place goes to the end of the list, whichever tag was tapped.
        places.emplace_back();
    } else {
        DataManager::workerInfo& place = places[Tag()];
        if (!EntityManager::Instance()->GetEntityFromID(place.heroId)) return UITextTip::Say(free);
        if (place.seconds > 0) {
            OpenScreen("UINewTeamTimeFastDlg.ccbi", place.heroId);
            return;
        }
        // Said before the payment, so the sum is the one the place held until then.
        UITextTip::Say(Helper::TextFromCode(paid, place.pay));
        town.PayWorker(place);
    }
    if (UIWorkerList::Self()) UIWorkerList::Self()->Load();
}
