// The town's log keeps lines that no language has touched yet: a code and its arguments, "10|c2&h120|i11110|500". They
// turn into words when somebody reads them.
#pragma once
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace Helper {

std::string LoadLogStr(std::string_view line);
// The newest hundred lines of a log, the newest first. What heroes of one class and level look for in vain stands there
// once, with the number of its repeats.
std::string LogText(const std::vector<std::string>& log);
std::string MakeStr(std::string_view pattern, std::span<const std::string> fields);  // the code first

// Names for the codes in stored texts, beside those in Names.h. A text that is no such code comes back as it is.
std::string MakeItemStr(std::string_view code);  // any of them, by its letter
std::string BuildName(std::string_view code);    // b5
std::string DateTimeStr(std::string_view code);  // d13: a day of the calendar
std::string ForceName(std::string_view code);    // p3: an area
std::string QualityName(std::string_view code);  // q3: of equipment

std::vector<std::string> splitStr(std::string_view text, std::string_view separator);  // an empty text has no pieces

}  // namespace Helper
