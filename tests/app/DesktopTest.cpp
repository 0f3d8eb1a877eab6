/*
 * Checks the desktop's answers to the game about language, device, login and payment, and how the
 * command line is read. Language and device ID are returned at once, while login and payment
 * answer through callbacks that need a frame of the Director. The ID hangs on the store, so
 * opening that anew makes another device.
 */
#include "Desktop.h"

#include <gtest/gtest.h>

#include "Director.h"
#include "Options.h"
#include "Screens.h"
#include "Store.h"
#include "UIMessage.h"

TEST(Desktop, SpeaksTheLanguageOfTheDevice) {
    // Chinese is told apart by region or script: TW and Hant give 1, CN gives 0. What isn't known
    // falls back to 2, as do "C" and an empty locale.
    const std::pair<const char*, int> cases[] = {{"zh_CN.UTF-8", 0}, {"zh_TW.UTF-8", 1}, {"zh_Hant_HK", 1},
                                                 {"en_GB.UTF-8", 2}, {"ja_JP", 3},       {"ko_KR.UTF-8", 4},
                                                 {"fr_FR.UTF-8", 2}, {"C", 2},           {"", 2}};
    for (const auto& [locale, language] : cases) EXPECT_EQ(Desktop::LanguageOf(locale), language) << locale;
}

TEST(Desktop, KnowsTheDeviceAgain) {
    Store::Open("");
    const std::string id = Desktop().getUniquePsuedoID();
    EXPECT_EQ(id.size(), 32u);
    EXPECT_EQ(Desktop().getUniquePsuedoID(), id);
    Store::Open("");
    EXPECT_NE(Desktop().getUniquePsuedoID(), id);
}

TEST(Desktop, LogsInAndSellsNothing) {
    RegisterScreens();
    Director::Instance().Run(std::make_unique<Scene>());
    Desktop desktop;
    std::string heard;
    desktop.DoLogin([&](int ok) { heard += "login " + std::to_string(ok) + "; "; });
    desktop.AndroidPay(7, "", 0, [&](int product, const std::string& result) {
        heard += std::to_string(product) + " " + result + "; ";
    });
    // Neither callback may run inside the call that it was given to: both wait for the next frame
    // and keep their order.
    EXPECT_EQ(heard, "");
    Director::Instance().Frame(0.1f);
    EXPECT_EQ(heard, "login 1; 7 fail; ");
    EXPECT_TRUE(UIMessage::Self());
    Director::Instance().Quit();
}

TEST(Options, TakesOnlyWhatMakesSense) {
    const auto read = [](std::vector<std::string> words) {
        std::vector<char*> arguments;
        // The pointers lead into words, which lives until Read() has returned.
        for (std::string& word : words) arguments.push_back(word.data());
        return Options::Read(arguments);
    };
    const auto options =
        read({"--offscreen", "--size", "2340x1080", "--frames", "5", "--language", "3", "--serve", "0.0.0.0:8080"});
    ASSERT_TRUE(options);
    EXPECT_TRUE(options->window.offscreen);
    EXPECT_EQ(options->window.width, 2340);
    EXPECT_EQ(options->window.height, 1080);
    EXPECT_EQ(options->frames, 5);
    EXPECT_EQ(options->language, 3);
    EXPECT_EQ(options->serveAt, "0.0.0.0");
    EXPECT_EQ(options->servePort, 8080);
    EXPECT_TRUE(read({"--version"})->version);
    // Among these are a port above 65535 and a language one past the last, which is 4.
    const std::vector<std::string> senseless[] = {
        {"--size", "1280"}, {"--size", "0x0"}, {"--frames"},        {"--frames", "many"},         {"--language", "5"},
        {"--screenshot"},   {"--fast"},        {"--serve", "8080"}, {"--serve", "0.0.0.0:99999"},
    };
    for (const auto& wrong : senseless) EXPECT_FALSE(read(wrong)) << wrong[0];
}
