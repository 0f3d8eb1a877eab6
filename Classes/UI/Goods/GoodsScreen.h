// What the screens with lists of equipment have in common: the tabs, the order and the filters above the list. Whenever
// the player touches one of them, the screen lists its goods anew.
#pragma once
#include "DataHelper.h"
#include "Goods.h"
#include "GoodsFilters.h"
#include "Screen.h"
#include "SortEqu.h"
#include "UIEquipLabel.h"
#include "itemConfig.h"
#include "materialConfig.h"

template <class T>
class GoodsScreen : public Screen<T> {
protected:
    static constexpr int Materials = 9;

    void OnEntered() override {
        this->Hear("ItemEvent", [this](const Event& event) {
            mPart = event.Number();
            LoadItems();
        });
        this->Hear("SortEvent", [this](const Event& event) {
            mOrder = event.Number();
            LoadItems();
        });
        this->Hear("QualityEvent", [this](const Event& event) {
            LoadItems();
            Filtered(event.Number());
        });
        if (UIEquipLabel::Self()) UIEquipLabel::Self()->ShowMenu(this->Tag());
    }
    virtual void LoadItems() = 0;
    virtual void Filtered(int /*payload*/) {}

    // Of the chosen tab, which is 1 to 6, the materials or everything, and of the chosen filters.
    bool Lists(int key) const {
        const int part = DataHelper::FilterItems2(key);
        if (part < 1 || (mPart >= 1 && mPart <= Materials ? part != mPart : part == Materials)) return false;
        if (part == Materials) return UINewQualityFilter::Lets(DataHelper::FindMaterial(key)->quality);
        return (UINewQualityFilter::Lets(key % 10) &&
                UINewLevelFilter::Lets(itemConfigMgr::Instance()[key / 10].level));
    }

    int mPart = 0, mOrder = 0;
};
