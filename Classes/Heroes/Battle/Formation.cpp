// How a side is formed: places, talents that reach companions, and what the rows share.
#include <algorithm>
#include <utility>

#include "Battle.h"
#include "EntityManager.h"
#include "Maths.h"
#include "Random.h"
#include "heroConfig.h"

namespace {

constexpr std::size_t kPartySize = 5;  // more don't fight

std::vector<Hero*> Party(int leaderId) {
    std::vector<Hero*> party = EntityManager::Instance()->Heroes();
    std::erase_if(party, [&](const Hero* hero) { return hero->teamId != leaderId; });
    // With more than five, the order of Heroes() decides who fights; the min keeps resize from
    // padding a small party with null pointers.
    party.resize(std::min(party.size(), kPartySize));
    return party;
}

}  // namespace

Team::Team(Battle& battle, team_color color) : mBattle(battle), mColor(color) {
    if (color == Heroes) {
        // Places come first, for HeroGroup has nobody to walk until they are taken. Health and
        // mana are filled after MakeAttr, from the maxima of this battle.
        InitPositon();
        RevisePositon();
        ShareTalents();
        for (Hero& hero : HeroGroup()) {
            hero.MakeAttr();
            hero.attr.hp = hero.attr.hpMax;
            hero.attr.mp = hero.attr.mpMax;
            food += hero.food;
        }
    } else {
        std::vector<int> monsters;
        // This sizes the empty list to nine before InitPositon indexes it. Without an army all
        // stay -1 and nobody is placed.
        mArmyId = Monster::LoadMonsterFromCsv(battle.layer, monsters, battle.IsLastGroup());
        InitPositon(monsters);
        RevisePositon();
    }
    for (int row = 0; row < Rows; ++row)
        for (const Fighter& fighter : Members(row)) {
            rows[row].left += fighter.attr.hp;
            rows[row].full += fighter.attr.hpMax;
        }
}

// The heroes go on with their trip where the battle has stopped them.
Team::~Team() {
    // Heroes outlive the team and must not keep a pointer to it.
    for (Fighter& fighter : Members()) fighter.team = nullptr;
    if (mColor == Heroes)
        for (Hero& hero : HeroGroup())
            if (hero.tripState) hero.stateMachine.SetCurrentState(std::exchange(hero.tripState, nullptr));
}

void Team::Place(Fighter& fighter, int place) {
    fighter.team = this;
    mMembers[place] = &fighter;
}

// Everybody takes the place that he remembers; the others choose by their class, and remember it from then on.
void Team::InitPositon() {
    std::vector<Hero*> party = Party(mBattle.id);
    const auto isFree = [&](int place) { return place >= 0 && place < Places && !mMembers[place]; };
    // The test itself places people, so when two remember the same place, the first in the party
    // gets it and the other chooses below.
    std::erase_if(party, [&](Hero* hero) {
        if (!isFree(hero->teamIndex)) return false;
        Place(*hero, hero->teamIndex);
        return true;
    });
    // Row 2 is places 3 to 5 and row 3 is 6 to 8. A digit of 0 is skipped, so 2 alone means the
    // middle row; from 100 on, or with both rows full, chance decides.
    const auto choose = [&](int wanted) {  // 23: the middle row, or else the back row
        for (const int row : {wanted / 10, wanted % 10})
            for (int place = (row - 1) * PlacesARow; row > 0 && wanted < 100 && place < row * PlacesARow; ++place)
                if (isFree(place)) return place;
        // This ends because at most five of the nine places can be taken.
        int place = Random::Int(0, Places - 1);
        while (!isFree(place)) place = Random::Int(0, Places - 1);
        return place;
    };
    for (Hero* hero : party) {
        hero->teamIndex = choose(heroConfigMgr::Instance()[hero->classId].formationRows);
        Place(*hero, hero->teamIndex);
    }
}

void Team::InitPositon(const std::vector<int>& monsters) {
    for (int place = 0; place < Places; ++place)
        if (monsters[place] != -1) Place(*mMonsters.emplace_back(std::make_unique<Monster>(monsters[place])), place);
}

// Closes empty rows towards the front: with people in rows 0 and 2, places 6 to 8 move to 3 to 5.
// teamIndex is left alone, so a hero still remembers the place he had before.
void Team::RevisePositon() {
    int front = 0;
    for (int row = 0; row < Rows; ++row) {
        if (Members(row).begin() == Members(row).end()) continue;
        const auto places = mMembers.begin() + row * PlacesARow;
        if (row != front) std::swap_ranges(places, places + PlacesARow, mMembers.begin() + front * PlacesARow);
        ++front;
    }
}

// What a hero's talents and skills do for his companions counts once for each of them.
void Team::ShareTalents() {
    const auto share = [&](Hero::Effects HeroRecord::*values, auto add) {
        // All are cleared before anybody adds, or a later hero would wipe out what an earlier one
        // had given him.
        for (Hero& hero : HeroGroup()) (hero.*values).clear();
        for (Hero& hero : HeroGroup()) {
            Hero::Effects shared;
            (hero.*add)(hero.*values, shared, shared);
            for (Hero& other : HeroGroup())
                if (&other != &hero)
                    for (const auto& [kind, percent] : shared) (other.*values)[kind] += percent;
        }
    };
    share(&HeroRecord::talentValues, &Hero::CalTalent);
    share(&HeroRecord::skillValues, &Hero::CalSkill);
}

int Team::RowOf(const Fighter& fighter) const {
    // Place 7 gives row 2. Somebody who isn't in mMembers would give 3, past the last row, which
    // is why Leave looks him up first.
    return static_cast<int>(std::ranges::find(mMembers, &fighter) - mMembers.begin()) / PlacesARow;
}

// He takes his share of the row's health with him.
void Team::Leave(Fighter& fighter) {
    const auto place = std::ranges::find(mMembers, &fighter);
    if (place == mMembers.end()) return;
    // RowOf needs him in his place, so the pool is reduced before the place is emptied; the view
    // then gets rows without his share.
    auto& [left, full] = rows[RowOf(fighter)];
    left -= ShareOf(fighter, RowOf(fighter));
    full -= fighter.attr.hpMax;
    *place = nullptr;
    fighter.team = nullptr;
    if (BattleView* view = mBattle.View()) view->Leaves(fighter.id, rows);
}

bool Team::IsDead() const {
    return std::ranges::all_of(rows, [](const BattleView::Pool& row) { return row.left <= 0; });
}
