// Callers who take their time, and those who wait behind them.
#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <httplib.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <list>
#include <memory>
#include <thread>

#include "Format.h"
#include "Lines.h"

using namespace std::chrono_literals;

// Every test gets a Lines of its own that hands its requests to Work below. Work runs on other
// threads than the test, so the two share their state only through the atomics.
struct LinesTest : testing::Test {
    static constexpr std::size_t longest = 16 << 20;

    // The answer to somebody who behaves as he should.
    std::string Ask(const std::string& path, const std::string& form = {}) const {
        // A new client for each call means a new connection, and three seconds bound the wait. A
        // missing answer and any status but 200 both come back as "", so a test that expects ""
        // accepts either.
        httplib::Client caller("127.0.0.1", lines->Port());
        caller.set_read_timeout(3);
        const auto answer = caller.Post(path, form, "text/plain");
        return answer && answer->status == 200 ? answer->body : "";
    }

    Lines::Answer Work(const Lines::Request& request) {
        if (request.path == "/long") return {.text = std::string(longest, ' ')};
        if (request.path == "/broken") throw std::runtime_error("broken");
        if (request.path == "/slow" && request.caller != "127.0.0.1") ++atWork, rests.wait(false);
        return {.text = request.path == "/form" ? request.form : request.caller, .toGuest = request.path == "/guest"};
    }
    std::atomic<int> atWork = 0;
    std::atomic<bool> rests = false;
    // Declared last, so it is built after atWork and rests and destroyed before them; Work uses
    // both through the captured this. Port 0 lets the system pick a free one, which Port() then
    // tells.
    std::unique_ptr<Lines> lines =
        std::make_unique<Lines>("127.0.0.1", 0, [this](const auto& request) { return Work(request); });
};

// Somebody who says one thing after the other, and reads when he likes.
struct SlowCaller {
    explicit SlowCaller(const Lines& lines, const std::string& from = "127.0.0.1") {
        sockaddr_in address{.sin_family = AF_INET};
        inet_pton(AF_INET, from.c_str(), &address.sin_addr);
        EXPECT_EQ(bind(line, reinterpret_cast<sockaddr*>(&address), sizeof address), 0);
        address.sin_port = htons(static_cast<std::uint16_t>(lines.Port()));
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        EXPECT_EQ(connect(line, reinterpret_cast<sockaddr*>(&address), sizeof address), 0);
    }
    // The destructor closes the descriptor, so a copy would close it twice. Crowds are therefore
    // kept in a std::list, which builds each caller in place and never moves it.
    SlowCaller(const SlowCaller&) = delete;
    ~SlowCaller() { close(line); }
    // Without MSG_NOSIGNAL, writing to a line that the server has closed would end the test
    // program with SIGPIPE; so it is just false.
    bool Say(std::string_view text) const { return send(line, text.data(), text.size(), MSG_NOSIGNAL) > 0; }
    // A line that was hung up on counts as readable too, so true means an answer or its end. With
    // 0 it only looks and does not wait.
    bool Hears(int milliseconds = 3000) const {
        pollfd answer{.fd = line, .events = POLLIN, .revents = 0};
        return poll(&answer, 1, milliseconds) == 1;
    }
    // Collects until the server closes, an error comes or three seconds pass in silence, then
    // drops the head. Where nothing came, find gives npos, adding 4 wraps round to 3, and the
    // smaller size 0 keeps substr within the text.
    std::string Read() const {
        std::string all, part(1 << 20, ' ');
        while (Hears()) {
            const ssize_t got = recv(line, part.data(), part.size(), 0);
            if (got <= 0) break;
            all.append(part, 0, got);
        }
        return all.substr(std::min(all.size(), all.find("\r\n\r\n") + 4));
    }
    const int line = socket(AF_INET, SOCK_STREAM, 0);
};

// Promises two bytes and brings one, so the request stays open until somebody says another "x".
constexpr char begun[] = "POST / HTTP/1.1\r\nContent-Length: 2\r\n\r\nx";

TEST_F(LinesTest, SlowCallersHoldUpNobodyElse) {
    for (const char* crowdIs : {"/stranger", "/guest"}) {
        const SlowCaller one(*lines, "127.0.0.2");
        one.Say(Format("POST %s HTTP/1.1\r\nContent-Length: 0\r\n\r\n", crowdIs));
        // Waiting for this answer makes sure that the address is known as a stranger's or a
        // guest's before its crowd arrives.
        one.Read();
        const SlowCaller first(*lines);
        first.Say(begun);
        std::list<SlowCaller> crowd;
        for (int i = 0; i < 420; ++i) crowd.emplace_back(*lines, "127.0.0.2").Say(begun);
        EXPECT_EQ(Ask("/"), "127.0.0.1") << crowdIs;
        first.Say("x");
        EXPECT_EQ(first.Read(), "127.0.0.1") << "he holds only one";
        EXPECT_TRUE(crowd.front().Hears()) << "that he is hung up on";
        EXPECT_FALSE(crowd.back().Hears(0));
    }
}

TEST_F(LinesTest, WhoDoesNotReadHisAnswersMakesRoomForOthers) {
    constexpr char asksForMuch[] = "POST /long HTTP/1.1\r\nContent-Length: 0\r\n\r\n";
    const SlowCaller first(*lines);
    std::list<SlowCaller> crowd;
    first.Say(asksForMuch);
    EXPECT_TRUE(first.Hears());
    for (int i = 0; i < 5; ++i) {
        crowd.emplace_back(*lines, "127.0.0.2").Say(asksForMuch);
        // Waiting for the start of each answer fixes the order in which they began. So it is the
        // oldest of the crowd whose answer is cut short, and not the first caller, who is older
        // still but has only one.
        EXPECT_TRUE(crowd.back().Hears());
    }
    EXPECT_LT(crowd.front().Read().size(), longest);
    EXPECT_EQ(crowd.back().Read().size(), longest);
    EXPECT_EQ(first.Read().size(), longest);
}

TEST_F(LinesTest, WorkForThoseWhoHangUpHoldsUpNobodyElse) {
    constexpr int all = 150;
    for (const auto& [households, asked] : {std::pair{1, "/slow"}, {all, "/"}}) {
        for (int i = 0; i < all; ++i)
            SlowCaller(*lines, "127.0.1." + std::to_string(1 + i % households))
                .Say("POST /slow HTTP/1.1\r\nContent-Length: 0\r\n\r\n");
        EXPECT_EQ(Ask(asked), "127.0.0.1") << households;
    }
    // Of the 300 slow requests fewer than ten may have been begun.
    EXPECT_LT(atWork, 10);
    // Those still waiting in Work are let go only 50 ms later, when the reset below has normally
    // begun.
    const std::jthread ending([this] {
        std::this_thread::sleep_for(50ms);
        rests = true;
        rests.notify_all();
    });
    lines.reset();
}

TEST_F(LinesTest, AGuestKeepsHisLineHoweverManyStrangersCome) {
    Ask("/guest");
    const SlowCaller guest(*lines);
    guest.Say("POST / HTTP/1.1\r\nContent-Length: 1\r\n\r\n");
    std::list<SlowCaller> strangers;
    for (int i = 0; i < 420; ++i)
        strangers.emplace_back(*lines, Format("127.0.%d.%d", 1 + i / 200, 1 + i % 200)).Say("P");
    while (!strangers.front().Hears(0)) std::this_thread::yield();  // they make room for each other
    guest.Say("x");
    EXPECT_EQ(guest.Read(), "127.0.0.1");
}

TEST_F(LinesTest, WorkThatFailsEndsOnlyItsOwnLine) {
    for (int i = 0; i < 10; ++i) EXPECT_EQ(Ask("/broken"), "");
    EXPECT_EQ(Ask("/"), "127.0.0.1");
}

TEST_F(LinesTest, KnowWhomAWebServerBeforeThemSpeaksFor) {
    // The last entry of the last such header counts, whatever its case. Ports and the ::ffff:
    // prefix are dropped, and of an IPv6 address the first 56 bits stay: 2001:db8:1:23ff becomes
    // 2001:db8:1:2300.
    const std::pair<const char*, const char*> cases[] = {
        {"", "127.0.0.1"},
        {"X-Forwarded-For: 192.0.2.1\r\n", "192.0.2.1"},
        {"X-Forwarded-For: 192.0.2.1, 192.0.2.2\r\n", "192.0.2.2"},
        {"X-Forwarded-For: 192.0.2.1\r\nHost: x\r\nx-forwarded-for: 192.0.2.2\r\n", "192.0.2.2"},
        {"X-Forwarded-For: ::ffff:192.0.2.1\r\n", "192.0.2.1"},
        {"X-Forwarded-For: 192.0.2.1, 192.0.2.2:51234\r\n", "192.0.2.2"},
        {"X-Forwarded-For: [2001:db8:1:23ff::1]:51234\r\n", "2001:db8:1:2300::"},
        {"X-Forwarded-For: 2001:db8:1:23ff:4:5:6:7\r\n", "2001:db8:1:2300::"},
    };
    for (const auto& [headers, caller] : cases) {
        const SlowCaller neighbour(*lines);
        neighbour.Say(std::string("POST / HTTP/1.1\r\n") + headers + "Content-Length: 0\r\n\r\n");
        EXPECT_EQ(neighbour.Read(), caller) << headers;
    }
}

TEST_F(LinesTest, TakeALongFormButNoEndlessOne) {
    const std::string form(1 << 20, 'x');
    EXPECT_TRUE(Ask("/form", form) == form);
    // 1,048,576 bytes are taken, and one more is refused.
    EXPECT_EQ(Ask("/form", form + 'x'), "");

    const std::string more(64 << 10, 'x');
    // Four places without a declared length: a header's name, its value, a chunk's extension and
    // the trailer after the last chunk. 200 pieces of 64 KiB would be 12.5 MiB; the server has to
    // hang up before that.
    for (const char* start :
         {"x", "x: ", "Transfer-Encoding: chunked\r\n\r\n1;", "Transfer-Encoding: chunked\r\n\r\n0\r\nx: "}) {
        const SlowCaller endless(*lines);
        endless.Say(std::string("POST / HTTP/1.1\r\n") + start);
        int said = 0;
        while (said < 200 && endless.Say(more)) ++said;
        EXPECT_LT(said, 200) << start;
    }
}

TEST_F(LinesTest, ShareTheirPortWithNobody) {
    EXPECT_THROW(Lines("127.0.0.1", lines->Port(), {}), std::runtime_error);
}

TEST_F(LinesTest, EndWhileSomebodyIsSending) {
    const SlowCaller caller(*lines);
    caller.Say("POST / HTTP/1.1\r\nContent-Length: 99\r\n\r\n");
    std::atomic<int> said = 0;
    constexpr int all = 60;
    // Sixty bytes at 50 ms each take three seconds and never complete the 99 promised. If
    // lines.reset() waited for this caller to stop, said would reach 60.
    const std::jthread sending([&] {
        while (said < all && caller.Say("x")) std::this_thread::sleep_for(50ms), ++said;
    });
    lines.reset();
    EXPECT_LT(said, all);
}
