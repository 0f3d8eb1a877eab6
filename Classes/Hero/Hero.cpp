/*
 * Builds a hero and keeps his state machine in step with his location. Whoever changes the
 * location from outside the machine must call LoadFSMState afterwards, as the constructor,
 * SetDefault and CopyLeaderState do.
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
    // The row overrides the class that was passed in. Names of special heroes are kept as negative
    // ids: row 7 becomes -7.
    if (const spheroConfig* special = spheroConfigMgr::Instance().Find(this->spId)) {
        nameId = -special->id;
        gender = special->lookVariant;
        name = Helper::FindNameStr(nameId, gender);
        this->classId = special->classId;
        quality = special->quality;
    }
    CalHeroLevel(exp);
    ResetVisitMap();
    ResetBattleSkills();
    MakeAttr();
    LoadFSMState();
}

void Hero::Update(float dt) {
    s_hero_update_dt = dt;
    // While the expedition is negative he stands still, though the shared time step is stored all
    // the same.
    if (expedition >= 0) stateMachine.Update();
}

void Hero::LoadFSMState() {
    stateMachine.SetCurrentState(StateAt(*this));
}

void Hero::SetDefault() {
    if (expedition < 0) {
        expedition = 0;
        // Only the leader reports the return, and this has to happen before teamId is cleared
        // below.
        if (teamId == id) DataManager::Instance()->UpdateOfflineMap(id, true);
    }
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
    LoadFSMState();
}

int Hero::HeroState() const {
    // The order decides when several hold: a hero in a team answers 1 even if he is also training.
    if (teamId != -1 && team) return 1;
    if (location == Location::Church && churchTime > 0) return 3;
    if (location == Location::InnRoom && waitTime > 0) return 2;
    if (trainId >= 1 && trainTime > 0) return 4;
    return IsWorkState() ? 5 : -1;
}
