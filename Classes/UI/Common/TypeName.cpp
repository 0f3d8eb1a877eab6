#include "TypeName.h"

#include "EditBox.h"
#include "Label.h"
#include "WordFilter.h"

void TypeName(Node& screen, const Node& over, Label* label, std::function<void(const std::string& name)> typed) {
    auto* line = screen.Child<EditBox>(kTypedLine);
    if (!line) {
        const Size size = over.ContentSize();
        auto made = EditBox::Create(size, "empty_96.png");
        if (!made) return;
        line = screen.Add(std::move(made), 0, kTypedLine);
        line->SetPosition(screen.WorldToNode(over.NodeToWorld({size.width / 2, size.height / 2})));
        line->began = [label] { label->SetVisible(false); };
        line->ended = [line, label, typed = std::move(typed)] {
            std::string name = line->Text();
            WordFilter::sharedInstace()->censor(name);
            const auto tell = typed;  // the line goes, and takes this with it
            label->SetVisible(true);
            line->Remove();
            tell(name);
        };
    }
    line->Open();
}
