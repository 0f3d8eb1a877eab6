// The people around the heroes: candidates, guests of the inn, workers, townsfolk and gods.
#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <vector>

// A hero who might join the town.
struct peopleInfo {
    std::string name;
    int nameId = 0;            // row of the name table; negative: a special hero
    int gender = 0;            // 0 male, 1 female
    std::int64_t classId = 1;  // of the order for a search: the second at which that began
    int quality = 1;
    int skin = 0;
    std::vector<int> talents;
    int exp = 0;
    int ageMonth = 0;  // age x 100 + birth month
};

struct PeopleState {
    std::int64_t recruitTime = 0;      // second at which the free refresh of the candidates is due
    std::vector<peopleInfo> rRecord;   // the recruit board
    std::vector<peopleInfo> rsp;       // the special recruitment: the order, then who was found for it
    std::int64_t talentSeenFlags = 0;  // bit n: talent 9001 + n has appeared
    int gashaponPity = 0;              // draws since the last special hero

    std::vector<int> hotelIds;  // heroes at rest in the inn, in order of arrival

    // Who has left for a friend's town, until the friend's server has answered.
    struct Emigrant {
        std::string visit;  // by this name the server knows it
        int friendId = 0;
        std::string host;           // the friend's town
        std::string server, place;  // which one, and where it stood; empty: not known
        std::string hero;           // his record, packed
    };
    std::vector<Emigrant> emigrants;

    struct workerInfo {
        int heroId = 0;  // 0: a free place
        float seconds = 0;
        int pay = 0;
    };
    std::map<int, std::vector<workerInfo>> workerInfoMap;  // by building id

    struct changeClassInfo {
        int heroId = 0;
        int targetClass = 0;  // negative once refused
        int day = 0;
    };
    std::map<int, changeClassInfo> changeClassInfoMap;

    struct classTreeInfo {
        int classId = 0;
        bool closed = true;  // nobody may change to it
        int reserved = 0;
    };
    std::map<int, classTreeInfo> classTreeInfoMap;

    struct npcLvInfo {
        int level = 0;
        float progress = 0;  // towards the next level, 0 to 1
        int levelExp = 0, nextLevelExp = 0;
    };
    std::map<int, int> npcExp;
    std::map<int, npcLvInfo> npcLevels;          // follows from npcExp; not saved
    std::map<int, std::map<int, int>> npcStory;  // townsman: story: 1 once opened

    struct prayInfo {
        int prayId = 0, level = 0, points = 0;
    };
    std::map<int, prayInfo> prayInfoMap;
};
