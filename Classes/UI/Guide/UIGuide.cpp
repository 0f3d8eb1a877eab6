/*
 * Leads a new player through chapters of steps, darkening the screen around the control that a
 * step wants pressed. The node's tag chooses the chapter and mStep the step in it. Show starts a
 * step; from then on Update has MayGoOn look for the target, shows or hides the guide and moves
 * the light that Draw leaves open. The guide takes the touches itself, so Tapped presses the
 * target on the player's behalf and Next goes on. Behind the last step, Finish records the chapter
 * and removes the guide.
 */
#include "UIGuide.h"

#include <algorithm>

#include "Button.h"
#include "Canvas.h"
#include "Chapters.h"
#include "DataManager.h"
#include "Director.h"
#include "EntityManager.h"
#include "Fill.h"
#include "FindControls.h"
#include "Format.h"
#include "Messages.h"
#include "MissonBoard.h"
#include "MyArmature.h"
#include "NewGame.h"
#include "PanZoomLayer.h"
#include "PopUp.h"
#include "Slider.h"
#include "UICraft.h"
#include "UIHeroRecruit.h"
#include "UITipBar.h"
#include "buildingConfig.h"

namespace {

constexpr std::string_view kBack = "UICoinAndDiamond.OnBack";
constexpr int kWeaponShopPlot = 908;
constexpr float kPatience = 2;   // seconds, until what a step points at must have come up
constexpr int kFirstPlea = 123;  // the lines that the newcomers say

void FinishFirstJob() {
    auto& jobs = DataManager::Instance()->craft[Building::WeaponShop];
    if (!jobs.empty()) jobs.front().seconds = 0;
    if (UICraft::Self()) UICraft::Self()->ShowQueue();
}

// They have gone about their business while the player was thinking.
void CallHome() {
    EntityManager::Instance()->RecallAll();
}

Node* DaggersCell() {
    // Null while the craft screen is not open; Look then has no target and MayGoOn starts to
    // count.
    return UICraft::Self() ? UICraft::Self()->BringIntoView(kNoviceDagger) : nullptr;
}

bool SomebodyWaits() {
    return std::ranges::any_of(DataManager::Instance()->rRecord, [](const peopleInfo& who) { return who.classId > 0; });
}

// It would hang over the house that a step speaks of.
void ShowNews(bool shown) {
    if (UITipBar::Self()) UITipBar::Self()->SetVisible(shown);
}

// The node itself counts too, not only those above it.
bool HasAbove(const Node* node, int tag) {
    for (; node; node = node->Parent())
        if (node->Tag() == tag) return true;
    return false;
}

}  // namespace

// The table fills these fields by position, so their order matters and a new one belongs at the
// end.
struct UIGuide::Step {
    enum Manner {
        Presses,
        Closes,  // the press must close its screen
        Shows,   // only points at the house above this name, a tap anywhere goes on
    };
    int line = 0;                 // of the assistant; 0: nothing is left to say
    std::string_view press = {};  // the handler of what to press; empty: a tap anywhere goes on
    Manner manner = Presses;
    int within = NoTag;          // the tag of what holds it, where several things have that handler
    void (*before)() = nullptr;  // runs before the press
    bool (*again)() = nullptr;   // goes back to the step before this one, as long as it says so
    Node* (*cell)() = nullptr;   // what holds it in a list
};

// The place of a chapter is its tag, so the empty one must stay to keep those behind it in place.
// It cannot be shown, since Now reads a first step. Two steps back in a row close two screens, one
// after the other.
const std::vector<std::vector<UIGuide::Step>> UIGuide::sChapters = {
    {{102},
     {103, "MainTown.OnBtn04", Step::Shows},
     {104, "MainTown.OnBtn00", Step::Shows},
     {105, "MainTown.OnBtn02", Step::Shows}},
    {{106, "MainTown.OnBtn17"},
     {107, "UISceneBuild17.OnBtn0_"},
     {108, "UIHeroRecruit.OnCoinRefresh"},
     {109, "UIHeroRecruitItem.OnClick"},
     {110, "UIHeroRecruitSelect.OnSelect", Step::Closes, NoTag, nullptr, SomebodyWaits},
     {111, "UIHeroRecruit.OnMoneyRefresh"},
     {112, "UIHeroRecruitItem.OnClick"},
     {113, "UIHeroRecruitSelect.OnSelect", Step::Closes},
     {114, kBack, Step::Closes},
     {0, kBack, Step::Closes}},
    {},
    {{115, "UITownBottomMenuNew.OnBattleMap"},
     {116, "UIQuestItem.OnClick", Step::Presses, kFirstMission},
     {117, "UIMissonAward.OnClick", Step::Closes},
     {118, "UINewTeam.OnAuto", Step::Presses, NoTag, CallHome},
     {119, "UINewTeam.OnGoTaskClick", Step::Closes, NoTag, CallHome},
     {120, kBack, Step::Closes}},
    {{121}, {122, "UIGuide.OnWelcome"}, {125}},
    {{126},
     {127, "UIAddBuilding.OnBulding", Step::Presses, kWeaponShopPlot},
     {128, "UIAddBuildingDlg.OnOk", Step::Closes}},
    {{129, "MainTown.OnBtn05"},
     {130, "UIShopWeapon.OnManufacture"},
     {.line = 131, .press = "UICraftItem1.OnClick", .cell = DaggersCell},
     {132, "UICraft.OnMaking"},
     {133, "UICraftItem2.OnClick", Step::Presses, NoTag, FinishFirstJob},
     {134, "UIShopWeapon.OnShopSj"},
     {0, kBack, Step::Closes},
     {0, kBack, Step::Closes},
     {136}},
    {{137, "MainTown.OnBtn02"},
     {138, "UIAssociationl.OnPublishTask"},
     {139, "UIResQuestItem.OnSelect"},
     {140, "UIResQuestItemInfo.valueChanged1"},
     {142, kBack, Step::Closes},
     {0, kBack, Step::Closes},
     {143}},
};

void UIGuide::Bind(Binder<UIGuide>& layout) {
    layout.Member("mTalk", &UIGuide::mTalk);
    layout.Member("mHand", &UIGuide::mHand);
    layout.Member("mNext", &UIGuide::mNext);
    layout.Member("mRim", &UIGuide::mRim);
    layout.Member("mText", &UIGuide::mText);
    layout.Members("mGuest", &UIGuide::mGuests);
    layout.Members("mPlea", &UIGuide::mPleas);
    layout.Press("OnWelcome", &UIGuide::OnWelcome);
    layout.Press("OnSendAway", &UIGuide::OnSendAway);
    layout.Call("OnWalk", &UIGuide::OnWalk);
    layout.Call("OnStand", &UIGuide::OnStand);
}

UIGuide::UIGuide() {
    TakeAllTouches();  // and the back key
    // The guide's own listener takes over: it accepts every touch, and the tap counts when the
    // finger lifts.
    StopListening();
    Listen(TouchListener{.began = [](const TouchPtr&) { return true; },
                         .ended = [this](const TouchPtr& touch) { Tapped(touch->Location()); }});
}

void UIGuide::OnLoaded() {
    // Only the layout with guests has newcomers to present.
    if (!mGuests[0]) return;
    mNewcomers = Newcomers(-1);
    const int speakers = static_cast<int>(mPleas.size());  // come in any case
    // Each plea needs someone to say it: were there two pleas and one newcomer, two would be asked
    // for.
    if (std::ssize(mNewcomers) < speakers) mNewcomers = Newcomers(speakers);
    for (size_t i = 0; i < std::min(mGuests.size(), mNewcomers.size()); ++i)
        ShowFigure(mGuests[i], mNewcomers[i], 0.3f);
    for (size_t i = 0; i < mPleas.size(); ++i)
        UpdateLable(mPleas[i], Helper::TextFromCode2(kFirstPlea + static_cast<int>(i)));
}

void UIGuide::OnEntered() {
    ScheduleUpdate();
    Show();
}

// Update hides the news while the guide is seen, so they must come back whichever way it ends.
void UIGuide::OnLeaving() {
    ShowNews(true);
}

const UIGuide::Step& UIGuide::Now() const {
    return sChapters[Tag()][mStep];
}

void UIGuide::Show() {
    const Step& step = Now();
    // The target, the waiting time and the failed presses belong to one step and must not carry
    // over to the next.
    mTarget = {};
    mMissing = 0;
    mFailed = 0;
    mTalk->SetVisible(step.line != 0);
    mNext->SetVisible(step.press.empty() || step.manner == Step::Shows);
    UpdateLable(mText, Helper::TextFromCode2(step.line));
    Appear();
    // The layout has a timeline named after the line, such as "102".
    Play(Format("%d", step.line));
    Look();
}

void UIGuide::Appear() {
    mTalk->Play("say");
    KeepUntilSeen(*this);
}

// The way back is that of the screen on top, everything else the first of its kind.
void UIGuide::Look() {
    const Step& step = Now();
    if (step.press.empty()) return;
    const Control* known = mTarget.Get();
    // The scene is searched again only when the known control has gone, is hidden or is disabled.
    if (known && known->OnScreen() && known->VisibleInTree() && known->Enabled()) return;
    Node* place = step.cell ? step.cell() : Director::Instance().RunningScene();
    std::vector<Control*> found = place ? FindControls(*place, step.press) : std::vector<Control*>{};
    if (step.within != NoTag) std::erase_if(found, [&](const Control* at) { return !HasAbove(at, step.within); });
    // The last one found is taken for the screen on top. Finding none clears the target.
    mTarget = found.empty() ? nullptr : step.press == kBack ? found.back() : found.front();
}

// Says whether the guide may be seen in this frame. It may also change the step or remove the
// guide, and then says false so that Update goes no further with it.
bool UIGuide::MayGoOn(float dt) {
    Look();
    const std::string_view press = Now().press;
    // A tap anywhere and the guide's own buttons need no control from another screen.
    const bool inTown = press.empty() || press.starts_with("UIGuide.");
    if (inTown || mTarget) {
        mMissing = 0;
        return !Touches::IsCovered(inTown ? nullptr : mTarget.Get(), *this);
    }
    mMissing += dt;
    // For two seconds the guide stays as it was, shown or hidden, to give a screen time to open.
    if (mMissing < kPatience) return Visible();
    // If the way back is missing, its screen is already closed and the step counts as done. Any
    // other missing target ends the guide without recording the chapter. While something covers
    // the guide, it goes on waiting.
    if (!Touches::IsCovered(nullptr, *this)) press == kBack ? Next() : Remove();
    return false;
}

// In world coordinates, as Tapped compares it with the touch; empty without a target.
Rect UIGuide::Lit() const {
    const Control* target = mTarget.Get();
    if (!target) return {};
    const bool house = Now().press.starts_with("MainTown.");  // its button is far larger than what is drawn
    const Node* seen = house ? target->Parent() : target;
    Rect place = seen->ToWorld() * Rect{{}, seen->ContentSize()};
    constexpr float name = 26;  // hangs over the roof
    if (house) place.size.height += name;
    // A slider of 100 by 20 is lit as 140 by 32, starting 20 further left and 6 lower.
    constexpr Vec2 knob{20, 6};  // stands out on all sides of its slider
    if (dynamic_cast<const Slider*>(target))
        place = {place.origin - knob, {place.size.width + 2 * knob.x, place.size.height + 2 * knob.y}};
    return place;
}

void UIGuide::Update(float dt) {
    // Must come first, as it settles the step and the target that the rest reads.
    const bool goesOn = MayGoOn(dt);
    if (goesOn && !Visible()) Appear();
    SetVisible(goesOn);
    ShowNews(!goesOn);
    if (!goesOn) return;
    Control* target = mTarget.Get();
    const bool waits = target && target->OnScreen();
    mRim->SetVisible(waits);
    mHand->SetVisible(waits && Now().manner != Step::Shows);
    constexpr float rim = 7, low = 14;
    if (!waits) {
        // An empty light makes the next one jump to its target instead of gliding across the
        // screen.
        mLight = {};
        mTalk->SetPosition(mTalk->Position().x, low);
        return;
    }
    const Size window = Director::Instance().DesignSize();
    Rect lit = Lit();
    const Vec2 middle = lit.origin + Vec2{lit.size.width, lit.size.height} * 0.5f;
    if (auto* map = target->Ancestor<PanZoomLayer>()) {
        const Vec2 way = Vec2{window.width / 2, window.height * 0.55f} - middle;
        // Brings the house to the middle, a little above half height, covering half of the
        // remaining way at a dt of 0.1. Within 4 units it rests. Lit is asked again because the
        // house has moved with the map.
        if (way.Distance({}) > 4) map->SetPosition(map->Position() + way * std::min(dt * 5, 1.f));
        lit = Lit();
    }
    // The first light is there at once, later ones glide: at a dt of 0.05, a width of 100 on its
    // way to 200 becomes 170.
    const float share = mLight.size == Size{} ? 1 : std::min(dt * 14, 1.f);
    const auto nearer = [share](float from, float to) { return from + (to - from) * share; };
    lit.origin = WorldToNode(lit.origin);
    mLight = {{nearer(mLight.MinX(), lit.MinX()), nearer(mLight.MinY(), lit.MinY())},
              {nearer(mLight.size.width, lit.size.width), nearer(mLight.size.height, lit.size.height)}};

    mRim->SetPreferredSize({mLight.size.width + 2 * rim, mLight.size.height + 2 * rim});
    mRim->SetPosition(mLight.origin + Vec2{mLight.size.width, mLight.size.height} * 0.5f);
    Point({WorldToNode({}), window});
    const Rect below{{mTalk->Position().x, low}, mTalk->ContentSize()};
    const float high = window.height - below.size.height;
    // The talk stays at the bottom unless it would cover the light there; then it goes to the top
    // edge.
    mTalk->SetPosition(below.origin.x, below.Intersects(mLight) ? high : low);
}

// From the lower right, or from the left where the window ends, and so high that all of the hand is seen.
void UIGuide::Point(const Rect& window) {
    constexpr Size hand{80, 92};
    // In a window that ends at 1000, a light from 900 to 1000 would put the hand at 970 to 1050,
    // so it is mirrored and points from 930.
    const bool fromLeft = mLight.MinX() + mLight.size.width * 0.7f + hand.width > window.MaxX();
    const float x = mLight.MinX() + mLight.size.width * (fromLeft ? 0.3f : 0.7f);
    mHand->SetScaleX(fromLeft ? -1 : 1);
    mHand->SetPosition(x, std::max(mLight.MinY() + mLight.size.height * 0.35f, window.MinY() + hand.height));
}

void UIGuide::Draw(Canvas& canvas) {
    const Canvas::Look dark{Tint(), Opacity()};
    const Rect all{WorldToNode({}), Director::Instance().DesignSize()};
    // A light partly outside the window is cut to it, or the bands below would get negative sizes.
    const float left = std::clamp(mLight.MinX(), all.MinX(), all.MaxX()),
                right = std::clamp(mLight.MaxX(), all.MinX(), all.MaxX()),
                bottom = std::clamp(mLight.MinY(), all.MinY(), all.MaxY()),
                top = std::clamp(mLight.MaxY(), all.MinY(), all.MaxY());
    if (left >= right || bottom >= top) return canvas.Fill(all, dark);
    // Four bands around the light. Those at the sides reach only from its bottom to its top, as an
    // overlap would be darkened twice.
    canvas.Fill({all.origin, {all.size.width, bottom - all.MinY()}}, dark);
    canvas.Fill({{all.MinX(), top}, {all.size.width, all.MaxY() - top}}, dark);
    canvas.Fill({{all.MinX(), bottom}, {left - all.MinX(), top - bottom}}, dark);
    canvas.Fill({{right, bottom}, {all.MaxX() - right, top - bottom}}, dark);
}

void UIGuide::Tapped(Vec2 at) {
    const Step& step = Now();
    if (step.press.empty() || step.manner == Step::Shows) return Next();
    Control* target = mTarget.Get();
    // Taps beside the light are ignored and do not count as failures.
    if (!target || !target->OnScreen() || !Lit().Contains(at)) return;
    constexpr int often = 3;
    // After three presses that did not close their screen the guide gives up, so that the player
    // is not locked in.
    if (Press(*target))
        Next();
    else if (++mFailed == often)
        Remove();
}

bool UIGuide::Press(Control& target) {
    constexpr float request = 50;
    const Step& step = Now();
    if (Button::sound) Button::sound();
    if (step.before) step.before();
    if (auto* slider = dynamic_cast<Slider*>(&target))
        slider->SetValue(request);
    else
        target.Press();
    // Only a step that Closes can fail, namely when its control is still on the screen afterwards.
    return step.manner != Step::Closes || !target.OnScreen();
}

void UIGuide::Next() {
    // Needs a step before this one, so the first of a chapter must not have again.
    if (Now().again && Now().again()) {
        --mStep;
        return Show();
    }
    if (++mStep == sChapters[Tag()].size()) return Finish();
    Show();
}

void UIGuide::Finish() {
    // Giving up in MayGoOn or Tapped calls Remove without this, which leaves the chapter
    // unfinished.
    DataManager::Instance()->SaveWith([this] { FinishChapter(Tag()); });
    Remove();
}

void UIGuide::OnWelcome(Node*, int) {
    constexpr int experienced = 2, level = 5;
    // Takes in the same newcomers that OnLoaded put on the screen.
    InitHero(mNewcomers, experienced, level, false);
    Finish();
}

void UIGuide::MoveGuests(std::string_view motion) {
    // The figures hang below the guest nodes, among other children perhaps, so only armatures are
    // set in motion.
    for (Node* guest : mGuests)
        for (Node* figure : guest->Children())
            if (auto* body = dynamic_cast<MyArmature*>(figure)) body->play(motion, 0, true);
}
