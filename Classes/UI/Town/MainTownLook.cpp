// The map through the year and the day: pictures of the season, snow on the roofs, lamps and clouds.
#include "Action.h"
#include "Canvas.h"
#include "Format.h"
#include "Hero.h"
#include "MainTown.h"
#include "Random.h"
#include "Skeleton.h"
#include "TownState.h"
#include "UIBuildBg.h"

namespace {
constexpr int kWinter = 4, kSnowSkin = 1;
constexpr int kPanes = 999;  // a house's windows when somebody is at home

// Pictures that the map shows under one name all year, and what the season draws behind it.
struct Seasonal {
    const char *shown, *drawn;
};
constexpr Seasonal kSeasonal[] = {
    {"plant_a_01.png", "plant_a_0%d.png"},      {"plant_b_01.png", "plant_b_0%d.png"},
    {"stone_01.png", "stone_0%d.png"},          {"tree_01.png", "tree_0%d.png"},
    {"tree5_01.png", "tree5_0%d.png"},          {"tree6_01.png", "tree6_0%d.png"},
    {"tree7_01.png", "tree7_0%d.png"},          {"grass_pillar.png", "grass_pillar_0%d.png"},
    {"grass_walls.png", "grass_walls_0%d.png"}, {"build03_01.png", "build03_0%d.png"},
};

// What snow can lie on: "snowbuild05.png" is build05.png with it.
struct Roofs {
    const char* name;
    int first, last;
};
constexpr Roofs kRoofs[] = {{"build%.2d.png", 0, 25}, {"S%d.png", 0, 14}, {"fas%d.png", 1, 4},
                            {"C%d.png", 1, 1},        {"D%d.png", 1, 1},  {"Men%d.png", 0, 2},
                            {"bgItem.png", 0, 0},     {"plot.png", 0, 0}, {"site.png", 0, 0}};

// The light of each phase of the day.
struct Air {
    Color tint;
    uint8_t depth;
};
constexpr Air kHours[] = {{{255, 214, 150}, 34}, {{}, 0},
                          {{255, 122, 66}, 52},  {{52, 26, 104}, 100},
                          {{30, 18, 84}, 120},   {{112, 60, 140}, 78}};

void FindPanes(Node& node, std::vector<Node*>& panes) {
    if (node.Tag() == kPanes) panes.push_back(&node);
    for (Node* child : node.Children()) FindPanes(*child, panes);
}

void Drift(Skeleton& clouds) {
    clouds.Play(0, Format("cloud%d", Whim::Int(1, 8)), false);
}
}  // namespace

// The layout has a glow for each house with windows, in the same order, and then those of the street lamps.
void MainTown::OnLoaded() {
    mSite = Textures::Instance().Load("site.png");
    mHeroContainer->SetUp(HeroStage::Kind::Map, [](const Hero& hero) { return hero.location == Location::Street; });
    std::vector<Node*> panes;
    FindPanes(*mHeroContainer, panes);
    for (Node* glow : mLight->Children())
        mLamps.push_back({mLamps.size() < panes.size() ? panes[mLamps.size()] : nullptr, glow});
}

void MainTown::UpdateBg() {
    const int season = DaytAccelerateHelper::Instance()->ShownSeason();
    if (std::exchange(mSeason, season) == season) return;
    for (Node* piece : mBg->Parent()->Children())
        static_cast<Sprite*>(piece)->SetPicture(Format("w_bg%d_%.2d.png", season, piece->Tag()));
    for (const auto& [shown, drawn] : kSeasonal) Textures::Instance().Replace(shown, Format(drawn, season));
    OnSkin();
    ShowSeasonOutside();
    mWeather->Show(season, mDark);
    mAhead.clear();
    DrawAhead(*this);
}

void MainTown::DrawAhead(const Node& node) {
    if (const auto* sprite = dynamic_cast<const Sprite*>(&node)) mAhead.insert(sprite->CurrentFrame()->texture);
    for (const Node* child : node.Children()) DrawAhead(*child);
}

void MainTown::Draw(Canvas& canvas) {
    if (!mAhead.empty()) canvas.Prepare(*mAhead.extract(mAhead.begin()).value());
}

void MainTown::OnSkin() {
    const bool snow = OpenTown().townSkin == kSnowSkin || DaytAccelerateHelper::Instance()->ShownSeason() == kWinter;
    for (const auto& [name, first, last] : kRoofs)
        for (int i = first; i <= last; ++i) {
            const std::string roof = Format(name, i);
            Textures::Instance().Replace(roof, snow ? "snow" + roof : roof);
        }
}

// Lamps come on one after the other, as if somebody walked from house to house.
void MainTown::ShowLight(bool on) {
    constexpr float kWalk = 5, kFade = 0.6f;  // seconds
    if (std::exchange(mDark, on) == on) return;
    mWeather->Show(DaytAccelerateHelper::Instance()->ShownSeason(), on);
    const auto fade = [](Node* node, float wait, uint8_t to) {
        if (!node) return;
        node->StopAllActions();
        node->Run(Sequence(Wait(wait), FadeTo(kFade, to)));
    };
    for (const auto& [panes, glow] : mLamps) {
        const float wait = on ? Whim::Real(0, kWalk) : 0;
        fade(panes, wait, on ? 255 : 0);
        fade(glow, wait, on ? 255 : 0);
    }
}

void MainTown::UpdateAir(float seconds) {
    mAir->StopAllActions();
    const Air from{mAir->Tint(), mAir->Opacity()};
    Air to = kHours[OpenTown().calendar.phaseIndex];
    if (to.depth == 0) to.tint = from.tint;
    mAir->Run(Tween(seconds, 0, 1, [this, from, to](float way) {
        const auto between = [way](uint8_t a, uint8_t b) { return static_cast<uint8_t>(a + (b - a) * way); };
        mAir->SetTint(
            {between(from.tint.r, to.tint.r), between(from.tint.g, to.tint.g), between(from.tint.b, to.tint.b)});
        mAir->SetOpacity(between(from.depth, to.depth));
    }));
}

void MainTown::AddClouds() {
    auto clouds = Skeleton::Create("cloud.json", 1.6f);
    if (!clouds) return;
    clouds->SetTimeScale(0.25f);
    clouds->SetCompleteListener([drifting = clouds.get()](int) { Drift(*drifting); });
    Drift(*clouds);
    mSky->Add(std::move(clouds));
}
