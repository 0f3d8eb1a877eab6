// What heroes can't do yet. Whoever writes one of these takes its line out of here.
#include "Hero.h"

float Hero::AddFatigueEvent(int) {
    return 60;
}
bool Hero::Ai_BuyFood(int) {
    return false;
}
void Hero::EnterChurch() {
    churchTime = 60;
}
bool Hero::UpdateChurchTime(float dt) {
    churchTime = churchTime > dt ? churchTime - dt : 0;
    return churchTime == 0;
}
bool Hero::AutoCraft(int) {
    return false;
}
bool Hero::StartTrain(int) {
    return false;
}
bool Hero::UpdateTrainTime(float) {
    return true;
}
void Hero::AddTrainParam(int, int) {}
void Hero::Ai_CheckWorkEvent(int) {}
void Hero::CommitTask() {}
void Hero::OpenBoxId(int) {}
void Hero::Transfer(int, int) {}
void Hero::Transfer2(int, int) {}
bool Hero::IsDoTheft() const {
    return false;
}
void Hero::Save() {}
void Hero::Load(const std::string&) {}
