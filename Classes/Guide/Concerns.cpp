// What the advisor finds when he looks around, by the kinds of his table. Those that only happen once are reported by
// whoever lets them happen. He does not write about a house that does not stand yet.
#include "Concerns.h"

#include <algorithm>
#include <functional>
#include <numeric>
#include <span>

#include "Advisor.h"
#include "BuildingSites.h"
#include "ClassChange.h"
#include "Clock.h"
#include "Craft.h"
#include "CraftList.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "Develop.h"
#include "EntityManager.h"
#include "Market.h"
#include "News.h"
#include "Offers.h"
#include "Proposals.h"
#include "Random.h"
#include "Recipes.h"
#include "Requests.h"
#include "Signs.h"
#include "Storekeeping.h"
#include "Study.h"
#include "buildingConfig.h"
#include "formulaConfig.h"
#include "workshopConfig.h"

namespace Advisor {
namespace {

// Whom or what there is to worry about, by id; 0 where the subject says it all. Empty: all is well.
using Reasons = std::vector<int>;

DataManager& Town() {
    return *DataManager::Instance();
}
bool Stands(int building) {
    return Town().BuildingLevel(building) > 0;
}
// A list holding a single 0 means yes. CheckCondition only asks whether the list is empty, while
// IsSettled looks for the letter's own id in it, which is 0 for such subjects.
Reasons If(bool holds) {
    return holds ? Reasons{0} : Reasons{};
}
// Keeps the order of the townsmen. As CheckCondition writes about the first id only, a caller that
// wants the most urgent hero has to sort.
Reasons Heroes(const std::function<bool(const Hero&)>& worries) {
    Reasons ids;
    for (const Hero* hero : EntityManager::Instance()->Townsmen())
        if (worries(*hero)) ids.push_back(hero->id);
    return ids;
}

// --- Equipment, by the part that it is worn on (1 to 6)

bool ShopStands(int part) {
    return Stands(Helper::ShopOf(part));
}
bool InStock(int part) {
    return !DataHelper::FilterItems2(Town().bag)[part].empty();
}
bool OnShelf(int part, SaleFlag flag) {
    return !DataHelper::FilterItems2(Town().shop[kPlayer], flag)[part].empty();
}
// Leaves out OnSale, which the two callers below ask for themselves.
bool WasOnShelf(int part) {
    return OnShelf(part, SaleFlag::Unsold) || OnShelf(part, SaleFlag::TakenOff) || OnShelf(part, SaleFlag::Bought);
}

// Can't hold together with EmptyShelf: that one needs a piece in stock or one that was on the
// shelf, this one needs both to be missing.
Reasons NoneLeft(int part) {
    return If(ShopStands(part) && !InStock(part) && !OnShelf(part, SaleFlag::OnSale) && !WasOnShelf(part));
}
Reasons EmptyShelf(int part) {
    return If(ShopStands(part) && !OnShelf(part, SaleFlag::OnSale) && (InStock(part) || WasOnShelf(part)));
}
// Whom the town can help, as it has or makes what he can wear.
Reasons Unequipped(int part) {
    // Parts count from 1 but the hero's slots from 0; -1 marks an empty slot.
    Reasons bare = Heroes([part](const Hero& hero) { return hero.GetEqu(part - 1) == -1; });
    if (bare.empty()) return bare;
    // Recipes count only while their shop stands. Pieces that exist already are added below, with
    // or without it.
    std::vector<int> gear = ShopStands(part) ? Helper::GearRecipes(part) : std::vector<int>();
    for (const ShopItem& piece : Helper::OffTheShelves())
        if (DataHelper::FilterItems2(piece->itemKey) == part) gear.push_back(piece->itemKey);
    // With no gear at all none_of holds for everybody, so the list ends empty and no letter is
    // written. The ids were taken from the townsmen just above, hence no test for null.
    std::erase_if(bare, [&gear](int id) {
        const Hero& hero = *EntityManager::Instance()->GetEntityFromID(id);
        return std::ranges::none_of(gear, [&hero](int piece) { return hero.IsCanUse(piece); });
    });
    return bare;
}
// Each shop deals in used goods of its own kind, the trading centre in all.
Reasons Bargain(int part) {
    constexpr int half = 50;
    if (!ShopStands(part) && !Stands(Building::TradingCentre)) return {};
    // Read once, so that all offers are priced for the same moment.
    const double now = Clock::Seconds();
    for (const auto& [owner, offers] : Town().shop) {
        if (owner == kPlayer) continue;
        for (const ShopItem& offer : offers)
            if (Helper::IsOnSale(*offer) && DataHelper::FilterItems2(offer->itemKey) == part &&
                Helper::OfferPercent(*offer, now) <= half)
                return If(true);
    }
    return {};
}

// --- Goods and coins

constexpr int kMany = 50;  // goods in a bag, or of one kind in all bags

// What the guild has room for, and does not ask for yet.
Reasons HeroesHoard() {
    // Summed over all bags first: five heroes with 10 each reach the limit of 50 as well as one
    // hero with all of them.
    std::map<int, int> all;
    for (const Hero* hero : EntityManager::Instance()->Townsmen())
        for (const auto& [good, count] : hero->bag) all[good] += count;
    int limit = 0;
    // Also fills in the limit, so it has to run before the filter below reads it.
    Reasons materials = Helper::ResFilter(Building::Guild, limit);
    // A material drops out when the heroes hold too few, when the town's bag is full of it, or
    // when enough is requested. With 80 held and at most 60 to a request, 60 wanted are enough.
    std::erase_if(materials, [&](int material) {
        const int held = DataHelper::CountOf(all, material);
        return held < kMany || DataHelper::CountOf(Town().bag, material) >= limit ||
               Helper::ResWanted(material) >= std::min(held, Helper::MaxPublishNum(Building::Guild));
    });
    return materials;
}

// Somebody can still buy what the bank issues.
bool BankCanHelp() {
    if (!Stands(Building::Bank)) return false;
    const DataManager::bankItemInfo& ticket = Town().BankTicket();
    return ticket.soldCount < ticket.issuedCount &&
           std::ranges::any_of(EntityManager::Instance()->Townsmen(),
                               [&](const Hero* hero) { return hero->coin >= ticket.price; });
}

// Full coffers are worth a letter only while some listed building is below its highest level.
bool CanStillBuild() {
    return std::ranges::any_of(Helper::ListedBuildings(), [](int building) {
        return Town().BuildingLevel(building) < Helper::GetBuildMaxLv(building);
    });
}

// Something that the town could build or make at once if it had the coins.
bool CoinsAreMissing() {
    // The state alone doesn't name the obstacle, so visitors and materials are ruled out here;
    // what is left is put down to coins.
    const auto isTooDear = [](int building) {
        constexpr int worked = -1;
        return Helper::CheckBuildState(building) < worked && Helper::VisitorsMissing(building) == 0 &&
               !Helper::Lacking(Helper::NextLevel(building).res);
    };
    // With a building site open no other house could be begun, so houses are passed over then, but
    // crafts are still looked at.
    if (Town().BuildingSite() == -1 && std::ranges::any_of(Helper::ListedBuildings(), isTooDear)) return true;
    constexpr int makers[] = {Building::WeaponShop, Building::ArmourShop, Building::JewelleryShop,
                              Building::AlchemyShop, Building::Farm};
    return std::ranges::any_of(makers, [](int maker) {
        return Stands(maker) && std::ranges::any_of(Helper::CraftList(maker, 0, true), [maker](int recipe) {
                   return Helper::IsCraftOpen(maker, recipe) && !Helper::IsEnoughCoin(recipe);
               });
    });
}

// The first two cases share out the upper range without overlap. With room for 1000 coins, case 1
// covers 800 to 999 and case 2 the full 1000; the default asks for less than 300.
Reasons Coins(int subType) {
    const auto reach = [](float share) {
        return Town().IsEnoughCoin(static_cast<int>(static_cast<float>(Town().MaxCoin()) * share));
    };
    switch (subType) {
        case 1:
            return If(reach(0.8f) && !reach(1) && CanStillBuild());
        case 2:
            return If(reach(1) && CanStillBuild());
        default:
            return If(!reach(0.3f) && BankCanHelp() && CoinsAreMissing());
    }
}

Reasons Research() {
    constexpr int many = 300;
    const auto& points = Town().studyPoints;
    // The three kinds of points are added up, so 300 ordinary ones suffice. Leaving here also
    // spares looking up a level while no workshop stands.
    if (!Stands(Building::Workshop) || std::accumulate(points.begin(), points.end(), 0) < many) return {};
    const workshopConfig& level = workshopConfigMgr::Instance()[Helper::MaxDevelopLevel()];
    // Points alone are no reason: the coins for the highest level must be there, and at least one
    // gear recipe within its reach must still be unknown.
    return If(Town().IsEnoughCoin(Helper::DevelopCoins(level)) &&
              std::ranges::any_of(RecipesOf(formulaConfig::Gear), [&level](int recipe) {
                  return formulaConfigMgr::Instance()[recipe].lv <= level.recipeLevel &&
                         std::ranges::count(Town().formula, recipe) == 0;
              }));
}

Reasons BlackMarket() {
    return If(Stands(Building::TradingCentre) && !Helper::MaterialsToBuy().empty());
}

// The farm has nothing to do while crops run short.
Reasons Harvest() {
    if (!Stands(Building::Farm)) return {};
    int limit = 0;
    const std::vector<int> crops = Helper::ResFilter(Building::Farm, limit);
    // One crop that is already asked for keeps him silent, even when another runs short.
    return If(std::ranges::none_of(crops, [](int crop) { return Helper::ResWanted(crop) > 0; }) &&
              std::ranges::any_of(crops, Helper::RunsShort));
}

Reasons Products(int house) {
    constexpr size_t several = 4;
    return If(Helper::ProductsToMake(house).size() >= several);
}

Reasons Voyage() {
    constexpr int shipload = 100;
    const int level = Town().BuildingLevel(Building::Harbour);
    // At harbour level 2 it takes more than 200 pieces, and no entry in the trade list. The signed
    // size keeps the comparison with an int free of conversion.
    return If(level > 0 && Town().tradeInfoList.empty() && std::ssize(Helper::OffTheShelves()) > shipload * level);
}

// --- Heroes

// The heaviest first.
Reasons FullBag() {
    const auto load = [](const Hero& hero) {
        // Tickets don't count as load: 45 goods and 30 tickets make 45, which is below the limit.
        const auto add = [](int sum, const auto& good) { return good.first == kTicket ? sum : sum + good.second; };
        return std::accumulate(hero.bag.begin(), hero.bag.end(), 0, add);
    };
    Reasons ids = Heroes([load](const Hero& hero) { return load(hero) >= kMany; });
    // Being stable, the sort leaves heroes with equal loads in the order of the townsmen.
    std::ranges::stable_sort(ids, std::greater(),
                             [load](int id) { return load(*EntityManager::Instance()->GetEntityFromID(id)); });
    return ids;
}

// Those who lag behind the others, the weakest first.
Reasons Weakest() {
    std::vector<std::pair<float, int>> strengths;
    // Measured per level, so that beginners don't look weak just for being new: a score of 300 at
    // level 10 makes 30, one of 50 at level 1 makes 50. A level below 1 counts as 1, which avoids
    // dividing by zero.
    for (const Hero* hero : EntityManager::Instance()->Townsmen())
        strengths.emplace_back(static_cast<float>(hero->BattleScore()) / static_cast<float>(std::max(hero->level, 1)),
                               hero->id);
    std::ranges::sort(strengths);
    Reasons ids;
    // Takes the lower half, rounded down, and of it only those below the strongest: of five heroes
    // at most two, and none when all are equal. With one hero or none the half is empty, so the
    // last element isn't asked for.
    for (const auto& [strength, id] : std::span(strengths).first(strengths.size() / 2))
        if (strength < strengths.back().first) ids.push_back(id);
    return ids;
}

Reasons ClassChanges(int baseClass) {
    constexpr size_t several = 3;
    return If(Stands(Building::HallOf(baseClass)) && Helper::FilterChangeClassByTarget(baseClass).size() >= several);
}

Reasons Lessons(int baseClass) {
    constexpr size_t several = 4;
    return If(Helper::LessonsToResearch(Building::HallOf(baseClass)).size() >= several);
}

// Serves both ends of a letter's life: CheckCondition asks here whether to write it, IsSettled
// whether it still holds. A changed rule therefore also changes which waiting letters are dropped.
// Kinds without a case give no reason, so the regular round doesn't write about them.
Reasons ReasonsFor(const assistantConfig& subject) {
    switch (subject.type) {
        case assistantConfig::NoneLeft:
            return NoneLeft(subject.subType);
        case assistantConfig::EmptyShelf:
            return EmptyShelf(subject.subType);
        case assistantConfig::Unequipped:
            return Unequipped(subject.subType);
        case assistantConfig::Materials:
            // Subtype 2 is about a filled request; its letter is judged in IsSettled.
            return subject.subType == 1 ? HeroesHoard() : Reasons();
        case assistantConfig::Bargain:
            return Bargain(subject.subType);
        case assistantConfig::Coins:
            return Coins(subject.subType);
        case assistantConfig::Research:
            return Research();
        case assistantConfig::BlackMarket:
            return BlackMarket();
        case assistantConfig::Harvest:
            return Harvest();
        case assistantConfig::Drinks:
            return Products(Building::Pub);
        case assistantConfig::Meals:
            return Products(Building::Inn);
        case assistantConfig::Potions:
            return Products(Building::AlchemyShop);
        case assistantConfig::Voyage:
            return Voyage();
        case assistantConfig::FullBag:
            return FullBag();
        case assistantConfig::Weakest:
            return Weakest();
        case assistantConfig::ClassChanges:
            return ClassChanges(subject.BaseClass());
        case assistantConfig::Lessons:
            return Lessons(subject.BaseClass());
        default:
            return {};
    }
}

About AboutWhom(const assistantConfig& subject, int id) {
    // Here the id is a material's, below it is a hero's. Subjects without a person pass 0, and
    // where no hero has that id the letter names nobody.
    if (subject.type == assistantConfig::Materials) return Of(*DataHelper::FindMaterial(id));
    const Hero* hero = EntityManager::Instance()->GetEntityFromID(id);
    return hero ? About{hero->GetClassName(true, true), id} : About{};
}

// What happens only once stays news; but nobody can help a hero who has left, and a request may be made anew.
bool IsSettled(const DataManager::AssistantMsgInfo& letter) {
    const assistantConfig* subject = assistantConfigMgr::Instance().Find(letter.id);
    // Without its row in the table a letter can't be judged any more, so it goes.
    if (!subject) return true;
    using enum assistantConfig::Type;
    if (subject->type == NewArea || subject->type == NewWorkshop) return false;
    if (subject->type == Materials && subject->subType == 2) return Helper::ResWanted(letter.about) > 0;
    // A defeat has no lasting condition to look up. Listing every townsman keeps the letter for as
    // long as its hero is among them.
    const Reasons reasons = subject->type == Defeat ? Heroes([](const Hero&) { return true; }) : ReasonsFor(*subject);
    // The letter's own id must be among the reasons: one about hero 7 goes even if hero 9 gives
    // the same worry.
    return std::ranges::count(reasons, letter.about) == 0;
}

bool LiesThere(const assistantConfig& subject) {
    return std::ranges::count(Town().assistantMsgs, subject.id, &DataManager::AssistantMsgInfo::id) > 0;
}

}  // namespace

void DropSettled() {
    // Listeners hear of it only when at least one letter went.
    if (std::erase_if(Town().assistantMsgs, IsSettled) > 0) Events::Instance().Send(News::LettersChanged);
}

void CheckCondition() {
    constexpr int minute = 60;
    // Comes before the test for time, so settled letters go even when nothing new may be written.
    // It also frees their subjects, which LiesThere would otherwise hold back below.
    DropSettled();
    if (!HasTime()) return;
    for (const assistantConfig& subject : assistantConfigMgr::Instance()) {
        // The rest starts anew each round while the letter lies there. With a cdMax of 300 the
        // last such round leaves 240, and the fourth round after it may write again.
        if (LiesThere(subject)) cd[subject.id] = subject.cdMax;
        // Rests are in seconds and a round stands for a minute. A failed roll or a lack of reasons
        // doesn't renew the rest, so the subject is tried again in the next round.
        if ((cd[subject.id] -= minute) > 0) continue;
        const int roll = Random::Int(0, 100);
        // Rolled before the reasons are gathered, which spares the search through heroes and goods
        // when chance says no. Both bounds belong to the range that passes.
        if (roll < subject.randMin || roll > subject.randMax) continue;
        if (const Reasons reasons = ReasonsFor(subject); !reasons.empty())
            Post(subject, AboutWhom(subject, reasons.front()));
    }
}

}  // namespace Advisor
