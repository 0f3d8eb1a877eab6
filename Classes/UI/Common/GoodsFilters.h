// What narrows a list of goods: panels of choices by quality, level and discount, folded away under a button. Lists ask
// each panel about each of their goods. What the player ticks counts once the panels close, and then lists are built
// anew (News::QualityChosen).
#pragma once
#include <set>
#include <utility>

#include "ChoiceButtons.h"
#include "Fill.h"
#include "News.h"
#include "Screen.h"

// A panel lets everything pass when nothing was chosen, and what fits any of the choices otherwise.
template <class T>
class GoodsFilter : public Screen<T> {
public:
    static void Bind(Binder<T>& layout) {
        layout.Member("mBk", &GoodsFilter::mBk);
        layout.Press("OnFilter", &GoodsFilter::OnFilter);
    }
    static bool Lets(int value) {
        const T* panel = T::Self();
        return !panel || panel->mCounts.empty() || panel->mCounts.contains(value);
    }
    // From now on the choice counts; false when it did already.
    static bool Apply() {
        T* panel = T::Self();
        return panel && std::exchange(panel->mCounts, panel->mChosen) != panel->mChosen;
    }
    void OnFilter(Node* sender, int) {
        if (!sender) return;
        if (!mChosen.erase(sender->Tag())) mChosen.insert(sender->Tag());
        LightUp(mBk, [this](int tag) { return mChosen.contains(tag); });
    }

private:
    Node* mBk = nullptr;
    std::set<int> mChosen, mCounts;
};

class UINewQualityFilter : public GoodsFilter<UINewQualityFilter> {};    // 1 to 5
class UINewLevelFilter : public GoodsFilter<UINewLevelFilter> {};        // 1, 10, 20 ... 70
class UINewDiscountFilter : public GoodsFilter<UINewDiscountFilter> {};  // tenths of the price that are still asked

// Opens and closes the panels.
template <class T>
class GoodsFilterToggle : public Screen<T> {
public:
    static void Bind(Binder<T>& layout) {
        layout.Member("mBtn", &GoodsFilterToggle::mBtn);
        layout.Member("mList", &GoodsFilterToggle::mList);
        layout.Press("OnFilter", &GoodsFilterToggle::OnFilter);
    }
    bool IsOpen() const { return mList && mList->Visible(); }
    void OnFilter(Node*, int) {
        Open(!IsOpen());
        if (!IsOpen()) Apply();
    }

protected:
    void OnEntered() override {
        if (mList) mList->FoldOutside([this] { OnFilter(nullptr, Released); });
        Open(false);
    }

private:
    static void Apply() {
        constexpr int asChosen = -1;  // no quality of its own, as UIQualityFilter sends
        const bool quality = UINewQualityFilter::Apply(), level = UINewLevelFilter::Apply(),
                   discount = UINewDiscountFilter::Apply();
        if (quality || level || discount) Events::Instance().Send(News::QualityChosen, asChosen);
    }
    void Open(bool open) {
        if (mList) mList->SetVisible(open);
        UpdateFrame(mBtn, open ? "qr_1.png" : "UI40000.png", open ? "qr_2.png" : "UI40000_2.png");
    }
    Button* mBtn = nullptr;
    Node* mList = nullptr;
};

class UINewHouseBagFilter : public GoodsFilterToggle<UINewHouseBagFilter> {};
class UINewShopSellFilter : public GoodsFilterToggle<UINewShopSellFilter> {};

// How many entries the list beside it has.
class UIExpansion : public Screen<UIExpansion> {
public:
    static void Bind(Binder<UIExpansion>& layout) { layout.Member("mNum", &UIExpansion::mNum); }
    static void Show(std::size_t entries) {
        if (Self()) UpdateLable(Self()->mNum, std::to_string(entries));
    }

private:
    Label* mNum = nullptr;
};
