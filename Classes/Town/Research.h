// What the town can research, one thing at a time whatever its keeper. It runs by the device's clock, so it goes on
// while the game is closed. What a finished one gives is asked of NpcBufferHelper.
#pragma once
#include <optional>
#include <vector>

namespace Helper {

// Seconds until it ends, 0 when it is finished; nothing for what was never studied.
std::optional<int> ResearchLeft(int research);
// What the levels of the workshop and of the keepers' buildings allow: by keeper, the finished ones last.
std::vector<int> OfferedResearch();
// 0, or the message that says why not. Whatever can't be started costs nothing.
int StartResearch(int research);
bool FinishResearch(int research);  // for diamonds; false when they are short

}  // namespace Helper
