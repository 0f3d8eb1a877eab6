// What lies over the town's map: clock, menus, news and what waits for the mayor. It also sees to it that missions,
// constructions and cards go on while somebody plays, and that the town is saved each minute.
//
// Each button opens a screen (kButtons in UITown.cpp).
#pragma once
#include <vector>

#include "Button.h"
#include "Label.h"
#include "Screen.h"

class UITown : public Screen<UITown> {
public:
    static void Bind(Binder<UITown>& layout);
    static void PlayMusic();  // the town's, or that of the world's map while it is open

    // Screens that cover the map hide its signs, the overlay's news and its menus, and show them again when they close.
    void ShowTopUi(bool show);
    void OpenOver(const char* layout, int tag = Node::NoTag);
    // As UITipBar::ShowTip and Pass, in the place that news has here.
    void Announce(const std::vector<int>& news, bool replay);
    void Tell(int message, const std::string& text);
    // For reports that come by themselves: they wait until nothing covers the town, and the last one counts.
    void TellWhenSeen(std::string_view name, const std::function<void()>& tell);
    void UpdateHeroes();
    void CheckBuilding();
    void CheckManufacture();                      // brings in what an order of many pieces has made
    static void CheckExpedition(int leader = 0);  // brings home whoever is due, with what they have found

    void OnHome(Node* sender, int event);
    void OnAddHero(Node*, int);
    void OnBuilding(Node*, int);
    void OnFormula(Node*, int);
    void OnSkill(Node*, int);
    void OnVip(Node*, int);

private:
    void OnEntered() override;
    void CheckVip();
    void CheckReturned();
    void CountRewards();

    Label *mHeroCount = nullptr, *mBuildTime = nullptr, *mState2Txt = nullptr, *mRewardNum = nullptr;
    Button *mVip = nullptr, *mZsk = nullptr, *mState2 = nullptr;
    Node *mSpeedEf = nullptr, *mNews = nullptr, *mTalk = nullptr, *mMenu = nullptr;
    int mCovers = 0;
    std::vector<int> mExplorers;  // leaders of teams that are back and wait
    bool mShipIsBack = false;
};
