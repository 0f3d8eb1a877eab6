// The game's client and its server, talking over real HTTP on this machine.
#pragma once
#include <gtest/gtest.h>

#include <thread>

#include "CloudKitManager_Bridge.h"
#include "GameServer.h"
#include "Http.h"
#include "HttpHelper.h"
#include "News.h"
#include "ServerTown.h"
#include "ServerView.h"
#include "Store.h"
#include "Timers.h"

// The client is one object for the whole program, so the constructor wipes what an earlier test
// left in it, while server, view and town are new each time. Answers reach the game when
// Http::Deliver runs, which Await and BecomeKnown do frame by frame; a test that only sleeps sees
// nothing arrive.
struct ServerFixture : testing::Test {
    struct View : ServerView {
        // Each call adds a cover, and the function it returns takes that one away. So covers tells
        // how many requests still hide the screen, and 0 means that all were uncovered.
        std::function<void()> ShowWaiting() override {
            ++covers;
            return [this] { --covers; };
        }
        void ShowTip(const std::string& text) override { tips.push_back(text); }
        void UpdateUserID() override { ++userShown; }
        void UpdateRewardBtnState() override { ++ordersShown; }
        void ShowArchiveWaiting(int, const std::string&) override { ++covers; }
        void CloseArchiveWaiting() override { covers = 0; }
        void ShowArchiveTip(const std::string& text) override { tips.push_back(text); }
        std::vector<std::string> tips;
        int covers = 0, userShown = 0, ordersShown = 0;
    };
    struct Town : ServerTown {
        bool IsOpen() override { return open; }
        void AddFish(int amount, Flow flow) override { fish += flow == Flow::Spend ? -amount : amount; }
        // Overwrites the amount where AddFish changes it, so a test can tell a balance that was
        // set from one that was added up.
        void SaveFishCoin(int balance) override { fish = balance; }
        void BuySuccess(const std::string& product) override { bought.push_back(product); }
        // Zero means that the box was opened and noted. Any other refusal is handed back and
        // leaves boxes as it was.
        int OpenBoxId(int box) override {
            if (!refusal) boxes.push_back(box);
            return refusal;
        }
        // Above 2,147,483,647, so a time squeezed into a signed 32-bit number on its way would
        // come back changed.
        std::int64_t CreateTime(int slot) override { return 2222222222 + slot; }
        std::optional<ArchiveTexts> MakeArchive() override { return damaged ? std::nullopt : std::optional(archive); }
        bool LoadArchive(const ArchiveTexts& texts) override {
            // Refused before anything is stored, so the former archive stays.
            if (texts.game == "damaged") return false;
            archive = texts;
            return true;
        }
        bool open = true, damaged = false;
        int fish = 0, refusal = 0;
        std::vector<std::string> bought;
        std::vector<int> boxes;
        // The last text has a quote inside a string inside the text, which breaks unless it is
        // escaped at each level.
        ArchiveTexts archive = {R"({"base":"1"})", "{}", R"({"ids":"[\"]"})"};
    };

    ServerFixture() {
        setenv("http_proxy", "http://127.0.0.1:1", 1);  // nobody there: it must not be asked
        Store::Open("");
        HttpHelper::gameServer = HttpHelper::timeServer = server.Address();
        HttpHelper::isServerHere = true;
        Timers::Instance().UnscheduleAll(&client);  // a registration that it would have repeated
        // -1 stands for a player whom the server has not numbered yet; BecomeKnown waits for it to
        // change.
        client.userID = -1;
        client.uuid.clear();
        client.queryMap.clear();
        CloudKitManager_Bridge::s_archiveMap.clear();
    }

    // Runs frames until the event has come, and answers its text.
    std::string Await(const std::string& event) {
        // Empty until the event comes, so an event with an empty text still ends the wait. The
        // listener writes into this local variable and must be removed before the function
        // returns.
        std::optional<std::string> text;
        const auto listener =
            Events::Instance().Listen({event.c_str()}, [&](const Event& answer) { text = std::string(answer.Text()); });
        // At most 3000 frames of a millisecond or more, so a missing event fails after some three
        // seconds instead of hanging.
        for (int frame = 0; frame < 3000 && !text; ++frame) {
            Http::Deliver();
            if (!text) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        Events::Instance().Remove(listener);
        EXPECT_TRUE(text) << event << " did not come";
        return text.value_or("");
    }
    // Each device has a key of its own.
    void TakeDevice(const std::string& device) {
        // try_emplace keeps the first key made for a name and drops later ones. Going back to
        // "device" after another device is thus the same player again, within one test.
        Store::SetText("playerKey", mKeys.try_emplace(device, KeyPair().Secret()).first->second);
    }
    // The game starts there.
    void Register(const std::string& device = "device") {
        TakeDevice(device);
        client.userID = -1;
        client.registerUser(device);
        Await(Answers::Registration);
    }

    // The game starts, and asks until it knows who we are.
    void BecomeKnown(const std::string& device) {
        TakeDevice(device);
        client.userID = -1;
        client.registerUser(device);
        for (int frame = 0; frame < 3000 && client.userID == -1; ++frame) {
            Http::Deliver();
            // Timers move on by 0.1 a frame while hardly a millisecond passes, so repeated
            // attempts come round quickly.
            Timers::Instance().Tick(0.1f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    }

    GameServer server;
    View view;
    Town town;
    HttpHelper& client = *HttpHelper::Instance();

private:
    std::map<std::string, std::string> mKeys;
};
