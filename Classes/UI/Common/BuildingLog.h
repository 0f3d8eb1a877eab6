// What has happened in a building, in words: the newest hundred lines on a sheet of paper, the newest on top. What
// happens from then on comes in there while that is in view: whoever reads further down keeps his place, and finds it
// there afterwards.
#pragma once
#include "Button.h"
#include "Screen.h"
#include "ScrollView.h"

class BuildingLog : public Layer {
public:
    void OnClear(Node* sender, int event);

protected:
    template <class T>
    static void BindLog(Binder<T>& layout) {
        layout.Member("mContainer", &BuildingLog::mContainer);
        layout.Member("mClear", &BuildingLog::mClear);
        layout.Press("OnClear", &BuildingLog::OnClear);
    }
    void ShowLog(int building);

private:
    ScrollView* mContainer = nullptr;
    Button* mClear = nullptr;
    int mBuilding = 0;
};
