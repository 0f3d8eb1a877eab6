// The credits. A tap, or their end, closes them.
#pragma once
#include "Screen.h"

class UIAboutTeam : public Screen<UIAboutTeam> {
public:
    static void Bind(Binder<UIAboutTeam>& layout) { layout.Call("OnClose", &UIAboutTeam::OnClose); }
    UIAboutTeam() { CloseOnTap(); }
    void OnClose(Node*) { Remove(); }
};
