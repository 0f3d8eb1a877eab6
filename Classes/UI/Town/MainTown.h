// The map of the open town: houses, plots and building sites along the streets on which the heroes walk.
//
// All of it lies in the space of the streets, with its origin at the map's lower left corner. Houses, trees and heroes
// share one container that is sorted by depth, so that a hero walks behind a house or before it.
#pragma once
#include <array>
#include <set>
#include <vector>

#include "Button.h"
#include "HeroStage.h"
#include "HeroWatch.h"
#include "PanZoomLayer.h"
#include "Screen.h"
#include "Sprite.h"
#include "TownWeather.h"
#include "UINewOffline.h"
#include "UIWorldTradeEffect.h"

class MainTown : public Screen<MainTown> {
public:
    static void Bind(Binder<MainTown>& layout);

    void UpdateBuilding();  // every place as the town has it now
    void ShowSigns();       // what waits in the houses
    void UpdateBg();        // the season's look
    void OnSkin();          // snow on the roofs: in winter, and all year with the town's snow skin
    void ShowLight(bool on);

    void Open(int building);  // its room; or the player is told to build it first
    Button* GetBuildBtn(int tag) const;
    void ShowAddCoinEffect(int tag, int coins);  // what a hero has just paid there
    void ShowFinish(int building);               // its first construction has ended

    HeroStage* mHeroContainer = nullptr;  // whoever walks the streets, tagged with his id
    PanZoomLayer* mZoom = nullptr;
    Node* mSigns = nullptr;  // names, offers to build and what else hangs over the places

private:
    static constexpr size_t Places = 20;

    void OnLoaded() override;
    void OnEntered() override;
    void OnLeaving() override;
    void Update(float dt) override;
    void Draw(Canvas& canvas) override;
    void OnBtn(Node* sender, int) { Open(sender->Tag()); }
    void OnBtnHelp(Node*, int);

    void UpdatePlace(size_t place);
    void AddClouds();
    void DrawAhead(const Node& node);
    void UpdateAir(float seconds);  // to the light of the hour

    std::array<Sprite*, Places> mBuild{}, mPlot{};
    std::array<Button*, Places> mBtn{};
    Sprite* mBg = nullptr;  // a piece of the ground; the others lie beside it
    Button* mBtnHelp = nullptr;
    Node *mTown = nullptr, *mLight = nullptr, *mAir = nullptr, *mSky = nullptr;
    TownWeather* mWeather = nullptr;
    UIWorldTradeEffect* mShip = nullptr;
    UINewOffline* mBalloon = nullptr;
    struct Lamp {
        Node *panes, *glow;  // a street lamp has no panes
    };
    std::vector<Lamp> mLamps;     // those of the places first
    TexturePtr mSite;             // there before the first one is begun, so that snow falls on it, too
    std::set<TexturePtr> mAhead;  // still to be drawn, one a frame: whoever pans or zooms finds all of it ready
    HeroWatch mWatch;
    int mSeason = 0;
    bool mDark = false;
};
