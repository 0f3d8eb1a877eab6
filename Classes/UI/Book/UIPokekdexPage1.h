// The book's page of equipment: eighteen recipes at a time, the learned ones in the colour of their quality.
#pragma once
#include <array>

#include "Button.h"
#include "Screen.h"
#include "Sprite.h"

class UIPokekdexPage1Item : public Screen<UIPokekdexPage1Item> {
public:
    static void Bind(Binder<UIPokekdexPage1Item>& layout);
    void UpdateInfo(int place, int recipe);  // 0: the place stays empty
    void OnBtn(int place, Node* sender);

private:
    std::array<Sprite*, 3> mQualitys{}, mIcons{};
    std::array<Label*, 3> mNums{}, mNames{};
    std::array<int, 3> mRecipes{};
};

class UIPokekdexPage1 : public Screen<UIPokekdexPage1> {
public:
    static void Bind(Binder<UIPokekdexPage1>& layout);
    void DoSelect(int number);  // turns to the recipe of that number
    void OnLeft(Node*, int) { Turn(mPage - 1); }
    void OnRight(Node*, int) { Turn(mPage + 1); }

private:
    void OnEntered() override { Turn(0); }
    void Turn(int page);

    Label* mCount = nullptr;
    Button *mLeft = nullptr, *mRight = nullptr;
    std::array<UIPokekdexPage1Item*, 6> mRows{};
    int mPage = 0;
};
