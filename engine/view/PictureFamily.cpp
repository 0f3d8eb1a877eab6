/*
 * Turns a picture's name into SVG text. Read loads the palette, the namesakes and the families
 * again whenever the count of file changes differs. Draw looks for a file of that name first, then
 * for a family with a matching pattern, then for a group inside a larger drawing. A family's text
 * goes through Choose, which cuts elements meant for other numbers, and then through Fill, which
 * puts what ValueOf finds in place of each pair of braces.
 */
#include "PictureFamily.h"

#include <cctype>
#include <charconv>
#include <sstream>
#include <utility>

#include "Files.h"
#include "Log.h"

namespace {
using Numbers = std::map<std::string, int, std::less<>>;

// How many digits a number has in this slot; 0 for any.
size_t DigitsOf(std::string_view slot) {
    // "tier:1" gives 1. For a range the length of its upper end counts, so "tier:20..35" gives 2,
    // and a lower end with fewer digits would have to be written in names with leading zeros.
    const size_t colon = slot.find(':'), dots = slot.find("..");
    if (colon == slot.npos) return 0;
    return dots == slot.npos ? std::atoi(slot.data() + colon + 1) : slot.size() - dots - 2;
}

// "coat{tier:1}{look}.png" against "coat312.png": tier 3, look 12.
std::optional<Numbers> Match(std::string_view pattern, std::string_view name) {
    // Goes through both texts from the left and never back. A slot without a width takes all the
    // digits it can get, so "{look}{tier:1}" does not match "312": nothing is left for the tier.
    // At most nine digits are taken then, which still fit an int.
    Numbers numbers;
    while (!pattern.empty()) {
        if (pattern.front() != '{') {
            if (name.empty() || name.front() != pattern.front()) return std::nullopt;
            pattern.remove_prefix(1), name.remove_prefix(1);
            continue;
        }
        const size_t close = std::min(pattern.find('}'), pattern.size() - 1);
        const std::string_view slot = pattern.substr(1, close - 1);
        const size_t colon = slot.find(':'), dots = slot.find("..");
        const size_t wanted = DigitsOf(slot);
        size_t digits = 0;
        while (digits < name.size() && digits < (wanted ? wanted : 9) && std::isdigit(name[digits])) ++digits;
        if (digits == 0 || digits < wanted) return std::nullopt;
        // The copy ends the number where the slot ends: with "312.png" and a width of 1, atoi on
        // the name itself would read 312 and not 3.
        const int number = std::atoi(std::string(name.substr(0, digits)).c_str());
        if (dots != slot.npos &&
            (number < std::atoi(slot.data() + colon + 1) || number > std::atoi(slot.data() + dots + 2)))
            return std::nullopt;
        numbers[std::string(slot.substr(0, colon))] = number;
        pattern.remove_prefix(close + 1), name.remove_prefix(digits);
    }
    // Left-over characters of the name mean no match.
    return name.empty() ? std::optional(numbers) : std::nullopt;
}

// "coat#*.png" for "coat{look}.png": a digit, and any further ones.
std::string ShapeOf(std::string_view pattern) {
    // "coat{tier:1}{look}.png" becomes "coat##*.png": one digit for the tier, then one or more for
    // the look.
    std::string shape;
    for (size_t open; (open = pattern.find('{')) != pattern.npos;) {
        const size_t close = pattern.find('}', open), digits = DigitsOf(pattern.substr(open + 1, close - open - 1));
        shape.append(pattern.substr(0, open)).append(digits ? std::string(digits, '#') : "#*");
        pattern.remove_prefix(close + 1);
    }
    return shape.append(pattern);
}

// Whether there is a name of both shapes.
bool Meet(std::string_view a, std::string_view b) {
    // A star is brought into a, so only that side needs handling. It either stands for nothing or
    // swallows one digit of b and stays. "coat#*.png" and "coat##.png" meet because the star takes
    // the second digit.
    if (b.starts_with('*')) std::swap(a, b);
    const auto digit = [](char sign) { return sign == '#' || std::isdigit(sign); };
    if (a.starts_with('*')) return Meet(a.substr(1), b) || (!b.empty() && digit(b[0]) && Meet(a, b.substr(1)));
    if (a.empty() || b.empty()) return a.empty() && b.empty();
    const bool same = a[0] == b[0] || (a[0] == '#' && digit(b[0])) || (b[0] == '#' && digit(a[0]));
    return same && Meet(a.substr(1), b.substr(1));
}

// "look/10%10" or "width-8" with the numbers of a name.
int Evaluate(std::string_view by, const Numbers& numbers) {
    // Works strictly from left to right, without precedence: "look/10%10" with look 123 gives 12
    // and then 2, and "look+2*3" with look 1 gives 9. An unknown name counts as 0. A divisor below
    // 1 becomes 1, so nothing divides by zero.
    constexpr std::string_view signs = "+-*/%";
    const size_t end = std::min(by.find_first_of(signs), by.size());
    const auto at = numbers.find(by.substr(0, end));
    int value = at == numbers.end() ? 0 : at->second;
    for (size_t i = end; i < by.size(); i = std::min(by.find_first_of(signs, i + 1), by.size())) {
        const int operand = std::atoi(std::string(by.substr(i + 1)).c_str());
        switch (by[i]) {
            case '+':
                value += operand;
                break;
            case '-':
                value -= operand;
                break;
            case '*':
                value *= operand;
                break;
            case '/':
                value /= std::max(operand, 1);
                break;
            default:
                value %= std::max(operand, 1);
        }
    }
    return value;
}

// "3=value", "3..7=value" or "*=value".
bool Covers(std::string_view key, int value) {
    if (key == "*") return true;
    const std::string text(key);
    // atoi stops at the dots, so "3..7" gives 3 as the first number, and the second is read from
    // behind them. Both ends belong to the range.
    const size_t dots = text.find("..");
    const int first = std::atoi(text.c_str());
    return value >= first && value <= (dots == text.npos ? first : std::atoi(text.c_str() + dots + 2));
}

// The end of the element that opens at `start`.
size_t EndOf(std::string_view svg, size_t start) {
    // Goes from tag to tag and counts the open elements. A closing tag takes one away, an opening
    // one adds one, and tags ending in "/>" or starting with "<!" leave the count alone. The
    // element ends where the count is 0 again, which for a self-closing one is at once.
    for (int open = 0; start != svg.npos;) {
        const size_t close = std::min(svg.find('>', start), svg.size() - 1);
        if (svg[start + 1] == '/')
            --open;
        else if (svg[close - 1] != '/' && svg[start + 1] != '!')
            ++open;
        if (open == 0) return close + 1;
        start = svg.find('<', close);
    }
    return svg.size();
}

// Leaves out what other numbers are drawn with.
std::string Choose(std::string svg, const Numbers& numbers) {
    constexpr std::string_view mark = " data-for=\"";
    for (size_t at = 0; (at = svg.find(mark, at)) != svg.npos; ++at) {
        const size_t from = at + mark.size(), equals = svg.find('=', from);
        std::istringstream keys(svg.substr(equals + 1, svg.find('"', from) - equals - 1));
        const int value = Evaluate(std::string_view(svg).substr(from, equals - from), numbers);
        bool chosen = false;
        // With data-for="tier=0 3..5" the keys are "0" and "3..5"; one that covers the value is
        // enough to keep the element.
        for (std::string key; keys >> key;) chosen |= Covers(key, value);
        if (chosen) continue;
        const size_t start = svg.rfind('<', at);
        svg.erase(start, EndOf(svg, start) - start);
        // What followed the element now begins here, so the search goes on from this place. The
        // step of one in the loop skips no mark, since at least "<" and a letter come before it.
        at = start;
    }
    return svg;
}

// A drawing with nothing but what stands in the group of this id; empty when it has none.
std::string Group(const std::string& svg, std::string_view id) {
    // The id has to be the first attribute of the group, right after "<g ".
    const size_t tag = svg.find("<g id=\"" + std::string(id) + '"');
    if (tag == svg.npos) return {};
    const size_t from = svg.find('>', tag) + 1;
    size_t end = from - 1;
    // Only groups are counted, so the first "</g>" that brings the count to 0 belongs to the
    // wanted one, however many groups it holds.
    for (int open = 1; open > 0;) {
        end = svg.find('<', end + 1);
        if (end == svg.npos) return {};
        const std::string_view next = std::string_view(svg).substr(end, 4);
        open += next.starts_with("<g ") || next.starts_with("<g>");
        open -= next == "</g>";
    }
    // The opening tag of the whole drawing is kept, and with it the size and place of the part.
    // The group's own tag is left out, which is why display="none" on it no longer hides anything.
    const size_t sheet = svg.find("<svg");
    return svg.substr(sheet, svg.find('>', sheet) + 1 - sheet) + svg.substr(from, end - from) + "</svg>";
}
}  // namespace

std::string Inside(const std::string& svg) {
    const size_t tag = svg.find("<svg");
    if (tag == svg.npos) return {};
    const size_t from = svg.find('>', tag) + 1;
    // Searches for the closing tag from the end, so drawings nested inside stay whole.
    return svg.substr(from, svg.rfind("</svg>") - from);
}

PictureFamilies& PictureFamilies::Instance() {
    static PictureFamilies* families = new PictureFamilies;
    return *families;
}

void PictureFamilies::Read() const {
    const int changes = Files::Instance().Changes();
    if (mRead == changes) return;
    mRead = changes;
    mFamilies.clear();
    mPalette.clear();
    mNamesakes.clear();
    auto words = [](std::istream&& line) {
        Values found;
        for (std::string word; line >> word;) found.push_back(word);
        return found;
    };
    for (const auto& [name, values] : ReadProperties("palette.txt")) mPalette[name] = words(std::istringstream(values));
    for (const auto& [picture, names] : ReadProperties("namesakes.txt"))
        for (const std::string& name : words(std::istringstream(names))) mNamesakes[name] = picture;

    for (const std::string& path : Files::Instance().All(".family.svg")) {
        Family family{{}, {}, ReadFile(path).value_or("")};
        const size_t open = family.svg.find("<!--"), close = family.svg.find("-->");
        if (open == family.svg.npos || close == family.svg.npos) {
            LogError(path + ": a family opens with a comment that names its pictures");
            continue;
        }
        std::istringstream header(family.svg.substr(open + 4, close - open - 4));
        for (std::string line, name; std::getline(header, line);) {
            std::istringstream row(line);
            if (!(row >> name)) continue;
            if (name == "names") {
                family.names = words(std::move(row));
            } else {
                // The row goes on where the last read stopped: in "cloth tier #7a5c3e #4a7ab5" the
                // slot is cloth, its rule is tier, and words collects the two colours.
                Slot slot{name, {}, {}};
                row >> slot.by;
                slot.values = words(std::move(row));
                family.slots.push_back(std::move(slot));
            }
        }
        // The header has to go, as Fill would take the braces in its names for slots.
        family.svg.erase(0, close + 3);
        mFamilies.push_back(std::move(family));
    }
}

std::optional<Color> PictureFamilies::Color(std::string_view text) const {
    if (!text.starts_with('#')) {
        Read();
        const auto row = mPalette.find(text);
        if (row == mPalette.end() || row->second.empty()) return std::nullopt;
        text = row->second[0];
    }
    unsigned rgb = 0;
    const char* end = text.data() + text.size();
    // All six characters after the "#" must be read as hexadecimal: "#7a5c3e" gives 122, 92 and
    // 62, while "#7a5c3g" stops one short and gives nothing.
    if (text.size() != 7 || std::from_chars(text.data() + 1, end, rgb, 16).ptr != end) return std::nullopt;
    return ::Color{static_cast<uint8_t>(rgb >> 16), static_cast<uint8_t>(rgb >> 8), static_cast<uint8_t>(rgb)};
}

std::string PictureFamilies::Draw(std::string_view wanted) const {
    Read();
    const std::string_view name = NamedAfter(wanted);
    if (const std::string path = Files::Instance().Find(name, {".svg"}); !path.empty()) return Paint(path);
    for (const Family& family : mFamilies)
        for (size_t i = 0; i < family.names.size(); ++i)
            if (auto numbers = Match(family.names[i], name)) {
                // The place in the list goes in as "name", unless the pattern has a slot called
                // that: emplace leaves an existing number alone.
                numbers->emplace("name", static_cast<int>(i));
                // Choose comes first, so that slots in elements that are cut are never looked up
                // and cannot log errors.
                return Fill(Choose(family.svg, *numbers), {family, *numbers});
            }
    // Reached only when no file and no family has the full name, so "coat31_small.png" in a
    // family's list wins over a group "small" in "coat31.png".
    const size_t line = name.rfind('_'), ending = name.rfind('.');
    if (line == name.npos || ending == name.npos || ending < line) return {};
    const std::string whole = std::string(name.substr(0, line)) + std::string(name.substr(ending));
    return Group(Draw(whole), name.substr(line + 1, ending - line - 1));
}

// The result points into the caller's text or into mNamesakes. It is good only while that text
// lives and until Read loads the files anew.
std::string_view PictureFamilies::NamedAfter(std::string_view name) const {
    Read();
    const auto at = mNamesakes.find(name);
    return at == mNamesakes.end() ? name : std::string_view(at->second);
}

std::vector<std::string> PictureFamilies::ClaimedTwice() const {
    Read();
    struct Claim {
        std::string name, by;
    };
    std::vector<Claim> claims;
    for (const auto& [picture, names] : ReadProperties("namesakes.txt")) {
        std::istringstream words(names);
        for (std::string name; words >> name;) claims.push_back({name, picture});
    }
    for (const std::string_view ending : {".svg", ".png", ".jpg"})
        for (const std::string& path : Files::Instance().All(ending))
            if (const std::string file = path.substr(path.rfind('/') + 1); !file.ends_with(".family.svg"))
                claims.push_back({file.substr(0, file.rfind('.')) + ".png", path});
    for (const Family& family : mFamilies)
        for (const std::string& name : family.names) claims.push_back({name, "the family of " + family.names.front()});

    std::vector<std::string> twice;
    for (auto a = claims.begin(); a != claims.end(); ++a)
        for (auto b = claims.begin(); b != a; ++b) {
            // Two patterns are compared by shape, that is by their digits and not by their ranges.
            // Otherwise the one with slots, if there is one, is the pattern and the other the
            // name; two plain names match only when they are equal.
            const bool slots = a->name.find('{') != std::string::npos,
                       both = slots && b->name.find('{') != std::string::npos;
            if (both ? Meet(ShapeOf(a->name), ShapeOf(b->name))
                     : Match((slots ? a : b)->name, (slots ? b : a)->name).has_value())
                twice.push_back(b->name + ": " + b->by + " and " + a->by);
        }
    return twice;
}

std::string PictureFamilies::Paint(const std::string& path) const {
    // A single file is treated as a family without slots or numbers, so its braces can hold only
    // parts and palette rows of one value. Its path stands in for the name in error messages.
    const Family alone{{path}, {}, ReadFile(path).value_or("")};
    return Fill(alone.svg, {alone, {}});
}

std::string PictureFamilies::Fill(std::string_view text, const Picked& picked, int depth) const {
    std::string filled;
    while (true) {
        const size_t open = text.find('{');
        filled += text.substr(0, open);
        size_t close = open;
        // Finds the brace that closes this one, past any nested inside. Without another opening
        // brace, close is already beyond the end and the rest has been appended.
        for (int inside = 0; close < text.size(); ++close)
            if ((inside += (text[close] == '{') - (text[close] == '}')) == 0) break;
        // The limit on depth ends values that lead back to themselves: beyond it, text is cut off
        // at its first brace.
        if (close >= text.size() || depth > 8) return filled;
        // Inner braces are filled before the value is looked up: with look 12,
        // "{sleeve{look}.svg}" asks for "sleeve12.svg".
        const std::string value = ValueOf(Fill(text.substr(open + 1, close - open - 1), picked, depth + 1), picked);
        // A ".png" is a picture's name: Draw finds and fills it with its own numbers. An ".svg" is
        // a part read as it stands and filled with the numbers and slots of this picture.
        const bool painted = value.ends_with(".png");
        if (painted || value.ends_with(".svg")) {
            const std::string part = painted ? Draw(value) : Files::Instance().Read(value).value_or("");
            if (part.empty()) LogError(picked.family.names.front() + ": there is no drawing " + value);
            filled += painted ? Inside(part) : Fill(Inside(part), picked, depth + 1);
        } else {
            filled += Fill(value, picked, depth + 1);
        }
        text.remove_prefix(close + 1);
    }
}

// The order decides when names coincide: a file's name first, then a slot, then a number from the
// picture's name, and last the palette.
std::string PictureFamilies::ValueOf(std::string_view name, const Picked& picked) const {
    if (name.ends_with(".svg") || name.ends_with(".png")) return std::string(name);
    for (const Slot& slot : picked.family.slots) {
        if (slot.name != name) continue;
        const int value = Evaluate(slot.by, picked.numbers);
        const Values* values = &slot.values;
        // "@shades" on its own is replaced by that row of the palette. When the row is missing,
        // the lookup goes on below, where it normally ends in the error.
        if (values->size() == 1 && values->front().starts_with('@')) {
            const auto row = mPalette.find(values->front().substr(1));
            if (row == mPalette.end()) break;
            values = &row->second;
        }
        if (values->empty()) return {};
        // The first value tells which kind of list it is. One without "=" is counted through and
        // starts over: with three colours, 4 gives the second.
        if (values->front().find('=') == std::string::npos) return (*values)[value % values->size()];
        // The first choice that covers the value wins, so "*" belongs at the end.
        for (const std::string& choice : *values) {
            const size_t equals = choice.find('=');
            if (Covers(std::string_view(choice).substr(0, equals), value)) return choice.substr(equals + 1);
        }
        return {};
    }
    const size_t colon = std::min(name.find(':'), name.size());
    // A number can be calculated with and padded: with look 7, "{look:3}" gives "007", and with
    // look 123, "{look/10:3}" gives "012".
    if (picked.numbers.contains(name.substr(0, std::min(colon, name.find_first_of("+-*/%"))))) {
        std::string digits = std::to_string(Evaluate(name.substr(0, colon), picked.numbers));
        const size_t wanted = colon < name.size() ? std::atoi(std::string(name.substr(colon + 1)).c_str()) : 0;
        return digits.size() < wanted ? std::string(wanted - digits.size(), '0') + digits : digits;
    }
    if (const auto row = mPalette.find(name); row != mPalette.end() && row->second.size() == 1)
        return row->second.front();
    LogError(picked.family.names.front() + ": {" + std::string(name) +
             "} is no slot, no number and no colour of palette.txt");
    return {};
}
