/*
 * Leads through a merge in two steps on one screen. The state is mMain: 0 while the strip offers
 * the hero who shall rise, then his id while it offers those who may go for him. Pair turns mMain
 * and the strip's choice into the two heroes; Refresh redraws figures and talents when the choice
 * changes, and Follow renews only names, values and hint. OnSave takes each step forward and
 * OnClear goes back to the first. The dialog at the end keeps ids, words its question anew from
 * them, and returns to OnSave without a sender to go on.
 */
#include "UIHeroMerge.h"

#include <algorithm>

#include "Director.h"
#include "EntityManager.h"
#include "Fill.h"
#include "Format.h"
#include "HeroBars.h"
#include "KeepUp.h"
#include "Merge.h"
#include "Messages.h"
#include "MyArmature.h"
#include "Roster.h"
#include "SkillItems.h"
#include "UITextTip.h"
#include "UITriumph.h"
#include "qualityConfig.h"

namespace {

// Places in the member arrays. mNames and mNobody have only two entries, so Result must not be
// used with them.
enum { Main, Material, Result };

// Only positive ids count as talents, so the default -1 for without leaves none of them out.
std::vector<int> TalentsOf(const Hero& hero, int without = -1) {
    std::vector<int> talents;
    for (const auto& [id, value] : hero.talents)
        if (id > 0 && id != without) talents.push_back(id);
    return talents;
}

// Chooses one of three texts, preceded by a line about luck when main could lose a talent. If
// material is the better hero, both are compared; otherwise, if main becomes younger, his new age
// is told: with age 40 and 3 years taken off, the text gets 37. With no years to take off, only
// the name of the one who leaves is given.
std::string Question(const Hero& main, const Hero& material) {
    constexpr int younger = 3157, asOldAsBefore = 3443, compared = 3444;
    const std::string leaves = material.GetName(false), stays = main.GetName(false);
    const int years = Helper::MergeYears(main, material);
    const auto grade = [](const Hero& hero) { return qualityConfigMgr::Instance()[hero.quality].name; };
    const std::string luck =
        Helper::LosableTalent(main, material) != -1 ? Helper::TextFromCode(kLuckyTalent) + '\n' : std::string();
    // Tested before the years, so that giving away the better hero is pointed out even when main
    // would grow younger by it.
    if (Helper::IsBetter(material, main))
        return luck + Helper::TextFromCode(compared, leaves, grade(material), material.BattleScore(), stays,
                                           grade(main), main.BattleScore());
    if (years > 0) return luck + Helper::TextFromCode(younger, leaves, stays, main.age - years);
    return luck + Helper::TextFromCode(asOldAsBefore, leaves);
}

}  // namespace

void UIHeroMerge::Bind(Binder<UIHeroMerge>& layout) {
    layout.Member("mStrip", &UIHeroMerge::mStrip);
    layout.Members("mSpine", &UIHeroMerge::mSpines);
    layout.Members("mQuality", &UIHeroMerge::mQualities);
    layout.Members("mName", &UIHeroMerge::mNames);
    layout.Members("mTalents", &UIHeroMerge::mTalents);
    layout.Members("mStar", &UIHeroMerge::mStars);
    BindAttributes(layout, &UIHeroMerge::mValues, 0);
    BindAttributes(layout, &UIHeroMerge::mGains, 1);
    layout.Member("mResult", &UIHeroMerge::mResult);
    layout.Members("mNobody", &UIHeroMerge::mNobody);
    layout.Member("mNoResult", &UIHeroMerge::mNoResult);
    layout.Member("mAge", &UIHeroMerge::mAge);
    layout.Member("mAge2", &UIHeroMerge::mAge2);
    layout.Member("mHint", &UIHeroMerge::mHint);
    layout.Member("mBtnStep1", &UIHeroMerge::mBtnStep1);
    layout.Press("OnClear", &UIHeroMerge::OnClear);
    layout.Press("OnSave", &UIHeroMerge::OnSave);
}

// The filter looks mMain up whenever it is called instead of holding a hero. Setting mMain and
// loading the strip again is therefore enough to narrow or widen the choice, and a settled hero
// who no longer exists lets everybody through again.
void UIHeroMerge::OnEntered() {
    mStrip->shows = [this](const Hero& hero) {
        const Hero* main = EntityManager::Instance()->GetEntityFromID(mMain);
        return !main || Helper::IsCanMerge(*main, hero);
    };
    mStrip->onChoice = [this] { Refresh(); };
    mStrip->Load();
    // Follow and not Refresh, as the latter would build the figures and talent lists again each
    // time.
    KeepUp(*this, [this] { Follow(); });
}

// Until a hero is settled, the strip's choice stands in the first place and the second is null;
// afterwards the choice moves to the second. The second is never set without the first, and the
// callers rely on this when they test only Material and then use both. If the settled hero is
// gone, his id finds nobody and the first case holds again.
std::array<const Hero*, 2> UIHeroMerge::Pair() const {
    const Hero* main = EntityManager::Instance()->GetEntityFromID(mMain);
    return {main ? main : mStrip->Chosen(), main ? mStrip->Chosen() : nullptr};
}

void UIHeroMerge::Refresh() {
    const auto shown = Pair();
    for (int i : {Main, Material}) {
        const Hero* hero = shown[i];
        // The parent is hidden for an empty place, so the old figure may stay in it until somebody
        // else comes.
        mSpines[i]->Parent()->SetVisible(hero);
        if (!hero) continue;
        // Without this the new figure would stand on top of the last one.
        mSpines[i]->RemoveAllChildren();
        MyArmature::create(hero, mSpines[i], 0, 0, {}, hero->GetAniFileName(), 0.26f, "stand", true);
        // The pictures count from 0 and the grades from 1: quality 3 shows sx_chenghao2_.png.
        UpdateFrame(mQualities[i], Format("sx_chenghao%d_.png", hero->quality - 1));
        ShowTalents(mTalents[i], TalentsOf(*hero));
    }
    mResult->SetVisible(shown[Material]);
    // Only the first of the two is set here. The one for Material also depends on the hurdle, so
    // ShowHurdle sets it, which Follow calls below.
    mNobody[Main]->SetVisible(!shown[Main]);
    if (shown[Material]) ShowResult(*shown[Main], *shown[Material]);
    Follow();
}

void UIHeroMerge::Follow() {
    const auto shown = Pair();
    for (int i : {Main, Material})
        if (const Hero* hero = shown[i])
            UpdateLable(mNames[i], Helper::LevelAndName(hero->level, hero->GetName(false)));
    if (shown[Material]) ShowValues(*shown[Main], *shown[Material]);
    ShowHurdle();
}

// Finds out why the chosen hero can't go on, and from that sets the hint, the button and the signs
// for the next step. It looks for a reason only while there is no material; a complete pair leaves
// the hint empty and the button enabled.
void UIHeroMerge::ShowHurdle() {
    constexpr int tooYoung = 2026, nobodyFits = 3030, nothingToGain = 3442;
    const Hero* main = EntityManager::Instance()->GetEntityFromID(mMain);
    const auto shown = Pair();
    std::string hurdle;
    if (const Hero* first = shown[Main]; first && !shown[Material]) {
        const auto fits = [first](const Hero* hero) { return Helper::IsCanMerge(*first, *hero); };
        // With a settled hero, an empty choice in the strip is taken to mean that nobody fits.
        // Before that the strip still shows everybody, so the heroes themselves are searched for a
        // partner.
        const bool nobody = main || std::ranges::none_of(Helper::UpdateJobNum(-1, false), fits);
        // The order decides which reason is told when several hold. A hero of the best grade
        // without a partner hears that there is nothing to gain, not that he is too young; the
        // level matters only until he is settled.
        if (nobody && first->quality >= Helper::kBestGrade)
            hurdle = Helper::TextFromCode(nothingToGain);
        else if (!main && first->level < Helper::MergeLevel(*first))
            hurdle = Helper::TextFromCode(tooYoung, Helper::MergeLevel(*first));
        else if (nobody)
            hurdle = Helper::TextFromCode(nobodyFits);
    }
    mBtnStep1->SetEnabled(shown[Main] && hurdle.empty());
    UpdateLable(mHint, hurdle);
    // These stay visible when nobody is chosen at all, as the hurdle is empty then too, though the
    // button is disabled.
    for (Node* nextStep : {mNobody[Material], mNoResult}) nextStep->SetVisible(!shown[Material] && hurdle.empty());
}

// Draws what a successful merge gives, without changing either hero. HeroMergeAlg decides the real
// outcome later and may report a failure.
void UIHeroMerge::ShowResult(const Hero& main, const Hero& material) {
    const int grade = std::min(main.quality + 1, Helper::kBestGrade), lost = Helper::LosableTalent(main, material);
    mSpines[Result]->RemoveAllChildren();
    MyArmature::create(&main, mSpines[Result], 0, 0, {}, main.GetAniFileName(), 0.26f, "stand", true);
    UpdateFrame(mQualities[Result], Format("sx_chenghao%d_.png", grade - 1));
    // From quality 2 the grade is 3, so stars 0 to 2 get star_3.png and the others star_2.png.
    // mStars has five entries, so kBestGrade must not exceed five.
    for (int star = 0; star < Helper::kBestGrade; ++star)
        UpdateFrame(mStars[star], grade > star ? "star_3.png" : "star_2.png");
    // The talent that may be lost is left out of the list, and the last argument says that this
    // was done. When lost is -1, the list is complete.
    ShowTalents(mTalents[Result], TalentsOf(main, lost), lost != -1);
}

// Both sets of attributes are taken at the same level, so the gain comes from the grade alone. At
// the best grade the two sets are computed from the same arguments.
void UIHeroMerge::ShowValues(const Hero& main, const Hero& material) {
    const int grade = std::min(main.quality + 1, Helper::kBestGrade);
    ShowGains(mValues, mGains, main.AttrAt(main.level, main.quality, {}), main.AttrAt(main.level, grade, {}));
    UpdateLable(mAge, Helper::TextFromCode(Helper::kAge, main.age));
    UpdateLableWithColor(mAge2, Format("-%d", Helper::MergeYears(main, material)), Color::Green);
}

// Both values have to be reset before Load, because the strip's filter reads mMain while it
// decides whom to show.
void UIHeroMerge::OnClear(Node*, int) {
    mMain = 0;
    mStrip->givesAway = false;
    mStrip->Load();
}

// The first press settles the hero who rises, the second asks or merges. The conditions are tested
// again here although the strip and the button reflect them, since heroes change while the screen
// is open. Nothing happens without a choice in the strip.
void UIHeroMerge::OnSave(Node* sender, int) {
    Hero *main = EntityManager::Instance()->GetEntityFromID(mMain), *chosen = mStrip->Chosen();
    if (!chosen) return;
    if (!main) {
        // No message is needed, as ShowHurdle disables the button for such a hero and gives a
        // reason in the hint.
        if (chosen->level < Helper::MergeLevel(*chosen)) return;
        mMain = chosen->id;
        mStrip->givesAway = true;
        return mStrip->Load();
    }
    if (const std::string why = Helper::WhyHeStays(*chosen); !why.empty()) return UITextTip::Say(why);
    if (!Helper::IsCanMerge(*main, *chosen)) {  // he has outgrown the other
        // Loading again runs the filter with the present values, so the strip drops those who no
        // longer fit.
        mStrip->Load();
        return UITextTip::Say(Helper::kHasChanged);
    }
    // The dialog calls back with a null sender, which skips this line; otherwise its answer would
    // open the question once more. Turning asks off doesn't silence the question when the better
    // hero would go.
    if (sender && (asks || Helper::IsBetter(*chosen, *main))) return UIHeroMergeDlg::Ask(*main, *chosen);
    Merge(*main, *chosen);
}

// HeroMergeAlg tells the result in one number: kFailed, the id of an inherited talent when
// positive, or no talent. The rise in grade shows only in main, so his old quality is kept before
// the call. A higher grade or a new talent is celebrated, anything else is told as a failure.
// After the call, material is not used again.
void UIHeroMerge::Merge(Hero& main, Hero& material) {
    constexpr int inherited = 2284, failed = 2362;
    const int grade = main.quality, gained = Helper::HeroMergeAlg(main, material);
    std::string text(qualityConfigMgr::Instance()[main.quality].name);
    if (gained == Helper::kFailed) text += '\n' + Helper::TextFromCode(failed);
    if (gained > 0) text += '\n' + Helper::TextFromCode(inherited, giftConfigMgr::Instance()[gained].name);
    if (main.quality > grade || gained > 0)
        UITriumph::Show(&main, main.quality, main.GetName(false), text);
    else
        UITextTip::Say(failed);
    // The strip has to offer everybody again before it can show main, whom the filter of the
    // second step might hide.
    OnClear(nullptr, Released);
    mStrip->Show(main.id);
}

void UIHeroMergeDlg::Bind(Binder<UIHeroMergeDlg>& layout) {
    layout.Member("mTextTip1", &UIHeroMergeDlg::mTextTip1);
    layout.Member("mTextTip2", &UIHeroMergeDlg::mTextTip2);
    layout.Press("OnYes", &UIHeroMergeDlg::OnYes);
    layout.Press("OnNo", &UIHeroMergeDlg::OnNo);
    layout.Press("OnCheckDlg", &UIHeroMergeDlg::OnCheckDlg);
}

void UIHeroMergeDlg::OnLoaded() {
    constexpr int neverAgain = 2348;
    UpdateLable(mTextTip2, Helper::TextFromCode(neverAgain));
}

// Keeps ids and no pointers, as either hero may be gone by the time the question is answered.
// AskAnew writes the text before the dialog joins the scene.
void UIHeroMergeDlg::Ask(const Hero& main, const Hero& material) {
    auto dialog = createNode("UIHeroMergeDlg.ccbi");
    if (!dialog) return;
    dialog->mMain = main.id;
    dialog->mMaterial = material.id;
    dialog->AskAnew();
    Director::Instance().RunningScene()->Add(std::move(dialog));
}

// Over means that the pair no longer exists, no longer fits, or that the material has a reason to
// stay, which is told. Otherwise the question is built from the present values, so a new age or
// score makes it Changed.
LiveQuestion::Now UIHeroMergeDlg::AskAnew() {
    const Hero* main = EntityManager::Instance()->GetEntityFromID(mMain);
    const Hero* material = EntityManager::Instance()->GetEntityFromID(mMaterial);
    if (!main || !material || !Helper::IsCanMerge(*main, *material)) return Now::Over;
    if (const std::string why = Helper::WhyHeStays(*material); !why.empty()) {
        UITextTip::Say(why);
        return Now::Over;
    }
    const std::string question = Question(*main, *material);
    // Compared before the label is overwritten, or each answer would be Same.
    const bool same = question == mTextTip1->Text();
    UpdateLable(mTextTip1, question);
    mTextTip2->Parent()->SetVisible(!Helper::IsBetter(*material, *main));  // this is always asked
    return same ? Now::Same : Now::Changed;
}

// No member is used after Remove. OnSave gets a null sender, so it runs its checks again but not
// the question.
void UIHeroMergeDlg::OnYes(Node*, int) {
    if (!StillAsks()) return;
    Remove();
    if (UIHeroMerge::Self()) UIHeroMerge::Self()->OnSave(nullptr, Released);
}

// The flag belongs to UIHeroMerge, so the choice outlasts this dialog but not that screen. The box
// is highlighted when asks is off.
void UIHeroMergeDlg::OnCheckDlg(Node* sender, int) {
    if (!UIHeroMerge::Self()) return;
    bool& asks = UIHeroMerge::Self()->asks;
    asks = !asks;
    if (auto* box = dynamic_cast<Button*>(sender)) box->SetHighlighted(!asks);
}
