// How somebody becomes a hero of the town.
#include "DataHelper.h"
#include "DataManager.h"
#include "Hero.h"
#include "Places.h"
#include "Random.h"
#include "buildingConfig.h"

void Hero::UpdateBaseInfo(const peopleInfo& candidate) {
    name = candidate.name;
    nameId = candidate.nameId;
    gender = candidate.gender;
    quality = candidate.quality;
    look = candidate.skin;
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
    OpenBoxId(Talent(giftConfig::Kind::StartingBox));
    ChangeValueOutHotel(true);
    if (level < 1) return;
    exp = DataHelper::HeroTotalExpByLev(level);
    CalHeroLevel(exp);
    MakeAttr();
}

void Hero::StartAnywhere() {
    constexpr struct {
        const State<Hero>& state;
        int building;
    } doors[] = {{OutHotel, Building::Inn},
                 {OutAssociation, Building::Guild},
                 {OutWeaponsShop, Building::WeaponShop},
                 {OutChurch, Building::Church},
                 {OutBuild18, Building::AlchemyShop}};
    const auto drawn = static_cast<std::size_t>(Random::Int(0, 5));
    if (drawn == std::size(doors) || DataManager::Instance()->BuildingLevel(doors[drawn].building) < 1) return;
    stateMachine.ChangeState(doors[drawn].state);
    FinishMove();
}
