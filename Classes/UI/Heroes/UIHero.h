// The roster: a strip of the town's heroes, and below it all about the chosen one. Beside his figure pages take turns,
// which kTabs in the source lists; they are RosterPanels and follow the choice.
#pragma once
#include <array>
#include <vector>

#include "Button.h"
#include "CellGrid.h"
#include "Screen.h"
#include "Sprite.h"

class Hero;
class UIHeroAttr;

class UIHero : public Screen<UIHero> {
public:
    static void Bind(Binder<UIHero>& layout);

    enum Page { Attributes, Skills, Gifts, Bag };
    void DoSelect(const Hero* hero, Page page);  // for other screens that have opened the roster

    Hero* Chosen() const;         // null when nobody is chosen, or when he has left
    void UpdateHeroList();        // heroes have come or gone
    void ShowAttrInfo(int hero);  // chooses him
    void UpdateHero();            // the chosen one has changed

    void OnDel(Node* sender, int event);
    void OnRecruit(Node* sender, int event);
    void OnSort(Node* sender, int event);
    void OnSort_(Node* sender, int event);
    void OnJobClick(Node* sender, int event);

private:
    void OnEntered() override;
    void OnLeaving() override;
    void Open(int tab);
    void ChooseJob(int job, const Node* sender);
    void FoldMenus();

    CellGrid* mContainer = nullptr;
    Node *mPanels = nullptr, *mNobody = nullptr, *mSortBk = nullptr, *mJobBk = nullptr;
    Button *mSortTitle = nullptr, *mJobTitle = nullptr;
    UIHeroAttr* mSheet = nullptr;
    std::array<Button*, 8> mBtns{};
    Label* mJobNum = nullptr;
    std::array<Label*, 6> mJobNums{};
    std::vector<int> mHeroes;
    int mSort = 0, mJob = -1, mBuilding = -1;
};

class UIHeroItem_ : public Screen<UIHeroItem_> {
public:
    static void Bind(Binder<UIHeroItem_>& layout);
    void UpdateInfo(const Hero* hero, int sort, bool chosen);
    void OnClick(Node*, int) { CellGrid::Press(*this); }

private:
    Sprite *mQuality = nullptr, *mHead = nullptr;
    Node* mGuanZhu = nullptr;
    Label* mCurAttr = nullptr;
    Button* mBtnSelect = nullptr;
    std::array<Sprite*, 6> mEquState{};  // what he wears: grey nothing, yellow as good as he can have
};
