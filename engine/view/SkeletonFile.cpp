/*
 * Reads the figure files into bones, slots, skins and animations, and works out how a figure
 * stands at given moments. The first call of Find reads all files through AllSkeletons, which
 * keeps them for the rest of the program. ReadSkeleton turns names into indices as it goes, and
 * Differing then makes a separate copy for each listed name. At works on these indices alone: it
 * gathers the motions of all moments per bone, then chains the bones from parent to child.
 */
#include "SkeletonFile.h"

#include <cmath>
#include <numbers>

#include "Files.h"
#include "Json.h"
#include "Log.h"

namespace {
Vec2 Point(const Json& pair) {
    return {static_cast<float>(pair[0].Real()), static_cast<float>(pair[1].Real())};
}

template <class Record>
int IndexOf(const std::vector<Record>& records, const std::string& name) {
    for (size_t i = 0; i < records.size(); ++i)
        if (records[i].name == name) return static_cast<int>(i);
    // AllSkeletons catches this, logs it and goes on with the next file.
    throw JsonError("no bone or slot \"" + name + '"');
}

std::vector<std::string> Texts(const Json& list) {
    std::vector<std::string> texts;
    for (const Json& text : list) texts.push_back(text.Text());
    return texts;
}

SkeletonFile::Animation ReadAnimation(const Json& json, const SkeletonFile& file) {
    SkeletonFile::Animation animation{static_cast<float>(json["seconds"].Real()), json["poses"].Int(12), {}, {}};
    for (const auto& [name, moved] : json.Members()) {
        if (name == "seconds" || name == "poses") continue;
        // An entry with "show" names a slot; others name a bone. The two are looked up in
        // different lists.
        if (moved.Has("show")) {
            animation.changes.push_back({IndexOf(file.slots, name), Texts(moved["show"])});
            continue;
        }
        SkeletonFile::Motion motion{IndexOf(file.bones, name), {}, {}, {}};
        for (const Json& value : moved["turn"]) motion.turn.push_back(static_cast<float>(value.Real()));
        for (const Json& value : moved["move"]) motion.move.push_back(Point(value));
        for (const Json& value : moved["grow"]) motion.grow.push_back(Point(value));
        animation.motions.push_back(std::move(motion));
    }
    return animation;
}

// The order of the sections matters: slots look up bones, skins look up slots, and animations look
// up both.
SkeletonFile ReadSkeleton(const Json& json) {
    SkeletonFile file;
    const Vec2 size = Point(json["size"]);
    file.size = {size.x, size.y};
    file.ground = Point(json["ground"]);
    // A parent is searched only among the bones read so far, so its index is always smaller than
    // the child's. At relies on this.
    for (const auto& [name, bone] : json["bones"].Members())
        file.bones.push_back({name, bone.Has("on") ? IndexOf(file.bones, bone["on"].Text()) : -1, Point(bone["at"])});
    for (const Json& slot : json["slots"]) {
        const std::string name = slot["slot"].Text();
        std::vector<std::string> shows = slot.Has("shows") ? Texts(slot["shows"]) : std::vector{name};
        // Without "at" a picture is centred in the drawing, so one as large as the drawing covers
        // it exactly: (80, 80) for a size of 160 by 160.
        file.slots.push_back({name, IndexOf(file.bones, slot["bone"].Text()),
                              slot.Has("at") ? Point(slot["at"]) : size * 0.5f, std::move(shows), slot.Has("apart")});
    }
    for (const auto& [name, skin] : json["skins"].Members()) {
        SkeletonFile::Skin& read = file.skins[name];
        if (skin.IsText())
            read.word = skin.Text();
        else
            for (const auto& [slot, attachment] : skin.Members())
                read.dressed[file.slots[IndexOf(file.slots, slot)].name] = attachment.Text();
    }
    // A text stands for an animation read before it, which is copied under the second name.
    for (const auto& [name, animation] : json["animations"].Members())
        file.animations[name] = animation.IsText() ? file.animations[animation.Text()] : ReadAnimation(animation, file);
    return file;
}

// The file as one of its figures has it.
SkeletonFile Differing(SkeletonFile file, const Json& own) {
    for (const auto& [name, value] : own.Members())
        if (value.IsText())
            file.animations[name] = file.animations.at(value.Text());
        else
            file.bones[IndexOf(file.bones, name)].joint = Point(value);
    return file;
}

using Named = std::pair<std::string, std::shared_ptr<const SkeletonFile>>;  // "hero*"

const std::vector<Named>& AllSkeletons() {
    static const std::vector<Named> all = [] {
        std::vector<Named> read;
        // The try is inside the loop, so a bad file costs only its own remaining figures. The
        // order of reading counts, since Find takes the first match.
        for (const std::string& path : Files::Instance().All(".skeleton.json")) try {
                const Json json = Json::Parse(ReadFile(path).value_or(""));
                const SkeletonFile file = ReadSkeleton(json);
                for (const Json& name : json["names"])
                    read.emplace_back(name.Text(), std::make_shared<const SkeletonFile>(
                                                       Differing(file, json["differ"][name.Text()])));
            } catch (const JsonError& error) {
                LogError(path + ": " + error.what());
            }
        return read;
    }();
    return all;
}

// The value at `part` of the way, from 0 to 1.
template <class T>
T Between(const std::vector<T>& values, float part) {
    // Needs at least one value; At checks that. For {0, 8, 0} and part 0.125, place is 0.25,
    // between the first two values. Smoothing turns 0.25 into 0.15625, which gives 1.25 instead of
    // 2. At part 1 both indices are the last one.
    const float place = part * static_cast<float>(values.size() - 1);
    const size_t from = std::min(static_cast<size_t>(place), values.size() - 1);
    const size_t to = std::min(from + 1, values.size() - 1);
    const float way = place - static_cast<float>(from), smooth = way * way * (3 - 2 * way);
    return values[from] + (values[to] - values[from]) * smooth;
}
}  // namespace

std::string_view FigureName(std::string_view file) {
    // Without a slash rfind gives npos, and adding 1 wraps it to 0, so nothing is removed. The
    // result is a view into the argument and lives no longer than that.
    file.remove_prefix(file.rfind('/') + 1);
    return file.substr(0, file.find('.'));
}

std::shared_ptr<const SkeletonFile> SkeletonFile::Find(std::string_view figure) {
    // A name ending in * matches by its beginning, so "hero*" finds hero031. The figure is
    // compared as given; Load strips folder and ending beforehand.
    for (const auto& [name, file] : AllSkeletons())
        if (name.ends_with('*') ? figure.starts_with(std::string_view(name).substr(0, name.size() - 1))
                                : figure == name)
            return file;
    return nullptr;
}

SkeletonFile::Pose SkeletonFile::At(std::span<const Moment> moments, const Skin& skin) const {
    struct Moved {
        float turn = 0;
        Vec2 move, grow{1, 1};
    };
    std::vector<Moved> moved(bones.size());
    Pose pose{{}, std::vector<std::string>(slots.size())};
    for (size_t i = 0; i < slots.size(); ++i) {
        const auto dressed = skin.dressed.find(slots[i].name);
        // The skin replaces only what is worn at rest. A change in an animation, applied further
        // down, wins over it.
        pose.shown[i] = dressed == skin.dressed.end() ? slots[i].shows.front() : dressed->second;
    }
    for (const Moment& moment : moments) {
        const float part = static_cast<float>(moment.pose) / static_cast<float>(moment.animation->poses);
        for (const Motion& motion : moment.animation->motions) {
            Moved& bone = moved[motion.bone];
            // Turn, move and grow are replaced separately. A later moment that only turns a bone
            // leaves the move of an earlier one in force.
            if (!motion.turn.empty()) bone.turn = Between(motion.turn, part);
            if (!motion.move.empty()) bone.move = Between(motion.move, part);
            if (!motion.grow.empty()) bone.grow = Between(motion.grow, part);
        }
        for (const Change& change : moment.animation->changes) {
            const auto count = static_cast<int>(change.shows.size());
            // Each attachment gets an equal share of the poses: with two of them and 12 poses, 0
            // to 5 show the first, 6 to 11 the second. Pose 12 would give index 2 and is held at
            // the last.
            pose.shown[change.slot] = change.shows[std::min(moment.pose * count / moment.animation->poses, count - 1)];
        }
    }
    for (size_t i = 0; i < bones.size(); ++i) {
        const auto& [turn, move, grow] = moved[i];
        const float angle = turn * std::numbers::pi_v<float> / 180;  // y points down here: this turns clockwise
        const float sine = std::sin(angle), cosine = std::cos(angle);
        const Vec2 joint = bones[i].joint;
        // From right to left: bring the joint to the origin, grow, turn, then put it back with the
        // move added. Without motion this changes nothing.
        const Transform own = Transform{1, 0, 0, 1, joint.x + move.x, joint.y + move.y} *
                              Transform{cosine * grow.x, sine * grow.x, -sine * grow.y, cosine * grow.y, 0, 0} *
                              Transform{1, 0, 0, 1, -joint.x, -joint.y};
        // The parent's transform is already complete, as parents come first, so a child follows
        // all of its ancestors.
        pose.bones.push_back(bones[i].parent < 0 ? own : pose.bones[bones[i].parent] * own);
    }
    return pose;
}
