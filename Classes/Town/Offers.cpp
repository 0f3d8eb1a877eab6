// The trade in used goods. A hero's offer gets cheaper with time, and whatever the town buys of it is logged by the
// trading centre.
#include "Offers.h"

#include <algorithm>

#include "Clock.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "Maths.h"
#include "NpcBufferHelper.h"
#include "itemConfig.h"

namespace {

using Helper::Whole;

// Reads its settings when it is made. The functions below keep it static, so the values of the
// first call hold until the program ends.
struct Markdown {
    int pause = Whole("Adventurers.SellProtectTime"), step = Whole("Adventurers.SellTimeP"),
        percent = Whole("Adventurers.SellDownP"), least = Whole("Adventurers.SellDownMin");
    // Seconds since the pause in which it keeps its price.
    std::int64_t Shown(const shopItemInfo& offer, double now) const {
        // Negative during the pause: on sale since 1000 with a pause of 60, it is -30 at 1030.
        return static_cast<std::int64_t>(now - static_cast<double>(offer.saleTime) - pause);
    }
};

}  // namespace

float Helper::QualityCost(int itemKey) {
    return Constant("Material.Quality" + std::to_string(itemConfig::QualityOf(itemKey)) + "CostE");
}

bool Helper::IsOnSale(const shopItemInfo& good) {
    // A saleTime of 0 means the good was never put on sale, whatever its flag says.
    return good.saleTime >= 1 && good.flag == SaleFlag::OnSale;
}

int Helper::OfferPercent(const shopItemInfo& offer, double now) {
    static const Markdown markdown;
    // Only full steps count, and none during the pause. With a step of 60 and 5 per cent each, 130
    // seconds make 2 steps and 90 per cent. A step of 0 turns markdowns off.
    const auto steps = markdown.step > 0 ? std::max<std::int64_t>(markdown.Shown(offer, now), 0) / markdown.step : 0;
    return static_cast<int>(std::max<std::int64_t>(100 - steps * markdown.percent, markdown.least));
}

int Helper::SecondsToMarkdown(const shopItemInfo& offer, double now) {
    static const Markdown markdown;
    // 0 means that the price will not fall any further.
    if (markdown.step < 1 || OfferPercent(offer, now) <= markdown.least) return 0;
    const std::int64_t shown = markdown.Shown(offer, now);
    // During the pause its rest is added to the first step: -30 with a step of 60 gives 90. Later
    // only the rest of the running step counts: 130 gives 60 - 10 = 50.
    return static_cast<int>(markdown.step - (shown < 0 ? shown : shown % markdown.step));
}

int Helper::TownPrice(const shopItemInfo& offer, double now) {
    // The research comes off the price already marked down, not off the first one.
    return Cut(
        Lower(static_cast<float>(OfferPrice(offer, now)), NpcBufferHelper::NewNpcBuffer(Research::UsedGoodsTrade)));
}

int Helper::OfferPrice(const shopItemInfo& good, double now) {
    // The player's own goods keep their price; only offers of heroes get cheaper.
    if (good.owner == kPlayer) return good.price;
    return Cut(static_cast<float>(OfferPercent(good, now)) / 100.0f * static_cast<float>(good.price));
}

std::int64_t Helper::ShelfTime() {
    const std::int64_t now = Clock::Seconds();
    // Rounds down to a full ten, 1237 to 1230, which leaves the last digit free for the count in
    // UpdateEquSellState.
    return now - now % 10;
}

int Helper::UpdateEquSellState() {
    int withdrawn = 0;
    for (const ShopItem& good : DataManager::Instance()->shop[kPlayer]) {
        // The last digit of saleTime counts the calls: from 1230 the fourth one reaches 1234 and
        // withdraws the good. The increment comes last in the condition, so goods that are not on
        // sale are not counted up.
        if (good->saleTime < 1 || good->flag != SaleFlag::OnSale || ++good->saleTime % 10 < 4) continue;
        good->flag = SaleFlag::Unsold;
        ++withdrawn;
    }
    return withdrawn;
}
