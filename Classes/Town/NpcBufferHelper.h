// What the town's finished research gives. An upgrade that is not finished gives 0, so callers need not ask.
#pragma once

class NpcBufferHelper {
public:
    static float NewNpcBuffer(int upgradeId);  // percent, as a rule
    // For the keeper who makes this item: percent on time and coins (0 or below) and on research points (0 or above).
    static float EquBuffTime(int itemKey);
    static float EquBuffCoin(int itemKey);
    static float EquBuffPoint(int itemKey);
};

namespace Helper {
bool IsUpdateOk(int upgradeId);
int NpcId(int itemKey);  // the building that makes the item, -1 for none
}  // namespace Helper

namespace Heler {
bool IsHasTownUpdate();  // some research is still running
}
