// The light of a room: three lamps that burn at night, and go on and off when they are touched. Outside it is the
// town's season.
#pragma once
#include <array>

#include "Screen.h"

void ShowSeasonOutside();  // behind windows, on the square and the farm, and where heroes are followed

class UIBuildBg : public Screen<UIBuildBg> {
public:
    static void Bind(Binder<UIBuildBg>& layout);
    void InitLight();  // as the hour has it
    void OnLight(Node* sender, int event);

private:
    void OnEntered() override;

    std::array<Node*, 3> mLight{};
    // What the hour does to the room: the sun on the floor; the dark, and the night behind the windows.
    Node* mDay = nullptr;
    std::array<Node*, 2> mNight{};
};
