/*
 * Holds a festival: it finds who can gain by it, takes the price for as many as are invited, and
 * then changes mood, coins or stamina of heroes drawn by lot, or raises the stored bonus for
 * visitors. The number of guests is limited before paying, so nobody is paid for who couldn't
 * gain. The count of festivals held is kept in the user data and raised in the same save as the
 * effects.
 */
#include "Galas.h"

#include <algorithm>

#include "DataHelper.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "Maths.h"
#include "Messages.h"
#include "Random.h"
#include "UserData.h"
#include "galaConfig.h"

namespace {

using Effect = galaConfig::Effect;

bool Pay(const galaConfig& gala, int heroes) {
    DataManager& town = *DataManager::Instance();
    const int price = gala.unitCost * heroes;
    return gala.costKind == galaConfig::Currency::Coins ? town.PayCoins(price) : town.PayDiamonds(price);
}

bool IsOfUse(const galaConfig& gala, const Hero& hero) {
    // Mood and stamina are useless to a hero who has them full. Any other effect is of use to
    // everybody.
    if (gala.effectKind == Effect::Mood) return hero.moodPoint < Hero::MostMood;
    return gala.effectKind != Effect::Stamina || hero.fatigue < DataHelper::FatigueMax(hero.classId);
}

std::vector<Hero*> Guests(const galaConfig& gala) {
    std::vector<Hero*> guests = EntityManager::Instance()->Townsmen();
    std::erase_if(guests, [&gala](const Hero* hero) { return !IsOfUse(gala, *hero); });
    return guests;
}

// A line about what he has gained; empty for nothing.
std::string Enjoy(Hero& hero, const galaConfig& gala) {
    constexpr int mood = 3114, coins = 3115, stamina = 3116;
    // A chance of 100 can't fail, and one of 50 succeeds with draws up to 50. A guest without luck
    // has been paid for all the same.
    if (Random::Int(0, 100) > gala.chance) return {};
    const auto tell = [&hero](Helper::Message<std::string_view, int> line, std::int64_t gained) {
        return gained < 1 ? std::string() : Helper::TextFromCode(line, hero.GetName(false), Cut(gained));
    };
    switch (gala.effectKind) {
        case Effect::Mood: {
            const int before = Hero::MoodPercent(hero.moodPoint);
            hero.Cheer(gala.amount);
            // The gain is told in percent points. If the mood rises by less than shows in the
            // percentage, there is no line.
            return tell(mood, Hero::MoodPercent(hero.moodPoint) - before);
        }
        case Effect::Coins: {
            const std::int64_t before = hero.coin;
            return tell(coins, hero.AddCoin(gala.amount) - before);
        }
        case Effect::Stamina: {
            const int before = hero.fatigue;
            // Stamina stops at the limit of his class, and the line tells the real gain: from 95
            // with 10 more and a limit of 100, it says 5.
            hero.fatigue = std::min(before + gala.amount, DataHelper::FatigueMax(hero.classId));
            return tell(stamina, hero.fatigue - before);
        }
        default:
            return {};
    }
}

std::vector<std::string> Invite(const galaConfig& gala) {
    constexpr int more = 3117;
    // The bonus adds to what is stored: 20 and then 10 make 30, and the message names this sum.
    const int percent = UserData::GetIntValue(SlotKey::GalaVisitors, 0) + gala.amount;
    UserData::SetIntValue(SlotKey::GalaVisitors, percent);
    return {Helper::TextFromCode(more, percent)};
}

std::vector<std::string> Celebrate(const galaConfig& gala, int heroes) {
    std::vector<Hero*> guests = Guests(gala);
    while (std::ssize(guests) > heroes)
        guests.erase(guests.begin() + Random::Int(0, static_cast<int>(guests.size()) - 1));
    std::vector<std::string> lines;
    for (Hero* hero : guests)
        if (std::string line = Enjoy(*hero, gala); !line.empty()) lines.push_back(std::move(line));
    return lines;
}

}  // namespace

int Helper::MostGuests(int gala) {
    const galaConfig& row = galaConfigMgr::Instance()[gala];
    const auto guests = static_cast<int>(Guests(row).size());
    // A festival for visitors costs one unit, however many live here, but needs at least one
    // townsman.
    return row.effectKind == Effect::Visitors ? std::min(guests, 1) : guests;
}

int Helper::GalasLeft() {
    constexpr int aMonth = 3;
    return std::max(aMonth - UserData::GetIntValue(SlotKey::GalasHeld, 0), 0);
}

std::optional<std::vector<std::string>> Helper::DoGalaEvent(int gala, int heroes) {
    const galaConfig* row = galaConfigMgr::Instance().Find(gala);
    heroes = row ? std::min(heroes, MostGuests(gala)) : 0;
    // Paying stands last, so that no coins or diamonds are taken when another condition fails.
    if (heroes < 1 || GalasLeft() < 1 || !Pay(*row, heroes)) return std::nullopt;
    std::vector<std::string> lines;
    DataManager::Instance()->SaveWith([&] {
        UserData::SetIntValue(SlotKey::GalasHeld, UserData::GetIntValue(SlotKey::GalasHeld, 0) + 1);
        lines = row->effectKind == Effect::Visitors ? Invite(*row) : Celebrate(*row, heroes);
    });
    return lines;
}
