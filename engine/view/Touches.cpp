#include "Touches.h"

#include <algorithm>
#include <utility>

#include "Director.h"
#include "Events.h"
#include "Node.h"

// A listener that has a touch, and the node it belongs to. Exactly one of the two listeners is set.
struct Touches::Claim {
    NodeRef<Node> node;
    std::shared_ptr<TouchListener> one;
    std::shared_ptr<MultiTouchListener> many;

    bool Alive() const {
        const Node* at = node.Get();
        if (!at || !at->OnScreen()) return false;
        return one ? std::ranges::count(at->mTouchListeners, one) : std::ranges::count(at->mMultiTouchListeners, many);
    }
    bool IsBelow(const Node* ancestor) const {
        for (const Node* at = node.Get(); at; at = at->Parent())
            if (at == ancestor) return true;
        return false;
    }

    // Everyone who may be asked for a touch at that place, the topmost first.
    static void Collect(Node& node, Vec2 at, std::vector<Claim>& found) {
        if (!node.Visible()) return;
        node.SortAllChildren();
        auto child = node.mChildren.rbegin();
        if (node.LetsTouchIn(at))
            for (; child != node.mChildren.rend() && (*child)->ZOrder() >= 0; ++child) Collect(**child, at, found);
        for (const auto& listener : node.mTouchListeners) found.push_back({&node, listener, nullptr});
        for (const auto& listener : node.mMultiTouchListeners) found.push_back({&node, nullptr, listener});
        if (node.LetsTouchIn(at))
            for (; child != node.mChildren.rend(); ++child) Collect(**child, at, found);
    }
};

struct Touches::Down {
    int finger;
    TouchPtr touch;
    std::vector<Claim> claims;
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
    if (const auto lost = Find(finger)) Finish(lost, true);
    Scene* scene = Director::Instance().RunningScene();
    if (!scene) return;
    const auto down = std::make_shared<Down>(Down{finger, std::make_shared<Touch>(at), {}});
    mDown.push_back(down);

    std::vector<Claim> asked;
    Claim::Collect(*scene, at, asked);
    const Claim* swallower = nullptr;
    auto offered = [&](const Claim& claim, bool overChildren) {
        return claim.Alive() && claim.node->VisibleInTree() &&
               (!swallower || (overChildren && swallower->IsBelow(claim.node.Get())));
    };
    for (const Claim& claim : asked) {
        if (!claim.one || !offered(claim, claim.one->overChildren)) continue;
        const bool claimed = claim.one->began && claim.one->began(down->touch);
        Events::Instance().Send("onTouchBegan", down->touch);
        if (!claimed) continue;
        down->claims.push_back(claim);
        if (claim.one->swallow && !swallower) swallower = &claim;
    }
    for (const Claim& claim : asked) {
        if (!claim.many || !offered(claim, claim.many->overChildren)) continue;
        if (claim.many->began) claim.many->began({&down->touch, 1});
        down->claims.push_back(claim);
    }
}

void Touches::Moved(int finger, Vec2 at) {
    const auto down = Find(finger);
    if (!down || down->touch->mLocation == at) return;
    Touch& touch = *down->touch;
    touch.mPrevious = std::exchange(touch.mLocation, at);
    const auto claims = down->claims;
    for (const Claim& claim : claims) {
        // A listener that stole the touch has taken the others off the list.
        if (!claim.Alive() || std::ranges::none_of(down->claims, [&](const Claim& still) {
                return still.one == claim.one && still.many == claim.many;
            }))
            continue;
        if (claim.one) {
            if (claim.one->moved) claim.one->moved(down->touch);
            Events::Instance().Send("onTouchMoved", down->touch);
        } else if (claim.many->moved) {
            claim.many->moved({&down->touch, 1});
        }
    }
    // A finger at rest has not moved when another one does.
    touch.mPrevious = touch.mLocation;
}

void Touches::Ended(int finger, Vec2 at) {
    Moved(finger, at);
    if (const auto down = Find(finger)) Finish(down, false);
}

void Touches::CancelAll() {
    while (!mDown.empty()) Finish(mDown.front(), true);
}

void Touches::Wheel(Vec2 at, float notches) {
    Scene* scene = Director::Instance().RunningScene();
    if (!scene) return;
    std::vector<Claim> asked;
    Claim::Collect(*scene, at, asked);
    for (const Claim& claim : asked) {
        Node* node = claim.node.Get();
        if (node->OnWheel(at, notches)) return;
        if (claim.one && claim.one->swallow && dynamic_cast<Layer*>(node)) return;
    }
}

void Touches::Finish(const std::shared_ptr<Down>& finished, bool cancelled) {
    const auto down = finished;
    std::erase(mDown, down);
    for (const Claim& claim : std::exchange(down->claims, {})) {
        if (!claim.Alive()) continue;
        if (claim.one) {
            const auto& call = cancelled ? claim.one->cancelled : claim.one->ended;
            if (call) call(down->touch);
            Events::Instance().Send("onTouchEnded");
        } else {
            const auto& call = cancelled ? claim.many->cancelled : claim.many->ended;
            if (call) call({&down->touch, 1});
        }
    }
}

void Touches::Steal(const TouchPtr& touch, const Node* thief) {
    const auto at = std::ranges::find(mDown, touch, [](const auto& down) { return down->touch; });
    if (at == mDown.end()) return;
    const auto down = *at;
    std::vector<Claim> robbed;
    std::erase_if(down->claims, [&](const Claim& claim) {
        if (claim.node.Get() == thief) return false;
        robbed.push_back(claim);
        return true;
    });
    for (const Claim& claim : robbed) {
        if (!claim.Alive()) continue;
        if (claim.one && claim.one->cancelled) claim.one->cancelled(touch);
        if (claim.many && claim.many->cancelled) claim.many->cancelled({&touch, 1});
    }
}
