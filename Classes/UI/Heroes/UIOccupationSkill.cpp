/*
 * Shows the skills of one class as cells, one for each level, and explains the chosen level in
 * mInfo. ShowHall finds a fitting class, ShowClass loads its skills and finds a fitting level,
 * Choose stores that level's code in mContainer, and Refresh draws times, cells and info from it.
 * Each leads on to the next, except that a class without skills ends the chain in ShowClass.
 * KeepUp and the countdowns come in at Refresh and so leave the player's choice alone.
 */
#include "UIOccupationSkill.h"

#include <algorithm>
#include <ranges>

#include "ChoiceButtons.h"
#include "ClassSkills.h"
#include "Countdown.h"
#include "DataManager.h"
#include "Fill.h"
#include "Format.h"
#include "KeepUp.h"
#include "Signs.h"
#include "Study.h"
#include "UIOccupationSkillInfo.h"
#include "buildingConfig.h"
#include "heroConfig.h"
#include "skillConfig.h"

namespace {

constexpr int kLevels = 6, kFirstClass = 2;

// Turns the place of a button, counted from 0, into a hall: place 0 stands for class 2, place 1
// for class 3.
int HallAt(int index) {
    return Building::HallOf(kFirstClass + index);
}

// Here hall is the button's place, not the building that HallAt returns. Which 0 is the base class
// itself, higher numbers its advanced classes.
int ClassAt(int hall, int which) {
    const int base = kFirstClass + hall;
    return which ? heroConfig::AdvancedOf(base, which) : base;
}

// What the hall researches, otherwise what it could begin with.
std::vector<const skillConfig*> Lessons(int hall) {
    // Code 0 means that no research is running. A running one is the sole lesson; otherwise the
    // list may be empty, which callers must allow for.
    const int code = Helper::ResearchedCode(hall);
    if (code == 0) return Helper::LessonsToResearch(hall);
    return {&skillConfigMgr::Instance().At(skillConfig::IdOf(code), skillConfig::LevelOf(code))};
}

}  // namespace

void UIOccupationSkill::Bind(Binder<UIOccupationSkill>& layout) {
    layout.Member("mContainer", &UIOccupationSkill::mContainer);
    layout.Members("mBtn", &UIOccupationSkill::mHalls);
    layout.Members("mTime", &UIOccupationSkill::mTimes);
    layout.Members("mOccupation", &UIOccupationSkill::mClasses);
    layout.Members("mName", &UIOccupationSkill::mNames);
    layout.Member("mInfo", &UIOccupationSkill::mInfo);
    layout.Press("OnHall", &UIOccupationSkill::OnHall);
    layout.Press("OnOccupation", &UIOccupationSkill::OnOccupation);
}

void UIOccupationSkill::OnEntered() {
    mContainer->SetCells<UIOccupationSkillPageItem>("UIOccupationSkillPageItem.ccbi",
                                                    [this](UIOccupationSkillPageItem& cell, int index) {
                                                        // Six cells in a row belong to one skill. Index 8
                                                        // gives 8 / 6 = 1 and 8 % 6 + 1 = 3, the third level
                                                        // of the second skill. The press below must count in
                                                        // the same way, or a tap would choose another level
                                                        // than the one drawn.
                                                        const int code = mSkills[index / kLevels] + index % kLevels + 1;
                                                        cell.UpdateInfo(code, code == mContainer->Chosen());
                                                    });
    mContainer->SetPress([this](int index) { Choose(mSkills[index / kLevels] + index % kLevels + 1); });
    // Comes before KeepUp, so that a level has been chosen when Refresh is first called from
    // there.
    ShowHall(Data());
    KeepUp(*this, [this] { Refresh(); });
}

void UIOccupationSkill::OnLeaving() {
    DataManager::Instance()->Save(true);
}

void UIOccupationSkill::OnHall(Node* sender, int) {
    // A tap on the hall already shown is ignored, as it would throw away the chosen class and
    // level.
    if (!IsLit(sender)) ShowHall(sender->Tag());
}

void UIOccupationSkill::OnOccupation(Node* sender, int) {
    if (!IsLit(sender)) ShowClass(sender->Tag());
}

void UIOccupationSkill::ShowHall(int hall) {
    mHall = hall;
    for (int i = 0; i < static_cast<int>(mHalls.size()); ++i) mHalls[i]->SetHighlighted(i == hall);
    for (int i = 0; i < static_cast<int>(mClasses.size()); ++i)
        UpdateLable(mClasses[i], heroConfigMgr::Instance()[ClassAt(hall, i)].name);
    int which = static_cast<int>(mClasses.size()) - 1;
    // Goes down from the last class to the one that the first lesson belongs to. Without lessons,
    // or without a match, it ends at 0, the base class.
    const auto lessons = Lessons(HallAt(hall));
    while (which > 0 && (lessons.empty() || ClassAt(hall, which) != lessons.front()->classId)) --which;
    ShowClass(which);
}

// First the level that is to be researched next, or is being researched: of a skill that somebody waits for, if any.
void UIOccupationSkill::ShowClass(int which) {
    constexpr int everyLevel = 999;
    for (int i = 0; i < static_cast<int>(mClasses.size()); ++i) mClasses[i]->SetHighlighted(i == which);
    mSkills = DataManager::Instance()->GetStudySkills(HallAt(mHall), ClassAt(mHall, which), everyLevel);
    // Places beyond the last skill get an empty name, or that of the class shown before would
    // stay.
    for (std::size_t i = 0; i < mNames.size(); ++i)
        UpdateLable(mNames[i],
                    i < mSkills.size() ? skillConfigMgr::Instance().At(mSkills[i], 1).name : std::string_view());
    mContainer->Show(mSkills.size() * kLevels);
    if (mSkills.empty()) return;
    int first = mSkills.front();
    // Going backwards lets the earliest fitting lesson be the last to set first, so it wins. If
    // none belongs to this class, its first skill stays.
    for (const skillConfig* lesson : Lessons(HallAt(mHall)) | std::views::reverse)
        if (std::ranges::count(mSkills, lesson->id)) first = lesson->id;
    // Levels count from 1. With 2 researched this gives 2 % 6 + 1 = level 3; with all 6 researched
    // it wraps round to level 1 instead of a seventh that has no cell.
    Choose(first + Helper::ResearchedLevel(first) % kLevels + 1);
}

void UIOccupationSkill::Choose(int code) {
    // Refresh reads the choice back from mContainer, so it has to be stored first.
    mContainer->Choose(code);
    Refresh();
}

void UIOccupationSkill::Refresh() {
    for (int i = 0; i < static_cast<int>(mTimes.size()); ++i) {
        // The hall is copied into the function, which therefore does not depend on the loop's i
        // when the countdown asks again later.
        const auto left = [hall = HallAt(i)] { return Helper::SkillResearchLeft(hall); };
        mTimes[i]->Parent()->SetVisible(left() > 0);
        CountDown(mTimes[i], left, [this] { Refresh(); });
    }
    mContainer->Refresh();
    mInfo->UpdateInfo(mContainer->Chosen());
}

void UIOccupationSkillPageItem::Bind(Binder<UIOccupationSkillPageItem>& layout) {
    layout.Member("mBk", &UIOccupationSkillPageItem::mBk);
    layout.Member("mIcon", &UIOccupationSkillPageItem::mIcon);
    layout.Member("mClock", &UIOccupationSkillPageItem::mClock);
    layout.Member("mName", &UIOccupationSkillPageItem::mName);
    layout.Member("mStudyLv", &UIOccupationSkillPageItem::mStudyLv);
    layout.Member("mPircePercent", &UIOccupationSkillPageItem::mPircePercent);
    layout.Press("OnSkill", &UIOccupationSkillPageItem::OnSkill);
}

void UIOccupationSkillPageItem::UpdateInfo(int code, bool chosen) {
    const int skill = skillConfig::IdOf(code), number = skillConfig::LevelOf(code);
    const skillConfig& level = skillConfigMgr::Instance().At(skill, number);
    const bool researched = number <= Helper::ResearchedLevel(skill);
    // The present fee as a share of the full one: 150 of 200 gives 75. Division rounds down, so
    // even a small discount falls below 100 and is coloured red. A level without a fee counts as
    // 100, which also avoids dividing by zero.
    const int percent = level.studyFee > 0 ? Helper::StudyFee(level) * 100 / level.studyFee : 100;
    UpdateFrame(mBk, chosen ? "card_on.png" : "card.png");
    // The picture is named after the skill's first level, so all its levels share one.
    UpdateFrame(mIcon, Format("zy_%d.png", skill + 1));
    mIcon->SetOpacity(researched ? 255 : 90);
    // The clock marks just the level that its hall is researching, not the whole skill.
    mClock->SetVisible(Helper::ResearchedCode(level.hallBuildingId) == code);
    UpdateLable(mName, Format("Lv.%d", number));
    UpdateLable(mStudyLv, Format("%d", level.minHeroLevel));
    mPircePercent->Parent()->SetVisible(researched && !level.innate);
    UpdateLableWithColor(mPircePercent, Format("%d%%", percent), percent < 100 ? Color::Red : Color::Green);
}
