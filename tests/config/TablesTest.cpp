#include <gtest/gtest.h>

#include "constvalueConfig.h"

TEST(Tables, FindConstants) {
    const auto& constants = constvalueConfigMgr::Instance();
    EXPECT_EQ(constants.size(), 207u);
    EXPECT_FLOAT_EQ(constants["Material.Quality3CostE"].value, 2.2f);
    EXPECT_EQ(constants["Hotel.RestTime"].value, 0);
    EXPECT_EQ(constants.Find("Hotel.RestTime"), nullptr);
}
