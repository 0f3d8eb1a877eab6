/*
 * Compares formatted texts with the exact output expected, first for patterns in use, then for
 * ones whose arguments are missing, spare or of another type.
 */
#include "Format.h"

#include <gtest/gtest.h>

TEST(FormatTest, FillsWhatGamesTablesWrite) {
    // The halves 1.0625, 0.5 and 2.5 go to the even digit. In "10% off, 20% for" both percent
    // signs stay text and take no argument, so the 3 reaches %d.
    const std::pair<std::string, std::string> cases[] = {
        {Format("Lv.%d%s", 3, "Inn"), "Lv.3Inn"},
        {Format("%.2d:%.2d, %.3d", 7, -5, 1234), "07:-05, 1234"},
        {Format("x% d% s", 5, std::string("!")), "x 5!"},
        {Format("% d", -5), "-5"},
        {Format("V%.d|V%.d", 0, 2), "V|V2"},
        {Format("%'d of %'d, %'s", 999, 1234567890, "1000"), "999 of 1,234,567,890, 1,000"},
        {Format("%.3f %.2f %f", 1.0625f, 2, 0.5), "1.062 2.00 0.500000"},
        {Format("%.0f %.0f %.0f", 0.5, 1.5, 2.5), "0 2 2"},
        {Format("by%. 2f%%", 12.5), "by12.50%"},
        {Format("%0.0 f%引き下げ", 20.0), "20%引き下げ"},
        {Format("10% off, 20% for %d days, 100%", 3), "10% off, 20% for 3 days, 100%"},
        {Format("%d", std::int64_t{5000000000}), "5000000000"},
    };
    for (const auto& [text, expected] : cases) EXPECT_EQ(text, expected);
}

TEST(FormatTest, SurvivesPatternsThatDoNotFitTheirArguments) {
    // Text from an argument is not scanned for patterns again. The huge precision ends at 64
    // digits: 60 are skipped and "0001" is left.
    const std::pair<std::string, std::string> cases[] = {
        {Format("%s and %s", "one"), "one and "},
        {Format("%d", 1, 2, 3), "1"},
        {Format("%d|%.1f|%s|%d", "a", "b", 7, 2.9), "a|b|7|2"},
        {Format("%s%n%", "%s %d"), "%s %d%n%"},
        {Format("%.99999999999d", 1).substr(60), "0001"},
        {Format("%.99999999999f", 1e308).substr(0, 3), "100"},
        {Format("%s %d", 1e-300, 1e300).substr(0, 6), "1e-300"},
    };
    for (const auto& [text, expected] : cases) EXPECT_EQ(text, expected);
}
