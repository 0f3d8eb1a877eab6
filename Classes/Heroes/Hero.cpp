/*
 * Builds a hero, runs his state machine and answers what keeps him busy. His location decides his
 * state: LoadFSMState looks it up, and whoever has none goes back to the gate through SetDefault.
 * Members of a team take over their leader's place and trip, and then load the state that fits.
 * HeroState tests his occupations in a fixed order, and OnDuty and BusyTime build on its numbers.
 */
#include "Hero.h"

#include "DataManager.h"
#include "Names.h"
#include "Places.h"
#include "Recruits.h"
#include "spheroConfig.h"

static constexpr int kNoSpecialHero = 1001;

Hero::Hero(int id, int classId, int spId) {
    this->id = id;
    this->classId = classId;
    this->spId = spId == kNoSpecialHero ? -1 : spId;
    look = Helper::RandSkin(gender);
    // Comes before level and attributes, as a special hero's story replaces the class and quality
    // that he was made with.
    FollowStory();
    CalHeroLevel(exp);
    ResetVisitMap();
    ResetBattleSkills();
    MakeAttr();
    LoadFSMState();
}

bool Hero::FollowStory() {
    const spheroConfig* story = spheroConfigMgr::Instance().Find(spId);
    if (!story) return false;
    nameId = -story->id;
    gender = story->lookVariant;
    name = Helper::FindNameStr(nameId, gender);
    classId = story->classId;
    quality = story->quality;
    return true;
}

void Hero::Update(float dt) {
    s_hero_update_dt = dt;
    // With a negative expedition his states stand still, though the step is stored for everybody.
    if (expedition >= 0) stateMachine.Update();
}

void Hero::LoadFSMState() {
    const State<Hero>* state = StateAt(*this);
    // SetDefault calls this again with him at the gate, so StateAt must know a state for that, or
    // the two would call each other without end.
    if (!state) return SetDefault();  // he is nowhere
    stateMachine.SetCurrentState(state);
}

void Hero::SetDefault() {
    // Must come first, as it reads the expedition and the team that are reset below. A team bears
    // the id of its leader, so he alone ends the expedition.
    if (expedition < 0 && teamId == id) DataManager::Instance()->EndExpedition(id);
    expedition = 0;
    // A visitor's negative mark stays, so he remains a visitor.
    if (IsHired()) stationMark = 0;
    squareTime = eventTime = churchTime = waitTime = 0;
    location = prevLocation = Location::CityGate;
    targetLocation = Location::Street;
    ResetVisitMap();
    teamId = teamIndex = battleResult = -1;
    LeaveSide();
    tripState = nullptr;
    path.clear();
    memberIds.clear();
    LoadFSMState();
}

void Hero::CopyLeaderState(const Hero& leader) {
    if (&leader == this) return;
    location = leader.location;
    prevLocation = leader.prevLocation;
    targetLocation = leader.targetLocation;
    battleResult = leader.battleResult;
    tripState = leader.tripState;
    LoadFSMState();
}

float Hero::BusyTime() const {
    // In the order of HeroState's numbers 2 to 5: training is 4 and so finds times[2]. A new state
    // needs its place here and in Duty.
    const float times[] = {waitTime, churchTime, trainTime, GetWorkTime()};
    const int state = HeroState();
    return state > 1 ? times[state - 2] : 0;
}

Hero::Duty Hero::OnDuty() const {
    // Any team counts as away, even before HeroState says 1, which also needs `team` to be set.
    return teamId != -1 ? Duty::Away : static_cast<Duty>(HeroState());
}

int Hero::HeroState() const {
    if (teamId != -1 && team) return 1;
    if (location == Location::Church && churchTime > 0) return 3;
    if (location == Location::InnRoom && waitTime > 0) return 2;
    if (trainId >= 1 && trainTime > 0) return 4;
    return GetWorkTime() > 0 ? 5 : -1;
}
