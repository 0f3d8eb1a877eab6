/*
 * Creates the figures and runs their motions. Both ways of creating load a skeleton by name; the
 * longer one first looks for a child with that tag, then plays, dresses and marks what it has.
 * play finds the action in kMotions and hands its index to Start, at once or after a delay. When a
 * motion completes, the listener passes its track to Completed, which chooses what follows.
 */
#include "MyArmature.h"

#include <algorithm>
#include <cmath>
#include <iterator>

#include "Action.h"
#include "BattlePopUps.h"
#include "EntityManager.h"
#include "Format.h"
#include "HeroMarks.h"
#include "Random.h"
#include "Recruits.h"
#include "itemConfig.h"
#include "nameConfig.h"

namespace {
// An action's place in this list is also the track that it plays on.
enum Track { Attack, Death, Hurt, LevelUp, Stand, StandWithWeapon, Walk, WalkWithWeapon };
struct Motion {
    std::string_view action, hero, other;
};
// The rows must keep the order of Track, because Start and Completed compare the index found here
// with those names. Stand and StandWithWeapon share an animation but not a track, so Plays can
// tell them apart.
constexpr Motion kMotions[] = {
    {"attack", "unit_attack01", "attack"},  {"death", "unit_dead_end", "death"},
    {"hurt", "unit_knockback_end", "hurt"}, {"levelup", "unit_win", "levelup"},
    {"stand", "unit_wait01", "stand"},      {"standwithweapon", "unit_wait01", "stand"},
    {"walk", "unit_walk", "walk"},          {"walkwithweapon", "unit_walk", "walk"},
};

constexpr int kSway = 100001;  // the tag of that step; delayed actions have their tracks' numbers

// Up to half a second into a motion, so that figures started together need not move in step.
float AnyMoment() {
    return Whim::Real(0, 0.5f);
}
}  // namespace

// ---------------------------------------------------------------- making one

std::unique_ptr<MyArmature> MyArmature::create(std::string_view name, float scale) {
    constexpr float heroes = 5, others = 0.5f;  // how large they are drawn
    auto figure = std::make_unique<MyArmature>();
    figure->mIsSpecial = name.find("sphero") != name.npos;
    // "sphero07" contains "hero" as well, so a special hero has both flags: he gets the larger
    // scale and the hero animations, but keeps his own skin.
    figure->mIsHero = name.find("hero") != name.npos;
    if (!figure->Load(name, scale * (figure->mIsHero ? heroes : others))) return nullptr;
    figure->SetCompleteListener([self = figure.get()](int track) { self->Completed(track); });
    return figure;
}

MyArmature* MyArmature::create(const Hero* hero, Node* parent, int z, int tag, Vec2 position, std::string_view name,
                               float scale, std::string_view action, bool loop) {
    constexpr float marked = 0.24f;  // smaller figures show no marker
    if (!parent) return nullptr;
    auto* figure = parent->Child<MyArmature>(tag);
    if (!figure) {
        figure = parent->Add(create(name, scale), z, tag);
        if (!figure) return nullptr;
        figure->SetPosition(position);
    } else if (z != -1) {
        figure->SetPosition(position);
    }
    figure->play(action, AnyMoment(), loop);
    if (hero) figure->Dress(*hero);
    // The limit applies to the scale as passed in, before create multiplies it by 5 or 0.5.
    figure->Mark(tag == EntityManager::Instance()->tracingHeroId && scale >= marked);
    return figure;
}

void MyArmature::Mark(bool followed) {
    constexpr int below = -1;
    if (!followed)
        RemoveChild(Marker);
    else if (!Child(Marker))
        Add(UISelectedTag::createNode("UISelectedTag.ccbi"), below, Marker);
}

void MyArmature::Dress(const Hero& hero) {
    TurnInto(hero.GetAniFileName());
    if (mIsSpecial) return;
    // Without a weapon (-1) the skin number is 1. Look 1 with a weapon of skin 4 gives "B4"; a
    // look outside 0 to 2 sets no coat, though a face is still chosen below.
    const int weapon = hero.GetEqu(0), skin = weapon == -1 ? 1 : itemConfig::Of(weapon).skin;
    constexpr const char* coats[] = {"A%d", "B%d", "C%d"};
    if (hero.look >= 0 && hero.look < 3) SetSkin(Format(coats[hero.look], skin));
    ChangeSkin(hero.gender, hero.look, hero.nameId == nameConfig::Visitor);
}

void MyArmature::ChangeSkin(int gender, int look, bool visitor) {
    if (mIsSpecial) return;
    // Look 0 gets the first face, and a look beyond the count the last. Look 3 with gender 0 gives
    // "m003.png" and "m003_3.png" if there are that many; a visitor has "m003_9.png" in both
    // places.
    const std::string face = Format(gender ? "f%.3d" : "m%.3d", std::clamp(look, 1, Helper::SkinCount(gender)));
    SetAttachment("face", "face", face + (visitor ? "_9.png" : ".png"));
    SetAttachment("face", "face_3", face + (visitor ? "_9.png" : "_3.png"));
}

void MyArmature::SetScaleX(float scale) {
    Skeleton::SetScaleX(scale);
    // These riders are mirrored along with the figure, so they take the sign of its scale to be
    // turned back: at -0.3 they get -1.
    for (const int readable : {Mood, Name})
        if (Node* rider = Child(readable)) rider->SetScaleX(std::copysign(1.f, scale));
}

// ---------------------------------------------------------------- actions

void MyArmature::play(std::string_view action, float startTime, bool loop, float delay) {
    const auto motion = std::ranges::find(kMotions, action, &Motion::action);
    if (motion == std::end(kMotions)) return;
    const int track = static_cast<int>(motion - kMotions);
    if (delay > 0) {
        // The wait carries the track's number as its tag. A second delayed call of the same action
        // therefore replaces the first, while waits for other actions run on.
        StopAction(track);
        Run(Sequence(Wait(delay), Call([=, this] { Start(track, startTime, loop); })), track);
    } else {
        Start(track, startTime, loop);
    }
}

bool MyArmature::Plays(std::string_view action) const {
    return Current(static_cast<int>(std::ranges::find(kMotions, action, &Motion::action) - kMotions));
}

void MyArmature::Start(int action, float startTime, bool loop) {
    const std::string_view motion = mIsHero ? kMotions[action].hero : kMotions[action].other;
    const Playing* playing = Current(action);
    // Only a looping "walk" that already runs is left alone, so repeated calls do not throw it
    // back to its start. Anything else, "walkwithweapon" included, clears every track and begins
    // from the setup pose.
    if (action != Walk || !playing || !playing->loop || playing->animation != motion) {
        ClearTracks();
        SetToSetupPose();
        Play(action, motion, loop);
        if (startTime > 0) Advance(startTime);
    }
    if (action != Hurt && action != Death) return;
    if (auto hit = AttackEffect::createNode("AttackEffect0.ccbi")) {
        if (mIsHero) hit->Mirror();
        Add(std::move(hit));
    }
}

void MyArmature::Completed(int action) {
    constexpr float wayOut = 1280, leaving = 5;
    switch (action) {
        case Attack:
        case Hurt:
            play("standwithweapon", AnyMoment(), true);
            break;
        case Death:
            // What should not fade with the body is hidden before the fade begins.
            for (const int ends : {Marker, UntilDeath})
                if (Node* rider = Child(ends)) rider->SetVisible(false);
            Run(FadeOut(1));
            break;
        case LevelUp:
            play("walkwithweapon", AnyMoment(), true);
            // The winner leaves to the right at 256 units a second, still playing the looping walk
            // begun above.
            if (mIsHero) Run(MoveBy(leaving, {wayOut, 0}));
            break;
        default:
            break;
    }
}

void MyArmature::RandMove(Node* node, bool on) {
    node->StopAction(kSway);
    if (!on) return;
    const auto x = static_cast<float>(Whim::Int(-25, 35)), y = static_cast<float>(Whim::Int(-5, 5));
    const float pause = std::abs(x) / 90, slow = std::abs(x) / 10, fast = std::abs(x) / 20;  // forward is uphill
    // With x = 30 it waits a third of a second, goes forward in 3 seconds, waits again and returns
    // in 1.5. The two moves cancel out, so a full round ends where it began, and the call at its
    // end draws the next one.
    node->Run(Sequence(Wait(pause), MoveBy(x > 0 ? slow : fast, {x, y}), Wait(pause),
                       MoveBy(x > 0 ? fast : slow, {-x, -y}), Call([node] { RandMove(node, true); })),
              kSway);
}
