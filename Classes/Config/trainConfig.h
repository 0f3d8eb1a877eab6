#pragma once
#include "Table.h"

// The courses of the class halls, two in each. A finished course adds a point to one attribute.
struct trainConfig {
    int id = 0;
    int hallBuildingId = 0;
    int attributeCode = 0;  // 1 more than the attribute's number in Attributes.h
    int trainSeconds = 0;
    int trainFee = 0;
    TextGroup name;
    TextGroup effect;

    static Columns columns() {
        return {{"id", &trainConfig::id},
                {"hallBuildingId", &trainConfig::hallBuildingId, Ref{"building.type"}},
                {"attributeCode", &trainConfig::attributeCode},
                {"trainSeconds", &trainConfig::trainSeconds},
                {"trainFee", &trainConfig::trainFee},
                {"name", &trainConfig::name},
                {"effect", &trainConfig::effect}};
    }
};
using trainConfigMgr = Table<int, trainConfig, "train">;
