/*
 * Checks the helpers that write coins, times, attribute changes and item counts, by reading back
 * the text and tint that they leave on a label.
 */
#include "Fill.h"

#include <gtest/gtest.h>

#include "DataManager.h"
#include "Label.h"

TEST(Fill, WritesNumbersAsPlayersReadThem) {
    Label label;
    const auto text = [&](auto fill, int number) {
        fill(&label, number);
        return label.Text();
    };
    for (const auto& [coins, shown] : {std::pair{999, "999"},
                                       {1000, "1,000"},
                                       {1234567, "1,234,567"},
                                       {1000000000, "1,000,000,000"},
                                       {-5000, "-5000"}})
        EXPECT_EQ(text(UpdateCoin, coins), shown);
    // Hours run past 99, as 360000 / 3600 = 100, and a negative time reads as zero.
    for (const auto& [seconds, shown] : {std::pair{3661, "01:01:01"}, {-7, "00:00:00"}, {360000, "100:00:00"}})
        EXPECT_EQ(text(UpdateTime, seconds), shown);
    EXPECT_EQ(text(UpdateAttrLable, 7), "+7");
    EXPECT_EQ(text(UpdateAttrLable, -3), "-3");
    EXPECT_EQ(label.Tint(), Color::Red);

    DataManager::Instance()->bag = {{101, 3}};
    EXPECT_TRUE(UpdateItemLable(&label, 101, 3));
    // Without a label the answer still comes, and the earlier text stays.
    EXPECT_FALSE(UpdateItemLable(nullptr, 101, 4));
    EXPECT_EQ(label.Text(), "3/3");
}
