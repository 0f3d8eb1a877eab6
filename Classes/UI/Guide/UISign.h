// The seven days of the sign-in. The next one can be claimed once a day.
#pragma once
#include <array>

#include "Label.h"
#include "NineSlice.h"
#include "Screen.h"
#include "Sprite.h"

class UISign : public Screen<UISign> {
public:
    static void Bind(Binder<UISign>& layout);
    void OnClaim(Node* sender, int event);  // by tag

private:
    void OnEntered() override;

    std::array<Sprite*, 7> mAward{}, mCan{};
    std::array<Label*, 7> mName{};
    std::array<Node*, 7> mDay{};
};
