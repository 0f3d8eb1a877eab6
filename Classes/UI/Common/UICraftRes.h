// What making something takes: up to three materials, in stock and needed, and the time. A press on a material tells
// about it.
#pragma once
#include <array>
#include <span>

#include "Button.h"
#include "Screen.h"

struct MaterialCost;
struct skillConfig;

class UICraftRes : public Screen<UICraftRes> {
public:
    static void Bind(Binder<UICraftRes>& layout);
    // All answer whether all materials are there.
    bool UpdateInfo(int recipe, int pieces = 1);
    bool TownUpdate_UpdateInfo(int research);
    bool UpdateInfo(const skillConfig& level);  // to be researched
    void OnMaterial(Node* sender, int event);

private:
    bool Show(std::span<const MaterialCost> materials, int seconds, int pieces = 1);

    std::array<Button*, 3> mMIcons{};
    std::array<Label*, 4> mMIconNums{};  // the last one is the time
};
