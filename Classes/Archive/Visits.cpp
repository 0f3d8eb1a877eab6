#include "Visits.h"

#include <random>

#include "DataHelper.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "Format.h"
#include "HttpHelper.h"
#include "Json.h"
#include "Market.h"
#include "Recruits.h"
#include "Roster.h"
#include "Store.h"
#include "UserData.h"
#include "ZLibHelper.h"
#include "nameConfig.h"

namespace {

constexpr const char* kGuest = "guest";  // who is under way, in his slot
constexpr std::size_t kLongestRecord = 16 << 10;

std::string Stored(const std::string& key) {
    return UserData::GetStringValue(key.c_str(), "", true);
}

// He takes along what he is and has: not what he was about to do, nor what he did, owed or carried for his town.
void LeaveTown(Hero& hero) {
    const HeroRecord anew;
    hero.SetDefault();
    hero.stationMark = anew.stationMark;
    hero.tmpWaitingTime = anew.tmpWaitingTime;
    hero.trainSlot = anew.trainSlot;
    hero.trainId = anew.trainId;
    hero.trainTime = anew.trainTime;
    hero.prayId = anew.prayId;
    hero.attention = anew.attention;
    hero.reviveFee = anew.reviveFee;
    hero.worldExpGiven = anew.worldExpGiven;
    hero.bag.erase(kTicket);
    hero.tradeBag.clear();
    hero.tradeMap.clear();
    hero.logCounters = anew.logCounters;
    hero.friends = anew.friends;
}

std::string RecordOf(Hero& hero) {
    hero.TakePay();
    hero.Unload();
    if (const int tickets = hero.Tickets(); tickets > 0) hero.SellTicket(tickets);  // no other bank owes him for them
    LeaveTown(hero);
    hero.Save();
    return ZLibHelper::ZLibStr(Stored("hero" + std::to_string(hero.id)));
}

}  // namespace

bool Visits::MaySetOut(const Hero& hero) {
    constexpr int free = -1;
    return !hero.IsVisitor() && !hero.IsHired() && hero.teamId == -1 && hero.HeroState() == free;
}

bool Visits::SetOut(Hero& hero, int friendId) {
    const std::string record = RecordOf(hero);
    if (record.empty() || record.size() > kLongestRecord) return false;
    std::random_device random;
    const std::string visit = Format("%d-%.10d", HttpHelper::Instance()->userID, random());
    DataManager::Instance()->SaveWith([&] {
        const std::string guest = JsonObject().Add("visit", visit).Add("friend", friendId).Add("hero", record).Text();
        UserData::SetStringValue(kGuest, guest, true);
        Helper::RemoveHero(hero);
        EntityManager::Instance()->RemoveEntity(hero.id);
    });
    SendAgain();
    return true;
}

bool Visits::IsUnderWay() {
    return !Stored(kGuest).empty();
}

void Visits::SendAgain() {
    const Json guest = Json::Parse(Stored(kGuest));
    HttpHelper::Instance()->SendVisit(guest["visit"].Text(), guest["friend"].Int(), guest["hero"].Text());
}

void Visits::Arrive() {
    UserData::deleteValueForKey(kGuest);
}

void Visits::Return() {
    EntityManager& heroes = *EntityManager::Instance();
    auto hero = Read(Json::Parse(Stored(kGuest))["hero"].Text(), heroes.GetMaxId() + 1);
    DataManager::Instance()->SaveWith([&] {
        Arrive();
        if (hero) heroes.RegisterEntity(std::move(hero), false);
    });
}

std::unique_ptr<Hero> Visits::Read(std::string record, int id) {
    if (record.size() > kLongestRecord || !ZLibHelper::zlibUncompress(record)) return nullptr;
    try {
        auto hero = std::make_unique<Hero>(id);
        hero->Load(Json::Parse(record));
        if (hero->nameId == nameConfig::Visitor) return nullptr;
        constexpr std::size_t mostTalents = 3;
        while (hero->talents.size() > mostTalents) hero->talents.erase(std::prev(hero->talents.end()));
        LeaveTown(*hero);
        hero->UpdateAttr();
        return hero;
    } catch (const JsonError&) {
        return nullptr;
    }
}

int Visits::Welcome(const std::string& visit, const std::string& record) {
    constexpr int fullTown = 2077, failed = 2233;
    EntityManager& heroes = *EntityManager::Instance();
    if (heroes.GetCount() >= DataHelper::MaxPeople()) return fullTown;
    auto hero = Read(record, heroes.GetMaxId() + 1);
    if (!hero || IsWelcomed(visit) || (hero->IsSpecial() && heroes.IsSpHeroExist(hero->spId))) return failed;
    DataManager::Instance()->SaveWith([&] {
        Store::SetInt("visit" + visit, 1);
        heroes.RegisterEntity(std::move(hero), true);
    });
    return 0;
}

bool Visits::IsWelcomed(const std::string& visit) {
    return Store::GetInt("visit" + visit, 0) == 1;
}
