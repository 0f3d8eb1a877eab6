/*
 * Holds the shared table and lowers its series 1 from level 21 up.
 */
#include "seriesConfig.h"

seriesConfigMgr& seriesConfigMgr::Instance() {
    static seriesConfigMgr table;
    return table;
}

void seriesConfigMgr::EaseWorldExp() {
    constexpr int worldExp = 1;
    // Keeps a repeated call from cutting twice: 3000 becomes 2400, which stops here.
    if (At(worldExp, 21).value <= 2900) return;
    for (seriesConfig& row : mRows)
        if (row.series == worldExp && row.level >= 21) row.value = std::trunc(row.value * 0.8f);
}
