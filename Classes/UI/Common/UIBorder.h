// A frame around the window while anything covers the town. Whatever does sends News::TownCovered with 1 as it opens
// and with 0 as it closes.
#pragma once
#include "News.h"
#include "Screen.h"

class UIBorder : public Screen<UIBorder> {
protected:
    void OnEntered() override {
        Hear(News::TownCovered, [this](const Event& event) {
            mOpen += event.Number() ? 1 : -1;
            SetVisible(mOpen != 0);
        });
    }

private:
    int mOpen = 0;
};
