// What the screens with lists of equipment have in common: the tabs, the order and the filters above the list. Whenever
// the player chooses another one, the screen lists its goods anew; what he had chosen already leaves all as it is.
#pragma once
#include <algorithm>
#include <utility>

#include "DataHelper.h"
#include "DataManager.h"
#include "Goods.h"
#include "GoodsFilters.h"
#include "Messages.h"
#include "News.h"
#include "Offers.h"
#include "Screen.h"
#include "SortEqu.h"
#include "Storekeeping.h"
#include "UIEquipLabel.h"
#include "itemConfig.h"
#include "materialConfig.h"

// Where the choice lies when a list has changed: on the same piece, or else on what has taken its place.
inline int NextChoice(const ShopItems& before, const ShopItem& chosen, const ShopItems& now) {
    if (const auto same = std::ranges::find(now, chosen); same != now.end())
        return static_cast<int>(same - now.begin());
    const auto place = std::ranges::find(before, chosen);
    if (place == before.end() || now.empty()) return 0;
    return static_cast<int>(std::min<std::ptrdiff_t>(place - before.begin(), std::ssize(now) - 1));
}

// What an empty list of pieces off the shelves says. Those that are on sale are of no use there.
template <class Wanted>
int NothingKept(const Wanted& wanted) {
    constexpr int makeSome = 2356;
    const auto sells = [&wanted](const ShopItem& piece) { return Helper::IsOnSale(*piece) && wanted(piece->itemKey); };
    return std::ranges::any_of(DataManager::Instance()->shop[kPlayer], sells) ? Helper::kTakeSomeDown : makeSome;
}

template <class T>
class GoodsScreen : public Screen<T> {
protected:
    static constexpr int Materials = 9;

    void OnEntered() override {
        this->Hear(News::TabChosen, [this](const Event& event) { Choose(mPart, event.Number()); });
        this->Hear(News::OrderChosen, [this](const Event& event) { Choose(mOrder, event.Number()); });
        this->Hear(News::QualityChosen, [this](const Event&) { ShowNewList(); });
        if (UIEquipLabel::Self()) UIEquipLabel::Self()->ShowMenu(this->Tag());
    }
    virtual void LoadItems() = 0;
    virtual void ShowNewList() { LoadItems(); }
    void Choose(int& mine, int chosen) {
        if (std::exchange(mine, chosen) != chosen) ShowNewList();
    }

    // The chosen tab is 1 to 6, the materials or all gear.
    bool IsOfTab(int key) const {
        return mPart >= 1 && mPart <= Materials ? DataHelper::FilterItems2(key) == mPart : Helper::IsGear(key);
    }
    // Of the chosen tab and of the chosen filters.
    bool Lists(int key) const {
        if (!IsOfTab(key)) return false;
        if (DataHelper::IsMaterial(key)) return UINewQualityFilter::Lets(DataHelper::FindMaterial(key)->quality);
        return (UINewQualityFilter::Lets(itemConfig::QualityOf(key)) &&
                UINewLevelFilter::Lets(itemConfig::Of(key).level));
    }

    int mPart = -1;  // none yet
    int mOrder = 0;
};
