// What a figure's file says: drawings on bones, and how the bones move.
//
//   {"names": ["hero*"], "size": [160, 160], "ground": [80, 150],
//    "bones": {"body": {"at": [80, 126]}, "head": {"at": [80, 92], "on": "body"}},
//    "slots": [{"slot": "coat", "bone": "body"},
//              {"slot": "face", "bone": "head", "at": [80, 60], "shows": ["face", "face_3"], "apart": true}],
//    "skins": {"summer": {"coat": "shirt"}, "night": {"coat": ""}},
//    "animations": {"walk": {"seconds": 0.8, "body": {"move": [[0, 0], [0, -3], [0, 0]]}, "head": {"turn": [0, 8, 0]},
//                            "face": {"show": ["face", "face_3"]}}, "march": "walk"}}
//
// The figure is drawn standing: every part lies in a picture of "size", and bones turn about the point "at" of it;
// "ground" stands on the node's position. The slot "coat" of the figure "hero031" shows "hero031_coat.png". Slots go
// from back to front. One that shows other pictures in many figures is kept "apart", so that these can share the rest.
// Values of a motion are spread evenly over its time and joined smoothly: degrees clockwise, points, factors.
//
// A skin that is a word colours the whole figure: in "skins": {"summer": "S"} the coat is "hero031S_coat.png". Until
// one is chosen, figures wear "default". Bodies that share a file may differ in joints and motions:
//   "differ": {"hero05": {"head": [80, 88], "walk": "march"}}
#pragma once
#include <map>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "Geometry.h"

struct SkeletonFile {
    struct Bone {
        std::string name;
        int parent;  // -1 for none
        Vec2 joint;
    };
    struct Slot {
        std::string name;
        int bone;
        Vec2 at;                         // where the middle of its pictures lies
        std::vector<std::string> shows;  // its attachments; the first one at rest
        bool apart;
    };
    struct Motion {
        int bone;
        std::vector<float> turn;
        std::vector<Vec2> move, grow;
    };
    struct Change {
        int slot;
        std::vector<std::string> shows;
    };
    struct Animation {
        float seconds;
        int poses;  // as many different pictures make up the motion
        std::vector<Motion> motions;
        std::vector<Change> changes;
    };
    struct Skin {
        std::string word;                                         // behind the figure's name
        std::map<std::string, std::string, std::less<>> dressed;  // slot to attachment
    };

    Size size;
    Vec2 ground;
    std::vector<Bone> bones;  // parents first
    std::vector<Slot> slots;
    std::map<std::string, Skin, std::less<>> skins;
    std::map<std::string, Animation, std::less<>> animations;

    // The file that has a figure of this name, whatever folder or ending the name comes with; null when there is none.
    static std::shared_ptr<const SkeletonFile> Find(std::string_view figure);

    struct Pose {
        std::vector<Transform> bones;    // from the place at rest, in the space of the drawings
        std::vector<std::string> shown;  // an attachment for each slot; empty for none
    };
    struct Moment {
        const Animation* animation;
        int pose;
    };
    // Later moments win over earlier ones where both move the same bone.
    Pose At(std::span<const Moment> moments, const Skin& skin) const;
};

std::string_view FigureName(std::string_view file);  // "spine/hero031.skel" is "hero031"
