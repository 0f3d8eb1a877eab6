#include "Desktop.h"

#include <cstdlib>
#include <random>
#include <utility>

#include "Director.h"
#include "Store.h"
#include "Text.h"
#include "UIMessage.h"

int Desktop::LanguageOf(std::string_view locale) {
    const auto has = [locale](std::string_view part) { return locale.find(part) != std::string_view::npos; };
    if (locale.starts_with("zh")) return has("TW") || has("HK") || has("MO") || has("Hant") ? 1 : 0;
    return locale.starts_with("ja") ? 3 : locale.starts_with("ko") ? 4 : 2;
}

int Desktop::GetSysLanguage() {
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (const char* locale = std::getenv(name); locale && *locale) return LanguageOf(locale);
    return LanguageOf("");
}

std::string Desktop::getUniquePsuedoID() {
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

void Desktop::TellThatNothingIsKept() {
    static constexpr TextGroup unkept{{"游戏无法保存：磁盘已满或无法写入。", "遊戲無法儲存：磁碟已滿或無法寫入。",
                                       "The game cannot be saved: the disk is full or write-protected.",
                                       "ゲームを保存できません。ディスクがいっぱいか、書き込めない状態です。",
                                       "게임을 저장할 수 없어요. 디스크가 가득 찼거나 쓸 수 없어요."}};
    if (!std::exchange(mToldThatNothingIsKept, true)) UIMessage::Show(std::string(unkept.Text()), "");
}

void Desktop::DoLogin(std::function<void(int)> done) {
    Director::Instance().Post([done = std::move(done)] { done(1); });
}

void Desktop::AndroidPay(int product, const std::string&, int, std::function<void(int, const std::string&)> done) {
    static constexpr TextGroup noShop{{"此设备没有商店，未产生任何费用。", "此裝置沒有商店，未產生任何費用。",
                                       "There is no shop on this device. Nothing was charged.",
                                       "この端末にはストアがありません。料金はかかっていません。",
                                       "이 기기에는 상점이 없어요. 요금은 청구되지 않았어요."}};
    Director::Instance().Post([=, done = std::move(done)] {
        UIMessage::Show(std::string(noShop.Text()), "");
        done(product, "fail");
    });
}
