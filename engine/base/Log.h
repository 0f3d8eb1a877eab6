// What went wrong or is missing, one line each, for whoever builds the game; nothing depends on it.
#pragma once
#include <string_view>

void LogNote(std::string_view text);
void LogError(std::string_view text);  // starts with "error": a run that logs one fails the checks
