// What two say to each other so that nobody in between can read or change it. Each has a pair of keys and needs to know
// the other's public one; a question that opens tells who has asked, and its answer fits no other question.
#pragma once
#include <optional>
#include <string>
#include <string_view>

class KeyPair {
public:
    KeyPair();                                                      // a new one
    static std::optional<KeyPair> From(const std::string& secret);  // nothing when this is none

    const std::string& Public() const { return mPublic; }
    const std::string& Secret() const { return mSecret; }

private:
    std::string mPublic, mSecret;  // as texts of letters, digits, "-" and "_"
};

// The same for the same text, and tells nothing of it.
std::string Fingerprint(std::string_view text);

class SealedQuestion {
public:
    // Somebody asks `whom`, and opens his answer. There are no bytes when that is nobody's key.
    SealedQuestion(const KeyPair& own, const std::string& whom, std::string_view text);
    const std::string& Bytes() const { return mBytes; }
    std::optional<std::string> Open(std::string_view answer) const;

    // Somebody is asked, and answers. Nothing when it isn't for him.
    static std::optional<SealedQuestion> Receive(const KeyPair& own, std::string_view bytes);
    const std::string& Sender() const { return mSender; }  // his public key
    const std::string& Number() const { return mNumber; }  // no other question has it
    const std::string& Text() const { return mText; }
    std::string Seal(std::string_view answer) const;

private:
    SealedQuestion() = default;

    std::string mBytes, mSender, mNumber, mText;
    std::string mForAnswer;  // the key that only the two know
};
