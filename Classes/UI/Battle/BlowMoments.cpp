// One blow, from the wind-up of those who strike to the recoil of those who are hit.
#include <algorithm>
#include <cmath>

#include "Action.h"
#include "Audio.h"
#include "BattlePopUps.h"
#include "BattleStage.h"
#include "Format.h"
#include "Layout.h"
#include "Random.h"
#include "SkillEffect.h"

namespace {
using Kind = skillConfig::Kind;
using Who = skillConfig::Side;
using Scope = skillConfig::Scope;

// Act takes this off the start of the wind-up, so that the missile leaves early and arrives at the
// contact itself.
constexpr float kFlight = 0.2f;  // of whatever flies
// From the feet, where a home is, up to the breast. Both ends of a flight get it.
constexpr Vec2 kChest{0, 95};

// The factors of both effects count together, whichever side they are for: 0.8 and 0.4 make 1.2,
// which is strong. It decides how large the flash in ShowHarm is, not the damage.
bool Strong(const skillConfig& skill) {
    constexpr float usual = 1.15f;
    return skill.effects[0].factor + skill.effects[1].factor > usual;
}

// The first match wins, so a skill that both cuts and heals sounds like a cut.
const char* SoundOf(const skillConfig& skill) {
    return skill.Does(Kind::Physical) ? "attack.mp3"
           : skill.Does(Kind::Magic)  ? "attack_magic.mp3"
           : skill.Does(Kind::Heal)   ? "restor.mp3"
                                      : "wish.mp3";
}

// What flies from one who stays where he is: an arrow, a bolt, or the cut itself.
std::string Missile(const skillConfig& skill, const SkillEffect::Look& look) {
    const int element = static_cast<int>(skill.element);
    if (!look.flies.empty()) return Format("%s%d.png", look.flies, element);
    // A cut borrows a picture of its landing: "slash" with element 2 flies as slash2_1.png. An
    // empty name means that nothing flies, and Act then plans no time for it.
    return skill.Does(Kind::Physical) && !look.lands.empty() ? Format("%s%d_1.png", look.lands, element) : "";
}

// From the front to the back, so that the first entry is the row to strike. It is empty when
// nobody is left.
std::vector<int> Standing(const BattleView::Pools& pools) {
    std::vector<int> rows;
    for (int row = 0; row < static_cast<int>(pools.size()); ++row)
        if (pools[row].left > 0) rows.push_back(row);
    return rows;
}

// How many rows from the front the skill reaches on that side; 0 when it is for its user alone, or not for them.
size_t Reach(const skillConfig& skill, Who side) {
    size_t rows = 0;
    // The value of a scope plus one is its number of rows, so 1 reaches two rows. The wider effect
    // wins. Fallen rows aren't considered here, so the callers have to do that.
    for (const skillConfig::Effect& effect : skill.effects)
        if (effect.side == side && effect.scope != Scope::Self)
            rows = std::max(rows, static_cast<size_t>(effect.scope) + 1);
    return rows;
}
}  // namespace

// Plans the whole blow at once: each deed gets its poses and later calls, and Land gets the first
// contact. The order matters, as the aim needs the health from before the blow, while what runs at
// the contact finds the health after it.
void BattleStage::Strikes(const Blow& blow) {
    if (!mLand) return;
    Settle();
    // Taken before mPools changes below, so a row that this very blow fells still gets its flash.
    const Aim aim{!blow.heroes, Standing(PoolsOf(!blow.heroes))};
    float contact = Contact;
    for (const Deed& deed : blow.deeds) {
        const Stand* who = mLand->Find(deed.fighter);
        if (!who) continue;
        switch (deed.kind) {
            case Deed::Strikes:
            case Deed::RunsAndStrikes:
                Act(*who, deed, aim, contact);
                // Comrades strike one after another, perhaps at 0.6, 0.7 and 0.82 seconds. Land
                // doesn't wait for them: numbers and bars come with the first.
                contact += Whim::Real(0.08f, 0.14f);
                break;
            case Deed::Drinks:
                if (auto potion = UIShowProp::createNode("UIShowProp.ccbi")) {
                    potion->ShowProp(deed.code);
                    potion->SetPosition(-64, 120);
                    // An earlier potion may still hang there, and two would cover each other.
                    who->figure->RemoveChild(UIShowProp::Place);
                    who->figure->Add(std::move(potion), 0, UIShowProp::Place);
                    who->figure->Add(SkillEffect::Create("heal", skillConfig::Element::Light), 1);
                }
                break;
            case Deed::IsStunned: {
                auto stars = Sprite::Create("stun.png");
                stars->SetPosition(-62, 150);  // beside his head, as the next face is above it
                stars->Run(Sequence(Wait(Contact), FadeOut(0.3f), RemoveSelf()));
                who->figure->Add(std::move(stars), 1);
                break;
            }
            case Deed::Falls:
                who->figure->play("death", 0, false);
                break;
        }
    }
    // The blow is copied, as the caller's may be gone by the time of the contact.
    At(Contact, [this, blow] { Land(blow); });
    mPools = {blow.heroPools, blow.monsterPools};
}

// Reckons backwards from the contact. An attack touches halfway through: if it lasts 0.6 seconds,
// touch is 0.3, and for a contact at 0.6 it starts at 0.3, or at 0.1 when something has to fly for
// 0.2 first.
void BattleStage::Act(const Stand& who, const Deed& deed, const Aim& aim, float contact) {
    // The calls planned below keep this reference, so the entry has to stay where it is until the
    // last hit is shown.
    const skillConfig& skill =
        skillConfigMgr::Instance().At(skillConfig::IdOf(deed.code), skillConfig::LevelOf(deed.code));
    const SkillEffect::Look look = SkillEffect::LookOf(skill);
    // Null when no row stands. Then nobody runs and nothing flies, but the pose, the name and the
    // help still come.
    const Stand* target = aim.rows.empty() ? nullptr : mLand->FindAttackTag(aim.heroes, aim.rows.front());
    const float touch = who.figure->Length("attack") / 2;
    const bool runs = deed.kind == Deed::RunsAndStrikes;
    const std::string missile = runs || !target ? "" : Missile(skill, look);
    const float flight = missile.empty() ? 0 : kFlight;
    const float start = contact - touch - flight;

    NameSkill(who, skill);
    if (runs && target) RunUp(who, target->home, contact, touch);
    if (!skill.Does(Kind::Physical)) Flash("cast", skill.element, who.home, false);
    // With a long attack the start would lie before now; it then begins almost at once, while the
    // contact keeps its time.
    who.figure->play("attack", 0, false, std::max(start, 0.01f));
    if (!missile.empty())
        At(contact - flight, [=, this, who = who, to = target->home] { Fly(missile, who, to, flight); });
    // The id is kept instead of the pointer, and ShowHarm looks the target up again when the hit
    // comes.
    const int id = target ? target->id : 0;
    At(contact, [=, this, who = who, &skill] { ShowHelp(who, skill); });
    // Three hits come at 0, 0.11 and 0.22 seconds after the contact. Each has its own flash and
    // sound, while the number is shown once, by Land.
    for (int hit = 0; hit < deed.hits; ++hit)
        At(contact + static_cast<float>(hit) * 0.11f, [=, this, who = who, &skill] { ShowHarm(who, skill, aim, id); });
}

// A step back, the dash, the blow, and a leap home.
void BattleStage::RunUp(const Stand& who, Vec2 target, float contact, float touch) {
    constexpr float back = 0.12f, dash = 0.24f, stay = 0.32f, leap = 0.3f;
    // He stops short of the target, on its left, and stays at his own height, so that the leap
    // home is level from end to end.
    const Vec2 near{target.x - Whim::Real(75, 85), who.home.y};
    // With a contact at 0.6 and a touch of 0.3 he waits 0.06, steps back until 0.18 and arrives at
    // 0.42. The attack has begun at 0.3, in the middle of the dash.
    const float wait = std::max(contact - touch * 0.6f - dash - back, 0.01f);
    // The dash goes to a fixed place, which swallows the step back. The leap may therefore be
    // counted from there and ends exactly at home.
    const Vec2 home = who.home - near;
    const float away = wait + back, landed = away + dash + touch * 0.6f + stay + leap;
    for (const float step : {away, landed}) At(step, [this, at = who.home] { RaiseDust(at); });
    who.figure->play("walkwithweapon", 0, true);
    // Both bends of the curve lie 70 above the ground, which lifts him about 52 at the highest
    // point.
    who.figure->Run(Sequence(Wait(wait), MoveBy(back, {-16, 0}), MoveTo(dash, near), Wait(touch * 0.6f + stay),
                             BezierBy(leap, home * 0.3f + Vec2{0, 70}, home * 0.7f + Vec2{0, 70}, home)));
}

void BattleStage::RaiseDust(Vec2 at) {
    // Dust comes in one colour, but the name of a picture needs the number of an element, and this
    // one supplies it.
    Flash("dust", skillConfig::Element::Steel, at, false);
}

void BattleStage::Fly(const std::string& picture, const Stand& who, Vec2 target, float seconds) {
    auto missile = Sprite::Create(picture);
    constexpr float inFront = 90;
    missile->SetPosition(who.home + kChest + Vec2{who.hero ? inFront : -inFront, 0});
    missile->SetScale(0.8f);
    // Comes after SetScale, which would undo the mirroring.
    if (!who.hero) missile->SetScaleX(-0.8f);
    missile->Run(Sequence(MoveTo(seconds, target + kChest), RemoveSelf()));
    mLand->Ground()->Add(std::move(missile), UIBattleSence::ZOf({0, 0}));
}

// A cut on the one who is struck, a burst on each row that a spell reaches.
void BattleStage::ShowHarm(const Stand& who, const skillConfig& skill, const Aim& aim, int targetId) {
    // Stands before the return below, so that a skill with nothing to see is heard all the same.
    Audio::Instance().Play(who.hero ? SoundOf(skill) : Format("enemy_attack%d.mp3", Whim::Int(1, 3)));
    const SkillEffect::Look look = SkillEffect::LookOf(skill);
    if (look.lands.empty()) return;
    // Fallen rows don't use up the reach: if the front row is down and the skill reaches two, it
    // hits the second and the third.
    const size_t reach = std::min(Reach(skill, Who::Opponents), aim.rows.size());
    const Stand* target = mLand->Find(targetId);
    const bool single = look.lands != "burst" && look.lands != "sink";
    for (size_t i = 0; i < reach; ++i) {
        const std::vector<Stand> row = mLand->Row(aim.heroes, aim.rows[i]);
        Vec2 at;
        // The middle of the row: two at 700 and 760 give 730. An empty row never divides by zero,
        // as the loop doesn't run, and gets no flash.
        for (const Stand& stand : row) at = at + stand.home * (1 / static_cast<float>(row.size()));
        // A cut belongs to one fighter. The small shift keeps several hits from covering each
        // other.
        if (single && i == 0 && target) at = target->home + Vec2{Whim::Real(-14, 14), Whim::Real(-14, 14)};
        if (!row.empty()) Flash(look.lands, skill.element, at, !who.hero, Strong(skill) ? 1.3f : 1);
    }
}

// On everybody whom it reaches, wherever he stands.
void BattleStage::ShowHelp(const Stand& who, const skillConfig& skill) {
    const SkillEffect::Look look = SkillEffect::LookOf(skill);
    if (look.own.empty()) return;
    const int rows = static_cast<int>(Reach(skill, Who::Own));  // none when he helps but himself
    for (const Stand& stand : mLand->All()) {
        // Rows count by their place here, and a fallen one gets nothing. When the skill reaches no
        // row, the user alone is left.
        const bool reached = rows > 0 ? stand.row < rows && PoolsOf(who.hero)[stand.row].left > 0 : stand.id == who.id;
        if (stand.hero != who.hero || !reached) continue;
        if (auto help = SkillEffect::Create(look.own, skill.element)) stand.figure->Add(std::move(help), 1);
    }
}

void BattleStage::Flash(std::string_view what, skillConfig::Element element, Vec2 at, bool mirrored, float scale) {
    auto effect = SkillEffect::Create(what, element);
    if (!effect) return;
    effect->SetPosition(at);
    effect->SetAnchor({0, 0});
    effect->SetScale(scale);
    if (mirrored) effect->SetScaleX(-scale);
    // One step before or behind a fighter who stands at the same spot.
    const int layer = what == "cast" ? -1 : 1;  // that one is a circle on the ground
    mLand->Ground()->Add(std::move(effect), UIBattleSence::ZOf(at) + layer);
}

// Below his feet, where no face is, and over everybody. Monsters look to the left, and some hold their heads low:
// theirs begin in the middle. All stay within the screen and above the banner of the followed hero.
void BattleStage::NameSkill(const Stand& who, const skillConfig& skill) {
    constexpr float below = 45, margin = 6, banner = 102;
    auto name = UIShowSkillName::createNode("UIShowSkillName.ccbi");
    if (!name) return;
    name->Show(skill);
    name->SetAnchor({0, 0});
    const float half = name->Width() / 2, edge = half + margin;
    const float middle = who.hero ? who.home.x : who.home.x + half;
    // A name 100 wide needs its middle at 56 or more, so a hero at 30 has it moved to the right.
    // It must fit between both margins, as clamp needs its lower bound below the upper one.
    name->SetPosition(std::clamp(middle, edge, LayoutFrame.width - edge), std::max(who.home.y - below, banner));
    mLand->Ground()->Add(std::move(name), UIBattleSence::ZOf({0, 0}) + 1);
}

// ---------------------------------------------------------------- the contact

void BattleStage::Land(const Blow& blow) {
    std::array<int, UIBattle::Rows> healed{};
    int monstersHealed = 0;
    // Losses show at once, each as a number. Gains are summed first, so 5 and 8 for one row appear
    // as a single +13. Monsters share one bar and so one sum.
    for (const Change& change : blow.changes) {
        if (change.amount < 0)
            mBars->ShowText(mLand->RowX(change.heroes, change.row), -change.amount, 0);
        else
            (change.heroes ? healed[change.row] : monstersHealed) += change.amount;
    }
    // A row that was healed but has fallen by the end of the blow shows no gain.
    for (int row = 0; row < UIBattle::Rows; ++row)
        if (healed[row] > 0 && blow.heroPools[row].left > 0) mBars->ShowAddBloolEffect(row, healed[row]);
    if (monstersHealed > 0) mBars->ShowAddBloolEffect(UIBattle::Boss, monstersHealed);
    if (monstersHealed > 0 || std::ranges::any_of(healed, [](int amount) { return amount > 0; }))
        Audio::Instance().Play("cure.mp3");

    ShowPools(blow.heroes, false);
    ShowPools(!blow.heroes, true);
    mBars->ShowBuffer(blow.heroes ? blow.row : UIBattle::Boss, blow.buffs);
    for (const Hit& hit : blow.hits) TakeHit(hit, !blow.heroes);
}

void BattleStage::TakeHit(const Hit& hit, bool heroes) {
    constexpr float toTheGround = 0.4f, intoRecoil = 0.08f, halt = 0.06f, heavyHalt = 0.12f;
    float delay = 0;
    // Those of a row recoil one shortly after the other, and the dust of a fall keeps to each
    // one's own delay.
    for (const Stand& stand : mLand->Row(heroes, hit.row)) {
        stand.figure->play(hit.falls ? "death" : "hurt", intoRecoil, false, delay);
        if (hit.falls) At(delay + toTheGround, [this, at = stand.home] { RaiseDust(at); });
        delay += Whim::Real(0.04f, 0.1f);
    }
    mBars->ShowText(mLand->RowX(heroes, hit.row), hit.physical, hit.magic);
    // Heavy is more than a third of full health: of 300, a loss of 101 is and 100 isn't.
    // Multiplying by three avoids the rounding of a division.
    const bool heavy = hit.falls || (hit.physical + hit.magic) * 3 > PoolsOf(heroes)[hit.row].full;
    if (heavy) mLand->Shake();
    Halt(heavy ? heavyHalt : halt);
}
