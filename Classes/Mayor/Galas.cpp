#include "Galas.h"

#include <algorithm>

#include "DataHelper.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "Maths.h"
#include "Random.h"
#include "UserData.h"
#include "galaConfig.h"

namespace {

using Effect = galaConfig::Effect;
constexpr const char *kHeld = "tv3", *kVisitors = "tv6";

bool Pay(const galaConfig& gala, int heroes) {
    DataManager& town = *DataManager::Instance();
    const int price = gala.unitCost * heroes;
    if (gala.costKind == galaConfig::Currency::Coins && town.IsEnoughCoin(price))
        return town.AddCoin(-price, true), true;
    if (gala.costKind != galaConfig::Currency::Diamonds || !town.IsEnoughDiamond(price)) return false;
    town.AddDiamond(price, Flow::Spend);
    return true;
}

bool Gains(Hero& hero, const galaConfig& gala) {
    constexpr float pointsOfMood = 2.5f;
    if (Random::Int(0, 100) > gala.chance) return false;
    if (gala.effectKind == Effect::Mood)
        hero.AddMoodPoint(Cut(static_cast<float>(gala.amount) * pointsOfMood));
    else if (gala.effectKind == Effect::Coins)
        hero.AddCoin(gala.amount);
    else if (gala.effectKind == Effect::Stamina)
        hero.fatigue = std::min(hero.fatigue + gala.amount, DataHelper::FatigueMax(hero.classId));
    else
        return false;
    return true;
}

}  // namespace

int Helper::GalasLeft() {
    constexpr int aMonth = 3;
    return std::max(aMonth - UserData::GetIntValue(kHeld, 0), 0);
}

std::optional<std::vector<std::string>> Helper::DoGalaEvent(int gala, int heroes) {
    const galaConfig* row = galaConfigMgr::Instance().Find(gala);
    std::vector<Hero*> guests = EntityManager::Instance()->Townsmen();
    if (!row || heroes < 1 || GalasLeft() < 1 || guests.empty() || !Pay(*row, heroes)) return std::nullopt;
    UserData::SetIntValue(kHeld, UserData::GetIntValue(kHeld, 0) + 1);
    std::vector<std::string> lines;
    if (row->effectKind == Effect::Visitors) {
        UserData::SetIntValue(kVisitors, UserData::GetIntValue(kVisitors, 0) + row->amount);
        return lines;
    }
    while (std::ssize(guests) > heroes)
        guests.erase(guests.begin() + Random::Int(0, static_cast<int>(guests.size()) - 1));
    for (Hero* hero : guests)
        if (Gains(*hero, *row)) lines.push_back(hero->GetName(false) + ":" + std::string(row->effect));
    return lines;
}
