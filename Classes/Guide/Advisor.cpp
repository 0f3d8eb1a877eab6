/*
 * Writes the advisor's letters and spaces them out. CheckCondition picks the subjects of a kind,
 * Post refuses what lies there already and lets the whole type rest, and InitAllCd spreads the
 * first rests.
 */
#include "Advisor.h"

#include <algorithm>

#include "Clock.h"
#include "DataManager.h"
#include "Maths.h"
#include "Random.h"
#include "assistantConfig.h"
#include "buildingConfig.h"

static void Post(const assistantConfig& subject, const std::string& who) {
    auto& messages = DataManager::Instance()->assistantMsgs;
    // The same name blocks a letter even under another subject; an empty name never does.
    const auto said = [&](const auto& message) {
        return message.id == subject.id || (!who.empty() && message.text == who);
    };
    if (std::ranges::any_of(messages, said)) return;
    for (const assistantConfig& other : assistantConfigMgr::Instance())
        if (other.type == subject.type) UIAssistant::cd[other.id] = other.cdMax;
    const int word = subject.wordIds[Random::Int(0, static_cast<int>(subject.wordIds.size()) - 1)];
    messages.push_back({subject.id, -Clock::Seconds(), word, who});
}

void UIAssistant::CheckCondition(int type, int subType, const std::string& who) {
    const DataManager& town = *DataManager::Instance();
    const int most = 6 + 3 * town.BuildingLevel(Building::TownHall);
    // At town hall level 2 the limit is 12: with 12 letters he still writes, with 13 he doesn't.
    if (static_cast<int>(town.assistantMsgs.size()) > most) return;
    for (const assistantConfig& subject : assistantConfigMgr::Instance())
        if (subject.type == type && subject.subType == subType) Post(subject, who);
}

void UIAssistant::InitAllCd() {
    // Running rests are kept. Others get a random number of tenths: a draw of 4 with a cdMax of
    // 300 gives 120.
    for (const assistantConfig& subject : assistantConfigMgr::Instance())
        if (int& rest = cd[subject.id]; rest < 1)
            rest = Cut(static_cast<float>(Random::Int(0, 10)) / 10 * static_cast<float>(subject.cdMax));
}
