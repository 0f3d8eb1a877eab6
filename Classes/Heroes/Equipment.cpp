// Six slots, and how what is in them wears off. Worn gear is as good as new; only its repair gets dearer.
#include "Equipment.h"

#include <algorithm>

#include "Hero.h"
#include "Maths.h"
#include "Payment.h"
#include "Random.h"
#include "TownState.h"
#include "buildingConfig.h"
#include "formulaConfig.h"
#include "heroConfig.h"
#include "itemConfig.h"

namespace {

constexpr int kSlots = 6;
// In an item's class list this stands for all classes.
constexpr int kEveryClass = 99;

// Nothing for a slot that he can't pay.
int Repair(Hero& hero, int slot, std::int64_t purse) {
    const int itemKey = hero.GetEqu(slot);
    if (itemKey == -1) return 0;
    // equHp counts wear, not health: 0 is new. At 40, a piece whose formula costs 1000 coins comes
    // to 400, times a random factor from 0.5 upwards. Wear beyond 85 makes it no dearer.
    const float wear = std::clamp(static_cast<float>(hero.equHp[slot]) / 100, 0.0f, 0.85f);
    const auto full = static_cast<float>(formulaConfigMgr::Instance()[itemKey].coin);
    const int price = Cut(wear * full * (0.5f + Random::Real()));
    // The piece then stays as worn as it was. A price of 0 passes, which renews it for free.
    if (purse < price) return 0;
    hero.equHp[slot] = 0;
    return price;
}

}  // namespace

// A stored key below 1 counts as an empty slot, like a missing one, so callers need to test for -1
// alone.
int Hero::GetEqu(int slot) const {
    const auto worn = equipment.find(slot);
    return worn == equipment.end() || worn->second < 1 ? -1 : worn->second;
}

bool Hero::IsCanUse(int itemKey) const {
    return level >= itemConfig::Of(itemKey).level && Helper::IsForClass(itemKey, classId);
}

bool Hero::IsLocked(int itemKey) const {
    return equState[itemConfig::Of(itemKey).part - 1] == 1;
}

void Hero::Wear(int itemKey) {
    const int slot = itemConfig::Of(itemKey).part - 1;
    // The old piece has to reach the bag first, as UpdateEquipment overwrites the slot.
    if (const int worn = GetEqu(slot); worn != -1) ++bag[worn];
    UpdateEquipment(slot, itemKey);
}

void Hero::UpdateEquipment(int slot, int itemKey) {
    equipment[slot] = itemKey;
    // Wear belongs to the slot, not to the piece: what goes into the bag worn comes out as new.
    // MakeAttr follows once the slot holds the new piece.
    equHp[slot] = 0;
    MakeAttr();
}

void Hero::UpdateEquHp(int slot) {
    constexpr int chances[kSlots] = {60, 40, 60, 40, 20, 20};
    if (slot < 0 || slot >= kSlots) return;
    // Above 50 wear goes on at half the pace: in slot 0 the chance falls from 60 to 30, in slot 5
    // from 20 to 10.
    const int chance = equHp[slot] <= 50 ? chances[slot] : chances[slot] / 2;
    if (Random::Int(0, 100) < chance) ++equHp[slot];
}

void Hero::UpdateEquHp() {
    for (int slot = 0; slot < kSlots; ++slot) UpdateEquHp(slot);
}

int Hero::RepairEqu() {
    int price = 0;
    // Each slot may spend what the earlier ones left. With 100 coins and 70 gone on the first, a
    // repair for 40 is skipped, but a later one for 20 is still made. Nothing is paid until the
    // sum is booked below.
    for (int slot = 0; slot < kSlots; ++slot) price += Repair(*this, slot, coin - price);
    if (price > 0) Pay({.building = Building::Laboratory, .price = price, .line = kLog.Repaired(*this, price)});
    return price;
}

namespace Helper {

bool IsForClass(int itemKey, int classId) {
    const IntList users = itemConfig::Of(itemKey).classList();
    return users.Has(classId) || users.Has(kEveryClass);
}

// Sums attribute times class weight, raised by quality: at a factor of 1.5, attributes 10 and 4
// with weights 2 and 1 give 30 + 6 = 36. The loop runs over the weights, so an item needs at least
// as many attributes.
float EquSocre(const itemConfig& item, int quality, int classId) {
    const float raised = QualityPoint(quality);
    const auto& weights = heroConfigMgr::Instance()[classId].weights;
    float score = 0;
    for (std::size_t i = 0; i < weights.size(); ++i)
        score += raised * item.attributes[i] * static_cast<float>(weights[i]);
    return score;
}

float EquSocre(const Hero& hero, int itemKey) {
    return itemKey < 1 ? 0 : EquSocre(itemConfig::Of(itemKey), itemConfig::QualityOf(itemKey), hero.classId);
}

bool BetterItem(const Hero& hero, int slot, float score) {
    const int worn = hero.GetEqu(slot);
    // An empty slot takes anything, even a score of 0; against a worn piece an equal score isn't
    // enough.
    return worn == -1 || EquSocre(hero, worn) < score;
}

bool BetterItem(const Hero& hero, int itemKey) {
    return hero.IsCanUse(itemKey) && BetterItem(hero, itemConfig::Of(itemKey).part - 1, EquSocre(hero, itemKey));
}

}  // namespace Helper
