#include "Keyboard.h"

#include <SDL.h>

#include <utility>

#include "Touches.h"

Keyboard& Keyboard::Instance() {
    static Keyboard* keyboard = new Keyboard;
    return *keyboard;
}

void Keyboard::Open(Reader reader) {
    mReader = std::move(reader);
    const bool wasOpen = std::exchange(mOpen, true);
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
    SDL_StartTextInput();
    if (wasOpen) return;
    // An input method ends what it was composing for the last field only now.
    SDL_PumpEvents();
    SDL_FlushEvents(SDL_TEXTEDITING, SDL_TEXTINPUT);
}

void Keyboard::Close() {
    mOpen = mComposing = false;
    if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_StopTextInput();
}

Rect Keyboard::Place() const {
    const Node* field = mOpen ? mReader.field.Get() : nullptr;
    return field ? field->ToWorld() * Rect{{}, field->ContentSize()} : Rect{};
}

bool Keyboard::IsHeard() const {
    return mOpen && !(mReader.field && Touches::IsCovered(mReader.field.Get(), Node()));
}

// A reader may close the keyboard or open it for another one from inside its call, so each call runs on a copy.
void Keyboard::Type(std::string_view text) {
    const auto call = mReader.typed;
    if (IsHeard() && call) call(text);
}

void Keyboard::Compose(std::string_view text) {
    mComposing = !text.empty();
    const auto call = mReader.composed;
    const bool ends = mOpen && text.empty();  // also when something has come up over the field meanwhile
    if ((ends || IsHeard()) && call) call(text);
}

void Keyboard::Erase() {
    const auto call = mReader.erase;
    if (IsHeard() && call) call();
}

void Keyboard::Enter() {
    Touches::Instance().PlayerActs();
    const auto call = mReader.enter;
    if (IsHeard() && call) call();
}
