/*
 * Plays named sets of keyed tracks and timed calls on nodes. Play finds a timeline by name, shows
 * its values at time 0 and hands a Run to the owner's actions; each Step then adds the frame's
 * time, lets Show write the values and makes the calls that have come due. Entered starts the
 * default one unless a Play off screen came first. Each track needs at least one key, and keys and
 * cues must be sorted by time.
 */
#include "Timeline.h"

#include <algorithm>
#include <utility>

#include "Action.h"

namespace {

constexpr float kShortest = 0.001f;
constexpr int kTag = -1000;  // of the action that plays a timeline on its owner

Vec2 ValueAt(const Timelines::Track& track, float time) {
    const std::vector<Timelines::Key>& keys = track.keys;
    // This is the first key later than `time`, so the divisor below stays above zero even where
    // two keys share a time. Keys 0 -> 10 and 2 -> 20 give 12.5 at 0.5. Outside the keys the first
    // or last value holds, and Visible jumps instead of blending.
    const auto next = std::ranges::upper_bound(keys, time, {}, &Timelines::Key::time);
    if (next == keys.begin()) return next->value;
    const auto& from = *std::prev(next);
    if (next == keys.end() || track.property == Timelines::Property::Visible) return from.value;
    return from.value + (next->value - from.value) * ((time - from.time) / (next->time - from.time));
}

float LengthOf(const Timelines::Timeline& timeline) {
    float length = timeline.cues.empty() ? 0 : timeline.cues.back().time;
    for (const auto& track : timeline.tracks) length = std::max(length, track.keys.back().time);
    return length;
}

}  // namespace

struct Timelines::Run : Action::Work {
    Run(std::shared_ptr<Timelines> owner, const Timeline& timeline)
        : owner(std::move(owner)), timeline(timeline), length(LengthOf(timeline)) {}

    bool Step(Node&, Action::Pace& pace) override {
        time += pace.left;
        for (;;) {
            owner->Show(timeline, std::min(time, length));
            while (next < timeline.cues.size() && timeline.cues[next].time <= time) {
                timeline.cues[next++].call();
                if (pace.stopped) return false;
            }
            pace.left = 0;
            if (time < length) return false;
            if (!timeline.loops) return true;
            next = 0;
            // Taking off a length of zero would never bring `time` below it, and the loop would
            // not end.
            if (length < kShortest) return false;  // once a frame
            // What is left over counts for the next pass: with length 1 and time 2.5, two passes
            // end here and the third shows 0.5.
            time -= length;
        }
    }

    std::shared_ptr<Timelines> owner;
    const Timeline& timeline;
    float length, time = 0;
    size_t next = 0;
};

void Timelines::Add(Timeline timeline) {
    for (const Track& track : timeline.tracks)
        if (track.property == Property::Opacity) track.node->SetCascades(true);
    mTimelines.push_back(std::make_unique<const Timeline>(std::move(timeline)));
}

void Timelines::Play(Node& owner, std::string_view name) {
    const auto found = std::ranges::find(mTimelines, name, [](const auto& timeline) { return timeline->name; });
    if (found == mTimelines.end()) return;
    mWaiting = !owner.OnScreen();
    owner.StopAction(kTag);
    Show(**found, 0);
    owner.Run(Action(std::make_unique<Run>(shared_from_this(), **found)), kTag);
}

void Timelines::Entered(Node& owner) {
    if (!std::exchange(mWaiting, false)) Play(owner, mStart);
}

void Timelines::Show(const Timeline& timeline, float time) {
    for (const Track& track : timeline.tracks) {
        Node* node = track.node.Get();
        if (!node) continue;
        const Vec2 value = ValueAt(track, time);
        switch (track.property) {
            case Property::Move: {
                auto moved = std::ranges::find(mMoved, node, [](const Moved& moved) { return moved.node.Get(); });
                if (moved == mMoved.end()) moved = mMoved.insert(moved, {node, {}});
                // Only the difference to the last offset is added: a node at 100 goes to 110 for
                // 10, then to 115 for 15.
                node->SetPosition(node->Position() + value - std::exchange(moved->by, value));
                break;
            }
            case Property::Scale:
                node->SetScaleX(value.x);
                node->SetScaleY(value.y);
                break;
            case Property::Opacity:
                node->SetOpacity(static_cast<uint8_t>(std::lround(std::clamp(value.x, 0.0f, 255.0f))));
                break;
            case Property::Turn:
                node->SetRotation(value.x);
                break;
            case Property::Visible:
                node->SetVisible(value.x >= 1);
                break;
        }
    }
}
