// The church also tells how much the town is honoured.
#pragma once
#include "BuildingScene.h"
#include "Fill.h"
#include "TownState.h"
#include "UITextTip.h"

// Adds the town's reputation to what every Room has, with a text on it at a press. Bind and
// OnEntered call Room's versions first; without those calls the common parts would be skipped.
class UIChurch : public Room<UIChurch, Building::Church> {
public:
    static void Bind(Binder<UIChurch>& layout) {
        Room::Bind(layout);
        layout.Member("mReputation", &UIChurch::mReputation);
        layout.Press("OnReputation", &UIChurch::OnReputation);
    }
    void OnReputation(Node*, int) { UITextTip::Say(2293); }

protected:
    void OnEntered() override {
        Room::OnEntered();
        UpdateCoin(mReputation, OpenTown().reputation);
    }

private:
    Label* mReputation = nullptr;
};
