// What the town asks for: materials that heroes bring to the guild, and crops that they grow on the farm. Each of the
// two buildings has its own board. A request costs nothing until somebody fills it.
#pragma once
#include <span>
#include <vector>

#include "materialConfig.h"

namespace Helper {

std::vector<int> ResFilter(int building, int& limit);  // what its board lists; the limit is that of the warehouse
int ResMaxStoreNum(int building);                      // the same limit; 0 without a farm
int MaxPublishNum(int building);                       // so many of one material at a time
int MaxPublishNum(const materialConfig& material);
int ResPrice(const materialConfig& material);  // for one unit
int ResWanted(int material);

// Both count for the daily tasks and keep within the limits.
void PublishRes(int building, int material, int units);
void UpdateAllResQuestItem(int building, std::span<const int> materials, int units);

void FitResQuests(int building, std::span<const int> materials);  // to the limits of today
void DiscoverCrops();                                             // those that the farm can grow

}  // namespace Helper
