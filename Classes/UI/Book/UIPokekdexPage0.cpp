/*
 * Lists the special heroes in a grid and shows the chosen one in detail, with a way to invite him.
 * OnEntered sorts the ids and fills the grid; each press leads to DoSelect, which sets mChosen and
 * redraws the details. UpdateCardNum and OnConvert work on mChosen, so a hero must be selected
 * before either runs. Whether a hero is in the town is looked up anew on each drawing, which is
 * why a successful invitation ends by selecting him again.
 */
#include "UIPokekdexPage0.h"

#include <algorithm>

#include "CollectionBook.h"
#include "DataManager.h"
#include "Director.h"
#include "EntityManager.h"
#include "Fill.h"
#include "Format.h"
#include "Messages.h"
#include "MyArmature.h"
#include "SkillItems.h"
#include "UIDomobDlg.h"
#include "UIHero.h"
#include "UIHeroRecruit.h"
#include "UIPokekdex.h"
#include "UITextTip.h"
#include "heroConfig.h"
#include "spheroConfig.h"

namespace {

// Null when no hero in the town has this special id, which callers use as the sign to draw him
// dark.
const Hero* InTown(int specialHero) {
    const auto& heroes = EntityManager::Instance()->Heroes();
    const auto hero = std::ranges::find(heroes, specialHero, &Hero::spId);
    return hero == heroes.end() ? nullptr : *hero;
}

}  // namespace

void UIPokekdexPage0::Bind(Binder<UIPokekdexPage0>& layout) {
    layout.Member("mContainer", &UIPokekdexPage0::mContainer);
    layout.Member("mContainer0", &UIPokekdexPage0::mContainer0);
    layout.Member("mInfoContainer", &UIPokekdexPage0::mInfoContainer);
    layout.Member("mName", &UIPokekdexPage0::mName);
    layout.Member("mGetIntro", &UIPokekdexPage0::mGetIntro);
    layout.Member("mIntro", &UIPokekdexPage0::mIntro);
    layout.Member("mZhiYe", &UIPokekdexPage0::mZhiYe);
    layout.Member("mCardCost", &UIPokekdexPage0::mCardCost);
    layout.Member("mType", &UIPokekdexPage0::mType);
    layout.Member("mAniContainer", &UIPokekdexPage0::mAniContainer);
    layout.Members("mStar", &UIPokekdexPage0::mStars);
    layout.Press("OnConvert", &UIPokekdexPage0::OnConvert);
}

void UIPokekdexPage0::OnEntered() {
    for (const spheroConfig& hero : spheroConfigMgr::Instance()) mHeroes.push_back(hero.id);
    // The order comes from bookOrder, not from the ids, so a cell's index must go through mHeroes
    // to find its hero.
    std::ranges::sort(mHeroes, {}, [](int id) { return spheroConfigMgr::Instance()[id].bookOrder; });
    if (!mContainer) return;
    mContainer->SetCells<UIPokekdexPage0Item>("UIPokekdexPage0Item.ccbi", [this](auto& cell, int index) {
        cell.UpdateInfo(mHeroes[index], mHeroes[index] == mContainer->Chosen());
    });
    mContainer->SetPress([this](int index) { DoSelect(mHeroes[index]); });
    // The grid is given the ids themselves, so Choose and Chosen deal in hero ids rather than
    // positions.
    mContainer->Show(mHeroes);
    // Needs at least one row in the table: front() of an empty list is undefined.
    DoSelect(mHeroes.front());
}

void UIPokekdexPage0::DoSelect(int specialHero) {
    constexpr int summon = 2326, summonOrExchange = 4043;
    mChosen = specialHero;
    if (mContainer) mContainer->Choose(specialHero);
    const spheroConfig& hero = spheroConfigMgr::Instance()[specialHero];
    UpdateLable(mName, hero.name);
    UpdateLable(mGetIntro, Helper::TextFromCode(hero.convertible ? summonOrExchange : summon));
    UpdateLable(mIntro, hero.motto);
    UpdateFrame(mType, Format("target_%d.png", hero.classId));
    UpdateLable(mZhiYe, heroConfigMgr::Instance()[hero.classId].name);
    // Quality 3 gives star_3 to the first three places and star_2 to the other two.
    for (int star = 0; star < 5; ++star) UpdateFrame(mStars[star], hero.quality > star ? "star_3.png" : "star_2.png");
    if (mAniContainer) {
        mAniContainer->RemoveAllChildren();
        MyArmature* figure = MyArmature::create(nullptr, mAniContainer, 0, specialHero, {},
                                                Format("sphero%.2d", specialHero), 0.265f, "stand", true);
        // A hero who is not in the town is shown darkened.
        if (figure && !InTown(specialHero)) figure->SetTint({94, 94, 94});
    }
    if (mInfoContainer) {
        mInfoContainer->RemoveAllChildren();
        auto picture = Sprite::Create(Format("sphero_info_%d.png", specialHero));
        picture->SetAnchor({0, 0});
        // The size must be set before MinOffset is asked, so that the offset fits this picture and
        // not the one before.
        mInfoContainer->SetContentSize(picture->ContentSize());
        mInfoContainer->Add(std::move(picture));
        mInfoContainer->SetOffset(mInfoContainer->MinOffset());
    }
    std::vector<int> talents(hero.talents.begin(), hero.talents.end());
    // unique drops only equal neighbours, hence the sorting first. Talents {5, 0, 5, 3} become {0,
    // 3, 5, 5}, then {0, 3, 5}, and without the empty place {3, 5}.
    std::ranges::sort(talents);
    talents.erase(std::ranges::unique(talents).begin(), talents.end());
    std::erase_if(talents, [](int id) { return id < 1; });
    ShowTalents(mContainer0, talents);
    UpdateCardNum();
}

void UIPokekdexPage0::UpdateCardNum() {
    if (!mCardCost) return;
    // The parent is hidden rather than the label, so whatever surrounds the number goes with it.
    mCardCost->Parent()->SetVisible(Helper::InvitationOf(mChosen) != Helper::Invitation::None);
    UpdateLable(mCardCost,
                Format("%d/%d", DataManager::Instance()->GetHeroCard(), spheroConfigMgr::Instance()[mChosen].cardCost));
}

// Runs twice for one invitation. The button passes itself as sender, which leads to the question;
// a call without a sender counts as the player's consent, and only then is Invite's second
// argument true.
void UIPokekdexPage0::OnConvert(Node* sender, int) {
    constexpr int question = 2138;
    // Anything but 0 ends the attempt, on either run. Positive values are text codes to show,
    // negative ones end it silently.
    if (const int why = Helper::Invite(mChosen, !sender)) {
        if (why > 0) UITextTip::Say(why);
        return;
    }
    if (!sender) {
        // Selecting him again redraws the figure and the card count. The other screens are
        // refreshed only if they are open.
        DoSelect(mChosen);
        if (UIPokekdex::Self()) UIPokekdex::Self()->UpdateCount();
        if (UIHeroRecruit::Self()) UIHeroRecruit::Self()->ShowRecruitHero();
        if (UIHero::Self()) UIHero::Self()->UpdateHeroList();
        return;
    }
    auto dialog = UIDomobDlg::createNode("UIDomobDlg2.ccbi");
    if (!dialog) return;
    const spheroConfig& hero = spheroConfigMgr::Instance()[mChosen];
    UpdateLable(dialog->Question(), Helper::TextFromCode(question, hero.cardCost, hero.name));
    // The dialog calls this same method, which then reads mChosen afresh.
    dialog->SetCallBk(this, &UIPokekdexPage0::OnConvert);
    Director::Instance().RunningScene()->Add(std::move(dialog), 999, 4);
}

void UIPokekdexPage0Item::Bind(Binder<UIPokekdexPage0Item>& layout) {
    layout.Member("mQuality", &UIPokekdexPage0Item::mQuality);
    layout.Member("mHead", &UIPokekdexPage0Item::mHead);
    layout.Member("mSelectSprite", &UIPokekdexPage0Item::mSelectSprite);
    layout.Member("mPower", &UIPokekdexPage0Item::mPower);
    layout.Member("mDuiHuanTip", &UIPokekdexPage0Item::mDuiHuanTip);
    layout.Press("OnInfo", &UIPokekdexPage0Item::OnInfo);
}

void UIPokekdexPage0Item::UpdateInfo(int specialHero, bool chosen) {
    const Hero* hero = InTown(specialHero);
    UpdateFrame(mQuality, Format("char_quality_0%d.png", spheroConfigMgr::Instance()[specialHero].quality));
    UpdateFrame(mHead, Format("h%.3d_s.png", specialHero));
    if (mHead) {
        // Black at low opacity leaves only a shadow of heroes who are not in the town.
        mHead->SetTint(hero ? Color::White : Color::Black);
        mHead->SetOpacity(hero ? 255 : 100);
    }
    // The number keeps its old text when there is no hero, so its parent has to be hidden.
    if (mPower) mPower->Parent()->SetVisible(hero);
    if (hero) UpdateLable(mPower, Format("%'d", hero->BattleScore()));
    if (mSelectSprite) mSelectSprite->SetVisible(chosen);
    // The timeline is picked by the enum's number, so reordering Helper::Invitation would play the
    // wrong ones.
    if (mDuiHuanTip) mDuiHuanTip->Play(Format("step%d", static_cast<int>(Helper::InvitationOf(specialHero))));
}
