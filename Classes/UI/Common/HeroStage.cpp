/*
 * Keeps a figure on the stage for each hero who belongs there, tagged with his id, which is the
 * only link between figure and record. LoadHero removes the others and sends the rest through
 * ArmMovingTo, which takes the remaining walk from WayOf, hangs name, words or mood on the figure
 * and starts it moving. Update then sorts, carries words and scales in every frame. SetUp has to
 * come before the stage is entered, since entering already loads heroes by its kind and its test.
 */
#include "HeroStage.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "Action.h"
#include "CrowdNames.h"
#include "Dawnhall.h"
#include "EntityManager.h"
#include "Fill.h"
#include "Format.h"
#include "FullScreenFit.h"
#include "HeroMarks.h"
#include "Messages.h"
#include "Random.h"
#include "Sprite.h"
#include "UILabel.h"
#include "wordConfig.h"
#include "wordtextConfig.h"

namespace {
constexpr int kWalk = 912;  // the tag of a figure's way
constexpr int kTapped = 20210401;
constexpr int kOnTheRoad = 99;

// Whether he feels like it.
bool Wants(const Hero& hero, const wordConfig& words) {
    // With a chance of 30 and a talent of 10, a roll of up to 40 passes. A sum of 100 or more
    // always does, one of 0 never.
    return Whim::Int(1, 100) <= words.chance + hero.Talent(giftConfig::Kind::Talkativeness);
}
int AnyOf(const IntList& list) {
    // The list must not be empty; Speak and ShowMood test theirs first.
    return list[Whim::Int(0, static_cast<int>(list.size()) - 1)];
}
float Seconds(int from, int to) {
    return static_cast<float>(Whim::Int(from, to));
}

// Heroes come from and go to a point right beside a window of the usual width, where neither a sword nor a name looks
// in; a wider one has them further out, too.
Vec2 BesideTheWindow(Vec2 at) {
    constexpr float kWidth = 1280, kBeside = 150;
    const float edge = std::clamp(at.x, 0.0f, kWidth), out = at.x - edge;
    if (out == 0) return at;
    // This comes to at least 150 beyond the real edge. Without an offset, x = -50 becomes -150;
    // with an offset of 75 the factor is 1.5 and it becomes -225.
    const float far = std::max(std::abs(out), kBeside) * (1 + static_cast<float>(g_fullScreenFitOffsetX) / kBeside);
    return {edge + std::copysign(far, out), at.y};
}

// Those who stay near the left edge move together, to where nothing lies over them.
Vec2 BesideTheButtons(Vec2 at, float buttons) {
    constexpr float kCorner = 240, kHalfAFigure = 62;
    // The offset already moves the room away from the window's edge, so it counts towards the
    // space. Once it covers all of it, free is 0 and places stay as they are.
    const float free = std::max(buttons + kHalfAFigure - static_cast<float>(g_fullScreenFitOffsetX), 0.0f);
    if (buttons <= 0 || at.x < 0 || at.x >= kCorner) return at;
    // Squeezes 0 to 240 into free to 240, which keeps people in order and leaves no jump at 240.
    // With buttons at 58 and no offset, free is 120 and x = 120 goes to 180.
    return {free + at.x * (kCorner - free) / kCorner, at.y};
}

void Name(MyArmature& figure, const Hero& hero) {
    auto* name = figure.Child<Label>(MyArmature::Name);
    // The label is made once for a figure; later calls change only its text and color.
    if (!name) {
        name = figure.Add(Label::Create({}, {}, 16), 0, MyArmature::Name);
        name->SetOutline(Color::Black, 2);
        name->SetPosition(-3, MyArmature::NameHeight);
    }
    name->SetText(Helper::LevelAndName(hero.level, hero.GetName(false)));
    name->SetTint(QualityColor(hero.quality));
}
}  // namespace

void HeroStage::SetUp(Kind kind, std::function<bool(const Hero& hero)> shows, bool shrinks) {
    mKind = kind;
    mShows = std::move(shows);
    mShrinks = shrinks;
}

void HeroStage::OnEntered() {
    sOpen.push_back(this);
    ScheduleUpdate();
    LoadHero();
    Schedule("looks", 1, [this](float) { UpdateLooks(); });
}

void HeroStage::LoadHero() {
    const EntityManager& heroes = *EntityManager::Instance();
    for (Node* child : Children()) {
        const Hero* hero = heroes.GetEntityFromID(child->Tag());
        // The keeper has no record and would otherwise go, too. Children that aren't figures are
        // left alone.
        if (child->Tag() != Keeper && dynamic_cast<MyArmature*>(child) && !(hero && Shows(*hero))) child->Remove();
    }
    // With -1 for place and situation, Speak and ShowMood return at once, so loading sets nobody
    // talking.
    for (const Hero* hero : heroes.Heroes())
        if (Shows(*hero)) ArmMovingTo(*hero, -1, -1);
}

// Whoever stands here may have got a new class, a new weapon or a new name.
void HeroStage::UpdateLooks() {
    for (Node* child : Children()) {
        auto* figure = dynamic_cast<MyArmature*>(child);
        const Hero* hero = figure ? EntityManager::Instance()->GetEntityFromID(figure->Tag()) : nullptr;
        if (!hero) continue;
        figure->Dress(*hero);
        // Only rooms and the road give their figures a name.
        if (mKind == Kind::Map) continue;
        figure->Mark(hero->IsTracing());
        Name(*figure, *hero);
    }
}

void HeroStage::Update(float dt) {
    // True in just one frame, the first after the lock is lifted: exchange returns the old value
    // while mAway already holds the new one. The figures then catch up with their records.
    if (std::exchange(mAway, Dawnhall::bUpdateLock) && !mAway) LoadHero();
    sortDepth();
    if (mWords) CarryWords();
    if (mKind == Kind::Room) SortOutNames(*this, mWords, dt);
    if (!mShrinks) return;
    for (Node* child : Children()) {
        auto* figure = dynamic_cast<MyArmature*>(child);
        if (!figure) continue;
        // At y = 0 he has full size, at y = 400 it is (200 - 20) / 200 = 0.9.
        const float scale = (200 - figure->Position().y / 20) / 200;
        figure->SetScaleY(scale);
        // The sign of the x scale is the way he faces, so it has to survive.
        figure->SetScaleX(std::copysign(scale, figure->ScaleX()));
    }
}

// Who has gone to rest waits beside the window, wherever its edge is now.
void HeroStage::OnReshaped(Size) {
    if (mKind == Kind::Room) LoadHero();
}

void HeroStage::CarryWords() {
    for (Node* words : mWords->Children()) {
        // Words and speaker share a tag. The node goes when he has left or nothing hangs in it any
        // more; otherwise it follows him through world coordinates, as the two have different
        // parents.
        const Node* figure = Child(words->Tag());
        if (!figure || words->ChildCount() == 0)
            words->Remove();
        else
            words->SetPosition(mWords->WorldToNode(figure->NodeToWorld({0, MyArmature::NameHeight + 4})));
    }
}

// On the road all of his path is one straight line to the right, whatever its turns on the map.
HeroStage::Way HeroStage::WayOf(const Hero& hero) const {
    constexpr float middle = 640, height = 220;
    const Vec2 from = hero.GetPostion(), to = hero.moveFrom + hero.moveDelta;
    if (mKind == Kind::Map) return {from, to};
    if (mKind == Kind::Room) {
        const auto shown = [this](Vec2 at) { return BesideTheButtons(BesideTheWindow(at), mButtons); };
        return {shown(from), shown(to)};
    }
    // With 300 walked before this stretch, 50 on it and a stretch of 120, he goes from 640 + 300 +
    // 50 = 990 to 1060.
    const float walked = middle + static_cast<float>(std::min(hero.walkedDistance, hero.pathDistance));
    return {{walked + hero.moveFrom.Distance(from), height}, {walked + hero.moveFrom.Distance(to), height}};
}

MyArmature* HeroStage::ArmMovingTo(const Hero& hero, int place, int situation) {
    const auto [from, to] = WayOf(hero);
    const bool street = hero.location == Location::Street, stands = hero.moveDuration < 0.001f;
    MyArmature* figure = MyArmature::create(&hero, this, 0, hero.id, from, hero.GetAniFileName(),
                                            mKind == Kind::Map ? 0.12f : 0.26f, street ? "walk" : "stand", true);
    if (!figure) return nullptr;
    if (mKind == Kind::Map) {
        ShowMood(hero, *figure, place, situation);
        // The figure may have its box from an earlier call.
        if (!figure->Child(kTapped))
            if (auto box = UIHeroBox::createNode("UIHeroBox.ccbi")) {
                box->SetPosition(-25, -5);
                box->SetData(hero.id);
                figure->Add(std::move(box), 0, kTapped);
            }
    } else {
        Name(*figure, hero);
        // Where teams gather, those who wait go by their leader's name.
        const bool waits = hero.location == Location::Square && stands && hero.teamId != hero.id;
        // This has to come before Speak, which stays silent over a hidden name.
        figure->Child(MyArmature::Name)->SetVisible(!waits);
        Speak(hero, *figure, mKind == Kind::Road && place != -1 ? kOnTheRoad : place, situation);
    }
    // An earlier walk would otherwise go on pulling him to its own end.
    figure->StopAction(kWalk);
    const bool waitsInside = mKind == Kind::Map && !stands && hero.moveDelay > 0;  // until it is his turn to come out
    figure->SetVisible(!waitsInside);
    if (stands) {
        figure->SetScaleX(figure->ScaleX());
        return figure;
    }

    // Outside the road, a walk straight up or down counts as one to the left.
    const float facing = mKind == Kind::Road || hero.moveDelta.x > 0 ? 1 : -1;
    std::vector<Action> way;
    if (hero.moveDelay > 0) way.push_back(Wait(hero.moveDelay));
    // Whoever waits is shown and turned only when his walk begins.
    way.push_back(Call([=] {
        figure->SetVisible(true);
        figure->SetScaleX(facing);
        figure->play("walk", 0, true);
    }));
    // The way starts where he is now, so only the remaining time may be used: 4 of 10 seconds gone
    // leaves 6, and his pace stays the same.
    way.push_back(MoveTo(std::max(hero.moveDuration - hero.moveElapsed, 0.f), to));
    if (!street) way.push_back(Call([=] { figure->play("stand", 0, true); }));
    figure->Run(SequenceOf(std::move(way)), kWalk);
    return figure;
}

void HeroStage::Speak(const Hero& hero, MyArmature& figure, int place, int situation) {
    if (place == -1 || situation == -1) return;
    const wordConfig& words = wordConfigMgr::Instance().At(place, situation);
    if (!Wants(hero, words) || words.lineList.empty()) return;
    const std::string line(wordtextConfigMgr::Instance()[AnyOf(words.lineList)].text);
    Node* over = figure.Child(MyArmature::Name);
    if (!over->Visible()) return;
    // Words in a separate node don't move with the figure, so CarryWords has to place them.
    if (mWords) {
        over = mWords->Child(hero.id);
        if (!over) over = mWords->Add(std::make_unique<Node>(), 0, hero.id);
    }
    UILabel::ShowTip(over, {0, 10}, line, Seconds(words.delayMin, words.delayMax),
                     Seconds(words.showMin, words.showMax), mButtons);
}

void HeroStage::ShowMood(const Hero& hero, MyArmature& figure, int place, int situation) {
    // One roll in four gets further, and Wants comes on top: a sum of 40 makes one in ten. A mood
    // that still hangs there isn't replaced.
    if (place == -1 || situation == -1 || Whim::Int(0, 3) != 0 || figure.Child(MyArmature::Mood)) return;
    const wordConfig& words = wordConfigMgr::Instance().At(place, situation);
    if (!Wants(hero, words) || words.emojiList.empty()) return;
    const FramePtr face = FindPicture(Format("emoji%d.png", AnyOf(words.emojiList)));
    if (!face) return;
    auto mood = std::make_unique<Node>();
    Sprite* shown = mood->Add(Sprite::Create(face));
    shown->SetScale(0.001f);
    // The face stays tiny through the first wait, then grows. The second wait starts with the
    // growing, and the removal makes room for another mood.
    mood->Run(Sequence(Wait(Seconds(words.delayMin, words.delayMax)), Call([=] { shown->Run(ScaleTo(0.15f, 0.75f)); }),
                       Wait(Seconds(words.showMin, words.showMax)), RemoveSelf()));
    mood->SetPosition(0, 104);
    figure.Add(std::move(mood), 0, MyArmature::Mood);
}
