/*
 * Works with chances that each apply only once the better qualities have failed. DrawQuality rolls
 * them from 5 downwards, SharesOf turns them into percentages, and CalQualityChances derives them
 * from the strength of the added pieces.
 */
#include "Quality.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "DataHelper.h"
#include "Random.h"
#include "itemConfig.h"

namespace {

float OfQuality(int quality, const char* what) {
    return Helper::Constant("Material.Quality" + std::to_string(quality) + what);
}

float Strength(int itemKey) {
    return static_cast<float>(itemConfig::Of(itemKey).qualityPoint);
}

}  // namespace

int Helper::DrawQuality(const QualityChances& chances) {
    for (int quality = 5; quality > 1; --quality)
        if (const float chance = chances[quality - 1]; chance >= 1 || (chance > 0 && Random::Real() <= chance))
            return quality;
    return 1;
}

Helper::QualityShares Helper::SharesOf(const QualityChances& chances) {
    QualityShares shares{};
    float left = 100;
    for (int i = 4; i >= 0; --i) {
        const float before = left;
        left *= 1 - chances[i];
        // Rounding the remainders rather than the shares keeps the sum: chances of 1, 0.5 and 0.25
        // for qualities 1 to 3 leave 75, 37.5 and 0, which gives 25, 37 and 38.
        shares[i] = static_cast<int>(std::lround(before) - std::lround(left));  // they make a hundred together
    }
    return shares;
}

Helper::QualityChances Helper::CalQualityChances(int itemKey, std::span<const int> pieces) {
    QualityChances chances{};
    const int quality = itemConfig::QualityOf(itemKey);
    std::fill_n(chances.begin(), std::min<size_t>(quality, chances.size()), 1.0f);
    const float own = Strength(itemKey);
    // A strength of zero would make the width below zero, by which the loop divides.
    if (pieces.empty() || own <= 0) return chances;

    float total = OfQuality(quality, "C") * own;
    for (const int piece : pieces) total += OfQuality(itemConfig::QualityOf(piece), "C") * Strength(piece);
    for (int k = 1; k <= 5; ++k) {
        const float width = OfQuality(k + 1, "E") * own - OfQuality(1, "E") * own;
        const float reached = (total - OfQuality(k, "E") * own) / width * (OfQuality(k, "Rate") / 100);
        // The larger value wins, so qualities that the piece has already stay certain.
        chances[k - 1] = std::max(chances[k - 1], std::clamp(reached, 0.0f, 1.0f));
    }
    return chances;
}
