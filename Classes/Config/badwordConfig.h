#pragma once
#include "TextRow.h"

// Words that nobody may bear as a name. The game forbids none, and its word filter does not ask here.
using badwordConfig = TextRow;
using badwordConfigMgr = Table<int, badwordConfig, "badword">;
