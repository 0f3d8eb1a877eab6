/*
 * Reads the stored volumes and shows them as sliders and icons. A moved slider goes through
 * valueChanged1 or valueChanged2, which store the volume as a whole number from 0 to 100, redraw
 * the icons and pass it to Audio as 0 to 1. OnLeft switches between two window sizes, while the
 * text with the size follows the real window.
 */
#include "UISetting.h"

#include "Audio.h"
#include "Fill.h"
#include "Format.h"
#include "Store.h"
#include "UITextTip.h"
#include "Window.h"

namespace {
constexpr int kSmall = 1;
}  // namespace

void UISetting::Bind(Binder<UISetting>& layout) {
    layout.Member("mBg", &UISetting::mBg);
    layout.Member("mBar0", &UISetting::mBar0);
    layout.Member("mBar1", &UISetting::mBar1);
    layout.Member("mDot0", &UISetting::mDot0);
    layout.Member("mDot1", &UISetting::mDot1);
    layout.Member("mM1", &UISetting::mM1);
    layout.Member("mM2", &UISetting::mM2);
    layout.Member("mSize", &UISetting::mSize);
    layout.Press("OnClose", &UISetting::OnClose);
    layout.Press("OnLeft", &UISetting::OnLeft);
    layout.Press("OnRight", &UISetting::OnRight);
}

void UISetting::OnLoaded() {
    CloseOutside(mBg, On::Ended, [this] { OnClose(nullptr, Released); });
}

void UISetting::OnEntered() {
    mMusic = Store::GetInt("music", 100);
    mSound = Store::GetInt("sound", 100);
    ShowIcons();
    AddSlider(mBar0, mMusic, &UISetting::valueChanged1);
    AddSlider(mBar1, mSound, &UISetting::valueChanged2);
    ShowSize();
    ScheduleUpdate();
}

void UISetting::AddSlider(Sprite* bar, int volume, void (UISetting::*changed)(Node*, int)) {
    auto slider = Slider::Create("setting_gauge_bg.png", "setting_gauge_progress.png", "num_thumb.png");
    if (!slider || !bar) return;
    slider->SetValue(static_cast<float>(volume) / 100);
    slider->SetPosition(225, 25);
    // Connected after SetValue, so that setting the start value doesn't store it again.
    slider->On(ValueChanged, this, changed);
    bar->Parent()->Add(std::move(slider));
}

void UISetting::ShowIcons() {
    UpdateFrame(mM1, mMusic < 1 ? "music_off.png" : "music_on.png");
    UpdateFrame(mM2, mSound < 1 ? "sound_off.png" : "sound_on.png");
}

// Sz 1, also the default, gives 1280 x 720, and any other value 1600 x 900.
Size UISetting::WindowSize() {
    return Store::GetInt("Sz", kSmall) == kSmall ? Size{1280, 720} : Size{1600, 900};
}

void UISetting::ShowSize() {
    const Size size = Window::Current() ? Window::Current()->PointSize() : WindowSize();
    UpdateLable(mSize, Format("%dx%d", static_cast<int>(size.width), static_cast<int>(size.height)));
}

void UISetting::valueChanged1(Node* sender, int) {
    // The fraction is cut off: 0.756 becomes 75, and what is below 0.01 becomes 0 and shows the
    // off icon.
    mMusic = static_cast<int>(static_cast<Slider*>(sender)->Value() * 100);
    Store::SetInt("music", mMusic);
    ShowIcons();
    Audio::Instance().SetMusicVolume(static_cast<float>(mMusic) / 100);
}

void UISetting::valueChanged2(Node* sender, int) {
    mSound = static_cast<int>(static_cast<Slider*>(sender)->Value() * 100);
    Store::SetInt("sound", mSound);
    ShowIcons();
    Audio::Instance().SetSoundVolume(static_cast<float>(mSound) / 100);
}

void UISetting::OnLeft(Node*, int) {
    constexpr int noRoom = 3320, notUpToUs = 3850;
    Window* const window = Window::Current();
    const Size before = window ? window->PointSize() : Size();
    const auto choose = [] { Store::SetInt("Sz", (Store::GetInt("Sz", kSmall) + 1) % 2); };
    choose();
    // If the window already has the newly chosen size, the press would change nothing, so the
    // choice flips back: with Sz 1 but dragged to 1600 x 900, Sz goes to 0 and again to 1, and the
    // window is asked for 1280 x 720.
    if (WindowSize() == before) choose();  // dragged there
    if (!window) return;
    if (!window->Resize(WindowSize())) return UITextTip::Say(noRoom);
    constexpr float patience = 1;
    // Resize can report success and the window still stay as it was, so a second later its size is
    // compared with the one before the press, kept by value because OnLeft has returned by then.
    ScheduleOnce("refused", patience, [before] {
        if (Window::Current()->PointSize() == before) UITextTip::Say(notUpToUs);
    });
}
