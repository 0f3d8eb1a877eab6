/*
 * Builds the title scene, registers the device with the server and opens the dialogs reached from
 * here. OnLoaded fits the option buttons to the language; OnEntered starts the registration, the
 * listening for LoggedIn and a request for friends each minute. OnStart leads to the save slots
 * directly or by way of the channel's login. That login reports to DoLoginCb, which sends LoggedIn
 * and so arrives at OpenArchives as well.
 */
#include "Login.h"

#include "Button.h"
#include "Fill.h"
#include "Format.h"
#include "Frame.h"
#include "HttpHelper.h"
#include "LanguageManager.h"
#include "LoginPreview.h"
#include "Messages.h"
#include "News.h"
#include "Platform.h"
#include "SdkHelper.h"
#include "Store.h"
#include "UIArchive.h"
#include "UIFriend.h"
#include "UILanguageSetting.h"
#include "UILanguageSetting2.h"
#include "UISetting.h"
#include "UISysNotify.h"
#include "UITextTip.h"
#include "UITouchEffectLayer.h"
#include "UITransferArchive.h"

namespace {
constexpr int kTouchEffect = 9999992;  // z-order and tag, above everything
// The text code of the first option button; those after it count up from here.
constexpr int kFirstOptionText = 2;
constexpr int kEnglish = 2;
// Kept outside the class so that it outlives the scene: the preview is left alone on the first
// entry and removed on later ones.
bool enteredBefore = false;

// Self() is set while such a dialog is open, so a second tap adds no other.
template <class Dialog>
void OpenOnce(Node& parent, std::string_view layout) {
    if (!Dialog::Self()) parent.Add(Dialog::createNode(layout));
}
}  // namespace

void Login::Bind(Binder<Login>& layout) {
    layout.Member("mVersion", &Login::mVersion);
    layout.Member("mUserID", &Login::mUserID);
    layout.Member("mOptionBg", &Login::mOptionBg);
    layout.Member("mLogo", &Login::mLogo);
    layout.Member("mStartTip", &Login::mStartTip);
    layout.Press("OnSetting", &Login::OnSetting);
    layout.Press("OnAbout", &Login::OnAbout);
    layout.Press("OnRepair", &Login::OnRepair);
    layout.Press("OnArchive", &Login::OnArchive);
    layout.Press("OnStart", &Login::OnStart);
    layout.Press("OnFriend", &Login::OnFriend);
    layout.Press("OnOption", &Login::OnOption);
}

std::unique_ptr<Scene> Login::createScene(std::string_view) {
    auto scene = std::make_unique<Scene>();
    scene->Add(createNode("Login_Steam.ccbi"));
    scene->Add(UITouchEffectLayer::createNode("UITouchEffectLayer.ccbi"), kTouchEffect, kTouchEffect);
    return scene;
}

void Login::OnLoaded() {
    if (mOptionBg) mOptionBg->FoldOutside();
    UpdateLanguageUi(LanguageManager::Instance()->GetLanguage());
}

void Login::OnEntered() {
    // The stored flag is 1 while the title scene is open; OnLeaving sets it back to 0.
    Store::SetInt("Login", 1);
    const SdkHelper& channel = *SdkHelper::Instance();
    if (channel.IsChineseOnly() && UILanguageSetting::Self()) UILanguageSetting::Self()->SetVisible(false);
    Hear(News::LoggedIn, [this](const Event&) { OpenArchives(); });

    if (enteredBefore && LoginPreview::Self()) LoginPreview::Self()->Remove();
    enteredBefore = true;

    const std::string device = OpenUDIDHelper::getUniquePsuedoID();
    // The device's id is written only while the entry is empty, so one stored earlier is kept.
    if (Store::GetText("rRceord").empty()) Store::SetText("rRceord", device);
    HttpHelper::Instance()->registerUser(device);
    UpdateUserID();
    constexpr float minute = 60;
    Schedule("friends", minute, [](float) {  // they tell our number, too
        HttpHelper& server = *HttpHelper::Instance();
        // A number of -1 means that the server has given none yet; until then the minute passes
        // without a request.
        if (server.userID != -1) server.GetFriendList({}, false);
    });
    UpdateLable(mVersion, SdkHelper::VersionText());
    if (channel.GetChannelId() == 1) Play("tap");
}

void Login::OnLeaving() {
    Store::SetInt("Login", 0);
    Frames::Instance().RemoveUnused();
    Textures::Instance().RemoveUnused();
}

void Login::UpdateUserID() {
    const int user = HttpHelper::Instance()->userID;
    // The label stays empty without a number, and also when isServerHere is set.
    UpdateLable(mUserID, user == -1 || HttpHelper::isServerHere ? "" : Format("ID:%d", user));
}

void Login::UpdateLanguageUi(int language) {
    UpdateFrame(mLogo, "logo.png");
    UpdateFrame(mStartTip, "sp_start.png");
    if (!mOptionBg) return;
    int row = kFirstOptionText;
    for (Node* child : mOptionBg->Children()) {
        auto* button = dynamic_cast<Button*>(child);
        // Children that are no buttons use up no text code: the first button gets 2 and the next
        // 3, whatever lies between them.
        if (!button) continue;
        Label* title = button->TitleLabel();
        Helper::setBMFontFilePath(title, language);
        button->SetTitle(Helper::BmfFromCode(row++));
        // Measured only after font and text are set, since both decide the width. An English title
        // 200 wide in a room of 160 is scaled by 160 / 200 * 0.9 = 0.72 and ends up 144 wide;
        // others return to 1, which undoes an earlier shrinking.
        const float room = button->PreferredSize().width, width = title->ContentSize().width;
        title->SetScale(language == kEnglish && width > room ? room / width * 0.9f : 1);
    }
}

void Login::OnSetting(Node*, int) {
    OpenOnce<UISetting>(*this, "UISetting.ccbi");
}

void Login::OnAbout(Node*, int) {
    OpenOnce<UILanguageSetting2>(*this, "UILanguageSetting2.ccbi");
}

void Login::OnRepair(Node*, int) {
    OpenOnce<UISysNotify>(*this, "UISysNotify.ccbi");
}

void Login::OnArchive(Node*, int) {
    OpenOnce<UITransferArchive>(*this, "UITransferArchive.ccbi");
}

void Login::OnFriend(Node*, int) {
    OpenOnce<UIFriend>(*this, "UIFriend.ccbi");
}

void Login::OnOption(Node*, int) {
    if (mOptionBg) mOptionBg->SetVisible(!mOptionBg->Visible());
}

void Login::OnStart(Node* sender, int) {
    constexpr int needsLogin = 8;  // on this channel the save slots wait for the login
    // A call without a sender goes straight to the save slots, even on this channel.
    if (SdkHelper::Instance()->GetChannelId() == needsLogin && sender)
        DoLogin();
    else
        OpenArchives();
}

void Login::OpenArchives() {
    if (SdkHelper::Instance()->IsYiJieOpen()) DoLogin();
    OpenOnce<UIArchive>(*this, "UIArchive.ccbi");
}

void DoLogin() {
    Platform::Current().DoLogin(DoLoginCb);
}

void DoLoginCb(int ok) {
    // Any result but 1 is dropped. The event follows half a second later, scheduled on the title
    // scene, which must still be open when the result arrives.
    if (ok == 1 && Login::Self())
        Login::Self()->ScheduleOnce("DoLoginCb", 0.5f, [] { Events::Instance().Send(News::LoggedIn); });
}

void Helper::setBMFontFilePath(Label* label, int language) {
    constexpr const char* fonts[] = {"ch/num_wihte.fnt", "zh/num_wihte.fnt", "en/num_wihte.fnt", "jp/num_wihte.fnt",
                                     "kr/num_wihte.fnt"};
    // A missing label or an index outside 0 to 4 changes nothing, which also keeps the array
    // access within its five fonts.
    if (label && language >= 0 && language < 5) label->SetFont(fonts[language]);
}
