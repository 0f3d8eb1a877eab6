/*
 * Stores the town's workshops, known formulas, skills and equipment likes. The jobs of a building
 * are split over two sections: craft holds formula and time, craftPaid adds what was paid, and the
 * second finds its job by building, place and formula. Therefore craft has to be read before
 * craftPaid, as the table has it.
 */
#include <cmath>

#include "Maths.h"
#include "Sections.h"
#include "formulaConfig.h"

namespace {

using Town = DataManager;
using Slot = Town::craftInfo;

// A float may lie a hair beside the hundredth that it was read from; without a second look each save would take one
// off.
int Hundredths(float seconds) {
    // The float nearest to 0.29 lies just below it, and cutting 100 times that would give 28.
    // Rounding gives 29, and 29 / 100 is the same float again, so 29 is kept. For 0.296 rounding
    // gives 30, which doesn't lead back, so it is cut to 29.
    const int nearest = Cut(std::round(100.0 * seconds));
    return static_cast<float>(nearest) / 100 == seconds ? nearest : Cut(100.0 * seconds);
}

std::string WriteCraft(const Town& town) {
    JsonObject buildings;
    for (const auto& [building, slots] : town.craft) {
        Groups::Numbers numbers;
        for (const Slot& slot : slots) numbers.insert(numbers.end(), {slot.formulaId, Hundredths(slot.seconds)});
        buildings.Add(std::to_string(building), numbers);
    }
    return buildings.Text();
}

void ReadCraft(Town& town, const Json& root) {
    town.craft.clear();
    for (const auto& [building, array] : Groups::ByNumber(root)) {
        std::vector<Slot> slots;
        Groups::ForEach(Groups::Read(array), 2, [&](auto g) {
            slots.push_back({g[0], static_cast<float>(g[1]) / 100});
        });
        // A building without jobs is written as an empty array and gets no entry on reading.
        if (!slots.empty()) town.craft[building] = std::move(slots);
    }
}

// A section of its own: games that know nothing of it read the jobs as pairs.
std::string WritePaid(const Town& town) {
    // The place counts all jobs of the building, also the unpaid ones that are not written,
    // because ReadPaid uses it as an index. If building 7 has the formulas 3 and 5 and 40 was paid
    // for the second, the row is 7, 1, 5, 40.
    Groups::Numbers numbers;
    for (const auto& [building, slots] : town.craft)
        for (int place = 0; const Slot& slot : slots) {
            if (slot.paid > 0) numbers.insert(numbers.end(), {building, place, slot.formulaId, slot.paid});
            ++place;
        }
    return Flat("v2", numbers);
}

// Relies on the jobs that ReadCraft has just put in place. A group whose building, place or
// formula doesn't fit them is passed over, so a payment never lands on another job.
void ReadPaid(Town& town, const Json& root) {
    Groups::ForEach(Groups::Read(root["v2"]), 4, [&](auto g) {
        const auto slots = town.craft.find(g[0]);
        if (slots == town.craft.end() || g[1] < 0 || g[1] >= std::ssize(slots->second)) return;
        if (Slot& slot = slots->second[g[1]]; slot.formulaId == g[2]) slot.paid = g[3];
    });
}

// Formulas that the config doesn't know are dropped.
void ReadFormula(Town& town, const Json& root) {
    town.formula = ReadIds(root);
    std::erase_if(town.formula, [](int id) { return !formulaConfigMgr::Instance().Find(id); });
}

// Additions of 0 are left out, which keeps the row to the skills whose price has changed.
std::string WriteSkillPrice(const Town& town) {
    Groups::Numbers numbers;
    for (const auto& [key, addition] : town.skillPrice)
        if (addition != 0) numbers.insert(numbers.end(), {key, addition});
    return Flat("skillPrice", numbers);
}

const Section kSections[] = {
    {"craft", WriteCraft, ReadCraft},
    {"craftPaid", WritePaid, ReadPaid},
    {"formula", [](const Town& town) { return Flat("v2", town.formula); }, ReadFormula},
    StoreByKey("skill", &Town::skill, &skillInfo::level, &skillInfo::studySeconds, &skillInfo::startTime),
    {"skillPrice", WriteSkillPrice,
     [](Town& town, const Json& root) { Groups::IntoMap(town.skillPrice, Groups::ReadLongs(root["skillPrice"])); }},
    {"equLike", [](const Town& town) { return Flat("v2", town.equLike); },
     [](Town& town, const Json& root) { town.equLike = Groups::Read(root["v2"]); }},
};

}  // namespace

std::span<const Section> ProductionSections() {
    return kSections;
}
