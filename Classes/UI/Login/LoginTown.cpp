/*
 * Builds the lanterns and walkers once, then places them anew on each update from one running
 * time. No position is carried from frame to frame: each follows from mTime and the figure's
 * index, so nothing has to be reset when a figure starts its way again.
 */
#include "LoginTown.h"

#include "Director.h"
#include "FullScreenFit.h"

namespace {
constexpr int kBehindTown = 5, kOnRoad = 20;  // between the layout's own layers

struct Walker {
    const char *figure, *face;
    float speed;  // below 0 to the left
    float start;  // how much of his way lies behind him at first
    float y;
};
constexpr Walker kWalkers[] = {
    {"hero020", "m102", 44, 0.28f, 70},  {"hero011", "f104", 44, 0.36f, 58}, {"hero031", "f111", -38, 0.36f, 80},
    {"hero520", "m109", -52, 0.86f, 56}, {"hero041", "f123", 36, 0.80f, 84},
};

constexpr int kLanterns = 14;
constexpr float kRise = 26, kLowest = 230, kHighest = 760;
}  // namespace

void LoginTown::OnLoaded() {
    for (int i = 0; i < kLanterns; ++i) mLanterns.push_back(Add(Sprite::Create("sky_lantern.png"), kBehindTown));
    for (const Walker& walker : kWalkers) {
        auto hero = Skeleton::Create(walker.figure);
        if (!hero) continue;
        const std::string face = walker.face;
        hero->SetAttachment("face", "face", face + ".png");
        hero->SetAttachment("face", "face_3", face + "_3.png");
        hero->SetScaleX(walker.speed < 0 ? -1 : 1);
        hero->Play(0, "walk", true);
        // Walkers with different starts thus don't lift their feet in unison.
        hero->Advance(walker.start);
        // Who walks lower on the screen is nearer and is drawn in front: y 58 gives layer 15, y 84
        // gives 12. The layers must stay above the lanterns' 5.
        mHeroes.push_back(Add(std::move(hero), kOnRoad - static_cast<int>(walker.y / 10)));
    }
    PlaceAll();
    ScheduleUpdate();
}

void LoginTown::Update(float dt) {
    mTime += dt;
    PlaceAll();
}

void LoginTown::PlaceAll() {
    const float left = static_cast<float>(-g_fullScreenFitOffsetX), width = Director::Instance().DesignSize().width;
    const auto share = [](float value) { return value - std::floor(value); };
    for (size_t i = 0; i < mHeroes.size(); ++i) {
        constexpr float beyond = 80;  // where nobody sees him start again
        const float way = width + 2 * beyond;
        // The floor in share wraps negative values too, so -0.2 becomes 0.8 and those going left
        // come in again from the right. With a width of 1000 the way is 1160; the first walker is
        // at 0.28 + 440 / 1160 = 0.66 of it after 10 seconds.
        const float x = share(kWalkers[i].start + kWalkers[i].speed * mTime / way) * way;
        mHeroes[i]->SetPosition(left - beyond + x, kWalkers[i].y);
    }
    for (size_t i = 0; i < mLanterns.size(); ++i) {
        const auto number = static_cast<float>(i);
        const float size = 0.35f + 0.5f * share(number * 0.37f);  // the larger the nearer, and the faster
        // Lantern 0 has size 0.35 and climbs 26 * 0.35 = 9.1 units a second, so its 530 units take
        // about 58 seconds.
        const float risen = share(number * 0.618f + mTime * kRise * size / (kHighest - kLowest));
        const float sway = 16 * std::sin(mTime * 0.4f + number * 2);
        mLanterns[i]->SetScale(size);
        mLanterns[i]->SetPosition(left + width * share(number * 0.29f + 0.05f) + sway,
                                  kLowest + risen * (kHighest - kLowest));
    }
}
