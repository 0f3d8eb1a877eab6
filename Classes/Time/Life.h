// Lets everybody who fights or walks the town live for a while.
#pragma once

namespace Life {

inline constexpr float Tick = 0.1f;  // seconds between two steps of the running game
inline constexpr float Pass = 3;     // the step in which an absence is made up for and the day is hurried on

void Live(float seconds);

}  // namespace Life
