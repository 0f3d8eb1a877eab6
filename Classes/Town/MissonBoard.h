// Draws the mission board anew.
#pragma once
#include <vector>

inline constexpr int kFirstMission = 1011;  // of the main line

// Keeps what is under way and adds missions that the town is ready for, those near its level before all others.
void RefreshMisson(std::vector<int>& board);

bool CanRefreshMission();   // a draw would bring something: a mission of the main line waits until it is won
int MissionRefreshPrice();  // diamonds for a draw before its time
