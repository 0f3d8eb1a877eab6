// The rooms of the town, a row for each: who is inside, who keeps it, and the panels behind its buttons.
//
// A panel is a layout for the room's free area (its part "board" leaves the buttons alone). In OnEntered it finds what
// it is told: Tag() is the row's tag, Data() the row's `told`. A new button is a row here and a record with the same
// handler, a sign and a title in the list "buttons" of the room's layout.
#pragma once
#include <string_view>
#include <vector>

#include "buildingConfig.h"

struct RoomPanel {
    enum Manner {
        Toggles,  // a second press closes it
        Folds,    // and so does a touch beside it: lists of who and what is there
        Stays,    // a second press leaves it open
        Dialog,   // opens over panels and buttons
    };
    static constexpr int Building = -1;  // as tag or told: the room's own number
    static constexpr int NoTag = 123;    // for panels that don't read theirs

    std::string_view handler;  // of the button, in the room's layout
    std::string_view layout;
    int tag = NoTag;
    int told = Building;
    Manner manner = Toggles;
    bool needsFarm = false;  // what it deals in grows there
};

struct BuildingRoom {
    int building;
    int from = -1, to = -1;  // the locations of those inside
    bool shrinks = false;    // who stands further back is a little smaller
    bool cover = true;       // tells its name when a followed hero enters
    float keeper = 0;        // where he stands, at the back; 0: nobody does
    std::string_view pet = {};
    int badges = 0;  // so many of the first buttons tell when something waits there
    std::vector<RoomPanel> panels;
};

const BuildingRoom& RoomOf(int building);
