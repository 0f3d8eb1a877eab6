#include "HttpHelper.h"

#include "Http.h"
#include "News.h"
#include "SdkHelper.h"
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
    for (const auto& [name, handler] : handlers)
        mListeners.push_back(
            Events::Instance().Listen(name, [this, handler](const Event& event) { (this->*handler)(event); }));
}

HttpHelper::~HttpHelper() {
    Timers::Instance().UnscheduleAll(this);
    for (const Events::Handle listener : mListeners) Events::Instance().Remove(listener);
}

static void Send(const std::string& address, const std::string& body, const std::string& tag,
                 std::function<void()> answered) {
    Http::Post(address, body, [tag, answered = std::move(answered)](const Http::Reply& reply) {
        answered();
        const bool usable = reply.ok && reply.body.starts_with('{');
        Events::Instance().Send({tag.c_str()}, usable ? Event(reply.body) : Event());
    });
}

void HttpHelper::Ask(const std::string& path, const std::string& body, const std::string& tag,
                     std::function<void()> answered, bool showWaiting) {
    if (showWaiting)
        answered = [uncover = ServerView::Current().ShowWaiting(), answered = std::move(answered)] {
            uncover();
            answered();
        };
    std::string form = body.c_str();  // it ends at its first zero byte
    const std::string secret = Store::GetText(SecretKey(uuid));
    if (!form.empty() && !secret.empty()) form += "&" + Http::Form({{"secret", secret}});
    Send(gameServer + path, form, tag, std::move(answered));
}

void HttpHelper::doPost(const std::string& path, const std::string& body, const std::string& tag, bool,
                        bool showWaiting) {
    Ask(
        path, body, tag, [] {}, showWaiting);
}

void HttpHelper::doPostEx(const std::string& path, const std::string& body, const std::string& tag, bool) {
    Send(timeServer + path, body.c_str(), tag, [] {});
}
