// The advisor looks around in the town and writes about what should worry its mayor.
#pragma once

namespace Advisor {

void CheckCondition();  // each minute
void DropSettled();     // the letters whose reason has gone

}  // namespace Advisor
