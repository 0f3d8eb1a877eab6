/*
 * Lays an edit box over a node and passes on what was typed once editing ends. TypeLine does the
 * work and removes the box before it calls back; TypeName adds a length limit and tidies the text
 * on its way to the caller.
 */
#include "TypeName.h"

#include "EditBox.h"
#include "Label.h"
#include "UITextTip.h"
#include "WordFilter.h"

void TypeLine(Node& screen, const Node& over, Label* label, int most,
              std::function<void(const std::string& text)> typed) {
    // While a line is still there it is merely opened again, with the label and the callback of
    // the first call.
    auto* line = screen.Child<EditBox>(kTypedLine);
    if (!line) {
        const Size size = over.ContentSize();
        auto made = EditBox::Create(size, "empty_96.png");
        if (!made) return;
        line = screen.Add(std::move(made), 0, kTypedLine);
        // `over` may hang anywhere in the tree, so its middle goes through world coordinates into
        // those of the screen.
        line->SetPosition(screen.WorldToNode(over.NodeToWorld({size.width / 2, size.height / 2})));
        line->SetMaxLength(most);
        line->refused = [] {
            constexpr int notDrawn = 3095;
            UITextTip::Say(notDrawn);
        };
        // The label is held by a plain pointer and must live until typing has ended.
        line->began = [label] { label->SetVisible(false); };
        line->ended = [line, label, typed = std::move(typed)] {
            const std::string text = line->Text();
            const auto tell = typed;  // the line goes, and takes this with it
            label->SetVisible(true);
            line->Remove();
            tell(text);
        };
    }
    line->Open();
}

void TypeName(Node& screen, const Node& over, Label* label, std::function<void(const std::string& name)> typed) {
    TypeLine(screen, over, label, kLongestName, [typed = std::move(typed)](std::string name) {
        // "Bob  " is cut behind index 2. With nothing but spaces the search gives npos, and npos +
        // 1 is 0, so the name becomes empty.
        name.erase(name.find_last_not_of(' ') + 1);  // keyboards of phones write one behind each word
        WordFilter::sharedInstace()->censor(name);
        typed(name);
    });
}
