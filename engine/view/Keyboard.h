// The keyboard and the one text field that has it. The window, or a test, types; the field gets whole characters.
#pragma once
#include <functional>
#include <string_view>

class Keyboard {
public:
    struct Reader {
        std::function<void(std::string_view text)> typed;  // UTF-8
        std::function<void()> erase;                       // the character before the cursor
        std::function<void()> enter;
    };
    static Keyboard& Instance();

    // Brings the keyboard up for this reader; whoever had it before hears no more.
    void Open(Reader reader);
    void Close();
    bool IsOpen() const { return mOpen; }

    void Type(std::string_view text);
    void Erase();
    void Enter();

private:
    Reader mReader;
    bool mOpen = false;
};
