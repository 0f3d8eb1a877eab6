/*
 * Shows one candidate in full, steps to his neighbours and hires him. He is held as a pointer to a
 * member list of DataManager and a place in it, and Shown turns these into a person each time, so
 * no pointer is kept across a refresh. Open fills the dialog, Step moves the place and fills it
 * again, and OnSelect hires whoever is there at that moment and has the other screens redrawn.
 */
#include "UIHeroRecruitSelect.h"

#include <algorithm>

#include "DataHelper.h"
#include "DataManager.h"
#include "Director.h"
#include "Fill.h"
#include "Format.h"
#include "Hero.h"
#include "Messages.h"
#include "Recruits.h"
#include "ScrollView.h"
#include "SkillItems.h"
#include "UIHero.h"
#include "UIHeroRecruit.h"
#include "UITextTip.h"
#include "heroConfig.h"
#include "starConfig.h"

void UIHeroRecruitSelect::Bind(Binder<UIHeroRecruitSelect>& layout) {
    layout.Member("mHeroShow", &UIHeroRecruitSelect::mHeroShow);
    layout.Member("mBg", &UIHeroRecruitSelect::mBg);
    layout.Member("mHeroName", &UIHeroRecruitSelect::mHeroName);
    layout.Member("mHeroType", &UIHeroRecruitSelect::mHeroType);
    layout.Member("mAge", &UIHeroRecruitSelect::mAge);
    layout.Member("mStarSign", &UIHeroRecruitSelect::mStarSign);
    layout.Member("mSex", &UIHeroRecruitSelect::mSex);
    layout.Member("mContainer0", &UIHeroRecruitSelect::mContainer0);
    layout.Members("mStar", &UIHeroRecruitSelect::mStars);
    layout.Members("mArrow", &UIHeroRecruitSelect::mArrows);
    BindAttributes(layout, &UIHeroRecruitSelect::mAttributes, 0);
    layout.Press("OnSelect", &UIHeroRecruitSelect::OnSelect);
    layout.Press("OnLeft", &UIHeroRecruitSelect::OnLeft);
    layout.Press("OnRight", &UIHeroRecruitSelect::OnRight);
    layout.Press("OnBack", &UIHeroRecruitSelect::OnBack);
}

// A dialog that is already open is only given the new place and filled again, so two never lie on
// top of each other. List and place have to be set before UpdateInfo, which reads them through
// Shown.
void UIHeroRecruitSelect::Open(Candidates list, int place) {
    UIHeroRecruitSelect* dialog = Self();
    if (!dialog) dialog = Director::Instance().RunningScene()->Add(createNode("UIHeroRecruitSelect.ccbi"));
    if (!dialog) return;
    dialog->mList = list;
    dialog->mPlace = place;
    dialog->UpdateInfo();
}

void UIHeroRecruitSelect::OnLoaded() {
    CloseOutside(mBg, On::Ended);
}

void UIHeroRecruitSelect::OnLeaving() {
    DataManager::Instance()->Save(true);
}

// The special recruitment's list begins with the order.
std::span<peopleInfo> UIHeroRecruitSelect::People() const {
    // The span leaves out the first entry of rsp, but mPlace counts in the whole list. Place 1
    // there is therefore index 0 of the span, and the two must not be mixed.
    const std::span<peopleInfo> all = DataManager::Instance()->*mList;
    return mList == &DataManager::rsp && !all.empty() ? all.subspan(1) : all;
}

// Null for a place outside the list and for an entry whose classId is not positive. The pointer
// goes straight into the vector, so it holds only until the list is changed.
peopleInfo* UIHeroRecruitSelect::Shown() const {
    std::vector<peopleInfo>& people = DataManager::Instance()->*mList;
    const bool there = mPlace >= 0 && mPlace < static_cast<int>(people.size()) && people[mPlace].classId > 0;
    return there ? &people[mPlace] : nullptr;
}

void UIHeroRecruitSelect::UpdateInfo() {
    const peopleInfo* person = Shown();
    // Keeps the last picture when the candidate is gone.
    if (!person) return;
    // Name and attributes use the same level, which is at least 1.
    const int level = std::max(DataHelper::HeroLevelByExp(static_cast<float>(person->exp)), 1);
    UpdateLableWithColor(mHeroName, Helper::LevelAndName(level, person->name), QualityColor(person->quality));
    UpdateLable(mHeroType, heroConfigMgr::Instance()[person->classId].name);
    for (int star = 0; star < static_cast<int>(mStars.size()); ++star)
        UpdateFrame(mStars[star], person->quality > star ? "recruit_star_1.png" : "recruit_star_0.png");
    const HeroAttr attr = Hero::AttrOf(person->classId, SpecialIdOf(*person), level, person->quality);
    for (std::size_t i = 0; i < mAttributes.size(); ++i)
        UpdateLable(mAttributes[i], Format("%'d", attr[kShownAttributes[i].attribute]));
    UpdateLable(mAge, Format("%d", AgeOf(*person)));
    UpdateFrame(mSex, person->gender ? "icon_female.png" : "icon_male.png");
    UpdateLable(mStarSign, starConfigMgr::Instance()[MonthOf(*person)].name);
    ShowTalents(mContainer0, person->talents);
    // Entries of those who are gone still lie in the list, so its size alone would show arrows
    // with nobody to step to.
    const auto count = std::ranges::count_if(People(), [](const peopleInfo& each) { return each.classId > 0; });
    for (Button* arrow : mArrows) arrow->SetVisible(count > 1);
    ShowFigure(mHeroShow, *person, 0.47f);
}

// Goes round the list in one direction until somebody is there, skipping empty places. It tries
// the other places only, and if all are empty it returns to where it was.
void UIHeroRecruitSelect::Step(int by) {
    const int count = static_cast<int>(People().size()), from = mPlace;
    const int first = static_cast<int>((DataManager::Instance()->*mList).size()) - count;
    for (int tried = 1; tried < count; ++tried) {
        // Take an order and three finds: count is 3 and first is 1. From place 1 with by at -1
        // this gives 1 + (0 - 1 + 9) % 3 = 3, the last find. Adding count * count keeps the left
        // side from going negative, as the remainder would be negative too.
        mPlace = first + (from - first + by * tried + count * count) % count;
        if (Shown()) return UpdateInfo();
    }
    mPlace = from;
}

void UIHeroRecruitSelect::OnSelect(Node*, int) {
    peopleInfo* person = Shown();
    // A candidate who is already gone counts as no obstacle, so the dialog closes and the others
    // are redrawn. A reason from Hire is told and leaves the dialog open.
    if (const int why = person ? Helper::Hire(*person) : 0) return UITextTip::Say(why);
    if (UIHero::Self()) UIHero::Self()->UpdateHeroList();
    if (UIHeroRecruit::Self()) UIHeroRecruit::Self()->ShowRecruitHero();
    Remove();
}
