/*
 * Fills the items of three lists and answers the presses on them. UpdateInfo keeps the number it
 * was given and sets pictures and texts from it; OnInfo later looks the same number up in the
 * config tables and hands a title and a text to Tell. ShowTalents builds on this: it creates the
 * plates, lets UpdateInfo size each one, and only then can place it, since a plate's width comes
 * from its name.
 */
#include "SkillItems.h"

#include <algorithm>

#include "Fill.h"
#include "Format.h"
#include "Messages.h"
#include "ScrollView.h"
#include "UISKillInfo.h"
#include "giftConfig.h"
#include "skillConfig.h"

namespace {
constexpr float kWidestPlate = 200, kPlateMargin = 20;

// The texts are copied because ShowInfo takes C strings and a string_view need not end with a
// zero. The copies live until the call returns.
void Tell(std::string_view title, std::string_view text) {
    UISKillInfo::ShowInfo(nullptr, {}, std::string(title).c_str(), std::string(text).c_str());
}

// The group is looked at first, so a harmful talent among the special ones still gets the special
// plate.
const char* PlateOf(const giftConfig& talent) {
    if (talent.talentGroup == giftConfig::SpecialTalents) return "gift_lb1.png";
    return talent.harmful ? "gift_lb2.png" : "gift_lb0.png";
}
}  // namespace

void UITalentItem::Bind(Binder<UITalentItem>& layout) {
    layout.Member("mBtn", &UITalentItem::mBtn);
    layout.Press("OnInfo", &UITalentItem::OnInfo);
}

// Both numbers are kept before the button is checked, because OnInfo reads them at a later press.
// With any `pending` but -1 neither the name nor the talent's own plate is shown.
void UITalentItem::UpdateInfo(int talentId, int pending) {
    mTalent = talentId;
    mPending = pending;
    if (!mBtn) return;
    const giftConfig& talent = giftConfigMgr::Instance()[talentId];
    UpdateFrame(mBtn, pending == -1 ? PlateOf(talent) : "gift_lb3.png");
    mBtn->SetTitle(pending == -1 ? std::string_view(talent.name) : "??? ");
    Label& title = *mBtn->TitleLabel();
    // A title 230 wide makes 250 with its margin: it is scaled by 200 / 250 = 0.8 to 184, on a
    // plate of 200. One that is 100 wide keeps its scale and gets a plate of 120.
    const float width = title.ContentSize().width + kPlateMargin;
    title.SetScale(std::min(kWidestPlate / width, 1.f));
    mBtn->SetPreferredSize({std::min(width, kWidestPlate), mBtn->PreferredSize().height});
    SetContentSize(mBtn->PreferredSize());
    mBtn->SetPosition(ContentSize().width / 2, ContentSize().height / 2);
}

void UITalentItem::OnInfo(Node*, int) {
    // A pending talent must not give itself away here either, so its text is a general one and
    // mTalent isn't looked up.
    if (mPending != -1) return Tell(Helper::TextFromCode(2282), Helper::TextFromCode(kLuckyTalent));
    const giftConfig& talent = giftConfigMgr::Instance()[mTalent];
    const bool hisAlone = talent.talentGroup == giftConfig::SpecialTalents;
    Tell(std::string(talent.name) + (hisAlone ? Helper::TextFromCode(2268) : ""), talent.description);
}

void ShowTalents(ScrollView* view, std::vector<int> talents, bool andASecret) {
    constexpr float gap = 10;
    constexpr int secret = 0;
    if (andASecret) talents.push_back(secret);
    if (!view) return;
    view->RemoveAllChildren();
    const Size room = view->ViewSize();
    std::vector<UITalentItem*> plates;
    Vec2 at;
    for (const int talent : talents) {
        auto item = UITalentItem::createNode("UITalentItem2.ccbi");
        if (!item) return;
        item->UpdateInfo(talent, talent == secret ? secret : -1);
        const Size size = item->ContentSize();
        // In a view 500 wide, plates of 200 start at 0 and 210; a third would end at 620, so it
        // opens the next line. The check for at.x > 0 keeps a plate wider than the view from
        // leaving an empty line above it. Lines are as far apart as the plate is high plus the
        // gap, which counts on plates of one height.
        if (at.x > 0 && at.x + size.width > room.width) at = {0, at.y + size.height + gap};
        // For now y is the distance of the plate's lower edge from the top, growing downwards.
        item->SetPosition(at.x, at.y + size.height);
        at.x += size.width + gap;
        plates.push_back(view->Add(std::move(item)));
    }
    // The text hangs by its upper left corner from the top of the view, which is also the top of
    // the content, since without plates the content is just as high as the view.
    if (plates.empty()) {
        constexpr int none = 3176;
        Label* text = view->Add(Label::Create(Helper::TextFromCode(none)));
        text->SetAnchor({0, 1});
        text->SetPosition(0, room.height);
    }
    // The lines were counted from the top.
    const float height = std::max(plates.empty() ? 0 : plates.back()->Position().y, room.height);
    // Turns the distances round, as y grows upwards. With a content height of 300, lines at 40 and
    // 90 move to 260 and 210. The height is at least that of the view, so a short list stands at
    // its top and not at its bottom.
    for (UITalentItem* plate : plates) plate->SetPosition(plate->Position().x, height - plate->Position().y);
    view->SetContentSize({room.width, height});
    view->SetOffset({0, view->MinOffset().y});
}

void UISkillItem::Bind(Binder<UISkillItem>& layout) {
    layout.Member("mBtn", &UISkillItem::mBtn);
    layout.Member("mLevel", &UISkillItem::mLevel);
    layout.Member("mGrade", &UISkillItem::mGrade);
    layout.Press("OnInfo", &UISkillItem::OnInfo);
}

// Pictures are numbered from one and ids from zero, so id 4 shows zy_5.png. The grade goes by the
// whole code, level included: 999 still gets roman_1.png, 1000 gets roman_2.png.
void UISkillItem::UpdateInfo(int skillCode) {
    constexpr int firstOfAdvancedClasses = 1000;
    mSkill = skillCode;
    UpdateFrame(mBtn, Format("zy_%d.png", skillConfig::IdOf(skillCode) + 1));
    UpdateLable(mLevel, Format("Lv.%d", skillConfig::LevelOf(skillCode)));
    UpdateFrame(mGrade, skillCode >= firstOfAdvancedClasses ? "roman_2.png" : "roman_1.png");
}

// The code is split again into id and level, so the text is the one for the level that the item
// shows.
void UISkillItem::OnInfo(Node*, int) {
    const int level = skillConfig::LevelOf(mSkill);
    const skillConfig& skill = skillConfigMgr::Instance().At(skillConfig::IdOf(mSkill), level);
    Tell(Helper::LevelAndName(level, skill.name), skill.desc);
}

void UIFeatureItem::Bind(Binder<UIFeatureItem>& layout) {
    layout.Member("mBtn", &UIFeatureItem::mBtn);
    layout.Press("OnInfo", &UIFeatureItem::OnInfo);
}

// Unlike the pictures of skills, these carry the talent's number unchanged: 12 shows jn_12.png.
void UIFeatureItem::UpdateInfo(int talentId) {
    mTalent = talentId;
    UpdateFrame(mBtn, Format("jn_%d.png", talentId));
}

void UIFeatureItem::OnInfo(Node*, int) {
    const giftConfig& talent = giftConfigMgr::Instance()[mTalent];
    Tell(talent.name, talent.description);
}
