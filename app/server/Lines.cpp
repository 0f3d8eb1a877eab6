#include "Lines.h"

#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>
#include <future>

namespace {

using std::chrono::steady_clock;

constexpr std::size_t kMost = 400;
constexpr std::size_t kLongest = 2 << 20;      // of a request; its form is held to less
constexpr std::chrono::seconds kPatience{30};  // the game itself waits no longer for an answer

class Line : public httplib::Stream {
public:
    explicit Line(socket_t caller) : mCaller(caller) {}
    bool is_readable() const override { return Waits(POLLIN); }
    bool is_writable() const override { return Waits(POLLOUT); }
    ssize_t read(char* data, std::size_t size) override {
        const ssize_t got = mHeard < kLongest && is_readable() ? recv(mCaller, data, size, MSG_DONTWAIT) : -1;
        mHeard += std::max<ssize_t>(got, 0);
        return got;
    }
    ssize_t write(const char* data, std::size_t size) override {
        return is_writable() ? send(mCaller, data, size, MSG_DONTWAIT | MSG_NOSIGNAL) : -1;
    }
    void get_remote_ip_and_port(std::string&, int&) const override {}
    void get_local_ip_and_port(std::string&, int&) const override {}
    socket_t socket() const override { return mCaller; }

private:
    bool Waits(short event) const {
        const auto left = std::chrono::duration_cast<std::chrono::milliseconds>(mEnd - steady_clock::now());
        pollfd caller{.fd = mCaller, .events = event, .revents = 0};
        return left.count() > 0 && poll(&caller, 1, static_cast<int>(left.count())) > 0;
    }

    socket_t mCaller;
    std::size_t mHeard = 0;
    steady_clock::time_point mEnd = steady_clock::now() + kPatience;
};

}  // namespace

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
        mOpen.push_back(caller);
        if (mEnding) shutdown(caller, SHUT_RDWR);
        if (mOpen.size() > kMost) {
            shutdown(mOpen.front(), SHUT_RDWR);
            mOpen.pop_front();
        }
    }
    Line line(caller);
    bool closed = false;
    const bool served = process_request(line, true, closed, nullptr);
    const std::scoped_lock lock(mMutex);
    mOpen.remove(caller);
    close(caller);
    return served;
}

void Lines::HangUp() {
    const std::scoped_lock lock(mMutex);
    mEnding = true;
    for (const socket_t caller : mOpen) shutdown(caller, SHUT_RDWR);
}
