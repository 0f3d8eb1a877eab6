// Requests that the town pays in advance: the more stars, the dearer, and the more heroes bring along. What nobody has
// brought can be withdrawn for nine tenths of its worth.
#pragma once
#include <vector>

namespace Helper {

inline constexpr int kRequestStars = 5;

std::vector<int> KnownMaterials();  // whatever can be asked for
std::vector<int> OpenRequests();

int RequestPrice(int material, int stars = 1);         // for one unit
bool PublishPaid(int material, int units, int stars);  // false when the coins don't suffice
struct Refund {
    int coins = 0, fee = 0;
};
Refund RefundOf(int material);
bool WithdrawRequest(int material);  // false when the vault has no room for the coins

}  // namespace Helper
