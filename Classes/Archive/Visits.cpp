/*
 * Moves heroes between this town and those of friends. Who leaves is packed into a compressed
 * record and waits among the emigrants, outside the town, until End hears how it went: he is then
 * struck off, and unless he was taken in, he is made anew from the record. Who arrives is read
 * from such a record, and the decision about him is stored under the key of his visit, where the
 * first one stands. TellAgain goes through both sides and repeats to the server what it may have
 * missed.
 */
#include "Visits.h"

#include <algorithm>
#include <random>

#include "DataHelper.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "Format.h"
#include "HttpHelper.h"
#include "Json.h"
#include "Market.h"
#include "Messages.h"
#include "Recruits.h"
#include "Roster.h"
#include "ServerReply.h"
#include "ServerView.h"
#include "SlotKeys.h"
#include "Store.h"
#include "TownView.h"
#include "UserData.h"
#include "ZLibHelper.h"
#include "nameConfig.h"

namespace {

// Stored as numbers in the slot, so their order must stay. None has to be what a missing key reads
// as.
enum Decision { None, Welcomed, SentBack };

std::string KeyOf(const std::string& visit) {
    return Visits::kDecision + visit;
}

// Once the disk has him on his way: if the server knew before, a full disk or a power cut would leave him in both
// towns.
void Send(const std::string& visit, bool showWaiting) {
    // The visit is captured by copy, as this may run after the caller has returned. The emigrant
    // is looked up only then: if his visit has ended meanwhile, nothing is sent.
    Store::OnceSafe([visit, showWaiting] {
        for (const auto& hero : DataManager::Instance()->emigrants)
            if (hero.visit == visit) HttpHelper::Instance()->SendVisit(visit, hero.friendId, hero.hero, showWaiting);
    });
}

// He takes along what he is and has: not what he was about to do, nor what he did, owed or carried for his town.
void LeaveTown(Hero& hero) {
    // Fields are set back to those of a fresh record. This runs on departure and again in Read, so
    // a record from elsewhere can't bring such things in either. A new field that ties a hero to
    // his town belongs here too.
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
    // Pay, load and tickets have to be settled before LeaveTown, which empties the trade bag and
    // erases the tickets without giving anything for them.
    hero.TakePay();
    hero.Unload();
    if (const int tickets = hero.Tickets(); tickets > 0) hero.SellTicket(tickets);  // no other bank owes him for them
    LeaveTown(hero);
    hero.Save();
    // The record is taken from the slot, not from the object, so Save must come before it.
    return ZLibHelper::ZLibStr(UserData::GetStringValue(HeroKey(hero.id).c_str(), "", true));
}

}  // namespace

bool Visits::MaySetOut(const Hero& hero) {
    return !hero.IsVisitor() && !hero.IsHired() && hero.OnDuty() == Hero::Duty::None;
}

bool Visits::SetOut(Hero& hero, int friendId, const std::string& host) {
    const std::string record = RecordOf(hero);
    // Read refuses a longer record, so he could neither arrive nor come home with it.
    if (record.empty() || record.size() > kLongestRecord) return false;
    const HttpHelper& server = *HttpHelper::Instance();
    std::random_device random;
    DataManager& town = *DataManager::Instance();
    town.SaveWith([&] {
        // The sender's number and a random one padded to ten digits, such as 42-0001234567, tell
        // this visit from others.
        town.emigrants.push_back({Format("%d-%.10d", server.userID, random()), friendId, host, server.ServerMark(),
                                  server.PlaceMark(), record});
        Helper::RemoveHero(hero);
        EntityManager::Instance()->RemoveEntity(hero.id);
    });
    Send(town.emigrants.back().visit, true);
    return true;
}

std::string Visits::End(const std::string& visit, int code) {
    using Message = Helper::Message<std::string_view, std::string_view>;
    constexpr Message setOut = 2234, waits = 3290, noFriend = 3291, crowded = 3292, homeAgain = 3820;
    DataManager& town = *DataManager::Instance();
    // An answer that comes a second time finds no emigrant and changes nothing.
    const auto emigrant = std::ranges::find(town.emigrants, visit, &PeopleState::Emigrant::visit);
    if (emigrant == town.emigrants.end()) return {};
    EntityManager& heroes = *EntityManager::Instance();
    auto hero = Read(emigrant->hero, heroes.GetMaxId() + 1);
    // A code of 0 means that there was no answer. Codes without a case of their own end as
    // noFriend, which brings him home.
    const Message message = code == kServerSuccess          ? setOut
                            : !code                         ? waits
                            : code == ServerIsGone          ? homeAgain
                            : code == Refusal::LimitReached ? crowded
                                                            : noFriend;
    // Put together before the entry is erased and the hero moved away, since it needs the host of
    // the one and the name of the other.
    const std::string told = Helper::TextFromCode(message, hero ? hero->GetName(false) : "?", emigrant->host);
    if (message.code != waits.code)
        town.SaveWith([&] {
            town.emigrants.erase(emigrant);
            // After a success the hero just read served for his name alone and is dropped: he
            // lives in the other town now.
            if (hero && message.code != setOut.code) heroes.RegisterEntity(std::move(hero), false);
            TownView::Current().HeroesChanged();
        });
    return told;
}

std::unique_ptr<Hero> Visits::Read(std::string record, int id) {
    // The length is tested before anything is unpacked. The record is the function's own copy,
    // because unpacking replaces it in place.
    if (record.size() > kLongestRecord || !ZLibHelper::zlibUncompress(record)) return nullptr;
    try {
        auto hero = std::make_unique<Hero>(id);
        hero->Load(Json::Parse(record));
        if (hero->nameId == nameConfig::Visitor) return nullptr;
        // Talents beyond the third are taken off the end: of five, the last two go.
        constexpr std::size_t mostTalents = 3;
        while (hero->talents.size() > mostTalents) hero->talents.erase(std::prev(hero->talents.end()));
        LeaveTown(*hero);
        // Comes last, so that the attributes are worked out from what the steps above have left of
        // him.
        hero->UpdateAttr();
        return hero;
    } catch (const JsonError&) {
        return nullptr;
    }
}

int Visits::Welcome(const std::string& visit, const std::string& record) {
    constexpr int onlyOne = 3293, noPapers = 3294;
    EntityManager& heroes = *EntityManager::Instance();
    if (const int full = DataHelper::FullTown()) return full;
    auto hero = Read(record, heroes.GetMaxId() + 1);
    // A visit that was decided before is turned down like a bad record, so the same guest can't
    // move in twice.
    if (!hero || IsDecided(visit)) return noPapers;
    if (hero->IsSpecial() && heroes.IsSpHeroExist(hero->spId)) return onlyOne;
    // The decision and the hero go into one save. Apart, an interruption between them could lose
    // him or let him in again.
    DataManager::Instance()->SaveWith([&] {
        Store::SetInt(KeyOf(visit), Welcomed);
        heroes.RegisterEntity(std::move(hero), true);
    });
    return 0;
}

void Visits::SendBack(const std::string& visit) {
    if (!IsDecided(visit)) Store::SetInt(KeyOf(visit), SentBack);
}

bool Visits::IsDecided(const std::string& visit) {
    return Store::GetInt(KeyOf(visit), None) != None;
}

void Visits::TellAgain(const Json& guests) {
    HttpHelper& server = *HttpHelper::Instance();
    // Guests without a decision are passed over; they still wait for the player's answer.
    for (const Json& guest : guests)
        if (const std::string visit = guest["visitID"].Text(); IsDecided(visit))
            Store::OnceSafe([&server, visit, welcome = Store::GetInt(KeyOf(visit), None) == Welcomed] {
                server.EndVisit(visit, welcome);
            });
    auto& emigrants = DataManager::Instance()->emigrants;
    const std::string here = server.ServerMark(), place = server.PlaceMark();
    // Another server now answers at the place where his was, so his own won't reply from there any
    // more.
    const auto isStranded = [&](const PeopleState::Emigrant& hero) {
        return hero.server != here && hero.place == place;
    };
    // End erases the entry, which invalidates iterators, so each search starts from the beginning.
    // The loop comes to an end because ServerIsGone never leaves an emigrant waiting.
    for (auto hero = emigrants.begin(); (hero = std::ranges::find_if(emigrants, isStranded)) != emigrants.end();)
        ServerView::Current().ShowTip(End(hero->visit, ServerIsGone));
    for (auto& hero : emigrants) {
        // Those who wait for a server at another place are left alone.
        if (hero.server != here && !hero.server.empty()) continue;
        hero.place = place;
        Send(hero.visit, false);
    }
}
