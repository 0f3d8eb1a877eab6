// Leads from a shop or a hall to the next one, where the same kind of panel opens. Its buttons are tagged with the
// building they lead to.
#pragma once
#include <array>

#include "Button.h"
#include "Screen.h"

class UIChangeShop : public Screen<UIChangeShop> {
public:
    static void Bind(Binder<UIChangeShop>& layout);
    void OnChangeShop(Node* sender, int event);

private:
    void OnEntered() override;

    std::array<Button*, 4> mBtn{};
};
