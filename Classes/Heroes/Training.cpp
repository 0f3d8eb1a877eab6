// Courses in the class halls. Each of a hall's two has room for one hero at a time; a finished one makes him a point
// stronger.
#include <algorithm>

#include "DataManager.h"
#include "EntityManager.h"
#include "Maths.h"
#include "NpcBufferHelper.h"
#include "Payment.h"
#include "Places.h"
#include "Random.h"
#include "Roster.h"
#include "buildingConfig.h"
#include "trainConfig.h"

namespace {

constexpr int kScroll = 8200121;

// Ties a hall to the research that changes the length and the fee of its courses, and to the log
// line for the payment.
struct Hall {
    int building;
    Research::Type timeResearch, priceResearch;
    LogLines::Paid line;
};
constexpr Hall kHalls[] = {
    {Building::WarriorsHall, Research::WarriorCourseTime, Research::WarriorCourseIncome, kLog.Training[0]},
    {Building::MagesHall, Research::MageCourseTime, Research::MageCourseIncome, kLog.Training[1]},
    {Building::PriestsHall, Research::PriestCourseTime, Research::PriestCourseIncome, kLog.Training[2]},
    {Building::ThievesHall, Research::ThiefCourseTime, Research::ThiefCourseIncome, kLog.Training[3]}};

// Begins with each course configured for the hall and strikes out those held by heroes who are
// training there now. The answer is empty when both are taken, and also for a building that has no
// courses.
std::vector<const trainConfig*> FreeCourses(int building) {
    std::vector<const trainConfig*> courses;
    for (const trainConfig& course : trainConfigMgr::Instance())
        if (course.hallBuildingId == building) courses.push_back(&course);
    for (const Hero* hero : Helper::FilterTrainHerosByBuild(building))
        if (const auto taken = std::ranges::find(courses, hero->trainId, &trainConfig::attributeCode);
            taken != courses.end())
            courses.erase(taken);
    return courses;
}

}  // namespace

// False means only that his present course is still running. True is also the answer when he could
// not begin one, for want of a hall, a free course or coins, so callers can't take it for an
// enrolment.
bool Hero::StartTrain(int buildingId) {
    if (trainTime > 0) return false;
    const auto hall = std::ranges::find(kHalls, buildingId, &Hall::building);
    const std::vector<const trainConfig*> courses = FreeCourses(buildingId);
    // This has to come before the draw and before hall is used: an empty list would give the draw
    // a range from 0 to -1.
    if (hall == std::end(kHalls) || courses.empty()) return true;
    const trainConfig& course = *courses[Random::Int(0, static_cast<int>(courses.size()) - 1)];
    const int fee = Cut(Raise(static_cast<float>(course.trainFee), NpcBufferHelper::NewNpcBuffer(hall->priceResearch)));
    if (coin < fee) return true;
    trainId = course.attributeCode;
    // Research works on the configured time, the talent on what is left of it, and the scroll then
    // halves the rest: 600 seconds become 300.
    trainTime = Lower(static_cast<float>(course.trainSeconds), NpcBufferHelper::NewNpcBuffer(hall->timeResearch));
    trainTime = Lower(trainTime, Talent(giftConfig::Kind::TrainingTime));
    if (trainTime < 0) trainTime = 1;
    if (UsePotion(kScroll, buildingId)) trainTime /= 2;
    Pay({.building = buildingId, .price = fee, .line = hall->line(*this, fee)});
    return true;
}

bool Hero::UpdateTrainTime(float dt) {
    trainTime = std::max(trainTime - dt, 0.0f);
    return trainTime == 0;
}

// The course is cleared even when the index fits no parameter.
void Hero::AddTrainParam(int index, int amount) {
    if (index >= 0 && index < static_cast<int>(trainParams.size())) trainParams[index] += static_cast<float>(amount);
    trainSlot = trainId = -1;
    trainTime = 0;
}

bool Hero::FinishTrain() {
    if (!DataManager::Instance()->FinishNow(trainTime)) return false;
    trainTime = 0;
    return true;
}

std::vector<Hero*> Helper::FilterTrainHerosByBuild(int building) {
    std::vector<Hero*> heroes = EntityManager::Instance()->Townsmen();
    // Only the local list of pointers shrinks; the heroes themselves are untouched.
    std::erase_if(
        heroes, [&](const Hero* hero) { return PlaceAt(hero->location).building != building || hero->trainTime <= 0; });
    return heroes;
}
