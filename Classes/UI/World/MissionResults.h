// How a mission has ended: told over everything, until a tap or by itself.
#pragma once
#include <array>
#include <string>

#include "Audio.h"
#include "BattlePopUps.h"
#include "Label.h"
#include "Screen.h"
#include "Sprite.h"
#include "UITracing.h"

struct missonConfig;

std::string MissionTitle(const missonConfig& misson);  // what is done there: "Mine Mountain explore"

struct MissionResult {
    void Fill(int misson);
    Label *mMissonName = nullptr, *mWordExp = nullptr;
    std::array<Sprite*, 4> mIcon{};
    std::array<Label*, 4> mItemNum{};
};

template <class T>
class MissionDialog : public Screen<T>, public MissionResult {
public:
    static void Bind(Binder<T>& layout) {
        layout.Member("mMissonName", &MissionDialog::mMissonName);
        layout.Member("mWordExp", &MissionDialog::mWordExp);
        layout.Members("mIcon", &MissionDialog::mIcon);
        layout.Members("mItemNum", &MissionDialog::mItemNum);
    }
    MissionDialog() { this->CloseOnTap(); }

protected:
    void OnEntered() override {
        Fill(this->Tag());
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
