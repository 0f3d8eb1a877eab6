/*
 * Finds a table's text among the compiled files and works out which columns its heading must have.
 * Cells flattens the columns of a record into single cells with names and byte offsets, then adds
 * the notes found in the file, so that the list matches the heading cell by cell. An unknown table
 * has an empty text.
 */
#include "TableFile.h"

#include <algorithm>

// Written by cmake/data.cmake: an entry a file, in the order of their names.
extern "C" const TableFile::Entry data_files[];
extern "C" const TableFile::Entry data_files_end[];

namespace TableFile {

std::span<const Entry> All() {
    return {data_files, data_files_end};
}

std::string_view Text(std::string_view table) {
    for (const Entry& entry : All())
        if (table == entry.name) return entry.Text();
    return {};
}

static void Append(std::vector<Cell>& cells, const std::string& prefix, std::size_t offset, const Column& column) {
    const auto add = [&](const std::string& name, std::size_t at) {
        if (column.kind == Column::Kind::Texts) {
            // In the order of enum Language, since TextGroup picks its text by that index.
            for (const char* language : {".zh", ".tw", ".en", ".ja", ".ko"}) {
                cells.push_back({name + language, Column::Kind::Text, at, {}});
                at += sizeof(std::string_view);
            }
        } else if (column.kind == Column::Kind::Parts) {
            for (const Column& part : column.parts) Append(cells, name, at, part);
        } else {
            cells.push_back({name, column.kind, at, column.ref.column, column.width});
        }
    };
    const std::string name = prefix + std::string(column.name);
    offset += column.offset;
    if (column.count == 0) add(name, offset);
    // Elements are numbered from 1 unless they have names, which go in front: two ingredients with
    // the parts Id and Num give ingredient1Id, ingredient1Num, ingredient2Id, ingredient2Num.
    for (std::size_t i = 0; i < column.count; ++i)
        add(column.elements.empty() ? name + std::to_string(i + 1) : std::string(column.elements[i]) + name,
            offset + i * column.stride);
}

std::vector<Cell> Cells(std::string_view table, const Columns& columns) {
    std::vector<Cell> cells;
    for (const Column& column : columns) Append(cells, {}, 0, column);
    std::string_view text = Text(table);
    std::string_view heading = Take(text, '\n');
    // Going up to cells.size() itself lets a note stand after the last column, and the bound grows
    // with each insertion.
    for (std::size_t i = 0; i <= cells.size() && !heading.empty(); ++i)
        if (const std::string_view name = Take(heading, '\t'); name.starts_with('('))
            cells.insert(cells.begin() + i, {std::string(name), Column::Kind::Note, 0, {}});
    return cells;
}

std::string_view Take(std::string_view& text, char separator) {
    const std::size_t length = std::min(text.find(separator), text.size());
    const std::string_view taken = text.substr(0, length);
    // Skips the separator too, if there is one. "a" and "a\t" both leave an empty text, so a
    // caller can't tell them apart.
    text.remove_prefix(std::min(length + 1, text.size()));
    return taken;
}

}  // namespace TableFile
