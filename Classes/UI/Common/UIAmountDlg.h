// How many? A slider from one to `most`, with what they cost or bring together. Its opener says what Yes does.
#pragma once
#include <functional>
#include <optional>
#include <string>

#include "Label.h"
#include "LiveQuestion.h"
#include "Screen.h"
#include "Slider.h"
#include "Sprite.h"

class UIAmountDlg : public Screen<UIAmountDlg, LiveQuestion> {
public:
    static void Bind(Binder<UIAmountDlg>& layout);

    struct Question {
        std::string picture;
        std::string_view title = {}, about = {};  // what it is for, where the picture alone doesn't say it
        int most = 1, first = 1, coinsEach = 0;
        bool pays = true;  // the mayor does, who may not have the coins
    };
    // `ask` finds out what there is to ask, nothing when that is over, and is called again while the dialog is open.
    // An opener that has gone by then is not called. Nothing while such a question is open.
    template <class T>
    static void Ask(T* target, std::optional<Question> (T::*ask)(), void (T::*apply)(int amount)) {
        Open([target = NodeRef<T>(target), ask] { return target ? (target.Get()->*ask)() : std::nullopt; },
             [target = NodeRef<T>(target), apply](int amount) { (target.Get()->*apply)(amount); });
    }

    void valueChanged(Node*, int);
    void OnYes(Node*, int);
    void OnNo(Node*, int) { Remove(); }

private:
    static void Open(std::function<std::optional<Question>()> ask, std::function<void(int)> apply);
    Now AskAnew() override;
    void Show(const Question& question);
    int Amount() const;

    Slider* mBar = nullptr;
    Sprite* mIcon = nullptr;
    Label *mTitle = nullptr, *mAbout = nullptr, *mNeedNum = nullptr, *mMaxNum = nullptr, *mNeedCoin = nullptr;
    std::function<std::optional<Question>()> mAsk;
    std::function<void(int)> mApply;
    int mEach = 0;
    bool mPays = true;
};
