// Rooms and other views that cover the whole town: the map hides below them.
#pragma once
#include <functional>

class Node;

namespace Helper {

extern int g_build;  // the building whose room is open, -1 for none

// Every such view calls these, once it has entered and when it starts leaving; -1 is a view of no building. `close`
// removes the view, unless something lies open on top of it.
void EnterBuild(int id, std::function<void()> close = {});
void ExitBuild(int id);
void ExitBuild();              // closes the open one
bool IsInside();               // such a view is open
void CoverTown(bool covered);  // hides the map below a view that is none of a building's

// The first visit to a building, while the town is young, tells what is done there: the help's Data() is the building.
void ShowHelp(Node* parent, int id);

}  // namespace Helper
