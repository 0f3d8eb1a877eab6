// Sets a price as a share of what a thing is worth, from nothing to three times that. Its opener hands over both
// numbers and says what OK does. "UISetPrice2.ccbi" is for several things at once: each gets the same share of its own
// worth.
#pragma once
#include <functional>
#include <string>
#include <utility>

#include "Label.h"
#include "LiveQuestion.h"
#include "Screen.h"
#include "Slider.h"
#include "Sprite.h"

class UISetPrice : public Screen<UISetPrice, LiveQuestion> {
public:
    static void Bind(Binder<UISetPrice>& layout);
    UISetPrice() { TakeAllTouches(); }

    // Begins with the current price, or else with half as much again as the worth.
    void SetPrice(int worth, int current, bool useCurrent);
    void Name(const std::string& goods);  // whose price it is
    // Closes the dialog once this is false, as when somebody has bought the piece.
    void OnlyWhile(std::function<bool()> premise) { mPremise = std::move(premise); }
    // `apply` gets the price. An opener that has gone by then is not called.
    template <class T>
    void SetCallBk(T* target, void (T::*apply)(int price)) {
        mApply = [target = NodeRef<T>(target), apply](int price) {
            if (target) (target.Get()->*apply)(price);
        };
    }
    float Ratio() const { return mRatio; }

    void valueChanged(Node* sender, int event);
    void OnPrice(Node* sender, int event);  // by tag: 0 the worth itself, 1 half as much again, 2 three times that
    void OnOk(Node* sender, int event);
    void OnCancel(Node*, int) { Remove(); }

private:
    Now AskAnew() override { return !mPremise || mPremise() ? Now::Same : Now::Over; }
    void Choose(int price);

    Label *mGoods = nullptr, *mOldPrice = nullptr, *mPrice = nullptr, *mPercent = nullptr;
    Sprite* mState = nullptr;
    Slider* mSlider = nullptr;
    std::function<bool()> mPremise;
    std::function<void(int)> mApply;
    int mWorth = 0, mChosen = 0;
    float mRatio = 1;
};
