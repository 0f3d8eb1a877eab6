/*
 * Sends the town a packed hero record full of excessive values and checks what is left of them.
 * The record is built as JSON text, compressed in place and handed to Welcome, which returns 0 and
 * leaves the guest at the end of the hero list; OfferGear then lets him sell.
 */
#include "Visits.h"

#include "Format.h"
#include "Shopping.h"
#include "TownTest.h"
#include "ZLibHelper.h"

struct VisitsTest : TownTest {};

TEST_F(VisitsTest, AForgedHeroIsHeldToWhatTheGameAllows) {
    constexpr int sword = 111103, ore = 101, diamonds = 999, ticket = 990;
    const std::string many = "2000000000", name(500, 'x');
    std::string info = R"([5,5,")" + name + R"(",1,22,5,6,302)";
    // Goes on from the eight values above, so place counts from 0 as the list does.
    for (int place = 8; place < 35; ++place)
        info += "," + (place == 19 ? "-1" : place == 24 ? '"' + name + '"' : place == 28 ? "5" : many);
    const std::string goods = Format("[%d,%s,%d,%s,%d,%s,%d,%s]", ore, many, ticket, many, diamonds, many, sword, many);
    std::string record = R"({"1":{"info":)" + info + R"(],"hbag":)" + goods + R"(,"tbag":)" + goods + R"(,"trade":)" +
                         goods + R"(,"talent":[9001,3,9002,3,9003,3,9004,3],"sRecord":[)" + many +
                         R"(,121,121,121,121],"equhp":[)" + many + R"(],"log":[)" + many + "," + many +
                         R"(],"train_":[)" + many + "]}}";
    ASSERT_TRUE(ZLibHelper::zlibCompress(record));
    ASSERT_EQ(Visits::Welcome("visit", record), 0);

    Hero& guest = *heroes.Heroes().back();
    EXPECT_EQ(guest.GetName(false).size(), 20);
    EXPECT_EQ(guest.bag[sword], 9999);
    EXPECT_EQ(guest.Tickets(), 0) << "the bank would pay for them";
    EXPECT_EQ(guest.age, 120);
    EXPECT_EQ(guest.talents.size(), 3);
    EXPECT_EQ(guest.food, guest.GetMaxFood());
    // One entry is too large and four are valid, of which three are kept.
    EXPECT_EQ(guest.studyRecord, (std::vector{121, 121, 121}));
    EXPECT_TRUE(guest.tradeBag.empty()) << "for the town, diamonds too";
    guest.location = Location::WeaponShop;
    OfferGear(guest);
    // No more than 50 pieces go on offer, so 9999 - 50 = 9949 stay in his bag.
    EXPECT_EQ(town.shop[guest.id].size(), 50);
    EXPECT_EQ(guest.bag[sword], 9949);
}
