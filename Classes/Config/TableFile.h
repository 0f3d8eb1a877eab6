#pragma once
#include <string>

#include "Column.h"

// The files of data/ as they were compiled in, and the columns that a record expects there.
namespace TableFile {

struct Entry {
    const char* name;
    const char* begin;
    const char* end;
    std::string_view Text() const { return {begin, end}; }
};
std::span<const Entry> All();
std::string_view Text(std::string_view table);

// One column of a file. A Column of a record comes to one or several of them; a heading in brackets is a note, which
// the game skips.
struct Cell {
    std::string name;
    Column::Kind kind;
    std::size_t offset;
    std::string_view ref;
    std::size_t width = 0;  // numbers in each of the Records
};
std::vector<Cell> Cells(std::string_view table, const Columns& columns);

// Takes what stands before the next separator, or the end, off the text.
std::string_view Take(std::string_view& text, char separator);

}  // namespace TableFile
