#include "Database.h"

#include <sqlite3.h>
#include <xxhash.h>

#include <exception>
#include <utility>

#include "Log.h"
#include "PatientDisk.h"

static void Digest(sqlite3_context* answer, int count, sqlite3_value** values) {
    XXH64_hash_t digest = 0;
    for (sqlite3_value* value : std::span(values, count)) {
        const unsigned char* text = sqlite3_value_text(value);
        digest = XXH3_64bits_withSeed(text, sqlite3_value_bytes(value), digest);
    }
    sqlite3_result_int64(answer, static_cast<sqlite3_int64>(digest));
}

Database::Database(const std::string& path) : mFile(nullptr, sqlite3_close) {
    sqlite3* file = nullptr;
    const int result = sqlite3_open_v2(path.empty() ? ":memory:" : path.c_str(), &file,
                                       SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE, PatientDisk());
    mFile.reset(file);
    if (result != SQLITE_OK) Fail();
    sqlite3_busy_timeout(file, 1000);  // as long as a game that is ending may need
    sqlite3_create_function(file, "digest", -1, SQLITE_UTF8 | SQLITE_DETERMINISTIC | SQLITE_INNOCUOUS, nullptr, Digest,
                            nullptr, nullptr);
    // What a SQLite may be built to do or not, and ours shall do everywhere.
    Run("PRAGMA trusted_schema = OFF");
    Run("PRAGMA page_size = 4096");  // of a new file: a rescue counts on it
    Run("PRAGMA locking_mode = EXCLUSIVE");
    Run("PRAGMA secure_delete = ON");  // what was removed is wiped: no rescue of a damaged file brings it back
    // A commit is one write to the log: it outlives the process at once, and a power cut leaves an older whole state.
    Run("PRAGMA journal_mode = WAL");
    Run("PRAGMA synchronous = NORMAL");
}

void Database::Fail() const {
    const char* problem = sqlite3_errmsg(mFile.get());
    switch (sqlite3_extended_errcode(mFile.get())) {
        case SQLITE_IOERR_READ:
        case SQLITE_IOERR_CORRUPTFS:
            throw DatabaseDamaged(problem);
    }
    switch (sqlite3_errcode(mFile.get())) {
        case SQLITE_BUSY:
            throw DatabaseInUse(problem);
        case SQLITE_ERROR:  // the statements fit every sound file
        case SQLITE_CORRUPT:
        case SQLITE_NOTADB:
            throw DatabaseDamaged(problem);
        case SQLITE_FULL:
            throw DiskFull(problem);
        case SQLITE_READONLY:
        case SQLITE_PERM:
            throw WriteProtected(problem);
        case SQLITE_IOERR:
        case SQLITE_CANTOPEN:
            throw DiskError(problem);
        default:
            throw DatabaseError(problem);
    }
}

sqlite3_stmt* Database::Prepare(std::string_view sql) {
    if (const auto known = mStatements.find(sql); known != mStatements.end()) return known->second.get();
    sqlite3_stmt* statement = nullptr;
    if (sqlite3_prepare_v2(mFile.get(), sql.data(), static_cast<int>(sql.size()), &statement, nullptr) != SQLITE_OK)
        Fail();
    mStatements.emplace(sql, std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)>(statement, sqlite3_finalize));
    return statement;
}

void Database::RunAll(std::string_view sql, std::span<const Value> values, const std::function<void(Row)>& use) {
    sqlite3_stmt* statement = Prepare(sql);
    // However this ends, the statement lets go of its locks and of the caller's texts.
    const std::unique_ptr<sqlite3_stmt, decltype([](sqlite3_stmt* used) {
                              sqlite3_reset(used);
                              sqlite3_clear_bindings(used);
                          })>
        guard(statement);
    const bool writes = mBatches > 0 && !sqlite3_stmt_readonly(statement);
    if (writes && mFailed) throw DatabaseError("an earlier write of this batch has failed");
    int place = 0;
    for (const Value& value : values) {
        ++place;
        if (const auto* text = std::get_if<std::string>(&value.mValue))
            sqlite3_bind_text64(statement, place, text->data(), text->size(), SQLITE_STATIC, SQLITE_UTF8);
        else if (value.IsInt())
            sqlite3_bind_int64(statement, place, value.Int());
    }
    int result = 0;
    while ((result = sqlite3_step(statement)) == SQLITE_ROW) {
        Row row;
        for (int i = 0; i < sqlite3_column_count(statement); ++i) {
            const int type = sqlite3_column_type(statement, i);
            if (type == SQLITE_INTEGER)
                row.emplace_back(sqlite3_column_int64(statement, i));
            else if (type == SQLITE_NULL)
                row.emplace_back();
            else {
                const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement, i));
                row.emplace_back(std::string_view(text, sqlite3_column_bytes(statement, i)));
            }
        }
        use(std::move(row));
    }
    if (result != SQLITE_DONE) {
        mFailed |= writes;
        Fail();
    }
}

Database::Batch::Batch(Database& database) : mDatabase(database), mExceptions(std::uncaught_exceptions()) {
    mDatabase.Run("SAVEPOINT batch");
    ++mDatabase.mBatches;
}

bool Database::Batch::End() {
    if (!std::exchange(mOpen, false)) return false;
    const bool outermost = --mDatabase.mBatches == 0;
    const bool keep = !mDatabase.mFailed && std::uncaught_exceptions() <= mExceptions;
    sqlite3* file = mDatabase.mFile.get();
    const auto run = [&](const char* sql) { return sqlite3_exec(file, sql, nullptr, nullptr, nullptr) == SQLITE_OK; };
    const bool kept = keep && run("RELEASE batch");
    if (keep && !kept) LogError(std::string("The store could not be written: ") + sqlite3_errmsg(file));
    if (!kept && !sqlite3_get_autocommit(file)) {
        run("ROLLBACK TO batch");
        run("RELEASE batch");
        mDatabase.mFailed = false;
    }
    // A disk that is full may have ended the whole transaction, the batches around this one with it.
    if (outermost) mDatabase.mFailed = false;
    return kept;
}
