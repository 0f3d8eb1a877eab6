/*
 * Decides when the advisor writes and puts his letters into the town's list. CheckCondition looks
 * up the subjects that fit an event and hands each to Post, which turns away repeats, sets the
 * rests in cd and tells the news. HasTime and InitAllCd keep the letters from piling up.
 */
#include "Advisor.h"

#include <algorithm>

#include "Clock.h"
#include "DataManager.h"
#include "Format.h"
#include "Maths.h"
#include "News.h"
#include "Random.h"
#include "buildingConfig.h"
#include "materialConfig.h"

namespace {
// Nobody would write of it later.
bool HappensOnce(int type) {
    return type == assistantConfig::NewArea || type == assistantConfig::NewWorkshop;
}
}  // namespace

Advisor::About Advisor::Of(const materialConfig& material) {
    return {Format("m%d", material.id), material.id};
}

bool Advisor::HasTime() {
    const DataManager& town = *DataManager::Instance();
    // At hall level 2 the bound is 12; it is compared with <=, so a thirteenth letter still gets
    // in.
    const int most = 6 + 3 * town.BuildingLevel(Building::TownHall);
    return static_cast<int>(town.assistantMsgs.size()) <= most;
}

void Advisor::Post(const assistantConfig& subject, const About& about) {
    auto& messages = DataManager::Instance()->assistantMsgs;
    // A one-time subject may have several letters lying there, as long as their names differ; an
    // empty name never counts as a repeat.
    const auto said = [&](const auto& message) {
        return (message.id == subject.id && !HappensOnce(subject.type)) ||
               (!about.name.empty() && message.text == about.name);
    };
    if (std::ranges::any_of(messages, said)) return;
    // The whole type rests, not just this subject.
    for (const assistantConfig& other : assistantConfigMgr::Instance())
        if (other.type == subject.type) cd[other.id] = other.cdMax;
    const int word = subject.wordIds[Random::Int(0, static_cast<int>(subject.wordIds.size()) - 1)];
    messages.push_back({subject.id, -Clock::Seconds(), word, about.name, about.id});
    Events::Instance().Send(News::LettersChanged);
}

void Advisor::CheckCondition(int type, int subType, const About& about) {
    if (!HasTime() && !HappensOnce(type)) return;
    for (const assistantConfig& subject : assistantConfigMgr::Instance())
        if (subject.type == type && subject.subType == subType) Post(subject, about);
}

void Advisor::InitAllCd() {
    // Rests still running stay as they are. For the others, a draw of 5 with a cdMax of 600 gives
    // 300.
    for (const assistantConfig& subject : assistantConfigMgr::Instance())
        if (int& rest = cd[subject.id]; rest < 1)
            rest = Cut(static_cast<float>(Random::Int(0, 10)) / 10 * static_cast<float>(subject.cdMax));
}
