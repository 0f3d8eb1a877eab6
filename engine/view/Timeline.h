// What the nodes of a layout do over time, by name: node->Play("leave").
//
// A timeline sets its first values at once and moves on from the next frame; its calls come from the next frame on,
// never inside Play. A new run replaces the running one. What a timeline does not name stays as it is. `move` counts
// from the place where the node stands, so code and rows may go on placing it.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "Node.h"

class Timelines : public std::enable_shared_from_this<Timelines> {
public:
    enum class Property : uint8_t { Move, Scale, Opacity, Turn, Visible };
    struct Key {
        float time;
        Vec2 value;  // only `move` and `scale` use y
    };
    struct Track {
        NodeRef<Node> node;
        Property property;
        std::vector<Key> keys;
    };
    struct Cue {
        float time;
        std::function<void()> call;
    };
    struct Timeline {
        std::string name;
        bool loops = false;
        std::vector<Track> tracks;
        std::vector<Cue> cues;  // in the order of their times
    };

    void Add(Timeline timeline);
    void SetStart(std::string_view name) { mStart = name; }  // plays by itself whenever the owner enters
    void Play(Node& owner, std::string_view name);
    void Entered(Node& owner);

private:
    struct Run;
    struct Moved {
        NodeRef<Node> node;
        Vec2 by;  // how far timelines have moved it from its place
    };
    void Show(const Timeline& timeline, float time);

    std::vector<std::unique_ptr<const Timeline>> mTimelines;
    std::vector<Moved> mMoved;
    std::string mStart;
    bool mWaiting = false;  // one was started off screen: then none starts by itself
};
