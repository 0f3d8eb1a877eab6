// What shows for a moment in a watched fight and goes by itself. The layouts say how each moves and how long it stays.
#pragma once
#include "Label.h"
#include "Messages.h"
#include "Screen.h"
#include "Sprite.h"
#include "skillConfig.h"

void StepBackMusic(bool back, int volume = 20);  // percent, and what the player has chosen again

// The spark on whoever is hit. It hangs on his figure.
class AttackEffect : public Screen<AttackEffect> {
public:
    static void Bind(Binder<AttackEffect>& layout);
    void Mirror() { mEffect->SetScaleX(-1); }
    void OnClose(Node*) { Remove(); }

private:
    Sprite* mEffect = nullptr;
};

class UIBattleDamge : public Screen<UIBattleDamge> {
public:
    enum Kind { Physical, Magic, Heal };
    // Below 1 there is nothing to show.
    static void ShowDamgeNum(Node* parent, Vec2 position, float scaleX, int value, int kind);
    static void Bind(Binder<UIBattleDamge>& layout);
    void OnFinish(Node*) { Remove(); }

private:
    Label* nDamge = nullptr;
};

// The skill that a fighter uses: red for blows, blue for spells, green for healing.
class UIShowSkillName : public Screen<UIShowSkillName> {
public:
    static void Bind(Binder<UIShowSkillName>& layout);
    void Show(const skillConfig& skill);
    float Width() const { return mText->ContentSize().width + 40; }
    void OnClose(Node*) { Remove(); }

private:
    Label* mText = nullptr;
};

// The potion that a hero has drunk. It stays beside him.
class UIShowProp : public Screen<UIShowProp> {
public:
    static constexpr int Place = 4;  // its tag on his figure
    static void Bind(Binder<UIShowProp>& layout);
    void ShowProp(int prop);

private:
    Sprite* mIcon = nullptr;
};

class UIBossAppear : public Screen<UIBossAppear> {
public:
    static void Bind(Binder<UIBossAppear>& layout) { layout.Call("OnClose", &UIBossAppear::OnClose); }
    void OnClose(Node*) { Remove(); }
};

// How a floor ended, and where the team goes now. The music steps back meanwhile.
template <class T>
class FloorEnd : public Screen<T> {
public:
    static void Bind(Binder<T>& layout) {
        layout.Member("mTip", &FloorEnd::mTip);
        layout.Call("OnClose", &FloorEnd::OnClose);
    }
    void SetTip(std::string_view text) { mTip->SetText(text); }
    void OnClose(Node*) { this->Remove(); }

protected:
    explicit FloorEnd(int message) : mMessage(message) {}

private:
    void OnLoaded() override { SetTip(Helper::TextFromCode(mMessage)); }
    void OnEntered() override { StepBackMusic(true); }
    void OnLeaving() override { StepBackMusic(false); }
    int mMessage;
    Label* mTip = nullptr;
};

struct UIWin : FloorEnd<UIWin> {
    UIWin() : FloorEnd(2342) {}
};
struct UIFail : FloorEnd<UIFail> {
    UIFail() : FloorEnd(2343) {}
};

// Covers the screen while the place of a followed hero is built, and says where that is.
class UIBattleLoading : public Screen<UIBattleLoading> {
public:
    static constexpr int Above = 998;  // its z-order: below toasts and the banner of a followed hero
    // Replaces the cover that is up. Without a tip the layout's own text stays.
    static std::unique_ptr<UIBattleLoading> createNode(const char* tip, std::string_view layout);
    static void Bind(Binder<UIBattleLoading>& layout);
    void OnClose(Node*) { Remove(); }

private:
    Label* mTip = nullptr;
};
