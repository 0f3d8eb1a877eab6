#include "Fill.h"

#include <algorithm>

#include "Button.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "Equipment.h"
#include "Format.h"
#include "NineSlice.h"
#include "Recruits.h"
#include "Sprite.h"
#include "itemConfig.h"

void UpdateLable(Label* label, std::string_view text) {
    if (label) label->SetText(text);
}

void UpdateLable(Button* button, std::string_view text) {
    if (button) button->SetTitle(text);
}

void UpdateLableWithColor(Label* label, std::string_view text, Color color) {
    UpdateLable(label, text);
    if (label) label->SetTint(color);
}

void UpdateCoin(Label* label, int coins) {
    constexpr int thousand = 1000, million = 1000000, billion = 1000000000;
    if (coins < thousand || coins >= billion)
        UpdateLable(label, Format("%d", coins));
    else if (coins < million)
        UpdateLable(label, Format("%d,%.3d", coins / thousand, coins % thousand));
    else
        UpdateLable(label, Format("%d,%.3d,%.3d", coins / million, coins / thousand % thousand, coins % thousand));
}

void UpdateTime(Label* label, int seconds) {
    seconds = std::max(seconds, 0);
    UpdateLable(label, Format("%.2d:%.2d:%.2d", seconds / 3600, seconds / 60 % 60, seconds % 60));
}

void UpdateTime2(Label* label, int seconds) {
    seconds = std::max(seconds, 0);
    if (seconds >= 3600) return UpdateTime(label, seconds);
    UpdateLable(label, Format("%.2d:%.2d", seconds / 60, seconds % 60));
}

void UpdateAttrLable(Label* label, int change) {
    UpdateLableWithColor(label, Format(change > 0 ? "+%d" : "%d", change),
                         change > 0   ? Color::Green
                         : change < 0 ? Color::Red
                                      : Color::White);
}

void UpdateAttrLableEx(Label* label, int change) {
    UpdateAttrLable(label, change);
    if (label) label->SetVisible(change != 0);
}

void UpdateHeroCount(Label* label) {
    if (label) label->SetText(Format("%d/%d", EntityManager::Instance()->GetCount(), DataHelper::MaxPeople()));
}

bool UpdateItemLable(Label* label, int itemKey, int need) {
    const int have = DataHelper::CountOf(DataManager::Instance()->bag, itemKey);
    UpdateLableWithColor(label, Format("%d/%d", have, need), have >= need ? Color::Green : Color::Red);
    return have >= need;
}

bool UpdateResInfo(Button* button, Label* label, int material, int need) {
    if (button) button->Parent()->SetVisible(need > 0);
    if (need <= 0) return true;
    if (button) button->SetTag(material);
    UpdateFrame(button, GoodsPicture(material));
    return UpdateItemLable(label, material, need);
}

void ShowEquAttr(Label* label, int itemKey, int kind) {
    struct Shown {
        const char* format;
        int attribute;
    };
    using namespace Attribute;
    static constexpr Shown kinds[] = {
        {"Lv:%d", -1},   {"At:%d", Attack},   {"AtM:%d", MagicAttack}, {"Df:%d", Defence}, {"DfM:%d", MagicDefence},
        {"Hp:%d", HP},   {"Re:%d", Recovery}, {"Qu:%d", -1},           {"Mp:%d", MP},      {"Agi:%d", Agility},
        {"Luk:%d", Luck}};
    if (kind < 0 || kind >= static_cast<int>(std::size(kinds))) return;
    const auto& [format, attribute] = kinds[kind];
    const int value = kind == 0   ? itemConfigMgr::Instance()[itemKey / 10].level
                      : kind == 7 ? itemKey % 10
                                  : Helper::EquAttribute(itemKey, attribute);
    UpdateLable(label, Format(format, value));
}

Color QualityColor(int quality) {
    switch (std::clamp(quality, 1, 5)) {
        case 2:
            return {166, 232, 112};
        case 3:
            return {122, 196, 255};
        case 4:
            return {222, 150, 255};
        case 5:
            return {255, 206, 84};
    }
    return Color::White;
}

std::string GoodsPicture(int key) {
    return Format("%d.png", DataHelper::IsMaterial(key) ? key : key / 10);
}

void UpdateBar(NineSlice* fill, float share) {
    if (!fill) return;
    const Size whole = fill->PictureSize();
    const float width = whole.width * std::clamp(share, 0.f, 1.f);
    const Insets ends = fill->BorderInsets();
    fill->SetPreferredSize({width, whole.height});
    fill->SetVisible(width > ends.left + ends.right);
}

void UpdateFrame(Sprite* sprite, std::string_view picture) {
    if (sprite) sprite->SetPicture(picture);
}

void UpdateFrame(NineSlice* panel, std::string_view picture) {
    if (!panel) return;
    const Size size = panel->PreferredSize();
    if (panel->SetPicture(picture)) panel->SetPreferredSize(size);
}

void UpdateFrame(Button* button, std::string_view picture, std::string_view pressed) {
    if (!button || !button->SetPicture(picture)) return;
    button->SetPicture(picture, Button::State::Disabled);
    button->SetPicture(pressed.empty() ? picture : pressed, Button::State::Highlighted);
}
