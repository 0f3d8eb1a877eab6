#include "GameApp.h"

#include "Advisor.h"
#include "Audio.h"
#include "Button.h"
#include "Clock.h"
#include "Director.h"
#include "Events.h"
#include "FullScreenFit.h"
#include "LanguageManager.h"
#include "Login.h"
#include "Messages.h"
#include "Screens.h"
#include "SdkHelper.h"
#include "Store.h"
#include "TimeHelper.h"

namespace {
constexpr int kTitleMessage = 2333;
constexpr float kWide = 1.7877778f;  // from this shape on, the design area grows with the window

void SetVolumes(float share) {
    Audio::Instance().SetMusicVolume(share * static_cast<float>(Store::GetInt("music", 100)) / 100);
    Audio::Instance().SetSoundVolume(share * static_cast<float>(Store::GetInt("sound", 100)) / 100);
}
}  // namespace

GameApp::~GameApp() {
    Director::Instance().Quit();
    Audio::Instance().Close();
}

bool GameApp::FinishLaunching(Window::Options window) {
    LanguageManager& language = *LanguageManager::Instance();
    language.SetLanguage(Store::GetInt("lg", language.GetSysLanguage()));

    window.title = Helper::TextFromCode(kTitleMessage);
    mWindow = Window::Open(window);
    if (!mWindow) return false;
    FitDesign(mWindow->PixelSize());

    Audio::Instance().Preload("click.mp3");
    Button::sound = [] { Audio::Instance().Play("click.mp3"); };
    SetVolumes(1);

    Advisor::InitAllCd();
    Helper::TimeHelper::Instance();
    SdkHelper::Instance()->CheckVersion();
    RegisterScreens();
    Director::Instance().Run(Login::createScene("Login.ccbi"));
    return true;
}

void GameApp::FitDesign(Size pixels) {
    Size design{1280, 720};
    bNeedFullScreenFit = pixels.width / pixels.height > kWide;
    if (bNeedFullScreenFit) design.width = pixels.width * (design.height / pixels.height);
    g_fullScreenFitOffsetX = static_cast<int>((design.width - 1280) * 0.5f);
    Director::Instance().SetDesignSize(design);
}

void GameApp::EnterBackground() {
    SetVolumes(0);
    mBackgroundTime = Clock::Seconds();
}

void GameApp::EnterForeground() {
    SetVolumes(1);
    const std::int64_t away = Clock::Seconds() - mBackgroundTime;
    if (mBackgroundTime >= 1 && away >= 1) ReturnAfter(static_cast<int>(away));
    mBackgroundTime = 0;
}

void GameApp::ReturnAfter(int seconds) {
    Events::Instance().Send("OfflineMsg", seconds);
}

void GameApp::PressBack() {
    if (Scene* scene = Director::Instance().RunningScene()) scene->GoBack();
}
