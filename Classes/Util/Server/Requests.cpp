// What the game asks of its server, operation by operation.
#include "Clock.h"
#include "Format.h"
#include "Http.h"
#include "HttpHelper.h"
#include "News.h"
#include "Store.h"
#include "UserData.h"
#include "ZLibHelper.h"

using Http::Form;

namespace {
// GetLoginState and SetLoginState must name the same state, or the count read would not be the one
// written.
constexpr int kLoginState = 10;
}

// Holds the unpacked text of each archive by its index, as archiveUpload last sent it.
std::map<int, std::string> HttpHelper::s_archiveMapCache;

// Takes on newUuid if there is one; an empty one registers the present uuid again, as the retries
// do. The form is built when the store calls back, so it carries the uuid of that moment.
void HttpHelper::registerUser(const std::string& newUuid) {
    if (!newUuid.empty()) uuid = newUuid;
    if (uuid.empty()) return;
    const Store::Batch keyAndUse(Store::Batch::Remember);
    mKeys = PlayerKey::Settle();
    // The disk has the key before anybody knows us by it.
    Store::OnceSafe([this] {
        doPost("/api/regist", Form({{"uuid", uuid}, {"channelId", Format("AND%d", channelId)}}), Answers::Registration,
               true, false);
    });
}

// Orders belong to a number, so before registration there is nothing to ask. OnRegistered calls
// this once the number is known.
void HttpHelper::queryUserPay() {
    if (userID == -1) return;
    doPost("/api/orders", Form({{"userID", userID}, {"archiveId", UserData::s_archiveIndex}, {"flag", 2}}),
           Answers::Orders, true, false);
}

// Returns 1 when the request was handed on, which says nothing about the code itself: OnRedeemed
// learns that. Returns -1 without a user or a code.
int HttpHelper::RedeemCode(int userId, const char* code) {
    if (userId == -1 || !code) return -1;
    // The code is copied into the callback because the caller's pointer may not last that long.
    // OnRedeemed marks mCode as granted, so it has to be the code that this request is about.
    Ask("/api/award", Form({{"userID", userId}, {"giftID", code}, {"channelId", channelId}}), Answers::GiftCode,
        [this, redeemed = std::string(code)] { mCode = redeemed; });
    return 1;
}

// An empty password only asks for a code that exists already: no towns are packed, and the answer
// goes out as KnownTransferCode. With a password the towns go along.
void HttpHelper::archiveCode(int userId, const std::string& password, const std::string& towns) {
    const bool query = password.empty();
    std::string form =
        Form({{"userID", userId}, {"password", password}, {"ArchiveData", query ? "" : ZLibHelper::ZLibStr(towns)}});
    // The server may not have heard yet that these towns have come here.
    if (const std::string code = Store::GetText(TakenKey()); !code.empty()) form += "&takenCode=" + code;
    doPost("/api/archiveCode", form, query ? Answers::KnownTransferCode : Answers::TransferCode, true, !query);
}

void HttpHelper::archiveTransfer(int userId, const std::string& userCode, const std::string& password) {
    doPost("/api/archiveTransfer", Form({{"userID", userId}, {"userCode", userCode}, {"password", password}}),
           Answers::Transfer, true, true);
}

// The code is stored before the server is told, so a game that ends in between still has it.
// OnRegistered then calls TellTaken again, and OnTaken removes the code after an answer.
void HttpHelper::archiveTaken(const std::string& userCode) {
    Store::SetText(TakenKey(), userCode);
    Store::OnceSafe([this] { TellTaken(); });
}

// Reads the code from the store each time, so the repeated calls end by themselves once OnTaken
// has removed it. The empty password and the taken flag set this apart from archiveTransfer, which
// uses the same address.
void HttpHelper::TellTaken() {
    if (const std::string code = Store::GetText(TakenKey()); !code.empty())
        doPost("/api/archiveTransfer", Form({{"userID", userID}, {"userCode", code}, {"password", ""}, {"taken", 1}}),
               Answers::TransferTaken, true, false);
}

void HttpHelper::archiveDownload(int userId, const std::string& userCode) {
    AskAnew("/api/archiveDownloadTest", Form({{"userID", userId}, {"userCode", userCode}}), Answers::Copies, false);
}

// Text that packs to nothing is neither cached nor sent, so the entry from an earlier upload
// stays.
void HttpHelper::archiveUpload(int userId, int archiveIndex, std::int64_t createTime, const std::string& archiveText) {
    const std::string packed = ZLibHelper::ZLibStr(archiveText);
    if (packed.empty()) return;
    s_archiveMapCache[archiveIndex] = archiveText;
    Ask("/api/archiveUploadTest",
        Form({{"userID", userId},
              {"arciveIndex", archiveIndex},
              {"ArchiveCreateTime", createTime},
              {"utcOffset", Clock::Local(Clock::Seconds()).tm_gmtoff},
              {"ArchiveData", packed}}),
        Format("archiveUpload%d", archiveIndex),
        [archiveIndex, archiveText] { s_archiveMapCache[archiveIndex] = archiveText; });
}

// First step of the login count: OnLoginState compares the answer, SetLoginState sends the next
// number, and OnLoginStateSet stores it once confirmed.
void HttpHelper::GetLoginState() {
    doPost("/api/state", Form({{"userID", userID}, {"stateId", kLoginState}}), Answers::LoginCount, true, false);
}

// Sends the whole count, not a step, so the same request arriving twice leaves the same number.
void HttpHelper::SetLoginState(int value) {
    doPost("/api/stateUpdate", Form({{"userID", userID}, {"stateId", kLoginState}, {"stateData", value}}),
           Answers::LoginCounted, true, false);
}

// Sends the order current at this moment; OnPurchaseChecked replaces it with the one that the
// server names.
void HttpHelper::googleCheck(const std::string& payInfo) {
    doPost("/api/googleCheck", Form({{"userID", userID}, {"orderId", curOrderId}, {"payInfo", payInfo}}),
           Answers::PaymentChecked, true, false);
}

void HttpHelper::GetFriendList(const std::string& townName, bool showWaiting) {
    AskAnew("/api/friends", Form({{"userID", userID}, {"name", townName}}), Answers::Friends, showWaiting);
}

void HttpHelper::SearchFriend(int friendId) {
    doPost("/api/friendSearch", Form({{"userID", userID}, {"friendID", friendId}}), Answers::FriendFound, true, true);
}

void HttpHelper::AddFriend(int friendId) {
    doPost("/api/friendAdd", Form({{"userID", userID}, {"friendID", friendId}}), Answers::FriendAdded, true, true);
}

void HttpHelper::DeleteFriend(int friendId) {
    doPost("/api/friendDelete", Form({{"userID", userID}, {"friendID", friendId}}), Answers::FriendDeleted, true, true);
}

// The visit is remembered in mVisit because OnVisitSent passes it to EndDispatch, whatever the
// answer says.
void HttpHelper::SendVisit(const std::string& visit, int friendId, const std::string& hero, bool showWaiting) {
    Ask(
        "/api/visitSend", Form({{"userID", userID}, {"friendID", friendId}, {"visitID", visit}, {"hero", hero}}),
        Answers::VisitSent, [this, visit] { mVisit = visit; }, showWaiting);
}

void HttpHelper::EndVisit(const std::string& visit, bool welcome) {
    doPost("/api/visitEnd", Form({{"userID", userID}, {"visitID", visit}, {"welcome", welcome ? 1 : 0}}),
           Answers::VisitEnded, true, false);
}

// Marks the server by the part of gameServer from the # on, so it stays the same when only the
// place before it changes. For place#key this takes #key and PlaceMark takes place; without a #
// both take the whole text.
std::string HttpHelper::ServerMark() {
    const std::size_t end = gameServer.find('#');
    return Fingerprint(end == gameServer.npos ? gameServer : gameServer.substr(end));
}

std::string HttpHelper::PlaceMark() {
    return Fingerprint(gameServer.substr(0, gameServer.find('#')));
}
