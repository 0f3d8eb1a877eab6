// A flash where a blow or a spell lands, or what comes over a fighter, in the colours of the skill's element. It stands
// on its position like a figure, plays once and goes.
#pragma once
#include <array>

#include "Screen.h"
#include "Sprite.h"
#include "skillConfig.h"

class SkillEffect : public Screen<SkillEffect> {
public:
    // Names of picture families (assets/pictures/effects/); empty where there is nothing to see.
    struct Look {
        std::string_view flies;  // "arrow" or "bolt": from the caster to the target, pictures without a timeline
        std::string_view lands;  // on each row that is hit
        std::string_view own;    // over each fighter of the caster's side whom it helps
    };
    static Look LookOf(const skillConfig& skill);

    // "slash", "stab", "claw", "burst", "heal", "rise", "sink", "guard" or "cast", which opens a spell;
    // "dust" below feet, which has no element.
    static std::unique_ptr<SkillEffect> Create(std::string_view what, skillConfig::Element element);

    static void Bind(Binder<SkillEffect>& layout);
    void OnClose(Node*) { Remove(); }

private:
    std::array<Sprite*, 3> mMoments{};
};
