// What hangs over the plots and building sites of the town map. Their tags are the building's id after 903 (a plot that
// waits) and 908 (the work on it).
#pragma once
#include "Button.h"
#include "Label.h"
#include "Screen.h"
#include "Sprite.h"

class UIAddBuilding : public Screen<UIAddBuilding> {
public:
    static constexpr int Tags = 903;
    static void Bind(Binder<UIAddBuilding>& layout);
    void UpdateState();  // paler while something else has to come first

private:
    void OnEntered() override;
    void OnBulding(Node*, int);
    Button* mBtn = nullptr;
};

// What the first level costs; its tag is the building's id.
class UIAddBuildingDlg : public Screen<UIAddBuildingDlg> {
public:
    static void Bind(Binder<UIAddBuildingDlg>& layout);
    void OnOk(Node*, int);
    void OnClose(Node*, int) { Remove(); }

private:
    void OnEntered() override;
    void Show();

    Sprite* mBuildIcon = nullptr;
    Label *mBuldName = nullptr, *mBuldIntro = nullptr, *mBuildSize = nullptr, *mTime = nullptr, *mNeedCoin = nullptr,
          *mNeedBuildLv = nullptr;
    Button* mBtnOk = nullptr;
};

class UITimeFast : public Screen<UITimeFast> {
public:
    static constexpr int Tags = 908;
    static void Bind(Binder<UITimeFast>& layout);

private:
    void OnEntered() override;
    void OnBoost(Node*, int);
    Label* mTime = nullptr;
};

// Finishes the work at once for diamonds; its tag is the building's id.
class UITimeFastDlg : public Screen<UITimeFastDlg> {
public:
    static void Bind(Binder<UITimeFastDlg>& layout);
    void OnOk(Node*, int);
    void OnClose(Node*, int) { Remove(); }

private:
    void OnEntered() override;

    Sprite* mEvenIcon = nullptr;
    Label *mEventIntro = nullptr, *mTime = nullptr, *mNeedCoin = nullptr;
};

class UIBuildFinish : public Screen<UIBuildFinish> {
public:
    static void Bind(Binder<UIBuildFinish>& layout) { layout.Call("OnClose", &UIBuildFinish::OnClose); }
    void OnClose(Node*) { Remove(); }
};
