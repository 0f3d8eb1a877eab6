#pragma once
#include "TextRow.h"

// Greetings by the time of day: morning, afternoon, evening.
using talkingConfig = TextRow;
using talkingConfigMgr = Table<int, talkingConfig, "talking">;
