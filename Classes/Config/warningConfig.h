#pragma once
#include "TextRow.h"

// Every message by its code: toasts, questions, headings, and the patterns that callers fill with numbers and names.
using warningConfig = TextRow;
using warningConfigMgr = Table<int, warningConfig, "warning">;
