// The warehouse. Shops and the town's menu (tags 1, 2, 3 and 5) show the pieces that have left the shelf, the guild and
// the alchemy shop what lies in store, piece by piece. Several can be chosen, to be sold or scrapped together; nothing
// is chosen but by the player's own tap.
#pragma once
#include <set>

#include "CellGrid.h"
#include "GoodsScreen.h"

class UINewEquInfo;
class UINewMaterialnfo;

class UIHouseBag : public GoodsScreen<UIHouseBag> {
public:
    static void Bind(Binder<UIHouseBag>& layout);
    void OnSale(Node* sender, int event);
    void OnDestory(Node* sender, int event);
    void OnSelectSame(Node*, int);
    void OnSelectAll(Node*, int);

private:
    void OnEntered() override;
    void OnLeaving() override;
    void LoadItems() override;  // another list, from its beginning
    void ShowGoods();
    void OnLabel(Node* sender, int event);
    bool IsOffShelf() const;
    int WhyEmpty() const;  // where no filter hides anything
    void Press(int index);
    void Inform(int index);
    void ShowChoice();
    std::vector<SortItem> Chosen() const;  // as they lie in the list
    void Sell(int price);
    void DropChosen();  // they have gone

    CellGrid* mContainer = nullptr;
    UINewEquInfo* mEqu = nullptr;
    UINewMaterialnfo* mMaterial = nullptr;
    Node *mInfo = nullptr, *mLabels = nullptr, *mBtnSelectSame = nullptr;
    Button *mBtnSale = nullptr, *mBtnDestory = nullptr;
    Label *mText = nullptr, *mTitle = nullptr, *mTapFirst = nullptr;
    std::vector<SortItem> mGoods;
    std::set<SortItem> mChosen;
    int mShown = 0;   // the place of what stands beside the list
    int mLast = 0;    // its key
    int mLabel = -1;  // why a piece is not on the shelf; -1: any reason
};
