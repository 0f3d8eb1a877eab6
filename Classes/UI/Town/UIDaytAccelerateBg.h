// The hour on screens that show the world outside: daylight falls in until the evening, and the night lies over all.
#pragma once
#include "Action.h"
#include "News.h"
#include "Screen.h"
#include "TownState.h"

// Fades two nodes with the phase of the day, mCover for the dark and mLight for the daylight.
// Loading sets both at once, and each DayPhase event then fades them over one and three seconds.
class UIDaytAccelerateBg : public Screen<UIDaytAccelerateBg> {
public:
    static void Bind(Binder<UIDaytAccelerateBg>& layout) {
        layout.Member("mCover", &UIDaytAccelerateBg::mCover);
        layout.Member("mLight", &UIDaytAccelerateBg::mLight);
    }

private:
    void OnLoaded() override { Show(0, 0); }
    void OnEntered() override {
        Hear(News::DayPhase, [this](const Event&) { Show(1, 3); });
    }
    void Show(float nightFalls, float lightFades) {
        // One opacity for each phase, so phaseIndex has to lie between 0 and 5.
        constexpr std::array<uint8_t, 6> night{0, 0, 0, 55, 100, 55};
        const DaytAccelerateHelper& calendar = OpenTown().calendar;
        Fade(mCover, nightFalls, night[calendar.phaseIndex]);
        Fade(mLight, lightFades, calendar.IsDark() ? 0 : 255);
    }
    static void Fade(Node* node, float seconds, uint8_t opacity) {
        // A fade still under way would go on changing the opacity against the new one.
        node->StopAllActions();
        if (seconds > 0)
            node->Run(FadeTo(seconds, opacity));
        else
            node->SetOpacity(opacity);
    }

    Node *mCover = nullptr, *mLight = nullptr;
};
