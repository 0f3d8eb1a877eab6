// The town's materials, by tabs. What nobody needs is sold here, chests are opened.
#pragma once
#include <array>
#include <vector>

#include "Button.h"
#include "CellGrid.h"
#include "Label.h"
#include "Screen.h"
#include "Sprite.h"
#include "UIAmountDlg.h"

class UINewMaterialnfo;

class UIMaterialBag : public Screen<UIMaterialBag> {
public:
    static void Bind(Binder<UIMaterialBag>& layout);
    // Public because the chest dialog calls it too, once chests have been opened.
    void Refresh();
    // A material's key, not a row, and 0 when nothing is chosen. It needs the grid, so it can't be
    // asked before the layout is bound.
    int Chosen() const { return mContainer->Chosen(); }

private:
    void OnEntered() override;
    void ShowTab(int tab);
    void Choose(int material);
    void OnSale(Node*, int);
    std::optional<UIAmountDlg::Question> HowMany();
    void Sell(int amount);
    void OnBox(Node*, int);

    CellGrid* mContainer = nullptr;
    UINewMaterialnfo* mInfo = nullptr;
    Node* mTabs = nullptr;
    Button *mBtnSale = nullptr, *mBtnBox = nullptr;
    // Keys in the order of the cells: a cell's index is an index into this list, so both must
    // change together, as Refresh does.
    std::vector<int> mMaterials;
    int mTab = 0;
};

// Opens up to ten chests of one kind at once.
class UIOpenBoxDlg : public Screen<UIOpenBoxDlg> {
public:
    static void Bind(Binder<UIOpenBoxDlg>& layout);
    UIOpenBoxDlg() { TakeAllTouches(); }
    void UpdateInfo(int box);
    void OnOk(Node*, int);
    void OnClose(Node*, int) { Remove(); }

private:
    Sprite* mIcon = nullptr;
    Label *mNum = nullptr, *mBoxNum = nullptr, *mDropTip = nullptr;
    Button* mBtnOk = nullptr;
    // Set by UpdateInfo, which has to run before OnOk can open the right chests.
    int mBox = 0;
};
