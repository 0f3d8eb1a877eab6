// What the server's answers change: who we are, which orders are paid, what a code brings, how many fish coins there
// are.
#include <algorithm>
#include <cstdlib>

#include "Http.h"
#include "HttpHelper.h"
#include "Log.h"
#include "Maths.h"
#include "Messages.h"
#include "News.h"
#include "ServerReply.h"
#include "ServerTown.h"
#include "ServerView.h"
#include "Store.h"
#include "Timers.h"
#include "awardinfo_cmConfig.h"

namespace {

// The stateId under which the server keeps the fish coins, as kLoginState is the one for the
// logins.
constexpr int kFishState = 5;
// Caps the balance that a server answer can bring into the town.
constexpr int kMostFish = 9999;
constexpr float kPatience = 15;  // seconds until a server that didn't answer is asked again

using Orders = std::map<std::string, int>;

// Maps an order's id to its product: above zero it is still to be delivered, below zero it has
// been. Text that fails to parse gives an empty map, and a bad member ends the reading with those
// before it kept.
Orders KeptOrders() {
    Orders orders;
    try {
        if (const std::string text = Store::GetText("orders"); !text.empty())
            for (const auto& [id, product] : Json::Parse(text).Members()) orders[id] = product.Int();
    } catch (const JsonError&) {
        LogNote("The orders can't be read.");
    }
    return orders;
}

void Keep(const Orders& orders) {
    JsonObject kept;
    for (const auto& [id, product] : orders) kept.Add(id, product);
    Store::SetText("orders", kept.Text());
}

void ShowTip(int message) {
    ServerView::Current().ShowTip(Helper::TextFromCode(message));
}

}  // namespace

// Our number goes along with our towns, to another device or from there.
void HttpHelper::BecomeKnownAs(const Json& answer) {
    userID = answer["userID"].Int(userID);
    ServerView::Current().UpdateUserID();
}

// The number is taken over first, because TellTaken and queryUserPay send it. While userID is
// still -1 at the end, be it for silence, a refusal or an unreadable answer, the registration is
// tried again after kPatience.
void HttpHelper::OnRegistered(const Event& event) {
    constexpr int noNewPlayers = 3830;
    ReadReply(event, [&](int code, const Json& data) {
        // Kept for OnRewarded, which shows it when a claim gets no readable answer.
        if (code != kServerSuccess) mWhyNobody = code == Refusal::LimitReached ? noNewPlayers : Helper::kNoAnswer;
        if (code != kServerSuccess) return;
        BecomeKnownAs(data);
        Store::SetInt("muid", userID);
        TellTaken();
        if (ServerTown::Current().IsOpen()) queryUserPay();
        // Adds nothing, and Deliver ignores the key NoMsg, so neither a product nor a tip comes of
        // it.
        UpdateFishCoin(0, true, "NoMsg");  // shows the balance anew
    });
    if (userID != -1) return;
    Timers::Instance().Schedule(
        this, "register", kPatience, [this](float) { registerUser({}); }, 0);
}

// Comes without an answer too, when an order was delivered here.
void HttpHelper::OnOrders(const Event& event) {
    const bool read = ReadSuccess(event, [this](const Json& data) {
        // Neither merge nor try_emplace replaces an entry that is there: memory goes before the
        // store, and both before the server. So an order marked -3 as delivered stays so when the
        // server lists it again with 3.
        queryMap.merge(KeptOrders());
        for (const Json& order : data["itemList"])
            if (order.Has("orderID")) queryMap.try_emplace(order["orderID"].Text(), order["rewardIndex"].Int());
        Keep(queryMap);
    });
    // An empty event still refreshes the button, as UpdateQueryMap sends one after changing the
    // map itself.
    if (read || event.Text().empty()) ServerView::Current().UpdateRewardBtnState();
}

// Gives the product of the first undelivered order by id, or -1 if there is none. With take it
// also makes that order the current one, unless another is still under way; the product is
// returned in either case.
int HttpHelper::ExecuteQueryMap(bool take) {
    const auto order =
        std::ranges::find_if(queryMap, [](const auto& each) { return !each.first.empty() && each.second > 0; });
    if (order == queryMap.end()) return -1;
    const int product = order->second;
    if (take && !IsValidOrder()) {
        // The three fields are set before the event goes out, because OnOrderTaken builds its
        // request from curOrderId.
        curOrderId = order->first;
        curPayType = 1;
        curRewardIndex = product;
        Events::Instance().Send(Answers::OrderTaken, std::string_view("success"));
    }
    return product;
}

// Marks an order as delivered by turning its product negative, and tells whether it was still
// open. With A7 at 3, the call (A7, 3) stores -3 and gives true; the same call again compares -3
// with 3 and gives false, so a product isn't handed out twice. The current order is cleared in
// both cases.
bool HttpHelper::UpdateQueryMap(const std::string& orderId, int rewardIndex) {
    const auto order = queryMap.find(orderId);
    const bool known = order != queryMap.end() && order->second == rewardIndex;
    if (known) {
        order->second = -rewardIndex;
        Keep(queryMap);
    }
    // OnRewarded passes curOrderId itself as orderId, so from here on orderId may be empty.
    ClearCurOrder();
    Events::Instance().Send(Answers::Orders);
    return known;
}

void HttpHelper::ClearCurOrder() {
    curOrderId.clear();
    curPayType = curRewardIndex = -1;
}

void HttpHelper::OnPurchaseChecked(const Event& event) {
    ReadSuccess(event, [this](const Json& data) {
        if (!data.Has("orderId") || !data.Has("rewardIndex")) return;
        curOrderId = data["orderId"].Text();
        curRewardIndex = data["rewardIndex"].Int();
        curPayType = 3;
        // An id already in the map keeps its value. If it was delivered and stands negative,
        // UpdateQueryMap will later refuse it.
        queryMap.try_emplace(curOrderId, curRewardIndex);
        Events::Instance().Send(Answers::OrderTaken, std::string_view("success"));
    });
}

// Asks the server to give out the current order; the answer comes to OnRewarded, which does the
// delivery.
void HttpHelper::OnOrderTaken(const Event&) {
    doPost("/api/reward", Http::Form({{"orderId", curOrderId}, {"userID", userID}}), Answers::OrderRewarded, true,
           true);
}

// An order that the server gave out before counts, too: that answer has never arrived here.
void HttpHelper::OnRewarded(const Event& event) {
    constexpr int notPaid = 3298;
    // Stands if the answer is missing or can't be read; otherwise the code below decides anew.
    int problem = mWhyNobody;
    ReadReply(event, [&](int code, const Json&) {
        problem = code == kServerSuccess || code == Refusal::AlreadyDone ? Helper::kEnterFirst : notPaid;
        if (problem == notPaid || !ServerTown::Current().IsOpen()) return;
        // The mark on the order and the product belong together: with only one of them stored, the
        // player would lose the product or could get it twice.
        const Store::Batch orderAndProduct(Store::Batch::Remember);
        // Copied, since UpdateQueryMap sets curRewardIndex to -1 before the product is delivered.
        const int product = curRewardIndex;
        if (!UpdateQueryMap(curOrderId, product)) return;
        ServerTown::Current().BuySuccess(std::to_string(product));
        ShowTip(Helper::kThanks);
    });
    // After a delivery UpdateQueryMap has cleared the current order, so what follows is for claims
    // that failed or came while no town was open.
    if (!IsValidOrder()) return;
    UpdateQueryMap("", -1);  // it can be claimed again
    ShowTip(problem);
}

// The server answers a code again when it is sent again, as its answer may have got lost. It is granted here once.
void HttpHelper::OnRedeemed(const Event& event) {
    // Each way out before the award leaves the code unmarked, so the player can send it again, for
    // instance after entering a town.
    constexpr int received = 2046, failed = 2049;
    static constexpr std::pair<Refusal, int> refusals[] = {
        {Refusal::NoUser, 2042},          {Refusal::NoCode, 2043},          {Refusal::Expired, 2044},
        {Refusal::NoOrder, 2045},         {Refusal::AlreadyDone, received}, {Refusal::LimitReached, 2047},
        {Refusal::ForSomebodyElse, 2048},
    };
    ReadReply(event, [this](int code, const Json& data) {
        for (const auto& [refusal, message] : refusals)
            if (code == refusal) return ShowTip(message);
        // An unknown refusal ends up here without an award, just as a success whose award isn't in
        // the table does.
        const auto* award =
            code == kServerSuccess ? awardinfo_cmConfigMgr::Instance().Find(data["AwardIndexId"].Int(-1)) : nullptr;
        if (!award) return ShowTip(failed);
        if (!ServerTown::Current().IsOpen()) return;
        // The mark is named after mCode, which RedeemCode sets: the code AB12 is remembered as
        // codeAB12.
        const std::string granted = "code" + mCode;
        if (Store::GetInt(granted, 0)) return ShowTip(received);
        const Store::Batch codeAndAward(Store::Batch::Remember);
        // Opening comes before the mark, so a box that can't be opened doesn't use up the code.
        if (const int problem = ServerTown::Current().OpenBoxId(award->boxId)) return ShowTip(problem);
        Store::SetInt(granted, 1);
    });
}

void HttpHelper::OnTaken(const Event& event) {
    ReadSuccess(event, [this](const Json& data) { BecomeKnownAs(data); });
    // Any answer settles the matter, even a refusal. Only silence keeps the code in the store and
    // has TellTaken send it again.
    if (!event.Text().empty()) return void(Store::Remove(TakenKey()));
    Timers::Instance().Schedule(
        this, "taken", kPatience, [this](float) { TellTaken(); }, 0);
}

void HttpHelper::OnFriends(const Event& event) {
    ReadSuccess(event, [this](const Json& data) {
        BecomeKnownAs(data);
        ServerTown::Current().MeetFriends(data["visits"]);
    });
}

void HttpHelper::OnVisitSent(const Event& event) {
    // Stays 0 when no readable answer came; the dispatch is ended with that as well, so the visit
    // isn't left open.
    int answer = 0;
    ReadReply(event, [&answer](int code, const Json&) { answer = code; });
    const std::string outcome = ServerTown::Current().EndDispatch(mVisit, answer);
    if (!outcome.empty()) ServerView::Current().ShowTip(outcome);
}

// The server and the device count the logins together; the device keeps the number that both agreed on last.
void HttpHelper::OnLoginState(const Event& event) {
    ReadSuccess(event, [this](const Json& data) {
        if (!data.Has("s10")) return;
        const int counted = data["s10"].Int(), known = Store::GetInt("lgid", 0);
        // Two different counts that are both above zero stop the counting here. With 4 on both
        // sides 5 is sent on, and only OnLoginStateSet stores it. If either side has 0, the
        // server's number is taken.
        if (counted != known && counted != 0 && known != 0) return;
        Store::SetInt("lgid", counted);
        SetLoginState(Added(counted, 1));
    });
}

void HttpHelper::OnLoginStateSet(const Event& event) {
    ReadSuccess(event, [](const Json& data) {
        if (!data.Has("stateData")) return;
        const int counted = data["stateData"].Int();
        // Accepts just the next number, 5 after 4. The sum is made in 64 bits because the largest
        // int plus one would overflow.
        if (std::int64_t{Store::GetInt("lgid", 0)} + 1 == counted) Store::SetInt("lgid", counted);
    });
}

// These three keys stand for changes that bring no product and no tip.
void HttpHelper::Deliver(const std::string& key) {
    if (key == "zh1" || key == "zh10" || key == "NoMsg") return;
    ServerTown::Current().BuySuccess(key);
    ShowTip(Helper::kBought);
}

// Changes the coins on the device at once, without asking the server; the overload with a balance
// waits for its answer.
void HttpHelper::UpdateFishCoin(int amount, bool add, const std::string& key) {
    const Store::Batch priceAndProduct(Store::Batch::Remember);
    ServerTown::Current().AddFish(amount, add ? Flow::Gain : Flow::Spend);
    Deliver(key);
}

// Sends the wanted balance first and delivers only when the server confirms it; eventName then
// hears of the success, or gets -1. The sign of amount doesn't matter: balance 50, amount -20 and
// add false ask for 30, while amount 80 fails at once.
void HttpHelper::UpdateFishCoin(int balance, int amount, bool add, const std::string& eventName) {
    Events& events = Events::Instance();
    // Widened before abs, as the smallest int has no positive counterpart; the sums below stay in
    // range for the same reason.
    const std::int64_t change = std::abs(std::int64_t{amount});
    if (change == 0) return;
    if (!add && change > balance) return events.Send({eventName.c_str()}, -1);
    if (events.HasListeners(Answers::FishCoins)) return;  // one at a time

    const std::int64_t wanted = add ? balance + change : balance - change;
    doPost("/api/stateUpdate", Http::Form({{"userID", userID}, {"stateId", kFishState}, {"stateData", wanted}}),
           Answers::FishCoins, true, false);
    // While this listener is there, the check above turns further changes away. It is removed
    // first thing, so that whoever hears eventName can start the next one.
    events.Listen(Answers::FishCoins, [this, eventName](const Event& event) {
        Events& events = Events::Instance();
        events.RemoveAll(Answers::FishCoins);
        bool failed = event.Text().empty();
        ReadReply(event, [&](int code, const Json& data) {
            failed = code != kServerSuccess || !data.Has("stateData");
            if (failed) return;
            const Store::Batch priceAndProduct(Store::Batch::Remember);
            // The server's number replaces the balance here rather than being added to it.
            ServerTown::Current().SaveFishCoin(std::clamp(data["stateData"].Int(), 0, kMostFish));
            Deliver(eventName);
            events.Send({eventName.c_str()});
        });
        if (failed) events.Send({eventName.c_str()}, -1);
    });
}
