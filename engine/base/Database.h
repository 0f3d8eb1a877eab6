// A SQLite file, or one in memory when the path is empty. Statements are prepared once and kept.
//
//   database.Run("INSERT INTO friends VALUES (?, ?)", id, name);
//   for (const auto& row : database.Run("SELECT id, name FROM friends")) Show(row[0].Int(), row[1].Text());
#pragma once
#include <concepts>
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

class DatabaseError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};
class DatabaseInUse : public DatabaseError {
public:
    using DatabaseError::DatabaseError;
};
class DatabaseDamaged : public DatabaseError {  // or not to be read, or no database at all
public:
    using DatabaseError::DatabaseError;
};
class DiskError : public DatabaseError {  // which says nothing about the file
public:
    using DatabaseError::DatabaseError;
};
class DiskFull : public DiskError {
public:
    using DiskError::DiskError;
};
class WriteProtected : public DiskError {
public:
    using DiskError::DiskError;
};

// Reads up to the damage; true when there is none. What the disk refuses is no damage, and stays an error.
template <class Read>
bool UpToDamage(Read read) {
    try {
        read();
        return true;
    } catch (const DiskError&) {
        throw;
    } catch (const DatabaseError&) {
        return false;
    }
}

class Database {
public:
    class Value {
    public:
        Value() = default;  // null
        template <std::integral T>
        Value(T number) : mValue(static_cast<std::int64_t>(number)) {}
        template <std::convertible_to<std::string_view> T>
        Value(const T& text) : mValue(std::string(std::string_view(text))) {}

        bool IsInt() const { return std::holds_alternative<std::int64_t>(mValue); }
        bool IsText() const { return std::holds_alternative<std::string>(mValue); }
        // Of another kind: 0 or empty.
        std::int64_t Int() const { return IsInt() ? std::get<std::int64_t>(mValue) : 0; }
        std::string Text() const { return IsText() ? std::get<std::string>(mValue) : std::string(); }

    private:
        friend Database;
        std::variant<std::monostate, std::int64_t, std::string> mValue;
    };
    using Row = std::vector<Value>;

    // As long as it is open the file belongs to this process: another one gets a DatabaseInUse.
    explicit Database(const std::string& path);

    // Every question mark takes a value. What fails raises a DatabaseError.
    //
    // The function digest(value, ...) tells in any statement whether these are the values that it was made of.
    template <class... Values>
    std::vector<Row> Run(std::string_view sql, const Values&... values) {
        return Run(sql, Row{Value(values)...});
    }
    std::vector<Row> Run(std::string_view sql, const Row& values) {
        std::vector<Row> rows;
        RunAll(sql, values, [&](Row row) { rows.push_back(std::move(row)); });
        return rows;
    }
    // The same row by row: in a damaged file, those come that stand before the damage.
    void Read(std::string_view sql, const std::function<void(Row)>& use) { RunAll(sql, {}, use); }

    // Everything written during its life is kept as a whole, or not at all when an exception ends it or a write fails
    // (a full disk). Batches nest: the outermost one decides when the others reach the disk.
    class Batch {
    public:
        explicit Batch(Database& database);
        ~Batch() { End(); }
        Batch(const Batch&) = delete;
        Batch& operator=(const Batch&) = delete;
        bool End();  // whether everything is kept; the destructor ends it too

    private:
        Database& mDatabase;
        int mExceptions;
        bool mOpen = true;
    };

private:
    void RunAll(std::string_view sql, std::span<const Value> values, const std::function<void(Row)>& use);
    sqlite3_stmt* Prepare(std::string_view sql);
    [[noreturn]] void Fail() const;

    std::unique_ptr<sqlite3, int (*)(sqlite3*)> mFile;
    int mBatches = 0;
    bool mFailed = false;  // a write of the open batch: the rest of it is refused
    std::map<std::string, std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)>, std::less<>> mStatements;
};
