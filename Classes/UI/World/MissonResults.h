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

std::string MissonTitle(const missonConfig& misson);  // what is done there: "Mine Mountain explore"

// Four award places and a label for world experience. The layout has to set them before Fill runs,
// which does not test them for null.
struct MissonResult {
    void Fill(int misson);
    Label *mMissonName = nullptr, *mWordExp = nullptr;
    std::array<Sprite*, 4> mIcon{};
    std::array<Label*, 4> mItemNum{};
};

// A dialog derives from this and passes itself as T, so T::Sound is settled at compile time,
// without a virtual call.
template <class T>
class MissonDialog : public Screen<T>, public MissonResult {
public:
    static void Bind(Binder<T>& layout) {
        layout.Member("mMissonName", &MissonDialog::mMissonName);
        layout.Member("mWordExp", &MissonDialog::mWordExp);
        layout.Members("mIcon", &MissonDialog::mIcon);
        layout.Members("mItemNum", &MissonDialog::mItemNum);
    }
    // The base depends on T, so this-> is needed for the compiler to look CloseOnTap up there.
    MissonDialog() { this->CloseOnTap(); }

protected:
    void OnEntered() override {
        Fill(this->Tag());
        StepBackMusic(true, 80);
        Audio::Instance().Play(T::Sound);
        Helper::AutoClose(*this);
    }
    // Undoes the StepBackMusic(true, 80) of OnEntered.
    void OnLeaving() override { StepBackMusic(false); }
};

class UIMissonWin : public MissonDialog<UIMissonWin> {
public:
    static constexpr const char* Sound = "win.mp3";
};
class UIMissonFail : public MissonDialog<UIMissonFail> {
public:
    static constexpr const char* Sound = "fail.mp3";
};
