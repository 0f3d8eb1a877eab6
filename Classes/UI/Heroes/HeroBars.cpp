#include "HeroBars.h"

#include "DataHelper.h"
#include "Fill.h"
#include "Format.h"
#include "Hero.h"
#include "NineSlice.h"

static void Show(NineSlice* fill, float share, const char* ink) {
    if (!fill) return;
    fill->SetPicture(Format("fill%d_%s.png", static_cast<int>(fill->PictureSize().width), ink));
    UpdateBar(fill, share);
}

void ShowFatigue(NineSlice* fill, const Hero& hero) {
    constexpr float tired = 0.2f;
    const float share = static_cast<float>(hero.fatigue) / static_cast<float>(DataHelper::FatigueMax(hero.classId));
    Show(fill, share, share < tired ? "red" : "gold");
}

void ShowMood(NineSlice* fill, const Hero& hero) {
    constexpr float best = 255;
    Show(fill, static_cast<float>(hero.moodPoint) / best, hero.MoodPointLevel() < 2 ? "red" : "purple");
}

void ShowGains(const AttributeLabels& values, const AttributeLabels& gains, const HeroAttr& from, const HeroAttr& to) {
    for (std::size_t i = 0; i < kShownAttributes.size(); ++i) {
        const int attribute = kShownAttributes[i].attribute;
        UpdateLable(values[i], Format("%d", from[attribute]));
        UpdateAttrLableEx(gains[i], to[attribute] - from[attribute]);
    }
}
