/*
 * Turns a hero's state into what screens display: two bars that change colour below a threshold,
 * the condition of a piece of gear, a line about the next class, and attributes with their
 * differences. Both bars go through Show. The functions only read the hero and keep nothing
 * between calls.
 */
#include "HeroBars.h"

#include <algorithm>

#include "DataHelper.h"
#include "Fill.h"
#include "Format.h"
#include "Hero.h"
#include "Messages.h"
#include "NewClass.h"
#include "NineSlice.h"
#include "heroConfig.h"
#include "qualityConfig.h"

static void Show(NineSlice* fill, float share, const char* ink) {
    // A layout may do without the bar.
    if (!fill) return;
    // The picture's own width picks the file: 120 wide and "red" gives "fill120_red.png".
    fill->SetPicture(Format("fill%d_%s.png", static_cast<int>(fill->PictureSize().width), ink));
    UpdateBar(fill, share);
}

void ShowFatigue(NineSlice* fill, const Hero& hero) {
    constexpr float tired = 0.2f;
    const float share = static_cast<float>(hero.fatigue) / static_cast<float>(DataHelper::FatigueMax(hero.classId));
    // With a maximum of 100, a fatigue of 19 is red and 20 is already gold.
    Show(fill, share, share < tired ? "red" : "gold");
}

void ShowMood(NineSlice* fill, const Hero& hero) {
    Show(fill, static_cast<float>(hero.moodPoint) / Hero::MostMood, hero.MoodPointLevel() < 2 ? "red" : "purple");
}

int Durability(const Hero& hero, int slot) {
    constexpr int most = 85;
    // equHp counts the wear: 30 leaves 70 percent, and 85 or more leaves 15.
    return 100 - std::clamp(hero.equHp[slot], 0, most);
}

std::string HurdleText(const Hero& hero) {
    const heroConfig& now = heroConfigMgr::Instance()[hero.classId];
    switch (Helper::HurdleToNewClass(hero)) {
        case NewClass::Closed:
            return Helper::TextFromCode(3144);
        case NewClass::Hall:
            return Helper::TextFromCode(3145, now.targets[0].hallLevel);
        case NewClass::Grade:
            return Helper::TextFromCode(3146, qualityConfigMgr::Instance()[now.changeMinQuality].name);
        case NewClass::Crowded:
            return Helper::TextFromCode(3147);
        case NewClass::Coins:
            return Helper::TextFromCode(3148, static_cast<int>(hero.coin), now.changeCost);
        case NewClass::Ready:
            return Helper::TextFromCode(3149);
        case NewClass::Asked:
            return Helper::TextFromCode(3150, Helper::GetBuildName(Helper::HallThatHeAsks(hero)));
        default:
            return {};
    }
}

void ShowGains(const AttributeLabels& values, const AttributeLabels& gains, const HeroAttr& from, const HeroAttr& to) {
    for (std::size_t i = 0; i < kShownAttributes.size(); ++i) {
        const int attribute = kShownAttributes[i].attribute;
        // The present value stands beside the difference: from 120 to 150 it shows 120 and a gain
        // of 30.
        UpdateLable(values[i], Format("%'d", from[attribute]));
        UpdateAttrLableEx(gains[i], to[attribute] - from[attribute]);
    }
}
