/*
 * Looks texts up by number in three tables and fills two patterns for common phrases.
 */
#include "Messages.h"

#include "bmftextConfig.h"
#include "guideConfig.h"
#include "warningConfig.h"

std::string Helper::TextFromCode(int code) {
    return std::string(warningConfigMgr::Instance()[code].text);
}

std::string Helper::BmfFromCode(int code) {
    return std::string(bmftextConfigMgr::Instance()[code].text);
}

std::string Helper::TextFromCode2(int code) {
    return std::string(guideConfigMgr::Instance()[code].text);
}

std::string Helper::LevelAndName(int level, std::string_view name) {
    constexpr int pattern = 2001;
    // For a name of nothing but spaces find_last_not_of gives npos, and npos + 1 is 0, so the name
    // becomes empty.
    return TextFromCode(pattern, level, name.substr(0, name.find_last_not_of(' ') + 1));
}

std::string Helper::Listed(std::string_view list, std::string_view another) {
    constexpr int pattern = 3175;
    return list.empty() ? std::string(another) : TextFromCode(pattern, list, another);
}
