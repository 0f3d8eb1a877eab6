// What the game asks of the device that it runs on. Every answer arrives on the main thread; a device that lacks a
// service leaves the harmless answer that stands here.
#pragma once
#include <functional>
#include <string>

#include "Provided.h"

class Platform : public Provided<Platform> {
public:
    virtual int GetSysLanguage() { return 0; }              // 0 to 4
    virtual std::string getUniquePsuedoID() { return {}; }  // the same at every start
    virtual std::string GetPackageName() { return {}; }
    virtual void ShowMessage(const std::string& /*text*/, const std::string& /*title*/) {}  // returns at once

    virtual void DoEnter(int /*slotNumber*/, const std::string& /*townName*/) {}
    // Logs in to the channel; answers 1 when that worked.
    virtual void DoLogin(std::function<void(int)> /*done*/) {}
    virtual bool HasShop() { return true; }
    // Takes money for a product; answers "success" or "fail".
    virtual void AndroidPay(int /*product*/, const std::string& /*channel*/, int /*payKind*/,
                            std::function<void(int product, const std::string& result)> /*done*/) {}
};
