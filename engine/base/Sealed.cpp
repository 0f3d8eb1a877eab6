// The keys' public half, a number and a box, as libsodium makes them.
#include "Sealed.h"

#include <sodium.h>

#include <stdexcept>

namespace {

constexpr int kAsText = sodium_base64_VARIANT_URLSAFE_NO_PADDING;
constexpr std::size_t kKey = crypto_box_PUBLICKEYBYTES, kNumber = crypto_box_NONCEBYTES, kMark = crypto_box_MACBYTES;
static_assert(kKey == crypto_box_SECRETKEYBYTES);

const unsigned char* Raw(std::string_view bytes) {
    return reinterpret_cast<const unsigned char*>(bytes.data());
}

unsigned char* Raw(std::string& bytes) {
    return reinterpret_cast<unsigned char*>(bytes.data());
}

void Prepare() {
    if (sodium_init() < 0) throw std::runtime_error("this machine has no source of chance");
}

std::string TextOf(std::string_view key) {
    std::string text(sodium_base64_ENCODED_LEN(kKey, kAsText), '\0');
    sodium_bin2base64(text.data(), text.size(), Raw(key), key.size(), kAsText);
    text.pop_back();  // the zero at its end
    return text;
}

// Empty when this is no key.
std::string KeyIn(const std::string& text) {
    std::string key(kKey, '\0');
    std::size_t size = 0;
    const char* end = nullptr;
    const bool isRead = sodium_base642bin(Raw(key), kKey, text.data(), text.size(), nullptr, &size, &end, kAsText) == 0;
    return isRead && size == kKey && end == text.data() + text.size() ? key : "";
}

// Empty when one of the keys is none.
std::string Shared(const KeyPair& own, std::string_view other) {
    std::string shared(crypto_box_BEFORENMBYTES, '\0');
    const std::string secret = KeyIn(own.Secret());
    const bool isMade = other.size() == kKey && crypto_box_beforenm(Raw(shared), Raw(other), Raw(secret)) == 0;
    return isMade ? shared : "";
}

std::string Box(std::string_view text, const std::string& number, const std::string& shared) {
    std::string box(text.size() + kMark, '\0');
    crypto_box_easy_afternm(Raw(box), Raw(text), text.size(), Raw(number), Raw(shared));
    return box;
}

std::optional<std::string> Unbox(std::string_view box, const std::string& number, const std::string& shared) {
    if (shared.empty() || box.size() < kMark) return std::nullopt;
    std::string text(box.size() - kMark, '\0');
    if (crypto_box_open_easy_afternm(Raw(text), Raw(box), box.size(), Raw(number), Raw(shared)) != 0)
        return std::nullopt;
    return text;
}

std::string NumberOfAnswer(std::string number) {
    sodium_increment(Raw(number), number.size());
    return number;
}

}  // namespace

KeyPair::KeyPair() {
    Prepare();
    std::string open(kKey, '\0'), secret(kKey, '\0');
    crypto_box_keypair(Raw(open), Raw(secret));
    mPublic = TextOf(open);
    mSecret = TextOf(secret);
}

std::optional<KeyPair> KeyPair::From(const std::string& secret) {
    const std::string key = KeyIn(secret);
    if (key.empty()) return std::nullopt;
    std::string open(kKey, '\0');
    crypto_scalarmult_base(Raw(open), Raw(key));
    KeyPair pair;
    pair.mPublic = TextOf(open);
    pair.mSecret = secret;
    return pair;
}

SealedQuestion::SealedQuestion(const KeyPair& own, const std::string& whom, std::string_view text)
    : mSender(own.Public()), mNumber(kNumber, '\0'), mText(text), mShared(Shared(own, KeyIn(whom))) {
    randombytes_buf(mNumber.data(), mNumber.size());
    if (!mShared.empty()) mBytes = KeyIn(mSender) + mNumber + Box(text, mNumber, mShared);
}

std::optional<std::string> SealedQuestion::Open(std::string_view answer) const {
    return Unbox(answer, NumberOfAnswer(mNumber), mShared);
}

std::optional<SealedQuestion> SealedQuestion::Receive(const KeyPair& own, std::string_view bytes) {
    if (bytes.size() < kKey + kNumber + kMark) return std::nullopt;
    SealedQuestion question;
    question.mNumber = bytes.substr(kKey, kNumber);
    question.mShared = Shared(own, bytes.substr(0, kKey));
    std::optional<std::string> text = Unbox(bytes.substr(kKey + kNumber), question.mNumber, question.mShared);
    if (!text) return std::nullopt;
    question.mSender = TextOf(bytes.substr(0, kKey));
    question.mText = std::move(*text);
    return question;
}

std::string SealedQuestion::Seal(std::string_view answer) const {
    return Box(answer, NumberOfAnswer(mNumber), mShared);
}
