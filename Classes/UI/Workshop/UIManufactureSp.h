// Medals: what they are made of, and one more at a press.
#pragma once
#include <array>
#include <vector>

#include "Button.h"
#include "CellGrid.h"
#include "Screen.h"
#include "Sprite.h"

// Holds no field for the chosen recipe: mContainer keeps it, so that cells and details agree.
class UIManufactureSp : public Screen<UIManufactureSp> {
public:
    static void Bind(Binder<UIManufactureSp>& layout);
    void LoadItems();
    void OnHide(Node* sender, int event);
    void OnMake(Node* sender, int event);

private:
    void OnEntered() override;
    void UpdateItemInfo();

    CellGrid* mContainer = nullptr;
    Button* mCheck = nullptr;
    Node* mAbout = nullptr;
    // Goes with mTexts by index: entry i of both shows material i of the recipe, so the two arrays
    // must stay the same size.
    std::array<Button*, 3> mBtns{};
    std::array<Label*, 3> mTexts{};
    Label *mNeedCoin = nullptr, *mName = nullptr, *mIntro = nullptr, *mEmpty = nullptr;
    Sprite* mIcon = nullptr;

    // Cells find their recipe here by index, so it must match what mContainer shows.
    std::vector<int> mRecipes;
    bool mMakeable = false;  // leaves out what the materials don't suffice for
};

class UIManufactureItemSp : public Screen<UIManufactureItemSp> {
public:
    static void Bind(Binder<UIManufactureItemSp>& layout);
    void UpdateInfo(int recipe, bool chosen);
    // The cell keeps no index; the grid passes one to the handler from SetPress.
    void OnClick(Node*, int) { CellGrid::Press(*this); }

private:
    Button* mBtn = nullptr;
    Sprite *mQuality = nullptr, *mIcon = nullptr;
    Label *mName = nullptr, *mLevel = nullptr, *mNum = nullptr;
};
