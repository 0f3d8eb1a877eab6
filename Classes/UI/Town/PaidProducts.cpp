/*
 * Keeps each product reported as paid in the store, as numbers parted by spaces, and hands them to
 * the town later. The answer to a payment appends the number and sends ProductPaid. The node
 * delivers after that news and also on entering, which catches up on payments reported while no
 * such node was listening.
 */
#include "PaidProducts.h"

#include <memory>
#include <sstream>
#include <utility>

#include "Grant.h"
#include "News.h"
#include "Store.h"

namespace {

constexpr const char* kPaid = "paid";

void Deliver() {
    const std::string paid = Store::GetText(kPaid);
    if (paid.empty()) return;
    const Store::Batch listAndProducts(Store::Batch::Remember);
    Store::Remove(kPaid);
    std::istringstream products(paid);
    for (std::string product; products >> product;) Helper::BuySuccess(product, true);
}

}  // namespace

std::function<void(int product, const std::string& result)> PaidProducts::Payment() {
    return [paid = std::make_shared<bool>(false)](int product, const std::string& result) {
        // Copies of this function share one flag, so a repeated success adds nothing; an answer
        // other than success leaves the flag unset.
        if (result != "success" || std::exchange(*paid, true)) return;
        Store::SetText(kPaid, Store::GetText(kPaid) + std::to_string(product) + " ");
        Events::Instance().Send(News::ProductPaid, product);
    };
}

void PaidProducts::OnEntered() {
    Hear(News::ProductPaid, [this](const Event&) { DeliverSoon(); });
    DeliverSoon();
}

// The channel's own window has to close first.
void PaidProducts::DeliverSoon() {
    ScheduleOnce("AndroidPayMsgCB", 0.5f, Deliver);
}
