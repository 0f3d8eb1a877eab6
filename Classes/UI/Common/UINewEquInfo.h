// What a piece of equipment is and gives, beside a list of goods; of meals and potions, what they do for whoever takes
// them. Screens embed it and fill it for the chosen piece.
#pragma once
#include "Screen.h"
#include "ShownAttributes.h"
#include "Sprite.h"

class UIFoodExpGroup;

class UINewEquInfo : public Screen<UINewEquInfo> {
public:
    static void Bind(Binder<UINewEquInfo>& layout);
    void UpdateInfo(int itemKey);
    void HideIntro();                              // where a screen needs its place
    void MarkNeeds(bool hisClass, bool hisLevel);  // who may wear it: what a hero lacks for it is red

private:
    Label *mName = nullptr, *mIntro = nullptr, *mLevel = nullptr, *mClass = nullptr, *mType = nullptr,
          *mPostion = nullptr;
    Node* mValues = nullptr;  // all below the intro, whose place it takes when that is hidden
    UIFoodExpGroup* mFood = nullptr;
    AttributeLabels mAttributes{};
    Sprite *mQuality = nullptr, *mIcon = nullptr;
};
