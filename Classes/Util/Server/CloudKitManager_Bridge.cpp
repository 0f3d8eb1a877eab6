/*
 * Packs the open slot into one JSON text, sends it to the server as the copy of a slot, and
 * unpacks such a copy into the open slot. Requests go out through HttpHelper, and their answers
 * come back as events to OnDownloaded and OnUploaded. Both fill s_archiveMap, from which
 * LoadArchive takes its text without asking the server again. InitArchive has to run first in a
 * session of the slot list: it makes the listeners, forgets the former copies and asks for new
 * ones.
 */
#include "CloudKitManager_Bridge.h"

#include "Format.h"
#include "HttpHelper.h"
#include "Messages.h"
#include "News.h"
#include "ServerReply.h"
#include "ServerTown.h"
#include "ServerView.h"
#include "TimeHelper.h"
#include "UserData.h"
#include "ZLibHelper.h"

bool g_hasCloud = false;
std::map<std::string, CloudKitManager_Bridge::ArchiveInfo> CloudKitManager_Bridge::s_archiveMap;

namespace {

constexpr int kSlots = 3;

std::string Key(int slot) {
    return Format("id%d", slot);
}

}  // namespace

CloudKitManager_Bridge* CloudKitManager_Bridge::Instance() {
    // Made once and never destroyed, since the listeners keep its pointer. AddListener runs only
    // here; a second call would handle each answer twice.
    static CloudKitManager_Bridge* const bridge = [] {
        auto* made = new CloudKitManager_Bridge;
        made->AddListener();
        return made;
    }();
    return bridge;
}

void CloudKitManager_Bridge::AddListener() {
    Events& events = Events::Instance();
    events.Listen(Answers::Copies, [this](const Event& event) { OnDownloaded(event); });
    // Slots count from 0 but the server's copies from 1: slot 0 listens for "archiveUpload1". The
    // slot is captured because OnUploaded gets it from nowhere else.
    for (int slot = 0; slot < kSlots; ++slot)
        events.Listen({Format("archiveUpload%d", slot + 1).c_str()},
                      [this, slot](const Event& event) { OnUploaded(slot, event); });
}

void CloudKitManager_Bridge::InitArchive() {
    // The listener for the copies must be there before the question is sent.
    Instance();
    s_archiveMap.clear();
    // Without this AskForCopies would return at once after an earlier answer.
    s_hasAnswered = false;
    AskForCopies();
}

void CloudKitManager_Bridge::AskForCopies() {
    HttpHelper* const server = HttpHelper::Instance();
    if (!isCloudEnabled() || s_hasAnswered) return;
    s_isAsked = true;
    server->archiveDownload(server->userID, "");
}

int CloudKitManager_Bridge::WhyCopiesUnknown() {
    // OnDownloaded takes s_isAsked back even when it fails; from then on the reason comes from
    // HttpHelper instead of "not yet".
    return s_hasAnswered ? 0 : s_isAsked ? HttpHelper::kNotYet : HttpHelper::Instance()->WhyNobody();
}

bool CloudKitManager_Bridge::isCloudEnabled() {
    return !g_hasCloud && HttpHelper::Instance()->userID != -1;
}

std::string CloudKitManager_Bridge::Pack() {
    const std::optional<ArchiveTexts> texts = ServerTown::Current().MakeArchive();
    if (!texts) return {};
    return JsonObject()
        .Add("1", texts->game)
        .Add("2", texts->battles)
        .Add("3", texts->heroes)
        .Add("version", texts->version)
        .Text();
}

bool CloudKitManager_Bridge::Unpack(const std::string& archive) {
    try {
        const Json parts = Json::Parse(archive);
        // LoadArchive stays inside the try, so a JsonError that it raises also ends as false. The
        // "version" that Pack adds isn't read here.
        return ServerTown::Current().LoadArchive({parts["1"].Text(), parts["2"].Text(), parts["3"].Text()});
    } catch (const JsonError&) {
        return false;
    }
}

void CloudKitManager_Bridge::SaveArchive(int slot) {
    if (!isCloudEnabled()) return;
    // Packed before the waiting sign appears, so that a damaged slot leaves no sign to close.
    const std::string archive = Pack();
    if (archive.empty()) return ServerView::Current().ShowTip(Helper::TextFromCode(Helper::kDamaged));
    ShowWaiting(true, 2, Helper::TextFromCode(2027).c_str());
    HttpHelper* const server = HttpHelper::Instance();
    server->archiveUpload(server->userID, slot + 1, ServerTown::Current().CreateTime(slot), archive);
}

void CloudKitManager_Bridge::OnUploaded(int slot, const Event& event) {
    // Starts with the reason for silence and is replaced only by a reply that can be read: success
    // sets it to 0, AlreadyDone to its own text, and other codes leave it.
    int problem = HttpHelper::Instance()->WhyNobody();
    ReadReply(event, [slot, &problem](int code, const Json&) {
        if (code == Refusal::AlreadyDone) problem = Helper::kOnceADay;
        if (code != kServerSuccess) return;
        problem = 0;
        const auto& sent = HttpHelper::s_archiveMapCache;
        const auto text = sent.find(slot + 1);
        Helper::SetIntData(SlotKey::LastUpload, slot, Helper::TimeHelper::Instance()->Now());
        // What was sent becomes the known copy, so LoadArchive can use it without another
        // download. The cache counts from 1 like the server, s_archiveMap from "id0".
        s_archiveMap[Key(slot)].data = text == sent.end() ? std::string() : text->second;
        constexpr int uploaded = 2039;
        ServerView::Current().ShowArchiveTip(Helper::TextFromCode(uploaded));
        ServerView::Current().UpdateArchiveItem();
    });
    // Runs whatever the outcome, or the waiting sign from SaveArchive would stay.
    ShowWaiting(false, 0, nullptr);
    if (problem) ServerView::Current().ShowTip(Helper::TextFromCode(problem));
}

std::string CloudKitManager_Bridge::GetArchive(int slot) {
    const auto copy = s_archiveMap.find(Key(slot));
    return copy == s_archiveMap.end() ? std::string() : copy->second.data;
}

bool CloudKitManager_Bridge::LoadArchive(int slot) {
    const std::string archive = GetArchive(slot);
    // Unpack stands last because it alone changes the open slot; the cheaper refusals come before
    // it.
    if (!isCloudEnabled() || archive.empty() || !Unpack(archive)) return false;
    // Noted only after a successful load, so a failed one costs no pause: the time is now plus
    // 259200 seconds, three days.
    Helper::SetIntData(SlotKey::NextDownload, slot, Helper::TimeHelper::Instance()->Now() + kDownloadPause);
    ShowMessge(3);
    ServerView::Current().UpdateArchiveItem();
    return true;
}

// All of the answer counts or nothing.
void CloudKitManager_Bridge::OnDownloaded(const Event& event) {
    s_isAsked = false;
    std::map<std::string, ArchiveInfo> copies;
    const bool read = ReadSuccess(event, [&copies](const Json& data) {
        for (int slot = 0; slot < kSlots; ++slot) {
            const std::string number = std::to_string(slot + 1);
            const Json time = data["ArchiveCreateTime" + number], text = data["ArchiveData" + number];
            // A slot without a copy, or with creation time 0, is passed over and doesn't spoil the
            // others.
            if (time.IsNull() || text.IsNull() || time.Long() == 0) continue;
            ArchiveInfo& copy = copies[Key(slot)] = {Key(slot), "", "", text.Text()};
            ZLibHelper::zlibUncompress(copy.data);
        }
    });
    // s_hasAnswered stays false here, so the next AskForCopies asks again.
    if (!read) return;
    s_hasAnswered = true;
    // Slots that the answer lacks keep their entry, such as one that an upload has put there since
    // InitArchive.
    for (auto& [key, copy] : copies) s_archiveMap[key] = std::move(copy);
    ServerView::Current().UpdateArchiveItem();
}

void CloudKitManager_Bridge::ShowMessge(int kind) {
    const int messages[] = {0, 0, 2039, 2040, 2041, Helper::kOnceADay};
    // The first two entries only fill up the array so that a kind is its own index; kinds outside
    // 2 to 5 show nothing.
    if (kind >= 2 && kind <= 5) ServerView::Current().ShowTip(Helper::TextFromCode(messages[kind]));
}

void CloudKitManager_Bridge::ShowWaiting(bool show, int tag, const char* text) {
    if (show)
        ServerView::Current().ShowArchiveWaiting(tag, text);
    else
        ServerView::Current().CloseArchiveWaiting();
}
