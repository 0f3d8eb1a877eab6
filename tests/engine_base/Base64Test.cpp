/*
 * Holds Base64Encode and Base64Decode to fixed texts, both ways for well-formed ones and by
 * decoding alone for irregular ones.
 */
#include "Base64.h"

#include <gtest/gtest.h>

TEST(Base64Test, WritesAndReadsEveryLength) {
    // The length is given because the bytes hold a zero, where a plain literal would end.
    const std::string bytes("\xfb\xff\0Man", 6);
    const char* texts[] = {"", "+w==", "+/8=", "+/8A", "+/8ATQ==", "+/8ATWE=", "+/8ATWFu"};
    for (std::size_t i = 0; i <= bytes.size(); ++i) {
        EXPECT_EQ(Base64Encode(bytes.substr(0, i)), texts[i]);
        EXPECT_EQ(Base64Decode(texts[i]), bytes.substr(0, i));
    }
}

TEST(Base64Test, ReadsForeignTexts) {
    // Foreign characters are skipped, padding may be missing, and reading ends at the first =. A
    // single letter left before it voids the whole text, even the "Man" in "TWFuT===".
    const std::pair<const char*, const char*> cases[] = {
        {"TW{}\n F u", "Man"}, {"TWFuTWE", "Man"},   {"TWFuTW==TWFu", "ManM"},
        {"TWFuT===", ""},      {"TWFu=TWFu", "Man"}, {"=", ""},
    };
    for (const auto& [text, bytes] : cases) EXPECT_EQ(Base64Decode(text), bytes) << text;
}
