/*
 * Carries out what the game server asks of the open town. Purchases, currency and visits are
 * handed on to the code that keeps them, while a box is tested, given, saved and shown here. The
 * town travels as three texts, for the game, its battles and its heroes, and both making and
 * loading them run the same checks. Loading tests all three before the first write, then replaces
 * the slot within one batch, and opens the slot again if that fails.
 */
#include "TownOnServer.h"

#include "BattleManager.h"
#include "Damage.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "Grant.h"
#include "NewGame.h"
#include "Sections.h"
#include "SlotKeys.h"
#include "SlotSummary.h"
#include "Store.h"
#include "TownView.h"
#include "UserData.h"
#include "Visits.h"
#include "tokenshopConfig.h"

namespace {

std::string Stored(const std::string& key) {
    return UserData::GetStringValue(key.c_str(), "", true);
}

// Heroes and battles travel as their stored texts, under the keys that they have in the slot.
std::string MakeHeroes() {
    JsonObject heroes;
    const std::string list = Stored(SlotKey::Heroes);
    // Without a list there is nobody to look up, so the result is an empty object. With a list of
    // 3 and 7 it holds the list and the records of both, as far as they are stored.
    if (list.empty()) return heroes.Text();
    heroes.Add(SlotKey::Heroes, list);
    for (int id : ReadIds(Json::Parse(list)))
        if (const std::string key = HeroKey(id), hero = Stored(key); !hero.empty()) heroes.Add(key, hero);
    return heroes.Text();
}

// Whatever else a received text names is none of its business.
bool IsOfHeroes(std::string_view key) {
    return key == SlotKey::Heroes || IsHeroKey(key);
}

bool IsOfBattles(std::string_view key) {
    return key == SlotKey::Fights;
}

using Texts = std::vector<std::pair<std::string, std::string>>;

// `tryOut` raises a JsonError when a section can't be what its key says.
Texts Check(const std::string& text, bool (*wanted)(std::string_view), void (*tryOut)(std::string_view, const Json&)) {
    Texts texts;
    if (text.empty()) return texts;
    for (const auto& [key, value] : Json::Parse(text).Members()) {
        // A foreign key is passed over and doesn't spoil the rest of the text.
        if (!wanted(key)) continue;
        texts.emplace_back(key, value.Text());
        // An empty section counts as valid and stays in the result, so Write will store it as
        // empty. ParseSection serves the test alone: what is kept is the text as it came.
        if (!texts.back().second.empty()) tryOut(key, ParseSection(texts.back().second));
    }
    return texts;
}

Texts CheckHeroes(const std::string& text) {
    // Hero(0) is a scratch hero who exists just to see whether the record loads. The list of
    // heroes is tested by reading its ids.
    return Check(text, IsOfHeroes, [](std::string_view key, const Json& record) {
        if (key == SlotKey::Heroes)
            ReadIds(record);
        else
            Hero(0).Load(record);
    });
}

Texts CheckBattles(const std::string& text) {
    return Check(text, IsOfBattles, [](std::string_view, const Json& record) { BattleManager::TryOut(record); });
}

// Of a pack the player sees what is in it, and the pack itself only when it brings something that lasts.
void Give(const Reward& gift, Drops& seen) {
    const tokenshopConfig* pack =
        gift.kind == RewardKind::Product ? tokenshopConfigMgr::Instance().Find(gift.itemId) : nullptr;
    // Asked for before newDropFun runs, so nothing that the giving changes in the slot can alter
    // the answer. A pack of three things adds three entries to `seen`, or four when its
    // lastingKind isn't 0.
    const Drops contents = pack ? Helper::ContentsOf(*pack, SlotKey::Bought(pack->id)) : Drops{};
    const Reward given = Helper::newDropFun(gift);
    if (!pack || pack->lastingKind != 0) seen.push_back(given);
    seen.insert(seen.end(), contents.begin(), contents.end());
}

void Write(const Texts& texts) {
    // Replaces the named keys and leaves all others as they are. The texts must have passed Check
    // before.
    for (const auto& [key, text] : texts) UserData::SetStringValue(key.c_str(), text, true);
}

}  // namespace

bool TownOnServer::IsOpen() {
    return !DataManager::Instance()->townName.empty();
}
void TownOnServer::AddFish(int amount, Flow flow) {
    DataManager::Instance()->AddFish(amount, flow);
}
void TownOnServer::SaveFishCoin(int balance) {
    DataManager::Instance()->SaveFishCoin(balance);
}

void TownOnServer::BuySuccess(const std::string& product) {
    Helper::BuySuccess(product, false);
}

int TownOnServer::OpenBoxId(int box) {
    Drops drops;
    boxDrop(box, drops);
    // All drops are tested before the first is given, so a refusal leaves the town as it was and
    // answers the first problem found.
    for (const Reward& drop : drops)
        if (const int problem = Helper::WhyNotGiven(drop)) return problem;
    Drops given;
    for (const Reward& drop : drops) Give(drop, given);
    DataManager::Instance()->Save(true);  // the server gives it only once
    TownView::Current().ShowRewards(given);
    return 0;
}

void TownOnServer::MeetFriends(const Json& visits) {
    Visits::TellAgain(visits);
}

std::string TownOnServer::EndDispatch(const std::string& visit, int code) {
    return Visits::End(visit, code);
}

std::int64_t TownOnServer::CreateTime(int slot) {
    return SummaryOf(slot).createTime;
}

std::optional<ArchiveTexts> TownOnServer::MakeArchive() {
    try {
        const std::string battles = JsonObject().Add(SlotKey::Fights, Stored(SlotKey::Fights)).Text();
        const ArchiveTexts archive = {DataManager::Instance()->MakeArchive(), battles, MakeHeroes()};
        // The town's own texts must pass what LoadArchive will ask of them, so an archive that
        // couldn't be loaded again isn't handed out.
        CheckHeroes(archive.heroes);
        CheckBattles(archive.battles);
        if (DataManager::CanLoadArchive(archive.game)) return archive;
    } catch (const std::runtime_error&) {  // damaged, as a section that can't be loaded is
    }
    return std::nullopt;
}

bool TownOnServer::LoadArchive(const ArchiveTexts& archive) {
    if (!DataManager::CanLoadArchive(archive.game)) return false;
    Texts heroes, battles;
    try {
        heroes = CheckHeroes(archive.heroes);
        battles = CheckBattles(archive.battles);
    } catch (const JsonError&) {
        return false;
    }
    try {
        // From here on the slot changes. Both checks had to come first, because up to this point a
        // refusal costs the present town nothing.
        Store::Batch batch;
        GiveUp(DamageOf(UserData::ArchiveIndex()));  // of the town that was there
        Write(battles);
        Write(heroes);
        BattleManager::Instance()->Clear(false);
        EntityManager::Instance()->Clear(false);
        BattleManager::Instance()->Load();
        // The texts of heroes and battles are in the slot by now, as this call loads the town anew
        // from there. Throwing turns its false into the same way out as a damaged text: the batch
        // goes without End.
        if (!DataManager::Instance()->LoadArchive(archive.game)) throw JsonError("the slot can't take this archive");
        if (batch.End()) return true;
    } catch (const JsonError&) {  // has undone the batch
    }
    // The managers may have been cleared already, so memory no longer matches the slot. This
    // stands outside the try block so that the batch is gone before the slot is read again.
    OpenSlot(UserData::ArchiveIndex());
    return false;
}
