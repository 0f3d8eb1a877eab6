// The app's life: everything that must exist before the first scene, and what happens when the player turns to
// something else and comes back.
#pragma once
#include "Window.h"

class GameApp {
public:
    ~GameApp();

    // Chooses the language, opens the window where there is none yet, and shows the title scene. False without a
    // window.
    bool FinishLaunching(Window::Options window);
    static void RecallWindow(Window::Options& window);  // as large as the player had it last
    // Why the game can't start, in a window that shows nothing else. True when the player confirms it, to try again;
    // false when he closes it.
    bool ShowProblem(const Window::Options& window, int message, const std::string& file);
    // Away, the game is silent. Coming back sends News::Returned with the seconds in between.
    void EnterBackground();
    void EnterForeground();
    static void WakeAfter(int seconds);  // the same for a device that slept with the game open
    void PressBack();                    // the device's back key closes what lies on top

    Window& View() const { return *mWindow; }
    // A window wider than the screens shows more on both sides, as soon as it is.
    static void FitDesign(Size pixels);

private:
    bool OpenWindow(Window::Options options);
    void RememberWindow() const;

    std::unique_ptr<Window> mWindow;
    std::int64_t mBackgroundTime = 0;  // when the player left; 0 while he is here
};
