/*
 * Moves the open town's calendar through its phases and turns it into text and into its saved
 * form. Update takes time off the current phase only; a phase that is over keeps its 0 or less
 * until the day ends and all six are refilled. Read depends on this, as it finds the current phase
 * by the first time above 0.
 */
#include "DaytAccelerateHelper.h"

#include <algorithm>

#include "DataManager.h"
#include "Groups.h"
#include "Maths.h"
#include "Messages.h"

namespace {
constexpr int kFirstPhaseName = 249;  // among the layout labels
constexpr int kDateMessage = 2174;
}  // namespace

DaytAccelerateHelper* DaytAccelerateHelper::Instance() {
    return &DataManager::Instance()->calendar;
}

// What is left over of a phase does not shorten the next one.
bool DaytAccelerateHelper::Update(float dt) {
    if (!running) return false;
    phaseLeft[phaseIndex] -= dt;
    if (phaseLeft[phaseIndex] > 0) return false;
    if (++phaseIndex == static_cast<int>(phaseLeft.size())) {
        phaseLeft = phaseLength;
        phaseIndex = 0;
        ++day;
    }
    return true;
}

std::string DaytAccelerateHelper::GetStateStr() const {
    return Helper::BmfFromCode(kFirstPhaseName + phaseIndex);
}

int DaytAccelerateHelper::GetSeason(int d) const {
    return (d == -1 ? day : d) % DaysAYear / DaysASeason + 1;
}

std::string DaytAccelerateHelper::Time2String(int d) const {
    // Day 53 is shown as 2, 2 and 2: 53 / 48 + 1, then 5 / 4 + 1, then 53 % 4 + 1.
    if (d == -1) d = day;
    return Helper::TextFromCode(kDateMessage, d / DaysAYear + 1, d % DaysAYear / DaysAMonth + 1, d % DaysAMonth + 1);
}

// Times are kept in hundredths, but whole seconds only.
std::string DaytAccelerateHelper::Write() const {
    Groups::Numbers numbers{running, phaseIndex};
    for (float left : phaseLeft) numbers.push_back(Cut(left) * 100);
    numbers.insert(numbers.end(), {Cut(speedStep) * 100, day, seasonOverride});
    return JsonObject().Add("data", numbers).Text();
}

void DaytAccelerateHelper::Read(const Json& root) {
    const Groups::Numbers numbers = Groups::Read(root["data"]);
    // Too short a list leaves the calendar as it was; only the eleventh number may be missing.
    if (numbers.size() < 10) return;
    running = numbers[0] == 1;
    for (int i = 0; i < 6; ++i) phaseLeft[i] = numbers[2 + i] / 100.0f;
    speedStep = numbers[8] / 100.0f;
    day = std::clamp(numbers[9], 0, 1000000000);  // with room to go on
    if (numbers.size() > 10) seasonOverride = numbers[10];
    const auto now = std::ranges::find_if(phaseLeft, [](float left) { return left > 0; });
    phaseIndex = now == phaseLeft.end() ? 0 : static_cast<int>(now - phaseLeft.begin());
}
