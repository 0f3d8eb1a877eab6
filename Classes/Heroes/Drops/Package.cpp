// What the products of the diamond shop bring, however they were paid.
#include <algorithm>
#include <cstdlib>

#include "Clock.h"
#include "DataManager.h"
#include "Grant.h"
#include "Log.h"
#include "Maths.h"
#include "Messages.h"
#include "TownView.h"
#include "UserData.h"
#include "tokenshopConfig.h"

namespace {

// Fallback for a key that was not written yet, so that a stored 0 can be told from no value at
// all.
constexpr int kNever = -1;

void Deliver(const tokenshopConfig& product, const std::string& countKey) {
    // The contents come before the count: ContentsOf takes a missing counter for a first purchase,
    // so counting first would cost the town its bonus.
    for (const Reward& content : Helper::ContentsOf(product, countKey)) Helper::newDropFun(content);
    if (!countKey.empty())
        UserData::SetIntValue(countKey.c_str(), std::max(UserData::GetIntValue(countKey.c_str(), 0), 0) + 1);

    const std::int64_t now = Clock::Seconds();
    // A card that still runs is prolonged from its end, any other starts now. With now at 1000 and
    // a duration of 500, a stored end of 1200 becomes 1700, one of 800 becomes 1500.
    if (product.lastingKind == tokenshopConfig::DiamondCard)
        UserData::SetIntValue(SlotKey::TimedCard,
                              std::max(UserData::GetLongValue(SlotKey::TimedCard, kNever), now) + product.duration);
    // Stores the moment of the first purchase; buying again leaves it as it is.
    if (product.lastingKind == tokenshopConfig::RainbowFountain &&
        UserData::GetIntValue(SlotKey::LastingCard, kNever) == kNever)
        UserData::SetIntValue(SlotKey::LastingCard, now);
}

}  // namespace

Drops Helper::ContentsOf(const tokenshopConfig& product, const std::string& countKey) {
    const bool first = !countKey.empty() && UserData::GetIntValue(countKey.c_str(), kNever) == kNever;
    Drops contents(product.contents.begin(), product.contents.end());
    // With a firstBuyBonus of 1, 30 pieces become 60 the first time and stay 30 later. The counts
    // are changed in a copy, so the product table keeps its own.
    for (Reward& content : contents) content.count *= first ? 1 + product.firstBuyBonus : 1;
    return contents;
}

bool Helper::BuySuccess(const std::string& productId, bool paid) {
    const tokenshopConfig* product = tokenshopConfigMgr::Instance().Find(std::atoi(productId.c_str()));
    if (!product) {
        LogError("error identifier = " + productId);
        return false;
    }
    const bool kept = PackageGift(*product, SlotKey::Bought(product->id));
    // Even when saving failed, as the town has the goods by then. The thanks below wait for a save
    // that worked.
    TownView::Current().ProductsChanged();
    if (paid && kept) TownView::Current().ShowTip(TextFromCode(kThanks));
    return kept;
}

int Helper::TimesBought(const tokenshopConfig& product) {
    return std::max(UserData::GetIntValue(SlotKey::Bought(product.id).c_str(), 0), 0);
}

bool Helper::IsSoldOut(const tokenshopConfig& product) {
    constexpr int noLimit = 99;
    // A buyLimit of 99 means that there is none; with a limit of 3 the third purchase is the last.
    return product.buyLimit != noLimit && TimesBought(product) >= product.buyLimit;
}

bool Helper::PackageGift(const tokenshopConfig& product, const std::string& countKey) {
    return DataManager::Instance()->SaveWith([&] { Deliver(product, countKey); });
}
