// Offers something by a text of its own: its tag chooses the question (1 diamonds and 2 a chest for watching an
// advertisement, 3 the repair of a save slot); with any other tag its opener writes it. "Yes" calls the opener back
// without a sender, as UIConfirmDlg does.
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
    void SetDiamonds(int diamonds) { mDiamonds = diamonds; }
    Label* Question() const { return mDimaondNum; }

    void OnYes(Node* sender, int event);
    void OnNo(Node*, int) { Remove(); }

protected:
    void OnEntered() override;

private:
    Label* mDimaondNum = nullptr;
    std::function<void()> mCall;
    int mDiamonds = 0;
};
