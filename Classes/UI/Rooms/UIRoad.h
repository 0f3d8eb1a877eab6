// The street under the hero whom the player follows: it passes below him without end.
#pragma once
#include <array>

#include "HeroStage.h"
#include "Screen.h"

class UIRoad : public Screen<UIRoad> {
public:
    static void Bind(Binder<UIRoad>& layout);
    UIRoad() { TakeAllTouches(); }

private:
    void OnLoaded() override;
    void OnEntered() override;
    void OnLeaving() override;
    void Update(float dt) override;

    Node* mRoot = nullptr;
    std::array<Node*, 4> mBg{};  // they take turns
    HeroStage* mContainer = nullptr;
    Node* mNight = nullptr;
};
