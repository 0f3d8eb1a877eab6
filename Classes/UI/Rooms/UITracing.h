// The banner over the town while the player follows a hero: where he is and what he does, and the way to leave him
// alone again. Below it lies the view of the place where he is: a room, the street, his battle.
#pragma once
#include "Label.h"
#include "Screen.h"

class UITracing : public Screen<UITracing> {
public:
    static void Bind(Binder<UITracing>& layout);
    UITracing();

    // Shows the followed hero where he is now. Without one, the town is given back.
    static void Follow();

    void OnEndTracing(Node* sender, int event);

private:
    void OnEntered() override;
    void UpdateText();

    Label* mText = nullptr;
};

namespace Helper {
// A dialog that only reports something closes by itself, sooner while a hero is followed. Its time passes only while
// nothing lies over it.
void AutoClose(Node& dialog);
}  // namespace Helper
