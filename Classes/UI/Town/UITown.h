// The overlay above the town's map. It also sees to it that the town is saved while somebody plays.
#pragma once
#include "Screen.h"

class UITown : public Screen<UITown> {
public:
    static void Bind(Binder<UITown>& layout) { layout.Press("OnHome", &UITown::OnHome); }
    void OnHome(Node* sender, int event);

private:
    void OnEntered() override;
    void CheckBuilding();
};
