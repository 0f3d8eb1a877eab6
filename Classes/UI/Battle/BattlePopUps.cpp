/*
 * Fills the short-lived signs of a watched fight: damage numbers, skill names, potions and the
 * loading cover. The Bind methods connect fields and closing calls to the layouts, so a layout
 * must be loaded before its text or picture can be set. StepBackMusic lowers the music for the
 * banners that end a floor.
 */
#include "BattlePopUps.h"

#include "Audio.h"
#include "Fill.h"
#include "Format.h"
#include "Store.h"

void StepBackMusic(bool back, int volume) {
    const int chosen = Store::GetInt("music", 100);
    // Stepping back only ever lowers the music: with 20 asked for, a choice of 100 drops to 20,
    // while a choice of 10 stays as it is.
    if (back && chosen <= volume) return;
    Audio::Instance().SetMusicVolume(static_cast<float>(back ? volume : chosen) / 100);
}

void AttackEffect::Bind(Binder<AttackEffect>& layout) {
    layout.Member("mEffect", &AttackEffect::mEffect);
    layout.Call("OnClose", &AttackEffect::OnClose);
}

void UIBattleDamge::Bind(Binder<UIBattleDamge>& layout) {
    layout.Member("nDamge", &UIBattleDamge::nDamge);
    layout.Call("OnFinish", &UIBattleDamge::OnFinish);
}

void UIBattleDamge::ShowDamgeNum(Node* parent, Vec2 position, float scaleX, int value, int kind) {
    constexpr int kAbove = 999;
    if (value < 1) return;
    auto number = createNode("UIBattleDamge.ccbi");
    if (!number) return;
    number->SetPosition(position);
    number->SetScaleX(scaleX);
    // Other kinds keep the font that the layout brings.
    if (kind == Magic || kind == Heal) number->nDamge->SetFont(kind == Magic ? "magic.fnt" : "heal.fnt");
    number->nDamge->SetText(Format("%d", value));
    parent->Add(std::move(number), kAbove, kAbove);
}

void UIShowSkillName::Bind(Binder<UIShowSkillName>& layout) {
    layout.Member("mText", &UIShowSkillName::mText);
    layout.Call("OnClose", &UIShowSkillName::OnClose);
}

void UIShowSkillName::Show(const skillConfig& skill) {
    mText->SetText(skill.name);
    // The first kind that fits decides, so a skill that does both blows and healing shows red.
    // Without a match the layout's colour stays.
    if (skill.Does(skillConfig::Kind::Physical))
        mText->SetTint({255, 128, 112});
    else if (skill.Does(skillConfig::Kind::Magic))
        mText->SetTint({128, 200, 255});
    else if (skill.Does(skillConfig::Kind::Heal))
        mText->SetTint({150, 232, 110});
}

void UIShowProp::Bind(Binder<UIShowProp>& layout) {
    layout.Member("mIcon", &UIShowProp::mIcon);
}

void UIShowProp::ShowProp(int prop) {
    UpdateFrame(mIcon, GoodsPicture(prop));
}

std::unique_ptr<UIBattleLoading> UIBattleLoading::createNode(const char* tip, std::string_view layout) {
    // The old cover goes even if the new one then fails to load, in which case the result is null.
    if (Self()) Self()->Remove();
    auto cover = Screen::createNode(layout);
    if (cover && tip) cover->mTip->SetText(tip);
    return cover;
}

void UIBattleLoading::Bind(Binder<UIBattleLoading>& layout) {
    layout.Member("mTip", &UIBattleLoading::mTip);
    layout.Call("OnClose", &UIBattleLoading::OnClose);
}
