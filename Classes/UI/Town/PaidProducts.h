// Delivers what the channel reports as paid, a moment later, as its own window has to close first. Whatever waits when
// the scene leaves is delivered then.
#pragma once
#include <utility>
#include <vector>

#include "Events.h"
#include "Grant.h"
#include "Node.h"

class PaidProducts : public Node {
private:
    void OnEntered() override {
        Hear("AndroidPayMsg", [this](const Event& event) {
            mProducts.push_back(event.Number());
            ScheduleOnce("AndroidPayMsgCB", 0.5f, [this] { Deliver(); });
        });
    }
    void OnLeaving() override { Deliver(); }
    void Deliver() {
        for (const int product : std::exchange(mProducts, {})) Helper::BuySuccess(std::to_string(product), true);
    }

    std::vector<int> mProducts;
};
