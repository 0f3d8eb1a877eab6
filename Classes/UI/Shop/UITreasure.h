// The keypad for redeem codes, ten digits each, which can be typed and pasted, too. What a code brings shows over it,
// and then it takes the next one.
#pragma once
#include <string>

#include "Label.h"
#include "Screen.h"

class UITreasure : public Screen<UITreasure> {
public:
    static void Bind(Binder<UITreasure>& layout);

    void OnKey(Node* sender, int event);  // the digit is its tag
    void OnDel(Node* sender, int event);
    void OnYes(Node* sender, int event);

private:
    void OnEntered() override;
    void OnLeaving() override;
    void Add(char digit);
    void ShowCode();

    Label* mText = nullptr;
    std::string mCode;
    bool mAsked = false;  // until the server has answered
};
