// What a library of the system offers, looked for while the game runs: where there is none, it does without.
#pragma once
#include <SDL_loadso.h>

template <class Symbol>
Symbol* Find(const char* library, const char* name) {
    void* const loaded = SDL_LoadObject(library);
    return loaded ? reinterpret_cast<Symbol*>(SDL_LoadFunction(loaded, name)) : nullptr;
}
