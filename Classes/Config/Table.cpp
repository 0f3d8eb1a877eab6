/*
 * Fills records from tab-separated text and finds them again by binary search. TableOf sizes its
 * rows with CountRows and hands their raw memory to ReadRows, which writes cells at their byte
 * offsets. The place of a key in mNumbers or mNames is also the place of its row, so keys and rows
 * must keep the same order. Texts in the rows are views, into the compiled file or into mTexts.
 * Faults are collected by Report, and reading goes on where it can.
 */
#include "Table.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>

#include "TableFile.h"

// Reads a table in two steps: the keys of all lines, which give the order of the rows, then every line into its place.

namespace {

struct Line {
    std::string_view text;
    int number;  // in the file
    // Stays 0 in a table whose keys are names.
    std::int64_t key = 0;
    std::string_view name;
};

// True only if the whole text is one number. The value is written in either case: "12x" leaves 12
// and an empty text leaves 0, both with false.
template <class T>
bool Parse(std::string_view text, void* value) {
    T number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    *static_cast<T*>(value) = number;
    return error == std::errc() && end == text.data() + text.size();
}

// A group and a key in it as one number that sorts like the two, whatever they are.
std::int64_t Pack(int group, int key) {
    // Flipping the sign bit makes negative keys sort below positive ones in the unsigned lower
    // half: -1 becomes 0x7FFFFFFF, 1 becomes 0x80000001.
    return (std::int64_t{group} << 32) | (static_cast<std::uint32_t>(key) ^ 0x80000000u);
}

// A vector, because its characters stay where they are when mTexts grows and moves it. A short
// std::string may hold them inside itself, and views into it would dangle.
std::vector<char> Unescape(std::string_view text) {
    std::vector<char> plain;
    for (std::size_t i = 0; i < text.size(); ++i) {
        // A backslash at the very end stays. Before an n it makes a line break, before another
        // character it just drops out.
        if (text[i] != '\\' || i + 1 == text.size())
            plain.push_back(text[i]);
        else
            plain.push_back(text[++i] == 'n' ? '\n' : text[i]);
    }
    return plain;
}

}  // namespace

std::size_t TableBase::CountRows(std::string_view table) {
    const std::string_view text = TableFile::Text(table);
    // The heading's line break makes up for the last row's missing one: "h\na\nb" has two breaks
    // and two rows. A break at the very end is taken off again.
    return text.empty() ? 0 : std::count(text.begin(), text.end(), '\n') - (text.back() == '\n');
}

void TableBase::ReadRows(std::string_view table, const Columns& columns, Keys keys, void* rows, std::size_t rowSize) {
    std::string_view text = TableFile::Text(table);
    const std::vector<TableFile::Cell> cells = TableFile::Cells(table, columns);
    // After a bad heading mCount and the keys stay empty, so lookups find nothing.
    if (!CheckHeading(TableFile::Take(text, '\n'), cells)) return;

    mCount = CountRows(table);
    std::vector<Line> lines;
    lines.reserve(mCount);
    while (lines.size() < mCount) {
        Line& line = lines.emplace_back(TableFile::Take(text, '\n'), static_cast<int>(lines.size()) + 2);
        std::string_view rest = line.text;
        line.name = TableFile::Take(rest, '\t');
        int number = 0;
        if (keys != Keys::Name) {
            // The result can be ignored here, since ReadRow goes through the same cells again and
            // reports what doesn't parse.
            Parse<int>(line.name, &number);
            line.key = number;
        }
        if (keys == Keys::GroupAndNumber) {
            Parse<int>(TableFile::Take(rest, '\t'), &number);
            line.key = Pack(static_cast<int>(line.key), number);
        }
    }
    const auto before = [&](const Line& a, const Line& b) {
        return keys == Keys::Name ? a.name < b.name : a.key < b.key;
    };
    std::stable_sort(lines.begin(), lines.end(), before);

    for (std::size_t i = 0; i < lines.size(); ++i) {
        const Line& line = lines[i];
        if (i > 0 && !before(lines[i - 1], line)) Report(line.number, "this key stands above already");
        if (keys == Keys::Name)
            mNames.push_back(line.name);
        else
            mNumbers.push_back(line.key);
        ReadRow(line.text, line.number, cells, static_cast<char*>(rows) + i * rowSize);
    }
}

bool TableBase::CheckHeading(std::string_view heading, const std::vector<TableFile::Cell>& cells) {
    // Checked first, as the CR would otherwise cling to the last name and show up as a puzzling
    // mismatch.
    if (heading.ends_with('\r')) {
        Report(1, "the lines end in CR LF, not in LF alone");
        return false;
    }
    for (const TableFile::Cell& cell : cells) {
        const std::string_view name = TableFile::Take(heading, '\t');
        if (name != cell.name) {
            Report(1, "the heading says '" + std::string(name) + "' where '" + cell.name + "' belongs");
            return false;
        }
    }
    if (!heading.empty()) Report(1, "no column of the record is called '" + std::string(heading) + "'");
    return heading.empty();
}

void TableBase::ReadRow(std::string_view line, int number, const std::vector<TableFile::Cell>& cells, char* row) {
    // Take gives empty texts once a line is used up, so missing cells would go unnoticed without
    // this count. Such a row keeps its defaults.
    if (const std::size_t found = std::count(line.begin(), line.end(), '\t') + 1; found != cells.size())
        return Report(number, std::to_string(found) + " cells, not " + std::to_string(cells.size()));
    for (const TableFile::Cell& cell : cells) {
        const std::string_view text = TableFile::Take(line, '\t');
        if (!ReadCell(text, cell, row + cell.offset))
            Report(number, cell.name + " cannot be '" + std::string(text) + "'");
    }
}

bool TableBase::ReadCell(std::string_view text, const TableFile::Cell& cell, void* value) {
    switch (cell.kind) {
        case Column::Kind::Int:
            return Parse<int>(text, value);
        case Column::Kind::Long:
            return Parse<std::int64_t>(text, value);
        case Column::Kind::Float:
            // from_chars also accepts "inf" and "nan", which no field may hold.
            return Parse<float>(text, value) && std::isfinite(*static_cast<float*>(value));
        case Column::Kind::Flag:
            *static_cast<bool*>(value) = text == "1";
            return text == "0" || text == "1";
        case Column::Kind::List: {
            std::vector<int>& numbers = mLists.emplace_back();
            while (!text.empty())
                if (!Parse<int>(TableFile::Take(text, '~'), &numbers.emplace_back())) return false;
            *static_cast<IntList*>(value) = IntList(numbers);
            return true;
        }
        case Column::Kind::Records: {
            std::vector<int>& numbers = mLists.emplace_back();
            for (std::size_t records = 1; !text.empty(); ++records) {
                std::string_view record = TableFile::Take(text, ' ');
                while (!record.empty())
                    if (!Parse<int>(TableFile::Take(record, ':'), &numbers.emplace_back())) return false;
                // Compared after each record, not just at the end: with width 2, "1:2:3 4" has
                // four numbers in two records, but fails here at 3 against 2.
                if (numbers.size() != records * cell.width) return false;
            }
            static_cast<PackedRecords*>(value)->Set(numbers);
            return true;
        }
        // A note has no field. Its offset of 0 points at the start of the row, so nothing may be
        // written.
        case Column::Kind::Note:
            return true;
        default:
            if (text.find('\\') != text.npos) {
                const std::vector<char>& plain = mTexts.emplace_back(Unescape(text));
                text = {plain.data(), plain.size()};
            }
            *static_cast<std::string_view*>(value) = text;
            return text.find('\r') == text.npos;
    }
}

void TableBase::Report(int line, std::string text) {
    mProblems.push_back({line, std::move(text)});
}

template <class Key>
static std::size_t PlaceIn(const std::vector<Key>& keys, Key key) {
    const auto found = std::lower_bound(keys.begin(), keys.end(), key);
    // The -1 turns into the largest std::size_t, which is None.
    return found != keys.end() && *found == key ? found - keys.begin() : -1;
}

std::size_t TableBase::Place(int key) const {
    // The type is spelled out because an int key and 64-bit numbers would not deduce to one Key.
    return PlaceIn<std::int64_t>(mNumbers, key);
}
std::size_t TableBase::Place(std::string_view key) const {
    return PlaceIn(mNames, key);
}
std::size_t TableBase::Place(int group, int key) const {
    return PlaceIn(mNumbers, Pack(group, key));
}
std::pair<std::size_t, std::size_t> TableBase::PlacesOf(int group) const {
    using Key = std::numeric_limits<int>;
    // The lowest and highest key enclose whatever the group holds. For an unknown group both
    // places are equal and the range is empty.
    const auto first = std::lower_bound(mNumbers.begin(), mNumbers.end(), Pack(group, Key::min()));
    const auto last = std::upper_bound(first, mNumbers.end(), Pack(group, Key::max()));
    return {first - mNumbers.begin(), last - mNumbers.begin()};
}
