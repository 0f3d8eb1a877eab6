// The roster: a strip of the town's heroes, and below it all about the chosen one. Beside his figure pages take turns,
// which kTabs in the source lists; they are RosterPanels and follow the choice.
#pragma once
#include <array>

#include "Button.h"
#include "HeroStrip.h"
#include "Screen.h"

class Hero;
class UIHeroAttr;

class UIHero : public Screen<UIHero> {
public:
    static void Bind(Binder<UIHero>& layout);

    enum Page { Attributes, Skills, Gifts, Bag };
    void DoSelect(const Hero* hero, Page page);  // for other screens that have opened the roster

    Hero* Chosen() const { return mStrip->Chosen(); }
    void UpdateHeroList();  // heroes have come
    void ShowAttrInfo(int hero) { mStrip->Choose(hero); }
    void UpdateHero();  // the chosen one has changed

    void OnDel(Node* sender, int event);
    void OnRecruit(Node* sender, int event);

private:
    void OnEntered() override;
    void OnLeaving() override;
    void Open(int tab);

    HeroStrip* mStrip = nullptr;
    Node *mPanels = nullptr, *mNobody = nullptr;
    UIHeroAttr* mSheet = nullptr;
    std::array<Button*, 8> mBtns{};
    int mBuilding = -1;
};
