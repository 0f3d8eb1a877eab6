#include "Seals.h"

#include <charconv>
#include <random>

#include "Form.h"
#include "Json.h"

static std::int64_t Milliseconds() {
    const auto now = std::chrono::steady_clock::now().time_since_epoch();
    return std::chrono::duration_cast<std::chrono::milliseconds>(now).count();
}

// No two starts have tickets in common.
static std::int64_t FirstTicket() {
    std::random_device random;
    return std::uniform_int_distribution<std::int64_t>(0, std::int64_t{1} << 62)(random);
}

Seals::Seals(KeyPair own, std::chrono::milliseconds patience)
    : mOwn(std::move(own)), mPatience(patience.count()), mFirst(FirstTicket() - Milliseconds()) {}

std::int64_t Seals::Ticket() const {
    return mFirst + Milliseconds();
}

std::optional<Seals::Opened> Seals::Open(const std::string& operation, const std::string& bytes) {
    auto question = SealedQuestion::Receive(mOwn, bytes);
    if (!question) return std::nullopt;
    const std::string &text = question->Text(), start = operation + '?';
    std::int64_t ticket = 0;
    const std::size_t size = std::from_chars(text.data(), text.data() + text.size(), ticket).ptr - text.data();
    const std::scoped_lock lock(mMutex);
    const std::int64_t now = Ticket(), oldest = now - mPatience;
    mHeard.erase(mHeard.begin(), mHeard.lower_bound({oldest, {}}));
    if (ticket < oldest || ticket > now || text.compare(size, start.size(), start) != 0 ||
        !mHeard.emplace(ticket, question->Number()).second)
        return std::nullopt;
    std::string form = text.substr(size + start.size());
    return Opened{std::move(*question), std::move(form)};
}

std::string Seals::Introduction() const {
    return JsonObject()
        .Add("reCode", static_cast<int>(Refusal::NotSealed))
        .Add("data", JsonObject().Add("key", mOwn.Public()).Add("ticket", Ticket()))
        .Text();
}
