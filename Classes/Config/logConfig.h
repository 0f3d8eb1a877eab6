#pragma once
#include "TextRow.h"

// The sentences of the town's logs by the code of a stored line, with a %s for each argument of the line.
using logConfig = TextRow;
using logConfigMgr = Table<int, logConfig, "log">;
