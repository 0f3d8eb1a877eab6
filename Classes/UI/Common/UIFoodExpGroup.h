// What a dish gives whoever eats it: experience, strength and mood. A press on a number explains it.
#pragma once
#include <array>

#include "Label.h"
#include "Screen.h"

struct itemConfig;

class UIFoodExpGroup : public Screen<UIFoodExpGroup> {
public:
    static void Bind(Binder<UIFoodExpGroup>& layout);
    void UpdateInfo(const itemConfig& dish);
    void OnInfo(Node* sender, int event);

private:
    std::array<Label*, 3> mNums{};
    std::array<int, 3> mGains{};
};
