#include "Keyboard.h"

#include <SDL.h>

Keyboard& Keyboard::Instance() {
    static Keyboard* keyboard = new Keyboard;
    return *keyboard;
}

void Keyboard::Open(Reader reader) {
    mReader = std::move(reader);
    mOpen = true;
    if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_StartTextInput();
}

void Keyboard::Close() {
    mOpen = false;
    if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_StopTextInput();
}

// A reader may close the keyboard or open it for another one from inside its call, so each call runs on a copy.
void Keyboard::Type(std::string_view text) {
    const auto call = mReader.typed;
    if (mOpen && call) call(text);
}

void Keyboard::Erase() {
    const auto call = mReader.erase;
    if (mOpen && call) call();
}

void Keyboard::Enter() {
    const auto call = mReader.enter;
    if (mOpen && call) call();
}
