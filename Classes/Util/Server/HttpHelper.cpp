/*
 * Carries sealed questions to a server and hands each answer on as an event. Ask and AskAnew both
 * go through Tell, which needs a greeting from that server: its present key and its clock. When
 * there is none, Tell has Greet fetch one and then sends the question. Failures end as an empty
 * answer, while mWhyNobody keeps the reason to show the player.
 */
#include "HttpHelper.h"

#include "Clock.h"
#include "Http.h"
#include "Messages.h"
#include "News.h"
#include "SdkHelper.h"
#include "ServerReply.h"
#include "ServerView.h"
#include "Store.h"
#include "Timers.h"

std::string HttpHelper::gameServer, HttpHelper::timeServer;

HttpHelper* HttpHelper::Instance() {
    static HttpHelper helper;
    return &helper;
}

HttpHelper::HttpHelper() : channelId(SdkHelper::Instance()->GetChannelId()) {
    const std::pair<EventName, void (HttpHelper::*)(const Event&)> handlers[] = {
        {Answers::Registration, &HttpHelper::OnRegistered},
        {Answers::Orders, &HttpHelper::OnOrders},
        {Answers::GiftCode, &HttpHelper::OnRedeemed},
        {Answers::LoginCount, &HttpHelper::OnLoginState},
        {Answers::LoginCounted, &HttpHelper::OnLoginStateSet},
        {Answers::PaymentChecked, &HttpHelper::OnPurchaseChecked},
        {Answers::OrderTaken, &HttpHelper::OnOrderTaken},
        {Answers::OrderRewarded, &HttpHelper::OnRewarded},
        {Answers::TransferTaken, &HttpHelper::OnTaken},
        {Answers::Friends, &HttpHelper::OnFriends},
        {Answers::VisitSent, &HttpHelper::OnVisitSent},
    };
    // The handles are kept because each listener holds this object's pointer; the destructor has
    // to remove them.
    for (const auto& [name, handler] : handlers)
        mListeners.push_back(
            Events::Instance().Listen(name, [this, handler](const Event& event) { (this->*handler)(event); }));
}

HttpHelper::~HttpHelper() {
    Timers::Instance().UnscheduleAll(this);
    for (const Events::Handle listener : mListeners) Events::Instance().Remove(listener);
}

void HttpHelper::Ask(const std::string& path, const std::string& body, const std::string& tag,
                     std::function<void()> answered, bool showWaiting) {
    // The cover goes before anything else reacts to the answer, so a screen that opens in response
    // isn't hidden by it.
    if (showWaiting)
        answered = [uncover = ServerView::Current().ShowWaiting(), answered = std::move(answered)] {
            uncover();
            answered();
        };
    Tell(gameServer, path, body, [tag, answered = std::move(answered)](const std::string& answer) {
        // Runs before the event, so listeners already find the state that it sets.
        answered();
        Events::Instance().Send({tag.c_str()}, answer);
    });
}

void HttpHelper::AskAnew(const std::string& path, const std::string& body, EventName tag, bool showWaiting) {
    // Counts the questions of each path. If two are on their way, the answer to question 1 finds
    // the count at 2 and is dropped.
    const int question = ++mAskedAnew[path];
    const auto uncover = showWaiting ? ServerView::Current().ShowWaiting() : [] {};
    Tell(gameServer, path, body, [=, this](const std::string& answer) {
        // Outside the check below: a dropped answer must still lift its own cover.
        uncover();
        if (question == mAskedAnew[path]) Events::Instance().Send(tag, answer);
    });
}

void HttpHelper::doPost(const std::string& path, const std::string& body, const std::string& tag, bool,
                        bool showWaiting) {
    Ask(
        path, body, tag, [] {}, showWaiting);
}

void HttpHelper::doPostEx(const std::string&, const std::string&, const std::string& tag, bool) {
    // Path and body are unused, as a greeting already brings the time. It goes round Tell, so no
    // earlier greeting is needed.
    Greet(timeServer, [tag](const std::string& answer) { Events::Instance().Send({tag.c_str()}, answer); });
}

void HttpHelper::Tell(const std::string& server, const std::string& path, const std::string& body, Done done,
                      bool isAgain) {
    const std::string form = body.c_str();  // it ends at its first zero byte
    const auto met = mGreetings.find(server);
    if (met == mGreetings.end())
        return Greet(server, [=, this](const std::string&) {
            // Sent with isAgain set, so a refusal right after a fresh greeting ends the attempt
            // instead of greeting in circles.
            mGreetings.contains(server) ? Tell(server, path, form, done, true) : done({});
        });
    const auto& [key, clock, heard] = met->second;
    // The server's clock moved on by the time passed here: clock 5000, heard at 10.0 and asked at
    // 12.5 give 7500. Our own clock may be wrong without harm, as only the difference counts.
    const auto now = clock + static_cast<std::int64_t>((Clock::Now() - heard) * 1000);
    const SealedQuestion question(mKeys, key, std::to_string(now) + path + '?' + form);
    // The part from "#" on is the KEY and is cut off, so it never becomes part of the requested
    // address.
    Http::Post(server.substr(0, server.find('#')) + path, question.Bytes(), [=, this](const Http::Reply& reply) {
        const auto answer = question.Open(reply.body);
        // A refusal comes unsealed, so it is looked for only when the reply can't be opened. The
        // server may have a new key since its restart; the old greeting is dropped and the
        // question is sent once more.
        const bool hasBegunAnew = !answer && IsTurnedAway(reply.body);
        if (hasBegunAnew) mGreetings.erase(server);
        if (hasBegunAnew && !isAgain) return Tell(server, path, form, done, true);
        const bool isAnswer = answer && answer->starts_with('{');
        // "Not yet" must not outlive a finished request, even one that was answered. Other reasons
        // that Greet has found stay while answers arrive.
        if (!isAnswer || mWhyNobody == kNotYet) mWhyNobody = Helper::kNoAnswer;
        done(isAnswer ? *answer : "");
    });
}

void HttpHelper::Greet(const std::string& server, Done done) {
    constexpr int notWhole = 3950, otherKey = 3951, lookAtAddress = 4121;
    const std::size_t end = server.find('#');
    // Uses a KeyPair of its own rather than mKeys, and the KEY from the address, since the
    // server's present key is what this question is to bring.
    const SealedQuestion question(KeyPair(), server.substr(end + 1), "");
    const bool isWhole = !question.Bytes().empty();
    const std::string address = isWhole ? server.substr(0, end) + "/api/gettime" : "";  // else nobody is asked
    Http::Post(address, question.Bytes(), [=, this](const Http::Reply& reply) {
        const std::string answer = question.Open(reply.body).value_or("");
        ReadSuccess(answer, [&](const Json& data) {
            // Clock::Now() is taken as the answer arrives, because Tell counts the server's time
            // from that moment.
            mGreetings[server] = {data["key"].Text(), data["clock"].Long(), Clock::Now()};
        });
        const bool isNamed = !isServerHere && !server.empty();  // by the player
        // Only the game server's silence counts as a reason; a failing time server leaves
        // mWhyNobody alone. An address that isn't whole is named first, as nobody was asked there.
        if (answer.empty() && server == gameServer)
            mWhyNobody = !isNamed                   ? Helper::kNoAnswer
                         : !isWhole                 ? notWhole
                         : IsTurnedAway(reply.body) ? otherKey
                                                    : lookAtAddress;
        // Called without an answer too: Tell waits for it to report the failure.
        done(answer);
    });
}

bool HttpHelper::IsTurnedAway(const Event& answer) {
    // Stays false when the reply can't be read, so mere silence doesn't pass for a refusal.
    bool isTurnedAway = false;
    ReadReply(answer, [&](int code, const Json&) { isTurnedAway = code == Refusal::NotInvited; });
    return isTurnedAway;
}
