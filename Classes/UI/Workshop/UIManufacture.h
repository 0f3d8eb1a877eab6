// Many pieces at once: recipes by the part that they are for, how many of the chosen one, and what gear is forged into
// them. Either they are there at once, or an order works on them and may bring a better quality.
#pragma once
#include <array>
#include <vector>

#include "Button.h"
#include "CellGrid.h"
#include "Screen.h"
#include "Slider.h"
#include "Sprite.h"

class UICraftRes;
class UIManufactureCost;

class UIManufacture : public Screen<UIManufacture> {
public:
    static void Bind(Binder<UIManufacture>& layout);

    int Recipe() const { return mRecipe; }
    void ShowItems();  // the recipes for the open tab
    void UpdateItemInfo(int recipe);
    void ShowSelectItems(std::vector<int> gear);  // what is forged into each piece

    void OnHide(Node* sender, int event);
    void OnSelect(Node* sender, int event);  // another quality of the same; its tag is the quality less one
    void OnMaking(Node* sender, int event);
    void OnBatch(Node* sender, int event);
    void OnAddItem(Node* sender, int event);
    void valueChanged1(Node* sender, int event);

private:
    void OnEntered() override;
    void OnLeaving() override;
    void OpenTab(int part);
    int Number() const;

    CellGrid* mContainer = nullptr;
    Node* mBg = nullptr;
    Button *mCheck = nullptr, *mBtnMake = nullptr;
    std::array<Button*, 5> mBtnSels{};
    Slider* mBar = nullptr;
    Label *mCurNum = nullptr, *mNeedCoin = nullptr, *mText0 = nullptr, *mText1 = nullptr;
    UIManufactureCost* mCost = nullptr;

    std::vector<int> mRecipes, mGear;
    int mPart = 1, mRecipe = 0;
    bool mInStock = false;
};

class UIManufactureItem : public Screen<UIManufactureItem> {
public:
    static void Bind(Binder<UIManufactureItem>& layout);
    void UpdateItemInfo(int recipe, bool chosen);
    void OnClick(Node*, int) { CellGrid::Press(*this); }

private:
    Button* mBtn = nullptr;
    Sprite *mQuality = nullptr, *mIcon = nullptr, *mState = nullptr;
    Label *mName = nullptr, *mLevel = nullptr, *mNum = nullptr, *mMakeNum = nullptr;
};

// What some pieces take: materials, time, and the gear that is forged into them.
class UIManufactureCost : public Screen<UIManufactureCost> {
public:
    static void Bind(Binder<UIManufactureCost>& layout);
    void UpdateInfo(int recipe, int count, const std::vector<int>& gear);

private:
    Sprite *mQulity = nullptr, *mIcon = nullptr;
    UICraftRes* mRes = nullptr;
    CellGrid* mPieces = nullptr;
    std::vector<int> mGear;
};
