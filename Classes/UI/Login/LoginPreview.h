// Plays once over the title scene when the game starts: the town lights its lanterns. A tap skips it, or presses what
// can be seen by then. The title music starts when it goes, however it went.
#pragma once
#include "Screen.h"

class LoginPreview : public Screen<LoginPreview> {
public:
    static void Bind(Binder<LoginPreview>& layout);
    LoginPreview() { CloseOnTap(); }
    void DoNextStep() { Remove(); }

    void OnFading(Node*) { LetTouchesThrough(); }
    void OnClose(Node*) { DoNextStep(); }
    void OnStep1Finish(Node*) { DoNextStep(); }
    void OnStep2Finish(Node*) { DoNextStep(); }

private:
    void OnEntered() override;
    void OnLeaving() override;
};
