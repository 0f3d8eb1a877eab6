// Whether the window is seen, where Wayland shows it. SDL 2 hears nothing of that; but Wayland lets the pictures of a
// window wait that is minimised, on another desktop or, on some, covered all over.
#pragma once
#include <cstdint>

struct SDL_Window;
struct wl_proxy;

class WindowOnWayland {
public:
    ~WindowOnWayland();
    // Before each picture. What it learns comes as SDL's events of a window that is hidden, has to be drawn again, and
    // is shown.
    void AskWhetherSeen(SDL_Window* window);

private:
    void HearAnswer();

    wl_proxy* mAsked = nullptr;  // until the answer
    uint64_t mSince = 0;
    int mMissing = 0;  // pictures that have to be seen before a hidden window counts as shown
};
