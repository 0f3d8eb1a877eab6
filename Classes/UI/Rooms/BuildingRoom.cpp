/*
 * Holds the fixed table of rooms and finds a row by the number of its building. The small
 * functions before the table make the kinds of panel that several rooms share, so that a row names
 * just what differs. BuildingScene keeps references to the rows and finds a panel's button by its
 * place in the list, so the panels of a row must stand in the order of the buttons in its layout.
 */
#include "BuildingRoom.h"

#include <algorithm>

#include "HeroRecord.h"

namespace {
using Panels = std::vector<RoomPanel>;

RoomPanel Staying(std::string_view handler, std::string_view layout) {
    return {handler, layout, RoomPanel::NoTag, RoomPanel::Building, RoomPanel::Stays};
}
// The halls pass a number of their own as told; the default -1 is replaced by the room's number
// when the panel opens.
RoomPanel List(std::string_view handler, std::string_view layout, int told = RoomPanel::Building) {
    return {handler, layout, RoomPanel::NoTag, told, RoomPanel::Folds};
}
// The tag is -1 as well, so the dialog finds the building's number both as Tag() and as Data().
RoomPanel Settings(std::string_view layout) {
    return {"OnSetting", layout, RoomPanel::Building, RoomPanel::Building, RoomPanel::Dialog};
}
// The last value is needsFarm: while the farm is below level 1, the button carries a lock and a
// press brings just a message.
RoomPanel Food(std::string_view handler, int building) {
    return {handler, "UIPropSell.ccbi", building, building, RoomPanel::Toggles, true};
}
RoomPanel Log(std::string_view handler = "OnLog") {
    return {handler, "UILog.ccbi"};
}
// Data() is 0 here instead of the building's number; the tag alone says whose goods are meant.
RoomPanel Warehouse(int tag) {
    return {"OnSale", "UIHouseBag.ccbi", tag, 0};
}

// What deals in goods knows its shop by this number.
enum Shop { Weapons = 1, Armour, Jewellery, Trade = 5, Potions = 18 };

// The shop's number is the tag of the first, second, fourth and fifth panel, such as 1 for
// weapons. The rows that use this list have 2 badges, which go to the first two buttons, so these
// two must stay in front.
Panels ShopPanels(Shop shop, std::string_view secondHand) {
    return {{"OnManufacture", "UICraft.ccbi", shop}, {"OnShopSj", "UIShopSJ.ccbi", shop}, Log(), Warehouse(shop),
            {secondHand, "UIShopSell.ccbi", shop},   Settings("UIShopSettingDlg.ccbi")};
}

// The job, 0 to 3 in the table, reaches two panels in different forms: for job 1 the class list
// gets 2 + 1 = 3 as Data(), the study panel 1.
Panels HallPanels(int job) {
    constexpr int firstClass = 2;
    return {List("OnChangeClass", "UIChangeClassList.ccbi", firstClass + job),
            List("OnTeam", "UITrainList.ccbi"),
            {"OnStudy", "UIOccupationSkill.ccbi", RoomPanel::NoTag, job},
            Log()};
}

// Both from and to belong to the room: a single location for the church, a range up to LeavingInn
// for the inn. Badges go by position, too, so a panel that moves within its list gets the sign of
// its new place. The table is filled at start-up, so no static object in another source file may
// call RoomOf while it is being set up.
const std::vector<BuildingRoom> kRooms = {
    {.building = Building::Church,
     .from = Location::Church,
     .to = Location::Church,
     .badges = 1,
     .panels = {List("OnBtn0", "UIChurchList.ccbi"), Log("OnBtn1"), List("OnBtn2", "UIPrayList.ccbi"),
                Staying("OnBtn3", "UIHeroMerge.ccbi")}},
    {.building = Building::TownHall,
     .pet = "cat",
     .badges = 1,
     .panels = {{"OnTownClass", "UITownClass.ccbi"},
                Staying("OnBuilding", "UIBuilding.ccbi"),
                List("OnEvent", "UITownEventList.ccbi"),
                {"OnRevenue", "UIRevenueList.ccbi"}}},
    {.building = Building::Guild,
     .from = Location::Guild,
     .to = Location::Guild,
     .shrinks = true,
     .keeper = 430,
     .badges = 1,
     .panels = {{"OnPublishTask", "UIResQuest.ccbi"},
                Log(),
                {"OnHousebag", "UIHouseBag.ccbi", 4, 0},
                Staying("OnHero", "UIHeroMerge.ccbi")}},
    {.building = Building::Square,
     .from = Location::Square,
     .to = Location::Square,
     .shrinks = true,
     .panels = {List("OnTeamList", "UIPlazaList.ccbi"), Log(), List("OnMainQuest", "UIMainQuestList.ccbi")}},
    {.building = Building::Inn,
     .from = Location::Inn,
     .to = Location::LeavingInn,
     .shrinks = true,
     .keeper = 350,
     .badges = 2,
     .panels = {List("OnHeroList", "UIHotelList.ccbi"), Food("OnFood", Building::Inn), Log()}},
    {.building = Building::WeaponShop,
     .from = Location::WeaponShop,
     .to = Location::WeaponShop,
     .keeper = 620,
     .badges = 2,
     .panels = ShopPanels(Weapons, "OnOldWeapon")},
    {.building = Building::ArmourShop,
     .from = Location::ArmourShop,
     .to = Location::ArmourShop,
     .keeper = 600,
     .badges = 2,
     .panels = ShopPanels(Armour, "OnOldArmor")},
    {.building = Building::JewelleryShop,
     .from = Location::JewelleryShop,
     .to = Location::JewelleryShop,
     .keeper = 720,
     .badges = 2,
     .panels = ShopPanels(Jewellery, "OnOldJewelry")},
    {.building = Building::Workshop,
     .pet = "dog",
     .badges = 1,
     .panels = {{"OnBtn0_", "UIDevelop.ccbi"}, {"OnBtn1_", "UIManufactureSp.ccbi"}, {"OnBtn2_", "UITownUpdate.ccbi"}}},
    {.building = Building::WarriorsHall,
     .from = Location::WarriorsHall,
     .to = Location::WarriorsHall,
     .badges = 3,
     .panels = HallPanels(0)},
    {.building = Building::MagesHall,
     .from = Location::MagesHall,
     .to = Location::MagesHall,
     .badges = 3,
     .panels = HallPanels(1)},
    {.building = Building::PriestsHall,
     .from = Location::PriestsHall,
     .to = Location::PriestsHall,
     .badges = 3,
     .panels = HallPanels(2)},
    {.building = Building::ThievesHall,
     .from = Location::ThievesHall,
     .to = Location::ThievesHall,
     .badges = 3,
     .panels = HallPanels(3)},
    {.building = Building::Pub,
     .from = Location::Pub,
     .to = Location::Pub,
     .keeper = 430,
     .badges = 2,
     .panels = {Staying("OnBtn0_", "UIHeroRecruit.ccbi"), Food("OnBtn1_", Building::Pub), Log("OnBtn2_")}},
    {.building = Building::AlchemyShop,
     .from = Location::AlchemyShop,
     .to = Location::AlchemyShop,
     .keeper = 600,
     .badges = 2,
     .panels = {{"OnManufacture", "UICraft_Prop.ccbi", Potions},
                {"OnShopSj", "UIPropSell.ccbi", Potions},
                Log(),
                Warehouse(Potions),
                Settings("UIShopSettingDlg.ccbi")}},
    {.building = Building::Laboratory,
     .from = Location::Laboratory,
     .to = Location::Laboratory,
     .cover = false,
     .panels = {{"OnBtn0_", "UIEquBoost.ccbi", 1}, {"OnBtn1_", "UIEquDisassemble.ccbi", 1}, Log("OnBtn2_")}},
    {.building = Building::Farm,
     .from = Location::Farm,
     .to = Location::Farm,
     .badges = 2,
     .panels = {{"OnBtn0_", "UIResQuest.ccbi"}, {"OnBtn1_", "UICraft_Food.ccbi", 20}, Log("OnBtn2_")}},
    {.building = Building::TradingCentre,
     .from = Location::TradingCentre,
     .to = Location::TradingCentre,
     .cover = false,
     .panels = {{"OnBtn0_", "UIShopSell.ccbi", Trade},
                {"OnBtn1_", "UIBlackMarket.ccbi"},
                Log("OnBtn2_"),
                Settings("UIShopSettingDlg2.ccbi")}},
    {.building = Building::Bank,
     .from = Location::Bank,
     .to = Location::Bank,
     .badges = 2,
     .panels = {{"OnBtn0_", "UIBank01.ccbi"}, {"OnBtn1_", "UIBank02.ccbi"}, Log("OnBtn2_")}},
};
}  // namespace

// There must be a row for this building, as the search result is used as it is. Callers may keep
// the reference: the table is constant and lasts for the whole run.
const BuildingRoom& RoomOf(int building) {
    return *std::ranges::find(kRooms, building, &BuildingRoom::building);
}
