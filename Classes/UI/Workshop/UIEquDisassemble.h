// Breaking gear up: the kept pieces, and beside them what the chosen ones give.
#pragma once
#include <utility>
#include <vector>

#include "Button.h"
#include "GearList.h"
#include "Label.h"
#include "Screen.h"

class UIEquDisassembleInfo;

// Both screens are declared together because this one keeps a pointer to the other, which the
// forward declaration above makes possible.
class UIEquDisassemble : public Screen<UIEquDisassemble> {
public:
    static void Bind(Binder<UIEquDisassemble>& layout);
    void LoadItems();

private:
    void OnEntered() override;
    void Toggle(const ShopItem& piece);

    CellGrid* mContainer = nullptr;
    Label* mText = nullptr;
    UIEquDisassembleInfo* mInfo = nullptr;
    GearList mList;
};

class UIEquDisassembleInfo : public Screen<UIEquDisassembleInfo> {
public:
    static void Bind(Binder<UIEquDisassembleInfo>& layout);
    // Takes its list by value, so the panel can keep its own copy whatever the caller does with
    // its list later.
    void UpdateInfo(ShopItems chosen);
    // Refers to the panel's own list: copy it before doing something that may change mChosen.
    const ShopItems& Chosen() const { return mChosen; }
    void OnDisassemble(Node* sender, int event);

private:
    void OnLoaded() override;

    CellGrid* mContainer = nullptr;
    Label* mNum = nullptr;
    Button* mBtnStart = nullptr;
    ShopItems mChosen;
    // The vector keeps its order and does not itself merge two pairs for the same material.
    std::vector<std::pair<int, int>> mYields;  // material and number
};
