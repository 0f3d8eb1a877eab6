#include "Seals.h"

#include "Form.h"
#include "Json.h"
#include "Secrets.h"

Seals::Seals(KeyPair own) : mOwn(std::move(own)), mTicket(Secrets::Make()) {}

std::optional<Seals::Opened> Seals::Open(const std::string& operation, const std::string& bytes) {
    constexpr std::size_t mostNumbers = 100'000;
    auto question = SealedQuestion::Receive(mOwn, bytes);
    if (!question) return std::nullopt;
    const std::scoped_lock lock(mMutex);
    const std::string start = mTicket + operation + '?';
    if (!question->Text().starts_with(start) || !mNumbers.insert(question->Number()).second) return std::nullopt;
    if (mNumbers.size() == mostNumbers) {
        mTicket = Secrets::Make();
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
