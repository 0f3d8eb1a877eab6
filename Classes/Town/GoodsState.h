// Goods in the warehouse, on the shelves, asked for and offered.
#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <vector>

inline constexpr int kPlayer = 0;  // the owner of the town's own shelves; all others are heroes

enum class SaleFlag : std::int8_t { OnSale, Unsold, TakenOff, Bought };

// One good on sale. Open screens and shopping heroes share it with the town.
struct shopItemInfo {
    int owner = kPlayer;
    int itemKey = 0;  // item id x 10 + quality
    // Second it was put on sale; negative once it has gone (Storekeeping.h). On the town's own shelf the last digit
    // counts the days since then: only ShelfTime() belongs there.
    std::int64_t saleTime = 0;
    int price = 0;
    SaleFlag flag = SaleFlag::OnSale;
    std::int8_t pricePercent = 100;
};
using ShopItem = std::shared_ptr<shopItemInfo>;
using ShopItems = std::vector<ShopItem>;

struct GoodsState {
    std::map<int, int> bag;         // the warehouse: count by material id, food id or item key
    std::map<int, ShopItems> shop;  // by owner

    struct taskInfo {
        int remaining = 0, total = 0;  // of the running request; both 0 when none runs
    };
    std::map<int, taskInfo> task;  // by material id: every material that was discovered
    std::map<int, int> taskHot;    // how much the player has wanted a material
    std::vector<int> eventIds;     // news that wait to be read: houses, materials and recipes (UITipBar.h)
    std::map<int, int> dropEqu;    // equipment that heroes have lost to death

    struct marketInfo {
        int itemId = 0;
        std::int8_t flag = 1;  // 0 for a good of the monthly restock
        int amount = 1;
    };
    std::map<int, marketInfo> marketInfoMap;  // the black market, by material id

    struct foodInfo {
        int itemKey = 0;
        bool onSale = true;
        int price = 0;
    };
    std::map<int, foodInfo> foodInfoMap;

    struct bankItemInfo {
        int itemId = 0;
        int price = 0;
        int soldCount = 0, issuedCount = 0;
        int canBuy = 1, canSell = 1;
    };
    std::map<int, bankItemInfo> bankItemInfoMap;  // 990: the bank ticket

    struct tradeInfo {
        int coins = 0;
        std::int64_t endTime = 0;
    };
    std::vector<tradeInfo> tradeInfoList;  // the trade ship on its way, or nothing

    struct exchangeInfo {
        int value0 = 0, value1 = 0, value2 = 0, value3 = 0;
    };
    std::vector<exchangeInfo> exchangeInfoList;

    struct shopSettingInfo {
        int buildingId = 0;
        bool onSale = true;
        int pricePercent = 150;
        bool autoCraft = false;
    };
    std::map<int, shopSettingInfo> shopSettingInfoMap;
};
