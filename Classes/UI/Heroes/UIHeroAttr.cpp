/*
 * Fills the roster's sheet with the chosen hero and answers the presses on it. UpdateInfo fetches
 * him once and hands him to the Show methods, one for each group of labels and pictures. Between
 * two refreshes only mLook is remembered, to spare the figure; the rest is set again each time.
 * Presses are passed to the roster, open another screen, or change the hero and then refresh
 * through UIHero::UpdateHero, so that the strip and other pages follow.
 */
#include "UIHeroAttr.h"

#include <algorithm>

#include "DataHelper.h"
#include "DataManager.h"
#include "Director.h"
#include "EntityManager.h"
#include "Fill.h"
#include "Format.h"
#include "HeroBars.h"
#include "Merge.h"
#include "Messages.h"
#include "MyArmature.h"
#include "OpenScreen.h"
#include "UIEquInfo.h"
#include "UIHero.h"
#include "UIHeroReName.h"
#include "UITextTip.h"
#include "heroConfig.h"
#include "itemConfig.h"
#include "qualityConfig.h"
#include "starConfig.h"

namespace {

constexpr int kAttributes = 123;  // the tag of what other pages cover

// The row of a team that a class fights in, from the front.
int RowOf(const Hero& hero) {
    // Indexed by class type, which must be 0 to 5: types 0 to 2 stand in row 1, type 5 in row 2,
    // types 3 and 4 in row 3.
    constexpr int rows[] = {1, 1, 1, 3, 3, 2};
    return rows[hero.GetHeroClassType()];
}

}  // namespace

void UIHeroAttr::Bind(Binder<UIHeroAttr>& layout) {
    layout.Member("mSpine", &UIHeroAttr::mSpine);
    layout.Member("mSignName", &UIHeroAttr::mSignName);
    layout.Member("mBoost", &UIHeroAttr::mBoost);
    layout.Member("mName", &UIHeroAttr::mName);
    layout.Member("mLevel", &UIHeroAttr::mLevel);
    layout.Member("mMaxLevel", &UIHeroAttr::mMaxLevel);
    layout.Member("mAge", &UIHeroAttr::mAge);
    layout.Member("mRarityTag", &UIHeroAttr::mRarityTag);
    layout.Member("mZhiYe", &UIHeroAttr::mZhiYe);
    layout.Member("mPosText", &UIHeroAttr::mPosText);
    layout.Member("mZhanDouLi", &UIHeroAttr::mZhanDouLi);
    layout.Member("mPosition", &UIHeroAttr::mPosition);
    layout.Member("mSex", &UIHeroAttr::mSex);
    layout.Member("mHeroQuality", &UIHeroAttr::mHeroQuality);
    layout.Member("mType", &UIHeroAttr::mType);
    layout.Member("mPosTag", &UIHeroAttr::mPosTag);
    layout.Member("mGuanZhuYes", &UIHeroAttr::mGuanZhuYes);
    layout.Member("mRaise", &UIHeroAttr::mRaise);
    BindAttributes(layout, &UIHeroAttr::mBare, 0);
    BindAttributes(layout, &UIHeroAttr::mGeared, 1);
    layout.Members("mGear", &UIHeroAttr::mGear);
    layout.Members("mIcon", &UIHeroAttr::mIcons);
    layout.Members("mLock", &UIHeroAttr::mLocks);
    layout.Members("mLv", &UIHeroAttr::mLevels);
    layout.Members("mWear", &UIHeroAttr::mWear);
    layout.Member("mExpBar", &UIHeroAttr::mExpBar);
    layout.Member("mExpBarNum", &UIHeroAttr::mExpBarNum);
    layout.Member("mExpBar1", &UIHeroAttr::mFatigueBar);
    layout.Member("mExpBarNum1", &UIHeroAttr::mFatigueNum);
    layout.Member("mHapperBar", &UIHeroAttr::mMoodBar);
    layout.Member("mHapperBarNum", &UIHeroAttr::mMoodNum);
    layout.Press("OnDel", &UIHeroAttr::OnDel);
    layout.Press("OnUpdate", &UIHeroAttr::OnUpdate);
    layout.Press("OnTrace", &UIHeroAttr::OnTrace);
    layout.Press("OnGuanZhuYes", &UIHeroAttr::OnGuanZhuYes);
    layout.Press("OnSignName", &UIHeroAttr::OnSignName);
    // The number in the handler's name is the slot that GetEqu takes. The slot is captured by
    // value, as the loop is long over when a press comes.
    for (int slot = 0; slot < 6; ++slot)
        layout.Press(Format("OnEquInfo%d", slot), [slot](UIHeroAttr&, Node*, int) { ShowEquInfo(slot); });
}

void UIHeroAttr::UpdateInfo() {
    const Hero* hero = Chosen();
    if (!hero) return;
    ShowFigure(*hero);
    ShowPerson(*hero);
    // Both sets are taken at the same level and quality and differ only in the equipment, so the
    // gap between them is what his gear gives.
    ShowGains(mBare, mGeared, hero->AttrAt(hero->level, hero->quality, {.equipment = false}),
              hero->AttrAt(hero->level, hero->quality, {}));
    ShowGear(*hero);
    ShowState(*hero);
}

// Anew only when he looks different, as he would start his motion again.
void UIHeroAttr::ShowFigure(const Hero& hero) {
    // Hero, class and the piece in slot 0 make up the look. Changing that piece builds the figure
    // anew; changes in the other slots leave it in motion.
    const std::array look{hero.id, hero.classId, hero.GetEqu(0)};
    if (look == mLook) return;
    mLook = look;
    // Without this the new figure would be added on top of the old one.
    mSpine->RemoveAllChildren();
    MyArmature::create(&hero, mSpine, 0, 0, {}, hero.GetAniFileName(), 0.265f, "stand", true);
}

void UIHeroAttr::ShowPerson(const Hero& hero) {
    constexpr float nameWidth = 264;
    mBoost->SetVisible(hero.IsBoostMonth());
    mSignName->SetVisible(!hero.IsSpecial());
    UpdateFrame(mGuanZhuYes, hero.attention > 0 ? "hero_btn_follow.png" : "hero_btn_follow2.png");
    UpdateCoin(mZhanDouLi, hero.BattleScore());
    UpdateLableWithColor(mName, hero.GetName(false), hero.IsSpecial() ? Color::Yellow : Color::White);
    // Needs the name set just before, as it measures the finished label. A width of 330 gives a
    // scale of 0.8, while one of 200 stays at 1, so short names are not enlarged.
    mName->Parent()->SetScale(std::min(1.f, nameWidth / mName->ContentSize().width));
    // Red tells that he has reached his highest level.
    UpdateLableWithColor(mLevel, Format("%d", hero.level), hero.level < hero.MaxLevel() ? Color::White : Color::Red);
    UpdateLable(mMaxLevel, Format("/%d", hero.MaxLevel()));
    UpdateLable(mAge, Helper::TextFromCode(Helper::kAge, hero.age));
    UpdateFrame(mSex, hero.gender ? "icon_female.png" : "icon_male.png");
    const std::string_view star = starConfigMgr::Instance()[hero.birthMonth].name;
    UpdateLableWithColor(mRarityTag, Format("%s|%s", star, qualityConfigMgr::Instance()[hero.quality].name),
                         QualityColor(hero.quality));
    // The pictures count from 0 and the qualities from 1: quality 1 takes sx_chenghao0_.png.
    UpdateFrame(mHeroQuality, Format("sx_chenghao%d_.png", hero.quality - 1));
    // Zero stands for no reason against it, so the button is lit when he can advance.
    UpdateFrame(mRaise, Helper::WhyNotAdvance(hero) == 0 ? "round.png" : "round_teal.png");
    UpdateFrame(mType, Format("target_%d.png", hero.classId));
    UpdateLable(mZhiYe, heroConfigMgr::Instance()[hero.classId].name);
    UpdateFrame(mPosTag, Format("team_pos_%d.png", RowOf(hero)));
    // The messages for the rows must follow each other from kFront on: row 1 is kFront itself, row
    // 3 is kFront + 2.
    UpdateLable(mPosText, Helper::TextFromCode(Helper::kFront + RowOf(hero) - 1));
    UpdateLable(mPosition, hero.PositionText());
}

void UIHeroAttr::ShowGear(const Hero& hero) {
    for (int slot = 0; slot < static_cast<int>(mGear.size()); ++slot) {
        const int gear = hero.GetEqu(slot);
        mGear[slot]->SetVisible(gear != -1);
        // An empty slot has no item to look up, so its picture, level and wear keep their old
        // values behind the hidden button.
        if (gear == -1) continue;
        UpdateFrame(mGear[slot], Format("p_%ds.png", itemConfig::QualityOf(gear)));
        UpdateFrame(mIcons[slot], GoodsPicture(gear));
        UpdateLable(mLevels[slot], Format("Lv.%d", itemConfig::Of(gear).level));
        // Shows what is worn off, not what is left: a durability of 70 gives 30.
        mWear[slot]->SetPercentage(static_cast<float>(100 - Durability(hero, slot)));
    }
    ShowLock();
}

void UIHeroAttr::ShowLock() {
    // Asks for the hero itself, so that it can also be called alone when just a lock has changed.
    const Hero* hero = Chosen();
    if (!hero) return;
    // State 1 alone shows the lock; any other value hides it.
    for (std::size_t slot = 0; slot < mLocks.size(); ++slot) mLocks[slot]->SetVisible(hero->equState[slot] == 1);
}

void UIHeroAttr::ShowState(const Hero& hero) {
    const std::string hurdle = HurdleText(hero);
    int gained = static_cast<int>(hero.exp), needed = DataManager::Instance()->heroMaxLevelExp;
    // At the highest level there is no next one to measure against, so both numbers are made equal
    // and the bar is full.
    if (hero.level >= hero.MaxLevel()) {
        gained = needed;
    } else {
        // Called for what it does to gained, as its result is dropped. The bar then runs towards
        // the next level: a hero of level 7 is measured against GetLevelExp(8).
        Helper::Exp2Level(gained);
        needed = Helper::GetLevelExp(hero.level + 1);
    }
    UpdateBar(mExpBar, static_cast<float>(gained) / static_cast<float>(needed));
    // A hurdle takes the place of the numbers only; the bar above still shows his experience.
    UpdateLable(mExpBarNum, hurdle.empty() ? Format("%'d/%'d", gained, needed) : hurdle);
    ShowFatigue(mFatigueBar, hero);
    UpdateLable(mFatigueNum, Format("%d/%d", hero.fatigue, DataHelper::FatigueMax(hero.classId)));
    ShowMood(mMoodBar, hero);
    UpdateLable(mMoodNum, Format("%d/%d", Hero::MoodPercent(hero.moodPoint), 100));
}

void UIHeroAttr::ShowAttrUI(bool show) {
    // A layout without a node of this tag is left as it is.
    if (Node* attributes = Child(kAttributes)) attributes->SetVisible(show);
}

void UIHeroAttr::ShowEquInfo(int slot) {
    const Hero* hero = Chosen();
    // Pressing an empty slot opens nothing.
    if (!hero || hero->GetEqu(slot) == -1) return;
    UIEquInfo::ShowInfo(nullptr, {}, hero->GetEqu(slot), Durability(*hero, slot));
}

void UIHeroAttr::OnDel(Node* sender, int event) {
    // The sender is passed on because UIHero::OnDel asks first when there is one and dismisses at
    // once when there is none.
    if (UIHero::Self()) UIHero::Self()->OnDel(sender, event);
}

void UIHeroAttr::OnUpdate(Node*, int) {
    OpenScreen("UIHeroUpdate.ccbi", NoTag, UIHero::Self());
}

void UIHeroAttr::OnTrace(Node*, int) {
    // Must come before the roster is removed, because Chosen finds the hero through it.
    const Hero* hero = Chosen();
    if (UIHero::Self()) UIHero::Self()->Remove();
    if (hero) EntityManager::Instance()->Follow(hero->id);
}

void UIHeroAttr::OnGuanZhuYes(Node*, int) {
    Hero* hero = Chosen();
    if (!hero) return;
    // Any value above 0 counts as followed and falls back to 0; otherwise it becomes 1.
    hero->attention = hero->attention > 0 ? 0 : 1;
    // Self needs no check here: Chosen has just found a hero, which it can do only through an open
    // roster.
    UIHero::Self()->UpdateHero();
}

void UIHeroAttr::OnSignName(Node*, int) {
    const Hero* hero = Chosen();
    auto dialog = hero ? UIHeroReName::createNode("UIHeroReName.ccbi") : nullptr;
    if (!dialog) return;
    // Filled before it is added, since the move below leaves the pointer empty.
    dialog->UpdateInfo(*hero);
    Director::Instance().RunningScene()->Add(std::move(dialog));
}

// Stands apart from the sheet: it needs no chosen hero and says the same message for everybody.
void UIBoostTip::OnTip(Node*, int) {
    constexpr int itsHisMonth = 2328;
    UITextTip::Say(itsHisMonth);
}
