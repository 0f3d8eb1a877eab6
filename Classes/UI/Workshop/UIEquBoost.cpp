/*
 * Lets the player pick a kept piece and raise its quality by sacrificing others. The Boost object
 * in the side panel is the shared state: it holds the target and the sacrificed pieces, and the
 * list asks it which cell to mark. A change therefore goes to the panel first, and the list is
 * refreshed after it. Once a boost is done, LoadItems builds list and panel again, keeping the
 * same target where it can.
 */
#include "UIEquBoost.h"

#include "Fill.h"
#include "Format.h"
#include "KeepUp.h"
#include "Messages.h"
#include "TownLog.h"
#include "UIConfirmDlg.h"
#include "UIEquBoostSelect.h"
#include "UITextTip.h"
#include "formulaConfig.h"
#include "itemConfig.h"

void UIEquBoost::Bind(Binder<UIEquBoost>& layout) {
    layout.Member("mContainer", &UIEquBoost::mContainer);
    layout.Member("mText", &UIEquBoost::mText);
    layout.Member("mIdle", &UIEquBoost::mIdle);
    layout.Member("mInfo", &UIEquBoost::mInfo);
}

void UIEquBoost::OnEntered() {
    mList.Open(mContainer, {.chosen = [this](const ShopItem& piece) { return mInfo->boost.Target() == piece; },
                            .press =
                                [this](const ShopItem& piece) {
                                    // Comes before the refresh, because the chosen test above
                                    // reads the target from the panel.
                                    Choose(piece);
                                    mList.Refresh();
                                }});
    LoadItems();
    KeepUp(*this, [this] { Follow(); });
}

// What leaves the shelves meanwhile changes nothing about the chosen piece, nor about a list where nothing is chosen.
void UIEquBoost::Follow() {
    const ShopItems targets = Boost::Targets();
    const ShopItem& chosen = mInfo->boost.Target();
    // With a target, the list is merely shown again while that target is still on offer. Without
    // one, this holds as long as there were pieces before and there are some now. Otherwise, as
    // when the first piece arrives in an empty list, LoadItems makes a new choice.
    const bool goesOn = chosen ? std::ranges::count(targets, chosen) > 0 : !targets.empty() && !mList.Pieces().empty();
    if (goesOn)
        mList.Show(targets);
    else
        LoadItems();
}

// Keeps the target if it is still listed and falls back to the first piece if not. The place is
// looked up in the list's own pieces, so that it fits the cell brought into view. The test for
// empty targets must stay first in possible, as it guards targets[place]. A piece that cannot be
// refined leaves nothing chosen.
void UIEquBoost::LoadItems() {
    constexpr int allFinished = 3241;
    mList.Show(Boost::Targets());
    const ShopItems& targets = mList.Pieces();
    const auto last = std::ranges::find(targets, mInfo->boost.Target());
    const int place = last == targets.end() ? 0 : static_cast<int>(last - targets.begin());
    const bool possible = !targets.empty() && Helper::IsRefinable(targets[place]->itemKey);
    Choose(possible ? targets[place] : nullptr);
    mList.Refresh();
    mContainer->BringIntoView(place);
    mContainer->SetVisible(!targets.empty());
    UpdateEmpty(mText, Helper::KeptGear().empty() ? Helper::kTakeSomeDown : allFinished, targets.empty());
}

void UIEquBoost::Choose(const ShopItem& target) {
    mInfo->Choose(target);
    if (mIdle) mIdle->SetVisible(target == nullptr);
}

void UIEquBoostItemInfo::Bind(Binder<UIEquBoostItemInfo>& layout) {
    layout.Member("mQuality1", &UIEquBoostItemInfo::mQuality1);
    layout.Member("mIcon1", &UIEquBoostItemInfo::mIcon1);
    layout.Member("mLevel", &UIEquBoostItemInfo::mLevel);
    layout.Members("mRate", &UIEquBoostItemInfo::mRates, 2);
    layout.Members("mRateBar", &UIEquBoostItemInfo::mRateBars, 2);
    layout.Members("mIcon", &UIEquBoostItemInfo::mIcons, 2);
    // The number stands inside these names, as in mIcon3_, so a function has to build them.
    layout.Members([](size_t i) { return Format("mQuality%d_", i); }, &UIEquBoostItemInfo::mPlaceQualitys);
    layout.Members([](size_t i) { return Format("mIcon%d_", i); }, &UIEquBoostItemInfo::mPlaceIcons);
    layout.Press("OnChoose", &UIEquBoostItemInfo::OnChoose);
    layout.Press("OnBoost", &UIEquBoostItemInfo::OnBoost);
}

void UIEquBoostItemInfo::Choose(const ShopItem& target) {
    if (UIEquBoostSelect::Self()) UIEquBoostSelect::Self()->Remove();  // it was about the former one
    SetVisible(target != nullptr);
    // A new Boost is started even for the same piece, so sacrifices picked earlier are not carried
    // over.
    boost = target ? Boost(target) : Boost();
    if (!target) return;
    UpdateFrame(mIcon1, GoodsPicture(target->itemKey));
    UpdateFrame(mQuality1, Format("p_%d.png", itemConfig::QualityOf(target->itemKey)));
    UpdateLable(mLevel, Format("Lv.%d", formulaConfigMgr::Instance()[target->itemKey].lv));
    for (Sprite* icon : mIcons) UpdateFrame(icon, GoodsPicture(target->itemKey));
    UpdateInfo();
}

// Needs a target, whose itemKey it reads; Choose returns before this call when there is none. Row
// i stands for quality i + 2, whose share is at index i + 1. Rows not above the target's own
// quality are hidden: for a piece of quality 3, only 4 and 5 remain.
void UIEquBoostItemInfo::UpdateInfo() {
    for (size_t i = 0; i < mRates.size(); ++i) {
        const int quality = static_cast<int>(i) + 2;
        const int share = boost.Shares()[quality - 1];
        UpdateLable(mRates[i], Format("%d%%", share));
        UpdateBar(mRateBars[i], static_cast<float>(share) / 100);
        if (mIcons[i])
            mIcons[i]->Parent()->Parent()->SetVisible(itemConfig::QualityOf(boost.Target()->itemKey) < quality);
    }
    for (size_t i = 0; i < Boost::most; ++i) {
        // 0 marks a free place, which shows the add picture and hides its quality frame.
        const int piece = i < boost.Pieces().size() ? boost.Pieces()[i]->itemKey : 0;
        UpdateFrame(mPlaceIcons[i], piece ? GoodsPicture(piece) : "worker_add.png");
        UpdateFrame(mPlaceQualitys[i], Format("p_%d.png", itemConfig::QualityOf(piece)));
        if (mPlaceQualitys[i]) mPlaceQualitys[i]->SetVisible(piece != 0);
    }
}

void UIEquBoostItemInfo::OnBoost(Node* sender, int event) {
    using Message = Helper::Message<std::string_view, std::string_view>;
    constexpr Message better = 3244, finished = 3245, usesUp = 3246;
    constexpr int tooWeak = 3243, failed = 2177, best = 5;
    if (boost.Pieces().empty()) return OnChoose(sender, event);
    if (!boost.HasChance()) return UITextTip::Say(tooWeak);
    const auto say = [](Message message, int gear) {
        return Helper::TextFromCode(message, itemConfig::Of(gear).name,
                                    Helper::QualityName(Format("q%d", itemConfig::QualityOf(gear))));
    };
    const ShopItem good = boost.TooGood();
    // The question is empty unless a sacrificed piece is too good. The dialog gets this same
    // method to call, so the checks above run again before the boost is committed.
    if (UIConfirmDlg::Asks(sender, good ? say(usesUp, good->itemKey) : "", this, &UIEquBoostItemInfo::OnBoost)) return;
    const Boost::Outcome outcome = boost.Commit();
    // Read after Commit, so that the message names the piece and quality as they are now. Reaching
    // quality 5 gets a message of its own.
    const int gear = boost.Target()->itemKey;
    if (outcome == Boost::Outcome::Better)
        UITextTip::Say(say(itemConfig::QualityOf(gear) == best ? finished : better, gear));
    if (outcome == Boost::Outcome::Failed) UITextTip::Say(failed);
    // Also closes the window of sacrifices, by way of Choose.
    if (UIEquBoost::Self()) UIEquBoost::Self()->LoadItems();
}

void UIEquBoostItemInfo::OnChoose(Node*, int) {
    if (UIEquBoostSelect::Self() || !UIEquBoost::Self() || !boost.Target()) return;
    UIEquBoost::Self()->Add(UIEquBoostSelect::createNode("UIEquBoostSelect.ccbi"), 1);
}
