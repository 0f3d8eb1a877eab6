// What the front and the back row of a team are good for.
#pragma once
#include <array>

#include "Fill.h"
#include "Label.h"
#include "Messages.h"
#include "Screen.h"

class UINewTeamTip : public Screen<UINewTeamTip> {
public:
    static void Bind(Binder<UINewTeamTip>& layout) {
        layout.Member("mBg", &UINewTeamTip::mBg);
        layout.Members("mText", &UINewTeamTip::mText);
    }

private:
    void OnLoaded() override {
        constexpr int texts[] = {Helper::kFront, 2321, 2322, 2215, 2323, 2324};
        CloseOutside(mBg, On::Ended);
        for (size_t i = 0; i < mText.size(); ++i) UpdateLable(mText[i], Helper::TextFromCode(texts[i]));
    }
    Node* mBg = nullptr;
    std::array<Label*, 6> mText{};
};
