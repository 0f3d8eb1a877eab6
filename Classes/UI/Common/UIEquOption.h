// A window for the options of an equipment list. It has none yet and only closes again.
#pragma once
#include "Screen.h"

class UIEquOption : public Screen<UIEquOption> {
public:
    static void Bind(Binder<UIEquOption>& layout) {
        layout.Member("mBg", &UIEquOption::mBg);
        layout.Press("OnOk", &UIEquOption::OnOk);
    }
    void OnOk(Node*, int) { Remove(); }

protected:
    void OnLoaded() override { CloseOutside(mBg, On::Ended); }

private:
    Node* mBg = nullptr;
};
