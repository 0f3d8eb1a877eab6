/*
 * Opens prizes one by one as capsules and then closes itself. Next fills in a prize and plays the
 * opening; during a series OnShown moves on by itself, while a single prize waits for a tap. Past
 * the last prize Next ends in Finish.
 */
#include "CapsuleShow.h"

#include "Audio.h"
#include "Fill.h"
#include "Format.h"
#include "Rewards.h"
#include "UIBoxDrop.h"

namespace {
// The result is the number in the picture's name: hero cards give 3, so capsule3_top.png.
int ColourOf(const Reward& prize) {
    enum { Teal, Gold, Purple, Red };
    switch (prize.kind) {
        case RewardKind::SpecialHero:
            return Gold;
        case RewardKind::Adventurer:
            return Purple;
        case RewardKind::Diamonds:
        case RewardKind::HeroCards:
            return Red;
        default:
            return Teal;
    }
}
}  // namespace

void CapsuleShow::Bind(Binder<CapsuleShow>& layout) {
    layout.Member("mTop", &CapsuleShow::mTop);
    layout.Member("mBottom", &CapsuleShow::mBottom);
    layout.Member("mFrame", &CapsuleShow::mFrame);
    layout.Member("mIcon", &CapsuleShow::mIcon);
    layout.Member("mNum", &CapsuleShow::mNum);
    layout.Member("mName", &CapsuleShow::mName);
    layout.Press("OnNext", [](CapsuleShow& show, Node*, int) { show.Next(); });
    layout.Press("OnSkip", [](CapsuleShow& show, Node*, int) { show.Finish(); });
    layout.Call("OnSeen", &CapsuleShow::OnSeen);
    layout.Call("OnShown", &CapsuleShow::OnShown);
}

void CapsuleShow::Show(const std::vector<Reward>& prizes) {
    mPrizes = prizes;
    Next();
}

void CapsuleShow::Next() {
    if (mOpened >= mPrizes.size()) return Finish();
    // mOpened moves on here, so it counts the capsules opened and is the index of the next one.
    const Reward& prize = mPrizes[mOpened++];
    UpdateFrame(mTop, Format("capsule%d_top.png", ColourOf(prize)));
    UpdateFrame(mBottom, Format("capsule%d_bottom.png", ColourOf(prize)));
    Helper::UpdateItemSp2(mFrame, mIcon, mNum, nullptr, prize);
    UpdateLable(mName, Helper::RewardName(prize));
    Audio::Instance().Play("box.mp3");
    Play("open");
}

void CapsuleShow::OnShown(Node*) {
    if (mPrizes.size() > 1) Next();
}

// A series is shown once more as a whole, and so is a prize that was skipped.
void CapsuleShow::Finish() {
    // Copied first, as the members must not be read once Remove has taken the screen down.
    const std::vector<Reward> all = mPrizes;
    const bool seen = all.size() == 1 && mSeen;
    Remove();
    if (!seen) UIBoxDrop::Show(all);
}
