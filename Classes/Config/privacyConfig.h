#pragma once
#include "TextRow.h"

// The privacy policy, a text for each of its pages.
using privacyConfig = TextRow;
using privacyConfigMgr = Table<int, privacyConfig, "privacy">;
