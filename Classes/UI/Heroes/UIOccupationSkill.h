// The school of the class halls: the skills of each class with their six levels, and what each hall researches now. A
// room opens it with its hall as Data, 0 to 3; there are tabs for the others.
#pragma once
#include <array>
#include <vector>

#include "Button.h"
#include "CellGrid.h"
#include "Label.h"
#include "NineSlice.h"
#include "Screen.h"
#include "Sprite.h"

class UIOccupationSkillInfo;

class UIOccupationSkill : public Screen<UIOccupationSkill> {
public:
    static void Bind(Binder<UIOccupationSkill>& layout);

    void Refresh();                              // something has begun, ended, or got another price
    void OnHall(Node* sender, int event);        // by tag, 0 to 3
    void OnOccupation(Node* sender, int event);  // by tag: the hall's class, or one of the two that come after it

private:
    void OnEntered() override;
    void OnLeaving() override;
    void ShowHall(int hall);
    void ShowClass(int which);
    void Choose(int code);

    CellGrid* mContainer = nullptr;
    std::array<Button*, 4> mHalls{};
    std::array<Label*, 4> mTimes{};
    std::array<Button*, 3> mClasses{};
    std::array<Label*, 3> mNames{};
    UIOccupationSkillInfo* mInfo = nullptr;
    std::vector<int> mSkills;
    int mHall = 0;
};

// One level of a skill.
class UIOccupationSkillPageItem : public Screen<UIOccupationSkillPageItem> {
public:
    static void Bind(Binder<UIOccupationSkillPageItem>& layout);
    void UpdateInfo(int code, bool chosen);
    void OnSkill(Node*, int) { CellGrid::Press(*this); }

private:
    NineSlice* mBk = nullptr;
    Sprite *mIcon = nullptr, *mClock = nullptr;
    Label *mName = nullptr, *mStudyLv = nullptr, *mPircePercent = nullptr;
};
