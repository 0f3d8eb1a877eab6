// The town's log, the newest line on top. It is read when it opens and after it has been cleared.
#pragma once
#include <string>
#include <vector>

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

// Writes the newest hundred lines of a log into a view on paper, in words, or that there are none yet; then nothing can
// be cleared.
void ShowLog(ScrollView* view, const std::vector<std::string>& lines, Button* clear);
