// The game's window: runs the Director thirty times a second, draws, and hands over touches, keys and sleep.
//
// Off screen it draws into memory instead, as fast as it can and with the same time in every frame. Minimised or
// hidden, the game rests: no frames, no timers, no actions.
#pragma once
#include <chrono>
#include <functional>
#include <memory>
#include <string>
#include <tuple>

#include "Geometry.h"
#include "WindowOnWayland.h"

struct SDL_Rect;
struct SDL_Renderer;
struct SDL_Surface;
struct SDL_Window;
union SDL_Event;
class SdlCanvas;

class Window {
public:
    static constexpr float FrameTime = 1.f / 30;
    struct Options {
        std::string title, icon;  // a picture
        int width = 1280, height = 720;
        bool maximized = false;
        bool offscreen = false;
    };
    // Null, with a line in the log, when there is nothing to show a window on.
    static std::unique_ptr<Window> Open(const Options& options);
    static Window* Current();  // null while none is open
    ~Window();

    Size PixelSize() const;
    float PixelsPerUnit() const;  // of the design area, which is shown whole
    std::shared_ptr<SDL_Renderer> Renderer() const { return mRenderer; }
    // In points, which may be larger than pixels.
    Size PointSize() const;
    bool IsMaximized() const;  // or full screen
    // Asks for a window, neither full screen nor maximised, that is as large as this or, in the same shape, as the
    // screen has room for. False when it is already. The window manager may refuse, or take a moment: see `onResized`.
    bool Resize(Size points);

    // Runs until the player closes the window, or for this many frames.
    void Run(int frames = -1);
    // The same by hand: a frame, false once the window was closed, and the time until the next one is due.
    bool Frame();
    void Wait();
    bool ShowsAll() const;                  // false while the last frame leaves out what is still being drawn
    bool SavePng(const std::string& path);  // the last frame

    std::function<void()> onBackground, onForeground, onBackKey;
    std::function<void(int seconds)> onWake;     // the machine has slept, or learnt the time, with the window open
    std::function<void()> onCutOff;              // the display server has gone, and the process ends after this call
    std::function<void(Size pixels)> onResized;  // maximised or not any more, too

private:
    Window();
    void DrawOnScreen();
    void DrawInMemory(SDL_Surface* memory);
    void Handle(const SDL_Event& event);
    void HandleChange(int change);
    SDL_Rect Room();
    void ShrinkToScreen();
    void Rest();
    void Draw(std::chrono::steady_clock::time_point since);  // when the frame began
    void Present();
    Transform ToPixels() const;
    Transform ToPoints() const;

    std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)> mPixels;
    std::unique_ptr<SDL_Window, void (*)(SDL_Window*)> mWindow;
    WindowOnWayland mOnWayland;
    std::shared_ptr<SDL_Renderer> mRenderer;
    std::unique_ptr<SdlCanvas> mCanvas;
    std::tuple<int, int, int, int> mFrame;  // how wide it is: top, left, bottom, right
    bool mInMemory = false;                 // drawn without graphics hardware
    bool mClosed = false, mResting = false;
    uint64_t mLast = 0;    // when the last frame began
    double mLastTime = 0;  // the time of day then
};
