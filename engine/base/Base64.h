// Bytes as plain letters: the standard alphabet, "=" at the end, no line breaks.
#pragma once
#include <string>
#include <string_view>

std::string Base64Encode(std::string_view bytes);

// Skips foreign characters and stops at the first "=". Empty when that "=" stands where no byte can end; the last group
// counts only when it is whole or closed by "=".
std::string Base64Decode(std::string_view text);
