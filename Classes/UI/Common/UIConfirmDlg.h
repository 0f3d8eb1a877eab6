// Asks before something is done that can't be taken back, as spending diamonds.
//
// The handler that opens the dialog is the one that acts: pressed, it has a sender and asks; after "yes" it is called
// without one. While the question is open the dialog presses it again, as the town goes on meanwhile: only what still
// asks the same, for no more diamonds, is done. With the tag 1 the dialog stays open after "yes", and its opener closes
// it.
#pragma once
#include <functional>
#include <optional>

#include "Label.h"
#include "LiveQuestion.h"
#include "Screen.h"

class UIConfirmDlg : public Screen<UIConfirmDlg, LiveQuestion> {
public:
    static void Bind(Binder<UIConfirmDlg>& layout);

    // Asks on the running scene, with the price in diamonds if there is one. Nothing while another question is open.
    template <class T>
    static void Ask(const std::string& question, T* target, void (T::*handler)(Node* sender, int event),
                    int diamonds = 0) {
        UIConfirmDlg* dialog = Open(question, diamonds);
        if (!dialog) return;
        dialog->SetCallBk(question.c_str(), target, handler);
        dialog->mAsker = target;
        dialog->mAskAgain = [target, handler] { (target->*handler)(target, Released); };
    }
    // For a handler that asks only when in doubt, and acts at once when this is false:
    //
    //     if (UIConfirmDlg::Asks(sender, doubt, this, &UIShop::OnBuy)) return;
    template <class T>
    static bool Asks(const Node* sender, const std::string& doubt, T* target,
                     void (T::*handler)(Node* sender, int event), int diamonds = 0) {
        if (!sender || (doubt.empty() && !IsPressingAgain())) return false;
        Ask(doubt, target, handler, diamonds);
        return true;
    }
    // What this screen, or a part of it, has asked about has changed by itself: the player is told.
    static void Withdraw(const Node& screen);

    // An opener that has gone by then is not called.
    template <class T>
    void SetCallBk(const char* question, T* target, void (T::*handler)(Node* sender, int event)) {
        if (mText) mText->SetText(question);
        mCall = [target = NodeRef<T>(target), handler] {
            if (target) (target.Get()->*handler)(nullptr, Released);
        };
    }

    void OnYes(Node* sender, int event);
    void OnNo(Node* sender, int event);

private:
    static UIConfirmDlg* Open(const std::string& question, int diamonds);
    static bool IsPressingAgain() { return Self() && Self()->mAnswer; }
    Now AskAnew() override;
    Now Compare(const std::string& question, int diamonds);

    Label *mText = nullptr, *mNeedCoin = nullptr;
    std::function<void()> mCall, mAskAgain;
    NodeRef<Node> mAsker;
    int mDiamonds = 0;
    bool mSaidYes = false;
    std::optional<Now> mAnswer;  // of the opener, while it is pressed again
};
