/*
 * Keeps the tree of nodes, with what runs on them, and draws it. A parent owns its children; a
 * node comes on by Enter and then FinishEntering, and goes by StartLeaving and then FinishLeaving,
 * with hooks called on the way. Because hooks may change the tree, these steps check mStage,
 * mVisits and mParent again after calling out. Timers, actions and heard events end with EndAll
 * when the node is gone, while Visit goes through the visible nodes in z order and passes place
 * and look down through the canvas.
 */
#include "Node.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

#include "Action.h"
#include "Canvas.h"
#include "Director.h"
#include "Events.h"
#include "Layout.h"
#include "Timeline.h"
#include "Touches.h"

namespace {
constexpr std::string_view kUpdate = "";
constexpr int kDrawingFrames = 30;  // at most
}  // namespace

// An action on a node. It is shared because StepActions works on a copy of the list: an action
// stopped meanwhile still exists there, and its stopped flag tells that it must be passed over.
struct Node::Running {
    std::unique_ptr<Action::Work> work;
    int tag;
    int since;  // the frame that it was started in: its first step comes in a later one
    bool started = false, stopped = false;
};

Node::Node() = default;

// Calls none of the leaving hooks; those come from Release.
Node::~Node() {
    EndAll();
    if (mSelf) *mSelf = nullptr;
}

// ---------------------------------------------------------------- the tree

Node* Node::Adopt(std::unique_ptr<Node> child, int zOrder, std::optional<int> tag) {
    if (!child) return nullptr;
    Node* node = child.get();
    node->mParent = this;
    node->mZOrder = zOrder;
    if (tag) node->mTag = *tag;
    mChildren.push_back(std::move(child));
    mUnsorted = true;
    // A parent that is still entering gives just the first step, since its own FinishEntering will
    // take the second one with all its children. Below a parent that is On both steps follow at
    // once, and below one that is Off nothing happens until it enters.
    if (mStage == Stage::Entering || mStage == Stage::On) node->Enter();
    if (mStage == Stage::On) {
        if (Director::Instance().mSeen && dynamic_cast<Layer*>(node)) node->ComeDrawn();
        node->FinishEntering();
    }
    return node;
}

std::unique_ptr<Node> Node::Release(Node* child) {
    if (child->mIsPart) return nullptr;
    if (child->mStage == Stage::Leaving) {  // from inside its own hook: that has to end first
        child->mRemoveNext = true;
        return nullptr;
    }
    child->StartLeaving();
    child->FinishLeaving();
    // Searched for only now, because the hooks above may have reordered the children or already
    // taken this one out. FinishLeaving also runs for a node that was Off, so its timers and
    // actions are ended in any case.
    const auto at = std::ranges::find(mChildren, child, &std::unique_ptr<Node>::get);
    if (at == mChildren.end()) return nullptr;
    std::unique_ptr<Node> released = std::move(*at);
    mChildren.erase(at);
    released->mParent = nullptr;
    return released;
}

void Node::Remove() {
    if (!mParent) return;
    // Kept beforehand, since Release clears mParent. ComeDrawn later finds by it what was removed
    // from the same place.
    const Node* const parent = mParent;
    // The node goes onto the Director's list instead of being destroyed here, so it still exists
    // when Remove returns to code of its own.
    if (auto self = mParent->Release(this)) Director::Instance().mRemoved.push_back({std::move(self), parent});
}

std::unique_ptr<Node> Node::Detach() {
    return mParent ? mParent->Release(this) : nullptr;
}

void Node::RemoveChild(int tag) {
    if (Node* child = Child(tag)) child->Remove();
}

void Node::RemoveAllChildren() {
    for (Node* child : Children())
        if (child->mParent == mInside) child->Remove();
}

std::vector<Node*> Node::OwnChildren() const {
    std::vector<Node*> children;
    children.reserve(mChildren.size());
    for (const auto& child : mChildren) children.push_back(child.get());
    return children;
}

Node* Node::Child(int tag) const {
    if (tag == NoTag) return nullptr;
    const auto& children = mInside->mChildren;
    // With equal tags the first in the list is found, and SortAllChildren may change which one
    // that is.
    const auto at = std::ranges::find(children, tag, &Node::mTag);
    return at == children.end() ? nullptr : at->get();
}

void Node::SetZOrder(int zOrder) {
    mZOrder = zOrder;
    if (mParent) mParent->mUnsorted = true;
}

void Node::SortAllChildren() {
    if (!mUnsorted) return;
    // Stable, so children of equal z order stay in the order they were added: a(0), b(0), c(-1)
    // becomes c, a, b.
    std::ranges::stable_sort(mChildren, {}, &Node::mZOrder);
    mUnsorted = false;
}

// ---------------------------------------------------------------- life

// A hook may add, remove or move nodes anywhere. So each step walks over a copy of the children and asks each one
// where it stands; whoever is added meanwhile enters by the rule of Adopt.
void Node::Enter() {
    mStage = Stage::Entering;
    // A hook can take the node off and bring it on again, which leaves it in the same stage as
    // before. The number then differs, and this older call stops instead of calling OnEntering a
    // second time.
    const int visit = ++mVisits;
    if (mTimed) Timers::Instance().Hold(this, false);
    if (!mActions.empty()) Director::Instance().mActing.push_back(this);
    if (mTimelines) mTimelines->Entered(*this);
    for (Node* child : OwnChildren())
        if (mStage == Stage::Entering && child->mParent == this && child->mStage == Stage::Off) child->Enter();
    if (mStage == Stage::Entering && mVisits == visit) OnEntering();
}

void Node::FinishEntering() {
    if (mStage != Stage::Entering) return;
    // Set before the children finish, so that a node added by one of their hooks gets both steps
    // from Adopt; the copy below wouldn't contain it.
    mStage = Stage::On;
    const int visit = mVisits;
    for (Node* child : OwnChildren())
        if (child->mParent == this) child->FinishEntering();
    if (mStage != Stage::On || mVisits != visit) return;
    OnKnown(true);
    OnEntered();
    if (mStage == Stage::On && mVisits == visit) Touches::FoldUnder(*this);
}

void Node::StartLeaving() {
    if (mStage != Stage::Entering && mStage != Stage::On) return;
    // While this stage lasts, Release merely sets mRemoveNext. If OnLeaving calls Remove, the hook
    // runs to its end, the stage becomes Away, and the Remove at the end of this function does the
    // work.
    mStage = Stage::Leaving;
    for (Node* child : OwnChildren())
        if (child->mParent == this) child->StartLeaving();
    HearNoMore();
    OnKnown(false);
    OnLeaving();
    // Emptied before it is called, so it runs once even if it leads back here.
    if (auto call = std::exchange(mLeaveCall, nullptr)) call();
    mStage = Stage::Away;
    if (std::exchange(mRemoveNext, false)) Remove();
}

void Node::FinishLeaving() {
    if (mStage == Stage::Leaving) return;  // whoever made it leave is still at it
    const bool leaves = mStage == Stage::Away;
    // Leaving again, so that a Remove from within OnGone is put off in the same way.
    if (leaves) mStage = Stage::Leaving;
    for (Node* child : OwnChildren())
        if (child->mParent == this) child->FinishLeaving();
    if (leaves) OnGone();
    mStage = Stage::Off;
    EndAll();
    if (std::exchange(mRemoveNext, false)) Remove();
}

void Node::Hear(EventName event, std::function<void(const Event&)> call) {
    // StartLeaving drops these listeners, so a node that comes on again has to ask for its events
    // again.
    mHeard.push_back(Events::Instance().Listen(event, std::move(call)));
}

void Node::HearNoMore() {
    for (const int listener : std::exchange(mHeard, {})) Events::Instance().Remove(listener);
}

// Touch listeners aren't touched; those go with StopListening.
void Node::EndAll() {
    if (std::exchange(mTimed, false)) Timers::Instance().UnscheduleAll(this);
    StopAllActions();
    HearNoMore();
}

// ---------------------------------------------------------------- place

Transform Node::ToParent() const {
    // The anchor is the point that stays in place when the node turns or grows. A node of 100 x 50
    // with its anchor in the middle, at (200, 100) and scale 2, has its corner at (200, 100) -
    // (100, 50) = (100, 50). Placed by its corner, the position means the corner at scale 1, so
    // the anchor is added first.
    const Vec2 anchor{mAnchor.x * mSize.width, mAnchor.y * mSize.height};
    const Vec2 at = mPlacedByCorner ? mPosition + anchor : mPosition;
    Transform t{mScaleX, 0, 0, mScaleY, 0, 0};
    if (mRotation != 0) {
        // The minus makes a positive rotation go clockwise where y points up.
        const float angle = -mRotation * std::numbers::pi_v<float> / 180;
        const float sine = std::sin(angle), cosine = std::cos(angle);
        t = {cosine * mScaleX, sine * mScaleX, -sine * mScaleY, cosine * mScaleY, 0, 0};
    }
    const Vec2 corner = at - t * anchor;
    t.tx = corner.x;
    t.ty = corner.y;
    return t;
}

Transform Node::ToWorld() const {
    Transform t = ToParent();
    for (const Node* node = mParent; node; node = node->mParent) t = node->ToParent() * t;
    return t;
}

Rect Node::BoundingBox() const {
    return ToParent() * Rect{{}, mSize};
}

Vec2 Node::WorldToNodeFromAnchor(Vec2 point) const {
    return WorldToNode(point) - Vec2{mAnchor.x * mSize.width, mAnchor.y * mSize.height};
}

void Node::SetVisible(bool visible) {
    if (visible == std::exchange(mVisible, visible)) return;
    // Hidden and shown again in frame 57, the node leaves the touches alone; shown in frame 58, it
    // asks Touches to let go.
    const int now = Director::Instance().FrameNumber();
    if (!visible)
        mHiddenIn = now;
    else if (mHiddenIn != now)  // not only for a moment, while its screen was filled
        Touches::Instance().LetGoIfByItself(*this);
}

bool Node::VisibleInTree() const {
    for (const Node* node = this; node; node = node->mParent)
        if (!node->mVisible) return false;
    return true;
}

// ---------------------------------------------------------------- time

void Node::Schedule(std::string_view name, float interval, Timers::Call call, int repeat, float delay) {
    Timers::Instance().Schedule(this, name, interval, std::move(call), repeat, delay);
    mTimed = true;
    // A timer set off screen waits; Enter lets it run.
    if (!OnScreen()) Timers::Instance().Hold(this, true);
}

void Node::ScheduleOnce(std::string_view name, float delay, std::function<void()> call) {
    Schedule(
        name, delay, [call = std::move(call)](float) { call(); }, 0);
}

void Node::Unschedule(std::string_view name) {
    Timers::Instance().Unschedule(this, name);
}

bool Node::IsScheduled(std::string_view name) const {
    return Timers::Instance().IsScheduled(this, name);
}

void Node::ScheduleUpdate() {
    Schedule(kUpdate, 0, [this](float dt) { Update(dt); });
}

void Node::Run(Action action, int tag) {
    Director& director = Director::Instance();
    // Pushed for the first action only, so that the node stands in the list once. Off screen,
    // Enter does it.
    if (mActions.empty() && OnScreen()) director.mActing.push_back(this);
    mActions.push_back(std::make_shared<Running>(Running{action.Take(), tag, director.mFrame}));
}

void Node::Play(std::string_view timeline) {
    if (mTimelines) mTimelines->Play(*this, timeline);
}

void Node::StopAction(int tag) {
    const auto at = std::ranges::find(mActions, tag, [](const auto& running) { return running->tag; });
    if (at == mActions.end()) return;
    StopAction(*at);
}

// Takes the pointer by value: StopAllActions and the search by tag pass an element of mActions
// itself, which the erase would otherwise destroy while it is being compared.
void Node::StopAction(std::shared_ptr<Running> running) {
    running->stopped = true;
    std::erase(mActions, running);
    // Nulled, not erased, so the other entries keep their places. Whoever walks mActing has to
    // skip nulls.
    if (mActions.empty()) std::ranges::replace(Director::Instance().mActing, this, static_cast<Node*>(nullptr));
}

void Node::StopAllActions() {
    while (!mActions.empty()) StopAction(mActions.back());
}

void Node::StepActions(float dt) {
    if (mMotionPaused) return;
    const auto actions = mActions;  // a call may start and stop others
    for (const auto& running : actions) {
        if (running->stopped || running->since == Director::Instance().mFrame) continue;
        // Start waits for the first step, so the action begins from the state the node has then,
        // not from that at the time of Run.
        if (!std::exchange(running->started, true)) running->work->Start(*this);
        Action::Pace pace{dt, running->stopped};
        // Step tells whether the action is finished. If a call in it has stopped the action
        // already, there is nothing left to stop.
        if (!running->work->Step(*this, pace) || running->stopped) continue;
        StopAction(running);
    }
}

// ---------------------------------------------------------------- touches and drawing

void Node::Listen(TouchListener listener) {
    mTouchListeners.push_back(std::make_shared<TouchListener>(std::move(listener)));
}

void Node::TakeTouches() {
    StopListening();
    Listen({.solid = true});
}

// Replaces the node's touch listeners and hides it at once; the caller shows it when it is to
// open. Without a fold of its own it is simply hidden again.
void Node::FoldOutside(std::function<void()> fold) {
    if (!fold) fold = [this] { SetVisible(false); };
    StopListening();
    Listen({.solid = true, .fold = std::move(fold)});
    SetVisible(false);
}

void Node::Listen(MultiTouchListener listener) {
    // Each touch is handed on as a span of one, so two fingers give two calls. The answer is true
    // even without a call, so that the touch is accepted.
    const auto one = [](std::function<void(std::span<const TouchPtr>)>& call) {
        return [call = std::move(call)](const TouchPtr& touch) {
            if (call) call({&touch, 1});
            return true;
        };
    };
    Listen(TouchListener{.began = one(listener.began),
                         .moved = one(listener.moved),
                         .ended = one(listener.ended),
                         .cancelled = one(listener.cancelled),
                         .swallow = false,
                         .overChildren = listener.overChildren,
                         .multi = true});
}

void Node::StopListening() {
    mTouchListeners.clear();
}

bool Node::GoBack() {
    Touches::Instance().PlayerActs();
    if (Touches::Fold(*this)) return true;
    Node* const way = WayBack();
    if (way) way->OnBackKey();
    return way != nullptr;
}

Node* Node::WayBack() {
    if (!mVisible || mStage != Stage::On) return nullptr;
    SortAllChildren();
    const std::vector<Node*> children = OwnChildren();
    // Backwards through the sorted children, so what lies on top is asked first, and a node itself
    // comes after everything below it in the tree.
    for (auto child = children.rbegin(); child != children.rend(); ++child)
        if (Node* const way = (*child)->WayBack()) return way;
    return LeadsBack() ? this : nullptr;
}

// What opens over a scene that one sees is drawn bit by bit. It appears when all of it is there; until then one sees
// what has just made room for it.
void Node::ComeDrawn() {
    mComing = kDrawingFrames;
    auto& removed = Director::Instance().mRemoved;
    // The newest removed layer of the same parent. Entries whose node was taken before are null,
    // and dynamic_cast passes those over.
    const auto last = std::ranges::find_if(removed.rbegin(), removed.rend(), [this](const auto& entry) {
        return entry.from == mParent && dynamic_cast<Layer*>(entry.node.get());
    });
    // A layer that was still coming has not been seen yet, so what it was covering for is taken
    // over instead.
    if (last != removed.rend()) mFormer = std::move(last->node->mComing ? last->node->mFormer : last->node);
}

bool Node::HasCome(Canvas& canvas) {
    if (mComing == 0) return true;
    // Set to 0 because Ahead calls Visit on this same node, which would otherwise end up here
    // again. The count goes from 30 down to 1: 29 visits may show the former layer, the 30th shows
    // this one, finished or not.
    const int left = std::exchange(mComing, 0);
    std::unique_ptr<Node> former = std::move(mFormer);
    if (left == 1 || canvas.Ahead([&] { Visit(canvas); })) {
        Director::Instance().mRemoved.push_back({std::move(former)});
        return true;
    }
    mComing = left - 1;
    mFormer = std::move(former);
    if (mFormer) mFormer->Visit(canvas);
    return false;
}

void Node::Visit(Canvas& canvas) {
    if (!mVisible || !HasCome(canvas)) return;
    const Transform space = canvas.mSpace;
    const Canvas::Look inherited = canvas.mInherited;
    const Transform own = canvas.mSpace = space * ToParent();
    // Without mCascades the children get what this node was given, not its own tint and opacity.
    const Canvas::Look handedDown = mCascades ? inherited * Canvas::Look{mTint, mOpacity} : inherited;

    SortAllChildren();
    BeforeChildren(canvas);
    bool drawn = false;
    // Called once, between the children below zero and the others: with z orders -1, 0 and 2 the
    // node is drawn second. Draw gets the inherited look without the node's own, which it adds
    // itself, as NineSlice does.
    auto drawSelf = [&] {
        canvas.mSpace = own;
        canvas.mInherited = inherited;
        Draw(canvas);
        drawn = true;
    };
    for (const auto& child : mChildren) {
        if (!drawn && child->mZOrder >= 0) drawSelf();
        canvas.mSpace = own;
        canvas.mInherited = handedDown;
        child->Visit(canvas);
    }
    // For a node without children, or with none at zero or above.
    if (!drawn) drawSelf();
    canvas.mSpace = own;
    AfterChildren(canvas);
    canvas.mSpace = space;
    canvas.mInherited = inherited;
}

void Node::Reshape(Size before) {
    if (mSpansWindow) {
        const float wider = Director::Instance().DesignSize().width - before.width;
        SetContentSize({mSize.width + wider, mSize.height});
        // From 1280 to 1560, a node placed by its corner grows by 280 and moves 140 to the left,
        // so it grows equally on both sides. With its anchor in the middle and not placed by its
        // corner, it needs no move.
        mPosition.x -= wider * (0.5f - (mPlacedByCorner ? 0 : mAnchor.x));
    }
    OnReshaped(before);
    // By index, because OnReshaped may add children, and iterators wouldn't survive that.
    for (size_t i = 0; i < mChildren.size(); ++i) mChildren[i]->Reshape(before);
}

// Its position means the corner, yet it turns and scales around its middle.
Layer::Layer() {
    SetContentSize(Director::Instance().DesignSize());
    SetAnchor({0.5f, 0.5f});
    SetPlacedByCorner(true);
}

Scene::Scene() {
    // In a constructor this calls Scene's own version, even for a derived class.
    OnReshaped({});
}

void Scene::OnReshaped(Size) {
    const Size design = Director::Instance().DesignSize();
    SetContentSize(design);
    // A design width of 1560 gives x = 140, half of what goes beyond the frame. Rounded down, the
    // scene stays on whole units.
    SetPosition(std::floor((design.width - LayoutFrame.width) / 2), 0);
}
