#pragma once
#include "TextRow.h"

// What heroes say. The thousands of an id are a topic, mostly a building and what is done there (wordConfig.h): 11
// guild, 12 and 13 square, 14 and 15 inn, 16 to 21 shops, 22 to 29 class halls, 30 to 55 the later buildings, 99 on the
// way. A speech bubble holds one short sentence: 56 letters in English, 14 characters in Chinese.
using wordtextConfig = TextRow;
using wordtextConfigMgr = Table<int, wordtextConfig, "wordtext">;
