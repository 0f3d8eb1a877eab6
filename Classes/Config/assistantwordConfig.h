#pragma once
#include "TextRow.h"

// What the mayor's advisor says. XX stands for the hero, the material or the area that a message is about.
using assistantwordConfig = TextRow;
using assistantwordConfigMgr = Table<int, assistantwordConfig, "assistantword">;
