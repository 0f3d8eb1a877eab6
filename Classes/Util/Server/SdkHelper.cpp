/*
 * Asks the server for the newest version and reminds the player if this one is too old.
 * CheckVersion only sends the question; the listener from the constructor reads the answer and
 * starts the timer, and the destructor withdraws both, since they are tied to this object. The
 * other methods work from the header's fixed channel and version.
 */
#include "SdkHelper.h"

#include <cstdlib>

#include "Format.h"
#include "HttpHelper.h"
#include "News.h"
#include "Platform.h"
#include "ServerReply.h"
#include "Timers.h"
#include "UserData.h"

SdkHelper* SdkHelper::Instance() {
    static SdkHelper helper;
    return &helper;
}

SdkHelper::SdkHelper() {
    s_SdkHelperlistener = Events::Instance().Listen(Answers::Version, [this](const Event& event) {
        ReadSuccess(event, [this](const Json& data) {
            // Text that isn't a number counts as 0 and brings no reminder.
            if (!data.Has("appVersion") || std::atoi(data["appVersion"].Text().c_str()) < GetVersion()) return;
            Timers::Instance().Schedule(this, "Error", 3, [](float) {
                Platform::Current().ShowMessage("当前版本太低，请更新至最新版！", "提示");
            });
        });
    });
}

SdkHelper::~SdkHelper() {
    Events::Instance().Remove(s_SdkHelperlistener);
    Timers::Instance().UnscheduleAll(this);
}

std::string SdkHelper::VersionText() {
    // Divided as a double to keep the thousandths: 1064 becomes V1.064.
    return Format("V%.3f", GetVersion() / 1000.0);
}

bool SdkHelper::IsChineseOnly() const {
    return IsHuoXingOpen() || IsYiJieOpen() || (GetChannelId() >= 5 && GetChannelId() <= 8);
}

int SdkHelper::PayType(int channelId) {
    // Channels 2 to 8 give 3; 1 and 9 give -1.
    return channelId == 0 ? 0 : channelId >= 2 && channelId <= 8 ? 3 : -1;
}

bool SdkHelper::IsCanShare() const {
    // Without a stored version -1 counts, so sharing is open until UpdateShareVersion, and again
    // after an update.
    return UserData::GetIntValue(SlotKey::VersionShared, -1) < GetVersion();
}

void SdkHelper::UpdateShareVersion() {
    UserData::SetIntValue(SlotKey::VersionShared, GetVersion());
}

bool SdkHelper::CheckVersion() {
    HttpHelper::Instance()->doPost("/api/getVersion", "", Answers::Version, true, false);
    return true;
}

std::string OpenUDIDHelper::getUniquePsuedoID() {
    return Platform::Current().getUniquePsuedoID();
}
