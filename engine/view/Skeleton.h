// A figure that moves: a hero, a monster, a cat. It stands with its feet on its position; what is added to it hangs at
// fixed offsets from there.
//
// Up to eight animations play at once, each on its own track; higher tracks win. The look at every moment is put
// together once and then kept as a picture, so that a town full of figures costs as little as plain sprites.
#pragma once
#include <array>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "Node.h"
#include "PosePictures.h"
#include "SkeletonFile.h"

class Skeleton : public Node {
public:
    static constexpr int Tracks = 8;
    struct Playing {
        std::string animation;
        bool loop;
    };

    Skeleton();
    // The name of a figure, with or without folder and ending. Null when there is none. `scale` is that of the drawings
    // and independent of the node's.
    static std::unique_ptr<Skeleton> Create(std::string_view name, float scale = 1);
    bool Load(std::string_view name, float scale);  // for classes of their own; false when there is no such figure
    void TurnInto(std::string_view name);           // keeps its size and goes on with what it does

    // An unknown animation leaves the track as it is.
    void Play(int track, std::string_view animation, bool loop);
    void ClearTracks();  // the figure keeps its pose
    void SetToSetupPose();
    const Playing* Current(int track) const;  // null when nothing plays there
    void SetTimeScale(float scale) { mTimeScale = scale; }
    void Advance(float seconds);
    float Length(std::string_view animation) const;  // in seconds; 0 for an unknown one
    // Draws what a moment of a motion will show, before anybody sees it. False behind its last moment.
    bool DrawAhead(Canvas& canvas, std::string_view animation, int pose) const;
    // Called with the track at the end of every run, also of each round of a loop. It may play something else.
    void SetCompleteListener(std::function<void(int track)> listener) { mCompleted = std::move(listener); }

    // Something unknown changes nothing.
    void SetSkin(std::string_view skin);
    void SetAttachment(std::string_view slot, std::string_view attachment, std::string_view picture);

    Rect BoundingBox() const override;  // around the figure at rest

protected:
    void Update(float dt) override { Advance(dt); }
    void Draw(Canvas& canvas) override;

private:
    struct Track {
        Playing playing;
        const SkeletonFile::Animation* animation = nullptr;
        float time = 0;
        int run = 0;  // tells a track apart from what the listener has put in its place
    };
    struct Group {  // some neighbouring slots that share a picture
        std::vector<PosePictures::Part> parts;
        Vec2 at;  // the joint they are placed around, from the figure's feet
    };
    struct Shown {
        PosePicturePtr picture;
        Vec2 at;
    };
    std::vector<SkeletonFile::Moment> Moments() const;
    std::vector<Group> GroupsAt(std::span<const SkeletonFile::Moment> moments) const;
    std::string PictureOf(const SkeletonFile::Slot& slot, const std::string& attachment) const;
    void ChoosePictures();
    bool Show(const std::vector<SkeletonFile::Moment>& pose, bool atOnce);

    std::shared_ptr<const SkeletonFile> mFile;
    std::string mName;
    float mScale = 1, mTimeScale = 1;
    std::array<Track, Tracks> mTracks;
    const SkeletonFile::Skin* mSkin = nullptr;
    std::map<std::pair<std::string, std::string>, std::string> mAttachments;  // slot and attachment to picture
    std::function<void(int)> mCompleted;

    std::vector<SkeletonFile::Moment> mPose, mShownPose;  // what is to be seen, and what mShown shows
    std::vector<Shown> mShown;
    bool mChanged = true;  // dressed differently than mShown
};
