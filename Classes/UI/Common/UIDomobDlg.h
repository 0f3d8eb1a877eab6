// Offers something by a text of its own: with tag 3 it asks for the repair of a save slot, else its opener writes the
// question. "Yes" calls the opener back without a sender, as UIConfirmDlg does.
#pragma once
#include <functional>

#include "Label.h"
#include "Screen.h"

class UIDomobDlg : public Screen<UIDomobDlg> {
public:
    static void Bind(Binder<UIDomobDlg>& layout);

    // An opener that has gone by then is not called.
    template <class T>
    void SetCallBk(T* target, void (T::*handler)(Node* sender, int event)) {
        mCall = [target = NodeRef<T>(target), handler] {
            if (target) (target.Get()->*handler)(nullptr, Cancelled);
        };
    }
    Label* Question() const { return mDimaondNum; }

    void OnYes(Node* sender, int event);
    void OnNo(Node*, int) { Remove(); }

protected:
    void OnEntered() override;

private:
    Label* mDimaondNum = nullptr;
    std::function<void()> mCall;
};
