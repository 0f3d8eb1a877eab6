/*
 * Sends the window manager requests that go past SDL, and hooks the end of the X connection.
 * AskForPlace drops full screen and both maximised states before it sends the new place. It
 * doesn't wait for the window manager, so true only means that X was asked.
 */
#include "WindowOnX.h"

#include <SDL.h>
#include <SDL_syswm.h>

#include <cstdlib>
#include <initializer_list>

#include "SystemLibrary.h"

namespace {
constexpr const char* kX = "libX11.so.6";

// Goes to the root window, where the window manager listens; l[2] stays 0, as only one state is
// named.
void LeaveState(Display* display, Window window, const char* state) {
    const auto atom = Find<decltype(XInternAtom)>(kX, "XInternAtom");
    constexpr long remove = 0, fromApplication = 1;
    XEvent event{};
    event.xclient.type = ClientMessage;
    event.xclient.window = window;
    event.xclient.message_type = atom(display, "_NET_WM_STATE", False);
    event.xclient.format = 32;
    event.xclient.data.l[0] = remove;
    event.xclient.data.l[1] = static_cast<long>(atom(display, state, False));
    event.xclient.data.l[3] = fromApplication;
    Find<decltype(XSendEvent)>(kX, "XSendEvent")(display,
                                                 Find<decltype(XDefaultRootWindow)>(kX, "XDefaultRootWindow")(display),
                                                 False, SubstructureNotifyMask | SubstructureRedirectMask, &event);
}
}  // namespace

// With a frame 5 wide at the left and 30 high on top, contents meant for 105, 130 are asked for at
// 100, 100; width and height leave the frame out.
bool WindowOnX::AskForPlace(SDL_Window* window, const SDL_Rect& place) {
    SDL_SysWMinfo info;
    SDL_VERSION(&info.version);
    if (!SDL_GetWindowWMInfo(window, &info) || info.subsystem != SDL_SYSWM_X11) return false;
    const auto& [display, shown] = info.info.x11;
    for (const char* state :
         {"_NET_WM_STATE_FULLSCREEN", "_NET_WM_STATE_MAXIMIZED_VERT", "_NET_WM_STATE_MAXIMIZED_HORZ"})
        LeaveState(display, shown, state);
    Find<decltype(XMoveResizeWindow)>(kX, "XMoveResizeWindow")(
        display, shown, place.x, place.y, static_cast<unsigned>(place.w), static_cast<unsigned>(place.h));
    // Xlib buffers requests; without this the move could wait for some later call.
    Find<decltype(XFlush)>(kX, "XFlush")(display);
    return true;
}

void WindowOnX::HearOfTheEnd(void (*lastly)()) {
    static void (*last)();
    last = lastly;
    const auto set = Find<decltype(XSetIOErrorHandler)>(kX, "XSetIOErrorHandler");
    if (!set) return;
    set([](Display*) -> int {
        last();
        // Skips destructors and exit handlers, which might call X again.
        std::_Exit(1);
    });
}
