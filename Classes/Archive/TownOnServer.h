// The open town as the game server deals with it. The app keeps one of these while it runs.
#pragma once
#include "ServerTown.h"

class TownOnServer : public ServerTown {
public:
    bool IsOpen() override;
    void AddFish(int amount, Flow flow) override;
    void SaveFishCoin(int balance) override;
    void BuySuccess(const std::string& product) override;
    int OpenBoxId(int box) override;
    void MeetFriends(const Json& visits) override;
    std::string EndDispatch(const std::string& visit, int code) override;
    std::int64_t CreateTime(int slot) override;
    std::optional<ArchiveTexts> MakeArchive() override;
    bool LoadArchive(const ArchiveTexts& archive) override;
};
