// What a hero can do, as items of a list: a talent that he was born with, a skill of his class, a talent that he has
// studied. A press on one tells about it.
#pragma once
#include <vector>

#include "Button.h"
#include "Screen.h"
#include "Sprite.h"

class ScrollView;

// A plate as wide as the talent's name.
class UITalentItem : public Screen<UITalentItem> {
public:
    static void Bind(Binder<UITalentItem>& layout);
    // `pending` is -1, or any other number for a talent that is still to be inherited.
    void UpdateInfo(int talentId, int pending = -1);
    void OnInfo(Node* sender, int event);

private:
    Button* mBtn = nullptr;
    int mTalent = -1, mPending = -1;
};

inline constexpr int kLuckyTalent = 2283;  // says how often a merged hero gets a good one

// The talents as plates that flow in lines, as many side by side as fit.
// With a secret one at the end, if somebody may still inherit it.
void ShowTalents(ScrollView* view, std::vector<int> talents, bool andASecret = false);

class UISkillItem : public Screen<UISkillItem> {
public:
    static void Bind(Binder<UISkillItem>& layout);
    void UpdateInfo(int skillCode);  // family + level
    void OnInfo(Node* sender, int event);

private:
    Button* mBtn = nullptr;
    Label* mLevel = nullptr;
    Sprite* mGrade = nullptr;
    int mSkill = -1;
};

class UIFeatureItem : public Screen<UIFeatureItem> {
public:
    static void Bind(Binder<UIFeatureItem>& layout);
    void UpdateInfo(int talentId);
    void OnInfo(Node* sender, int event);

private:
    Button* mBtn = nullptr;
    int mTalent = -1;
};
