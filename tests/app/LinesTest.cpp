// Callers who take their time, and those who wait behind them.
#include <netinet/in.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <list>

#include "ServerFixture.h"

using namespace std::chrono_literals;

struct LinesTest : ServerFixture {};

int PortOf(const GameServer& server) {
    return std::stoi(server.Address().substr(server.Address().rfind(':') + 1));
}

// Somebody who begins a request and doesn't come to its end.
struct SlowCaller {
    explicit SlowCaller(const GameServer& server) {
        sockaddr_in address{.sin_family = AF_INET};
        address.sin_port = htons(static_cast<uint16_t>(PortOf(server)));
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        EXPECT_EQ(connect(line, reinterpret_cast<sockaddr*>(&address), sizeof address), 0);
        EXPECT_TRUE(Say("POST /app/api/getVersion HTTP/1.1\r\nContent-Length: 99\r\n\r\nx"));
    }
    SlowCaller(const SlowCaller&) = delete;
    ~SlowCaller() { close(line); }
    bool Say(std::string_view text) const { return send(line, text.data(), text.size(), MSG_NOSIGNAL) > 0; }
    const int line = socket(AF_INET, SOCK_STREAM, 0);
};

TEST_F(LinesTest, SlowCallersHoldUpNobody) {
    std::list<SlowCaller> callers;
    for (int i = 0; i < 420; ++i) callers.emplace_back(server);
    Http::SetTimeout(3);
    client.doPost("/api/getVersion", "", "answer", true, false);
    EXPECT_NE(Await("answer"), "");
    Http::SetTimeout(30);
    std::vector<pollfd> lines;
    for (const SlowCaller& caller : callers) lines.push_back({.fd = caller.line, .events = POLLIN, .revents = 0});
    EXPECT_GT(poll(lines.data(), lines.size(), 3000), 0) << "the first are hung up on";
}

TEST_F(LinesTest, WhoDoesNotReadHisAnswerMakesRoomForOthers) {
    constexpr std::size_t size = 16 << 20;
    std::list<SlowCaller> callers;
    for (int i = 0; i < 6; ++i) {
        server.Disturb("/api/getVersion", {.wrong = true, .text = std::string(size, ' ')});
        EXPECT_TRUE(callers.emplace_back(server).Say(std::string(98, 'x')));
        pollfd answer{.fd = callers.back().line, .events = POLLIN, .revents = 0};
        EXPECT_EQ(poll(&answer, 1, 3000), 1);
    }
    const auto read = [](const SlowCaller& caller) {
        std::size_t all = 0;
        std::string part(1 << 20, ' ');
        while (all < size) {
            const ssize_t got = recv(caller.line, part.data(), part.size(), 0);
            if (got <= 0) break;
            all += got;
        }
        return all;
    };
    EXPECT_LT(read(callers.front()), size);
    EXPECT_GE(read(callers.back()), size);
}

TEST(Lines, ShareTheirPortWithNobody) {
    const GameServer server;
    EXPECT_THROW(GameServer("", "127.0.0.1", PortOf(server)), std::runtime_error);
}

TEST(Lines, EndWhileSomebodyIsSending) {
    auto server = std::make_unique<GameServer>();
    const SlowCaller caller(*server);
    std::atomic<int> said = 0;
    constexpr int all = 60;
    const std::jthread sending([&] {
        while (said < all && caller.Say("x")) std::this_thread::sleep_for(50ms), ++said;
    });
    server.reset();
    EXPECT_LT(said, all);
}
