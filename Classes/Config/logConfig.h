#pragma once
#include <array>
#include <bit>

#include "LogLine.h"
#include "TextRow.h"

// The sentences of the town's logs by the code of a stored line, with a %s for each argument of the line.
using logConfig = TextRow;
using logConfigMgr = Table<int, logConfig, "log">;

// The lines that the game writes, with what their texts ask for, in that order. The build compares them with the table.
struct LogLines {
    using Coins = std::int64_t;
    using Units = std::int64_t;
    using Level = std::int64_t;
    using Seconds = std::int64_t;
    using Points = std::int64_t;
    using Paid = LogLine<HeroCode, Coins>;

    // --- Everybody's news
    LogLine<Level> WorldLevel{"02"};
    LogLine<HeroCode, Level> HeroLevel{"05"};
    LogLine<HeroCode, GradeCode, GradeCode> Advanced{"39"};
    LogLine<Level, BuildingCode, Points> Built{"36"};
    LogLine<DayCode, Coins> Taxes{"69"};
    LogLine<ItemCode, Units> LargeOrder{"78"};
    LogLine<DayCode> VaultFull{"120"};
    LogLine<BuildingCode, ItemCode> Thief{"121"};

    // --- Teams
    LogLine<HeroCode, AreaCode> SeeksTeam{"31"};
    LogLine<HeroCode, HeroCode, AreaCode> JoinedTeam{"30"};
    LogLine<HeroCode, AreaCode> SetOff{"29"};
    LogLine<HeroCode, AreaCode> ReachedArea{"26"};
    LogLine<HeroCode, AreaCode, Level> Defeated{"34"};
    LogLine<HeroCode, AreaCode, Level> RanOutOfFood{"135"};
    LogLine<HeroCode, AreaCode, Points> ClearedArea{"35"};
    LogLine<HeroCode, AreaCode, Points, AreaCode> OpenedArea{"131"};
    LogLine<HeroCode, AreaCode, Units> BroughtChests{"132"};
    LogLine<HeroCode, AreaCode, Coins, Points> WonMission{"130"};
    LogLine<HeroCode> CameHome{"15"};

    // --- The church
    LogLine<HeroCode, Coins, Seconds> Fell{"3"};
    LogLine<HeroCode, Coins, Seconds> FellAndFoundNoBed{"77"};
    LogLine<HeroCode, Coins, ItemCode, Seconds> FellAndLost{"115"};
    LogLine<HeroCode, Coins, ItemCode, Seconds> FellAndLostAndFoundNoBed{"116"};
    Paid Revived{"24"};
    LogLine<HeroCode> SlippedAway{"25"};
    LogLine<HeroCode, MaterialCode, Units> LeftMaterials{"56"};
    Paid Offering{"76"};
    std::array<LogLine<HeroCode>, 6> Blessed{{{"63"}, {"64"}, {"65"}, {"66"}, {"67"}, {"68"}}};  // by god

    // --- Guild, farm, bank
    LogLine<HeroCode, Units, MaterialCode, Coins> Delivered{"04"};
    LogLine<HeroCode, Points, Units, MaterialCode, Coins> Harvested{"43"};
    LogLine<HeroCode, Units, MaterialCode, Coins> SoldTickets{"52"};
    LogLine<HeroCode, Units, MaterialCode, Coins> BoughtTickets{"53"};
    LogLine<DayCode, Coins> Interest{"70"};

    // --- Inn, pub, alchemy shop
    Paid Room{"07"};
    LogLine<HeroCode> TooPoorForRoom{"08"};
    LogLine<HeroCode> RoomsTaken{"09"};
    Paid Feast{"55"};
    Paid Round{"54"};
    LogLine<HeroCode, Units, ItemCode, Coins> BoughtDish{"42"};
    LogLine<HeroCode, Units, ItemCode, Coins> BoughtDrink{"41"};
    LogLine<HeroCode, Units, ItemCode, Coins> BoughtPotion{"40"};
    LogLine<HeroCode, ItemCode, Coins> TookMedicine{"75"};
    LogLine<HeroCode, ItemCode> UsedPotion{"73"};
    LogLine<HeroCode> MovedIn{"38"};
    LogLine<HeroCode> MovedOut{"37"};

    // --- Gear
    LogLine<HeroCode, Coins, ItemCode> BoughtFromTown{"11"};
    LogLine<HeroCode, ItemCode, HeroCode, Coins> BoughtFromHero{"10"};  // the seller, the piece, the buyer, the fee
    LogLine<HeroCode, ItemCode, Coins> BoughtByMayor{"01"};
    LogLine<HeroCode, ItemCode> PutOnSale{"14"};
    LogLine<ItemCode> Stolen{"72"};
    LogLine<HeroCode, ItemCode, Coins> MadeToOrder{"71"};
    Paid Repaired{"32"};
    LogLine<RecipeCode> FoundRecipe{"27"};
    std::array<LogLine<HeroCode, Level>, 6> NeedsGear{{{"33"}, {"58"}, {"59"}, {"60"}, {"61"}, {"62"}}};  // by slot
    std::array<Paid, 4> Worked{{{"44"}, {"45"}, {"46"}, {"47"}}};  // for weapons, armour, jewellery, potions

    // --- The halls of warriors, mages, priests, thieves
    std::array<LogLine<HeroCode, ClassCode>, 4> NewClass{{{"16"}, {"18"}, {"20"}, {"22"}}};
    std::array<LogLine<HeroCode, Level, SkillCode, Coins>, 4> Learned{{{"17"}, {"19"}, {"21"}, {"23"}}};
    std::array<Paid, 4> Training{{{"48"}, {"49"}, {"50"}, {"51"}}};
    LogLine<HeroCode> Elected{"74"};
};
inline constexpr LogLines kLog;

// All of them, one after the other.
inline auto AllLogLines() {
    return std::bit_cast<std::array<LogLine<>, sizeof(LogLines) / sizeof(LogLine<>)>>(kLog);
}
