/*
 * Starts the game and follows its window and its player from then on. FinishLaunching sets the
 * language, opens the window, and only then prepares sound and the first scene. ShowProblem goes a
 * shorter way, with an empty scene and a frame loop of its own. Both rely on OpenWindow, which
 * ties resizing to FitDesign and RememberWindow. RecallWindow reads back what RememberWindow
 * stored, and EnterBackground leaves a time for EnterForeground to measure from.
 */
#include "GameApp.h"

#include <cstdlib>

#include "Advisor.h"
#include "Audio.h"
#include "Button.h"
#include "Clock.h"
#include "Director.h"
#include "Format.h"
#include "FullScreenFit.h"
#include "LanguageManager.h"
#include "Log.h"
#include "Login.h"
#include "Messages.h"
#include "News.h"
#include "Screens.h"
#include "SdkHelper.h"
#include "Store.h"
#include "TimeHelper.h"
#include "UIMessage.h"
#include "UISetting.h"

namespace {
constexpr int kTitleMessage = 2333;
constexpr float kWide = 1.7877778f;  // from this shape on, the design area grows with the window

// The share scales what the player chose and leaves the stored settings alone: 0 silences the
// game, 1 brings back the chosen percentages.
void SetVolumes(float share) {
    Audio::Instance().SetMusicVolume(share * static_cast<float>(Store::GetInt("music", 100)) / 100);
    Audio::Instance().SetSoundVolume(share * static_cast<float>(Store::GetInt("sound", 100)) / 100);
}

void ChooseLanguage() {
    LanguageManager& language = *LanguageManager::Instance();
    language.SetLanguage(Store::GetInt("lg", language.GetSysLanguage()));
}
}  // namespace

// The window is a member, so it is destroyed only after this body has run, and outlives both
// calls.
GameApp::~GameApp() {
    Director::Instance().Quit();
    Audio::Instance().Close();
}

bool GameApp::FinishLaunching(Window::Options window) {
    // The language must be set before OpenWindow, which already looks up the title text.
    ChooseLanguage();
    if (!OpenWindow(window)) return false;
    Audio::Instance().Preload("click.mp3");
    Button::sound = [] { Audio::Instance().Play("click.mp3"); };
    SetVolumes(1);

    Advisor::InitAllCd();
    Helper::TimeHelper::Instance();
    SdkHelper::Instance()->CheckVersion();
    Director::Instance().Run(Login::createScene("Login.ccbi"));
    return true;
}

bool GameApp::OpenWindow(Window::Options options) {
    options.title = Helper::TextFromCode(kTitleMessage);
    options.icon = "lantern.png";
    mWindow = Window::Open(options);
    if (!mWindow) return false;
    mWindow->onResized = [this](Size pixels) {
        FitDesign(pixels);
        RememberWindow();
    };
    // The handler hears only of later changes, so the first size is fitted by hand.
    FitDesign(mWindow->PixelSize());
    RegisterScreens();
    return true;
}

bool GameApp::ShowProblem(const Window::Options& window, int message, const std::string& file) {
    ChooseLanguage();
    const std::string text = FormatAll(Helper::TextFromCode(message), {file});
    LogError(text);
    if (window.offscreen || !OpenWindow(window)) return false;
    Director::Instance().Run(std::make_unique<Scene>());
    bool confirmed = false;
    // The box holds a reference to a local variable. That works because the loop below keeps this
    // function running while the box is open. Closing it by the cross or the back key leaves the
    // answer false.
    UIMessage::Show(text, "", [&confirmed] { confirmed = true; });
    mWindow->onBackKey = [] { Director::Instance().RunningScene()->GoBack(); };
    while (UIMessage::Self() && mWindow->Frame()) mWindow->Wait();
    return confirmed;
}

// The design height stays 720. A window of 2560 x 1080 has the shape 2.37, so the width becomes
// 2560 * 720 / 1080 = 1706 and the offset on each side 213. Up to kWide the design stays 1280 wide
// and the offset is 0.
void GameApp::FitDesign(Size pixels) {
    Size design{1280, 720};
    bNeedFullScreenFit = pixels.width / pixels.height > kWide;
    if (bNeedFullScreenFit) design.width = pixels.width * (design.height / pixels.height);
    g_fullScreenFitOffsetX = static_cast<int>((design.width - 1280) * 0.5f);
    Director::Instance().SetDesignSize(design);
}

void GameApp::RememberWindow() const {
    Store::SetInt("windowMaximized", mWindow->IsMaximized());
    // The size of a maximized window isn't stored, so the last normal size survives for when the
    // player shrinks it again.
    if (mWindow->IsMaximized()) return;
    Store::SetInt("windowWidth", static_cast<int>(mWindow->PointSize().width));
    Store::SetInt("windowHeight", static_cast<int>(mWindow->PointSize().height));
}

void GameApp::RecallWindow(Window::Options& window) {
    const Size chosen = UISetting::WindowSize();
    window.width = Store::GetInt("windowWidth", static_cast<int>(chosen.width));
    window.height = Store::GetInt("windowHeight", static_cast<int>(chosen.height));
    window.maximized = Store::GetInt("windowMaximized", 0) != 0;
}

void GameApp::EnterBackground() {
    SetVolumes(0);
    mBackgroundTime = Clock::Seconds();
}

void GameApp::EnterForeground() {
    SetVolumes(1);
    const std::int64_t away = Clock::Seconds() - mBackgroundTime;
    // Without a recorded departure, or with less than a second away, nothing is sent. A clock that
    // was set back gives a negative time and is ignored too.
    if (mBackgroundTime >= 1 && away >= 1) Events::Instance().Send(News::Returned, static_cast<int>(away));
    mBackgroundTime = 0;
}

void GameApp::WakeAfter(int seconds) {
    // A device that was behind may only have learnt what a server had told the game before, if not to the second.
    const std::int64_t unknown = Clock::Seconds() - Helper::TimeHelper::Instance()->Now();
    // The tolerance is a hundredth of the sleep in whole seconds: 36 after an hour. Below 100
    // seconds it is 0, so a difference of one second is enough.
    if (std::abs(unknown) > seconds / 100) Events::Instance().Send(News::Returned, seconds);
}

void GameApp::PressBack() {
    Scene* const scene = Director::Instance().RunningScene();
    if (scene) scene->GoBack();
}
