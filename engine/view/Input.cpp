/*
 * Turns SDL events into calls on Touches and Keyboard, with positions led back from the window to
 * the design area. Two things outlast a call of Handle: whether the last event was a key press,
 * and the text in gPutBack that waits for its own event. Text that follows a key press during
 * composing goes once more through the queue before it is typed. ShowField works apart from this
 * and passes the place of the open field to SDL when it changes.
 */
#include "Input.h"

#include <SDL.h>

#include <memory>
#include <string>
#include <utility>

#include "Keyboard.h"
#include "Touches.h"

namespace {
constexpr int kMouse = 0, kFirstFinger = 1;

// Only keys that bring no text of their own are dealt with here; letters arrive as SDL_TEXTINPUT.
// Clipboard text belongs to the caller and has to go back through SDL_free.
void Press(const SDL_Keysym& key) {
    Keyboard& keyboard = Keyboard::Instance();
    const bool pastes = (key.sym == SDLK_v && key.mod & KMOD_CTRL) || (key.sym == SDLK_INSERT && key.mod & KMOD_SHIFT);
    if (key.sym == SDLK_BACKSPACE) keyboard.Erase();
    if (key.sym == SDLK_RETURN || key.sym == SDLK_KP_ENTER) keyboard.Enter();
    if (!pastes) return;
    const std::unique_ptr<char, decltype(&SDL_free)> copied(SDL_GetClipboardText(), SDL_free);
    if (copied) keyboard.Type(copied.get());
}

// A blank or a digit ends what was being composed, and comes before it all the same: let that go first. An event of our
// own leads back to it: not every SDL bears a text that is pushed.
std::string gPutBack;

// The event joins the end of the queue, behind those already waiting. Letters are appended, so
// several put back before the first event returns are typed together in order, and the later
// events type nothing.
void PutBack(const char* letter) {
    gPutBack += letter;
    SDL_Event event{.type = SDL_USEREVENT};
    SDL_PushEvent(&event);
}
}  // namespace

void Input::Handle(const SDL_Event& event, const Transform& toWindow, Size window) {
    static bool pressed = false;
    // Renewed on every event, so it is true only for the one handled directly after a key press.
    const bool afterKey = std::exchange(pressed, event.type == SDL_KEYDOWN);
    Touches& touches = Touches::Instance();
    const auto mouse = [&](int x, int y) {
        return toWindow.Inverse() * Vec2{static_cast<float>(x), static_cast<float>(y)};
    };
    // SDL gives fingers as fractions of the window: 0.5 in a window 800 wide is 400. The mouse
    // already comes in points.
    const auto finger = [&] {
        return toWindow.Inverse() * Vec2{event.tfinger.x * window.width, event.tfinger.y * window.height};
    };
    const auto id = [&] { return kFirstFinger + static_cast<int>(event.tfinger.fingerId); };
    // SDL also makes mouse events out of touches; they are left out here and in motion, or a
    // finger would count twice. The value means something only in the two button cases.
    const bool left = event.button.button == SDL_BUTTON_LEFT && event.button.which != SDL_TOUCH_MOUSEID;

    switch (event.type) {
        case SDL_MOUSEBUTTONDOWN:
            if (left) touches.Began(kMouse, mouse(event.button.x, event.button.y));
            break;
        case SDL_MOUSEMOTION:
            if (event.motion.which != SDL_TOUCH_MOUSEID) touches.Moved(kMouse, mouse(event.motion.x, event.motion.y));
            break;
        case SDL_MOUSEBUTTONUP:
            if (left) touches.Ended(kMouse, mouse(event.button.x, event.button.y));
            break;
        case SDL_MOUSEWHEEL:
            touches.Wheel(mouse(event.wheel.mouseX, event.wheel.mouseY), event.wheel.preciseY);
            break;
        case SDL_FINGERDOWN:
            touches.Began(id(), finger());
            break;
        case SDL_FINGERMOTION:
            touches.Moved(id(), finger());
            break;
        case SDL_FINGERUP:
            touches.Ended(id(), finger());
            break;
        case SDL_TEXTINPUT:
            if (afterKey && Keyboard::Instance().IsComposing())
                PutBack(event.text.text);
            else
                Keyboard::Instance().Type(event.text.text);
            break;
        case SDL_USEREVENT:
            // The text is emptied before Type runs, so a reader that leads back here can't type it
            // twice.
            Keyboard::Instance().Type(std::exchange(gPutBack, {}));
            break;
        case SDL_TEXTEDITING:
            Keyboard::Instance().Compose(event.edit.text);
            break;
        case SDL_TEXTEDITING_EXT:  // a longer text
            Keyboard::Instance().Compose(event.editExt.text);
            // SDL leaves this text to whoever handles the event, unlike the fixed array in the
            // shorter one, so it is freed after use.
            SDL_free(event.editExt.text);
            break;
        case SDL_KEYDOWN:
            Press(event.key.keysym);
            break;
        default:
            break;
    }
}

void Input::ShowField(const Transform& toWindow) {
    static Rect shown;
    if (!Keyboard::Instance().IsOpen()) return;
    const Rect field = toWindow * Keyboard::Instance().Place();
    // SDL hears of the field only when it has moved or changed its size, however often this is
    // called.
    if (std::exchange(shown, field) == field) return;
    const SDL_Rect place{static_cast<int>(field.MinX()), static_cast<int>(field.MinY()),
                         static_cast<int>(field.size.width), static_cast<int>(field.size.height)};
    SDL_SetTextInputRect(&place);
}
