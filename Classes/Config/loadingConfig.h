#pragma once
#include "TextRow.h"

// What the player reads while the game loads.
using loadingConfig = TextRow;
using loadingConfigMgr = Table<int, loadingConfig, "loading">;
