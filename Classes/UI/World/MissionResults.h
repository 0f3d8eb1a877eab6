// How a mission has ended: told over everything, until a tap or by itself.
#pragma once
#include <array>
#include <string>
#include <vector>

#include "Audio.h"
#include "BattlePopUps.h"
#include "Label.h"
#include "Reward.h"
#include "Screen.h"
#include "Sprite.h"
#include "UITracing.h"

struct missonConfig;

std::string MissionTitle(const missonConfig& misson);             // what is done there: "Mine Mountain explore"
std::vector<Reward> PromisedRewards(const missonConfig& misson);  // experience and fame first

// The part that does not depend on the dialog's class. It stays outside the template, so Fill can
// live in the .cpp file.
struct MissionResult {
    void Fill(int misson);
    Label* mMissonName = nullptr;
    std::array<Sprite*, 7> mIcon{};
    std::array<Label*, 7> mItemNum{};
};

// T is the dialog itself. It has to supply Sound, which is read only when OnEntered is
// instantiated, after T is complete.
template <class T>
class MissionDialog : public Screen<T>, public MissionResult {
public:
    static void Bind(Binder<T>& layout) {
        layout.Member("mMissonName", &MissionDialog::mMissonName);
        layout.Members("mIcon", &MissionDialog::mIcon);
        layout.Members("mItemNum", &MissionDialog::mItemNum);
    }
    MissionDialog() { this->CloseOnTap(); }

protected:
    void OnEntered() override {
        Fill(this->Tag());
        // The music steps back before the sound plays. OnLeaving undoes this, so an override of
        // either method in a dialog has to keep the pair.
        StepBackMusic(true, 80);
        Audio::Instance().Play(T::Sound);
        Helper::AutoClose(*this);
    }
    void OnLeaving() override { StepBackMusic(false); }
};

class UIMissonWin : public MissionDialog<UIMissonWin> {
public:
    static constexpr const char* Sound = "win.mp3";
};
class UIMissonFail : public MissionDialog<UIMissonFail> {
public:
    static constexpr const char* Sound = "fail.mp3";
};
