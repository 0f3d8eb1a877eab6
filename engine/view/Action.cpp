/*
 * Builds what a node can be told to do, as pieces of work that are stepped until they say that
 * they are done. The pace carries the time to spend: a piece takes what it needs and leaves the
 * rest, so that the next in a sequence begins within the same step. Where a move starts from is
 * read when its turn comes, not when it is built. The functions at the end only wrap such pieces,
 * and sequences and groups can hold each other.
 */
#include "Action.h"

#include <utility>

#include "Node.h"

namespace {

// Takes no time: the pace passes through untouched.
struct Instant : Action::Work {
    explicit Instant(std::function<void(Node&)> act) : act(std::move(act)) {}
    bool Step(Node& node, Action::Pace&) override {
        act(node);
        return true;
    }
    std::function<void(Node&)> act;
};

// Something that moves from its start to its end: `begin` sees where the node stands and answers what to do with each
// share of the way, from 0 to 1.
struct Timed : Action::Work {
    using Way = std::function<void(Node&, float)>;
    Timed(float seconds, std::function<Way(Node&)> begin) : seconds(seconds), begin(std::move(begin)) {}
    void Start(Node& node) override { way = begin(node); }
    bool Step(Node& node, Action::Pace& pace) override {
        passed += pace.left;
        const bool done = !(passed < seconds);  // a way of 0 at a speed of 0 takes no time either
        // With 0.9 of 1 second passed and 0.25 to spend, 0.15 is left for what follows. The
        // minimum keeps a negative length from handing out more time than came in.
        pace.left = done ? std::min(pace.left, passed - seconds) : 0;
        // The last share is exactly 1, and a length of 0 is never divided by.
        way(node, done ? 1 : passed / seconds);
        return done;
    }
    float seconds, passed = 0;
    std::function<Way(Node&)> begin;
    Way way;
};

struct Steps : Action::Work {
    explicit Steps(std::vector<std::unique_ptr<Work>> steps) : steps(std::move(steps)) {}
    bool Step(Node& node, Action::Pace& pace) override {
        while (at < steps.size()) {
            // Each step starts only when the one before is done, so two moves by 5 from 10 end at
            // 20.
            if (!std::exchange(started, true)) steps[at]->Start(node);
            if (!steps[at]->Step(node, pace)) return false;
            // Once the action is stopped, the next step is neither started nor run.
            if (pace.stopped) return false;
            started = false;
            ++at;
        }
        return true;
    }
    std::vector<std::unique_ptr<Work>> steps;
    size_t at = 0;
    bool started = false;
};

// All parts start together and each gets the full time. A finished one is dropped and passed over
// from then on.
struct Parts : Action::Work {
    explicit Parts(std::vector<std::unique_ptr<Work>> parts) : parts(std::move(parts)) {}
    void Start(Node& node) override {
        for (const auto& part : parts) part->Start(node);
    }
    bool Step(Node& node, Action::Pace& pace) override {
        float least = pace.left;  // what the longest part leaves
        for (auto& part : parts) {
            if (!part) continue;
            Action::Pace own{pace.left, pace.stopped};
            if (part->Step(node, own)) part.reset();
            if (pace.stopped) return false;
            // If one part leaves 0.4 and another 0.2, the group leaves 0.2; a timed part that
            // isn't done leaves 0. A group without parts is done at once and leaves everything.
            least = std::min(least, own.left);
        }
        pace.left = least;
        return std::ranges::all_of(parts, [](const auto& part) { return !part; });
    }
    std::vector<std::unique_ptr<Work>> parts;
};

Action At(std::function<void(Node&)> act) {
    return Action(std::make_unique<Instant>(std::move(act)));
}

Action Over(float seconds, std::function<Timed::Way(Node&)> begin) {
    return Action(std::make_unique<Timed>(seconds, std::move(begin)));
}

// At the end it gives `to` itself, which the sum could miss by rounding.
float Mix(float from, float to, float share) {
    return share >= 1 ? to : from + (to - from) * share;
}
Vec2 Mix(Vec2 from, Vec2 to, float share) {
    return {Mix(from.x, to.x, share), Mix(from.y, to.y, share)};
}

std::vector<std::unique_ptr<Action::Work>> TakeAll(std::vector<Action>& actions) {
    std::vector<std::unique_ptr<Action::Work>> work;
    for (Action& action : actions) work.push_back(action.Take());
    return work;
}

}  // namespace

Action Wait(float seconds) {
    return Over(seconds, [](Node&) { return [](Node&, float) {}; });
}

Action Call(std::function<void()> call) {
    return At([call = std::move(call)](Node&) { call(); });
}

Action Show() {
    return At([](Node& node) { node.SetVisible(true); });
}

Action RemoveSelf() {
    return At([](Node& node) { node.Remove(); });
}

Action MoveTo(float seconds, Vec2 to) {
    return Over(seconds, [to](Node& node) {
        return [from = node.Position(), to](Node& node, float share) { node.SetPosition(Mix(from, to, share)); };
    });
}

// Each step sets the place anew from the start, so rounding doesn't add up over the frames. For
// the same reason two of these in one group don't add up: the later part overwrites the earlier.
Action MoveBy(float seconds, Vec2 by) {
    return Over(seconds, [by](Node& node) {
        return [from = node.Position(), by](Node& node, float share) { node.SetPosition(Mix(from, from + by, share)); };
    });
}

// Both control points and the end count from where the node stands at the start, so the curve's
// first point is 0 and needs no term. Halfway the other three weigh 0.375, 0.375 and 0.125.
Action BezierBy(float seconds, Vec2 control1, Vec2 control2, Vec2 end) {
    return Over(seconds, [=](Node& node) {
        return [=, from = node.Position()](Node& node, float t) {
            const float u = 1 - t;
            node.SetPosition(from + control1 * (3 * u * u * t) + control2 * (3 * u * t * t) + end * (t * t * t));
        };
    });
}

Action ScaleTo(float seconds, float scale) {
    return ScaleTo(seconds, scale, scale);
}

Action ScaleTo(float seconds, float scaleX, float scaleY) {
    return Over(seconds, [to = Vec2{scaleX, scaleY}](Node& node) {
        return [from = Vec2{node.ScaleX(), node.ScaleY()}, to](Node& node, float share) {
            const Vec2 scale = Mix(from, to, share);
            node.SetScaleX(scale.x);
            node.SetScaleY(scale.y);
        };
    });
}

Action FadeTo(float seconds, uint8_t opacity) {
    return Over(seconds, [opacity](Node& node) {
        return [from = node.Opacity(), opacity](Node& node, float share) {
            // Rounded, not cut off: halfway from 255 to 0 is 127.5 and becomes 128.
            node.SetOpacity(static_cast<uint8_t>(std::lround(Mix(from, opacity, share))));
        };
    });
}

Action FadeOut(float seconds) {
    return FadeTo(seconds, 0);
}

// The node isn't touched; `call` gets the values, the last of them exactly `to`.
Action Tween(float seconds, float from, float to, std::function<void(float)> call) {
    return Over(seconds,
                [=, call = std::move(call)](Node&) { return [=](Node&, float share) { call(Mix(from, to, share)); }; });
}

Action SequenceOf(std::vector<Action> steps) {
    return Action(std::make_unique<Steps>(TakeAll(steps)));
}

// Done when its longest part is.
Action TogetherOf(std::vector<Action> parts) {
    return Action(std::make_unique<Parts>(TakeAll(parts)));
}
