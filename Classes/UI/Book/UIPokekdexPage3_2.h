// The stories of a keeper, which open with his level: one of them unfolds at a time and moves the others down. On its
// own the page shows one keeper; in the book arrows lead to all who have stories.
#pragma once
#include <vector>

#include "Button.h"
#include "Screen.h"
#include "ScrollView.h"
#include "Sprite.h"

class UIPokekdexPage3_2Item;

class UIPokekdexPage3_2 : public Screen<UIPokekdexPage3_2> {
public:
    static void Bind(Binder<UIPokekdexPage3_2>& layout);
    void LoadItems(int keeper, bool alone);
    void Unfold(const UIPokekdexPage3_2Item& card);
    void OnBack(Node*, int) { Remove(); }
    void OnLeft(Node*, int) { Step(-1); }
    void OnRight(Node*, int) { Step(1); }

private:
    void OnEntered() override;
    void Step(int by);
    void Place();

    Label *mName = nullptr, *mText1 = nullptr, *mText2 = nullptr, *mText3 = nullptr;
    Sprite* mIcon = nullptr;
    Button *mLeft = nullptr, *mRight = nullptr;
    ScrollView* mContainer = nullptr;
    std::vector<UIPokekdexPage3_2Item*> mCards;
    int mKeeper = -1;
};

class UIPokekdexPage3_2Item : public Screen<UIPokekdexPage3_2Item> {
public:
    static void Bind(Binder<UIPokekdexPage3_2Item>& layout);
    void UpdateInfo(int keeper, int story);
    void OnClick(Node* sender, int event);
    void Fold() { mText->SetVisible(false); }
    float TextHeight() const { return mText->ContentSize().height; }
    bool IsOpen() const { return mText->Visible(); }

private:
    Sprite *mPic = nullptr, *mTip = nullptr;
    Button* mClick = nullptr;
    Label *mName = nullptr, *mText = nullptr;
    int mKeeper = -1, mStory = -1;
};
