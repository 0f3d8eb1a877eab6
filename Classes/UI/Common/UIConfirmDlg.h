// Asks before something is done that can't be taken back, as spending diamonds.
//
// The handler that opens the dialog is the one that acts: pressed, it has a sender and opens the dialog; on "yes" the
// dialog calls it again without one. With the tag 1 the dialog stays open after "yes", and its opener closes it.
#pragma once
#include <functional>

#include "Label.h"
#include "Screen.h"

class UIConfirmDlg : public Screen<UIConfirmDlg> {
public:
    static void Bind(Binder<UIConfirmDlg>& layout);

    // Asks on the running scene, with the price in diamonds if there is one. Nothing while a question is open.
    template <class T>
    static void Ask(const std::string& question, T* target, void (T::*handler)(Node* sender, int event),
                    int diamonds = 0) {
        if (UIConfirmDlg* dialog = Open(diamonds)) dialog->SetCallBk(question.c_str(), target, handler);
    }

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
    static UIConfirmDlg* Open(int diamonds);

    Label *mText = nullptr, *mNeedCoin = nullptr;
    std::function<void()> mCall;
};
