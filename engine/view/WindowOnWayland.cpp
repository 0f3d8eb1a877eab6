/*
 * Asks the compositor for a frame callback before a picture and takes a second of silence for a
 * hidden window. Window rests on the event that is queued then; late answers bring one more
 * picture and then the event that wakes it. At most one request is open at a time, held in mAsked.
 */
#include "WindowOnWayland.h"

#include <SDL.h>
#include <SDL_syswm.h>
#include <wayland-client.h>

#include <utility>

#include "SystemLibrary.h"

namespace {
constexpr const char* kWayland = "libwayland-client.so.0";

void Forget(wl_proxy* asked) {
    static const auto destroy = Find<decltype(wl_proxy_destroy)>(kWayland, "wl_proxy_destroy");
    destroy(asked);
}

// Goes through SDL's queue, which also wakes Window::Rest from SDL_WaitEvent.
void Tell(SDL_WindowEventID change) {
    SDL_Event event{.type = SDL_WINDOWEVENT};
    event.window.event = static_cast<Uint8>(change);
    SDL_PushEvent(&event);
}
}  // namespace

// libwayland holds this object's address for the answer, so an open request must not outlive it.
WindowOnWayland::~WindowOnWayland() {
    if (mAsked) Forget(mAsked);
}

void WindowOnWayland::AskWhetherSeen(SDL_Window* window) {
    constexpr int patience = 1000;
    const uint64_t now = SDL_GetTicks64();
    if (mAsked && now - mSince < patience) return;
    mSince = now;
    if (mAsked) SDL_PumpEvents();  // a long frame hasn't listened
    if (mAsked) {
        mMissing = 2;  // a covered window may be asked for a last one
        return Tell(SDL_WINDOWEVENT_HIDDEN);
    }
    SDL_SysWMinfo info;
    SDL_VERSION(&info.version);
    if (!SDL_GetWindowWMInfo(window, &info) || info.subsystem != SDL_SYSWM_WAYLAND) return;
    static const auto ask = Find<decltype(wl_proxy_marshal_constructor)>(kWayland, "wl_proxy_marshal_constructor");
    static const auto listen = Find<decltype(wl_proxy_add_listener)>(kWayland, "wl_proxy_add_listener");
    static const auto answer = Find<const wl_interface>(kWayland, "wl_callback_interface");
    // Static, as libwayland keeps the pointer and makes no copy.
    static wl_callback_listener listener{
        [](void* self, wl_callback*, uint32_t) { static_cast<WindowOnWayland*>(self)->HearAnswer(); }};
    // SDL fetches the answer together with whatever else the surface is told.
    mAsked = ask(reinterpret_cast<wl_proxy*>(info.info.wl.surface), WL_SURFACE_FRAME, answer, nullptr);
    listen(mAsked, reinterpret_cast<void (**)()>(&listener), this);
}

void WindowOnWayland::HearAnswer() {
    Forget(std::exchange(mAsked, nullptr));
    // Counts down from 2: the first answer leaves 1 and asks for a fresh picture, whose own answer
    // leaves 0 and ends the rest.
    if (mMissing > 0) Tell(--mMissing > 0 ? SDL_WINDOWEVENT_EXPOSED : SDL_WINDOWEVENT_SHOWN);
}
