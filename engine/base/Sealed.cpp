// A question is its sender's public key, a number and what is sealed; an answer the same without the key. Both keys go
// into the seal: with another sender it doesn't open.
#include "Sealed.h"

#include <sodium.h>

#include <stdexcept>

namespace {

// The same form serves for writing and reading, so a text with padding, or with "+" or "/" in it,
// isn't read as a key.
constexpr int kAsText = sodium_base64_VARIANT_URLSAFE_NO_PADDING;
// With sizes of 32, 24 and 16 bytes, a question is 72 bytes longer than its text and an answer 40.
constexpr std::size_t kKey = crypto_kx_PUBLICKEYBYTES, kNumber = crypto_aead_xchacha20poly1305_ietf_NPUBBYTES,
                      kMark = crypto_aead_xchacha20poly1305_ietf_ABYTES;
// kKey is also taken as the size of secret keys, in KeyIn and KeyPair.
static_assert(kKey == crypto_kx_SECRETKEYBYTES);
// The session keys go into the cipher as they are, so the sizes must agree.
static_assert(crypto_kx_SESSIONKEYBYTES == crypto_aead_xchacha20poly1305_ietf_KEYBYTES);

const unsigned char* Raw(std::string_view bytes) {
    return reinterpret_cast<const unsigned char*>(bytes.data());
}

unsigned char* Raw(std::string& bytes) {
    return reinterpret_cast<unsigned char*>(bytes.data());
}

// May run as often as one likes: sodium_init answers 1 when it was done before, and only a
// negative number is a failure. Whatever takes a KeyPair needn't call it, as making the pair
// already has.
void Prepare() {
    if (sodium_init() < 0) throw std::runtime_error("this machine has no source of chance");
}

std::string TextOf(std::string_view key) {
    // The length counts a closing zero: 32 bytes need 43 characters and so 44 places.
    std::string text(sodium_base64_ENCODED_LEN(key.size(), kAsText), '\0');
    sodium_bin2base64(text.data(), text.size(), Raw(key), key.size(), kAsText);
    text.pop_back();  // the zero at its end
    return text;
}

// Empty when this is no key.
std::string KeyIn(const std::string& text) {
    std::string key(kKey, '\0');
    std::size_t size = 0;
    const char* end = nullptr;
    // The room is just one key, so a longer one fails here. A shorter one is caught by `size`, and
    // strange characters behind a whole key by `end`, since sodium only stops at them when it is
    // asked for the end.
    const bool isRead = sodium_base642bin(Raw(key), kKey, text.data(), text.size(), nullptr, &size, &end, kAsText) == 0;
    return isRead && size == kKey && end == text.data() + text.size() ? key : "";
}

// Of two who speak, each way has a key of its own.
struct Keys {
    // `answer` copies the zeros of `question` to get its size, so `question` has to be declared
    // first.
    std::string question = std::string(crypto_kx_SESSIONKEYBYTES, '\0'), answer = question;
};

// Begins with a number of its own, and opens only beside the same `context`.
std::string Seal(std::string_view text, std::string_view context, const std::string& key) {
    std::string number(kNumber, '\0'), sealed(text.size() + kMark, '\0');
    // A number of 24 random bytes practically never comes twice, so no count has to be kept for a
    // key.
    randombytes_buf(number.data(), number.size());
    crypto_aead_xchacha20poly1305_ietf_encrypt(Raw(sealed), nullptr, Raw(text), text.size(), Raw(context),
                                               context.size(), nullptr, Raw(number), Raw(key));
    return number + sealed;
}

// The key is empty in a question that had no valid receiver. The check of the size also keeps the
// subtraction of kMark below from going under 0.
std::optional<std::string> Open(std::string_view bytes, std::string_view context, const std::string& key) {
    if (key.empty() || bytes.size() < kNumber + kMark) return std::nullopt;
    const std::string_view sealed = bytes.substr(kNumber);
    std::string text(sealed.size() - kMark, '\0');
    if (crypto_aead_xchacha20poly1305_ietf_decrypt(Raw(text), nullptr, nullptr, Raw(sealed), sealed.size(),
                                                   Raw(context), context.size(), Raw(bytes), Raw(key)) != 0)
        return std::nullopt;
    return text;
}

}  // namespace

KeyPair::KeyPair() {
    Prepare();
    std::string open(kKey, '\0'), secret(kKey, '\0');
    crypto_kx_keypair(Raw(open), Raw(secret));
    mPublic = TextOf(open);
    mSecret = TextOf(secret);
}

std::optional<KeyPair> KeyPair::From(const std::string& secret) {
    Prepare();
    const std::string key = KeyIn(secret);
    if (key.empty()) return std::nullopt;
    std::string open(kKey, '\0');
    crypto_scalarmult_base(Raw(open), Raw(key));
    // The constructor makes a random pair, of which both halves are then replaced.
    KeyPair pair;
    pair.mPublic = TextOf(open);
    pair.mSecret = secret;
    return pair;
}

std::string Fingerprint(std::string_view text) {
    Prepare();
    std::string digest(crypto_generichash_BYTES, '\0');
    crypto_generichash(Raw(digest), digest.size(), Raw(text), text.size(), nullptr, 0);
    return TextOf(digest);
}

// The asker takes the client's part in the key exchange and Receive the server's, so what is the
// sending key here is the receiving key there. After the early return bytes, number and key stay
// empty, and Open answers nothing.
SealedQuestion::SealedQuestion(const KeyPair& own, const std::string& whom, std::string_view text)
    : mSender(own.Public()), mText(text) {
    const std::string other = KeyIn(whom), sender = KeyIn(mSender), secret = KeyIn(own.Secret());
    Keys keys;
    if (other.empty() ||
        crypto_kx_client_session_keys(Raw(keys.answer), Raw(keys.question), Raw(sender), Raw(secret), Raw(other)) != 0)
        return;
    // The context can be empty because both public keys already go into the session keys.
    mBytes = sender + ::Seal(text, {}, keys.question);
    mNumber = mBytes.substr(kKey, kNumber);
    mForAnswer = keys.answer;
}

// Two who speak have the same answer key for all their questions. It is the number as context that
// ties an answer to this one.
std::optional<std::string> SealedQuestion::Open(std::string_view answer) const {
    return ::Open(answer, mNumber, mForAnswer);
}

std::optional<SealedQuestion> SealedQuestion::Receive(const KeyPair& own, std::string_view bytes) {
    // Comes first, since the key exchange reads kKey bytes from the start without asking for the
    // size.
    if (bytes.size() < kKey + kNumber + kMark) return std::nullopt;
    const std::string self = KeyIn(own.Public()), secret = KeyIn(own.Secret());
    Keys keys;
    if (crypto_kx_server_session_keys(Raw(keys.question), Raw(keys.answer), Raw(self), Raw(secret), Raw(bytes)) != 0)
        return std::nullopt;
    // Anybody can write any key at the start. Only when the seal opens is it shown that the sender
    // has the secret to it, so the question is filled after that.
    std::optional<std::string> text = ::Open(bytes.substr(kKey), {}, keys.question);
    if (!text) return std::nullopt;
    SealedQuestion question;
    question.mSender = TextOf(bytes.substr(0, kKey));
    question.mNumber = bytes.substr(kKey, kNumber);
    question.mText = std::move(*text);
    question.mForAnswer = keys.answer;
    return question;
}

std::string SealedQuestion::Seal(std::string_view answer) const {
    return ::Seal(answer, mNumber, mForAnswer);
}
