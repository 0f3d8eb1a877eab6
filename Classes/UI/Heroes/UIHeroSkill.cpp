/*
 * Fills both roster pages from the chosen hero: UpdateInfo copies his talents, battle skills and
 * studied skills into vectors, and the two cell lists read these by index when they draw a cell.
 * The buttons open the study dialog, show the skills of his classes or reset his studies, and
 * their handlers look the hero up again through Chosen and do nothing without one.
 * UIHeroSkillSetting gets its content from LoadSkill before it is added to UIHero.
 */
#include "UIHeroSkill.h"

#include "DataHelper.h"
#include "DataManager.h"
#include "Fill.h"
#include "Format.h"
#include "Hero.h"
#include "Messages.h"
#include "ScrollView.h"
#include "SkillItems.h"
#include "Study.h"
#include "UIConfirmDlg.h"
#include "UIHero.h"
#include "UIHeroSkillUpdate.h"
#include "UITextTip.h"
#include "buildingConfig.h"

void UIHeroSkill::Bind(Binder<UIHeroSkill>& layout) {
    layout.Members("mBg", &UIHeroSkill::mBgs);
    layout.Member("mContainer0", &UIHeroSkill::mContainer0);
    layout.Member("mContainer1", &UIHeroSkill::mContainer1);
    layout.Member("mContainer2", &UIHeroSkill::mContainer2);
    layout.Member("mSkillPoint", &UIHeroSkill::mSkillPoint);
    layout.Member("mEmpty", &UIHeroSkill::mEmpty);
    layout.Member("mStudy", &UIHeroSkill::mStudy);
    layout.Member("mReset", &UIHeroSkill::mReset);
    layout.Member("mSkillAi", &UIHeroSkill::mSkillAi);
    layout.Press("OnStudy", &UIHeroSkill::OnStudy);
    layout.Press("OnReset", &UIHeroSkill::OnReset);
    layout.Press("OnSkillAi", &UIHeroSkill::OnSkillAi);
}

void UIHeroSkill::OnEntered() {
    mBgs[0]->SetVisible(Data() == 0);
    mBgs[1]->SetVisible(Data() != 0);
    // The cells read the vectors at the time they are drawn, so a vector must be filled before its
    // list is shown, as UpdateInfo does.
    mContainer1->SetCells<UISkillItem>("UISkillItem.ccbi",
                                       [this](UISkillItem& cell, int index) { cell.UpdateInfo(mSkills[index]); });
    mContainer2->SetCells<UIFeatureItem>("UIFeatureItem.ccbi",
                                         [this](UIFeatureItem& cell, int index) { cell.UpdateInfo(mStudied[index]); });
    RosterPanel::OnEntered();
}

void UIHeroSkill::UpdateInfo() {
    constexpr int nothingStudied = 3377;
    const Hero* hero = Chosen();
    if (!hero) return;
    const bool another = IsNew(hero->id);
    std::vector<int> talents;
    for (const auto& [talent, value] : hero->talents)
        if (talent > 0) talents.push_back(talent);
    // The exchange stores the new talents and yields the old ones, so the row is rebuilt only on a
    // change. The child count covers the first run for a hero without talents, where both lists
    // are empty and would compare as equal.
    if (std::exchange(mTalents, talents) != talents || mContainer0->ChildCount() == 0)
        ShowTalents(mContainer0, talents);
    mSkills.clear();
    for (const auto& [code, rest] : hero->battleSkills)
        if (code > 0) mSkills.push_back(code);
    mContainer1->Show(mSkills);
    mStudied.clear();
    // The map holds the code of a skill's first level and the level reached. First code 101 at
    // level 3 gives 101 + 3 - 1 = 103, the code of that level.
    for (const auto& [first, level] : hero->skills) mStudied.push_back(first + level - 1);
    mContainer2->Show(mStudied);
    // A redraw for the same hero keeps the place to which the player has scrolled.
    if (another)
        for (CellGrid* list : {mContainer1, mContainer2}) list->ScrollTo(0);
    mContainer2->SetVisible(!mStudied.empty());
    mEmpty->Parent()->SetVisible(mStudied.empty());
    UpdateLable(mEmpty, Helper::TextFromCode(nothingStudied, Helper::Whole("Adventurers.giftLvMin")));
    mSkillAi->SetEnabled(hero->classId > 1);
    UpdateLable(mSkillPoint, Format("%d", hero->GetStudyPoint()));
    mStudy->SetEnabled(hero->GetStudyPoint() > 0);
    mReset->SetVisible(Helper::StudyPointsUsed(*hero) > 0);
}

void UIHeroSkill::OnStudy(Node*, int) {
    Hero* hero = Chosen();
    auto dialog = hero ? UIHeroSkillUpdate::createNode("UIHeroSkillUpdate.ccbi") : nullptr;
    if (!dialog) return;
    // The dialog finds its hero through this id as soon as it is entered, so it is set before the
    // dialog is added.
    dialog->SetData(hero->id);
    UIHero::Self()->Add(std::move(dialog));
}

// Works in two passes. A press brings a sender and only asks, handing this same method to the
// question as its answer. A call without a sender does the reset, and looks the hero up again
// since he may have changed meanwhile.
void UIHeroSkill::OnReset(Node* sender, int) {
    constexpr int question = 2144, tooFewDiamonds = 2078;
    Hero* hero = Chosen();
    if (!hero) return;
    if (sender)
        return UIConfirmDlg::Ask(Helper::TextFromCode(question), this, &UIHeroSkill::OnReset,
                                 Helper::ForgetPrice(*hero));
    if (!Helper::ForgetStudies(*hero)) return UITextTip::Say(tooFewDiamonds);
    UIHero::Self()->UpdateHero();
}

void UIHeroSkill::OnSkillAi(Node*, int) {
    const Hero* hero = Chosen();
    auto overview = hero ? UIHeroSkillSetting::createNode("UIHeroSkillSetting.ccbi") : nullptr;
    if (!overview) return;
    overview->LoadSkill(*hero);
    UIHero::Self()->Add(std::move(overview));
}

void UIHeroSkillSetting::Bind(Binder<UIHeroSkillSetting>& layout) {
    layout.Members("mSkill", &UIHeroSkillSetting::mSkills);
    layout.Member("mSecond", &UIHeroSkillSetting::mSecond);
    layout.Press("OnClose", &UIHeroSkillSetting::OnClose);
}

// Row 0 takes the base class and row 1 the advanced one, both from the hall of the base class. The
// third skill of row 1 lands in mSkills[1 * 3 + 2], the last of the six. A skill's id plus the
// hero's level in it makes the code shown: id 40 at level 2 gives 42.
void UIHeroSkillSetting::LoadSkill(const Hero& hero) {
    constexpr int everyLevel = 999, inARow = 3;
    const int base = hero.GetHeroClassType(), hall = Building::HallOf(base);
    const auto fill = [&](int row, int classId) {
        const std::vector<int> skills = DataManager::Instance()->GetStudySkills(hall, classId, everyLevel);
        for (int i = 0; i < inARow && i < static_cast<int>(skills.size()); ++i)
            mSkills[row * inARow + i]->UpdateInfo(skills[i] + Helper::GetSkillLevel(hero, skills[i]));
    };
    fill(0, base);
    mSecond->SetVisible(hero.classId != base);
    if (hero.classId != base) fill(1, hero.classId);
}
