// The church: the fallen lie here until they come back, and the living may pray to one of six gods.
#include <algorithm>

#include "DataHelper.h"
#include "DataManager.h"
#include "HeroView.h"
#include "Maths.h"
#include "Places.h"
#include "Rooms.h"
#include "Townsfolk.h"

namespace {

constexpr int kPrayerTalk = 17, kBlessedTalk = 99;  // places of the talk table

void Note(LogEntry entry) {
    DataManager::Instance()->WriteLog(Building::Church, std::move(entry));
}

void LieDown(Hero& hero) {
    hero.EndTrip();
    if (hero.churchTime <= 0) hero.EnterChurch();
    HeroView::Current().Arrives(hero, Location::Church);
}

void LieDead(Hero& hero) {
    if (hero.UpdateChurchTime(Hero::s_hero_update_dt)) hero.stateMachine.ChangeState(OutChurch);
}

// Who could pay nothing leaves some of what he has most of, if he is honest.
void LeaveMaterials(Hero& hero) {
    std::pair<const int, int>* most = nullptr;
    for (auto& stack : hero.bag)
        if (DataHelper::IsMaterial(stack.first) && stack.second > (most ? most->second : 0)) most = &stack;
    if (!most) return;
    const auto count = static_cast<float>(most->second);
    const int left = std::min(Cut(count * 0.2f + (count * 0.6f - count * 0.2f) * Random::Real()), most->second);
    if (left < 1) return;
    most->second -= left;
    DataManager::Instance()->UpdateBagItemNum(most->first, left);
    Note(kLog.LeftMaterials(hero, MaterialCode(most->first), left));
}

void ComeBack(Hero& hero) {
    if (hero.reviveFee >= 1)
        Note(kLog.Revived(hero, hero.reviveFee));
    else if (Random::Int(0, 100) > 59)
        Note(kLog.SlippedAway(hero));
    else
        LeaveMaterials(hero);
    hero.reviveFee = 0;
}

void StepOut(Hero& hero) {
    hero.stateMachine.ChangeState(PersonWalk);
}

void ComeIn(Hero& hero) {
    hero.churchTime = 0;
    Room::Cross(hero, kPrayerTalk, 2);
}

// Prayers to the god of his own class count twice. Three gods answer in a larger church only.
void Pray(Hero& hero) {
    if (hero.prayId >= 1 || Random::Int(0, 100) > 49) return;
    const bool devoted = Random::Int(0, 100) <= 49;
    const int type = hero.GetHeroClassType();
    const int god = type == 1 ? Random::Int(5, 6) : devoted ? type - 1 : Random::Int(1, 6);
    const int base = devoted ? Random::Int(200, 300) : Random::Int(100, 150);
    const int church = DataManager::Instance()->BuildingLevel(Building::Church);
    if (church <= 1 && god % 2 == 0) return;
    Helper::UpdatePrayLevel(church, god, devoted ? 2 : 1);
    hero.prayId = god;

    const auto rank = static_cast<float>(hero.level / 10 + 1);
    const int offering = Cut(rank * rank * static_cast<float>(base) + (devoted ? 200 : 100));
    if (static_cast<float>(hero.coin) * 0.6f > static_cast<float>(offering)) {
        hero.AddCoin(-offering);
        Note(kLog.Offering(hero, offering));
    }
    Note(kLog.Blessed[god - 1](hero));
}

void GoOut(Hero& hero) {
    hero.churchTime = 0;
    const float height = 80 + Room::Steps(20, 1, 3);
    Room::CrossBack(hero, height, kBlessedTalk, Random::Int(2, 7));
}

// He goes on with his tour as if he came from the guild.
void ToTheGuildsDoor(Hero& hero) {
    hero.location = Location::Guild;
}

}  // namespace

const State<Hero> InChurch{"InChurch", LieDown, LieDead, nullptr, Location::Church};
const State<Hero> OutChurch{"OutChurch", ComeBack, StepOut, Room::Leave, Location::Church};
const State<Hero> InBuild0{"InBuild0", ComeIn, Room::WalkThen<Pray, OutBuild0>, nullptr, Location::Church};
const State<Hero> OutBuild0{"OutBuild0", GoOut, Room::WalkThen<ToTheGuildsDoor, PersonWalk>, Room::Leave,
                            Location::Church};
