/*
 * Pins down how texts are scrambled, packed and escaped, how numbers go into JSON arrays and how
 * words are masked. A typical test sends a value one way, checks the form in between and expects
 * it back from the counterpart. Several helpers rewrite the string that they are given, so the
 * tests keep a copy to compare with. Bad input either leaves the argument alone or throws.
 */
#include <gtest/gtest.h>

#include "RabbitHelper.h"
#include "WordFilter.h"
#include "ZLibHelper.h"

TEST(ZLibHelperTest, ScrambledTextsComeBackAndNeverLookLikeJson) {
    // One more byte a round meets every remainder of a division by three and in the end every byte
    // value. One byte gives (1 + 2) / 3 * 4 = 4 characters, four bytes give 8.
    std::string text;
    for (int i = 0; i < 300; ++i) {
        std::string scrambled = text;
        ZLibHelper::base64Encode(scrambled);
        EXPECT_EQ(scrambled.size(), (text.size() + 2) / 3 * 4);
        EXPECT_FALSE(scrambled.starts_with('{'));
        ZLibHelper::base64Decode(scrambled);
        EXPECT_EQ(scrambled, text);
        text += static_cast<char>(i);
    }
}

TEST(ZLibHelperTest, PackedTextsComeBackUnlessTheyGrowTooMuch) {
    std::string empty;
    EXPECT_TRUE(ZLibHelper::zlibCompress(empty));
    EXPECT_EQ(empty, "789C030000000001");
    EXPECT_TRUE(ZLibHelper::zlibUncompress(empty));
    EXPECT_EQ(empty, "");

    std::string packed = ZLibHelper::ZLibStr(std::string(40, 'a'));
    EXPECT_LT(packed.size(), 40u);
    for (char& letter : packed) letter = static_cast<char>(std::tolower(letter));
    const std::string lower = packed;
    EXPECT_FALSE(ZLibHelper::zlibUncompress(packed));
    EXPECT_EQ(packed, lower);
    EXPECT_EQ(ZLibHelper::ZLibStr(std::string(1000, 'a')), "");
}

TEST(ZLibHelperTest, ReadsHexadecimalDigitByDigit) {
    // Reading stops at the first character that is no digit, and small letters are none: "Ax"
    // gives 10, not 160, and "7f" gives 7.
    const std::pair<const char*, int> cases[] = {{"AB", 0xab}, {"Ax", 10}, {"xA", 0}, {"a1", 0}, {"7f", 7}};
    for (const auto& [digits, expected] : cases) {
        unsigned char byte = 1;
        ZLibHelper::Hex2Char(digits, byte);
        EXPECT_EQ(byte, expected) << digits;
    }
}

TEST(ZLibHelperTest, EscapesAndPlainStreamsComeBack) {
    std::string text = "one\r\ntwo \"three\"";
    ZLibHelper::encode(text);
    EXPECT_EQ(text, R"(one\r\ntwo \"three\")");
    ZLibHelper::decode(text);
    EXPECT_EQ(text, "one\r\ntwo \"three\"");

    const std::string large(100'000, 'x');
    const std::string stream = ZLibHelper::compress_string(large, 9);
    EXPECT_EQ(ZLibHelper::decompress_string(stream), large);
    EXPECT_THROW(ZLibHelper::decompress_string(stream.substr(0, 20)), std::runtime_error);
}

TEST(RabbitHelperTest, WritesMapsAsPairsAndReadsWhatIsWhole) {
    JsonArray array;
    RabbitHelper::SaveMap({{5, 1}, {2, 9}}, array);
    RabbitHelper::SaveVector({-1}, array);
    EXPECT_EQ(array.Text(), "[2,9,5,1,-1]");

    std::map<int, int> map = {{4, 0}};
    // The second pair for 4 replaces the first, and the 7 is dropped because it has no partner.
    RabbitHelper::LoadMap(Json::Parse("[4,1,4,2,7]"), map);
    EXPECT_EQ(map, (std::map<int, int>{{4, 2}}));
    EXPECT_THROW(RabbitHelper::LoadMap(Json::Parse("[1,2.5]"), map), JsonError);
    EXPECT_EQ(map.size(), 1u);

    std::vector<int> list = {1};
    RabbitHelper::LoadVector(Json::Parse("[2,3]"), list);
    // Unlike the map above, the list keeps what was read before the error: the 4 stays.
    EXPECT_THROW(RabbitHelper::LoadVector(Json::Parse("[4,null]"), list), JsonError);
    EXPECT_EQ(list, (std::vector{1, 2, 3, 4}));
}

TEST(WordFilterTest, MasksWordsThatEndAtALeaf) {
    struct Case {
        std::vector<std::string> words;
        std::string text, masked;
    };
    // A word that begins a longer one is never masked, in whatever order the two came. Each hit
    // becomes two stars, however long the word is.
    const Case cases[] = {
        {{}, "abc", "abc"},
        {{"abc"}, "xabcx", "x**x"},
        {{"ab", "abc"}, "abx abc", "abx **"},
        {{"abc", "ab", "abc"}, "ab", "ab"},
        {{"ab"}, "abab", "****"},
        {{"火山"}, "大火山", "大**"},
    };
    for (const Case& each : cases) {
        WordFilter filter;
        for (const std::string& word : each.words) filter.insert(word);
        std::string text = each.text;
        filter.censor(text);
        EXPECT_EQ(text, each.masked);
    }
}
