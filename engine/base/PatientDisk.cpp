// Hands everything on to SQLite's own files. Each of these has the real one behind it.
#include "PatientDisk.h"

#include <sqlite3.h>

#include <new>

#include "Files.h"

namespace {

struct alignas(8) File : sqlite3_file {
    sqlite3_file* Real() { return reinterpret_cast<sqlite3_file*>(this + 1); }
};

sqlite3_file* Real(sqlite3_file* file) {
    return static_cast<File*>(file)->Real();
}

template <class Result, class... Values>
using Method = Result (*sqlite3_io_methods::*)(sqlite3_file*, Values...);

template <auto method>
struct HandOn;
template <class Result, class... Values, Method<Result, Values...> method>
struct HandOn<method> {
    static Result Call(sqlite3_file* file, Values... values) {
        return (Real(file)->pMethods->*method)(Real(file), values...);
    }
};

int Read(sqlite3_file* file, void* bytes, int size, sqlite3_int64 at) {
    int result = SQLITE_OK;
    for (int tries = kReadTries; tries > 0; --tries) {
        result = Real(file)->pMethods->xRead(Real(file), bytes, size, at);
        if (result == SQLITE_OK || result == SQLITE_IOERR_SHORT_READ) break;  // the latter: the file ends there
    }
    return result;
}

using Methods = sqlite3_io_methods;
constexpr Methods kMethods{2,
                           HandOn<&Methods::xClose>::Call,
                           Read,
                           HandOn<&Methods::xWrite>::Call,
                           HandOn<&Methods::xTruncate>::Call,
                           HandOn<&Methods::xSync>::Call,
                           HandOn<&Methods::xFileSize>::Call,
                           HandOn<&Methods::xLock>::Call,
                           HandOn<&Methods::xUnlock>::Call,
                           HandOn<&Methods::xCheckReservedLock>::Call,
                           HandOn<&Methods::xFileControl>::Call,
                           HandOn<&Methods::xSectorSize>::Call,
                           HandOn<&Methods::xDeviceCharacteristics>::Call,
                           HandOn<&Methods::xShmMap>::Call,
                           HandOn<&Methods::xShmLock>::Call,
                           HandOn<&Methods::xShmBarrier>::Call,
                           HandOn<&Methods::xShmUnmap>::Call};

int Open(sqlite3_vfs*, const char* name, sqlite3_file* place, int flags, int* result) {
    sqlite3_vfs* const real = sqlite3_vfs_find(nullptr);
    File* const file = new (place) File();
    const bool mustBeNew = flags & SQLITE_OPEN_EXCLUSIVE;
    if (name && (flags & SQLITE_OPEN_CREATE) && !mustBeNew) CloseToOthers(name);
    const int problem = real->xOpen(real, name, file->Real(), flags, result);
    file->pMethods = file->Real()->pMethods ? &kMethods : nullptr;
    return problem;
}

}  // namespace

const char* PatientDisk() {
    static sqlite3_vfs disk = [] {
        sqlite3_vfs made = *sqlite3_vfs_find(nullptr);
        made.zName = "patient";
        made.szOsFile += sizeof(File);
        made.xOpen = Open;
        return made;
    }();
    [[maybe_unused]] static const int known = sqlite3_vfs_register(&disk, false);
    return disk.zName;
}
