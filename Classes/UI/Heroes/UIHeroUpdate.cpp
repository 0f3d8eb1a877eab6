/*
 * Compares the chosen hero's attributes at his present grade and the next, and shows which of
 * three conditions he meets. The marks are for display: the button is enabled whenever a higher
 * grade exists, and Helper::Advance decides on the press. Afterwards both this dialog and UIHero
 * are redrawn.
 */
#include "UIHeroUpdate.h"

#include <algorithm>

#include "Fill.h"
#include "Format.h"
#include "Hero.h"
#include "HeroBars.h"
#include "Merge.h"
#include "Rewards.h"
#include "TownState.h"
#include "UIHero.h"
#include "UITextTip.h"
#include "buildingConfig.h"
#include "qualityConfig.h"

void UIHeroUpdate::Bind(Binder<UIHeroUpdate>& layout) {
    BindAttributes(layout, &UIHeroUpdate::mValues, 0);
    BindAttributes(layout, &UIHeroUpdate::mGains, 1);
    layout.Member("mGrade", &UIHeroUpdate::mGrade);
    layout.Member("mNextGrade", &UIHeroUpdate::mNextGrade);
    layout.Member("mConditions", &UIHeroUpdate::mConditions);
    layout.Member("mNeedRpNum", &UIHeroUpdate::mNeedRpNum);
    layout.Member("mNeedLevel", &UIHeroUpdate::mNeedLevel);
    layout.Member("mMIcon0", &UIHeroUpdate::mMIcon0);
    layout.Member("mMIconNum0", &UIHeroUpdate::mMIconNum0);
    layout.Members("mConditonTag", &UIHeroUpdate::mTicks);
    layout.Member("mStudy", &UIHeroUpdate::mStudy);
    layout.Press("OnUpdate", &UIHeroUpdate::OnUpdate);
    layout.Press("OnMedal", &UIHeroUpdate::OnMedal);
    layout.Press("OnClose", &UIHeroUpdate::OnClose);
}

void UIHeroUpdate::UpdateInfo() {
    const Hero* hero = Chosen();
    if (!hero) return;
    // At the best grade next equals the present one, so nothing rises: the conditions are hidden
    // and the method ends before it reads any costs.
    const int next = std::min(hero->quality + 1, Helper::kBestGrade);
    const bool rises = next > hero->quality;
    // Both sides use his present level, so the difference comes from the grade alone.
    ShowGains(mValues, mGains, hero->AttrAt(hero->level, hero->quality, {}), hero->AttrAt(hero->level, next, {}));
    // The pictures count from one below the grade: grade 3 shows picture 2.
    UpdateFrame(mGrade, Format("sx_chenghao%d_.png", hero->quality - 1));
    UpdateFrame(mNextGrade, Format("sx_chenghao%d_.png", next - 1));
    mConditions->SetVisible(rises);
    mStudy->SetEnabled(rises);
    if (!rises) return;

    const qualityConfig& grade = qualityConfigMgr::Instance()[hero->quality];
    // The order must match mTicks: reputation, guild level, material. The last call also fills the
    // material's icon and number while it answers whether there is enough.
    const bool met[] = {hero->reputation >= grade.reputationCost,
                        OpenTown().BuildingLevel(Building::Guild) >= grade.guildLevel,
                        UpdateResInfo(mMIcon0, mMIconNum0, grade.res[0].id, grade.res[0].num)};
    UpdateLableWithColor(mNeedRpNum, Format("%'d/%'d", hero->reputation, grade.reputationCost),
                         met[0] ? Color::Green : Color::Red);
    UpdateLableWithColor(mNeedLevel, Format("Lv.%d", grade.guildLevel), met[1] ? Color::Green : Color::Red);
    for (std::size_t i = 0; i < mTicks.size(); ++i) UpdateFrame(mTicks[i], met[i] ? "check.png" : "cross.png");
}

void UIHeroUpdate::OnUpdate(Node*, int) {
    constexpr int success = 2082;
    Hero* hero = Chosen();
    if (!hero) return Remove();
    const int why = Helper::Advance(*hero);
    // Above zero is the code of a message that says why not, and nothing is redrawn. Zero is
    // success. Below zero no message is shown here, but the dialogs are still redrawn.
    if (why > 0) return UITextTip::Say(why);
    if (why == 0) UITextTip::Say(success);
    UpdateInfo();
    Touches::Instance().ForgetWhatLiesThere();
    UIHero::Self()->UpdateHero();
}

void UIHeroUpdate::OnMedal(Node* sender, int) {
    Helper::ShowMaterialnfo(nullptr, sender->Tag());
}
