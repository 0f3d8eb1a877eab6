/*
 * Looks a text up by its simplified Chinese wording, row by row in one of two tables, and answers
 * the first match in the player's language.
 */
#include "TranslateStr.h"

#include <algorithm>

#include "bmftextConfig.h"
#include "ttftextConfig.h"

namespace Helper {

namespace {
template <class Table>
std::string Find(const Table& table, const char* text) {
    if (TextLanguage() == Language::SimplifiedChinese || !IncludeChinese(text)) return {};
    for (const auto& row : table)
        if (row.text.In(Language::SimplifiedChinese) == text) return std::string(row.text.Text());
    return {};
}
}  // namespace

// In UTF-8 a character beyond ASCII has at least two bytes with the top bit set, so "é" counts,
// too. text[1] is at worst the closing zero.
bool IncludeChinese(const char* text) {
    for (; *text; ++text)
        if ((text[0] & 0x80) && (text[1] & 0x80)) return true;
    return false;
}

std::string TranslateStr1(const char* text) {
    return Find(ttftextConfigMgr::Instance(), text);
}

std::string TranslateStr2(const char* text) {
    return Find(bmftextConfigMgr::Instance(), text);
}

}  // namespace Helper
