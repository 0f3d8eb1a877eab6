// The town's log, the newest line on top.
#pragma once
#include "Button.h"
#include "Screen.h"
#include "ScrollView.h"

class UIShopLog : public Screen<UIShopLog> {
public:
    static void Bind(Binder<UIShopLog>& layout);

    void OnBack(Node*, int) { Remove(); }
    void OnClear(Node* sender, int event);

protected:
    void OnEntered() override;

private:
    ScrollView* mContainer = nullptr;
    Button* mClear = nullptr;
};

inline constexpr int kClearLog = 3044;  // the question before a log is deleted

// Writes the newest hundred lines of a building's log into a view on paper, in words, or that there are none yet; then
// nothing can be cleared. What happens from then on comes in at the top while that is in view: whoever reads further
// down keeps his place, and finds it there afterwards.
void ShowLog(ScrollView* view, int building, Button* clear);
void ClearLog(ScrollView* view, int building, Button* clear);
