#include "Window.h"

#include <SDL.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdlib>
#include <utility>

#include "Clock.h"
#include "Director.h"
#include "Image.h"
#include "Input.h"
#include "Log.h"
#include "Maths.h"
#include "PictureFile.h"
#include "SdlCanvas.h"
#include "Touches.h"
#include "WindowOnX.h"

namespace {
Window* gCurrent = nullptr;

// Without graphics hardware, in a virtual machine or for lack of a driver, OpenGL itself draws in memory: far slower
// than we do.
bool IsEmulated(SDL_Renderer* renderer) {
    SDL_RendererInfo info;
    SDL_GetRendererInfo(renderer, &info);
    const auto ask = reinterpret_cast<const char* (*)(unsigned)>(SDL_GL_GetProcAddress("glGetString"));
    if (!std::string_view(info.name).starts_with("opengl") || !ask) return false;
    constexpr unsigned drawnBy = 0x1f01;
    const char* const name = ask(drawnBy);
    return name &&
           std::ranges::any_of(std::array{"llvmpipe", "LLVMPIPE", "softpipe", "Software Rasterizer", "SwiftShader"},
                               [by = std::string_view(name)](const char* known) { return by.find(known) != by.npos; });
}
}  // namespace

Window::Window() : mPixels(nullptr, SDL_FreeSurface), mWindow(nullptr, SDL_DestroyWindow) {}

std::unique_ptr<Window> Window::Open(const Options& options) {
    std::unique_ptr<Window> window(new Window);
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");   // what is drawn in memory takes no way round through OpenGL
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");  // or it comes in pieces
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");    // a game may stay open all day
    if (options.offscreen) {
        SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);  // nor is it heard
        window->mPixels.reset(NewImage(options.width, options.height).release());
        window->DrawInMemory(window->mPixels.get());
    } else if (SDL_InitSubSystem(SDL_INIT_VIDEO) == 0) {
        // Where there is no display SDL draws for nobody, which only makes sense when somebody has asked for it.
        const std::string_view driver = SDL_GetCurrentVideoDriver();
        if ((driver == "offscreen" || driver == "dummy") && !SDL_getenv("SDL_VIDEODRIVER")) {
            LogError("no window: there is no display");
            return nullptr;
        }
        if (driver == "x11")
            WindowOnX::HearOfTheEnd([] {
                if (gCurrent && gCurrent->onCutOff) gCurrent->onCutOff();
            });
        window->mWindow.reset(SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                               options.width, options.height,
                                               SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI));
        if (window->mWindow) {
            if (const auto icon = ReadPicture(options.icon))
                SDL_SetWindowIcon(window->mWindow.get(), icon->draw(2).get());
            window->DrawOnScreen();  // which may make the window anew: what was asked of it before is forgotten
            SDL_SetWindowMinimumSize(window->mWindow.get(), 320, 180);
            window->ShrinkToScreen();
            if (options.maximized && window->mRenderer) {
                window->Present();  // Wayland has no window before its first picture
                SDL_MaximizeWindow(window->mWindow.get());
            }
        }
    }
    if (!window->mRenderer) {
        LogError(std::string("no window: ") + SDL_GetError());
        return nullptr;
    }
    if (!options.offscreen) SDL_StopTextInput();  // on at first, which would bring a phone's keyboard up
    return gCurrent = window.get(), std::move(window);
}

void Window::DrawOnScreen() {
    SDL_Window* const window = mWindow.get();
    const auto open = [window] {
        return SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED | SDL_RENDERER_TARGETTEXTURE);
    };
    SDL_Renderer* hardware = open();
    if (hardware && IsEmulated(hardware)) SDL_DestroyRenderer(std::exchange(hardware, nullptr));
    if (!hardware) {
        if (SDL_Surface* const memory = SDL_GetWindowSurface(window)) return DrawInMemory(memory);
        hardware = open();  // Wayland shows nothing that was drawn in memory
    }
    if (!hardware) return;
    mRenderer.reset(hardware, SDL_DestroyRenderer);
    mCanvas = std::make_unique<SdlCanvas>(mRenderer);
}

void Window::DrawInMemory(SDL_Surface* memory) {
    SDL_Renderer* renderer = memory ? SDL_CreateSoftwareRenderer(memory) : nullptr;
    if (!renderer) return;
    mRenderer.reset(renderer, SDL_DestroyRenderer);
    const bool usual = memory->format->BytesPerPixel == 4 && memory->format->Rmask == 0xff0000;
    mCanvas = std::make_unique<SdlCanvas>(mRenderer, usual ? memory : nullptr);
    mInMemory = true;
}

Window::~Window() {
    if (gCurrent == this) gCurrent = nullptr;
}

Window* Window::Current() {
    return gCurrent;
}

Size Window::PixelSize() const {
    int width = 0, height = 0;
    SDL_GetRendererOutputSize(mRenderer.get(), &width, &height);
    return {static_cast<float>(width), static_cast<float>(height)};
}

Size Window::PointSize() const {
    if (!mWindow) return PixelSize();
    int width = 0, height = 0;
    SDL_GetWindowSize(mWindow.get(), &width, &height);
    return {static_cast<float>(width), static_cast<float>(height)};
}

bool Window::IsMaximized() const {
    return mWindow && SDL_GetWindowFlags(mWindow.get()) & (SDL_WINDOW_MAXIMIZED | SDL_WINDOW_FULLSCREEN);
}

// In points, without the frame, which a full screen only has again when it is none.
SDL_Rect Window::Room() {
    SDL_Rect room{};
    int top = 0, left = 0, bottom = 0, right = 0;
    SDL_GetDisplayUsableBounds(std::max(SDL_GetWindowDisplayIndex(mWindow.get()), 0), &room);
    SDL_GetWindowBordersSize(mWindow.get(), &top, &left, &bottom, &right);
    if (top + left + bottom + right > 0) mFrame = {top, left, bottom, right};
    std::tie(top, left, bottom, right) = mFrame;
    return {room.x + left, room.y + top, room.w - left - right, room.h - top - bottom};
}

void Window::ShrinkToScreen() {
    SDL_PumpEvents();  // a new window hears of its frame, and of what the window manager has made of it
    const SDL_Rect room = Room();
    const Size size = PointSize();
    if (!IsMaximized() && (size.width > static_cast<float>(room.w) || size.height > static_cast<float>(room.h)))
        Resize(size);
}

bool Window::Resize(Size points) {
    SDL_Window* const window = mWindow.get();
    const SDL_Rect room = window ? Room() : SDL_Rect{};
    if (room.w <= 0 || room.h <= 0) return false;
    const float share =
        std::min({1.f, static_cast<float>(room.w) / points.width, static_cast<float>(room.h) / points.height});
    const int width = static_cast<int>(points.width * share), height = static_cast<int>(points.height * share);
    int x = 0, y = 0, widthBefore = 0, heightBefore = 0;
    SDL_GetWindowPosition(window, &x, &y);
    SDL_GetWindowSize(window, &widthBefore, &heightBefore);
    x = std::clamp(x + (widthBefore - width) / 2, room.x, room.x + room.w - width);
    y = std::clamp(y + (heightBefore - height) / 2, room.y, room.y + room.h - height);
    const auto [top, left, bottom, right] = mFrame;
    if (!WindowOnX::AskForPlace(window, {x - left, y - top, width, height})) {
        SDL_SetWindowFullscreen(window, 0);
        SDL_RestoreWindow(window);
        SDL_SetWindowSize(window, width, height);
        SDL_SetWindowPosition(window, x, y);
    }
    return width != widthBefore || height != heightBefore;
}

float Window::PixelsPerUnit() const {
    const Size pixels = PixelSize(), design = Director::Instance().DesignSize();
    return std::min(pixels.width / design.width, pixels.height / design.height);
}

Transform Window::ToPixels() const {
    const Size pixels = PixelSize(), design = Director::Instance().DesignSize();
    const float scale = PixelsPerUnit();
    return {scale,
            0,
            0,
            -scale,
            std::round((pixels.width - design.width * scale) / 2),
            std::round((pixels.height + design.height * scale) / 2)};
}

Transform Window::ToPoints() const {
    const Size pixels = PixelSize(), points = PointSize();
    return Transform{points.width / pixels.width, 0, 0, points.height / pixels.height} * ToPixels();
}

void Window::Run(int frames) {
    while (frames-- != 0 && Frame()) Wait();
}

bool Window::Frame() {
    const auto began = std::chrono::steady_clock::now();
    float dt = FrameTime;
    if (mWindow) {
        SDL_Event event;
        while (SDL_PollEvent(&event)) Handle(event);
        // A frame may take long, but time in which the machine slept is no running time. Only the time of day tells of
        // it everywhere: in a virtual machine that stood still with its host, all other clocks did, too.
        constexpr double longestFrame = 10;  // a busy disk may hold one up
        const uint64_t now = SDL_GetTicks64();
        const double time = Clock::Now();
        if (mLast) {
            dt = std::min(static_cast<float>(now - mLast) / 1000, 1.f);
            const double missed = time - mLastTime - dt;
            if (missed >= longestFrame && onWake) onWake(Cut(missed));
        }
        mLast = now;
        mLastTime = time;
    } else if (SDL_QuitRequested()) {
        mClosed = true;  // by Ctrl+C
    }
    if (mClosed) return false;
    Director::Instance().Step(dt);
    if (mWindow) Input::ShowField(ToPoints());
    Draw(began);
    Present();
    Director::Instance().EndFrame();
    return !mClosed;
}

void Window::Present() {
    if (mWindow) mOnWayland.AskWhetherSeen(mWindow.get());
    SDL_RenderPresent(mRenderer.get());
    if (mInMemory && mWindow) SDL_UpdateWindowSurface(mWindow.get());
}

void Window::Wait() {
    if (mResting) return Rest();
    if (!mWindow) return;
    const auto spent = static_cast<uint32_t>(SDL_GetTicks64() - mLast), whole = static_cast<uint32_t>(FrameTime * 1000);
    if (spent < whole) SDL_Delay(whole - spent);
}

void Window::Draw(std::chrono::steady_clock::time_point since) {
    using namespace std::chrono_literals;
    // The frame that puts a page together may have spent the page's share on that. The next ones always go on with it.
    const std::chrono::steady_clock::duration left = since + 15ms - std::chrono::steady_clock::now();
    mCanvas->DrawAheadFor(std::max<std::chrono::steady_clock::duration>(left, ShowsAll() ? 0ms : 3ms));
    const Transform toPixels = ToPixels();
    mCanvas->Begin(toPixels, toPixels * Rect{{}, Director::Instance().DesignSize()});
    mCanvas->Clear(PixelSize());
    Director::Instance().Draw(*mCanvas);
    mCanvas->End();
}

bool Window::ShowsAll() const {
    return mCanvas->Complete();
}

bool Window::SavePng(const std::string& path) {
    do Draw(std::chrono::steady_clock::now());
    while (!ShowsAll());
    const Size size = PixelSize();
    const Image image = NewImage(static_cast<int>(size.width), static_cast<int>(size.height));
    return SDL_RenderReadPixels(mRenderer.get(), nullptr, image->format->format, image->pixels, image->pitch) == 0 &&
           ::SavePng(*image, path);
}

// Sleeps until the window is seen again.
void Window::Rest() {
    Touches::Instance().CancelAll();
    if (onBackground) onBackground();
    SDL_Event event;
    while (mResting && !mClosed && SDL_WaitEvent(&event)) {
        do Handle(event);
        while (SDL_PollEvent(&event));
        if (mClosed) break;
        Draw(std::chrono::steady_clock::now());  // Wayland may ask for a picture before it shows the window
        Present();
    }
    if (!mClosed && onForeground) onForeground();
    mLast = 0;
}

void Window::Handle(const SDL_Event& event) {
    if (event.type == SDL_QUIT) mClosed = true;
    if (event.type == SDL_WINDOWEVENT) HandleChange(event.window.event);
    const SDL_Keycode key = event.type == SDL_KEYDOWN ? event.key.keysym.sym : SDLK_UNKNOWN;
    if ((key == SDLK_ESCAPE || key == SDLK_AC_BACK) && onBackKey) onBackKey();
    Input::Handle(event, ToPoints(), PointSize());
}

void Window::HandleChange(int change) {
    if (change == SDL_WINDOWEVENT_MINIMIZED || change == SDL_WINDOWEVENT_HIDDEN) mResting = true;
    if (change == SDL_WINDOWEVENT_RESTORED || change == SDL_WINDOWEVENT_SHOWN) mResting = false;
    if (change == SDL_WINDOWEVENT_FOCUS_LOST) Touches::Instance().CancelAll();  // nobody tells when the button goes up
    if (change == SDL_WINDOWEVENT_SIZE_CHANGED && mInMemory) DrawInMemory(SDL_GetWindowSurface(mWindow.get()));
    const bool resized = change == SDL_WINDOWEVENT_SIZE_CHANGED || change == SDL_WINDOWEVENT_MAXIMIZED ||
                         change == SDL_WINDOWEVENT_RESTORED;
    if (resized && onResized) onResized(PixelSize());
}
