// What a desktop offers to the game: a language, an identity, messages. There is no shop here, so nothing is paid.
#pragma once
#include "Platform.h"

class Desktop : public Platform {
public:
    int GetSysLanguage() override;
    std::string getUniquePsuedoID() override;
    std::string GetPackageName() override { return "lanternfell.desktop"; }
    void ShowMessage(const std::string& text, const std::string& title) override;
    void DoLogin(std::function<void(int)> done) override;
    bool HasShop() override { return false; }
    void AndroidPay(int product, const std::string& channel, int payKind,
                    std::function<void(int product, const std::string& result)> done) override;

    // "zh_TW.UTF-8" is 1. Who speaks none of the five gets English.
    static int LanguageOf(std::string_view locale);
};
