// A thing on the screen and the tree it lives in.
//
// A parent owns its children. Adding a node below the running scene makes it enter at once, removing it makes it
// leave at once; a removed node stays valid until the frame has ended, so code that runs on it may finish. Whatever
// must outlive that (a request, a listener of the whole process) holds a NodeRef, which turns null with its node.
#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "Geometry.h"
#include "Timers.h"

class Action;
class Canvas;
class Event;
class Timelines;
struct EventName;
struct TouchListener;
struct MultiTouchListener;

class Node {
public:
    static constexpr int NoTag = -1;

    Node();
    virtual ~Node();
    Node(const Node&) = delete;
    Node& operator=(const Node&) = delete;

    // --- The tree. Children are drawn by z-order, equal ones in the order of adding; below 0 behind the node itself.
    template <class T>
    T* Add(std::unique_ptr<T> child) {
        return static_cast<T*>(mInside->Adopt(std::move(child), 0, std::nullopt));
    }
    template <class T>
    T* Add(std::unique_ptr<T> child, int zOrder) {
        return static_cast<T*>(mInside->Adopt(std::move(child), zOrder, std::nullopt));
    }
    template <class T>
    T* Add(std::unique_ptr<T> child, int zOrder, int tag) {
        return static_cast<T*>(mInside->Adopt(std::move(child), zOrder, tag));
    }
    // Ends the timers, actions and timelines of the whole subtree. Without a parent or such a child: nothing.
    void Remove();
    void RemoveChild(int tag);
    void RemoveAllChildren();
    // Takes the node out of the tree like Remove, but hands it over to be added again later. Null when it is on its way
    // out already.
    [[nodiscard]] std::unique_ptr<Node> Detach();

    Node* Parent() const { return mParent; }
    std::vector<Node*> Children() const { return mInside->OwnChildren(); }  // the walk may add and remove
    int ChildCount() const { return static_cast<int>(mInside->mChildren.size()); }
    Node* Child(int tag) const;  // the first with that tag, or null; NoTag finds none
    template <class T>
    T* Child(int tag) const {
        return dynamic_cast<T*>(Child(tag));
    }
    template <class T>
    T* Ancestor() const {  // the nearest one of that kind above this node, or null
        for (Node* node = mParent; node; node = node->mParent)
            if (auto* found = dynamic_cast<T*>(node)) return found;
        return nullptr;
    }
    int ZOrder() const { return mZOrder; }
    void SetZOrder(int zOrder);
    int Tag() const { return mTag; }
    void SetTag(int tag) { mTag = tag; }
    // What a screen remembers with the node: an id, 0 when there is none.
    int Data() const { return mData; }
    void SetData(int data) { mData = data; }

    // --- Life. The hooks run for the children first, so that a host finds its embedded nodes ready.
    bool OnScreen() const { return mStage != Stage::Off; }
    // Runs once when the node starts leaving, after its own hook.
    void SetLeaveCall(std::function<void()> call) { mLeaveCall = std::move(call); }
    // Listens to events of that name (see Events.h) until the node starts leaving: call it in OnEntered.
    void Hear(EventName event, std::function<void(const Event&)> call);

    // --- Place. Actions and layouts use these setters, never what a class defines beside them.
    Vec2 Position() const { return mPosition; }
    void SetPosition(Vec2 position) { mPosition = position; }
    void SetPosition(float x, float y) { mPosition = {x, y}; }
    Vec2 Anchor() const { return mAnchor; }
    void SetAnchor(Vec2 anchor) { mAnchor = anchor; }
    // Layers stand with their lower left corner on their position and still turn and grow around their anchor.
    bool PlacedByCorner() const { return mPlacedByCorner; }
    void SetPlacedByCorner(bool byCorner) { mPlacedByCorner = byCorner; }
    Size ContentSize() const { return mSize; }
    // As wide as the window: when that changes, the node grows or shrinks by as much on both sides.
    void SetSpansWindow(bool spans) { mSpansWindow = spans; }
    virtual void SetContentSize(Size size) { mSize = size; }
    float Scale() const { return mScaleX; }
    float ScaleX() const { return mScaleX; }
    float ScaleY() const { return mScaleY; }
    virtual void SetScale(float scale) { mScaleX = mScaleY = scale; }
    virtual void SetScaleX(float scale) { mScaleX = scale; }
    void SetScaleY(float scale) { mScaleY = scale; }
    float Rotation() const { return mRotation; }  // degrees, clockwise
    void SetRotation(float degrees) { mRotation = degrees; }

    Transform ToParent() const;
    Transform ToWorld() const;         // to the design area of the whole window
    virtual Rect BoundingBox() const;  // in the parent's space, anchor and scale included
    Vec2 NodeToWorld(Vec2 point) const { return ToWorld() * point; }
    Vec2 WorldToNode(Vec2 point) const { return ToWorld().Inverse() * point; }
    Vec2 WorldToNodeFromAnchor(Vec2 point) const;
    bool Covers(Vec2 worldPoint) const { return Rect{{}, mSize}.Contains(WorldToNode(worldPoint)); }

    // --- Look
    bool Visible() const { return mVisible; }
    void SetVisible(bool visible);
    bool VisibleInTree() const;  // neither the node nor anything above it is hidden
    Color Tint() const { return mTint; }
    virtual void SetTint(Color tint) { mTint = tint; }
    uint8_t Opacity() const { return mOpacity; }
    virtual void SetOpacity(uint8_t opacity) { mOpacity = opacity; }
    // Tint and opacity reach the children only where this is set: figures, pop-ups that fade as a whole.
    void SetCascades(bool cascades) { mCascades = cascades; }

    // --- Time. Given to a node off screen, all of it starts when the node enters; leaving ends it.
    // As with Timers::Schedule: calls every `interval` seconds, without end or `repeat` more times after the first.
    void Schedule(std::string_view name, float interval, Timers::Call call, int repeat = Timers::Forever,
                  float delay = 0);
    void ScheduleOnce(std::string_view name, float delay, std::function<void()> call);
    void Unschedule(std::string_view name);
    bool IsScheduled(std::string_view name) const;
    void ScheduleUpdate();  // Update runs in every frame from now on

    void Run(Action action, int tag = NoTag);
    void StopAction(int tag);
    void StopAllActions();
    // Starts the timeline of that name from its layout (see Timeline.h), in place of the one that runs. Callable on
    // every node: without such a timeline nothing happens.
    void Play(std::string_view timeline);
    // Halts the node's own actions and its layout's timeline, nothing else.
    void SetMotionPaused(bool paused) { mMotionPaused = paused; }

    // --- Touches, while the node is on screen and not hidden (see Touches.h). Leaving keeps the listeners.
    void Listen(TouchListener listener);
    void Listen(MultiTouchListener listener);
    void TakeTouches();  // all that fall on it: it can't be touched through
    // For menus, help and all else that opens over a part of a screen: hidden until it is shown. Any touch beside it
    // folds it in, and so do the back key and every screen that opens meanwhile. That touch presses nothing, but lists
    // and the map may be dragged with it.
    void FoldOutside(std::function<void()> fold = {});  // or else hides it
    void StopListening();
    bool Listens() const { return !mTouchListeners.empty(); }
    // The device's back key: runs the way back of the topmost node that has one, at or below this one. False without
    // any.
    bool GoBack();
    Node* WayBack();  // that node

protected:
    // Once, when a layout has set up the node, its children and its members; it is off screen then.
    virtual void OnLoaded() {}
    virtual void OnEntering() {}
    virtual void OnEntered() {}
    virtual void OnLeaving() {}
    virtual void OnGone() {}
    virtual void Update(float) {}
    virtual void Draw(Canvas&) {}
    // Around the children: a clipped view sets and lifts its clip here.
    virtual void BeforeChildren(Canvas&) {}
    virtual void AfterChildren(Canvas&) {}
    // Whether the back key is for this node, and what it does then.
    virtual bool LeadsBack() const { return false; }
    virtual void OnBackKey() {}
    // The design area is wider or narrower than `before`, as the window has another shape.
    virtual void OnReshaped(Size) {}
    // For nodes that listen to touches: the wheel turned over them, away from the player above 0. True ends its way.
    virtual bool OnWheel(Vec2, float) { return false; }
    // Where a touch must lie to reach anything below this node, for views that clip.
    virtual bool LetsTouchIn(Vec2) const { return true; }
    // Brings the children into drawing order before they are drawn.
    virtual void SortAllChildren();
    std::vector<std::unique_ptr<Node>>& ChildList() { return mChildren; }
    // What a node is made of, such as a button's title, can't be removed from it.
    template <class T>
    T* AddPart(std::unique_ptr<T> part, int zOrder = 0) {
        static_cast<Node&>(*part).mIsPart = true;
        return static_cast<T*>(Adopt(std::move(part), zOrder, std::nullopt));
    }
    // From now on children are added to this part, and looked for and removed there: the content of a view.
    void HoldChildrenIn(Node* part) { mInside = part; }

private:
    friend class Director;
    friend class LayoutReader;
    friend class Touches;
    template <class T>
    friend class NodeRef;
    enum class Stage { Off, Entering, On, Leaving, Away };  // Leaving: in one of its hooks; Away: between them
    struct Running;

    // Before OnEntered and before OnLeaving: a screen is known by its Self in between.
    virtual void OnKnown(bool) {}

    Node* Adopt(std::unique_ptr<Node> child, int zOrder, std::optional<int> tag);
    std::vector<Node*> OwnChildren() const;
    std::unique_ptr<Node> Release(Node* child);
    void Enter();
    void FinishEntering();
    void StartLeaving();
    void FinishLeaving();
    void HearNoMore();
    void EndAll();  // that, and timers, actions and timelines
    void StopAction(std::shared_ptr<Running> running);
    void StepActions(float dt);
    void Reshape(Size before);
    void Visit(Canvas& canvas);
    void ComeDrawn();
    bool HasCome(Canvas& canvas);

    Node* mParent = nullptr;
    Node* mInside = this;
    std::vector<std::unique_ptr<Node>> mChildren;
    std::unique_ptr<Node> mFormer;  // seen in its place until it has been drawn
    std::shared_ptr<Node*> mSelf;   // shared with the NodeRefs; made with the first one
    std::function<void()> mLeaveCall;
    std::vector<int> mHeard;  // handles
    std::vector<std::shared_ptr<Running>> mActions;
    std::shared_ptr<Timelines> mTimelines;
    std::vector<std::shared_ptr<TouchListener>> mTouchListeners;
    Vec2 mPosition, mAnchor;
    Size mSize;
    float mScaleX = 1, mScaleY = 1, mRotation = 0;
    int mTag = NoTag, mZOrder = 0, mData = 0;
    int mVisits = 0;  // how often it has entered: a child's hook may take it out and put it back
    Stage mStage = Stage::Off;
    Color mTint;
    uint8_t mOpacity = 255;
    int mComing = 0;                       // the frames that its first drawing may still take
    int mHiddenIn = 0, mUnreadUntil = -1;  // frames, for Touches
    bool mVisible = true, mPlacedByCorner = false, mCascades = false, mMotionPaused = false, mUnsorted = false;
    bool mTimed = false;       // has or had timers to end
    bool mRemoveNext = false;  // asked for while it was leaving
    bool mIsPart = false;
    bool mSpansWindow = false;
};

// Points at a node that may vanish: null once it has been destroyed.
template <class T>
class NodeRef {
public:
    NodeRef() = default;
    NodeRef(T* node) {
        if (!node) return;
        Node* base = node;
        if (!base->mSelf) base->mSelf = std::make_shared<Node*>(base);
        mNode = base->mSelf;
    }
    T* Get() const { return mNode ? static_cast<T*>(*mNode) : nullptr; }
    T* operator->() const { return Get(); }
    explicit operator bool() const { return Get() != nullptr; }

private:
    std::shared_ptr<Node*> mNode;
};

// A node that fills the design area: screens and panels. It stands on its lower left corner.
class Layer : public Node {
public:
    Layer();
};

// What the Director shows; one at a time. Screens are as wide as the narrowest design area: it keeps them in the
// middle.
class Scene : public Layer {
public:
    Scene();

protected:
    void OnReshaped(Size before) override;
};
