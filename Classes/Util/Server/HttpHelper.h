// The game's talk with its server. A request is a form that is sent to an operation; its answer arrives as the event
// that the request's tag names, with the answer's text when there is one that begins with "{", and with nothing
// otherwise.
//
// An address with a key, "http://MACHINE:8080/app#KEY", is an invitation: whoever doesn't know the KEY isn't heard
// there, and all that is said is sealed. It tells the server who we are, and nobody else what we say. An address
// without a KEY is told nothing.
//
//   HttpHelper::Instance()->doPost("/api/orders", Http::Form({{"userID", userID}}), Answers::Orders, true, false);
#pragma once
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "Events.h"
#include "PlayerKey.h"

class Json;

class HttpHelper {
public:
    static HttpHelper* Instance();
    HttpHelper();
    ~HttpHelper();

    static std::string gameServer, timeServer;  // the latter tells only the time
    // The game has started the server by itself: nobody else can reach it, and it goes when this device is wiped.
    static inline bool isServerHere = false;

    // Requests run side by side: `immediate` changes nothing. `showWaiting` covers the screen until the answer.
    void doPost(const std::string& path, const std::string& body, const std::string& tag, bool immediate,
                bool showWaiting);
    // Asks for the time, all that the time server tells.
    void doPostEx(const std::string& path, const std::string& body, const std::string& tag, bool immediate);

    // Who we are: our key, wherever the server stands. Nothing is sent without a device id. A server that doesn't
    // answer is asked again after a while.
    void registerUser(const std::string& uuid);
    std::string uuid;
    int channelId;
    int userID = -1;                              // by which friends find us; -1: the server hasn't told yet
    int WhyNobody() const { return mWhyNobody; }  // what to tell the player when there was no answer
    static constexpr int kNotYet = 4146;          // the same while one may still come
    // The server wherever it stands, and its place whoever stands there. They tell nobody where it is, or its KEY.
    static std::string ServerMark(), PlaceMark();

    // Paid orders. The server tells which are unclaimed; one at a time is the current order, which is asked for and
    // delivered. What was delivered stays known in the store, so that no late or repeated answer brings it again.
    void queryUserPay();
    int ExecuteQueryMap(bool take);  // the product of the first unclaimed order, or -1; `take` makes it the current one
    bool UpdateQueryMap(const std::string& orderId, int rewardIndex);  // delivered; or, with an empty id, failed
    bool IsValidOrder() const { return !curOrderId.empty() && curPayType != -1 && curRewardIndex != -1; }
    void ClearCurOrder();
    void googleCheck(const std::string& payInfo);
    int curPayType = -1;
    std::string curOrderId;
    int curRewardIndex = -1;
    std::map<std::string, int> queryMap;  // order id to product; negative when it was delivered

    int RedeemCode(int userId, const char* code);  // -1: not sent

    // Saved games: all towns under a code and a password for another device, or the copy of a slot (1 to 3). Without a
    // password the code is only asked for. Whoever isn't known yet is taken with the towns that he fetches, always.
    void archiveCode(int userId, const std::string& password, const std::string& towns = {});
    void archiveTransfer(int userId, const std::string& userCode, const std::string& password);
    // The towns that were fetched live here now. The server is told until it answers, also after the next start.
    void archiveTaken(const std::string& userCode);
    void archiveDownload(int userId, const std::string& userCode);
    void archiveUpload(int userId, int archiveIndex, std::int64_t createTime, const std::string& archiveText);
    static std::map<int, std::string> s_archiveMapCache;  // what was last sent for each copy

    void GetLoginState();
    void SetLoginState(int value);

    // Fish coins: at once here, or through the balance that the server keeps. "zh1", "zh10" and "NoMsg" name no product
    // to deliver afterwards. The second form answers with the event `eventName`, which carries -1 when it failed.
    void UpdateFishCoin(int amount, bool add, const std::string& key);
    void UpdateFishCoin(int balance, int amount, bool add, const std::string& eventName);

    // Friends by their user ids, and the heroes who visit their towns. The list tells the server the name of ours.
    void GetFriendList(const std::string& townName, bool showWaiting = true);
    void SearchFriend(int friendId);
    void AddFriend(int friendId);
    void DeleteFriend(int friendId);
    void SendVisit(const std::string& visit, int friendId, const std::string& hero, bool showWaiting = true);
    void EndVisit(const std::string& visit, bool welcome);  // or he goes back

private:
    void BecomeKnownAs(const Json& answer);
    void OnRegistered(const Event& event);
    void OnOrders(const Event& event);
    void OnRedeemed(const Event& event);
    void OnLoginState(const Event& event);
    void OnLoginStateSet(const Event& event);
    void OnPurchaseChecked(const Event& event);
    void OnOrderTaken(const Event& event);
    void OnRewarded(const Event& event);
    void OnTaken(const Event& event);
    void OnFriends(const Event& event);
    void OnVisitSent(const Event& event);
    void Deliver(const std::string& key);
    void TellTaken();
    // `answered` runs just before the event. Several requests of a kind may be on their way: there they say which one
    // it was.
    void Ask(const std::string& path, const std::string& body, const std::string& tag, std::function<void()> answered,
             bool showWaiting = false);
    // For what the server has by now: only the last question's answer arrives. A former one may be on its way for
    // longer, and tells what was before.
    void AskAnew(const std::string& path, const std::string& body, EventName tag, bool showWaiting);
    using Done = std::function<void(const std::string& answer)>;  // empty when there is none
    void Tell(const std::string& server, const std::string& path, const std::string& form, Done done,
              bool isAgain = false);
    void Greet(const std::string& server, Done done);
    static bool IsTurnedAway(const Event& answer);
    // Where the code is kept whose towns have moved here.
    static std::string TakenKey() { return "taken " + ServerMark(); }

    // Whoever asks a server for the time also hears the key of its present start, and what its clock says. Each
    // question says when it was asked, so that it counts no longer than we wait for its answer.
    struct Greeting {
        std::string key;
        std::int64_t clock = 0;  // in milliseconds
        double heard = 0;        // in seconds on ours
    };
    std::map<std::string, Greeting> mGreetings;  // by address
    std::map<std::string, int> mAskedAnew;       // how often, by path
    KeyPair mKeys;
    int mWhyNobody = kNotYet;
    std::string mCode;   // that was redeemed
    std::string mVisit;  // that was sent
    std::vector<Events::Handle> mListeners;
};
