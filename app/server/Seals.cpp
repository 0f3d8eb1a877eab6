/*
 * Hands out the server's clock and the key of this start, then opens questions sealed for that
 * key. A player first calls TellTime and puts the clock's time in front of each later question,
 * which Open checks against its window and the questions already heard.
 */
#include "Seals.h"

#include <charconv>
#include <ctime>

#include "Json.h"
#include "Protocol.h"

// A steady clock, so setting the host's time neither ends nor prolongs a question.
static std::int64_t Milliseconds() {
    const auto now = std::chrono::steady_clock::now().time_since_epoch();
    return std::chrono::duration_cast<std::chrono::milliseconds>(now).count();
}

Seals::Seals(KeyPair own, std::chrono::milliseconds patience) : mOwn(std::move(own)), mPatience(patience) {}

std::optional<std::string> Seals::TellTime(const std::string& bytes) const {
    const auto greeting = SealedQuestion::Receive(mOwn, bytes);
    if (!greeting) return std::nullopt;
    const JsonObject told = JsonObject()
                                .Add("timestamp", std::time(nullptr))
                                .Add("key", mOfThisStart.Public())
                                .Add("clock", Milliseconds());
    return greeting->Seal(JsonObject().Add("reCode", kServerSuccess).Add("data", told).Text());
}

std::optional<Seals::Opened> Seals::Open(const std::string& operation, const std::string& bytes) {
    auto question = SealedQuestion::Receive(mOfThisStart, bytes);
    if (!question) return std::nullopt;
    const std::string &text = question->Text(), start = operation + '?';
    std::int64_t asked = 0;
    const std::size_t size = std::from_chars(text.data(), text.data() + text.size(), asked).ptr - text.data();
    // Locked before the window is computed: with an older window, a question that another thread
    // has just forgotten could count again.
    const std::scoped_lock lock(mMutex);
    const std::int64_t oldest = Milliseconds() - mPatience.count();
    const std::int64_t newest = Milliseconds() + mPatience.count();  // his clock may go a little faster
    // Forgets just what the next check refuses by its time: at 100000 with 30000 of patience,
    // 69999 goes and 70000 stays.
    mHeard.erase(mHeard.begin(), mHeard.lower_bound({oldest, {}}));
    // Remembering comes last, so only a question that passes all else is stored. The '?' in
    // `start` keeps "/api/state" from matching "/api/stateUpdate?".
    if (asked < oldest || asked > newest || text.compare(size, start.size(), start) != 0 ||
        !mHeard.emplace(asked, question->Number()).second)
        return std::nullopt;
    // Copied before the question is moved, as `text` refers into it.
    std::string form = text.substr(size + start.size());
    return Opened{std::move(*question), std::move(form)};
}
