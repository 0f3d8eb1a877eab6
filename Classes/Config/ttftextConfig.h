#pragma once
#include "TextRow.h"

// The texts of true-type labels. Layouts carry the simplified Chinese text, which is how a layout's text finds its row.
using ttftextConfig = TextRow;
using ttftextConfigMgr = Table<int, ttftextConfig, "ttftext">;
