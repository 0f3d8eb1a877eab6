// One line that the player types. Code opens it; a tap on it does the same, and one elsewhere ends the typing. What is
// still being composed then stays as it was shown.
//
// It may be removed from inside any of its calls.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "Events.h"
#include "Node.h"

class Label;

class EditBox : public Node {
public:
    static std::unique_ptr<EditBox> Create(Size size, std::string_view background);
    ~EditBox() override;

    std::function<void()> began, ended, returned;  // returned: the return key, after `ended`
    std::function<void()> refused;                 // a letter was typed that no font can draw

    // Brings the keyboard up, also again while it is open.
    void Open();
    void Close();
    bool IsOpen() const { return mOpen; }

    const std::string& Text() const { return mText; }
    void SetText(std::string_view text);
    void SetMaxLength(int characters);  // characters, not bytes; 9 at first

protected:
    void OnLeaving() override;

private:
    EditBox() = default;
    void Type(std::string_view text);
    void ShowText();

    std::string mText, mComposed;
    Label* mLabel = nullptr;
    int mMaxLength = 9;
    bool mOpen = false;
    Events::Handle mElsewhere = 0;
};
