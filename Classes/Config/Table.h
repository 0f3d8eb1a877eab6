#pragma once
#include <string>

#include "Column.h"

// A table of the game: the rows of data/NAME.tsv, which is compiled into the program, in ascending order of their keys.
// A record names its columns (Column.h), the alias beside it names the table:
//
//   struct itemConfig {
//       int id = 0;
//       TextGroup name;
//       static Columns columns() { return {{"id", &itemConfig::id}, {"name", &itemConfig::name}}; }
//   };
//   using itemConfigMgr = Table<int, itemConfig, "item">;
//
// The table is made at the first Instance() and stays, and so do the addresses of its rows. The build has checked the
// file by then (tools/check_tables.cpp), so that reading it here cannot fail.

namespace TableFile {
struct Cell;
}

template <std::size_t N>
struct TableName {
    constexpr TableName(const char (&name)[N]) {
        for (std::size_t i = 0; i < N; ++i) text[i] = name[i];
    }
    constexpr operator std::string_view() const { return {text, N - 1}; }
    char text[N];
};

// What all tables have in common, whatever their rows are: the sorted keys, and the cells that had to be unpacked.
class TableBase {
public:
    std::size_t size() const { return mCount; }
    bool empty() const { return mCount == 0; }

    struct Problem {
        int line;
        std::string text;
    };
    const std::vector<Problem>& Problems() const { return mProblems; }  // what the build's check prints

protected:
    enum class Keys { Number, Name, GroupAndNumber };
    static constexpr std::size_t None = -1;

    TableBase() = default;
    TableBase(const TableBase&) = delete;
    static std::size_t CountRows(std::string_view table);
    void ReadRows(std::string_view table, const Columns& columns, Keys keys, void* rows, std::size_t rowSize);

    std::size_t Place(int key) const;
    std::size_t Place(std::string_view key) const;
    std::size_t Place(int group, int key) const;
    std::pair<std::size_t, std::size_t> PlacesOf(int group) const;  // from, to

private:
    bool CheckHeading(std::string_view heading, const std::vector<TableFile::Cell>& cells);
    void ReadRow(std::string_view line, int number, const std::vector<TableFile::Cell>& cells, char* row);
    bool ReadCell(std::string_view text, const TableFile::Cell& cell, void* value);
    void Report(int line, std::string text);

    std::size_t mCount = 0;
    std::vector<std::int64_t> mNumbers;
    std::vector<std::string_view> mNames;
    std::vector<std::vector<char>> mTexts;
    std::vector<std::vector<int>> mLists;
    std::vector<Problem> mProblems;
};

template <class Row>
class TableOf : public TableBase {
public:
    const Row* begin() const { return mRows.data(); }
    const Row* end() const { return mRows.data() + mRows.size(); }

protected:
    TableOf(std::string_view table, Keys keys) : mRows(CountRows(table)) {
        ReadRows(table, Row::columns(), keys, mRows.data(), sizeof(Row));
    }
    const Row* RowAt(std::size_t place) const { return place == None ? nullptr : &mRows[place]; }
    static const Row& OrEmpty(const Row* row) {
        static const Row empty{};
        return row ? *row : empty;
    }
    std::vector<Row> mRows;
};

// Key: int or std::string_view, the first column. A key that is not there finds null, or reads as an empty row; nothing
// is ever added.
template <class Key, class Row, TableName Name>
class Table : public TableOf<Row> {
public:
    static const Table& Instance() {
        static const Table table;
        return table;
    }
    const Row* Find(Key key) const { return this->RowAt(this->Place(key)); }
    const Row& operator[](Key key) const { return this->OrEmpty(Find(key)); }

protected:
    using Keys = TableBase::Keys;
    Table() : TableOf<Row>(Name, std::is_same_v<Key, int> ? Keys::Number : Keys::Name) {}
};

// Two integer keys, the first two columns: a group and a row within the group.
template <class Row, TableName Name>
class Table2 : public TableOf<Row> {
public:
    static const Table2& Instance() {
        static const Table2 table;
        return table;
    }
    std::span<const Row> Group(int group) const {
        const auto [from, to] = this->PlacesOf(group);
        return {this->begin() + from, this->begin() + to};
    }
    const Row* Find(int group, int key) const { return this->RowAt(this->Place(group, key)); }
    const Row& At(int group, int key) const { return this->OrEmpty(Find(group, key)); }

protected:
    Table2() : TableOf<Row>(Name, TableBase::Keys::GroupAndNumber) {}
};
