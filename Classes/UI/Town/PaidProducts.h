// Products bought with real money, on their way into the town. What the channel reports as paid is kept in the store
// until an open town has it, however late that is.
#pragma once
#include <functional>
#include <string>

#include "Node.h"

class PaidProducts : public Node {
public:
    // Takes a channel's answer to one payment (Platform::AndroidPay), which may come more than once.
    static std::function<void(int product, const std::string& result)> Payment();

private:
    void OnEntered() override;
    void DeliverSoon();
};
