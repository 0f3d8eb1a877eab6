// The halls of the four classes: heroes ask for another class, learn the skills that the town has researched, and take
// a course.
#include "ClassSkills.h"
#include "DataManager.h"
#include "Payment.h"
#include "Places.h"
#include "Rooms.h"
#include "Study.h"
#include "heroConfig.h"
#include "skillConfig.h"

namespace {

constexpr int kLeaves = 4;

int Building(const Hero& hero) {
    return PlaceAt(hero.location).building;
}
// Place in the row of halls, from 0. The four location codes have to follow one another, because
// this number also picks the log line and, with 2 added, the class: the second hall gives 1 and so
// class 3.
int Hall(const Hero& hero) {
    return hero.location - Location::WarriorsHall;
}

// The player decides about it later.
void AskForClass(Hero& hero) {
    // Both advanced classes are asked for in a drawn order: if first is 2, then 2 and 1; if it is
    // 1, then 1 and 2.
    const int hallClass = Hall(hero) + 2, first = Random::Int(1, 2);
    if (hero.classId == 1) hero.Transfer(1, hallClass);
    // Read again after Transfer, so whoever is not of this hall's class by now asks for nothing
    // further.
    if (hero.classId != hallClass) return;
    hero.Transfer2(hallClass, heroConfig::AdvancedOf(hallClass, first));
    hero.Transfer2(hallClass, heroConfig::AdvancedOf(hallClass, 3 - first));
}

// False when he can't pay it.
bool PayForStudy(Hero& hero, const skillConfig& skill) {
    const int price = Helper::StudyFee(skill);
    // A purse that holds exactly the price is enough.
    if (hero.coin < price) return false;
    hero.Pay({.building = Building(hero),
              .price = price,
              .line = kLog.Learned[Hall(hero)](hero, skill.level, SkillCode(skill.id), price)});
    return true;
}

// Level by level, each at its price.
void StudySkills(Hero& hero) {
    if (hero.GetHeroClassType() != Hall(hero) + 2) return;
    for (int id : DataManager::Instance()->GetStudySkills(Building(hero), hero.classId, hero.level)) {
        // A refused level is skipped and does not end the loop, so a later one is still tried.
        for (int level = 1; level <= Helper::ResearchedLevel(id); ++level) {
            // The levels of a skill take the codes right after its id: with id 2000, level 3 is
            // 2003.
            const int code = id + level;
            if (!Helper::CanStudyNewSkill(id, level, hero.level) ||
                !Helper::CanStudyNewSkill(code, hero.battleSkills, false))
                continue;
            const skillConfig& skill = skillConfigMgr::Instance().At(id, level);
            // Innate skills never reach PayForStudy and cost nothing. For the others payment comes
            // before the skill is entered, so a hero short of coins gets no entry.
            if (!skill.innate && !PayForStudy(hero, skill)) continue;
            Helper::CanStudyNewSkill(code, hero.battleSkills, true);
            hero.battleSkills[code] = skill.cooldown;
        }
    }
}

void ComeIn(Hero& hero) {
    Room::Cross(hero, Building(hero), Random::Int(1, 3));
}

// The class comes first, since StudySkills reads it: a change made here already counts for the
// skills of this visit.
void Learn(Hero& hero) {
    AskForClass(hero);
    StudySkills(hero);
}

void StartTraining(Hero& hero) {
    hero.StartTrain(Building(hero));
}

template <const State<Hero>& next>
void Train(Hero& hero) {
    // Runs at each update and does nothing more until the course is over.
    if (!hero.UpdateTrainTime(Hero::s_hero_update_dt)) return;
    // trainId counts from 1 and the parameters from 0, so course 1 raises parameter 0. Below 1
    // there is no course to credit, but he still moves on.
    if (hero.trainId >= 1) hero.AddTrainParam(hero.trainId - 1, 1);
    hero.stateMachine.ChangeState(next);
}

void GoOut(Hero& hero) {
    // Starts at a height of 100, 120 or 140.
    Room::CrossBack(hero, 80 + Room::Steps(20, 1, 3), Building(hero), kLeaves);
}

}  // namespace

using namespace Location;

// Each hall is a chain of walking in, learning on arrival, training and walking out. States can
// name later ones as template arguments because Places.h declares them extern; such a reference
// needs the address, not a finished object.
const State<Hero> InBuild09{"InBuild09", ComeIn, Room::WalkThen<Learn, InBuild09_Train>, nullptr, WarriorsHall};
const State<Hero> InBuild09_Train{"InBuild09_Train", StartTraining, Train<OutBuild09>, nullptr, WarriorsHall};
const State<Hero> OutBuild09{"OutBuild09", GoOut, Room::WalkThen<PersonWalk>, Room::Leave, WarriorsHall};

const State<Hero> InBuild11{"InBuild11", ComeIn, Room::WalkThen<Learn, InBuild11_Train>, nullptr, MagesHall};
const State<Hero> InBuild11_Train{"InBuild11_Train", StartTraining, Train<OutBuild11>, nullptr, MagesHall};
const State<Hero> OutBuild11{"OutBuild11", GoOut, Room::WalkThen<PersonWalk>, Room::Leave, MagesHall};

const State<Hero> InBuild13{"InBuild13", ComeIn, Room::WalkThen<Learn, InBuild13_Train>, nullptr, PriestsHall};
const State<Hero> InBuild13_Train{"InBuild13_Train", StartTraining, Train<OutBuild13>, nullptr, PriestsHall};
const State<Hero> OutBuild13{"OutBuild13", GoOut, Room::WalkThen<PersonWalk>, Room::Leave, PriestsHall};

const State<Hero> InBuild15{"InBuild15", ComeIn, Room::WalkThen<Learn, InBuild15_Train>, nullptr, ThievesHall};
const State<Hero> InBuild15_Train{"InBuild15_Train", StartTraining, Train<OutBuild15>, nullptr, ThievesHall};
const State<Hero> OutBuild15{"OutBuild15", GoOut, Room::WalkThen<PersonWalk>, Room::Leave, ThievesHall};
