// A turn of a hero or a monster: what the buffs on him do, a skill that is ready, and the two effects of that skill.
// Heroes feel their buffs first, may drink, and then choose. Monsters choose first, and what they chose has to rest
// even when they cannot act.
#include "Turns.h"

#include <algorithm>

#include "Battle.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "Maths.h"
#include "Random.h"

namespace {

using Buff = buffConfig::Kind;
using Skill = skillConfig;
using Base = skillConfig::Base;
using Side = skillConfig::Side;
using Scope = skillConfig::Scope;

// Class ids that AttackAsHero checks: the first has his skills sifted by ThinkLikeAPastor, the
// second is never shown running up to the enemy.
constexpr int kPastor = 4, kRanger = 52;
// The share that his mood adds to each amount. The level is the index, so it has to stay between 0
// and 5. At level 1 an amount of 60 becomes 30, at level 5 it becomes 75.
constexpr std::array kMoods{0.0f, -0.5f, -0.1f, 0.05f, 0.15f, 0.25f};  // by the level of his mood

// A code is id + level in one number, the same sum that keys battleSkills; IdOf and LevelOf take
// it apart again.
const Skill& SkillOf(int code) {
    return skillConfigMgr::Instance().At(Skill::IdOf(code), Skill::LevelOf(code));
}

// Attack, magic attack and recovery count as 0 when debuffs push them below it, and health as at
// least 1. The defences and mana pass through as they are. With One the factor of the effect is
// itself the amount.
int ValueOf(const HeroAttr& might, Base base) {
    switch (base) {
        case Base::Attack:
            return std::max(might.att, 0);
        case Base::Defence:
            return might.def;
        case Base::MagicAttack:
            return std::max(might.attM, 0);
        case Base::MagicDefence:
            return might.defM;
        case Base::HP:
            return std::max(might.hpMax, 1);
        case Base::Recovery:
            return std::max(might.restor, 0);
        case Base::MP:
            return might.mpMax;
        case Base::One:
            break;
    }
    return 1;
}

// Without a blow to write into the deed is dropped, so nothing in the fight may depend on what is
// told here.
void Tell(const Fighter& me, BattleView::Deed::Kind kind, int code = 0, int hits = 1) {
    if (BattleView::Blow* blow = me.team->GetBattle().blow) blow->deeds.push_back({kind, me.id, code, hits});
}

// The skill used this turn is counted down as well: a cooldown of 3 stands at 2 afterwards, and
// the skill is ready again on the third turn from now. Rests may fall below 0, as Ready only asks
// for less than 1.
void EndTurn(Fighter& me) {
    for (auto& [code, rest] : me.battleSkills) --rest;
    for (buffer_& buffer : me.buffers) --buffer.turnsLeft;
}

// After Stunned and Fallen the turn has been ended already by Endure, so callers must not call
// EndTurn again, or rests and buffs would run down twice.
enum class Condition { Able, Stunned, Fallen };

// What the buffs on him do as his turn begins. `might` becomes his strength for this turn.
Condition Endure(Fighter& me, HeroAttr& might) {
    me.CalBuffer();
    // Defence is raised before the checks below, so that a stunned fighter still has it when he is
    // struck; the bonuses to attack and recovery wait until it is certain that he can act.
    me.battleDef = might.def += me.Buff(Buff::Defence);
    might.defM += me.Buff(Buff::MagicDefence);
    const std::array harm{me.Buff(Buff::Burn), me.Buff(Buff::Frostbite), me.Buff(Buff::Poison)};
    // Counts the turns on which each kind did harm, in the order burn, frostbite, poison; less
    // than 1 is not counted.
    for (std::size_t i = 0; i < harm.size(); ++i) me.battleCounters[i] += harm[i] >= 1;

    // Harm comes before healing, so a healing buff can't save him: with 30 health, 35 harm and 20
    // healing he falls.
    const int left = me.attr.hp - harm[0] - harm[1] - harm[2];
    if (left <= 0) {
        Tell(me, BattleView::Deed::Falls);
        EndTurn(me);
        return Condition::Fallen;
    }
    // ChangeHp wants the difference, not the new value. With 80 of 100 health, 30 harm and 60
    // healing, 50 are left, 110 is capped at 100, and 20 is passed on.
    me.team->ChangeHp(me, std::min(left + me.Buff(Buff::Healing), me.attr.hpMax) - me.attr.hp);
    // Asked only now, so that a stunned fighter has still suffered his harm and had his healing.
    if (me.Buff(Buff::StopActing) >= 1) {
        Tell(me, BattleView::Deed::IsStunned);
        EndTurn(me);
        return Condition::Stunned;
    }
    might.att += me.Buff(Buff::Attack);
    might.attM += me.Buff(Buff::MagicAttack);
    might.restor += me.Buff(Buff::Recovery);
    return Condition::Able;
}

// Uses a skill: harm goes into the blow of his row, healing and buffs work at once. `mood` adds to all amounts.
void Use(Fighter& me, const Skill& skill, const HeroAttr& might, float mood, bool runs) {
    Team& own = *me.team;
    Team& others = own.Opponents();
    bool strikes = false, ownBuffed = false;
    int hits = 1;
    for (const Skill::Effect& effect : skill.effects) {
        const int strength = ValueOf(might, effect.attribute);
        // Cut to a whole number before the mood is added and again after it. A factor of 1.5 on a
        // strength of 40 gives 60, and a mood of -0.5 makes that 30.
        const int bare = Cut(effect.factor * static_cast<float>(strength));
        const int once = Cut(static_cast<float>(bare) * mood + static_cast<float>(bare));
        int amount = once;
        // Each further hit is drawn only if the one before it came. With a hitCount of 3 and a
        // chance of 50, one hit comes in 50 of 100 cases, two in 25 and three in 25.
        for (int hit = 1; hit < skill.hitCount && Random::Int(1, 100) <= skill.extraHitChance; ++hit) {
            amount += once;
            if (once > 0) hits = std::max(hits, hit + 1);
        }

        const bool self = effect.side == Side::Own && effect.scope == Scope::Self;
        // Stays null for any other side; then buffs and healing are skipped, while harm still goes
        // out through Aim, which needs no target.
        Team* const target = effect.side == Side::Own ? &own : effect.side == Side::Opponents ? &others : nullptr;
        if (effect.buffId >= 1 && Random::Int(1, 100) <= effect.buffChance && target) {
            // The buff is given the bare strength, without factor, mood or extra hits.
            if (self)
                me.AddBuffer(strength, effect.buffId);
            else
                target->AddBuffer(effect.scope, strength, effect.buffId);
            ownBuffed |= target == &own;
        }
        if (effect.kind == Skill::Kind::Heal && target) {
            if (self)
                own.ChangeHp(me, std::max(amount, 0));
            else
                target->AddHp(effect.scope, amount);
        } else if (effect.kind == Skill::Kind::Physical || effect.kind == Skill::Kind::Magic) {
            // Only gathers harm for the row's common blow; nobody on the other side loses health
            // here.
            own.Aim(effect.kind, effect.scope, amount);
            strikes |= amount >= 1;
        }
    }
    // battleDef was set before the skill, so a defence buff cast just now would otherwise not
    // count against the coming blow. It starts from attr.def again, because `might` holds the
    // earlier buffs already and they would count twice.
    if (ownBuffed && !me.buffers.empty()) {
        me.CalBuffer();
        me.battleDef = me.attr.def + me.Buff(Buff::Defence);
    }
    // Healing and buffs are told as Strikes, too; he runs only if some harm of at least 1 was
    // dealt.
    Tell(me, strikes && runs ? BattleView::Deed::RunsAndStrikes : BattleView::Deed::Strikes, skill.id + skill.level,
         hits);
}

// A pastor heals only while somebody needs it, and does nothing else when he has to.
void ThinkLikeAPastor(const Team& side, std::vector<int>& ready) {
    // Judges by the first row that still stands, counted from the front, and not by the row that
    // is worst off.
    const auto row = std::ranges::find_if(side.rows, [](const auto& each) { return each.left >= 1; });
    if (row == side.rows.end()) return;
    const float health = static_cast<float>(row->left) / static_cast<float>(row->full);
    std::erase_if(ready, [&](int code) {
        const int skill = Skill::IdOf(code);
        // At 95 of 100 health the two skills named here are dropped; at 50 of 100 only the three
        // named below are kept; from 70 to 90 nothing is removed. If the list ends up empty,
        // RandSkill falls back on the general attack.
        if (health > 0.9f) return skill == 410 || skill == 4120;
        return health < 0.7f && skill != 410 && skill != 4110 && skill != 4120;
    });
}

// The answer is one shared list that the next call empties, so it has to be used up before another
// fighter asks.
std::vector<int>& Ready(const Fighter& me) {
    static std::vector<int> ready;  // kept, as every turn needs one
    ready.clear();
    for (const auto& [code, rest] : me.battleSkills)
        if (const int level = Skill::LevelOf(code); rest < 1 && level >= 1 && level <= 6) ready.push_back(code);
    return ready;
}

void AttackAsHero(Hero& hero) {
    // A copy: bonuses added to it are gone after this turn, and attr keeps his own values.
    HeroAttr might = hero.attr;
    if (!hero.buffers.empty()) {
        const Condition condition = Endure(hero, might);
        if (condition == Condition::Fallen) return hero.stateMachine.ChangeState(HeroBattling::Dead);
        if (condition == Condition::Stunned) return;
    }
    // Comes before the choice of a skill, so a turn spent on a potion costs no mana and puts no
    // skill to rest.
    if (HeroBattling::UseProp(hero)) return;

    std::vector<int>& ready = Ready(hero);
    if (hero.classId == kPastor) ThinkLikeAPastor(*hero.team, ready);
    const Skill& skill = HeroBattling::RandSkill(ready);
    // Any skill costs a tenth of his full mana, and too little mana holds him back from none: with
    // 15 of 200 he would be at -5 and stops at 0.
    hero.attr.mp = std::max(0, Cut(static_cast<float>(hero.attr.mp) + static_cast<float>(hero.attr.mpMax) * -0.1f));
    // Has to be set before EndTurn, which counts this turn towards the rest.
    hero.battleSkills[skill.id + skill.level] = skill.cooldown;
    hero.battleDef = might.def;
    const int type = hero.GetHeroClassType();
    // Only decides how the strike is shown; the amounts are the same.
    const bool closeBy = (type == 1 || type == 2 || type == 5) && hero.classId != kRanger;
    Use(hero, skill, might, kMoods[hero.MoodPointLevel()], closeBy);
    hero.battleAction = 0;
    EndTurn(hero);
}

}  // namespace

// Walks the list and takes each weight off the draw until it is used up. With weights of 30 and
// 70, draws from 0 to 30 give the first skill and 31 to 100 the second. A single skill is taken
// without a draw.
const skillConfig& HeroBattling::RandSkill(const std::vector<int>& ready) {
    constexpr int generalAttack = 901;
    if (ready.empty()) return SkillOf(generalAttack);
    if (ready.size() == 1) return SkillOf(ready.front());
    int total = 0;
    for (const int code : ready) total += SkillOf(code).pickWeight;
    int drawn = Random::Int(0, total);
    for (const int code : ready)
        if ((drawn -= SkillOf(code).pickWeight) < 1) return SkillOf(code);
    // With weights of 0 or more the loop has answered by the last skill at the latest.
    return SkillOf(ready.back());
}

// battleAction is 0 after a skill was used, 2 in defence and 1 once he has fallen. A stunned hero
// leaves AttackAsHero before it is set.
const State<Hero> HeroBattling::Attack{"Attack", AttackAsHero};
const State<Hero> HeroBattling::Defence{"Defence", [](Hero& hero) { hero.battleAction = 2; }};
const State<Hero> HeroBattling::Dead{"Dead", [](Hero& hero) {
                                         hero.battleAction = 1;
                                         hero.ClearEffectData();
                                     }};

void MonsterBattling::Attack(Monster& monster) {
    // Both constants are read at the first attack of any monster and kept from then on.
    static const int calmTurns = Cut(Helper::Constant("Battle.AttAdTurn"));
    static const float growth = Helper::Constant("Battle.AttAdE");
    const Skill& skill = HeroBattling::RandSkill(Ready(monster));
    monster.battleSkills[skill.id + skill.level] = skill.cooldown;
    HeroAttr might = monster.attr;
    // Holds for a monster without buffs; Endure replaces it with the buffed value.
    monster.battleDef = might.def;
    if (!monster.buffers.empty()) {
        const Condition condition = Endure(monster, might);
        if (condition == Condition::Fallen) return Dead(monster);
        if (condition == Condition::Stunned) return;
    }
    // With 10 calm turns and a growth of 5, turn 14 is the fourth angry one and gives a factor of
    // 1.2. It is applied after Endure, so attack gained from buffs grows along with the rest;
    // defence does not.
    if (const int angryTurns = monster.team->turnCount - calmTurns; angryTurns >= 1) {
        const float anger = (growth * static_cast<float>(angryTurns) + 100) / 100;
        might.att = Cut(anger * static_cast<float>(might.att));
        might.attM = Cut(anger * static_cast<float>(might.attM));
    }
    Use(monster, skill, might, 0, false);
    EndTurn(monster);
}

// Enters the monster in the town's book once; an entry of 0 means that there is nothing to enter.
void MonsterBattling::Dead(const Monster& monster) {
    std::vector<int>& book = DataManager::Instance()->monsterIds;
    const int entry = monster.config.bookEntry;
    if (entry != 0 && !std::ranges::count(book, entry)) book.push_back(entry);
}
