/*
 * Trades kept pieces for a chance that the target gains quality. Each change of the choice goes
 * through Draw, which sets the shares to show and the resulting quality together, and Commit later
 * applies that stored quality without another roll. Draw reads the target, so an object without
 * one must not be toggled or cleared.
 */
#include "Boost.h"

#include <algorithm>

#include "Maths.h"
#include "NpcBufferHelper.h"
#include "Storekeeping.h"
#include "TownState.h"
#include "itemConfig.h"

ShopItems Boost::Targets() {
    constexpr int best = 5;
    ShopItems targets = Helper::KeptGear();
    std::erase_if(targets, [](const ShopItem& piece) { return itemConfig::QualityOf(piece->itemKey) == best; });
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
    std::vector<int> keys;
    for (const ShopItem& piece : mPieces) keys.push_back(piece->itemKey);
    Helper::QualityChances chances = Helper::CalQualityChances(mTarget->itemKey, keys);
    // Research lifts each chance, and the cap keeps it from passing certainty.
    for (float& chance : chances)
        chance = std::min(Raise(chance, NpcBufferHelper::NewNpcBuffer(Research::Strengthening)), 1.0f);
    mShares = Helper::SharesOf(chances);
    mQuality = Helper::DrawQuality(chances);
}

bool Boost::HasChance() const {
    return mShares[itemConfig::QualityOf(mTarget->itemKey) - 1] < 100;
}

ShopItem Boost::TooGood() const {
    constexpr int rare = 3;
    const auto level = [](const ShopItem& piece) { return itemConfig::Of(piece->itemKey).level; };
    ShopItem best;
    // A piece counts here from quality 3 up or when its level is above the target's; among those
    // the highest worth wins.
    for (const ShopItem& piece : mPieces)
        if ((itemConfig::QualityOf(piece->itemKey) >= rare || level(piece) > level(mTarget)) &&
            (!best || Helper::Worth(piece->itemKey) > Helper::Worth(best->itemKey)))
            best = piece;
    return best;
}

Boost::Outcome Boost::Commit() {
    if (!mTarget || Helper::HasGone(*mTarget)) return Outcome::Nothing;
    const size_t chosen = mPieces.size();
    Helper::DropGone(mPieces);
    // The stored result belonged to the full choice, so it is drawn anew when pieces have vanished
    // meanwhile.
    if (mPieces.size() < chosen) Draw();
    if (!HasChance()) return Outcome::Nothing;
    for (const ShopItem& piece : mPieces) Helper::TakeAway(*piece);
    const bool better = mQuality > itemConfig::QualityOf(mTarget->itemKey);
    mTarget->itemKey = itemConfig::KeyOf(itemConfig::IdOf(mTarget->itemKey), mQuality);
    // Comes after the new key is set, because Clear draws again and has to start from the target's
    // new quality.
    Clear();
    SaveTown();
    return better ? Outcome::Better : Outcome::Failed;
}
