/*
 * Routes fingers and the mouse wheel to the listeners of the running scene. Began collects Claims
 * from top to bottom, drops what the player cannot have read or meant, and keeps in a Down those
 * that take the touch; Moved and Ended report to these alone. Finish leaves the Down in mLast,
 * against which IsMeant judges the next tap. Claims lost before the end go through Rob. Callbacks
 * may change the tree or call back in here, so the loops over claims run on local lists and check
 * Alive before they call a listener.
 */
#include "Touches.h"

#include <algorithm>
#include <utility>

#include "Director.h"
#include "Events.h"
#include "Node.h"

static constexpr Vec2 kBesideAll{-1e6f, -1e6f};
static constexpr int kSoon = 6, kToRead = 15;  // frames

// A listener that has a touch, and the node it belongs to.
struct Touches::Claim {
    NodeRef<Node> node;
    std::shared_ptr<TouchListener> listener;

    bool Alive() const {
        const Node* at = node.Get();
        return at && at->OnScreen() && std::ranges::count(at->mTouchListeners, listener);
    }
    // A layer whose listener swallows without being solid takes all touches, wherever they fall.
    bool IsScreen() const { return !listener->solid && listener->swallow && dynamic_cast<Layer*>(node.Get()); }
    bool CoversAllBelow(Vec2 at) const { return IsScreen() || (listener->solid && node->Covers(at)); }
    bool IsUnread() const {
        const int now = Director::Instance().FrameNumber();
        // Walks up the parents, since LetGoOf marks only the node itself. A mark set at frame 100
        // with kToRead holds through frame 115.
        for (const Node* at = node.Get(); at; at = at->Parent())
            if (now <= at->mUnreadUntil) return true;
        return false;
    }
    bool IsBelow(const Node* ancestor) const {
        for (const Node* at = node.Get(); at; at = at->Parent())
            if (at == ancestor) return true;
        return false;
    }

    // Everyone who may be asked for a touch at that place, the topmost first.
    static void Collect(Node& node, Vec2 at, std::vector<Claim>& found, bool alsoHidden = false) {
        if (!node.Visible() && !alsoHidden) return;
        node.SortAllChildren();
        // Where the node lets no touch in, its children are skipped, but its own listeners still
        // count.
        const auto end = node.LetsTouchIn(at) ? node.mChildren.rend() : node.mChildren.rbegin();
        auto child = node.mChildren.rbegin();
        // Children with a negative order lie behind the node, so its own listeners come between
        // the two loops.
        for (; child != end && (*child)->ZOrder() >= 0; ++child) Collect(**child, at, found, alsoHidden);
        for (const auto& listener : node.mTouchListeners) found.push_back({&node, listener});
        for (; child != end; ++child) Collect(**child, at, found, alsoHidden);
    }
};

struct Touches::Down {
    int finger;
    TouchPtr touch;
    std::vector<Claim> claims;
    std::vector<Claim> asked;
    std::shared_ptr<TouchListener> swallower{};
    int ended = 0;   // the frame
    int wasted = 0;  // the frame of the last touch after it that was not meant
};

Touches& Touches::Instance() {
    static Touches* touches = new Touches;
    return *touches;
}

std::shared_ptr<Touches::Down> Touches::Find(int finger) const {
    const auto at = std::ranges::find(mDown, finger, [](const auto& down) { return down->finger; });
    return at == mDown.end() ? nullptr : *at;
}

void Touches::Began(int finger, Vec2 at) {
    PlayerActs();
    // A finger that is still down starts anew: with two Downs for one number, Find would go on
    // giving the older.
    if (const auto lost = Find(finger)) Finish(lost, true);
    Scene* scene = Director::Instance().RunningScene();
    if (!scene) return;
    std::vector<Claim> asked;
    Claim::Collect(*scene, at, asked);
    if (!IsMeant(at, asked)) return;
    const auto isUnreadScreen = [](const Claim& claim) { return claim.IsScreen() && claim.IsUnread(); };
    // The cut comes before the other unread claims go, or the screen would vanish from the list
    // and let the touch through to what lies below.
    asked.erase(std::ranges::find_if(asked, isUnreadScreen), asked.end());  // which still covers all below
    std::erase_if(asked, [](const Claim& claim) { return claim.IsUnread(); });
    const auto folded = FoldBeside(at, asked);
    std::ranges::stable_partition(asked, [](const Claim& claim) { return !claim.listener->multi; });
    const auto down = std::make_shared<Down>(Down{finger, std::make_shared<Touch>(at), {}, asked, folded});
    mDown.push_back(down);
    if (folded) Events::Instance().Send(kTouchBegan, down->touch);

    const Claim* swallower = nullptr;
    for (const Claim& claim : asked) {
        const TouchListener& listener = *claim.listener;
        if (!claim.Alive() || !claim.node->VisibleInTree()) continue;
        // After a swallower, only `overChildren` listeners on its own node or an ancestor are
        // still asked, such as the list around a pressed button.
        if (swallower && !(listener.overChildren && swallower->IsBelow(claim.node.Get()))) continue;
        const bool claimed = listener.solid ? claim.node->Covers(at) : listener.began && listener.began(down->touch);
        if (!listener.multi) Events::Instance().Send(kTouchBegan, down->touch);
        if (!claimed) continue;
        down->claims.push_back(claim);
        if (!listener.swallow || swallower) continue;
        swallower = &claim;
        // A touch that has folded something keeps the folded listener as its swallower.
        if (!folded) down->swallower = claim.listener;
    }
}

// Nothing is pressed by the touch that folds, but lists and the map follow it.
std::shared_ptr<TouchListener> Touches::FoldBeside(Vec2 at, std::vector<Claim>& asked) {
    // If a screen comes first, what lies open below it stays open.
    const auto top =
        std::ranges::find_if(asked, [](const Claim& claim) { return claim.listener->fold || claim.IsScreen(); });
    if (top == asked.end() || !top->listener->fold || top->node->Covers(at)) return nullptr;
    // Held by value, because the erase below invalidates `top` and the call to fold() may drop the
    // listener.
    const auto folded = top->listener;
    asked.erase(std::ranges::find_if(asked, [at](const Claim& claim) { return claim.CoversAllBelow(at); }),
                asked.end());
    std::erase_if(asked, [](const Claim& claim) { return !claim.listener->overChildren; });
    folded->fold();
    return folded;
}

bool Touches::Fold(Node& node) {
    std::vector<Claim> asked;
    Claim::Collect(node, kBesideAll, asked);
    return FoldBeside(kBesideAll, asked) != nullptr;
}

void Touches::FoldUnder(Node& opened) {
    const auto takesAll = [&opened](const auto& listener) { return Claim{&opened, listener}.IsScreen(); };
    if (std::ranges::none_of(opened.mTouchListeners, takesAll)) return;
    Node* scene = &opened;
    while (scene->Parent()) scene = scene->Parent();
    std::vector<Claim> open;
    Claim::Collect(*scene, kBesideAll, open, true);  // what is hidden with all around it comes back with it
    for (const Claim& claim : open)
        if (claim.listener->fold && claim.Alive() && claim.node->Visible()) claim.listener->fold();
}

bool Touches::IsSoonAfter(int frame) {
    return Director::Instance().FrameNumber() - frame <= kSoon;
}

void Touches::PlayerActs() {
    mActed = Director::Instance().FrameNumber();
}

// What a touch has begun, such as a screen that fades out, comes to its end a moment later; a held button goes on.
bool Touches::ChangesByItself() const {
    // While a finger is down, changes count as the player's doing however long he holds it;
    // without one, his last act counts for kToRead frames. A living ByItself overrules both.
    return ByItself::sLiving > 0 || (mDown.empty() && Director::Instance().FrameNumber() - mActed > kToRead);
}

// Whoever hammers has not read yet what came up.
bool Touches::IsMeant(Vec2 at, const std::vector<Claim>& asked) const {
    constexpr int longest = 15;  // frames
    constexpr float near = 40;
    const int now = Director::Instance().FrameNumber();
    // A refused tap renews the short wait, but only up to `longest`. If the last touch ended at
    // 100 and a tap was refused at 105, one at 110 is still checked (110 - 105 <= 6), while one at
    // 116 passes (116 - 100 > 15).
    if (!mLast || !mLast->swallower || !IsSoonAfter(std::max(mLast->ended, mLast->wasted)) ||
        now - mLast->ended > longest || at.Distance(mLast->touch->Location()) > near)
        return true;
    const auto isNew = [&before = mLast->asked](const Claim& claim) {
        return !std::ranges::count(before, claim.listener, &Claim::listener);
    };
    const auto covers = [at](const Claim& claim) { return claim.CoversAllBelow(at); };
    const auto same = std::ranges::find(asked, mLast->swallower, &Claim::listener);
    // Below that, heroes may step out of their houses.
    const auto cover = std::find_if(same, asked.end(), covers);
    const auto firstNew = std::ranges::find_if(asked, isNew);
    // The last swallower must still be there, with nothing new from the top down to the first
    // claim, at or below it, that covers everything. Tapping an unchanged button quickly therefore
    // works.
    const bool unchanged = same != asked.end() && (firstNew == asked.end() || firstNew > cover);
    if (!unchanged) mLast->wasted = now;
    return unchanged;
}

void Touches::ForgetWhatLiesThere() {
    // With nothing remembered every listener counts as new, so IsMeant refuses a quick second tap
    // there.
    if (mLast) mLast->asked.clear();
}

void Touches::LetGoOf(Node& node) {
    if (node.OnScreen()) node.mUnreadUntil = Director::Instance().FrameNumber() + (ChangesByItself() ? kToRead : kSoon);
    const auto isThere = [&node](const Claim& claim) { return claim.IsBelow(&node); };
    // Struck from the last touch's list, these listeners count as new for a second tap.
    if (mLast) std::erase_if(mLast->asked, isThere);
    for (const auto& down : std::vector(mDown)) Rob(*down, isThere);
}

void Touches::LetGoIfByItself(Node& node) {
    if (ChangesByItself()) LetGoOf(node);
}

void Touches::Moved(int finger, Vec2 at) {
    const auto down = Find(finger);
    if (!down || down->touch->mLocation == at) return;
    PlayerActs();
    Touch& touch = *down->touch;
    touch.mPrevious = std::exchange(touch.mLocation, at);
    const auto claims = down->claims;
    for (const Claim& claim : claims) {
        // A listener that stole the touch has taken the others off the list.
        if (!claim.Alive() || !std::ranges::count(down->claims, claim.listener, &Claim::listener)) continue;
        if (claim.listener->moved) claim.listener->moved(down->touch);
    }
    Events::Instance().Send(kTouchMoved, down->touch);
    // A finger at rest has not moved when another one does.
    touch.mPrevious = touch.mLocation;
}

void Touches::LetGoOfCovered() {
    for (const auto& down : std::vector(mDown)) {
        std::vector<Claim> there;
        // Looks where the touch began, because `asked` was collected there; at another place a
        // screen could seem new that was there all along.
        if (Scene* scene = Director::Instance().RunningScene()) Claim::Collect(*scene, down->touch->Start(), there);
        const auto opened = std::ranges::find_if(there, [&down](const Claim& claim) {
            return claim.IsScreen() && !std::ranges::count(down->asked, claim.listener, &Claim::listener);
        });
        const std::span covered(opened, there.end());
        Rob(*down, [covered](const Claim& claim) {
            return (claim.node && !claim.node->VisibleInTree()) ||
                   std::ranges::count(covered, claim.listener, &Claim::listener);
        });
    }
}

bool Touches::IsCovered(const Node* control, const Node& pane) {
    const Size size = control ? control->ContentSize() : Size{};
    const Vec2 at = control ? control->NodeToWorld({size.width / 2, size.height / 2}) : kBesideAll;
    std::vector<Claim> open;
    if (Scene* scene = Director::Instance().RunningScene()) Claim::Collect(*scene, at, open);
    std::erase_if(open, [&pane](const Claim& claim) { return claim.IsBelow(&pane); });
    // Everything from the topmost screen down counts as covered. A control without a listener is
    // not among the claims, so the answer for it is false.
    const std::span covered(std::ranges::find_if(open, &Claim::IsScreen), open.end());
    return control ? std::ranges::count(covered, control, [](const Claim& claim) { return claim.node.Get(); }) > 0
                   : !covered.empty();
}

void Touches::Ended(int finger, Vec2 at) {
    PlayerActs();
    // This comes first so that what has been covered hears `cancelled` and not `ended`. Moved then
    // reports the last stretch, and Find looks again because a callback may already have finished
    // the touch.
    LetGoOfCovered();
    Moved(finger, at);
    if (const auto down = Find(finger)) Finish(down, false);
}

void Touches::CancelAll() {
    while (!mDown.empty()) Finish(mDown.front(), true);
}

void Touches::Wheel(Vec2 at, float notches) {
    PlayerActs();
    Scene* scene = Director::Instance().RunningScene();
    if (!scene) return;
    std::vector<Claim> asked;
    Claim::Collect(*scene, at, asked);
    for (const Claim& claim : asked) {
        if (claim.node->OnWheel(at, notches) || claim.CoversAllBelow(at)) return;
    }
}

void Touches::Finish(std::shared_ptr<Down> down, bool cancelled) {
    // Taken off the list before any callback runs, so that none can finish it a second time. mLast
    // is set just as early, so that LetGoOf called from `ended` can strike out what has changed.
    std::erase(mDown, down);
    down->ended = Director::Instance().FrameNumber();
    mLast = down;
    for (const Claim& claim : std::exchange(down->claims, {})) {
        if (!claim.Alive()) continue;
        const auto& call = cancelled ? claim.listener->cancelled : claim.listener->ended;
        if (call) call(down->touch);
    }
    Events::Instance().Send(kTouchEnded);
}

void Touches::Steal(const TouchPtr& touch, const Node* thief) {
    const auto at = std::ranges::find(mDown, touch, [](const auto& down) { return down->touch; });
    if (at == mDown.end()) return;
    // What has pressed nothing is no first half of a double tap, unless it has folded something in.
    auto& first = (*at)->swallower;
    // Without a swallower IsMeant lets the next tap through at once.
    if (first && !first->fold) first = nullptr;
    // The extra pointer keeps the Down alive if a `cancelled` callback takes it off mDown.
    Rob(*std::shared_ptr(*at), [thief](const Claim& claim) { return claim.node.Get() != thief; });
}

void Touches::Rob(Down& down, const std::function<bool(const Claim&)>& loses) {
    // `kept` is the range of those that lose: stable_partition moves the others to the front and
    // returns the rest. They are erased before the callbacks, so that Moved no longer finds them
    // on the list.
    const auto kept = std::ranges::stable_partition(down.claims, std::not_fn(loses));
    const std::vector<Claim> robbed(kept.begin(), kept.end());
    down.claims.erase(kept.begin(), kept.end());
    for (const Claim& claim : robbed)
        if (claim.Alive() && claim.listener->cancelled) claim.listener->cancelled(down.touch);
}
