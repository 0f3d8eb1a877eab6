#include "LoginPreview.h"

#include "Audio.h"
#include "Platform.h"

void LoginPreview::Bind(Binder<LoginPreview>& layout) {
    layout.Call("OnFading", &LoginPreview::OnFading);
    layout.Call("OnClose", &LoginPreview::OnClose);
    layout.Call("OnStep1Finish", &LoginPreview::OnStep1Finish);
    layout.Call("OnStep2Finish", &LoginPreview::OnStep2Finish);
}

void LoginPreview::OnEntered() {
    // Some distributors' builds, told by the end of the package name, have an opening of their own.
    const std::string package = Platform::Current().GetPackageName();
    const char* timeline = "Default Timeline";
    for (const char* distributor : {".harbour", ".meadow", ".summit"})
        if (package.find(distributor) != std::string::npos) {
            timeline = distributor + 1;
            break;
        }
    Play(timeline);
}

void LoginPreview::OnLeaving() {
    Audio::Instance().PlayMusic("bgm_title.mp3");
}
