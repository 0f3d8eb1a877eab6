// Fingers on the screen, and who gets them.
//
// What is drawn on top is asked first, a node's children before the node. A listener claims a touch by answering
// true to `began`; only then it hears of its way and its end. Claimed with `swallow` set, nobody below gets it.
// Buttons, sliders and lists are such listeners themselves. Every one-by-one listener that is asked also sends the
// event kTouchBegan; kTouchMoved and kTouchEnded come whoever has claimed the touch. The trail under the finger follows
// them.
//
// When the first half of a double tap has opened or closed something, the second one presses nothing: it was not meant
// for what lies there now. For the same reason a node loses the finger that is on it when it is hidden, or when a
// screen opens over it. And nobody presses what he hasn't read: what has changed or come up by itself takes no touch
// for half a second. What the player has changed with his own touch or key can be pressed sooner.
#pragma once
#include <functional>
#include <memory>
#include <span>
#include <vector>

#include "Events.h"
#include "Geometry.h"

class Node;

inline constexpr EventName kTouchBegan{"onTouchBegan"}, kTouchMoved{"onTouchMoved"}, kTouchEnded{"onTouchEnded"};

// One finger from its beginning to its end, in the design area of the whole window. Hold the pointer to keep it.
class Touch {
public:
    explicit Touch(Vec2 at) : mStart(at), mPrevious(at), mLocation(at) {}
    Vec2 Start() const { return mStart; }
    Vec2 Previous() const { return mPrevious; }
    Vec2 Location() const { return mLocation; }
    Vec2 Delta() const { return mLocation - mPrevious; }

private:
    friend class Touches;
    Vec2 mStart, mPrevious, mLocation;
};
using TouchPtr = std::shared_ptr<Touch>;

struct TouchListener {
    std::function<bool(const TouchPtr&)> began;  // without one, nothing is claimed
    std::function<void(const TouchPtr&)> moved;
    std::function<void(const TouchPtr&)> ended;
    std::function<void(const TouchPtr&)> cancelled;  // let go without acting
    bool swallow = true;
    // Hears also of touches that something inside the same node has swallowed, to Steal them: lists of buttons.
    bool overChildren = false;
    bool solid = false;          // claims all that fall on the node, without asking `began`
    std::function<void()> fold;  // see Node::FoldOutside
    bool multi = false;          // what a MultiTouchListener becomes: asked after all others, and silent about it
};

// Hears of all touches that nobody swallowed, several at a time.
struct MultiTouchListener {
    std::function<void(std::span<const TouchPtr>)> began, moved, ended, cancelled;
    bool overChildren = false;
};

class Touches {
public:
    static Touches& Instance();
    // From the window or from a test: `finger` tells the touches that are down apart.
    void Began(int finger, Vec2 at);
    void Moved(int finger, Vec2 at);
    void Ended(int finger, Vec2 at);
    void CancelAll();
    void LetGoOfCovered();  // in every frame: whatever has been hidden or covered loses its finger
    // The wheel of a mouse goes to the topmost node that has a use for it, but past nothing solid and no layer that
    // takes touches.
    void Wheel(Vec2 at, float notches);
    // What the back key does first: folds in what lies open at or below the node. False when nothing does.
    static bool Fold(Node& node);
    // A node has entered. If it takes all touches, what lies open in its scene folds in.
    static void FoldUnder(Node& opened);
    // Whether a screen that takes all touches lies over the control, or for null over the scene's first one. The pane
    // through which the player looks at it doesn't count.
    static bool IsCovered(const Node* control, const Node& pane);
    // For lists whose entries move up, offers that others follow and texts that unfold: the second half of a double tap
    // was not meant for the next one, or to fold the text again.
    void ForgetWhatLiesThere();
    // The node shows something else now: a finger that is on it, or that comes before one can have read that, presses
    // nothing there. Off screen it may be pressed as soon as it is seen.
    void LetGoOf(Node& node);
    // The same for changes that the player understands where he has made them himself, and which then count for
    // nothing: what was hidden comes up, a price rises.
    void LetGoIfByItself(Node& node);
    // The player has touched something or pressed a key: what changes now or in a moment is his doing.
    void PlayerActs();
    static bool IsSoonAfter(int frame);  // nobody has read yet what came up then
    // While one of these lives, whatever changes does so by itself, however short ago he did something.
    class ByItself {
    public:
        ByItself() { ++sLiving; }
        ~ByItself() { --sLiving; }
        ByItself(const ByItself&) = delete;

    private:
        friend class Touches;
        static inline int sLiving = 0;
    };
    // A list that starts to scroll under a pressed button takes the touch over: every other listener that has claimed
    // it hears `cancelled`, the thief's own listeners get the rest.
    void Steal(const TouchPtr& touch, const Node* thief);

private:
    struct Claim;
    struct Down;
    std::shared_ptr<Down> Find(int finger) const;
    void Finish(std::shared_ptr<Down> down, bool cancelled);
    bool ChangesByItself() const;
    static void Rob(Down& down, const std::function<bool(const Claim&)>& loses);
    bool IsMeant(Vec2 at, const std::vector<Claim>& asked) const;
    static std::shared_ptr<TouchListener> FoldBeside(Vec2 at, std::vector<Claim>& asked);
    std::vector<std::shared_ptr<Down>> mDown;
    std::shared_ptr<Down> mLast;  // the one that has ended last
    int mActed = 0;               // the frame in which the player has done something last
};
