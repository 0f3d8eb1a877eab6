// How much the server keeps, and how much of it may come from one address in a day: a family or a club behind one stays
// far below that, and whoever wants to fill the disk doesn't get far. What would go beyond is not kept, as on a full
// disk. Who replaces or removes something needs no room.
#include <ctime>
#include <utility>

#include "Format.h"
#include "Log.h"
#include "Operations.h"

std::int64_t Operations::Size() {
    const auto number = [this](const char* sql) { return mDatabase.Run(sql)[0][0].Int(); };
    return (number("PRAGMA page_count") - number("PRAGMA freelist_count")) * number("PRAGMA page_size");
}

Operations::Added& Operations::AddedBy(const std::string& caller) {
    constexpr int secondsADay = 86400;
    if (const std::int64_t day = std::time(nullptr) / secondsADay; std::exchange(mDay, day) != day) mAdded.clear();
    return mAdded[caller];
}

// The last quarter is for those who are here already.
bool Operations::HasRoomForPlayer(const std::string& caller) {
    if (Size() > limits.size / 4 * 3) {
        if (!std::exchange(mToldFull, true))
            LogError(Format("The game server takes no new players: it keeps up to %d MB, and little of that is free",
                            limits.size >> 20));
        return false;
    }
    Added& added = AddedBy(caller);
    return added.players < limits.playersADay && ++added.players;
}

void Operations::TakeRoom(const std::string& caller, std::int64_t size) {
    if (size <= 0) return;
    Added& added = AddedBy(caller);
    if (added.size + size > limits.sizeADay) throw DatabaseError("too much from one address");
    if (Size() > limits.size) throw DatabaseError("too much for this server");
    added.size += size;
}
