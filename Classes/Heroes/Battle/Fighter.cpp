/*
 * Buffs pile up in a list, and CalBuffer adds those with turns left into one value per kind, which
 * Buff reads.
 */
#include "Fighter.h"

#include "Maths.h"
#include "Team.h"

void Fighter::AddBuffer(int strength, int buffId) {
    buffers.push_back({strength, buffId, buffConfigMgr::Instance()[buffId].turns});
}

void Fighter::CalBuffer() {
    buffValues = {};
    for (const buffer_& buffer : buffers) {
        if (buffer.turnsLeft < 1) continue;
        const buffConfig& row = buffConfigMgr::Instance()[buffer.buffId];
        if (row.kind == buffConfig::Kind::None) continue;
        int& sum = buffValues[static_cast<int>(row.kind)];
        // Cut works at each step: a value of 0.5 with strength 3, twice, makes 1 and then 2, not
        // 3.
        sum = row.kind == buffConfig::Kind::StopActing
                  ? 1
                  : Cut(row.value * static_cast<float>(buffer.strength) + static_cast<float>(sum));
    }
}

void Fighter::LeaveSide() {
    if (team) team->Leave(*this);
}
