// The book's page of monsters: those that heroes have beaten, and the shadows of the others.
#pragma once
#include "CellGrid.h"
#include "Label.h"
#include "Screen.h"
#include "Sprite.h"

class UIPokekdexPage2 : public Screen<UIPokekdexPage2> {
public:
    static void Bind(Binder<UIPokekdexPage2>& layout);
    void DoSelect(int entry);

private:
    void OnEntered() override;

    CellGrid* mContainer = nullptr;
    Label *mName = nullptr, *mIntro = nullptr, *mText0 = nullptr, *mText1 = nullptr;
    Node* mAniContainer = nullptr;
};

class UIPokekdexPage2Item : public Screen<UIPokekdexPage2Item> {
public:
    static void Bind(Binder<UIPokekdexPage2Item>& layout);
    void UpdateInfo(int entry, bool chosen);
    void OnInfo(Node*, int) { CellGrid::Press(*this); }

private:
    Sprite *mIcon = nullptr, *mSelectSprite = nullptr;
};
