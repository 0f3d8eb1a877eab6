// All buildings of the town side by side, each with what its next level asks for and the button that begins it.
#pragma once
#include <array>
#include <vector>

#include "Button.h"
#include "CellGrid.h"
#include "Label.h"
#include "NineSlice.h"
#include "Screen.h"
#include "Sprite.h"

class UIBuilding : public Screen<UIBuilding> {
public:
    static void Bind(Binder<UIBuilding>& layout);
    void LoadItems(bool all);  // or only those where something can be done now
    void Reload();             // what they need by now, each in its place

private:
    void OnEntered() override;
    void ShowArrows();

    CellGrid* mContainer = nullptr;
    Node *mBtnLeft = nullptr, *mBtnRight = nullptr, *mChoice = nullptr;
    Label* mEmpty = nullptr;
    std::vector<int> mBuildings;
    bool mAll = true;
};

class UIBuildingItem : public Screen<UIBuildingItem> {
public:
    static void Bind(Binder<UIBuildingItem>& layout);
    void UpdateInfo(int building);
    void OnBuilding(Node*, int);
    void OnComplete(Node* sender, int event);

private:
    void OnVisitor(Node*, int);
    void Hurry(Node* sender, int event);
    void ShowProgress(int secondsLeft);

    Label *mName = nullptr, *mLevel = nullptr, *mDecrption = nullptr, *mTime = nullptr, *mNeedCoin = nullptr,
          *mNeedDiamond = nullptr, *mText = nullptr, *mVisitorTotal = nullptr;
    Sprite* mIcon = nullptr;
    NineSlice* mBar = nullptr;
    std::array<Button*, 3> mMIcon{};
    std::array<Label*, 3> mMIconNum{};
    Button* mBtnBuild = nullptr;
    Node *mRoot0 = nullptr, *mRoot1 = nullptr, *mRoot2 = nullptr;  // what it takes; the time; the work under way
    Node* mVisitor = nullptr;
    int mBuilding = 0, mHurried = 0;
};

// One building in a single line, whose dialogs build it and hurry the work. Its tag is the building.
class UIBuildingItem2 : public Screen<UIBuildingItem2> {
public:
    static void Bind(Binder<UIBuildingItem2>& layout);

private:
    void OnEntered() override;
    void Load();

    Sprite* mIcon = nullptr;
    Label *mName = nullptr, *mLevel = nullptr, *mText = nullptr;
};
