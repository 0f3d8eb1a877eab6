// Explains a screen to a new player, sentence by sentence: each tap brings the next one, the last closes the bubble and
// notes that this subject, its tag, is known. No screen opens it so far; the tutorial has its own.
#pragma once
#include <string_view>

#include "Label.h"
#include "Screen.h"

// What there is to say about a subject, 0 to 11. In simplified Chinese only; empty beyond the last sentence.
std::string_view TipSentence(int subject, int sentence);

class UIYinDao : public Screen<UIYinDao> {
public:
    static void Bind(Binder<UIYinDao>& layout);
    UIYinDao();

protected:
    void OnEntered() override { ShowSentence(); }

private:
    bool ShowSentence();
    void Next();

    Label* mText1 = nullptr;
    int mSentence = 0;
};
