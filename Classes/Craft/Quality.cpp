#include "Quality.h"

#include <algorithm>
#include <string>

#include "DataHelper.h"
#include "itemConfig.h"

namespace {

float OfQuality(int quality, const char* what) {
    return Helper::Constant("Material.Quality" + std::to_string(quality) + what);
}

float Strength(int itemKey) {
    return static_cast<float>(itemConfig::Of(itemKey).qualityPoint);
}

}  // namespace

Helper::QualityChances Helper::CalQualityChances(int itemKey, std::span<const int> pieces) {
    QualityChances chances{};
    const int quality = itemConfig::QualityOf(itemKey);
    std::fill_n(chances.begin(), std::min<size_t>(quality, chances.size()), 1.0f);
    const float own = Strength(itemKey);
    if (pieces.empty() || own <= 0) return chances;

    float total = OfQuality(quality, "C") * own;
    for (const int piece : pieces) total += OfQuality(itemConfig::QualityOf(piece), "C") * Strength(piece);
    for (int k = 1; k <= 5; ++k) {
        const float width = OfQuality(k + 1, "E") * own - OfQuality(1, "E") * own;
        const float reached = (total - OfQuality(k, "E") * own) / width * (OfQuality(k, "Rate") / 100);
        chances[k - 1] = std::max(chances[k - 1], std::clamp(reached, 0.0f, 1.0f));
    }
    return chances;
}
