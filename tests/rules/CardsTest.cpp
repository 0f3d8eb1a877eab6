// What cards promise. Each number on the cards of buildings, research, gods, talents and skills stands there in every
// language, and is what the rule gives.
#include <cmath>
#include <functional>
#include <set>

#include "Boost.h"
#include "Craft.h"
#include "CraftList.h"
#include "Develop.h"
#include "Disassemble.h"
#include "Dispatch.h"
#include "Expeditions.h"
#include "Farm.h"
#include "Format.h"
#include "KeptGear.h"
#include "Market.h"
#include "NpcBufferHelper.h"
#include "Offers.h"
#include "Places.h"
#include "Recruits.h"
#include "Requests.h"
#include "Roster.h"
#include "Shopping.h"
#include "TownIncome.h"
#include "TownTest.h"
#include "Townsfolk.h"
#include "Voyage.h"
#include "buffConfig.h"
#include "buildingConfig.h"
#include "formulaConfig.h"
#include "helpConfig.h"
#include "itemConfig.h"
#include "npcbufferConfig.h"
#include "prayConfig.h"
#include "skillConfig.h"
#include "workshopConfig.h"

namespace {

using Numbers = std::set<float>;

// Two decimals, so that a number read from a text and the same number calculated as a float meet
// in a set, where they would otherwise differ in their last bits.
float Rounded(float number) {
    return std::round(number * 100) / 100;
}

// Collects the distinct numbers of a text. Signs and percent signs are not read, so "-5%" gives 5,
// and a number that stands there twice counts once. Since commas go first, "1,000" gives 1000, but
// a list written "3,4" would give 34: cards need a space or a word between two numbers. A text
// without digits gives an empty set.
Numbers In(std::string text) {
    Numbers numbers;
    std::erase(text, ',');  // 1,000
    for (std::size_t at = 0; (at = text.find_first_of("0123456789", at)) != text.npos;) {
        // stof reports how many characters it has used, and the search goes on behind them. So
        // "2.5" is read once as 2.5 and its 5 isn't found again.
        std::size_t length = 0;
        numbers.insert(Rounded(std::stof(text.substr(at), &length)));
        at += length;
    }
    return numbers;
}

// Both sides have to match completely: a number missing in one language fails, and so does one
// that the rule doesn't give. Order and repetition don't matter.
void ExpectOn(const TextGroup& card, const Numbers& given) {
    for (const std::string_view text : card.texts) EXPECT_EQ(In(std::string(text)), given) << text;
}

}  // namespace

struct CardsTest : TownTest {
    CardsTest() {
        // The table has a row for each level of a building, so the same building is set several
        // times, with the same result.
        for (const buildingConfig& row : buildingConfigMgr::Instance()) town.build[row.type].level = 7;
    }
    // Somebody new, rich and content, who meets the same luck as everybody before him.
    Hero& Guest(int location = Location::Street) {
        // The guest before is removed, so don't go on using a reference from an earlier call after
        // this one.
        heroes.Clear(false);
        Hero& hero = AddHero(1, 2, 40);
        hero.location = location;
        hero.coin = 1000000;
        hero.moodPoint = 150;
        // Seeded last, so that draws taken while the hero is made can't shift those of the visit.
        // What is measured before and after a change then starts from the same luck.
        Random::Seed(7);
        return hero;
    }
    // What is missing from the million coins that Guest hands out. The visit must not let the hero
    // earn anything, or the result would be too small.
    float Spent(const std::function<void(Hero&)>& visit) {
        Hero& hero = Guest();
        visit(hero);
        return static_cast<float>(1000000 - hero.coin);
    }
    // The town starts with 0 coins, so its balance afterwards is the income of this one sale.
    // Shelf and purse are filled anew in each call, since the sale before has changed both.
    float Earned(int location, int itemKey) {  // with one that stood on the shelf for 1000 coins
        town.shop = {{0, {std::make_shared<shopItemInfo>(shopItemInfo{0, itemKey, Now, 1000})}}};
        town.coin = 0;
        BuyGear(Guest(location));
        return static_cast<float>(town.coin);
    }
    // The points of one piece are few and partly luck. 20000 pieces from the same seed bring the
    // sum close enough to its average for a change of a few percent to show.
    float Learned(int itemKey) {  // by making many of them
        Random::Seed(7);
        town.studyPoints = {};
        for (int i = 0; i < 20000; ++i) createStudyPointsByEqu(itemKey, itemConfig::QualityOf(itemKey));
        return static_cast<float>(town.studyPoints[0] + town.studyPoints[1] + town.studyPoints[2]);
    }
    float Explored() {  // the coins of many trips, which lie in both of their chests
        const Hero& hero = Guest(Location::Wild);
        float coins = 0;
        for (int trip = 0; trip < 500; ++trip) {
            // Team and journey are entered anew for each trip. The moment of return is Now, so the
            // trip is already over and SettleExpedition can report on it at once.
            heroes.GetEntityFromID(hero.id)->teamId = hero.id;
            town.offlineMap[hero.id] = {-11, Now};
            const auto report = Helper::SettleExpedition();
            for (const Reward& find : report->finds)
                if (find.kind == RewardKind::Coins) coins += static_cast<float>(find.count);
        }
        return coins;
    }
    // One empty place is set up in the weapon shop and the guest's work fills it. The entry is
    // returned as a copy, so a later call that replaces the map's entry can't change a result
    // already taken.
    DataManager::workerInfo Worked() {
        town.workerInfoMap[Building::WeaponShop] = {{}};
        Guest().DoWorkEvent(Building::WeaponShop, 10);
        return town.workerInfoMap[Building::WeaponShop].front();
    }
};

TEST_F(CardsTest, BuildingsGiveWhatTheyAnnounce) {
    using Given = std::function<Numbers()>;
    // Wraps a rule that gives a single number. The rule runs when the result is called, not when
    // the table of rules is built, because the building's level is set in between.
    const auto one = [](auto rule) { return Given([rule] { return Numbers{static_cast<float>(rule())}; }); };
    // The highest level among the gear recipes that pass the given test, or 0 if none does.
    const auto highest = [](auto allowed) {
        float level = 0;
        for (const formulaConfig& recipe : formulaConfigMgr::Instance())
            if (recipe.type == formulaConfig::Gear && allowed(recipe))
                level = std::max(level, static_cast<float>(recipe.lv));
        return level;
    };
    const auto places = [&](int shop) { return one([shop] { return Helper::CraftPlaces(shop); }); };
    const auto shop = [&](int building) {
        // Two numbers for a shop's card: its places and the highest level of gear it can make.
        // Should both be equal, the set holds one number, and so does the set read from the card.
        // Everything is captured by value, since the function outlives this call.
        return Given([=] {
            return Numbers{static_cast<float>(Helper::CraftPlaces(building)), highest([=](const formulaConfig& recipe) {
                               return Helper::NpcId(recipe.id) == building && Helper::IsCraftOpen(building, recipe.id);
                           })};
        });
    };
    // A building without an entry has no number to check and is passed over below. The balloon's
    // rule gives a factor while its card names the gain: 1.2 becomes 100 * 1.2 - 100 = 20.
    const std::map<int, Given> rules{
        {Building::Church, one(Helper::MaxReviveCount)},
        {Building::TownHall, one(DataHelper::MaxPeople)},
        {Building::Guild, one([] { return Helper::MaxPublishNum(Building::Guild); })},
        {Building::Square, one([&] { return town.GetPlazaReward(); })},
        {Building::Inn, one(Helper::MaxRestCount)},
        {Building::WeaponShop, shop(Building::WeaponShop)},
        {Building::ArmourShop, shop(Building::ArmourShop)},
        {Building::JewelleryShop, shop(Building::JewelleryShop)},
        {Building::Workshop, one([] { return workshopConfigMgr::Instance()[Helper::MaxDevelopLevel()].recipeLevel; })},
        {Building::Pub, one(DataHelper::HighestRecruitLevel)},
        {Building::AlchemyShop, places(Building::AlchemyShop)},
        {Building::Laboratory,
         one([&] { return highest([](auto& recipe) { return Helper::IsRefinable(recipe.id); }); })},
        {Building::Farm, places(Building::Farm)},
        {Building::Balloon, one([] { return std::round(100 * Helper::PlentyOfFinds(false) - 100); })},
        {Building::Bank, one([&] { return town.BankTicket().issuedCount; })},
        {Building::Harbour, one([&] { return Helper::GetTradePoint(town.BuildingLevel(Building::Harbour)); })},
    };
    for (const buildingConfig& row : buildingConfigMgr::Instance()) {
        const auto rule = rules.find(row.type);
        if (rule == rules.end() || row.level > Helper::Whole("World.TownLvMax")) continue;
        // The rules read the level from the town, so it has to be set before the rule is asked.
        // Other buildings keep level 7 or the level of their last row tested.
        town.build[row.type].level = row.level;
        ExpectOn(row.desc, rule->second());
    }
}

// Checks both directions: the word has to stand on the card of each level that brings something
// new, and must be missing on the others. Moving a skill, a recipe or a research to another level
// therefore means changing two cards in five languages.
TEST_F(CardsTest, BuildingsAnnounceWhatIsNewWhereItComes) {
    const auto skills = [](const buildingConfig& hall) {
        return std::ranges::any_of(skillConfigMgr::Instance(), [&](const skillConfig& skill) {
            return skill.hallBuildingId == hall.type && skill.researchBuildingLevel == hall.level;
        });
    };
    // Hidden research doesn't count, as the player would look for it in vain.
    const auto research = [](const buildingConfig& workshop) {
        return std::ranges::any_of(npcbufferConfigMgr::Instance(), [&](const npcbufferConfig& row) {
            return !row.hide && row.needLv == workshop.level;
        });
    };
    // A level of the farm stands for ten levels of recipes: farm 3 has to announce dishes and
    // drinks of level 30. A recipe of level 35 would not be announced by this rule.
    const auto dishes = [](const buildingConfig& farm) {
        return std::ranges::any_of(formulaConfigMgr::Instance(), [&](const formulaConfig& recipe) {
            return (recipe.type == formulaConfig::Dish || recipe.type == formulaConfig::Drink) &&
                   recipe.lv == 10 * farm.level;
        });
    };
    // Only first levels count, because a higher level of a building that may already stand is no
    // new building.
    const auto buildings = [](const buildingConfig& hall) {
        return std::ranges::any_of(buildingConfigMgr::Instance(), [&](const buildingConfig& row) {
            return row.level == 1 && row.preBuild == Building::TownHall && row.preBuildLv == hall.level;
        });
    };
    const struct {
        std::vector<int> types;
        std::array<std::string_view, 5> word;  // in the languages' order
        std::function<bool(const buildingConfig&)> brings;
    } announcements[] = {
        {{Building::WarriorsHall, Building::MagesHall, Building::PriestsHall, Building::ThievesHall},
         {"技能", "技能", "skills", "スキル", "스킬"},
         skills},
        {{Building::Workshop}, {"科技", "科技", "technology", "技術", "기술"}, research},
        {{Building::Farm}, {"食谱", "食譜", "recipes", "献立", "메뉴"}, dishes},
        {{Building::TownHall}, {"新建筑", "新建築", "new buildings", "新しい建物", "새 건물"}, buildings},
    };
    // The test for the type sits in the condition of the innermost loop, so rows of other
    // buildings end it before their texts are looked at.
    for (const auto& [types, word, brings] : announcements)
        for (const buildingConfig& row : buildingConfigMgr::Instance())
            for (size_t language = 0; std::ranges::count(types, row.type) > 0 && language < word.size(); ++language)
                EXPECT_EQ(row.desc.texts[language].find(word[language]) != std::string_view::npos, brings(row))
                    << row.level << ": " << row.desc.texts[language];
}

TEST_F(CardsTest, ResearchChangesWhatItSays) {
    using namespace Research;
    // Less and More are percentages of the measured value, Added is a plain sum. With a value of
    // 10, a measure of 200 becomes 180, 220 or 210.
    enum Change { Less, More, Added };
    // The recipe of this maker that costs most. A high price keeps rounding to whole coins small
    // beside the 0.5 percent allowed below. The maker needs at least one recipe, since the result
    // is used without a check.
    const auto dearest = [](int maker) {
        const formulaConfig* found = nullptr;
        for (const formulaConfig& recipe : formulaConfigMgr::Instance())
            if (Helper::NpcId(recipe.id) == maker && (!found || recipe.coin > found->coin)) found = &recipe;
        return found->id;
    };
    const int sword = dearest(Building::WeaponShop), armour = dearest(Building::ArmourShop),
              ring = dearest(Building::JewelleryShop), potion = dearest(Building::AlchemyShop),
              dish = dearest(Building::Inn), drink = dearest(Building::Pub);
    // A thousand pointers to one and the same sword, so that the yield is large enough for a
    // percentage to show in whole pieces.
    const ShopItems swords(1000, std::make_shared<shopItemInfo>(shopItemInfo{0, sword, Now, 0, SaleFlag::OnSale, 100}));
    const auto meal = [&](int house, int food) {
        return Spent([=](Hero& hero) { hero.BuyFood(house, food, 1000, 1); });
    };
    const auto lesson = [&](int hall) { return Spent([=](Hero& hero) { hero.StartTrain(hall); }); };
    // Asks for the time of a course, while lesson asks for its price. Each takes a new guest,
    // because the one before is already in training.
    const auto training = [&](int hall) {
        Hero& hero = Guest();
        hero.StartTrain(hall);
        return hero.trainTime;
    };
    // Each measure runs twice, before and after its research, so it has to set up whatever it uses
    // up. Research finished by an earlier case stays finished; that does no harm, as the expected
    // value starts from what was measured just before.
    const struct {
        Research::Type research;
        Change change;
        std::function<double()> measure;
    } cases[] = {
        {MaterialPrice, Less, [] { return Helper::ResPrice(*DataHelper::FindMaterial(206)); }},
        {RecruitLevel, Added, [] { return DataHelper::HighestRecruitLevel(); }},
        {WeaponTime, Less, [&] { return Helper::CraftSeconds(sword); }},
        {WeaponPoints, More, [&] { return Learned(111101); }},
        {WeaponPrice, Less, [&] { return Helper::CraftCoins(sword); }},
        {ArmourTime, Less, [&] { return Helper::CraftSeconds(armour); }},
        {ArmourPoints, More, [&] { return Learned(211101); }},
        {ArmourPrice, Less, [&] { return Helper::CraftCoins(armour); }},
        {JewelleryTime, Less, [&] { return Helper::CraftSeconds(ring); }},
        {JewelleryPoints, More, [&] { return Learned(310101); }},
        {JewelleryPrice, Less, [&] { return Helper::CraftCoins(ring); }},
        {BuildingTime, Less, [&] { return heroes.SkillBuildTime(); }},
        {RecipePrice, Less, [] { return Helper::DevelopCoins(workshopConfigMgr::Instance()[7]); }},
        {SleepTime, Less, [&] { return Guest().AddFatigueEvent(0); }},
        {RoomPrice, More, [&] { return Spent([](Hero& hero) { hero.AddFatigueEvent(0); }); }},
        {RevivalTime, Less, [&] { return Guest().EnterChurch(), heroes.GetEntityFromID(1)->churchTime; }},
        {WorkTime, Less, [&] { return Worked().seconds; }},
        {WorkPay, More, [&] { return Worked().pay; }},
        {FountainTime, Less, [] { return Helper::IncomePause(Helper::Income::Fountain); }},
        {FountainYield, More, [&] { return town.GetPlazaReward(); }},
        {MealIncome, More, [&] { return meal(Building::Inn, dish); }},
        {WeaponIncome, More, [&] { return Earned(Location::WeaponShop, 111101); }},
        {ArmourIncome, More, [&] { return Earned(Location::ArmourShop, 221101); }},
        {JewelleryIncome, More, [&] { return Earned(Location::JewelleryShop, 310101); }},
        {WarriorCourseTime, Less, [&] { return training(Building::WarriorsHall); }},
        {WarriorCourseIncome, More, [&] { return lesson(Building::WarriorsHall); }},
        {MageCourseTime, Less, [&] { return training(Building::MagesHall); }},
        {MageCourseIncome, More, [&] { return lesson(Building::MagesHall); }},
        {PriestCourseTime, Less, [&] { return training(Building::PriestsHall); }},
        {PriestCourseIncome, More, [&] { return lesson(Building::PriestsHall); }},
        {ThiefCourseTime, Less, [&] { return training(Building::ThievesHall); }},
        {ThiefCourseIncome, More, [&] { return lesson(Building::ThievesHall); }},
        {DrinkIncome, More, [&] { return meal(Building::Pub, drink); }},
        {PotionPrice, Less, [&] { return Helper::CraftCoins(potion); }},
        {PotionTime, Less, [&] { return Helper::CraftSeconds(potion); }},
        {PotionIncome, More, [&] { return meal(Building::AlchemyShop, potion); }},
        {CropPrice, Less, [] { return Helper::ResPrice(*DataHelper::FindMaterial(818)); }},
        {MealPrice, Less, [&] { return Helper::CraftCoins(dish); }},
        {MealTime, Less, [&] { return Helper::CraftSeconds(dish); }},
        {Strengthening, More,
         [&] {
             Boost boost(
                 std::make_shared<shopItemInfo>(shopItemInfo{0, itemConfig::KeyOf(itemConfig::IdOf(sword), 1)}));
             boost.Toggle(std::make_shared<shopItemInfo>(shopItemInfo{0, 111101}));
             return boost.Shares()[1];
         }},
        {Disassembly, More, [&] { return Helper::EquDisassembleAlgo(swords).begin()->second; }},
        {MaterialTrade, Less, [] { return Helper::BlackMaterialPrice(*DataHelper::FindMaterial(206)); }},
        {UsedGoodsTrade, Less,
         [] {
             return Helper::TownPrice({1, 111101, Now, 10000}, Now);
         }},
        {ExplorationTime, Less, [] { return Helper::FlightTime(-11); }},
        {ExplorationFinds, More, [&] { return Explored(); }},
        {TicketIssue, More, [&] { return town.BankTicket().issuedCount; }},
        {VoyageTime, Less, [] { return Helper::GetTradeTime(7); }},
        {VoyageIncome, More,
         [&] {
             return Helper::Trade_Algo(std::array{sword, armour});
         }},
    };
    // Remembers which research had a case, so that a new visible row in the table without one
    // fails at the end.
    std::set<int> measured;
    for (const auto& [research, change, measure] : cases) {
        const npcbufferConfig& row = npcbufferConfigMgr::Instance()[research];
        measured.insert(research);
        // The value is put into the text, and then has to be its only number. A second number
        // written into the text by hand would fail here.
        for (const std::string_view text : row.intro.texts) EXPECT_EQ(In(Format(text, row.value)), Numbers{row.value});
        const double before = measure();
        town.FinishTownUpdate(research);
        // The table holds percent: 15 becomes 0.15, so More multiplies by 1.15 and Less by 0.85.
        const double share = row.value / 100;
        const double expected = change == Added  ? before + row.value
                                : change == More ? before * (1 + share)
                                                 : before * (1 - share);
        // Allows half a percent of the old value for rounding and luck: a measure of 200 may miss
        // its mark by 1.
        EXPECT_NEAR(measure(), expected, before * 0.005) << row.name.In(Language::English);
    }
    for (const npcbufferConfig& row : npcbufferConfigMgr::Instance())
        EXPECT_TRUE(row.hide || measured.contains(row.id)) << "no case for " << row.name.In(Language::English);
}

// Compares the same hero without and with a god and collects the percentages by which attributes
// rise. Four classes take part, because an attribute that is too small to measure in one may be
// large enough in another.
TEST_F(CardsTest, GodsRaiseWhatTheySay) {
    for (const prayConfig& god : prayConfigMgr::Instance()) {
        town.prayInfoMap[god.id].level = 5;
        Numbers gains;
        for (const int classId : {22, 31, 41, 52}) {
            Hero& hero = Guest();
            hero.classId = classId;
            // Has to be taken before the hero gets his god, as AttrAt reads prayId from him.
            const HeroAttr bare = hero.AttrAt(70, 5, {false, false});
            hero.prayId = god.id;
            const HeroAttr blessed = hero.AttrAt(70, 5, {false, false});
            // Small attributes are left out, since whole points distort their percentage: one
            // point more on 15 would already look like 7 percent. Equal gains of several
            // attributes and classes fall together in the set, so a god who raises them all alike
            // needs one number.
            for (int i = 0; i < Attribute::Count; ++i)
                if (bare[i] > 100 && blessed[i] != bare[i])
                    gains.insert(
                        std::round(100.0f * static_cast<float>(blessed[i] - bare[i]) / static_cast<float>(bare[i])));
        }
        for (const std::string_view text : god.effect.texts)
            EXPECT_EQ(In(Format(text, Helper::Blessing(god.id))), gains) << text;
    }
}

TEST_F(CardsTest, TalentsDoWhatTheySay) {
    using Kind = giftConfig::Kind;
    for (const giftConfig& gift : giftConfigMgr::Instance()) {
        Hero& hero = Guest();
        // Gifts below Traits are stored as a family with a level: 1234 becomes skills[1231] = 4.
        // Traits have no level and are stored under their own id.
        if (gift.talentGroup < giftConfig::Traits)
            hero.skills[gift.id / 10 * 10 + 1] = gift.id % 10;
        else
            hero.talents[gift.id] = 0;
        // Talent() gives what UpdateEffects has summed up, so without this call the new gift would
        // not count.
        hero.UpdateEffects();
        Numbers effects;
        // The card is compared with what the hero has in the end, not with the row's value. abs()
        // drops the sign, because In doesn't read one either: "5% less" and -5 both give 5.
        for (const auto& [kind, scope, value] : gift.effects)
            if (kind != Kind::None && kind != Kind::Talkativeness && kind != Kind::StartingBox &&
                kind != Kind::StartingCoins)  // the card says these in words
                effects.insert(std::abs(hero.Talent(kind)));
        ExpectOn(gift.description, effects);
    }
}

// Each gain by itself is too small for its percentage.
TEST_F(CardsTest, SmallGainsGrowByTheirPercentageInTheLongRun) {
    static constexpr int crop = 808, sword = 111101;
    // Replaces the hero's talents by this single one, so that no other can add to the percentage.
    const auto talent = [](int id) {
        return [id](Hero& hero) {
            hero.talents = {{id, 0}};
            hero.UpdateEffects();
        };
    };
    // Starting from 0 each time keeps thousands of gains from piling up in the hero. 5 percent on
    // 3 points make 3.15, which whole points can reach only on average, by giving 4 now and then.
    const auto learn = [](Hero& hero) { return hero.exp = 0, hero.AddExp(3); };
    // Work uses up coins and the crop's task and fills the bag. Everything is put back before each
    // harvest, so that the 10000th meets the same conditions as the first and the bag holds one
    // harvest alone.
    const auto harvest = [this](Hero& hero) {
        town.bag = {};
        town.coin = 10000;
        town.task[crop].remaining = 100;
        hero.fatigue = 50;
        WorkInFields(hero);
        return town.bag[crop];
    };
    // A change may touch the hero or the town. The crop's case moves the calendar on day by day to
    // a month of harvest, so the crop needs at least one such month or the loop would not end.
    const struct {
        const char* what;
        std::function<double(Hero&)> gain;
        std::function<void(Hero&)> change;
        float percent;
        int draws = 10000;
    } cases[] = {
        {"Diligent study", learn, talent(9001), 5},
        {"Slow", learn, talent(9003), -5},
        {"Prestige", [](Hero& hero) { return hero.reputation = 0, hero.AddReputation(5); }, talent(9012), 10},
        {"coins", [](Hero& hero) { return hero.coin = 0, hero.AddCoin(5); }, talent(9005), 10},
        {"Industrious", harvest, talent(9036), 50},
        {"tomatoes in autumn", harvest,
         [this](Hero&) {
             while (!DataHelper::FindMaterial(crop)->harvestMonths.Has(town.calendar.Month())) ++town.calendar.day;
         },
         static_cast<float>(DataHelper::FindMaterial(crop)->harvestBonus)},
        {"disassembling",
         [](Hero&) {
             const auto given = Helper::Disassemble({std::make_shared<shopItemInfo>(0, sword, Now, 100)});
             return given.begin()->second;
         },
         [this](Hero&) { town.FinishTownUpdate(Research::Disassembly); },
         npcbufferConfigMgr::Instance()[Research::Disassembly].value, 1000},  // it saves the town each time
    };
    town.worldLevel = 70;
    for (const auto& [what, gain, change, percent, draws] : cases) {
        Hero& hero = Guest();
        // Both averages go over the same hero and go on in the same row of random numbers; their
        // luck differs, and the many draws have to even it out.
        const auto average = [&] {
            double sum = 0;
            for (int i = 0; i < draws; ++i) sum += gain(hero);
            return sum / draws;
        };
        const double before = average();
        change(hero);
        // From 3 to 3.15 on average gives 100 * 3.15 / 3 - 100 = 5. The 2 are percentage points,
        // not a share of the expected value.
        EXPECT_NEAR(100 * average() / before - 100, percent, 2) << what;
    }
}

// Both texts have to name this interest and no other number, in each language. Whoever changes
// kTicketInterest has to change the item's description and the bank's help with it.
TEST_F(CardsTest, AGoldenKeySaysWhatItCostsTheTown) {
    ExpectOn(DataHelper::FindMaterial(kTicket)->description, {kTicketInterest});
    ExpectOn(helpConfigMgr::Instance().At(Building::Bank, 2).content, {kTicketInterest});
}

TEST_F(CardsTest, SkillsDoWhatTheySay) {
    using Skill = skillConfig;
    for (const Skill& skill : skillConfigMgr::Instance()) {
        if (skill.desc.In(Language::English).empty() || skill.classId < 2) continue;
        Numbers effects;
        bool strikes = false;
        for (const Skill::Effect& effect : skill.effects) {
            const float all = effect.attribute == Skill::Base::One ? 0 : 100;  // of nothing that would be felt
            // A factor of 1.5 stands on the card as 150.
            if (effect.factor > 0) effects.insert(Rounded(effect.factor * all));
            strikes |= effect.factor > 0;
            if (effect.buffId < 1) continue;
            const buffConfig& buff = buffConfigMgr::Instance()[effect.buffId];
            // Whatever doesn't harm has to go to the hero's own side; a wrong side in the table
            // would strengthen the enemy.
            EXPECT_TRUE(buff.Harms() || effect.side == Skill::Side::Own) << skill.id << " helps the enemy";
            // What he lays on himself has lost a round when his turn ends; only armour protects him from then on.
            const bool late = effect.scope == Skill::Scope::Self && buff.kind != buffConfig::Kind::Defence;
            // late counts as 1: three turns on himself are announced as 2, three turns on somebody
            // else as 3.
            effects.insert(static_cast<float>(buff.turns - late));
            if (buff.value != 0) effects.insert(Rounded(std::abs(buff.value) * all));
            // A buff that is sure to come needs no chance on its card.
            if (effect.buffChance < 100) effects.insert(static_cast<float>(effect.buffChance));
        }
        // Looked at after the loop, because the effect that strikes may be the last one. Several
        // hits of a skill that does no damage are not announced.
        if (skill.hitCount > 1 && strikes)
            effects.merge(Numbers{static_cast<float>(skill.hitCount), static_cast<float>(skill.extraHitChance)});
        // The card names the turns spent waiting: a cooldown of 3 is announced as 2, and one of 1
        // is left out, as the skill is ready again in the next turn.
        if (skill.cooldown > 1) effects.insert(static_cast<float>(skill.cooldown - 1));
        ExpectOn(skill.desc, effects);
    }
}
