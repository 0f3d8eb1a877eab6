/*
 * Builds JSON through chained Add calls, reads it back through Parse, and checks which wrong texts
 * and accesses throw JsonError. Members keep the order in which they were added or read. A missing
 * member gives way to a fallback, but a value of the wrong type throws even when there is one.
 */
#include "Json.h"

#include <gtest/gtest.h>

TEST(JsonTest, WritesCompactTextInTheOrderOfAdding) {
    const std::string text = JsonObject()
                                 .Add("b", -7)
                                 .Add("a", "\"\\\n火")
                                 .Add("long", std::int64_t{5000000000})
                                 .Add("digest", 4294967295u)
                                 .Add("list", std::vector{3, 7})
                                 .Add("inner", JsonObject().Add("real", 0.1).Add("yes", true))
                                 .Add("empty", JsonArray().Add(std::string_view()))
                                 .Text();
    EXPECT_EQ(text, R"({"b":-7,"a":"\"\\\n火","long":5000000000,"digest":4294967295,"list":[3,7],)"
                    R"("inner":{"real":0.1,"yes":true},"empty":[""]})");
    EXPECT_EQ(Json::Parse(text)["a"].Text(), "\"\\\n火");
}

TEST(JsonTest, ReadsMembersAndElementsThatOutliveTheRest) {
    // The parsed document is a temporary that ends with this line, so the list itself must keep
    // its elements alive.
    const Json list = Json::Parse(R"({"heroes": [{"name": "Mia", "9": 1, "8": 2}, {"name": "Bo"}]})")["heroes"];
    std::string names;
    for (const Json& hero : list) names += hero["name"].Text();
    EXPECT_EQ(names, "MiaBo");
    EXPECT_EQ(list[0].Members()[1].first, "9");
    EXPECT_EQ(list[1]["9"].Int(-1), -1);
    EXPECT_EQ(list[1]["bag"].Size(), 0);
    EXPECT_TRUE(Json::Parse(R"({"a":null})").Has("a"));
    EXPECT_FALSE(list[0].Has("a"));
}

TEST(JsonTest, RaisesAnErrorForEveryWrongTextOrValue) {
    // 2147483648 is one more than an int holds, and 2.0 is refused although it has no fraction.
    const Json json = Json::Parse(R"({"real":2.0,"text":"2","null":null,"big":2147483648,"list":[1]})");
    for (const char* name : {"real", "text", "null", "big", "list", "missing"})
        EXPECT_THROW(json[name].Int(), JsonError) << name;
    EXPECT_THROW(json["real"].Int(0), JsonError);
    EXPECT_THROW(json["missing"].Text(), JsonError);
    EXPECT_THROW(json["text"].Size(), JsonError);
    EXPECT_THROW(json["text"]["a"], JsonError);
    EXPECT_THROW(json["list"][1], JsonError);
    for (const std::string& text :
         {std::string(), std::string("{\"a\":1"), std::string("{} x"), std::string("NaN"), std::string("\0", 1)})
        EXPECT_THROW(Json::Parse(text), JsonError) << text.substr(0, 9);
    // Lists may nest 50 deep: 51 brackets throw, and a million must throw too instead of using up
    // the stack.
    for (const std::string& open : {std::string(1'000'000, '['), std::string(51, '[')})
        EXPECT_THROW(Json::Parse(open + std::string(open.size(), ']')), JsonError) << open.size();
    // Depth 50 is reached and left again before the last inner list, which would be too deep if
    // closing did not count down.
    EXPECT_NO_THROW(Json::Parse("[" + std::string(49, '[') + std::string(49, ']') + ",[]]"));
}
