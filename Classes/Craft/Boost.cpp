#include "Boost.h"

#include <algorithm>

#include "DataManager.h"
#include "Maths.h"
#include "NpcBufferHelper.h"
#include "Random.h"
#include "Storekeeping.h"
#include "itemConfig.h"

ShopItems Boost::Targets() {
    constexpr int best = 5;
    ShopItems targets = Helper::KeptGear();
    std::erase_if(targets, [](const ShopItem& piece) { return piece->itemKey % 10 == best; });
    return targets;
}

ShopItems Boost::Offered() const {
    ShopItems offered = Helper::KeptGear();
    std::erase(offered, mTarget);
    return offered;
}

bool Boost::Toggle(const ShopItem& piece) {
    if (std::erase(mPieces, piece) == 0) {
        if (mPieces.size() >= most) return false;
        mPieces.push_back(piece);
    }
    Draw();
    return true;
}

void Boost::Clear() {
    mPieces.clear();
    Draw();
}

void Boost::Draw() {
    mQuality = mTarget->itemKey % 10;
    std::vector<int> keys;
    for (const ShopItem& piece : mPieces) keys.push_back(piece->itemKey);
    mChances = Helper::CalQualityChances(mTarget->itemKey, keys);
    for (float& chance : mChances)
        chance = std::min(Raise(chance, NpcBufferHelper::NewNpcBuffer(Research::Strengthening)), 1.0f);
    for (int quality = 5; quality > mTarget->itemKey % 10; --quality) {
        const float chance = mChances[quality - 1];
        if (chance <= 0 || Random::Real() > chance) continue;
        mQuality = quality;
        return;
    }
}

bool Boost::HasChance() const {
    constexpr float least = 0.01f;
    return std::any_of(mChances.begin() + mTarget->itemKey % 10, mChances.end(),
                       [](float chance) { return chance >= least; });
}

ShopItem Boost::TooGood() const {
    constexpr int rare = 3;
    const auto level = [](const ShopItem& piece) { return itemConfigMgr::Instance()[piece->itemKey / 10].level; };
    ShopItem best;
    for (const ShopItem& piece : mPieces)
        if ((piece->itemKey % 10 >= rare || level(piece) > level(mTarget)) &&
            (!best || Helper::Worth(piece->itemKey) > Helper::Worth(best->itemKey)))
            best = piece;
    return best;
}

Boost::Outcome Boost::Commit() {
    if (!mTarget || Helper::HasGone(*mTarget)) return Outcome::Nothing;
    const size_t chosen = mPieces.size();
    Helper::DropGone(mPieces);
    if (mPieces.size() < chosen) Draw();
    if (!HasChance()) return Outcome::Nothing;
    for (const ShopItem& piece : mPieces) Helper::TakeAway(*piece);
    const bool better = mQuality > mTarget->itemKey % 10;
    mTarget->itemKey = mTarget->itemKey / 10 * 10 + mQuality;
    Clear();
    DataManager::Instance()->Save(true);
    return better ? Outcome::Better : Outcome::Failed;
}
