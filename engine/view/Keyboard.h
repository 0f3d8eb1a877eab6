// The keyboard and the one text field that has it. The window, or a test, types; the field gets whole characters.
//
// Chinese, Japanese and Korean are composed: what has been typed so far may still change as a whole, until the input
// method types it. Its list of candidates opens beside the field.
#pragma once
#include <functional>
#include <string_view>

#include "Geometry.h"
#include "Node.h"

class Keyboard {
public:
    struct Reader {
        std::function<void(std::string_view text)> typed;     // UTF-8
        std::function<void(std::string_view text)> composed;  // so far, in place of what it was before
        std::function<void()> erase;                          // the character before the cursor
        std::function<void()> enter;
        NodeRef<Node> field;  // it listens to touches; while a screen lies over it, nobody types there
    };
    static Keyboard& Instance();

    // Brings the keyboard up for this reader; whoever had it before hears no more.
    void Open(Reader reader);
    void Close();
    bool IsOpen() const { return mOpen; }
    bool IsComposing() const { return mOpen && mComposing; }
    Rect Place() const;  // of the field, in the design area

    void Type(std::string_view text);
    void Compose(std::string_view text);
    void Erase();
    void Enter();

private:
    bool IsHeard() const;
    Reader mReader;
    bool mOpen = false, mComposing = false;
};
