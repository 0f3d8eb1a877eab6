#include "Http.h"

#include <curl/curl.h>

#include <map>
#include <memory>
#include <mutex>
#include <thread>
#include <utility>
#include <vector>

namespace Http {
namespace {

struct Request {
    std::string address, form;
    long timeout;
    std::size_t longest;
    Done done;
    Reply reply;
};
using Requests = std::vector<std::unique_ptr<Request>>;

// Whatever it doesn't take ends the exchange.
std::size_t Receive(char* data, std::size_t, std::size_t size, void* taker) {
    auto* const request = static_cast<Request*>(taker);
    std::string& body = request->reply.body;
    if (body.size() + size > request->longest) return 0;
    body.append(data, size);
    return size;
}

class Client {
public:
    Client() : mThread([this](const std::stop_token& stop) { Work(stop); }) {}
    ~Client() {
        mThread.request_stop();
        curl_multi_wakeup(mMulti.get());
    }

    void Send(std::unique_ptr<Request> request) {
        const std::scoped_lock lock(mMutex);
        mWaiting.push_back(std::move(request));
        curl_multi_wakeup(mMulti.get());
    }

    Requests TakeFinished() {
        const std::scoped_lock lock(mMutex);
        return std::exchange(mFinished, {});
    }

private:
    using Transfer = std::unique_ptr<CURL, decltype(&curl_easy_cleanup)>;

    void Work(const std::stop_token& stop) {
        std::map<CURL*, std::pair<Transfer, std::unique_ptr<Request>>> running;
        while (!stop.stop_requested()) {
            for (auto& request : TakeWaiting()) {
                Transfer transfer = Start(*request);
                CURL* const handle = transfer.get();
                running.emplace(handle, std::pair{std::move(transfer), std::move(request)});
            }
            int count = 0;
            curl_multi_perform(mMulti.get(), &count);
            while (const CURLMsg* message = curl_multi_info_read(mMulti.get(), &count)) {
                const auto ended = running.find(message->easy_handle);
                auto& [transfer, request] = ended->second;
                request->reply.ok = message->data.result == CURLE_OK;
                if (!request->reply.ok) request->reply.body.clear();
                curl_multi_remove_handle(mMulti.get(), transfer.get());
                const std::scoped_lock lock(mMutex);
                mFinished.push_back(std::move(request));
                running.erase(ended);
            }
            curl_multi_poll(mMulti.get(), nullptr, 0, 1000, nullptr);
        }
        for (const auto& [handle, transfer] : running) curl_multi_remove_handle(mMulti.get(), handle);
    }

    Requests TakeWaiting() {
        const std::scoped_lock lock(mMutex);
        return std::exchange(mWaiting, {});
    }

    Transfer Start(Request& request) {
        Transfer transfer(curl_easy_init(), curl_easy_cleanup);
        CURL* const handle = transfer.get();
        curl_easy_setopt(handle, CURLOPT_URL, request.address.c_str());
        curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "http,https");
        // No proxy stands between this machine and itself, whatever the environment says.
        for (const char* here : {"http://127.0.0.1:", "http://localhost:"})
            if (request.address.starts_with(here)) curl_easy_setopt(handle, CURLOPT_PROXY, "");
        curl_easy_setopt(handle, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.form.size()));
        curl_easy_setopt(handle, CURLOPT_POSTFIELDS, request.form.c_str());
        curl_easy_setopt(handle, CURLOPT_TIMEOUT_MS, request.timeout);
        curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(handle, CURLOPT_QUICK_EXIT, 1L);  // leaving the game waits for no name server
        curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, Receive);
        curl_easy_setopt(handle, CURLOPT_WRITEDATA, &request);
        curl_multi_add_handle(mMulti.get(), handle);
        return transfer;
    }

    const CURLcode mReady = curl_global_init(CURL_GLOBAL_DEFAULT);
    const std::unique_ptr<CURLM, decltype(&curl_multi_cleanup)> mMulti{curl_multi_init(), curl_multi_cleanup};
    std::mutex mMutex;
    Requests mWaiting, mFinished;
    std::jthread mThread;  // last: it ends before what it uses
};

std::unique_ptr<Client> client;
long timeout = 30000;
std::size_t longestReply = 4 << 20;

}  // namespace

void Post(const std::string& address, std::string form, Done done) {
    if (!client) client = std::make_unique<Client>();
    client->Send(std::make_unique<Request>(Request{address, std::move(form), timeout, longestReply, std::move(done)}));
}

void Deliver() {
    if (!client) return;
    for (const auto& request : client->TakeFinished()) request->done(request->reply);
}

std::string Form(std::initializer_list<std::pair<std::string_view, FormatArgument>> fields) {
    std::string form;
    for (const auto& [name, value] : fields) {
        if (!form.empty()) form += '&';
        form += name;
        form += '=';
        const std::string text = value.Text();
        const std::unique_ptr<char, decltype(&curl_free)> escaped(
            curl_easy_escape(nullptr, text.c_str(), static_cast<int>(text.size())), curl_free);
        form += escaped.get();
    }
    return form;
}

void SetTimeout(double seconds) {
    timeout = static_cast<long>(seconds * 1000);
}

void SetLongestReply(std::size_t bytes) {
    longestReply = bytes;
}

}  // namespace Http
