// What has happened in a building, as it tells the player who asks for its log.
#pragma once
#include "Button.h"
#include "Screen.h"
#include "ScrollView.h"

class UILog : public Screen<UILog> {
public:
    static void Bind(Binder<UILog>& layout);

    void OnClear(Node* sender, int event);

private:
    void OnEntered() override;

    ScrollView* mContainer = nullptr;
    Button* mClear = nullptr;
};
