/*
 * Runs the study dialog: UpdateInfo draws the offers in the hero's studyRecord, Choose lights one,
 * and OnStudy spends a point on it. They look the hero up by id each time and stop if he is not
 * found. OnAuto puts OnStudy on a timer, and while mGoesOn is set, offers cannot be tapped and the
 * study and refresh buttons are disabled. The dialog removes itself once a study has used the last
 * point, and leaving it saves the town.
 */
#include "UIHeroSkillUpdate.h"

#include "EntityManager.h"
#include "Fill.h"
#include "Format.h"
#include "Messages.h"
#include "Study.h"
#include "TownState.h"
#include "UIHero.h"
#include "UITextTip.h"
#include "giftConfig.h"

void UIHeroSkillUpdate::Bind(Binder<UIHeroSkillUpdate>& layout) {
    layout.Members("mBtn", &UIHeroSkillUpdate::mBtns);
    layout.Members("mBorder", &UIHeroSkillUpdate::mBorders);
    layout.Members("mName", &UIHeroSkillUpdate::mNames);
    layout.Members("mLv", &UIHeroSkillUpdate::mLevels);
    layout.Member("mText", &UIHeroSkillUpdate::mText);
    layout.Member("mNeedDiamond", &UIHeroSkillUpdate::mNeedDiamond);
    layout.Member("mSkillPoint", &UIHeroSkillUpdate::mSkillPoint);
    layout.Member("mRefresh", &UIHeroSkillUpdate::mRefresh);
    layout.Member("mStudy", &UIHeroSkillUpdate::mStudy);
    layout.Member("mAuto", &UIHeroSkillUpdate::mAuto);
    layout.Press("OnStudy", &UIHeroSkillUpdate::OnStudy);
    layout.Press("OnRefresh", &UIHeroSkillUpdate::OnRefresh);
    layout.Press("OnAuto", &UIHeroSkillUpdate::OnAuto);
    layout.Press("OnBack", &UIHeroSkillUpdate::OnBack);
    for (int offer = 0; offer < 3; ++offer)
        layout.Press(Format("OnClick%d", offer), [offer](UIHeroSkillUpdate& dialog, Node*, int) {
            // While he studies by himself a tap must not move the choice, because the next tick
            // takes whatever is chosen.
            if (!dialog.mGoesOn) dialog.Choose(offer);
        });
}

Hero* UIHeroSkillUpdate::Student() const {
    return EntityManager::Instance()->GetEntityFromID(Data());
}

void UIHeroSkillUpdate::OnEntered() {
    UpdateInfo();
}

void UIHeroSkillUpdate::OnLeaving() {
    SaveTown();
    if (UIHero::Self()) UIHero::Self()->UpdateHero();
}

void UIHeroSkillUpdate::UpdateInfo() {
    Hero* hero = Student();
    if (!hero) return;
    hero->InitStudySkill();
    const int points = hero->GetStudyPoint();
    mStudy->SetEnabled(!mGoesOn && points > 0);
    // Reads the state that the line above has just given to mStudy, so the order matters: no
    // points or a running automatic study disables both.
    mRefresh->SetEnabled(mStudy->Enabled() && Helper::HasOtherOffer(*hero));
    UpdateNeedDiamond(mNeedDiamond, Helper::OfferPrice());
    UpdateLable(mSkillPoint, Format("%d/1", points));
    for (std::size_t i = 0; i < mBtns.size(); ++i) {
        // A record may hold fewer offers than there are buttons. With two offers the third button
        // is hidden and its place in the record is not read.
        mBtns[i]->Parent()->SetVisible(i < hero->studyRecord.size());
        if (i >= hero->studyRecord.size()) continue;
        const int row = hero->studyRecord[i];
        UpdateFrame(mBtns[i], Format("jn_%d.png", row));
        UpdateLable(mNames[i], giftConfigMgr::Instance()[row].name);
        // The last digit of a row is its level: row 1203 shows Lv.3.
        UpdateLable(mLevels[i], Format("Lv.%d", row % 10));
    }
    Choose(0);
    Touches::Instance().ForgetWhatLiesThere();
}

// A negative offer leaves the former choice standing. One past the end of the record is kept but
// clears the text, and OnStudy then refuses it.
void UIHeroSkillUpdate::Choose(int offer) {
    const Hero* hero = Student();
    if (!hero || offer < 0) return;
    mChosen = offer;
    for (int i = 0; i < static_cast<int>(mBorders.size()); ++i) mBorders[i]->SetVisible(i == offer);
    const bool there = offer < static_cast<int>(hero->studyRecord.size());
    UpdateLable(mText, there ? giftConfigMgr::Instance()[hero->studyRecord[offer]].description : std::string_view());
}

void UIHeroSkillUpdate::OnStudy(Node*, int) {
    constexpr Helper::Message<std::string_view> learned = 2013, better = 2014;
    Hero* hero = Student();
    if (!hero || hero->GetStudyPoint() < 1 || mChosen >= static_cast<int>(hero->studyRecord.size())) return;
    // Looked up before the study is completed, since the record may hold other offers afterwards
    // while the message still needs this name.
    const giftConfig& talent = giftConfigMgr::Instance()[hero->studyRecord[mChosen]];
    if (!hero->CompleteStudySkill(mChosen)) return;
    // An id that ends in 1 is a first level and counts as learned; a higher one is an improvement.
    UITextTip::Say(Helper::TextFromCode(talent.id % 10 == 1 ? learned : better, talent.name));
    if (hero->GetStudyPoint() < 1) return Remove();
    UpdateInfo();
}

void UIHeroSkillUpdate::OnRefresh(Node*, int) {
    Hero* hero = Student();
    if (!hero) return;
    if (!Helper::ChangeOffer(*hero)) return;
    UpdateInfo();
}

// What he takes next is lit for a moment.
void UIHeroSkillUpdate::OnAuto(Node*, int) {
    constexpr float pace = 0.75f;
    mGoesOn = !mGoesOn;
    mAuto->SetHighlighted(mGoesOn);
    // Must follow the change of mGoesOn, which decides what is enabled. It also puts the choice
    // back to the first offer, so think comes after it.
    UpdateInfo();
    if (!mGoesOn) return Unschedule("AutoStudyTime");
    const auto think = [this] {
        if (const Hero* hero = Student()) Choose(hero->GetStudyIndex());
    };
    think();
    // Each tick takes the offer that has been lit since the last one, then lights the next.
    // OnStudy may have removed the dialog with the last point, hence the question whether it is
    // still on screen.
    Schedule("AutoStudyTime", pace, [this, think](float) {
        OnStudy(nullptr, Released);
        if (OnScreen()) think();
    });
}
