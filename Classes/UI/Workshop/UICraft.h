// Where a shop's goods are made: recipes to choose from, what the chosen one takes, and the queue of jobs below.
// Smithy, armoury, jeweller, alchemist and farm share it; its tag says which of them is at work.
#pragma once
#include <array>
#include <vector>

#include "Button.h"
#include "CellGrid.h"
#include "Screen.h"
#include "Sprite.h"

class UICraftRes;
class UIFoodExpGroup;
class UINewEquInfo;
class UINewProplnfo;

class UICraft : public Screen<UICraft> {
public:
    static void Bind(Binder<UICraft>& layout);

    int Building() const { return mBuilding; }
    void LoadItems1();  // the recipes
    void LoadItems2();  // the queue
    void ShowQueue() { mContainer2->Refresh(); }
    void DoSelect(int recipe);        // and brings it into view
    Node* BringIntoView(int recipe);  // its cell, null when this shop doesn't know it
    int FindCraftId(int part) const;  // the first recipe for it, -1 for none
    void ClickItems2ByIndex(int index);
    void CollectFinished();
    void ShowFood(int type);  // of the farm: 0 all, 1 drinks, 2 meals
    void Refresh();           // after anything was paid, started or collected

    void OnMaking(Node* sender, int event);
    void OnEquMax(Node* sender, int event);
    void OnFoodType(Node* sender, int event);
    void OnLike(Node* sender, int event);
    void OnHide(Node* sender, int event);
    void OnAddPlace(Node* sender, int event);

private:
    void OnEntered() override;
    void Follow();
    void Choose(int recipe);
    void ShowRecipe();      // all about the chosen one
    int FreePlace() const;  // -1 for none
    void ShowPrices();      // of one piece, and of all that can be started now

    CellGrid *mContainer = nullptr, *mContainer2 = nullptr;
    Node *mBg = nullptr, *mBtnMake = nullptr;
    Button *mCheckBtn = nullptr, *mLike = nullptr;
    std::array<Button*, 3> mFoodTypes{};
    Label *mNeedCoin = nullptr, *mAllCoins = nullptr;
    Label *mTip = nullptr, *mText = nullptr, *mCount = nullptr, *mEmpty = nullptr;
    UICraftRes* mRes = nullptr;
    UINewEquInfo* mGear = nullptr;
    UINewProplnfo* mProp = nullptr;
    UIFoodExpGroup* mFood = nullptr;

    int mBuilding = 0, mRecipe = 0, mFoodType = 0;
    int mPieces = 1;  // that the price of all was shown for
    bool mInStock = false;
    std::vector<int> mRecipes;
};

class UINewProplnfo : public Screen<UINewProplnfo> {
public:
    static void Bind(Binder<UINewProplnfo>& layout);
    void UpdateInfo(int recipe);

private:
    Label *mName = nullptr, *mIntro = nullptr;
    Sprite* mIcon = nullptr;
};
