/*
 * Shows a screen at once and then each second by a timer on the screen itself, but skips it while
 * a LiveQuestion lies directly in the running scene.
 */
#include "KeepUp.h"

#include "Director.h"
#include "LiveQuestion.h"
#include "Touches.h"

namespace {
bool IsAsked() {
    return std::ranges::any_of(Director::Instance().RunningScene()->Children(),
                               [](const Node* open) { return dynamic_cast<const LiveQuestion*>(open) != nullptr; });
}
}  // namespace

void KeepUp(Node& screen, std::function<void()> show) {
    show();
    screen.Schedule("town", 1, [show = std::move(show)](float) {
        const Touches::ByItself town;
        if (!IsAsked()) show();
    });
}
