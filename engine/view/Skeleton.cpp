/*
 * Plays a figure's animations and draws it from ready-made pictures. Play and Advance turn the
 * tracks into moments, which pair an animation with a pose number, and keep them in mPose. Draw
 * then has ChoosePictures and Show split the slots into groups and find or make a picture for
 * each. A new file, skin or attachment sets mChanged, so that the next visible frame chooses again
 * even in the same pose. Tracks and mSkin point into a SkeletonFile, so both must be set anew when
 * mFile changes.
 */
#include "Skeleton.h"

#include <cmath>

#include "Canvas.h"

Skeleton::Skeleton() {
    // Figures that have not loaded anything share this empty file, so mFile is never null and
    // lookups in it simply find nothing.
    static const auto nobody = std::make_shared<const SkeletonFile>();
    mFile = nobody;
    SetCascades(true);
    ScheduleUpdate();
}

std::unique_ptr<Skeleton> Skeleton::Create(std::string_view name, float scale) {
    auto figure = std::make_unique<Skeleton>();
    return figure->Load(name, scale) ? std::move(figure) : nullptr;
}

// An unknown name returns before anything is changed. Otherwise the result tells whether at least
// one slot has a picture for its first attachment; the skin must be set by then, as its word is
// part of the picture's name.
bool Skeleton::Load(std::string_view name, float scale) {
    const auto file = SkeletonFile::Find(FigureName(name));
    if (!file) return false;
    mName = FigureName(name);
    mScale = scale;
    mFile = file;
    mChanged = true;
    // The old skin belongs to the previous file, and SetSkin leaves mSkin alone when the new file
    // has no such skin.
    mSkin = nullptr;
    SetSkin("default");
    return std::ranges::any_of(file->slots, [this](const SkeletonFile::Slot& slot) {
        return PosePictures::Exists(PictureOf(slot, slot.shows.front()));
    });
}

void Skeleton::TurnInto(std::string_view name) {
    if (FigureName(name) == mName || !Load(name, mScale)) return;
    // Tracks point to animations of the old file, so they are looked up again by name. Each starts
    // from its beginning, and one whose animation the new figure lacks stays empty.
    const std::array<Track, Tracks> before = mTracks;
    ClearTracks();
    SetToSetupPose();
    for (int track = 0; track < Tracks; ++track)
        if (before[track].animation) Play(track, before[track].playing.animation, before[track].playing.loop);
}

// ---------------------------------------------------------------- playing

void Skeleton::Play(int track, std::string_view animation, bool loop) {
    const auto found = mFile->animations.find(animation);
    if (found == mFile->animations.end() || track < 0 || track >= Tracks) return;
    // The higher run number lets Advance notice that the listener has started something on this
    // track.
    mTracks[track] = {{std::string(animation), loop}, &found->second, 0, mTracks[track].run + 1};
    mPose = Moments();
}

void Skeleton::ClearTracks() {
    for (Track& track : mTracks) track = {{}, nullptr, 0, track.run + 1};
}

void Skeleton::SetToSetupPose() {
    mPose.clear();
}

const Skeleton::Playing* Skeleton::Current(int track) const {
    return track >= 0 && track < Tracks && mTracks[track].animation ? &mTracks[track].playing : nullptr;
}

void Skeleton::Advance(float seconds) {
    bool playing = false;
    for (int i = 0; i < Tracks; ++i) {
        Track& track = mTracks[i];
        if (!track.animation) continue;
        playing = true;
        const float length = track.animation->seconds, before = track.time;
        track.time += seconds * mTimeScale;
        const int run = track.run;
        // True only in the step that crosses the end. With a length of 0.8, a step of 0.1 from
        // 0.75 reaches 0.85: the run has ended, and a loop goes on at 0.05. The time of a single
        // run grows on past the end, so it is reported once. A step over several rounds of a loop
        // also reports once.
        const bool ended = before < length && track.time >= length;
        if (track.playing.loop && length > 0) track.time = std::fmod(track.time, length);
        if (ended && mCompleted) {
            const auto call = mCompleted;  // the call may set another listener
            call(i);
        }
        if (track.run != run) break;  // something else plays now, from its beginning
    }
    // When nothing plays, mPose is left as it is and the figure stands still in it.
    if (playing) mPose = Moments();
}

float Skeleton::Length(std::string_view animation) const {
    const auto found = mFile->animations.find(animation);
    return found == mFile->animations.end() ? 0 : found->second.seconds;
}

std::vector<SkeletonFile::Moment> Skeleton::Moments() const {
    std::vector<SkeletonFile::Moment> moments;
    for (const Track& track : mTracks) {
        if (!track.animation) continue;
        const auto& [seconds, poses, motions, changes] = *track.animation;
        // At 0.4 of 0.8 seconds with 12 poses this is pose 6. A loop turns pose 12 back into 0,
        // while a single run stays at 12, its very end. An animation without length goes straight
        // to 12, avoiding a division by zero.
        const int pose = seconds > 0 ? static_cast<int>(track.time / seconds * static_cast<float>(poses)) : poses;
        moments.push_back({track.animation, track.playing.loop ? pose % poses : std::min(pose, poses)});
    }
    return moments;
}

// ---------------------------------------------------------------- look

void Skeleton::SetSkin(std::string_view skin) {
    const auto found = mFile->skins.find(skin);
    if (found == mFile->skins.end() || mSkin == &found->second) return;
    mSkin = &found->second;
    mChanged = true;
}

void Skeleton::SetAttachment(std::string_view slot, std::string_view attachment, std::string_view picture) {
    const auto worn = mAttachments.find({std::string(slot), std::string(attachment)});
    // Setting the same picture again must not set mChanged, or the figure would be put together
    // anew for nothing.
    if (worn != mAttachments.end() && worn->second == picture) return;
    for (const SkeletonFile::Slot& known : mFile->slots)
        if (known.name == slot && std::ranges::find(known.shows, attachment) != known.shows.end() &&
            PosePictures::Exists(std::string(picture))) {
            mAttachments[{known.name, std::string(attachment)}] = picture;
            mChanged = true;
        }
}

std::string Skeleton::PictureOf(const SkeletonFile::Slot& slot, const std::string& attachment) const {
    // A picture set by SetAttachment goes before the name built from figure, skin and attachment.
    // These entries are not cleared by Load, so they also hold for the next figure with the same
    // slot and attachment.
    const auto own = mAttachments.find({slot.name, attachment});
    if (own != mAttachments.end()) return own->second;
    return mName + (mSkin ? mSkin->word : "") + '_' + attachment + ".png";
}

std::vector<Skeleton::Group> Skeleton::GroupsAt(std::span<const SkeletonFile::Moment> moments) const {
    static const SkeletonFile::Skin plain;
    const SkeletonFile::Pose pose = mFile->At(moments, mSkin ? *mSkin : plain);
    std::vector<Group> groups;
    bool together = false;
    Vec2 joint;
    for (size_t i = 0; i < mFile->slots.size(); ++i) {
        const SkeletonFile::Slot& slot = mFile->slots[i];
        // A hidden slot leaves `together` alone, so it does not split its neighbours into two
        // groups.
        if (pose.shown[i].empty()) continue;
        const Transform& bone = pose.bones[slot.bone];
        // A slot kept apart gets a group of its own, and the next one shown begins another: coat,
        // face (apart), hair make three groups. Merging the outer two would break the order from
        // back to front.
        if (!together || slot.apart) {
            joint = bone * mFile->bones[slot.bone].joint;
            // Drawings count y downwards, nodes upwards. With ground (80, 150), a joint at (80,
            // 126) and scale 1, the group is placed at (0, 24).
            const Vec2 from = (joint - mFile->ground) * mScale;
            groups.push_back({{}, {std::round(from.x), std::round(-from.y)}});
        }
        together = !slot.apart;
        std::string picture = PictureOf(slot, pose.shown[i]);
        const Size size = PosePictures::SizeOf(picture);
        // Read from right to left: the picture's middle goes to slot.at, the bone moves it, and
        // the joint becomes the origin. A group that only shifts as a whole thus keeps the same
        // parts; the shift is in its `at`.
        const Transform place = Transform{1, 0, 0, 1, -joint.x, -joint.y} * bone *
                                Transform{1, 0, 0, 1, slot.at.x - size.width / 2, slot.at.y - size.height / 2};
        groups.back().parts.push_back({std::move(picture), place});
    }
    return groups;
}

void Skeleton::ChoosePictures() {
    const auto same = [](const SkeletonFile::Moment& a, const SkeletonFile::Moment& b) {
        return a.animation == b.animation && a.pose == b.pose;
    };
    if (!mChanged && std::ranges::equal(mPose, mShownPose, same)) return;
    if (Show(mPose, false) || !mChanged) return;  // else the last pose stays for another frame
    // Many new figures at once begin in the same pose, which those who wear the same share.
    std::vector<SkeletonFile::Moment> first = mPose;
    // After a change the old pictures show the wrong look, so something must be made now. As
    // mShownPose then holds these first poses, the next frame tries again for the real one.
    for (SkeletonFile::Moment& moment : first) moment.pose = 0;
    Show(first, true);
}

// False when a picture is missing and would have to wait.
bool Skeleton::Show(const std::vector<SkeletonFile::Moment>& pose, bool atOnce) {
    PosePictures& pictures = PosePictures::Instance();
    std::vector<Shown> shown;
    for (const Group& group : GroupsAt(pose)) {
        PosePicturePtr picture = pictures.Find(group.parts, mScale);
        // Leaving here keeps mShown and mShownPose untouched, so a figure is never shown half in a
        // new pose.
        if (!picture && !atOnce && !pictures.MayMake()) return false;
        if (!picture) picture = pictures.Make(group.parts, mScale);
        if (picture->texture) shown.push_back({std::move(picture), group.at});
    }
    mShown = std::move(shown);
    mShownPose = pose;
    mChanged = false;
    return true;
}

void Skeleton::Draw(Canvas& canvas) {
    const Size& size = mFile->size;
    const Vec2& ground = mFile->ground;
    // Room for what reaches out of the drawings: long hair, a raised axe.
    const Vec2 reach{size.width / 2, size.height / 2};
    // Twice the size of the drawings, centred on them. Testing before ChoosePictures means that
    // figures out of sight make no pictures.
    if (!canvas.CanSee({Vec2{-ground.x - reach.x, ground.y - size.height - reach.y} * mScale,
                        {size.width * 2 * mScale, size.height * 2 * mScale}}))
        return;
    ChoosePictures();
    const Canvas::Look look{Tint(), Opacity()};
    for (const auto& [picture, at] : mShown)
        canvas.Picture(*picture->texture, {{}, picture->texture->ContentSize()},
                       {picture->area.origin + at, picture->area.size}, look);
}

bool Skeleton::DrawAhead(Canvas& canvas, std::string_view animation, int pose) const {
    const auto found = mFile->animations.find(animation);
    // Pose number `poses` itself is allowed, since a single run ends on it.
    if (found == mFile->animations.end() || pose > found->second.poses) return false;
    PosePictures& pictures = PosePictures::Instance();
    const SkeletonFile::Moment moment{&found->second, pose};
    for (const Group& group : GroupsAt({&moment, 1})) {
        if (pictures.Find(group.parts, mScale)) continue;
        if (const PosePicturePtr picture = pictures.Make(group.parts, mScale); picture->texture)
            canvas.Prepare(*picture->texture);
    }
    return true;
}

Rect Skeleton::BoundingBox() const {
    Rect all;
    // No moments means the pose at rest, so the box does not change while animations play. Boxes
    // are relative to each group's joint, with y downwards, hence the negative scale.
    for (const Group& group : GroupsAt({})) {
        const Rect box = PosePictures::BoxOf(group.parts);
        if (box.size != Size{}) all = Around(all, Transform{mScale, 0, 0, -mScale, group.at.x, group.at.y} * box);
    }
    return ToParent() * all;
}
