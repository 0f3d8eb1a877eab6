/*
 * Edits one line of text with the keyboard, which one box has at a time: Open closes the box that
 * had it before. Typed text goes through Type into SetText, which cuts it to length, and ShowText
 * puts the result on the label, with the composed part and a cursor while the box is open. A touch
 * elsewhere, the return key, leaving and destruction all end in Close.
 */
#include "EditBox.h"

#include <utility>

#include "Characters.h"
#include "Font.h"
#include "Keyboard.h"
#include "Label.h"
#include "NineSlice.h"
#include "Touches.h"

namespace {

constexpr float kMargin = 8;
NodeRef<EditBox> typing;  // the one that has the keyboard

}  // namespace

std::unique_ptr<EditBox> EditBox::Create(Size size, std::string_view background) {
    std::unique_ptr<EditBox> box(new EditBox);
    box->SetAnchor({0.5f, 0.5f});
    box->SetContentSize(size);
    auto* panel = box->AddPart(NineSlice::Create(background));
    panel->SetPreferredSize(size);
    panel->SetPosition(size.width / 2, size.height / 2);
    box->mLabel = box->AddPart(Label::Create("", "", 30));
    box->mLabel->SetAnchor({0, 0.5f});
    box->mLabel->SetPosition(kMargin, size.height / 2);
    box->Listen(TouchListener{
        .began = [at = box.get()](const TouchPtr& touch) { return at->Covers(touch->Location()); },
        .ended =
            [at = box.get()](const TouchPtr& touch) {
                if (at->Covers(touch->Location())) at->Open();
            },
    });
    return box;
}

// It may have been opened off screen, or again by its own `ended` while it was leaving.
EditBox::~EditBox() {
    ended = nullptr;
    Close();
}

void EditBox::Open() {
    if (typing && typing.Get() != this) typing->Close();
    typing = this;
    Keyboard::Instance().Open({
        .typed = [this](std::string_view text) { Type(text); },
        .composed =
            [this](std::string_view text) {
                mComposed = text;
                ShowText();
            },
        .erase =
            [this] {
                // Steps back over bytes to the start of the last character: in "aé", 3 bytes long,
                // end goes 3, 2, 1 and leaves "a".
                size_t end = mText.size();
                while (end > 0 && !StartsCharacter(mText[--end]))
                    ;
                SetText(std::string_view(mText).substr(0, end));
            },
        .enter =
            [this] {
                Close();
                if (returned) returned();
            },
        .field = this,
    });
    // Opened again, the box only renews its keyboard calls: Close removes a single listener, and
    // began runs once for each opening.
    if (std::exchange(mOpen, true)) return;
    mElsewhere = Events::Instance().Listen(kTouchBegan, [this](const Event& event) {
        const auto touch = event.Finger();
        if (touch && !Covers(touch->Location())) Close();
    });
    ShowText();
    if (began) began();
}

void EditBox::Type(std::string_view text) {
    const std::string drawn = Font::Drawable(text);
    SetText(mText + drawn);
    // Only letters that can't be drawn count as refused; what SetText cuts off for length is
    // dropped without a call.
    if (drawn != text && refused) refused();
}

void EditBox::Close() {
    // mOpen falls first, so a Close called again from anything below returns at once.
    if (!std::exchange(mOpen, false)) return;
    Events::Instance().Remove(std::exchange(mElsewhere, 0));
    Keyboard::Instance().Close();
    // Emptied before it is typed, or the next opening would show it again.
    Type(std::exchange(mComposed, {}));
    if (ended) ended();
}

void EditBox::SetText(std::string_view text) {
    mText = FirstLine(text, mMaxLength);
    ShowText();
}

void EditBox::SetMaxLength(int characters) {
    mMaxLength = characters;
    SetText(mText);
}

void EditBox::ShowText() {
    mLabel->SetText(mOpen ? mText + mComposed + "|" : mText);
    // A box 200 wide has room for 184; a label 230 wide is then scaled to 0.8.
    const float room = ContentSize().width - 2 * kMargin, width = mLabel->ContentSize().width;
    mLabel->SetScale(width > room ? room / width : 1);  // a sentence may be composed where a name has room
}

void EditBox::OnLeaving() {
    Close();
}
