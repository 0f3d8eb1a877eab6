// How many? A slider from one to `most`, with what they cost or bring together. Its opener says what Yes does.
#pragma once
#include <functional>
#include <string_view>

#include "Label.h"
#include "Screen.h"
#include "Slider.h"
#include "Sprite.h"

class UIAmountDlg : public Screen<UIAmountDlg> {
public:
    static void Bind(Binder<UIAmountDlg>& layout);

    struct Question {
        std::string_view picture;
        std::string_view title = {}, about = {};  // what it is for, where the picture alone doesn't say it
        int most = 1, first = 1, coinsEach = 0;
        bool pays = true;  // the mayor does, who may not have the coins
    };
    // An opener that has gone by then is not called. Nothing while such a question is open.
    template <class T>
    static void Ask(const Question& question, T* target, void (T::*apply)(int amount)) {
        if (UIAmountDlg* dialog = Open(question))
            dialog->mApply = [target = NodeRef<T>(target), apply](int amount) {
                if (target) (target.Get()->*apply)(amount);
            };
    }

    void valueChanged(Node*, int);
    void OnYes(Node*, int);
    void OnNo(Node*, int) { Remove(); }

private:
    static UIAmountDlg* Open(const Question& question);
    int Amount() const;

    Slider* mBar = nullptr;
    Sprite* mIcon = nullptr;
    Label *mTitle = nullptr, *mAbout = nullptr, *mNeedNum = nullptr, *mMaxNum = nullptr, *mNeedCoin = nullptr;
    std::function<void(int)> mApply;
    int mEach = 0;
    bool mPays = true;
};
