/*
 * Edits a filter and sort order for heroes on a draft, and publishes it on OK. OnLoaded() copies
 * the static choice into mChoice, the handlers change only that copy, and Refresh() redraws the
 * buttons from it. OnOk() writes it back and sends the news; closing in another way drops the
 * draft.
 */
#include "UIHeroOption.h"

#include "ChoiceButtons.h"
#include "Fill.h"
#include "Hero.h"
#include "News.h"

namespace {
// Flips the one bit that the button's tag names: 63 with tag 2 becomes 59, and a second press
// brings back 63.
void Toggle(int& choices, const Node* sender) {
    if (sender) choices ^= 1 << sender->Tag();
}
}  // namespace

void UIHeroOption::Bind(Binder<UIHeroOption>& layout) {
    layout.Member("mBg", &UIHeroOption::mBg);
    layout.Member("mClassBg", &UIHeroOption::mClassBg);
    layout.Member("mQualtiyBg", &UIHeroOption::mQualtiyBg);
    layout.Member("mLevelBg", &UIHeroOption::mLevelBg);
    layout.Member("mSortBg", &UIHeroOption::mSortBg);
    layout.Member("mSortTag", &UIHeroOption::mSortTag);
    layout.Press("OnClass", &UIHeroOption::OnClass);
    layout.Press("OnQuality", &UIHeroOption::OnQuality);
    layout.Press("OnLevel", &UIHeroOption::OnLevel);
    layout.Press("OnSort", &UIHeroOption::OnSort);
    layout.Press("OnSortDir", &UIHeroOption::OnSortDir);
    layout.Press("OnReset", &UIHeroOption::OnReset);
    layout.Press("OnOk", &UIHeroOption::OnOk);
    layout.Press("OnClose", &UIHeroOption::OnClose);
}

// A hero must pass all three groups, so a group with no bit set lets nobody through. Class and
// quality count from 1, bits from 0. Levels go by tens: 10 gives bit 0, 11 gives bit 1, 25 gives
// bit 2; the nine bits of 511 reach to level 90.
bool UIHeroOption::Lets(const Hero& hero) {
    const auto has = [](int choices, int bit) { return (choices >> bit & 1) != 0; };
    return has(s_class, hero.GetHeroClassType() - 1) && has(s_qualtiy, hero.quality - 1) &&
           has(s_level, (hero.level - 1) / 10);
}

void UIHeroOption::OnLoaded() {
    CloseOutside(mBg, On::Ended);
    mChoice = {s_class, s_qualtiy, s_level, s_sort, s_sortDir};
    Refresh();
}

void UIHeroOption::Refresh() {
    const auto among = [](int choices) { return [choices](int tag) { return (choices >> tag & 1) != 0; }; };
    LightUp(mClassBg, among(mChoice.classes));
    LightUp(mQualtiyBg, among(mChoice.qualities));
    LightUp(mLevelBg, among(mChoice.levels));
    // Sorting is a single choice, so the tag is compared whole and not as a bit.
    LightUp(mSortBg, [this](int tag) { return tag == mChoice.sort; });
    UpdateFrame(mSortTag, mChoice.lowestFirst ? "sortTag1.png" : "sortTag0.png");
}

void UIHeroOption::OnClass(Node* sender, int) {
    Toggle(mChoice.classes, sender);
    Refresh();
}

void UIHeroOption::OnQuality(Node* sender, int) {
    Toggle(mChoice.qualities, sender);
    Refresh();
}

void UIHeroOption::OnLevel(Node* sender, int) {
    Toggle(mChoice.levels, sender);
    Refresh();
}

void UIHeroOption::OnSort(Node* sender, int) {
    if (sender) mChoice.sort = sender->Tag();
    Refresh();
}

void UIHeroOption::OnSortDir(Node*, int) {
    mChoice.lowestFirst = !mChoice.lowestFirst;
    Refresh();
}

void UIHeroOption::OnReset(Node*, int) {
    // Resets the draft only; the lists keep their choice until OK.
    mChoice = {};
    Refresh();
}

void UIHeroOption::OnOk(Node*, int) {
    s_class = mChoice.classes;
    s_qualtiy = mChoice.qualities;
    s_level = mChoice.levels;
    s_sort = mChoice.sort;
    s_sortDir = mChoice.lowestFirst;
    // Sent after the statics are written, because listeners read them through Lets() and s_sort.
    Events::Instance().Send(News::HeroesChosen);
    Remove();
}
