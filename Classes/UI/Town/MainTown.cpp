// Places and buttons; how the map looks by season and time of day is in MainTownLook.cpp.
#include "MainTown.h"

#include "BuildingPlots.h"
#include "BuildingScene.h"
#include "Craft.h"
#include "CrowdNames.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "Fill.h"
#include "Format.h"
#include "Layout.h"
#include "Messages.h"
#include "News.h"
#include "OpenScreen.h"
#include "Recruits.h"
#include "TownCover.h"
#include "UIAddCoin.h"
#include "UITextTip.h"
#include "UITown.h"
#include "UIWarningTip.h"
#include "buildingConfig.h"

namespace {
constexpr Rect kMap{{-1568, -976}, {3136, 1952}};  // around the middle of the layer that pans and zooms

struct Place {
    int building;
    Vec2 plot;  // from the button's group
};
// The position in this table is also the index into mBuild, mPlot, mBtn and the first of mLamps,
// so all of them follow its order. An empty plot puts the signs at the origin of the group.
constexpr Place kPlaces[] = {
    {Building::Church, {}},
    {Building::TownHall, {}},
    {Building::Guild, {}},
    {Building::Square, {}},
    {Building::Inn, {}},
    {Building::WeaponShop, {-6, 22}},
    {Building::ArmourShop, {14, 6}},
    {Building::JewelleryShop, {33, -2}},
    {Building::Workshop, {-62, 54}},
    {Building::WarriorsHall, {-9, 9}},
    {Building::MagesHall, {-30, -13}},
    {Building::PriestsHall, {-93, -25}},
    {Building::ThievesHall, {69, 52}},
    {Building::Pub, {}},
    {Building::AlchemyShop, {-72, -16}},
    {Building::Laboratory, {29, -7}},
    {Building::Farm, {-2, -21}},
    {Building::TradingCentre, {-21, 15}},
    {Building::Bank, {-32, 33}},
    {Building::Harbour, {-43, 35}},
};
constexpr int kWithHouse = 1;  // the tag of what comes and goes with a house's picture

constexpr float kNewLight = 4;  // seconds

// Can be called at every update: a sign that is no longer wanted goes, one that hangs already is
// left alone. It also keeps its old position then, whatever is passed. The tag serves to find it
// and tells the sign its building.
void Hang(const char* sign, bool wanted, Node& group, int tag, Vec2 at) {
    if (!wanted) return group.RemoveChild(tag);
    if (group.Child(tag)) return;
    if (Node* hung = group.Add(ReadLayout(sign), 0, tag)) hung->SetPosition(at);
}

// The plate is as wide as the name in this language.
void Name(Button& button, int level, const std::string& building) {
    constexpr float kMargin = 30;
    // The title has to be set first, as the width is measured on its label: a name 90 wide gets a
    // plate of 120. The height stays.
    button.SetTitle(Helper::LevelAndName(level, building));
    button.SetPreferredSize({button.TitleLabel()->ContentSize().width + kMargin, button.PreferredSize().height});
}
}  // namespace

void MainTown::Bind(Binder<MainTown>& layout) {
    static_assert(std::size(kPlaces) == Places);
    layout.Member("mZoom", &MainTown::mZoom);
    layout.Member("mSigns", &MainTown::mSigns);
    layout.Member("mTown", &MainTown::mTown);
    layout.Member("mLight", &MainTown::mLight);
    layout.Member("mSky", &MainTown::mSky);
    layout.Member("mAir", &MainTown::mAir);
    layout.Member("mWeather", &MainTown::mWeather);
    layout.Member("mShip", &MainTown::mShip);
    layout.Member("mBalloon", &MainTown::mBalloon);
    layout.Member("mBg", &MainTown::mBg);
    layout.Member("mHeroContainer", &MainTown::mHeroContainer);
    layout.Member("mBtnHelp", &MainTown::mBtnHelp);
    // Turns an index into a name in the layout by way of the building's id, padded to two digits:
    // id 5 gives mBuild05, mPlot05 and mBtn05, wherever it stands in kPlaces. The presses below
    // are named in the same way.
    const auto named = [](const char* format) {
        return [format](size_t place) { return Format(format, kPlaces[place].building); };
    };
    layout.Members(named("mBuild%.2d"), &MainTown::mBuild);
    layout.Members(named("mPlot%.2d"), &MainTown::mPlot);
    layout.Members(named("mBtn%.2d"), &MainTown::mBtn);
    for (const Place& place : kPlaces) layout.Press(Format("OnBtn%.2d", place.building), &MainTown::OnBtn);
    layout.Press("OnBtnHelp", &MainTown::OnBtnHelp);
}

void MainTown::OnEntered() {
    AddClouds();
    UpdateBuilding();
    UpdateBg();
    ShowLight(DaytAccelerateHelper::Instance()->IsDark());
    // On opening, the air takes on the hour's light at once; a later change of the day's phase
    // takes kNewLight seconds.
    UpdateAir(0);
    Hear(News::DayPhase, [this](const Event&) {
        ShowLight(DaytAccelerateHelper::Instance()->IsDark());
        UpdateAir(kNewLight);
    });
    Hear(News::BuildingStarted, [this](const Event&) { UpdateBuilding(); });
    Hear(News::BuildingCompleted, [this](const Event& event) {
        // The place is updated first, so that the house stands when its finish is shown. Level 1
        // means that it is new; higher levels come without this effect.
        UpdateBuilding();
        if (DataManager::Instance()->BuildingLevel(event.Number()) == 1) ShowFinish(event.Number());
    });
    Hear(News::SearchEnded, [this](const Event&) {
        const int outcome = Helper::SearchFailed() ? Helper::kFoundNobody : Helper::kSomebodyFound;
        if (UITown::Self()) UITown::Self()->Announce({-outcome}, true);
        // Called at once, so the signs need not wait up to five seconds for the tick below.
        ShowSigns();
    });
    ShowSigns();
    Schedule("signs", 5, [this](float) { ShowSigns(); });
    // The hook is static but holds this map. OnLeaving has to clear it, or the layer would call
    // into a map that is gone.
    PanZoomLayer::GetBuildBtn = [this](int tag) { return GetBuildBtn(tag); };
    mZoom->SetPanBoundsRect(kMap);
    mZoom->SetScale(1);
    ScheduleUpdate();
}

void MainTown::OnLeaving() {
    PanZoomLayer::GetBuildBtn = nullptr;
}

void MainTown::Update(float dt) {
    if (UITown::Self()) FadeSignsUnder(*UITown::Self(), *mSigns, dt);
}

void MainTown::UpdateBuilding() {
    // Comes first, so that the places below already show what it raises.
    DataManager::Instance()->RaiseFirstBuildings();
    for (size_t place = 0; place < mBuild.size(); ++place) UpdatePlace(place);
}

void MainTown::ShowSigns() {
    for (size_t place = 0; place < mBtn.size(); ++place) {
        const int building = kPlaces[place].building;
        UIWarningTip* badge = UIWarningTip::Show(*mBtn[place]->Parent(), mBtn[place]->Position() + Vec2{0, 38},
                                                 Helper::Strongest(Helper::CheckState(building)), "UIWarningTip.ccbi");
        // No badge means that nothing waits here. One that is there gets its action anew each
        // time.
        if (!badge) continue;
        badge->onTap = [this, building] {
            Open(building);
            // Not every building opens a room: the harbour, for one, goes to the ship. So the
            // current room may be null here.
            if (BuildingScene* room = BuildingScene::Current()) room->OpenWhatWaits();
        };
    }
}

// Brings one place in line with its record; a missing record counts as an empty one. Level 0 at
// rest shows the plot with the offer to build; level 0 with state 1 the site with the countdown on
// it. At level 3 with state 1 the house stays and the countdown hangs 42 below the name's
// position, and at rest only the house and its name are left.
void MainTown::UpdatePlace(size_t place) {
    const int id = kPlaces[place].building;
    const auto& all = DataManager::Instance()->build;
    const auto record = all.find(id);
    const buildingInfo building = record == all.end() ? buildingInfo{} : record->second;
    const bool stands = building.level != 0, worked = building.state == 1;
    Node& group = *mBtn[place]->Parent();

    const Vec2 plot = kPlaces[place].plot, underTheName = mBtn[place]->Position() - Vec2{0, 42};
    Hang("UIAddBuilding.ccbi", !worked && !stands, group, UIAddBuilding::Tags + id, plot);
    Hang("UITimeFast.ccbi", worked, group, UITimeFast::Tags + id, stands ? underTheName : plot);
    // Picture and name are set only for a house that stands; otherwise they keep what they had,
    // hidden further down.
    if (stands) {
        UpdateFrame(mBuild[place], Format("build%.2d.png", id));
        Name(*mBtn[place], building.level, Helper::GetBuildName(id));
    }

    // For the square and the harbour only the picture itself is switched, for the others its
    // parent with everything in it.
    const bool alone = id == Building::Square || id == Building::Harbour;
    (alone ? mBuild[place] : mBuild[place]->Parent())->SetVisible(stands);
    if (Node* with = mBuild[place]->Child(kWithHouse)) with->SetVisible(stands);
    mBtn[place]->SetVisible(stands);
    if (id == Building::Harbour) mShip->SetVisible(stands);
    // The index is not checked, so mLamps must hold an entry for each place before the first
    // update.
    mLamps[place].glow->SetVisible(stands);
    mPlot[place]->SetVisible(!stands);
    UpdateFrame(mPlot[place], worked ? "site.png" : "plot.png");
}

// Asks for the level first, also for harbour and balloon, which then handle the tap themselves.
// The others get the scene named after their id, with its help over it.
void MainTown::Open(int building) {
    if (DataManager::Instance()->BuildingLevel(building) < 1) return UITextTip::Say(Helper::NotBuilt(building));
    if (building == Building::Harbour) return mShip->OnClick(nullptr, 0);
    if (building == Building::Balloon) return mBalloon->OnClick(nullptr, 0);
    Parent()->Add(ReadLayout(Format("UISceneBuild%.2d.ccbi", building)));
    Helper::ShowHelp(Parent(), building);
}

void MainTown::OnBtnHelp(Node*, int) {
    OpenScreen("UIHelp.ccbi");
}

// Looks through the buttons of the places, then tries the help button; null if neither has the
// tag, which callers have to expect.
Button* MainTown::GetBuildBtn(int tag) const {
    const auto found = std::ranges::find(mBtn, tag, &Node::Tag);
    return found != mBtn.end() ? *found : mBtnHelp->Tag() == tag ? mBtnHelp : nullptr;
}

void MainTown::ShowAddCoinEffect(int tag, int coins) {
    const Button* button = GetBuildBtn(tag);
    auto gain = UIAddCoin::createNode("UIAddCoin.ccbi");
    if (!button || !gain) return;
    // The group's position is taken, as that of the button only counts within its group.
    gain->SetPosition(button->Parent()->Position() - Vec2{75, 0});
    gain->UpdateInfo(coins);
    mTown->Add(std::move(gain));
}

void MainTown::ShowFinish(int building) {
    const auto place = std::ranges::find(kPlaces, building, &Place::building);
    // The distance from the start of the table is the index of the button: the fifth entry leads
    // to mBtn[4]. A building without a place on the map shows nothing.
    if (place != std::end(kPlaces)) mBtn[place - kPlaces]->Parent()->Add(ReadLayout("UIBuildFinish.ccbi"));
}
