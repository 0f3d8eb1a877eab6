// What hangs on the health bars of a fight: the signs of what lies upon a side, a page at a time, and the health that
// somebody has got back.
#pragma once
#include <array>
#include <span>
#include <vector>

#include "Format.h"
#include "Label.h"
#include "Screen.h"
#include "Sprite.h"
#include "buffConfig.h"

// T is the screen itself, which derives from this, and count is how many signs fit on a page.
template <class T, int count>
class BuffStrip : public Screen<T> {
public:
    static void Bind(Binder<T>& layout) {
        layout.Members("mBarSkill", &BuffStrip::mBarSkill);
        layout.Call("OnChangIcon", &BuffStrip::OnChangIcon);
    }
    // Starts over with new signs. Nothing is visible until OnChangIcon is called, and page -1
    // makes that first call show page 0. Without buffs the strip stays hidden and its timeline
    // isn't started.
    void ShowBuffer(std::span<const int> buffs) {
        HideAll();
        mBuffs.assign(buffs.begin(), buffs.end());
        mPage = -1;
        if (!buffs.empty()) this->Play("Show");
    }
    void OnChangIcon(Node*) {
        // Rounds up: five buffs on four icons make (5 + 3) / 4 = 2 pages. The second shows the
        // fifth buff and hides the other three icons.
        const int buffs = static_cast<int>(mBuffs.size()), pages = (buffs + count - 1) / count;
        // Also keeps the remainder below from a division by zero.
        if (pages == 0) return;
        mPage = (mPage + 1) % pages;
        for (int i = 0; i < count; ++i) {
            const int at = mPage * count + i;
            mBarSkill[i]->SetVisible(at < buffs);
            if (at < buffs) mBarSkill[i]->SetPicture(PictureOf(mBuffs[at]));
        }
    }

private:
    void OnEntered() override { HideAll(); }
    void HideAll() {
        for (Sprite* icon : mBarSkill) icon->SetVisible(false);
    }
    static std::string PictureOf(int buffId) {
        const buffConfig& buff = buffConfigMgr::Instance()[buffId];
        // Harmful ones have pictures of their own: kind 3 is bf_3_0.png when it harms, else
        // bf_3.png.
        return Format(buff.Harms() ? "bf_%d_0.png" : "bf_%d.png", static_cast<int>(buff.kind));
    }

    std::array<Sprite*, count> mBarSkill{};
    std::vector<int> mBuffs;
    int mPage = -1;
};

class UIBattleHeroBuffer : public BuffStrip<UIBattleHeroBuffer, 4> {};
class UIBattleBossBuffer : public BuffStrip<UIBattleBossBuffer, 8> {};

class UIAddBloodEffect : public Screen<UIAddBloodEffect> {
public:
    static void Bind(Binder<UIAddBloodEffect>& layout) { layout.Member("mBlood", &UIAddBloodEffect::mBlood); }
    void ShowAddBloolEffect(int amount) {
        // Zero passes and shows as +0, so callers who don't want that must check first.
        if (amount < 0) return;
        mBlood->SetVisible(true);
        mBlood->SetText(Format("+%d", amount));
        Play("AddBloodEffect");
    }

private:
    void OnEntered() override { mBlood->SetVisible(false); }
    Label* mBlood = nullptr;
};
