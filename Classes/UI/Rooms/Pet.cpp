/*
 * Makes a room's animal: MakePet puts the skeleton on a random spot, and Stroll walks it to
 * another and then calls itself, so one walk follows the next.
 */
#include "Pet.h"

#include "Action.h"
#include "Random.h"

namespace {
constexpr int kLeg = 100001;  // the tag of its way

Vec2 AnySpot() {
    // Column 1 gives x = 320, row 10 gives y = 220.
    const int column = Whim::Int(1, 5), row = Whim::Int(1, 10);
    return {static_cast<float>(80 + 240 * column), static_cast<float>(20 + 20 * row)};
}

void Stroll(Node* pet, int fastest) {
    const Vec2 from = pet->Position(), to = AnySpot();
    pet->SetScaleX(to.x > from.x ? 1 : -1);
    // The draw is a speed: 400 points at 40 take ten seconds.
    const float seconds = from.Distance(to) / static_cast<float>(Whim::Int(40, fastest));
    pet->Run(Sequence(MoveTo(seconds, to), Call([=] { Stroll(pet, fastest); })), kLeg);
}
}  // namespace

std::unique_ptr<Skeleton> MakePet(std::string_view name) {
    auto pet = Skeleton::Create(name, 0.85f);
    if (!pet) return nullptr;
    pet->SetPosition(AnySpot());
    pet->Play(1, "idle", true);
    Stroll(pet.get(), name == "dog" ? 90 : 60);
    return pet;
}
