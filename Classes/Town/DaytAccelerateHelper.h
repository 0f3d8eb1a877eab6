// The town's calendar. A day has six phases, the second of them the work phase; a week is a day, a month has four,
// a season three months, a year four seasons. It moves with the town's one-second tick and stands still while nobody
// plays.
#pragma once
#include <array>
#include <string>

#include "Maths.h"

class Json;

class DaytAccelerateHelper {
public:
    static DaytAccelerateHelper* Instance();  // of the open town

    static constexpr int DaysAMonth = 4, DaysASeason = 12, DaysAYear = 48;
    static constexpr std::array<float, 6> phaseLength{60, 720, 30, 30, 30, 30};

    bool running = false;
    int phaseIndex = 0;
    std::array<float, 6> phaseLeft = phaseLength;
    float speedStep = 0;     // what one step of the fast-forward takes off the work phase
    int day = 0;             // since the town began
    int seasonOverride = 0;  // the look that the player chose: a season 1 to 4, 0 for the true one

    void Start() { running = true; }
    bool Update(float dt);  // true when a phase has begun
    int GetCurTick() const { return Cut(phaseLeft[phaseIndex]); }
    float GetCurTickPercent() const { return 1 - phaseLeft[phaseIndex] / phaseLength[phaseIndex]; }
    bool IsDark() const { return phaseIndex > 2; }  // lamps burn
    std::string GetStateStr() const;
    int Month() const { return day % DaysAYear / DaysAMonth + 1; }
    int GetSeason(int d) const;  // 1 to 4; of day d, -1: today
    int ShownSeason() const { return seasonOverride ? seasonOverride : GetSeason(-1); }
    std::string Time2String(int d) const;  // the same
    void SpeedWorkStep(int n) { speedStep = phaseLeft[Work] / static_cast<float>(n); }
    void SpeedWorkTick() { phaseLeft[Work] -= speedStep; }

    std::string Write() const;
    void Read(const Json& root);

private:
    static constexpr int Work = 1;
};
