/*
 * Shows one skill level, named by a single code that holds both skill and level, and lets the
 * player research it, hurry that research or set the fee. UpdateInfo stores the code and fills the
 * widgets from the matching table row; the button handlers fetch the same row again through
 * Level(). A change that succeeds is followed by a Refresh of UIOccupationSkill, if that is open,
 * instead of a redraw here.
 */
#include "UIOccupationSkillInfo.h"

#include <algorithm>

#include "ClassSkills.h"
#include "Countdown.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "Director.h"
#include "Fill.h"
#include "Format.h"
#include "Messages.h"
#include "Study.h"
#include "UICraftRes.h"
#include "UIOccupationSkill.h"
#include "UISetPrice.h"
#include "UITextTip.h"
#include "skillConfig.h"

void UIOccupationSkillInfo::Bind(Binder<UIOccupationSkillInfo>& layout) {
    layout.Member("mName", &UIOccupationSkillInfo::mName);
    layout.Member("mLv", &UIOccupationSkillInfo::mLv);
    layout.Member("mText1", &UIOccupationSkillInfo::mText1);
    layout.Member("mHeroLevel", &UIOccupationSkillInfo::mHeroLevel);
    layout.Member("mBuilding", &UIOccupationSkillInfo::mBuilding);
    layout.Member("mNeedCoin", &UIOccupationSkillInfo::mNeedCoin);
    layout.Member("mNeedDiamond", &UIOccupationSkillInfo::mNeedDiamond);
    layout.Member("mSkillPirce", &UIOccupationSkillInfo::mSkillPirce);
    layout.Member("mRange", &UIOccupationSkillInfo::mRange);
    layout.Member("mFee", &UIOccupationSkillInfo::mFee);
    layout.Member("mComplete", &UIOccupationSkillInfo::mComplete);
    layout.Member("mStudy", &UIOccupationSkillInfo::mStudy);
    layout.Member("mBoost", &UIOccupationSkillInfo::mBoost);
    layout.Member("mRes", &UIOccupationSkillInfo::mRes);
    layout.Press("OnDevelop", &UIOccupationSkillInfo::OnDevelop);
    layout.Press("OnBoost", &UIOccupationSkillInfo::OnBoost);
    layout.Press("OnSetPirce", &UIOccupationSkillInfo::OnSetPirce);
}

const skillConfig& UIOccupationSkillInfo::Level() const {
    return skillConfigMgr::Instance().At(skillConfig::IdOf(mCode), skillConfig::LevelOf(mCode));
}

void UIOccupationSkillInfo::UpdateInfo(int code) {
    mCode = code;
    const skillConfig& level = Level();
    const int hall = level.hallBuildingId;
    // Research is kept as the highest level reached: at 3, levels 1 to 3 count as researched and
    // level 4 does not.
    const bool researched = level.level <= Helper::ResearchedLevel(level.id);
    // The whole code is compared, so another level of the same skill under research doesn't count
    // as this one.
    const bool runs = Helper::ResearchedCode(hall) == code;
    UpdateLable(mName, level.name);
    UpdateLable(mLv, Format("Lv.%d", level.level));
    UpdateLable(mText1, level.desc);
    UpdateLable(mHeroLevel, Format("Lv.%d", level.minHeroLevel));

    // The first effect that is more than BuffOnly chooses the range picture; a skill without one
    // hides the sprite and leaves its frame alone.
    const auto reaches = std::ranges::find_if(
        level.effects, [](const skillConfig::Effect& effect) { return effect.kind != skillConfig::Kind::BuffOnly; });
    mRange->SetVisible(reaches != level.effects.end());
    if (mRange->Visible())
        UpdateFrame(mRange,
                    Format("range_%d_%d.png", static_cast<int>(reaches->kind), static_cast<int>(reaches->scope)));

    mFee->SetVisible(!level.innate);
    UpdateCoin(mSkillPirce, Helper::StudyFee(level));

    // The hint names the hall level still lacking: where 3 is needed it shows at 2 and vanishes at
    // 3, or once the level is researched.
    const bool stands = DataManager::Instance()->BuildingLevel(hall) >= level.researchBuildingLevel;
    mBuilding->SetVisible(!researched && !stands);
    UpdateLable(mBuilding, Helper::LevelAndName(level.researchBuildingLevel, Helper::GetBuildName(hall)));
    mRes->SetVisible(!researched && !runs);
    mRes->UpdateInfo(level);
    mComplete->SetVisible(researched);
    mStudy->SetVisible(!researched && !runs);
    mBoost->SetVisible(runs);
    UpdateNeedCoin(mNeedCoin, level.researchCoins);
    // The hall is captured by value, so the function stays usable after this call has returned.
    CountDownPrice(mNeedDiamond, [hall] { return Helper::SkillResearchLeft(hall); });
}

void UIOccupationSkillInfo::OnDevelop(Node*, int) {
    // The returned text is the reason for a refusal; an empty one means that the research has
    // begun.
    if (const std::string why = Helper::ResearchSkill(Level()); !why.empty()) return UITextTip::Say(why);
    if (UIOccupationSkill::Self()) UIOccupationSkill::Self()->Refresh();
}

void UIOccupationSkillInfo::OnBoost(Node*, int) {
    if (!Helper::FinishSkillResearch(Level().hallBuildingId)) return;
    if (UIOccupationSkill::Self()) UIOccupationSkill::Self()->Refresh();
}

void UIOccupationSkillInfo::OnSetPirce(Node*, int) {
    if (UISetPrice::Self()) return;
    auto* dialog = Director::Instance().RunningScene()->Add(UISetPrice::createNode("UISetPrice.ccbi"));
    dialog->SetPrice(Level().studyFee, Helper::StudyFee(Level()), true);
    dialog->Name(Helper::LevelAndName(Level().level, Level().name));
    dialog->SetCallBk(this, &UIOccupationSkillInfo::SetPrice);
}

void UIOccupationSkillInfo::SetPrice(int price) {
    // Only the difference from the table's fee is stored: with a fee of 100, a price of 130 stores
    // 30 and a price of 100 stores 0.
    DataManager::Instance()->skillPrice[mCode] = price - Level().studyFee;
    if (UIOccupationSkill::Self()) UIOccupationSkill::Self()->Refresh();
}
