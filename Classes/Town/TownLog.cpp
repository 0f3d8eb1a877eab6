/*
 * Keeps coded lines for each building and turns them into words on demand. WriteLog appends them
 * in order of time. LogText walks back from the newest, folds repeated needs by the text that Need
 * gives them, and sends the rest through LoadLogStr. That splits a line at its bars and finds the
 * pattern for its code, which MakeStr fills with words that MakeItemStr picks by each field's
 * first letter.
 */
#include "TownLog.h"

#include <algorithm>
#include <cstdlib>

#include "DataManager.h"
#include "Format.h"
#include "Messages.h"
#include "Names.h"
#include "TownView.h"
#include "buildingConfig.h"
#include "eventConfig.h"
#include "forceConfig.h"
#include "logConfig.h"
#include "nameConfig.h"

// A long evening writes thousands of lines; readers see the last ones.
void DataManager::WriteLog(int building, LogEntry entry) {
    constexpr std::size_t most = 200, kept = 100;
    if (entry.text.empty()) return;
    std::vector<std::string>& log = buildingLogs[building];
    // Cutting 200 lines down to 100 in one go keeps the moving of strings rare. Right after a cut
    // the log holds 101 lines, the new one included.
    if (log.size() >= most) log.erase(log.begin(), log.end() - kept);
    log.push_back(std::move(entry.text));
}

void DataManager::Announce(int news) {
    if (std::ranges::count(eventIds, news) == 0) eventIds.push_back(news);
    TownView::Current().NewsWait();
}

namespace Helper {
namespace {

constexpr int kQualityMessage = 2124;  // minus the quality
constexpr int kFirstEvent = 101;

int NumberIn(std::string_view code) {
    return std::atoi(std::string(code.substr(1)).c_str());
}

// "33|c2&h120|10": a line that says what somebody looks for. The need itself, "33|c2|10", only has his class, or that
// he is a visitor. Empty for other lines.
std::string Need(std::string_view line) {
    constexpr int weapon = 33, firstGear = 57, lastGear = 62;
    const int code = std::atoi(std::string(line).c_str());
    if (code != weapon && (code < firstGear || code > lastGear)) return {};
    // In "33|c2&h120|10" the name's sign is at 5 and the next bar at 10, so "33|c2" and "|10" are
    // joined. Where no bar follows the name, the end of the line serves.
    const std::size_t name = line.find('&'), end = std::min(line.find('|', name), line.size());
    if (name == line.npos) return std::string(line);
    const bool visitor = NumberIn(line.substr(name + 1, end - name - 1)) / 10 == nameConfig::Visitor;
    const std::string who =
        visitor ? Format("%d|h%d", code, nameConfig::Visitor * 10) : std::string(line.substr(0, name));
    return who + std::string(line.substr(end));
}

}  // namespace

std::string LoadLogStr(std::string_view line) {
    const std::vector<std::string> fields = splitStr(line, "|");
    if (fields.size() < 2) return std::string(line);
    const int code = std::atoi(fields.front().c_str());
    // Events are asked before the log's own table, so a code found in both takes the event's text.
    if (const eventConfig* event = eventConfigMgr::Instance().Find(code)) return MakeStr(event->text, fields);
    if (const logConfig* entry = logConfigMgr::Instance().Find(code)) return MakeStr(entry->text, fields);
    // An unknown code from 101 up gives no text; a lower one shows its raw line.
    return code < kFirstEvent ? std::string(line) : "";
}

std::string LogText(const std::vector<std::string>& log) {
    constexpr std::size_t most = 100;
    struct Shown {
        std::string_view line;
        int repeats = 0;
    };
    std::vector<Shown> shown;
    std::map<std::string, std::size_t> needs;
    for (auto line = log.rbegin(); line != log.rend(); ++line) {
        if (const std::string need = Need(*line); !need.empty()) {
            // Remembers which place among the shown lines this need takes. When 100 are already
            // there, that place is 100, past the end, and the test below skips its repeats as
            // well.
            const auto [newest, isNew] = needs.try_emplace(need, shown.size());
            if (!isNew) {
                if (newest->second >= shown.size()) continue;
                Shown& told = shown[newest->second];
                ++told.repeats;
                // The view points at the map's own key, which stays where it is while more needs
                // are added.
                if (told.line != *line) told.line = newest->first;  // several heroes: nobody's name
                continue;
            }
        }
        if (shown.size() < most) shown.push_back({*line});
    }
    std::string text;
    for (const auto& [line, repeats] : shown) {
        text += LoadLogStr(line);
        if (repeats) text += Format(" ×%d", repeats + 1);
        text += '\n';
    }
    return text;
}

std::string MakeStr(std::string_view pattern, std::span<const std::string> fields) {
    // Eight fields are the code and seven arguments, as many as Format is given below. Fewer are
    // filled up with empty words.
    if (fields.size() < 2 || fields.size() > 8) return {};
    std::vector<std::string> words;
    for (const std::string& field : fields.subspan(1)) words.push_back(Format("%'s", MakeItemStr(field)));
    words.resize(7);
    return Format(pattern, words[0], words[1], words[2], words[3], words[4], words[5], words[6]);
}

std::string MakeItemStr(std::string_view code) {
    static const std::map<char, std::string (*)(std::string_view)> names{
        {'b', BuildName},   {'c', ClassName}, {'d', DateTimeStr},    {'f', formulaName},
        {'h', HeroName},    {'i', ItemName},  {'m', MaterialName},   {'p', ForceName},
        {'q', QualityName}, {'s', SkillName}, {'u', HeroQualityName}};
    const auto name = names.find(code.empty() ? '\0' : code.front());
    return name == names.end() ? std::string(code) : name->second(code);
}

std::string BuildName(std::string_view code) {
    if (!code.starts_with('b')) return std::string(code);
    const auto levels = buildingConfigMgr::Instance().Group(NumberIn(code));
    return levels.empty() ? std::string(code) : std::string(levels.front().name);
}

std::string DateTimeStr(std::string_view code) {
    if (!code.starts_with('d')) return std::string(code);
    return DaytAccelerateHelper::Instance()->Time2String(NumberIn(code));
}

std::string ForceName(std::string_view code) {
    if (!code.starts_with('p')) return std::string(code);
    const int area = NumberIn(code);
    // Areas 1 to 7 are turned into a row's number, so 3 becomes 301; other numbers are looked up
    // as they are.
    return std::string(forceConfigMgr::Instance().At(area >= 1 && area <= 7 ? area * 100 + 1 : area, 1).name);
}

std::string QualityName(std::string_view code) {
    if (!code.starts_with('q')) return std::string(code);
    const int quality = NumberIn(code);
    return quality >= 1 && quality <= 5 ? TextFromCode(kQualityMessage - quality) : std::string(code);
}

std::vector<std::string> splitStr(std::string_view text, std::string_view separator) {
    std::vector<std::string> pieces;
    if (text.empty()) return pieces;
    // Each step removes a piece and its separator, so "a||b" has an empty middle piece and "a|" an
    // empty last one. The separator must not be empty, or the loop would never end.
    for (std::size_t at; (at = text.find(separator)) != text.npos; text.remove_prefix(at + separator.size()))
        pieces.emplace_back(text.substr(0, at));
    pieces.emplace_back(text);
    return pieces;
}

}  // namespace Helper
