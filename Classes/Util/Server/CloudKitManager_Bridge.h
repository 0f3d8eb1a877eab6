// Keeps a copy of each save slot (0 to 2) on the game server and brings it back into the open slot. What the server
// holds it tells whenever the list of slots opens: another device may have sent something else meanwhile.
#pragma once
#include <map>
#include <string>

#include "Events.h"

inline constexpr int kDownloadPause = 3 * 86400;

extern bool g_hasCloud;  // another cloud is in charge; then nothing here does anything

class CloudKitManager_Bridge {
public:
    struct ArchiveInfo {
        std::string id, text2, text3;
        std::string data;  // {"1": the game, "2": the battles, "3": the heroes}, each a JSON text
    };
    static std::map<std::string, ArchiveInfo> s_archiveMap;  // "id0" to "id2"

    static CloudKitManager_Bridge* Instance();
    void AddListener();
    static void InitArchive();  // the list of slots opens
    static bool isCloudEnabled();
    static void AskForCopies();     // until it has answered
    static int WhyCopiesUnknown();  // 0 as soon as it has, or what to tell the player

    // Both work on the open slot; `slot` says whose copy it is.
    void SaveArchive(int slot);
    bool LoadArchive(int slot);               // false, and nothing has changed, when the copy is unusable
    static std::string GetArchive(int slot);  // the copy, or an empty text

    // The open slot as the text of a copy, empty when it is damaged; and such a text into the open slot. False, and
    // nothing has changed, when any of it is unusable.
    static std::string Pack();
    static bool Unpack(const std::string& archive);

    static void ShowMessge(int kind);
    static void ShowWaiting(bool show, int tag, const char* text);

private:
    static inline bool s_hasAnswered = false, s_isAsked = false;
    void OnUploaded(int slot, const Event& event);
    void OnDownloaded(const Event& event);
};
