// The farm's kitchen, which turns ingredients into portions at once, and its fields, where crops are switched on and
// off.
#pragma once
#include <array>
#include <vector>

#include "Button.h"
#include "CellGrid.h"
#include "Product.h"
#include "Screen.h"
#include "Slider.h"
#include "Sprite.h"

class UIEquResContidon;

// A dish or an ingredient: how many there are, and what one costs.
class UICropProcessItem : public Screen<UICropProcessItem> {
public:
    static void Bind(Binder<UICropProcessItem>& layout);
    void UpdateInfo(int good, std::string_view name, int coins, bool chosen);
    void OnSelect(Node*, int) { CellGrid::Press(*this); }

private:
    Button* mBtn = nullptr;
    Sprite* mIcon = nullptr;
    Label *mNum = nullptr, *mName = nullptr, *mNeedCoin = nullptr;
};

class UICropProcessItemInfo : public Screen<UICropProcessItemInfo> {
public:
    static void Bind(Binder<UICropProcessItemInfo>& layout);
    void UpdateInfo(int food);
    void valueChanged1(Node* sender, int event);
    void OnMaking(Node* sender, int event);

private:
    Sprite* mIcon = nullptr;
    Label *mName = nullptr, *mIntro = nullptr, *mCurNum = nullptr, *mTime = nullptr, *mNeedCoin = nullptr;
    std::array<UIEquResContidon*, 3> mNeeds{};  // the farm and two ingredients
    Slider* mBar = nullptr;
    Button* mBtnMake = nullptr;
    int mFood = -1;
};

class UICropProcess : public Screen<UICropProcess> {
public:
    static void Bind(Binder<UICropProcess>& layout);
    void Refresh() { mContainer->Refresh(); }

private:
    void OnEntered() override;

    CellGrid* mContainer = nullptr;
    UICropProcessItemInfo* mInfo = nullptr;
    std::vector<int> mFoods;
};

class UICropTask : public Screen<UICropTask> {
public:
    static void Bind(Binder<UICropTask>& layout);
    void OnOpen(Node* sender, int event);

private:
    void OnEntered() override;
    void UpdateInfo();

    CellGrid* mContainer = nullptr;
    Sprite* mIcon = nullptr;
    Label *mName = nullptr, *mIntro = nullptr, *mTime = nullptr, *mCoin = nullptr;
    Button* mBtnOpen = nullptr;
    std::vector<int> mIngredients;
};
