// How a mission has ended: told over everything, until a tap or by itself.
#pragma once
#include <array>

#include "Audio.h"
#include "Label.h"
#include "Screen.h"
#include "Sprite.h"

struct MissonResult {
    void Fill(int misson);
    Label *mMissonName = nullptr, *mWordExp = nullptr;
    std::array<Sprite*, 4> mIcon{};
    std::array<Label*, 4> mItemNum{};
};

template <class T>
class MissonDialog : public Screen<T>, public MissonResult {
public:
    static void Bind(Binder<T>& layout) {
        layout.Member("mMissonName", &MissonDialog::mMissonName);
        layout.Member("mWordExp", &MissonDialog::mWordExp);
        layout.Members("mIcon", &MissonDialog::mIcon);
        layout.Members("mItemNum", &MissonDialog::mItemNum);
    }
    MissonDialog() { this->CloseOnTap(); }

protected:
    void OnEntered() override {
        constexpr float shown = 9;
        Fill(this->Tag());
        Audio::Instance().Play(T::Sound);
        this->Schedule("end", shown, [this](float) { this->Remove(); });
    }
};

class UIMissonWin : public MissonDialog<UIMissonWin> {
public:
    static constexpr const char* Sound = "win.mp3";
};
class UIMissonFail : public MissonDialog<UIMissonFail> {
public:
    static constexpr const char* Sound = "fail.mp3";
};
