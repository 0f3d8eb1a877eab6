#pragma once
#include "TextRow.h"

// Skins by their number. None of them needs a row.
using skinConfig = TextRow;
using skinConfigMgr = Table<int, skinConfig, "skin">;
