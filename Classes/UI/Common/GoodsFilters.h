// What narrows a list of goods: panels of choices by quality, level and discount, folded away under a button. Lists ask
// each panel about each of their goods when they are built anew, as they are once the panels close with another choice
// (News::QualityChosen).
#pragma once
#include <array>
#include <set>

#include "ChoiceButtons.h"
#include "Fill.h"
#include "News.h"
#include "Screen.h"

// A panel lets everything pass while nothing is chosen, and what fits any of the choices otherwise.
template <class T>
class GoodsFilter : public Screen<T> {
public:
    static void Bind(Binder<T>& layout) {
        layout.Member("mBk", &GoodsFilter::mBk);
        layout.Press("OnFilter", &GoodsFilter::OnFilter);
    }
    // Nothing where no such panel is open.
    static std::set<int> Chosen() { return T::Self() ? T::Self()->mChosen : std::set<int>(); }
    static bool Lets(int value) {
        const T* panel = T::Self();
        return !panel || panel->mChosen.empty() || panel->mChosen.contains(value);
    }
    void OnFilter(Node* sender, int) {
        if (!sender) return;
        if (!mChosen.erase(sender->Tag())) mChosen.insert(sender->Tag());
        Refresh();
    }
    void Reset() {
        mChosen.clear();
        Refresh();
    }

private:
    void Refresh() {
        LightUp(mBk, [this](int tag) { return mChosen.contains(tag); });
    }
    Node* mBk = nullptr;
    std::set<int> mChosen;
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
        constexpr int asChosen = -1;  // no quality of its own, as UIQualityFilter sends
        const Choices chosen{UINewQualityFilter::Chosen(), UINewLevelFilter::Chosen(), UINewDiscountFilter::Chosen()};
        if (IsOpen())
            mBefore = chosen;
        else if (chosen != mBefore)
            Events::Instance().Send(News::QualityChosen, asChosen);
    }
    void Reset() {  // nothing is chosen any more
        if (UINewQualityFilter::Self()) UINewQualityFilter::Self()->Reset();
        if (UINewLevelFilter::Self()) UINewLevelFilter::Self()->Reset();
        if (UINewDiscountFilter::Self()) UINewDiscountFilter::Self()->Reset();
    }

protected:
    void OnEntered() override {
        if (mList) mList->FoldOutside([this] { OnFilter(nullptr, Released); });
        Open(false);
    }

private:
    using Choices = std::array<std::set<int>, 3>;
    void Open(bool open) {
        if (mList) mList->SetVisible(open);
        UpdateFrame(mBtn, open ? "qr_1.png" : "UI40000.png", open ? "qr_2.png" : "UI40000_2.png");
    }
    Button* mBtn = nullptr;
    Node* mList = nullptr;
    Choices mBefore;  // when the panels opened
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
