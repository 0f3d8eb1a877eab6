#include "Lines.h"

#include <algorithm>
#include <list>
#include <set>
#include <string_view>
#include <thread>
#include <unordered_map>
#include <utility>
#include <vector>

#include <boost/asio/awaitable.hpp>
#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/network_v6.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/post.hpp>
#include <boost/asio/redirect_error.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/thread_pool.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>

#include "Form.h"
#include "Format.h"

namespace asio = boost::asio;
namespace http = boost::beast::http;
using asio::use_awaitable;
using asio::ip::tcp;

namespace {

constexpr std::size_t kMost = 64 << 20;        // that all lines hold in memory
constexpr std::size_t kLeast = kMost / 400;    // that each counts for: more than 400 are never open
constexpr std::size_t kWorkers = 8;            // half of them at most for requests that are alike
constexpr std::chrono::seconds kPatience{30};  // the game itself waits no longer for an answer

// Of the longer addresses one household has a great many, which begin alike.
std::string Household(const std::string& text) {
    boost::system::error_code problem;
    const asio::ip::address address = asio::ip::make_address(text, problem);
    if (problem || !address.is_v6()) return text;
    const asio::ip::address_v6 whole = address.to_v6();
    if (whole.is_v4_mapped()) return make_address_v4(asio::ip::v4_mapped, whole).to_string();
    return asio::ip::network_v6(whole, 56).network().to_string();
}

// A web server before this one adds its caller at the end; whatever stands before that he may have written himself.
// Some add his port, too: "192.0.2.1:51234" or "[2001:db8::1]:51234".
std::string CallerOf(const std::string& neighbour, const http::fields& headers) {
    if (!neighbour.starts_with("127.") && neighbour != "::") return neighbour;
    std::string passedOn;
    const auto [first, end] = headers.equal_range("X-Forwarded-For");
    for (auto header = first; header != end; ++header) passedOn.assign(header->value().data(), header->value().size());
    if (passedOn.empty()) return neighbour;
    const std::string last = passedOn.substr(passedOn.find_last_of(", [") + 1);
    const bool isShort = last.find(':') == last.rfind(':');
    return Household(last.substr(0, last.find(isShort ? ':' : ']')));
}

}  // namespace

class Lines::Switchboard {
public:
    Switchboard(const std::string& address, int port, std::function<Answer(const Request&)> work)
        : mWork(std::move(work)),
          mDoor(mContext, *tcp::resolver(mContext).resolve(address, std::to_string(port)).begin()) {
        co_spawn(mContext, Welcome(), asio::detached);
        mThread = std::jthread([this] { mContext.run(); });
    }
    ~Switchboard() {
        asio::post(mContext, [this] {
            mDoor.close();
            for (Line& line : mLines) line.Close();
        });
    }
    int Port() const { return mDoor.local_endpoint().port(); }

private:
    struct Line {
        Line(tcp::socket socket, const tcp::endpoint& from)
            : stream(std::move(socket)),
              turn(stream.get_executor(), kPatience),
              request{.caller = Household(from.address().to_string())} {}
        bool IsOpen() const { return stream.socket().is_open(); }
        void Close() {
            stream.close();
            turn.expires_after({});
        }

        boost::beast::tcp_stream stream;
        asio::steady_timer turn;  // until it ends, the request waits
        Request request;
        enum { Talks, Waits, IsAtWork } stage = Talks;
        std::size_t held = kLeast;
    };

    asio::awaitable<void> Welcome() {
        for (;;) {
            boost::system::error_code problem;
            tcp::endpoint address;
            tcp::socket socket = co_await mDoor.async_accept(address, asio::redirect_error(use_awaitable, problem));
            if (!mDoor.is_open()) co_return;
            if (problem) {  // such as no more files to open
                asio::steady_timer pause(mContext, std::chrono::milliseconds(100));
                co_await pause.async_wait(use_awaitable);
                continue;
            }
            const auto line = mLines.emplace(mLines.end(), std::move(socket), address);
            MakeRoom();
            co_spawn(mContext, Serve(*line), [this, line](const std::exception_ptr&) {
                mLines.erase(line);
                GiveTurns();
            });
        }
    }

    // An error, such as a caller who hangs up, ends it.
    asio::awaitable<void> Serve(Line& line) {
        line.stream.expires_after(kPatience);
        constexpr std::size_t longestPart = 64 << 10;  // of what comes beside the form, where nothing else ends it
        boost::beast::flat_buffer buffer(longestPart);
        http::request_parser<http::string_body> parser;
        parser.body_limit(Form::Longest);
        co_await http::async_read_header(line.stream, buffer, parser, use_awaitable);
        line.request.caller = CallerOf(line.request.caller, parser.get());
        Hold(line, parser.content_length().value_or(Form::Longest));
        buffer.reserve(32 << 10);  // it reads as much at once
        co_await http::async_read(line.stream, buffer, parser, use_awaitable);

        http::request<http::string_body> request = parser.release();
        const std::string target(request.target().data(), request.target().size());
        line.request.path = target.substr(0, target.find('?'));
        line.request.form = std::move(request.body());
        const bool isPost = request.method() == http::verb::post;
        const auto work = [&]() -> asio::awaitable<Answer> {
            co_return isPost ? mWork(line.request) : Answer{.status = 404};
        };
        line.stage = Line::Waits;
        GiveTurns();
        boost::system::error_code early;
        co_await line.turn.async_wait(asio::redirect_error(use_awaitable, early));
        if (line.stage == Line::Waits) co_return;  // it was closed, or took too long
        Answer answer = co_await co_spawn(mWorkers, work, use_awaitable);
        line.stage = Line::Talks;
        if (answer.toGuest) mGuests.insert(line.request.caller);
        GiveTurns();

        http::response<http::string_body> response(http::int_to_status(answer.status), 11);
        response.set(http::field::content_type, "application/json");
        response.keep_alive(false);
        response.content_length(answer.text.size() + answer.cut);
        if (answer.cut) answer.text.resize(answer.text.size() / 2);
        response.body() = std::move(answer.text);
        Hold(line, line.request.form.size() + response.body().size());
        co_await http::async_write(line.stream, response, use_awaitable);
    }

    // Of those that are alike, in who asks or in what he asks for, only a few are worked on at a time: neither a crowd
    // nor what takes long keeps the others waiting.
    void GiveTurns() {
        std::vector<const Request*> atWork;
        for (const Line& line : mLines)
            if (line.stage == Line::IsAtWork) atWork.push_back(&line.request);
        for (Line& line : mLines) {
            if (atWork.size() == kWorkers) return;
            if (line.stage != Line::Waits) continue;
            std::size_t alike = 0;
            for (const Request* other : atWork)
                alike += (other->caller == line.request.caller) + (other->path == line.request.path);
            if (alike >= kWorkers / 2) continue;
            line.stage = Line::IsAtWork;
            line.turn.expires_after({});
            atWork.push_back(&line.request);
        }
    }

    void Hold(Line& line, std::size_t size) {
        line.held = kLeast + size;
        MakeRoom();
    }

    // Whoever holds most loses his oldest line, as often as it takes. What a guest holds counts for a twentieth: so
    // strangers go first, until he holds more than any game needs.
    void MakeRoom() {
        constexpr std::size_t guestsShare = 20;
        std::size_t all = 0;
        std::unordered_map<std::string_view, std::size_t> held;
        for (const Line& line : mLines)
            if (line.IsOpen()) all += line.held, held[line.request.caller] += line.held;
        while (all > kMost) {
            Line& oldest = *std::ranges::max_element(mLines, {}, [&](const Line& line) {
                const std::string& caller = line.request.caller;
                return std::pair(line.IsOpen(), held[caller] / kLeast / (mGuests.contains(caller) ? guestsShare : 1));
            });
            oldest.Close();
            all -= oldest.held, held[oldest.request.caller] -= oldest.held;
        }
    }

    const std::function<Answer(const Request&)> mWork;
    asio::thread_pool mWorkers{kWorkers};
    // Only the thread touches what follows.
    asio::io_context mContext;
    tcp::acceptor mDoor;
    std::list<Line> mLines;         // the oldest first
    std::set<std::string> mGuests;  // their addresses
    std::jthread mThread;           // last: it goes on until every line has ended
};

Lines::Lines(const std::string& address, int port, std::function<Answer(const Request&)> work) try
    : mSwitchboard(std::make_unique<Switchboard>(address, port, std::move(work))) {
} catch (const boost::system::system_error& problem) {
    throw std::runtime_error(
        Format("The game server can't listen at %s, port %d: %s", address, port, problem.code().message()));
}

Lines::~Lines() = default;

int Lines::Port() const {
    return mSwitchboard->Port();
}
