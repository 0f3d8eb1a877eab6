/*
 * Checks how text is broken into lines, drawn and measured, without a screen. A helper reduces a
 * layout to the texts of its lines, which are compared with tables of expected breaks. The
 * language is a setting shared by all text, so tests that change it put it back to 0 when they are
 * done.
 */
#include <gtest/gtest.h>

#include <set>

#include "Font.h"
#include "Label.h"
#include "Translation.h"

namespace {
std::vector<std::string> Lines(std::string_view text, TextStyle style) {
    std::vector<std::string> lines;
    // The loop holds a member of the temporary layout, which keeps the layout alive until the loop
    // ends.
    for (const TextLayout::Line& line : LayOut(text, style).lines) lines.emplace_back(line.text);
    return lines;
}
}  // namespace

TEST(TextTest, WrapsByTheCustomsOfEachScript) {
    // At a size of 20 a Chinese character is 20 wide.
    const struct {
        const char* text;
        float width;
        std::vector<std::string> lines;
    } cases[] = {
        {"镇长您好欢迎光临", 60, {"镇长您", "好欢迎", "光临"}},
        {"镇长您好，欢迎", 80, {"镇长您", "好，欢迎"}},                   // no comma at the beginning of a line
        {"並べましょう", 80, {"並べま", "しょう"}},                       // nor a small kana
        {"ブランドン・ウェッブ", 180, {"ブランドン・", "ウェッブ"}},      // katakana words stay whole
        {"留守のうち、8時間0分が", 140, {"留守のうち、", "8時間0分が"}},  // as do numbers with what they count
        {"青いネックレスです", 100, {"青いネック", "レスです"}},          // unless it takes another line
        {"最基本的布匹原料。", 160, {"最基本的布匹", "原料。"}},          // no character is left alone
        {"镇长20，欢迎[您]", 64, {"镇长", "20，欢", "迎[您]"}},
        {"has something to do", 120, {"has", "something", "to do"}},
        {"a\nb  c\n\nd", 200, {"a", "b  c", "", "d"}},
        {"one two three", 0, {"one two three"}},
        {"        eight blanks", 200, {"        eight blanks"}},
        {"小镇 town 的人", 95, {"小镇 town", "的人"}},
        {"Viviana·Valladares", 130, {"Viviana·", "Valladares"}},  // a name may end a line at its dot
        {"薇薇安娜·瓦拉", 85, {"薇薇安", "娜·瓦拉"}},
    };
    for (const auto& test : cases)
        EXPECT_EQ(Lines(test.text, {.dimensions = {test.width, 0}}), test.lines) << test.text;
}

TEST(TextTest, CentredLinesEndAtAPauseOrAreOfAboutTheSameLength) {
    const auto centred = [](const char* text, float width) {
        return Lines(text, {.dimensions = {width, 0}, .alignX = AlignX::Center});
    };
    using Texts = std::vector<std::string>;
    // Ten characters need 200 and the line has 180. Filling it would leave a short rest, so the
    // text is halved into five and five.
    EXPECT_EQ(centred("他这里什么都没穿戴。", 180), (Texts{"他这里什么", "都没穿戴。"}));
    EXPECT_EQ(centred("7天钻石卡，是否购买？", 200), (Texts{"7天钻石卡，", "是否购买？"}));
    EXPECT_EQ(centred("Constantinople a b", 150), (Texts{"Constantinople", "a b"}));  // no word breaks for it
}

TEST(TextTest, BreaksAWordThatNoLineHasRoomFor) {
    const TextLayout layout = LayOut("an Extraordinarilylongword", {.dimensions = {90, 0}});
    // Checked before the loop, as a text that was not broken at all should fail here.
    ASSERT_GE(layout.lines.size(), 3u);
    for (const TextLayout::Line& line : layout.lines) EXPECT_LE(line.width, 90);
}

TEST(TextTest, AWrappedLineHasRoomForItsEnd) {
    Helper::SetLg(4);
    const std::string text = "무엇을 보내며 누가 그것을 정하는지";
    const TextLayout alone = LayOut(text, {}), wrapped = LayOut(text, {.dimensions = {900, 0}});
    // Put back before the first check, because a failing ASSERT leaves the test at once and the
    // language would stay changed for others.
    Helper::SetLg(0);
    ASSERT_EQ(wrapped.lines.size(), 1u);
    EXPECT_EQ(wrapped.lines[0].width, alone.lines[0].width);
}

TEST(TextTest, EachLanguageHasItsOwnFormsOfTheSameCharacters) {
    // Equal pictures fall together in a set, so it reaches four just when every language has drawn
    // its own.
    std::set<std::vector<uint32_t>> forms;
    for (const int language : {0, 1, 3, 4}) {
        Helper::SetLg(language);
        const Image image = NewImage(160, 50);
        Font::Named("").Write(*image, "骨羽，", 40, {5, 40}, Color::White);
        // Copies the whole picture in one go, which relies on its 50 rows of 160 pixels lying one
        // after the other.
        forms.emplace(PixelRow(*image, 0), PixelRow(*image, 0) + 160 * 50);
    }
    EXPECT_EQ(forms.size(), 4u);
    Helper::SetLg(2);
    // At a size of 40 a dot as wide as a full character would take 40; here it may take less than
    // 20 more than a blank does.
    EXPECT_LT(Font::Named("").Width("Liam·Smith", 40), Font::Named("").Width("Liam Smith", 40) + 20);
    Helper::SetLg(0);
}

TEST(TextTest, KnowsItsSizeAtOnceAndOffScreen) {
    const auto label = Label::Create("镇长您好", "", 20);
    EXPECT_NEAR(label->ContentSize().width, 80, 1);
    label->SetFont(label->FontName(), 40);
    EXPECT_NEAR(label->ContentSize().width, 160, 1);
    label->SetText("");
    EXPECT_EQ(label->ContentSize().width, 0);

    std::string log = "line";
    for (int i = 1; i < 100; ++i) log += "\nline";
    label->SetText(log);
    label->SetLineHeight(35);
    // 100 lines of 35 each.
    EXPECT_EQ(label->ContentSize().height, 3500);
    label->SetDimensions({300, 0});
    EXPECT_EQ(label->ContentSize(), (Size{300, 3500}));
    // A height of 0 was worked out from the lines; one that is given holds even if the text needs
    // more.
    label->SetDimensions({300, 200});
    EXPECT_EQ(label->ContentSize(), (Size{300, 200}));
}
