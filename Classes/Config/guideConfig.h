#pragma once
#include "TextRow.h"

// What the tutorial says, step by step; 101 is also the line of the system notice.
using guideConfig = TextRow;
using guideConfigMgr = Table<int, guideConfig, "guide">;
