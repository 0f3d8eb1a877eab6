// The fixed values of this build's distribution channel, and the reminder that this version is too old.
#pragma once
#include <string>

#include "Events.h"

class SdkHelper {
public:
    static SdkHelper* Instance();
    SdkHelper();
    ~SdkHelper();

    int GetChannelId() const { return 9; }
    static int GetVersion() { return 1064; }  // in thousandths
    static std::string VersionText();         // as players read it
    bool IsYingYongBaoOpen() const { return false; }
    bool IsHuoXingOpen() const { return false; }
    bool IsYiJieOpen() const { return false; }
    bool IsChineseOnly() const;  // some channels offer no other language
    int GetPayType() const { return PayType(GetChannelId()); }
    static int PayType(int channelId);

    bool IsCanShare() const;
    void UpdateShareVersion();

    // Asks the game server for the newest version. An answer from this version on brings the reminder every 3 s.
    bool CheckVersion();

private:
    Events::Handle s_SdkHelperlistener;
};

class OpenUDIDHelper {
public:
    static std::string getUniquePsuedoID();  // empty when the device can't give one
};
