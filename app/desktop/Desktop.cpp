/*
 * Answers the game's questions about its platform from the environment and the store, and reports
 * each purchase as failed. The results of a login or a payment go through the Director's Post
 * instead of being given within the call.
 */
#include "Desktop.h"

#include <cstdlib>
#include <random>

#include "Director.h"
#include "Messages.h"
#include "Store.h"
#include "UIMessage.h"

// "zh_Hant_SG" is 1 and "zh_CN.UTF-8" is 0, while "C" falls through to 2. Upper and lower case
// matter.
int Desktop::LanguageOf(std::string_view locale) {
    const auto has = [locale](std::string_view part) { return locale.find(part) != std::string_view::npos; };
    if (locale.starts_with("zh")) return has("TW") || has("HK") || has("MO") || has("Hant") ? 1 : 0;
    return locale.starts_with("ja") ? 3 : locale.starts_with("ko") ? 4 : 2;
}

int Desktop::GetSysLanguage() {
    // The order is that of POSIX: LC_ALL overrides LC_MESSAGES, which overrides LANG. An empty
    // variable counts as unset.
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (const char* locale = std::getenv(name); locale && *locale) return LanguageOf(locale);
    return LanguageOf("");
}

std::string Desktop::getUniquePsuedoID() {
    // A stored identity is used again; only without one are 32 random hexadecimal digits, 128
    // bits, drawn and stored.
    std::string id = Store::GetText("deviceId");
    if (!id.empty()) return id;
    std::random_device random;
    for (int i = 0; i < 32; ++i) id += "0123456789abcdef"[random() % 16];
    Store::SetText("deviceId", id);
    return id;
}

void Desktop::ShowMessage(const std::string& text, const std::string& title) {
    UIMessage::Show(text, title);
}

void Desktop::DoLogin(std::function<void(int)> done) {
    Director::Instance().Post([done = std::move(done)] { done(1); });
}

void Desktop::AndroidPay(int product, const std::string&, int, std::function<void(int, const std::string&)> done) {
    constexpr int noShop = 3003;
    Director::Instance().Post([=, done = std::move(done)] {
        UIMessage::Show(Helper::TextFromCode(noShop), "");
        done(product, "fail");
    });
}
