// What belongs to an order of many pieces: how many, what is forged into them, how long it still takes, what came of
// it.
#pragma once
#include <array>
#include <vector>

#include "Batch.h"
#include "Button.h"
#include "CellGrid.h"
#include "NineSlice.h"
#include "Screen.h"
#include "Slider.h"
#include "Sprite.h"

// Declares the five dialogs that accompany a batch order, plus a helper that writes a forged
// quality into two labels. Each dialog is a Screen of its own type: Bind ties the names used in
// the layout to the members and handlers, and a static Show opens it with what it has to tell. The
// order is known by its recipe id, which the ordering, waiting and selecting dialogs keep for
// their later button presses. Widget pointers start null and get their values through Bind.
class UIManufactureCost;
class UINewEquInfo;

void ShowQuality(Label* name, Label* chance, Helper::ForgedQuality quality);

class UIManufactureBatch : public Screen<UIManufactureBatch> {
public:
    static void Bind(Binder<UIManufactureBatch>& layout);
    UIManufactureBatch() { TakeAllTouches(); }
    static void Show(int recipe, const std::vector<int>& gear);
    void valueChanged1(Node* sender, int event);
    void OnOk(Node* sender, int event);
    void OnBack(Node*, int) { Remove(); }

private:
    void OnEntered() override;

    Label *mText0 = nullptr, *mText1 = nullptr;  // how many, and their price
    Slider* mBar = nullptr;
    UIManufactureCost* mCost = nullptr;
    int mRecipe = 0;
    // Kept beside the recipe because Show receives both together, while the presses that follow
    // bring only a sender and an event.
    std::vector<int> mGear;
};

class UIManufactureBatchTime : public Screen<UIManufactureBatchTime> {
public:
    static void Bind(Binder<UIManufactureBatchTime>& layout);
    static void Show(int recipe);        // nothing without an order for it
    void OnOk(Node* sender, int event);  // finishes it for diamonds
    void OnNo(Node* sender, int event);  // cancels it
    void OnBack(Node*, int) { Remove(); }

private:
    void OnEntered() override;
    void OnLeaving() override;

    Label *mText0 = nullptr, *mText1 = nullptr, *mText2 = nullptr, *mText3 = nullptr, *mNeedCoin = nullptr;
    NineSlice* mTimeBar = nullptr;
    UIManufactureCost* mCost = nullptr;
    int mRecipe = 0, mSound = 0;
};

class UIManufactureSelect : public Screen<UIManufactureSelect> {
public:
    static void Bind(Binder<UIManufactureSelect>& layout);
    static void Show(int recipe);
    void OnOK(Node* sender, int event);
    void OnReturn(Node*, int) { Remove(); }

private:
    void OnEntered() override;
    void Toggle(int index);
    std::vector<int> Marked() const;
    void Refresh();

    CellGrid* mContainer = nullptr;
    Label *mSuCaiNum = nullptr, *mText0 = nullptr, *mText1 = nullptr;
    int mRecipe = 0;
    // A mark is an index into mGear and not a key: with keys 501, 502 and 503, mark 1 means 502.
    // Reordering or shortening mGear without adjusting mMarks would move the marks to other
    // pieces.
    std::vector<int> mGear, mMarks;  // item keys, and places among them
};

class UIManufactureResult : public Screen<UIManufactureResult> {
public:
    static void Bind(Binder<UIManufactureResult>& layout);
    UIManufactureResult() { CloseOnTap(); }
    static void Show(const Helper::Batch& batch);

private:
    void OnEntered() override;

    Label* mText = nullptr;
    // The empty braces set all three pointers to null until the layout is bound.
    std::array<Label*, 3> mPoints{};
    UINewEquInfo* mGear = nullptr;
};

class UIManufactureResult2 : public Screen<UIManufactureResult2> {
public:
    static void Bind(Binder<UIManufactureResult2>& layout);
    static void Show(int recipe, int count);
    void OnYes(Node*, int) { Remove(); }

private:
    Sprite* mIcon = nullptr;
    Label* mNum = nullptr;
};
