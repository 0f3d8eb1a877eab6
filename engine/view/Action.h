// What a node does over time: node->Run(Sequence(Wait(1), Show(), FadeTo(0.3f, 0), RemoveSelf())).
//
// An action belongs to the node that runs it and ends with it. Its first effect comes on the next frame. A move
// starts from where the node stands when that step begins. A call may remove the node, or start the same again.
#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

#include "Geometry.h"

class Node;

class Action {
public:
    // The time that a frame still has to give; `stopped` turns true when a call ends the action it belongs to.
    struct Pace {
        float left;
        const bool& stopped;
    };
    // `Step` uses up what it needs of the time and answers whether it has come to its end.
    struct Work {
        virtual ~Work() = default;
        virtual void Start(Node&) {}
        virtual bool Step(Node& node, Pace& pace) = 0;
    };
    explicit Action(std::unique_ptr<Work> work) : mWork(std::move(work)) {}
    std::unique_ptr<Work> Take() { return std::move(mWork); }

private:
    std::unique_ptr<Work> mWork;
};

Action Wait(float seconds);
Action Call(std::function<void()> call);
Action Show();
Action RemoveSelf();
Action MoveTo(float seconds, Vec2 to);
Action MoveBy(float seconds, Vec2 by);
Action BezierBy(float seconds, Vec2 control1, Vec2 control2, Vec2 end);
Action ScaleTo(float seconds, float scale);
Action ScaleTo(float seconds, float scaleX, float scaleY);
Action FadeTo(float seconds, uint8_t opacity);
Action FadeOut(float seconds);
// Calls with every value on the way; the last call gets exactly `to`.
Action Tween(float seconds, float from, float to, std::function<void(float)> call);

Action SequenceOf(std::vector<Action> steps);
Action TogetherOf(std::vector<Action> parts);

template <class... Steps>
Action Sequence(Steps... steps) {
    std::vector<Action> list;
    (list.push_back(std::move(steps)), ...);
    return SequenceOf(std::move(list));
}
template <class... Parts>
Action Together(Parts... parts) {
    std::vector<Action> list;
    (list.push_back(std::move(parts)), ...);
    return TogetherOf(std::move(list));
}
