// The toast: one line over the current screen, for everything that the game has to say in passing. There is one at
// most, which stays for as long as one needs to read it, or until the player goes on; news show above it.
#pragma once
#include "Label.h"
#include "Screen.h"

class UITextTip : public Screen<UITextTip> {
public:
    static void Bind(Binder<UITextTip>& layout);
    UITextTip() { LetTouchesThrough(); }
    // Takes an older toast away, wherever it shows.
    static std::unique_ptr<UITextTip> createNode(std::string_view layout);

    // Without a parent the toast shows on the running scene. Its place comes from its layout, not from the position.
    static void ShowTip(Node* parent, Vec2 position, const char* text);
    // News, which comes by itself: silent while the time spent away is replayed, and no other pop-up makes room for it.
    static void ShowTip2(Node* parent, Vec2 position, const char* text);
    static void ShowTip3(Node* parent, Vec2 position, const char* text, Color color);
    // On the running scene: a message of data/warning.tsv, or another text.
    static void Say(int message);
    static void Say(const std::string& text);

    void OnClose(Node* node);

private:
    void OnEntered() override;
    void Leave();
    static UITextTip* Show(Node* parent, std::string_view layout, const char* text, bool isNews = false);
    Label* mText = nullptr;
    bool mLeaves = false;
};
