/*
 * Lights the activity marks of an area by its state level and answers a press with a tip.
 */
#include "UIBossStateLevel.h"

#include "DataManager.h"
#include "UITextTip.h"

void UIBossStateLevel::Bind(Binder<UIBossStateLevel>& layout) {
    constexpr int moreTreasure = 2172;
    layout.Members("mIcon", &UIBossStateLevel::mIcon);
    layout.Press("OnTip", [](UIBossStateLevel&, Node*, int) { UITextTip::Say(moreTreasure); });
}

void UIBossStateLevel::UpdateInfo(int area) {
    const int level = DataManager::Instance()->GetMainQuestStateLevel(area);
    // Levels count from 0: level 0 shows one mark, level 4 all five.
    for (int i = 0; i < static_cast<int>(mIcon.size()); ++i) mIcon[i]->SetVisible(i <= level);
}
