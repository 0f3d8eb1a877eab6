// What the window asks of X without SDL, which takes the size that it wishes for the real one: where the window manager
// refuses it, SDL would draw, and count clicks, by a size that nobody sees. What others ask for, it learns from the
// answer.
#pragma once

struct SDL_Window;

namespace WindowOnX {

// Neither full screen nor maximised any more, and as large as this, if the window manager agrees. False when it isn't X
// that shows the window.
bool AskForSize(SDL_Window* window, int width, int height);

// Without its server, the library that draws on X ends the process from within any call; `lastly` runs before that.
void HearOfTheEnd(void (*lastly)());

}  // namespace WindowOnX
