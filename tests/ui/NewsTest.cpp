// Reads the game's sources: what is sent must be heard somewhere, and what is heard must be sent.
#include "News.h"

#include <filesystem>
#include <fstream>
#include <regex>
#include <set>

namespace {

std::string Text(const std::filesystem::path& file) {
    std::ifstream in(file);
    return {std::istreambuf_iterator<char>(in), {}};
}

std::string Sources() {
    std::string texts;
    for (const auto& entry : std::filesystem::recursive_directory_iterator("Classes"))
        if (entry.is_regular_file() && entry.path().filename() != "News.h") texts += Text(entry.path());
    return std::regex_replace(texts, std::regex("//[^\n]*"), "");
}

// As the first argument of Hear or Listen, or in a table of handlers.
bool IsHeard(std::string_view before, std::string_view after) {
    const size_t hear = before.rfind("Hear("), listen = before.rfind("Listen("), none = before.npos;
    const size_t call = hear == none ? listen : listen == none ? hear : std::max(hear, listen);
    return (call != none && before.find_first_of(",;", call) == none) ||
           (before.ends_with('{') && after.starts_with(", &"));
}

}  // namespace

TEST(NewsTest, WhateverIsSentIsHeardAndTheOtherWayRound) {
    std::set<std::string> heard, sent, listed;
    const std::string sources = Sources(), list = Text("Classes/Util/News.h");
    for (const std::string space : {"News::", "Answers::"})
        for (size_t at = sources.find(space); at != sources.npos; at = sources.find(space, at + 1)) {
            const size_t end =
                sources.find_first_not_of("abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ", at + space.size());
            const std::string_view all = sources;
            (IsHeard(all.substr(0, at), all.substr(end)) ? heard : sent)
                .insert(sources.substr(at + space.size(), end - at - space.size()));
        }
    const std::regex entry(R"(EventName (\w+)\{)");
    for (std::sregex_iterator at(list.begin(), list.end(), entry), last; at != last; ++at) listed.insert((*at)[1]);
    EXPECT_EQ(heard, listed);
    EXPECT_EQ(sent, listed);
}

// A misspelt name doesn't compile; a misspelt word would be a value that nobody reads.
TEST(NewsTest, ValuesOfASlotAreCalledByTheirNames) {
    std::smatch word;
    const std::string sources = Sources();
    EXPECT_FALSE(std::regex_search(sources, word, std::regex(R"((UserData|ENCRY)::\w+\("\w*)"))) << word.str();
}
