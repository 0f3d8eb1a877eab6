#include "CrowdNames.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "EntityManager.h"
#include "MyArmature.h"

namespace {
constexpr float kShoulder = 34, kChin = 75, kBrow = 130, kCrown = 172;  // of a figure in its full size

struct Person {
    Node *figure, *name;
    int rank;
    Rect Part(float from, float to) const {
        const float scale = figure->ScaleY();
        return {figure->Position() + Vec2{-kShoulder, from} * scale, {2 * kShoulder * scale, (to - from) * scale}};
    }
    Rect Words() const {
        const Size size = name->ContentSize();
        return {figure->Position() + name->Position() * figure->ScaleY() - Vec2{size.width, size.height} * 0.5f, size};
    }
};
}  // namespace

void SortOutNames(const Node& stage, const Node* words, float dt) {
    constexpr float fadeIn = 0.25f;
    std::vector<Person> people;
    for (Node* child : stage.Children()) {
        if (!dynamic_cast<MyArmature*>(child)) continue;
        Node* name = child->Child(MyArmature::Name);
        const bool followed = child->Tag() == EntityManager::Instance()->tracingHeroId;
        const bool speaks = words && words->Child(child->Tag());
        people.push_back({child, name, followed ? 0 : speaks ? 1 : 2});
    }
    std::ranges::sort(people, {},
                      [](const Person& person) { return std::pair(person.rank, person.figure->Position().y); });
    std::vector<Rect> shown;
    bool nearest = true;
    for (const Person& person : people) {
        if (!person.name || !person.name->Visible()) continue;
        const Rect place = person.Words();
        const bool first = person.rank < 2 || std::exchange(nearest, false);
        const auto covers = [&](const Person& other) {
            if (other.figure == person.figure) return false;
            const bool nearer = other.figure->Position().y < person.figure->Position().y;
            return (nearer ? other.Part(0, kCrown) : other.Part(kChin, kBrow)).Intersects(place);
        };
        const bool room = !(words && !words->Visible()) &&
                          std::ranges::none_of(shown, [&](const Rect& name) { return name.Intersects(place); }) &&
                          (first || std::ranges::none_of(people, covers));
        if (room) shown.push_back(place);
        const float opacity = static_cast<float>(person.name->Opacity()) + (room ? 255 : -255) * dt / fadeIn;
        person.name->SetOpacity(static_cast<std::uint8_t>(std::clamp(opacity, 0.f, 255.f)));
    }
}
