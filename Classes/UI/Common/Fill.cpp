/*
 * Writes values into labels, buttons, bars and pictures, with the format and colour that belong to
 * each. Pointers to what is filled may be null, and then nothing is drawn, so a layout can leave
 * parts out. The functions for prices and materials also return whether the player has enough, and
 * do so without a label too. Prices pass through UpdatePrice, which remembers the last one in the
 * label's data.
 */
#include "Fill.h"

#include <algorithm>

#include "Button.h"
#include "DataHelper.h"
#include "EntityManager.h"
#include "Equipment.h"
#include "Format.h"
#include "Messages.h"
#include "NineSlice.h"
#include "Recruits.h"
#include "Roster.h"
#include "Sprite.h"
#include "Text.h"
#include "Touches.h"
#include "TownState.h"
#include "formulaConfig.h"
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

void UpdateParagraph(Label* label, std::string_view text) {
    // Relies on the order of Language, where the Chinese ones come first. Their paragraphs begin
    // with eight spaces, others with none.
    const bool isChinese = TextLanguage() <= Language::TraditionalChinese;
    UpdateLable(label, std::string(isChinese ? 8 : 0, ' ').append(text));
}

void Fit(Label& label, float room) {
    // Only ever shrinks: a width of 200 in a room of 150 gives 0.75, a width of 100 gives 1. The
    // lower bound of 1 avoids a division by zero for an empty label.
    label.SetScale(std::min(1.f, room / std::max(label.ContentSize().width, 1.f)));
}

std::string Grouped(int number) {
    return Format("%'d", number);
}

void UpdateCoin(Label* label, int coins) {
    UpdateLable(label, Grouped(coins));
}

// A price that rises by itself takes the finger off its button: whoever is about to press has read the lower one.
static bool UpdatePrice(Label* label, int price, bool enough) {
    if (!label) return enough;
    // The label's data holds the price shown last, so nothing else may be kept there. Going from
    // 50 to 60 is a rise; going from 0 to 50 is not, because 0 also stands for no price yet.
    const int before = label->Data();
    label->SetData(price);
    Button* const button = label->Ancestor<Button>();
    if (price > before && before > 0 && button) Touches::Instance().LetGoIfByItself(*button);
    UpdateCoin(label, price);
    label->SetTint(enough ? Color::Green : Color::Red);
    return enough;
}

bool UpdateNeedCoin(Label* label, int coins) {
    return UpdatePrice(label, coins, OpenTown().IsEnoughCoin(coins));
}

bool UpdateNeedDiamond(Label* label, int diamonds) {
    return UpdatePrice(label, diamonds, OpenTown().IsEnoughDiamond(diamonds));
}

void UpdateTime(Label* label, int seconds) {
    // What is overdue shows as zero. 3725 seconds become 01:02:05, and the hours are not limited
    // to a day.
    seconds = std::max(seconds, 0);
    UpdateLable(label, Format("%.2d:%.2d:%.2d", seconds / 3600, seconds / 60 % 60, seconds % 60));
}

void UpdateTime2(Label* label, int seconds) {
    seconds = std::max(seconds, 0);
    // Below an hour the hours are left out: 754 seconds are 12:34, but 3600 are 01:00:00.
    if (seconds >= 3600) return UpdateTime(label, seconds);
    UpdateLable(label, Format("%.2d:%.2d", seconds / 60, seconds % 60));
}

void UpdateAttrLable(Label* label, int change) {
    // Only a gain needs a sign added, since a loss brings its own minus. Zero is plain and white.
    UpdateLableWithColor(label, Format(change > 0 ? "+%'d" : "%'d", change),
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

void UpdateEmpty(Label* label, int message, bool empty) {
    if (!label) return;
    label->SetText(Helper::TextFromCode(message));
    // Hides or shows the parent, so whatever else lies in it goes along with the message.
    label->Parent()->SetVisible(empty);
}

bool UpdateItemLable(Label* label, int itemKey, int need) {
    const int have = DataHelper::CountOf(OpenTown().bag, itemKey);
    UpdateLableWithColor(label, Format("%'d/%'d", have, need), have >= need ? Color::Green : Color::Red);
    return have >= need;
}

bool UpdateResInfo(Button* button, Label* label, int material, int need) {
    constexpr float edge = 4;
    // Without a need the whole place disappears, and the answer is true, so that an unused
    // material never counts as lacking.
    if (button) button->Parent()->SetVisible(need > 0);
    if (need <= 0) return true;
    if (button) button->SetTag(material);
    UpdateFrame(button, GoodsPicture(material));
    const bool enough = UpdateItemLable(label, material, need);
    // Leaves 4 free on either side: in a place 100 wide, the text shrinks once it is wider than
    // 92.
    if (button && label) Fit(*label, button->Parent()->ContentSize().width - 2 * edge);
    return enough;
}

namespace {
struct SortKind {
    const char* format;
    int attribute = -1;
};
using namespace Attribute;
// The kind is the index into this table, and the constants below name four of its places, so a new
// row in between shifts them. Rows without an attribute keep -1 and get their value in another
// way.
constexpr SortKind kSortKinds[] = {{"Lv.%d"},
                                   {"At:%'d", Attack},
                                   {"AtM:%'d", MagicAttack},
                                   {"Df:%'d", Defence},
                                   {"DfM:%'d", MagicDefence},
                                   {"Hp:%'d", HP},
                                   {"Re:%'d", Recovery},
                                   {"Qu:%d"},
                                   {"Mp:%'d", MP},
                                   {"Agi:%'d", Agility},
                                   {"Luk:%'d", Luck},
                                   {"Pw:%'d"},
                                   {"Id:%d"}};
constexpr int kLevel = 0, kQuality = 7, kScore = 11, kArrival = 12;
}  // namespace

void ShowEquAttr(Label* label, int itemKey, int kind) {
    // Equipment has no score and no arrival, so those kinds leave the label as it was. Of the
    // kinds that remain, only level and quality lack an attribute, and both are handled before
    // EquAttribute is asked.
    if (kind < kLevel || kind >= kScore) return;
    const auto& [format, attribute] = kSortKinds[kind];
    const int value = kind == kLevel     ? formulaConfigMgr::Instance()[itemKey].lv
                      : kind == kQuality ? itemConfig::QualityOf(itemKey)
                                         : Helper::EquAttribute(itemKey, attribute);
    UpdateLable(label, Format(format, value));
}

void UpdateAttr(Label* label, int kind, const Hero& hero) {
    // Heroes can show every kind, up to and including the last.
    if (kind < kLevel || kind > kArrival) return;
    UpdateLable(label, Format(kSortKinds[kind].format, Helper::SortValue(hero, kind)));
}

void ShowHero(const Hero& hero, const HeroPortrait& into) {
    UpdateFrame(into.quality, Format("char_quality_0%d.png", hero.quality));
    UpdateFrame(into.icon, hero.GetTxSFileName());
    UpdateLable(into.level, Format("Lv.%d", hero.level));
    UpdateLable(into.name, hero.GetName(false));
    if (into.follow) into.follow->SetVisible(hero.attention > 0);
}

Color QualityColor(int quality) {
    // Qualities outside the range take the nearest colour: 0 is white like 1, and 7 looks like 5.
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
    // The key of a material names its picture directly; any other key is turned into the item's id
    // first.
    return Format("%d.png", DataHelper::IsMaterial(key) ? key : itemConfig::IdOf(key));
}

void UpdateBar(NineSlice* fill, float share) {
    // A share above 1 is cut off here, while StretchBar itself lets a bar grow beyond its picture.
    StretchBar(fill, std::min(share, 1.f));
}

void StretchBar(NineSlice* fill, float widths) {
    if (!fill) return;
    const Size picture = fill->PictureSize();
    const Insets ends = fill->BorderInsets();
    // Never narrower than its two ends, which can't be squeezed: with a picture of 100 and ends of
    // 10 each, a share of 0.05 is drawn 20 wide instead of 5. At zero the bar is hidden, so this
    // least width does not look like a rest.
    fill->SetPreferredSize({std::max(picture.width * widths, ends.left + ends.right), picture.height});
    fill->SetVisible(widths > 0);
}

void UpdateFrame(Sprite* sprite, std::string_view picture) {
    if (sprite) sprite->SetPicture(picture);
}

void UpdateFrame(NineSlice* panel, std::string_view picture) {
    if (!panel) return;
    // Remembered and set again, so that the panel keeps the size of its layout whatever size the
    // new picture has.
    const Size size = panel->PreferredSize();
    if (panel->SetPicture(picture)) panel->SetPreferredSize(size);
}

void UpdateFrame(Button* button, std::string_view picture, std::string_view pressed) {
    // If the normal picture can't be set, the other states keep theirs, so the button does not end
    // up with a mixture.
    if (!button || !button->SetPicture(picture)) return;
    button->SetPicture(picture, Button::State::Disabled);
    button->SetPicture(pressed.empty() ? picture : pressed, Button::State::Highlighted);
}
