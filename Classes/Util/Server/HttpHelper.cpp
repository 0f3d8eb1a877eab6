#include "HttpHelper.h"

#include "Format.h"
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

HttpHelper::HttpHelper() : channelId(SdkHelper::Instance()->GetChannelId()), mWhyNobody(Helper::kNoAnswer) {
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
    for (const auto& [name, handler] : handlers)
        mListeners.push_back(
            Events::Instance().Listen(name, [this, handler](const Event& event) { (this->*handler)(event); }));
}

HttpHelper::~HttpHelper() {
    Timers::Instance().UnscheduleAll(this);
    for (const Events::Handle listener : mListeners) Events::Instance().Remove(listener);
}

static std::string TextOf(const Http::Reply& reply) {
    return reply.body.starts_with('{') ? reply.body : "";
}

void HttpHelper::Ask(const std::string& path, const std::string& body, const std::string& tag,
                     std::function<void()> answered, bool showWaiting) {
    if (showWaiting)
        answered = [uncover = ServerView::Current().ShowWaiting(), answered = std::move(answered)] {
            uncover();
            answered();
        };
    const std::string form = body.c_str();  // it ends at its first zero byte
    const Done done = [tag, answered = std::move(answered)](const std::string& answer) {
        answered();
        Events::Instance().Send({tag.c_str()}, answer.empty() ? Event() : Event(answer));
    };
    const bool isMet = !mServer.key.empty() || userID != -1;
    if (isMet || form.empty()) return Tell(path, form, done);
    Meet([=, this](const std::string&) { mServer.key.empty() ? done({}) : Tell(path, form, done); });
}

void HttpHelper::doPost(const std::string& path, const std::string& body, const std::string& tag, bool,
                        bool showWaiting) {
    Ask(
        path, body, tag, [] {}, showWaiting);
}

void HttpHelper::doPostEx(const std::string& path, const std::string& body, const std::string& tag, bool) {
    Http::Post(timeServer + path, body.c_str(), [tag](const Http::Reply& reply) {
        const std::string answer = TextOf(reply);
        Events::Instance().Send({tag.c_str()}, answer.empty() ? Event() : Event(answer));
    });
}

// Who stands there?
void HttpHelper::Meet(Done done) {
    Http::Post(gameServer + "/api/regist", Http::Form({{"uuid", uuid}, {"channelId", Format("AND%d", channelId)}}),
               [this, done = std::move(done)](const Http::Reply& reply) {
                   LearnKey(reply.body);
                   done(TextOf(reply));
               });
}

// Whether the server has told its key and the ticket that it wants to see with each question.
bool HttpHelper::LearnKey(const std::string& answer) {
    bool isLearned = false;
    ReadReply(Event(answer), [&](int code, const Json& data) {
        constexpr int notSealed = 513;
        if (code != notSealed) return;
        const Server server{gameServer, data["key"].Text(), data["ticket"].Long()};
        isLearned = !server.key.empty() && (namedKey.empty() || namedKey == server.key);
        if (isLearned) mServer = server;
    });
    return isLearned;
}

void HttpHelper::Tell(const std::string& path, const std::string& form, Done done, bool isAgain) {
    if (mServer.key.empty())
        return Http::Post(gameServer + path, form,
                          [done = std::move(done)](const Http::Reply& reply) { done(TextOf(reply)); });
    const SealedQuestion question(*mKeys, mServer.key, std::to_string(mServer.ticket) + path + '?' + form);
    Http::Post(gameServer + path, question.Bytes(), [=, this, asked = mServer](const Http::Reply& reply) {
        if (const auto answer = question.Open(reply.body)) return done(answer->starts_with('{') ? *answer : "");
        const std::string known = mServer.key;
        if (!LearnKey(reply.body)) return done({});
        if (mServer.key == asked.key && mServer.ticket != asked.ticket && !isAgain) return Tell(path, form, done, true);
        // What was meant for another server isn't for this one.
        if (mServer.key != asked.key && known == asked.key) {
            userID = -1;
            serverID = 0;
            registerUser({});
        }
        done({});
    });
}
