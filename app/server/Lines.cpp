#include "Lines.h"

#include <arpa/inet.h>
#include <netdb.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <future>
#include <utility>

namespace {

using std::chrono::steady_clock;

constexpr std::size_t kMost = 400;
constexpr std::size_t kMostHeld = 64 << 20;    // for all of them together
constexpr std::size_t kLongest = 2 << 20;      // of a request; its form is held to less
constexpr std::chrono::seconds kPatience{30};  // the game itself waits no longer for an answer

}  // namespace

class Lines::Line : public httplib::Stream {
public:
    Line(Lines& lines, socket_t caller) : mLines(lines), mCaller(caller) {}
    bool is_readable() const override { return Waits(POLLIN); }
    bool is_writable() const override { return Waits(POLLOUT); }
    ssize_t read(char* data, std::size_t size) override {
        const ssize_t got = mHeard < kLongest && is_readable() ? recv(mCaller, data, size, MSG_DONTWAIT) : -1;
        mHeard += std::max<ssize_t>(got, 0);
        mLines.Hold(mCaller, mHeard);
        return got;
    }
    ssize_t write(const char* data, std::size_t size) override {
        mLines.Hold(mCaller, mSaid + size);
        const ssize_t gone = is_writable() ? send(mCaller, data, size, MSG_DONTWAIT | MSG_NOSIGNAL) : -1;
        mSaid += std::max<ssize_t>(gone, 0);
        return gone;
    }
    void get_remote_ip_and_port(std::string& address, int&) const override {
        sockaddr_storage caller{};
        socklen_t size = sizeof caller;
        char text[NI_MAXHOST] = {};
        getpeername(mCaller, reinterpret_cast<sockaddr*>(&caller), &size);
        getnameinfo(reinterpret_cast<sockaddr*>(&caller), size, text, sizeof text, nullptr, 0, NI_NUMERICHOST);
        address = text;
    }
    void get_local_ip_and_port(std::string&, int&) const override {}
    socket_t socket() const override { return mCaller; }

private:
    bool Waits(short event) const {
        const auto left = std::chrono::duration_cast<std::chrono::milliseconds>(mEnd - steady_clock::now());
        pollfd caller{.fd = mCaller, .events = event, .revents = 0};
        return left.count() > 0 && poll(&caller, 1, static_cast<int>(left.count())) > 0;
    }

    Lines& mLines;
    socket_t mCaller;
    std::size_t mHeard = 0, mSaid = 0;
    steady_clock::time_point mEnd = steady_clock::now() + kPatience;
};

class Lines::Threads : public httplib::TaskQueue {
public:
    explicit Threads(Lines& lines) : mLines(lines) {}
    void enqueue(std::function<void()> serve) override {
        std::erase_if(mBusy, [](const auto& line) {
            return line.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
        });
        try {
            mBusy.push_back(std::async(std::launch::async, serve));
        } catch (const std::system_error&) {
            serve();  // the system has no more threads to give
        }
    }
    void shutdown() override {
        mLines.HangUp();
        mBusy.clear();
    }

private:
    Lines& mLines;
    std::vector<std::future<void>> mBusy;
};

Lines::Lines() {
    new_task_queue = [this] { return new Threads(*this); };
    // The library would share a port with whoever has it, and each would get some of the callers.
    set_socket_options([](socket_t socket) {
        const int yes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
}

int Lines::Open(const std::string& address, int port) {
    const int opened = port == 0 ? bind_to_any_port(address) : bind_to_port(address, port) ? port : -1;
    if (opened > 0) ::listen(svr_sock_, SOMAXCONN);  // the library lets five wait, and makes all others come again
    return opened;
}

bool Lines::process_and_close_socket(socket_t caller) {
    {
        const std::scoped_lock lock(mMutex);
        mOpen.push_back({caller});
        if (mEnding) shutdown(caller, SHUT_RDWR);
        if (mOpen.size() > kMost) {
            shutdown(mOpen.front().line, SHUT_RDWR);
            mOpen.pop_front();
        }
    }
    Line line(*this, caller);
    bool closed = false;
    const bool served = process_request(line, true, closed, nullptr);
    const std::scoped_lock lock(mMutex);
    mOpen.remove_if([caller](const Caller& each) { return each.line == caller; });
    close(caller);
    return served;
}

void Lines::Hold(socket_t caller, std::size_t size) {
    const std::scoped_lock lock(mMutex);
    std::size_t all = 0;
    for (Caller& each : mOpen) {
        if (each.line == caller) each.held = size;
        all += each.held;
    }
    for (Caller& each : mOpen) {
        if (all <= kMostHeld) break;
        all -= each.held;
        if (std::exchange(each.held, 0) > 0) shutdown(each.line, SHUT_RDWR);
    }
}

void Lines::HangUp() {
    const std::scoped_lock lock(mMutex);
    mEnding = true;
    for (const Caller& caller : mOpen) shutdown(caller.line, SHUT_RDWR);
}

// Of the longer addresses everybody has a great many, whose first half is the same.
static std::string Shared(const std::string& address) {
    in6_addr whole;
    if (inet_pton(AF_INET6, address.c_str(), &whole) != 1) return address;
    char text[INET6_ADDRSTRLEN] = {};
    if (IN6_IS_ADDR_V4MAPPED(&whole)) return inet_ntop(AF_INET, &whole.s6_addr[12], text, sizeof text);
    std::fill(std::begin(whole.s6_addr) + 8, std::end(whole.s6_addr), 0);
    return inet_ntop(AF_INET6, &whole, text, sizeof text);
}

std::string Lines::CallerOf(const httplib::Request& request) {
    const std::string caller = Shared(request.remote_addr), passedOn = request.get_header_value("X-Forwarded-For");
    const bool isHere = caller.starts_with("127.") || caller == "::";
    return isHere && !passedOn.empty() ? Shared(passedOn.substr(passedOn.find_last_of(", ") + 1)) : caller;
}
