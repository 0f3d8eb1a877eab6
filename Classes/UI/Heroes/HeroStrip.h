// A strip of heroes on top of a screen, and its two menus: whose jobs it shows, and in which order. Somebody is always
// chosen, unless it is empty.
#pragma once
#include <array>
#include <functional>
#include <vector>

#include "Button.h"
#include "CellGrid.h"
#include "Screen.h"
#include "Sprite.h"

class Hero;

class HeroStrip : public Screen<HeroStrip> {
public:
    static void Bind(Binder<HeroStrip>& layout);

    std::function<bool(const Hero&)> shows;  // everybody without it
    std::function<void()> onChoice;
    bool givesAway = false;  // whoever is chosen leaves: it begins with him whom the town would miss least

    void Load();        // anew, and with it the choice
    void CloseRanks();  // the chosen one has left: whoever stands in his place is chosen
    void Choose(int hero);
    bool Show(int hero);   // chooses him and brings him into view, whatever his job; false when he is not here
    void Refresh();        // they have changed
    Hero* Chosen() const;  // null when he has left
    bool IsEmpty() const { return mHeroes.empty(); }

    void OnSort(Node* sender, int event);
    void OnSort_(Node* sender, int event);
    void OnJobClick(Node* sender, int event);

private:
    void OnLoaded() override;
    void OnEntered() override;
    std::vector<Hero*> OfJob(int job) const;
    std::vector<Hero*> List();  // sorted anew
    bool ChooseJob(int job);    // false when it was chosen already

    CellGrid* mContainer = nullptr;
    Node *mSortBk = nullptr, *mJobBk = nullptr, *mNobody = nullptr;
    Button *mSortTitle = nullptr, *mJobTitle = nullptr;
    Label* mJobNum = nullptr;
    std::array<Label*, 6> mJobNums{};
    std::vector<int> mHeroes;
    int mSort = 0, mJob = -1;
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
