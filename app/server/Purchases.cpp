// Orders, from being placed over being paid to being claimed, and redeem codes.
//
// A redeem code has ten digits: the index of an award pack in eight, and two of free choice, so that every pack can be
// had on one's own machine.
#include <algorithm>
#include <ctime>
#include <random>

#include "Format.h"
#include "Operations.h"
#include "awardinfo_cmConfig.h"

std::string Operations::AddOrder(const Form& form) {
    std::random_device random;
    const std::string id = Format("%d%.10d", std::time(nullptr), random());
    mDatabase.Run("INSERT INTO orders VALUES (?, ?, ?, ?, ?, 0, 0)", id, User(form), form.Number("rewardIndex"),
                  form.Number("archiveId"), std::time(nullptr));
    return id;
}

JsonObject Operations::PlaceOrder(const Form& form) {
    return JsonObject().Add("orderId", AddOrder(form));
}

// A purchase that was delivered already.
JsonObject Operations::Record(const Form& form) {
    mDatabase.Run("UPDATE orders SET paid = 1, claimed = 1 WHERE id = ?", AddOrder(form));
    return {};
}

JsonObject Operations::Orders(const Form& form) {
    JsonArray orders;
    for (const auto& row : mDatabase.Run(
             "SELECT id, product, archive, time FROM orders WHERE user = ? AND paid AND NOT claimed", User(form)))
        orders.Add(JsonObject()
                       .Add("orderID", row[0].Text())
                       .Add("rewardIndex", row[1].Int())
                       .Add("archiveId", row[2].Int())
                       .Add("rewardTime", row[3].Int()));
    return JsonObject().Add("itemList", orders);
}

// The product of an order that was paid for and waits to be claimed.
int Operations::Product(const Form& form) {
    const auto rows = mDatabase.Run("SELECT product, claimed FROM orders WHERE id = ? AND user = ? AND paid",
                                    form.Text("orderId"), User(form));
    if (rows.empty()) throw Refusal::NoOrder;
    if (rows[0][1].Int()) throw Refusal::AlreadyDone;
    return static_cast<int>(rows[0][0].Int());
}

JsonObject Operations::CheckPurchase(const Form& form) {
    return JsonObject().Add("orderId", form.Text("orderId")).Add("rewardIndex", Product(form));
}

JsonObject Operations::Reward(const Form& form) {
    const int product = Product(form);
    mDatabase.Run("UPDATE orders SET claimed = 1 WHERE id = ?", form.Text("orderId"));
    return JsonObject().Add("orderId", form.Text("orderId")).Add("rewardIndex", product);
}

JsonObject Operations::Redeem(const Form& form) {
    const int user = User(form);
    const std::string& code = form.Text("giftID");
    if (code.size() != 10 || !std::ranges::all_of(code, [](char digit) { return digit >= '0' && digit <= '9'; }))
        throw Refusal::NoCode;
    const auto* award = awardinfo_cmConfigMgr::Instance().Find(std::stoi(code.substr(0, 8)));
    if (!award) throw Refusal::NoCode;
    const JsonObject answer = JsonObject().Add("AwardIndexId", award->id);
    // Sent again, it gets the same answer, as the first may have got lost; the game grants it once.
    if (!mDatabase.Run("SELECT 1 FROM redeemed WHERE user = ? AND code = ?", user, code).empty()) return answer;
    const auto had = mDatabase.Run("SELECT count(*) FROM redeemed WHERE user = ? AND award = ?", user, award->id);
    if (had[0][0].Int() >= award->limit) throw Refusal::LimitReached;
    mDatabase.Run("INSERT INTO redeemed VALUES (?, ?, ?)", user, code, award->id);
    return answer;
}
