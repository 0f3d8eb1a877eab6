/*
 * Turns touches into button events and keeps the panel and title in step with the state. The
 * finger that presses is held in mTouch from TouchDown until exactly one of Released,
 * ReleasedOutside or Cancelled follows. Presses, highlights, pictures and titles all end in
 * LookChanged, which picks the look for CurrentState and falls back to the normal one.
 */
#include "Button.h"

#include <algorithm>

Button::Button() {
    SetAnchor({0.5f, 0.5f});
    SetCascades(true);
    mPanel = AddPart(std::make_unique<NineSlice>(), -1);
    mTitle = AddPart(std::make_unique<Label>());
    Listen(TouchListener{
        .began =
            [this](const TouchPtr& touch) {
                if (!Enabled() || !Holds(touch->Location())) return false;
                if (mTouch) return true;  // a second finger presses nothing, here or below
                mTouch = touch;
                SetPressed(true);
                Press(TouchDown);
                return true;
            },
        .moved =
            [this](const TouchPtr& touch) {
                // Sliding off the button only darkens it; the finger stays held, and sliding back
                // lights it up again.
                if (touch == mTouch) SetPressed(Holds(touch->Location()));
            },
        .ended =
            [this](const TouchPtr& touch) {
                // LetGo clears mTouch before the handlers run, so if one of them takes the button
                // away, OnLeaving finds no finger and sends no second ending.
                if (!LetGo(touch)) return;
                // Disabled under the finger it is no press any more, but what began with TouchDown has to end.
                const bool inside = Enabled() && Holds(touch->Location());
                if (inside && sound) sound();
                Press(inside ? Released : ReleasedOutside);
            },
        .cancelled =
            [this](const TouchPtr& touch) {
                if (LetGo(touch)) Press(Cancelled);
            },
    });
}

bool Button::Holds(Vec2 at) const {
    // Only direct children that are visible labels extend the area, so a caption outside the panel
    // can be pressed, but an icon there cannot.
    return Covers(at) || std::ranges::any_of(Children(), [at](const Node* child) {
               return child->Visible() && dynamic_cast<const Label*>(child) && child->Covers(at);
           });
}

// False for a finger that has pressed nothing, or nothing any more.
bool Button::LetGo(const TouchPtr& touch) {
    if (touch != mTouch) return false;
    // OnLeaving passes mTouch itself, so `touch` may be null from here on and must not be used.
    mTouch = nullptr;
    SetPressed(false);
    return true;
}

std::unique_ptr<Button> Button::Create(std::string_view picture, std::string_view title) {
    auto button = std::make_unique<Button>();
    button->SetFrame(PictureOrTile(picture));
    button->SetTitle(title);
    return button;
}

bool Button::SetPicture(std::string_view name, State state) {
    return SetFrame(FindPicture(name), state);
}

bool Button::SetFrame(FramePtr frame, State state) {
    if (!frame) return false;
    // The state is the index, so State and the size of mLooks have to change together.
    mLooks[static_cast<int>(state)].frame = frame;
    if (ContentSize() == Size{}) SetContentSize(frame->ContentSize());
    LookChanged();
    return true;
}

void Button::SetTitle(std::string_view title) {
    // Without titles of their own the other states fall back to the normal one set next.
    for (Look& look : mLooks) look.title.reset();
    SetTitle(title, State::Normal);
}

void Button::SetTitle(std::string_view title, State state) {
    mLooks[static_cast<int>(state)].title = title;
    LookChanged();
}

const std::string& Button::Title(State state) const {
    static const std::string none;
    const Look& look = mLooks[static_cast<int>(state)];
    // An empty title that was set counts as a title; only a state never given one falls back.
    if (look.title) return *look.title;
    return mLooks[0].title ? *mLooks[0].title : none;
}

void Button::SetHighlighted(bool highlighted) {
    mHighlighted = highlighted;
    LookChanged();
}

void Button::SetPressed(bool pressed) {
    mPressed = pressed;
    LookChanged();
}

void Button::SetContentSize(Size size) {
    Control::SetContentSize(size);
    mPanel->SetPreferredSize(size);
    mPanel->SetPosition(size.width / 2, size.height / 2);
    mTitle->SetPosition(size.width / 2, size.height / 2);
}

void Button::OnLeaving() {
    // The check for null matters: without a finger, LetGo would compare null with null and report
    // a press that never was.
    if (mTouch && LetGo(mTouch)) Press(Cancelled);
}

Button::State Button::CurrentState() const {
    // Disabled wins over both a highlight and a finger still on the button.
    if (!Enabled()) return State::Disabled;
    return mHighlighted || mPressed ? State::Highlighted : State::Normal;
}

void Button::LookChanged() {
    const State state = CurrentState();
    const FramePtr& own = mLooks[static_cast<int>(state)].frame;
    const FramePtr& frame = own ? own : mLooks[0].frame;
    // This runs on every move of the pressing finger, so only real differences are passed on to
    // the panel and the label.
    if (mPanel->CurrentFrame() != frame) {
        mPanel->SetFrame(frame);
        mPanel->SetPreferredSize(ContentSize());
    }
    if (mTitle->Text() != Title(state)) mTitle->SetText(Title(state));
}
