// A button: a panel with a title, each with a look for every state. A state without a picture or title of its own
// shows those of the normal one.
//
// The panel is always as large as the button. A press lights the button up and lets the highlight that code has set
// (an open tab) as it is. Anything may be added on top: icons, prices, marks.
#pragma once
#include <array>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "Control.h"
#include "Frame.h"
#include "Label.h"
#include "NineSlice.h"
#include "Touches.h"

class Button : public Control {
public:
    enum class State { Normal, Highlighted, Disabled };

    Button();
    static std::unique_ptr<Button> Create(std::string_view picture, std::string_view title = {});

    // The first picture gives a button without a size its own. Null or unknown: nothing changes, and the answer is
    // false.
    bool SetPicture(std::string_view name, State state = State::Normal);
    bool SetFrame(FramePtr frame, State state = State::Normal);

    void SetTitle(std::string_view title);  // for all states
    void SetTitle(std::string_view title, State state);
    const std::string& Title(State state = State::Normal) const;
    // One label shows the titles of all states: give it its font, colour, scale and anchor (also outside 0 to 1).
    Label* TitleLabel() const { return mTitle; }

    bool Highlighted() const { return mHighlighted; }
    void SetHighlighted(bool highlighted);

    Size PreferredSize() const { return ContentSize(); }
    void SetPreferredSize(Size size) { SetContentSize(size); }
    void SetContentSize(Size size) override;

    // Runs when a finger presses any button: the click.
    static inline std::function<void()> sound;

protected:
    void OnLeaving() override;
    void LookChanged() override;

private:
    struct Look {
        FramePtr frame;
        std::optional<std::string> title;
    };
    State CurrentState() const;
    void SetPressed(bool pressed);
    bool Holds(Vec2 at) const;  // what is written below it belongs to it, too
    bool LetGo(const TouchPtr& touch);

    std::array<Look, 3> mLooks;
    NineSlice* mPanel;
    Label* mTitle;
    bool mHighlighted = false, mPressed = false;
    TouchPtr mTouch;
};
