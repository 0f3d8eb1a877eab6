// The roster's two pages of what the chosen hero can do, by its Data: 0 what he was born with and what his class has
// taught him, 1 the talents that he studies with his points.
#pragma once
#include <array>
#include <vector>

#include "Button.h"
#include "CellGrid.h"
#include "RosterPanel.h"
#include "Screen.h"

class ScrollView;
class UISkillItem;

class UIHeroSkill : public Screen<UIHeroSkill, RosterPanel> {
public:
    static void Bind(Binder<UIHeroSkill>& layout);
    void UpdateInfo() override;
    void OnStudy(Node* sender, int event);
    void OnReset(Node* sender, int event);
    void OnSkillAi(Node* sender, int event);

private:
    void OnEntered() override;

    std::array<Node*, 2> mBgs{};
    ScrollView* mContainer0 = nullptr;
    CellGrid *mContainer1 = nullptr, *mContainer2 = nullptr;
    Label *mSkillPoint = nullptr, *mEmpty = nullptr;
    Button *mStudy = nullptr, *mReset = nullptr, *mSkillAi = nullptr;
    std::vector<int> mTalents, mSkills, mStudied;
};

// All skills of his class, and of the one before it.
class UIHeroSkillSetting : public Screen<UIHeroSkillSetting> {
public:
    static void Bind(Binder<UIHeroSkillSetting>& layout);
    UIHeroSkillSetting() { TakeAllTouches(); }
    void LoadSkill(const Hero& hero);
    void OnClose(Node*, int) { Remove(); }

private:
    std::array<UISkillItem*, 6> mSkills{};
    Node* mSecond = nullptr;  // the row of advanced classes
};
