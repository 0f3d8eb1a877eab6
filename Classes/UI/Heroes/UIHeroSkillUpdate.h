// A hero studies: he is offered three talents and takes one for a point. The dialog's Data is his id. He can also go on
// by himself until his points are spent.
#pragma once
#include <array>

#include "Button.h"
#include "Screen.h"
#include "Sprite.h"

class Hero;

class UIHeroSkillUpdate : public Screen<UIHeroSkillUpdate> {
public:
    static void Bind(Binder<UIHeroSkillUpdate>& layout);
    UIHeroSkillUpdate() { TakeAllTouches(); }

    void OnStudy(Node* sender, int event);
    void OnRefresh(Node* sender, int event);
    void OnAuto(Node* sender, int event);
    void OnBack(Node*, int) { Remove(); }

private:
    void OnEntered() override;
    void OnLeaving() override;
    Hero* Student() const;
    void UpdateInfo();
    void Choose(int offer);

    std::array<Button*, 3> mBtns{};
    std::array<Node*, 3> mBorders{};
    std::array<Label*, 3> mNames{}, mLevels{};
    Label *mText = nullptr, *mNeedDiamond = nullptr, *mSkillPoint = nullptr;
    Button *mRefresh = nullptr, *mStudy = nullptr, *mAuto = nullptr;
    int mChosen = 0;
    bool mGoesOn = false;
};
