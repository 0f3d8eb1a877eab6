// What the server's answers change in the town, or need of it. The rules provide it.
#pragma once
#include <optional>
#include <string>

#include "Flow.h"
#include "Json.h"
#include "Provided.h"
#include "StoreFile.h"

// A whole saved game on the road, a JSON text for each part.
struct ArchiveTexts {
    std::string game, battles, heroes;
    int version = StoreFile::kVersion;  // of the game that has packed it
};

class ServerTown : public Provided<ServerTown> {
public:
    virtual bool IsOpen() { return false; }  // a town has a name
    virtual void AddFish(int /*amount*/, Flow) {}
    virtual void SaveFishCoin(int /*balance*/) {}
    virtual void BuySuccess(const std::string& /*product*/) {}
    // Grants what is in it and shows it. Answers 0, or the message that says why nothing was granted.
    virtual int OpenBoxId(int /*box*/) { return 0; }

    // The friends' server answers: it is told again what it hasn't heard yet. `visits` stand before the town's gate.
    virtual void MeetFriends(const Json& /*visits*/) {}
    // What has become of a hero who left for a friend's town: the server's code, or 0 when there was no answer. Answers
    // what to tell the player, if there is anything.
    virtual std::string EndDispatch(const std::string& /*visit*/, int /*code*/) { return {}; }

    virtual std::int64_t CreateTime(int /*slot*/) { return 0; }
    // The open slot; nothing when any part of it can't be read, since nobody could load the copy.
    virtual std::optional<ArchiveTexts> MakeArchive() { return ArchiveTexts(); }
    // Puts a saved game into the open slot. Answers false, and has changed nothing, when any part of it is unusable.
    virtual bool LoadArchive(const ArchiveTexts& /*archive*/) { return false; }
};
