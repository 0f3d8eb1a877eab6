// What the window asks of X without SDL, which takes the size that it wishes for the real one: where the window manager
// refuses it, SDL would draw, and count clicks, by a size that nobody sees. What others ask for, it learns from the
// answer.
#pragma once

struct SDL_Rect;
struct SDL_Window;

namespace WindowOnX {

// Neither full screen nor maximised any more, as large as this and with its frame's corner here, if the window manager
// agrees. False when it isn't X that shows the window.
bool AskForPlace(SDL_Window* window, const SDL_Rect& place);

// Without its server, the library that draws on X ends the process from within any call; `lastly` runs before that.
void HearOfTheEnd(void (*lastly)());

}  // namespace WindowOnX
