// How somebody becomes a hero of the town.
#include "DataHelper.h"
#include "Hero.h"
#include "Places.h"
#include "Random.h"
#include "TownState.h"

void Hero::UpdateBaseInfo(const peopleInfo& candidate) {
    name = candidate.name;
    nameId = candidate.nameId;
    gender = candidate.gender;
    quality = candidate.quality;
    look = candidate.skin;
    // Above 100 the number holds both: 2507 is age 25, born in month 7. A plain 25 is the age
    // alone, and the month becomes 1.
    const bool hasMonth = candidate.ageMonth > 100;
    age = hasMonth ? candidate.ageMonth / 100 : candidate.ageMonth;
    birthMonth = hasMonth ? candidate.ageMonth % 100 : 1;
    for (int talent : candidate.talents) talents[talent] = Random::Int(0, 10);
    exp = candidate.exp;
    CalHeroLevel(exp);
    ResetBattleSkills();
    MakeAttr();
}

void Hero::MoveIn(int level) {
    SetDefaultCoin();
    OpenBoxId(static_cast<int>(Talent(giftConfig::Kind::StartingBox)));
    ChangeValueOutHotel(true);
    // Below 1 he keeps the level that his own experience gave him; otherwise his experience is set
    // to match the level asked for.
    if (level < 1) return;
    exp = DataHelper::HeroTotalExpByLev(level);
    CalHeroLevel(exp);
    MakeAttr();
}

void Hero::StartAnywhere() {
    // The null is a sixth choice, by which he stays where he is.
    StepOutOf({&OutHotel, &OutAssociation, &OutWeaponsShop, &OutBuild0, &OutBuild18, nullptr});
}

void Hero::StepOutOf(std::initializer_list<const State<Hero>*> doors) {
    const State<Hero>* door = doors.begin()[Random::Int(0, static_cast<int>(doors.size()) - 1)];
    // A door whose building doesn't stand yet also leaves his state as it was.
    if (!door || OpenTown().BuildingLevel(PlaceAt(door->location).building) < 1) return;
    stateMachine.ChangeState(*door);
    FinishMove();
}
