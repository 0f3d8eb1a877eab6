/*
 * Turns a skill into the names of picture families, and such a name into a flash that plays once.
 * LookOf chooses the names; whoever shows the blow hands one of them with the element to Create,
 * which fills the pictures and starts the fitting timeline. The layout calls OnClose, and the
 * flash removes itself.
 */
#include "SkillEffect.h"

#include "Fill.h"
#include "Format.h"
#include "buffConfig.h"

void SkillEffect::Bind(Binder<SkillEffect>& layout) {
    layout.Members("mMoment", &SkillEffect::mMoments);
    layout.Call("OnClose", &SkillEffect::OnClose);
}

SkillEffect::Look SkillEffect::LookOf(const skillConfig& skill) {
    using Kind = skillConfig::Kind;
    constexpr int kThief = 5, kAssassin = 51, kArcher = 52;
    const bool shoots = skill.classId == kArcher, stabs = skill.classId == kThief || skill.classId == kAssassin;
    Look look;
    // Of several effects on the own side the last one decides, of those on opponents the first.
    for (const skillConfig::Effect& effect : skill.effects) {
        if (effect.side == skillConfig::Side::Own) {
            const auto* buff = buffConfigMgr::Instance().Find(effect.buffId);
            const bool guards =
                buff && (buff->kind == buffConfig::Kind::Defence || buff->kind == buffConfig::Kind::MagicDefence);
            look.own = effect.kind == Kind::Heal ? "heal" : guards ? "guard" : "rise";
        } else if (effect.side == skillConfig::Side::Opponents && look.lands.empty()) {
            // Without a class, which is 0, it is a claw.
            if (effect.kind == Kind::Physical)
                look.lands = shoots || stabs ? "stab" : skill.classId ? "slash" : "claw";
            else
                look.lands = effect.kind == Kind::Magic ? "burst" : "sink";
            if (shoots)
                look.flies = "arrow";
            else if (effect.kind == Kind::Magic && effect.scope == skillConfig::Scope::FrontRow)
                look.flies = "bolt";
        }
    }
    return look;
}

std::unique_ptr<SkillEffect> SkillEffect::Create(std::string_view what, skillConfig::Element element) {
    auto effect = createNode("SkillEffect.ccbi");
    if (!effect) return nullptr;
    // "burst" with element 2 takes burst2_0.png to burst2_2.png, one for each moment.
    for (size_t i = 0; i < effect->mMoments.size(); ++i)
        UpdateFrame(effect->mMoments[i], Format("%s%d_%d.png", what, static_cast<int>(element), static_cast<int>(i)));
    const bool blow = what == "slash" || what == "stab" || what == "claw" || what == "dust";
    effect->Play(blow ? "blow" : what == "burst" ? "burst" : "aura");
    return effect;
}
