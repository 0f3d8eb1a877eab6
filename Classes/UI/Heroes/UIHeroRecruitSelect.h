// All about one candidate, and the button that hires him. He is known by his list and his place in it, as a refresh may
// empty the list.
#pragma once
#include <array>
#include <span>
#include <vector>

#include "Button.h"
#include "Screen.h"
#include "ShownAttributes.h"
#include "Sprite.h"

struct peopleInfo;
struct PeopleState;
class ScrollView;

class UIHeroRecruitSelect : public Screen<UIHeroRecruitSelect> {
public:
    using Candidates = std::vector<peopleInfo> PeopleState::*;
    static void Bind(Binder<UIHeroRecruitSelect>& layout);
    static void Open(Candidates list, int place);  // in the dialog that is open, if there is one

    void OnSelect(Node* sender, int event);
    void OnLeft(Node*, int) { Step(-1); }
    void OnRight(Node*, int) { Step(1); }
    void OnBack(Node*, int) { Remove(); }

private:
    void OnLoaded() override;
    void OnLeaving() override;
    std::span<peopleInfo> People() const;
    peopleInfo* Shown() const;  // null once he has joined
    void UpdateInfo();
    void Step(int by);

    Node *mHeroShow = nullptr, *mBg = nullptr;
    Label *mHeroName = nullptr, *mHeroType = nullptr, *mAge = nullptr, *mStarSign = nullptr;
    AttributeLabels mAttributes{};
    std::array<Sprite*, 5> mStars{};
    std::array<Button*, 2> mArrows{};
    Sprite* mSex = nullptr;
    ScrollView* mContainer0 = nullptr;
    Candidates mList = nullptr;
    int mPlace = -1;
};
