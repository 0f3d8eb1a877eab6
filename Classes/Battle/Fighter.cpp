/*
 * Sums up a fighter's buffs by kind, anew at each call.
 */
#include "Fighter.h"

#include "Maths.h"
#include "buffConfig.h"

void Fighter::CalBuffer() {
    buffValues.clear();
    for (const buffer_& buffer : buffers) {
        if (buffer.turnsLeft < 1) continue;
        const buffConfig& row = buffConfigMgr::Instance()[buffer.buffId];
        if (row.kind == buffConfig::Kind::None) continue;
        int& sum = buffValues[static_cast<int>(row.kind)];
        // StopActing is a mere flag: two still give 1. Others add up, so 0.5 times 10 onto 3 is 8.
        sum = row.kind == buffConfig::Kind::StopActing
                  ? 1
                  : Cut(row.value * static_cast<float>(buffer.strength) + static_cast<float>(sum));
    }
}
