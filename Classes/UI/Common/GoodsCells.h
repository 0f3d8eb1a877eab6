// Goods as cells of a list, 103 x 103: a piece of equipment, and materials or props with their number. A press on one
// tells about it.
#pragma once
#include "Button.h"
#include "Screen.h"
#include "Sprite.h"

class UIHeroBagItemE : public Screen<UIHeroBagItemE> {
public:
    static void Bind(Binder<UIHeroBagItemE>& layout);
    void UpdateInfo(int itemKey);
    void OnClick(Node* sender, int event);

private:
    Sprite *mQuality = nullptr, *mIcon = nullptr;
    int mItem = 0;
};

class UIHeroBagItemM : public Screen<UIHeroBagItemM> {
public:
    static void Bind(Binder<UIHeroBagItemM>& layout);
    void UpdateInfo(int key, int count);  // the number of a material, or the item key of a prop
    void OnClick(Node* sender, int event);

private:
    Sprite* mIcon = nullptr;
    Label* mNum = nullptr;
    int mGood = 0;
};

// Either of the two, for lists that hold both.
class UIGood : public Screen<UIGood> {
public:
    static void Bind(Binder<UIGood>& layout) {
        layout.Member("mGear", &UIGood::mGear);
        layout.Member("mHeap", &UIGood::mHeap);
    }
    void UpdateInfo(int key, int count);

private:
    UIHeroBagItemE* mGear = nullptr;
    UIHeroBagItemM* mHeap = nullptr;
};

// One of the goods that a list lets the player choose from: the bag, the boost, the breaking up, gifts, the ship. It
// lies in a CellGrid, which hears of a press and knows what is chosen.
class UIHouseBagItem : public Screen<UIHouseBagItem> {
public:
    static void Bind(Binder<UIHouseBagItem>& layout);
    // Equipment shows the value that the list is sorted by (as ShowEquAttr), a material how many there are. `better`
    // marks what would be of use to somebody.
    void UpdateInfo(int key, int sortKind, bool chosen, bool better = false);
    Label* Text() const { return mNum; }
    void OnClick(Node* sender, int event);

private:
    Sprite *mQuality = nullptr, *mSelect = nullptr;
    Button* mBtn = nullptr;
    Label* mNum = nullptr;
    Node* mBetter = nullptr;
};

// A material of a list, with its own picture.
class UIMaterialItem : public Screen<UIMaterialItem> {
public:
    static void Bind(Binder<UIMaterialItem>& layout);
    void UpdateInfo(int materialId, std::string_view picture, int count);
    void OnInfo(Node* sender, int event);

private:
    Sprite* mIcon = nullptr;
    Label* mNum = nullptr;
    int mMaterial = -1;
};

// One of the things that production needs: a material, or a building of some level.
class UIEquResContidon : public Screen<UIEquResContidon> {
public:
    static void Bind(Binder<UIEquResContidon>& layout);
    int UpdateInfo(int materialId, int each, int units);  // for how many units the stock lasts; 999 without a need
    void UpdateBuildInfo(int building, int level);

private:
    Sprite* mResIcon = nullptr;
    Label *mResNeedNum = nullptr, *mResName = nullptr, *mResTotalNum = nullptr;
};
