/*
 * Walks through the login screen and the dialogs opened from it: preview, options, languages,
 * volumes, daily notice and privacy policy. The fixture runs the scene and clears the preview
 * away; the tests then call a screen's handlers with Released or tap at window points, and look at
 * what is shown. An open screen is reached through its class's Self(), which has to be null again
 * once the screen is closed. What has to outlast a screen is read back from Store under keys such
 * as "lg", "music" and "privacy".
 */
#include "Login.h"

#include "HttpHelper.h"
#include "LoginPreview.h"
#include "MyScrollView.h"
#include "ScreenTest.h"
#include "UIArchive.h"
#include "UILanguageSetting.h"
#include "UILanguageSetting2.h"
#include "UIPrivacyStep0.h"
#include "UIPrivacyStep1.h"
#include "UISetting.h"
#include "UISysNotify.h"

// The frame comes before the look at the preview, so that a preview the scene brings along is
// there to be removed. The null check is needed because just the first login scene of a process
// has one, so which test meets it depends on what ran before.
struct LoginTest : ScreenTest {
    LoginTest() {
        Director::Instance().Run(Login::createScene("Login.ccbi"));
        Frame();
        if (LoginPreview::Self()) LoginPreview::Self()->Remove();
    }
};

TEST_F(LoginTest, TellsVersionAndUser) {
    EXPECT_TRUE(Shows("V1.064"));
    HttpHelper::Instance()->userID = 57;
    Login::Self()->UpdateUserID();
    EXPECT_TRUE(Shows("ID:57"));
    // A user ID of -1 has to take the old text off the screen. An update that merely did nothing
    // without a user would leave "ID:57" standing.
    HttpHelper::Instance()->userID = -1;
    Login::Self()->UpdateUserID();
    EXPECT_FALSE(Shows("ID:57"));
}

// The fixture has run the scene once already, so this is at least the second run and holds in
// whatever order the tests are started.
TEST_F(LoginTest, ThePreviewPlaysOnlyOnceInAProcess) {
    Director::Instance().Run(Login::createScene("Login.ccbi"));
    Frame();
    EXPECT_TRUE(Login::Self());
    EXPECT_FALSE(LoginPreview::Self());
}

// The first pass taps a preview that is not fading: it goes away and swallows the tap, so nothing
// opens below. The second pass calls OnFading first: the tap reaches the login screen and opens
// UIArchive, while the preview is still there after twenty frames. The order of the passes
// matters, as the first leaves neither screen behind for the second.
TEST_F(LoginTest, ATapSkipsThePreviewOrMeetsWhatShowsThroughIt) {
    for (const bool fading : {false, true}) {
        auto* preview = Root()->Add(std::make_unique<LoginPreview>());
        if (fading) preview->OnFading(nullptr);
        for (int frame = 0; frame < 20; ++frame) Frame();
        Tap({640, 290});
        EXPECT_EQ(UIArchive::Self() != nullptr, fading);
        EXPECT_EQ(LoginPreview::Self() != nullptr, fading);
    }
}

TEST_F(LoginTest, ATouchBesideTheOptionsFoldsThemIn) {
    EXPECT_FALSE(Shows("Language"));
    Touches::Instance().PlayerActs();
    Login::Self()->OnOption(nullptr, Released);
    EXPECT_TRUE(Shows("Language"));
    Tap({100, 300});
    EXPECT_FALSE(Shows("Language"));
}

TEST_F(LoginTest, AnotherLanguageChangesTheOpenTextsAndIsRemembered) {
    Login::Self()->OnOption(nullptr, Released);
    Press("Language");
    Press("日本語");
    EXPECT_EQ(Store::GetInt("lg", -1), 3);
    EXPECT_TRUE(Shows("言語"));  // the dialog's own title
    // Exactly the button whose title is the chosen language may be highlighted, so the old choice
    // has to lose its mark too.
    for (const Button* button : All<Button>(UILanguageSetting2::Self()))
        EXPECT_EQ(button->Highlighted(), button->Title() == "日本語");
    // The first step back closes the language dialog. The second finds nothing to close, which
    // shows that the options did not stay open beneath it.
    EXPECT_TRUE(Root()->GoBack());
    EXPECT_FALSE(Root()->GoBack()) << "the options have folded";
    // The options are unfolded anew, and their title now has to come in the language just chosen.
    Login::Self()->OnOption(nullptr, Released);
    EXPECT_TRUE(Shows("設定"));
}

// Numbers above and below the known range fall back to 0. The fallback is stored as well, so a bad
// number cannot come back from Store at the next start.
TEST_F(LoginTest, WhatIsNoLanguageIsChinese) {
    for (const int index : {99, -1, 5}) {
        LanguageManager::Instance()->SetLanguage(index);
        EXPECT_EQ(LanguageManager::Instance()->GetLanguage(), 0);
        EXPECT_EQ(Store::GetInt("lg", -1), 0);
    }
}

// Language 3 is valid for the manager but unknown to this dialog, so merely creating it sets the
// language to 0. Its range is 0 to 2 and wraps: left from 0 gives 2, right from 2 gives 0.
TEST_F(LoginTest, TheOldSwitchKnowsThreeLanguages) {
    LanguageManager::Instance()->SetLanguage(3);
    auto* change = Root()->Add(UILanguageSetting::createNode("UILanguageSetting.ccbi"));
    EXPECT_EQ(LanguageManager::Instance()->GetLanguage(), 0);
    change->OnLeft(nullptr, Released);
    EXPECT_EQ(LanguageManager::Instance()->GetLanguage(), 2);
    change->OnRight(nullptr, Released);
    EXPECT_EQ(LanguageManager::Instance()->GetLanguage(), 0);
}

TEST_F(LoginTest, VolumesAreStoredAsSoonAsTheyChange) {
    Login::Self()->OnSetting(nullptr, Released);
    // The second call must not stack another panel on the first, hence the count of one below.
    Login::Self()->OnSetting(nullptr, Released);
    EXPECT_EQ(All<UISetting>(Login::Self()).size(), 1u);
    const auto sliders = All<Slider>(UISetting::Self());
    ASSERT_EQ(sliders.size(), 2u);
    EXPECT_EQ(sliders[0]->Value(), 1);
    sliders[0]->SetValue(0);
    // The stored number is a percentage cut off, not rounded: 0.999 gives 99.9 and is kept as 99.
    // The first slider writes "music", the second "sound".
    sliders[1]->SetValue(0.999f);
    EXPECT_EQ(Store::GetInt("music", -1), 0);
    EXPECT_EQ(Store::GetInt("sound", -1), 99);
    Tap({20, 20});
    EXPECT_FALSE(UISetting::Self());
}

TEST_F(LoginTest, ATickOnTheNoticeCountsForTheDay) {
    // Opens the notice and tells whether it has a button with tag 1, which is the tick. The notice
    // stays open afterwards, so it has to be removed before the next call.
    const auto ticked = [] {
        Login::Self()->OnRepair(nullptr, Released);
        const auto buttons = All<Button>(UISysNotify::Self());
        const bool is = std::ranges::any_of(buttons, [](const Button* button) { return button->Tag() == 1; });
        return is;
    };
    // A fixed time keeps the change of day under the test's control instead of the real clock's.
    Clock::Set(1'700'000'000);
    EXPECT_FALSE(ticked());
    EXPECT_TRUE(Shows("Welcome to the world of adventure!"));
    UISysNotify::Self()->OnDayShow(nullptr, Released);
    UISysNotify::Self()->Remove();
    // The notice that was ticked is gone and this is a new one, so the tick has to come from what
    // was stored. Moving the clock on by 86400 seconds, one day, makes it lapse.
    EXPECT_TRUE(ticked());
    UISysNotify::Self()->Remove();
    EXPECT_FALSE(Helper::IsTimeOver("dayshow", 1));
    Clock::Advance(86400);
    EXPECT_TRUE(Helper::IsTimeOver("dayshow", 1));
    EXPECT_FALSE(ticked());
}

TEST_F(LoginTest, AgreeingToThePolicyTicksTheBox) {
    // 5 is neither of the two values the box uses. Creating the box turns it into 1, and a click
    // then switches that to 0.
    Store::SetInt("privacy", 5);
    auto* box = Root()->Add(UIPrivacyStep0::createNode("UIPrivacyStep0.ccbi"));
    EXPECT_EQ(Store::GetInt("privacy", 0), 1);
    box->OnCheck(box, Released);
    EXPECT_EQ(Store::GetInt("privacy", -1), 0);

    box->OnPrivacy(box, Released);
    auto* scroll = All<ScrollView>(UIPrivacyStep1::Self())[0];
    // The arrow is recognised as a visible button without a title. It shows while there is more
    // text below and goes at offset {0, 0}, the end of the text. The frame after SetOffset is
    // needed before the change can be seen.
    const auto arrow = [] {
        return std::ranges::any_of(All<Button>(UIPrivacyStep1::Self()), [](const Button* button) {
            return button->Title().empty() && button->VisibleInTree();
        });
    };
    Frame();
    EXPECT_TRUE(arrow());
    scroll->SetOffset({0, 0});
    Frame();
    EXPECT_FALSE(arrow());
    UIPrivacyStep1::Self()->OnYes(nullptr, Released);
    EXPECT_FALSE(UIPrivacyStep1::Self());
    EXPECT_EQ(Store::GetInt("privacy", 0), 1);
}

TEST_F(LoginTest, LayoutsSetUpAScrollViewOfItsOwnClass) {
    const LayoutClass& kind = *LayoutClasses::Find("MyScrollView");
    const auto node = kind.make();
    auto& view = static_cast<MyScrollView&>(*node);
    view.SetContentSize({300, 400});
    // For this class the size given in a layout is that of the visible window, so SetContentSize
    // has to arrive in ViewSize.
    EXPECT_EQ(view.ViewSize(), (Size{300, 400}));
    for (const auto& [number, direction] :
         {std::pair{0, Direction::Horizontal}, {1, Direction::Vertical}, {2, Direction::Both}}) {
        EXPECT_TRUE(kind.properties.at("direction").set(view, number));
        EXPECT_EQ(view.ScrollDirection(), direction);
    }
}
