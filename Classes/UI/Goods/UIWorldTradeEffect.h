// The trade ship at the harbour's pier.
#pragma once
#include "Voyager.h"

class UIWorldTradeEffect : public Screen<UIWorldTradeEffect, Voyager> {
public:
    static void Bind(Binder<UIWorldTradeEffect>& layout);
    void OnClick(Node*, int);

private:
    void OnEntered() override;
    std::int64_t HomeAt() const override;
};
