#include "Seals.h"

#include <random>

#include "Form.h"
#include "Json.h"

static std::int64_t NewTicket() {
    std::random_device random;
    return std::uniform_int_distribution<std::int64_t>()(random);
}

Seals::Seals(KeyPair own) : mOwn(std::move(own)), mTicket(NewTicket()) {}

std::optional<Seals::Opened> Seals::Open(const std::string& operation, const std::string& bytes) {
    constexpr std::size_t mostNumbers = 100'000;
    auto question = SealedQuestion::Receive(mOwn, bytes);
    if (!question) return std::nullopt;
    const std::scoped_lock lock(mMutex);
    const std::string start = std::to_string(mTicket) + operation + '?';
    if (!question->Text().starts_with(start) || !mNumbers.insert(question->Number()).second) return std::nullopt;
    if (mNumbers.size() == mostNumbers) {
        mTicket = NewTicket();
        mNumbers.clear();
    }
    std::string form = question->Text().substr(start.size());
    return Opened{std::move(*question), std::move(form)};
}

std::string Seals::Introduction() {
    const std::scoped_lock lock(mMutex);
    return JsonObject()
        .Add("reCode", static_cast<int>(Refusal::NotSealed))
        .Add("data", JsonObject().Add("key", mOwn.Public()).Add("ticket", mTicket))
        .Text();
}
