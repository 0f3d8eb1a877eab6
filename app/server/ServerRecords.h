// What the game server keeps, table by table. Each row has a digest: one that was damaged is found when the server
// starts, and nobody gets it for an answer.
#pragma once
#include <cstdint>
#include <map>
#include <string>

#include "DatabaseFile.h"

class ServerRecords : public DatabaseFile::Content {
public:
    static DatabaseFile In(const std::string& path);

    void Read(Database& file) override;
    void Salvage(Database& damaged) override;
    bool IsEmpty(Database& file) const override;
    void Write(Database& anew) const override;

private:
    std::map<std::string, std::map<std::int64_t, Database::Row>> mSalvaged;  // by table and row number
};
