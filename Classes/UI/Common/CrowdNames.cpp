/*
 * Decides step by step which names, speech bubbles and signs may be seen, and fades them in or out
 * accordingly. SortOutNames ranks the figures, then gives room to the bubbles and after them to
 * the names; whatever gets a place is added to `shown` and blocks all that come later. Between
 * calls the state lies only in the nodes, as their opacity and the position of a name. Both
 * functions therefore have to be called again and again with the time that has passed.
 */
#include "CrowdNames.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "Button.h"
#include "EntityManager.h"
#include "MyArmature.h"
#include "NineSlice.h"
#include "UILabel.h"

namespace {
constexpr float kShoulder = 34, kChin = 75, kBrow = 130, kCrown = 172;  // of a figure in its full size
constexpr float kBelowTheFeet = -14;

struct Person {
    Node *figure, *name;
    UILabel* says;
    int rank;
    // A band of the figure between two heights above its position, in the coordinates of the
    // stage. At a scale of 0.5 the face, from 75 to 130, is 34 wide and reaches from 37.5 to 65.
    Rect Part(float from, float to) const {
        const float scale = figure->ScaleY();
        return {figure->Position() + Vec2{-kShoulder, from} * scale, {2 * kShoulder * scale, (to - from) * scale}};
    }
    Rect NameAt(float height) const {
        constexpr float gap = 12;  // two names in one line stay two
        const Size size{name->ContentSize().width + gap, name->ContentSize().height};
        const Vec2 middle = figure->Position() + Vec2{name->Position().x, height} * figure->ScaleY();
        return {middle - Vec2{size.width, size.height} * 0.5f, size};
    }
};

UILabel* Words(const Node* words, int id) {
    const Node* over = words ? words->Child(id) : nullptr;
    UILabel* bubble = over ? UILabel::Over(*over) : nullptr;
    // A hidden bubble counts as silence: its owner gets null here, and the opacity of 0 lets it
    // fade in from nothing once it is shown.
    if (!bubble || bubble->Visible()) return bubble;
    bubble->SetOpacity(0);  // until it is his turn, and there is room
    return nullptr;
}

void Fade(Node& node, bool in, float dt) {
    constexpr float seconds = 0.25f;
    // A full change takes a quarter of a second: a step of 0.05 s moves the opacity by 51. It is
    // clamped before the cast, as a value outside 0 to 255 does not fit the byte.
    const float opacity = static_cast<float>(node.Opacity()) + (in ? 255 : -255) * dt / seconds;
    node.SetOpacity(static_cast<std::uint8_t>(std::clamp(opacity, 0.f, 255.f)));
}

Rect PlaceOf(const Node& node) {
    return node.ToWorld() * Rect{{}, node.ContentSize()};
}

void AddPlates(const Node& node, std::vector<Rect>& plates) {
    if (!node.Visible()) return;
    const auto* button = dynamic_cast<const Button*>(&node);
    if (button && !button->Title().empty()) plates.push_back(PlaceOf(*button->TitleLabel()));
    // The search ends at a button or panel, whose area stands for all inside it. A button's title
    // has been added on its own, since its area can differ from the button's.
    if (button || dynamic_cast<const NineSlice*>(&node)) return plates.push_back(PlaceOf(node));
    for (const Node* child : node.Children()) AddPlates(*child, plates);
}
}  // namespace

void SortOutNames(const Node& stage, const Node* words, float dt) {
    std::vector<Person> people;
    for (Node* child : stage.Children()) {
        if (!dynamic_cast<MyArmature*>(child)) continue;
        UILabel* says = Words(words, child->Tag());
        const bool followed = child->Tag() == EntityManager::Instance()->tracingHeroId;
        // 0 is the followed one, 1 has a bubble that can already be seen, 2 has one that is still
        // clear, 3 says nothing.
        const int rank = followed ? 0 : !says ? 3 : says->Opacity() > 0 ? 1 : 2;  // who speaks already, may finish
        people.push_back({child, child->Child(MyArmature::Name), says, rank});
    }
    // Within a rank the lower y comes first, which is the figure that stands further in front.
    std::ranges::sort(people, {},
                      [](const Person& person) { return std::pair(person.rank, person.figure->Position().y); });
    std::vector<Rect> shown;
    const auto free = [&](const Rect& place) {
        return std::ranges::none_of(shown, [&](const Rect& other) { return other.Intersects(place); });
    };
    for (const Person& person : people) {
        if (!person.says) continue;
        const Rect bubble = person.says->Area();
        // The figures' positions belong to the stage, while the bubble's area is in world
        // coordinates, so its origin is converted before they are compared.
        const Rect place{stage.WorldToNode(bubble.origin), bubble.size};
        const auto face = [&](const Person& other) {
            return other.figure != person.figure && other.Part(kChin, kBrow).Intersects(place);
        };
        // Nobody begins in front of somebody's face, but the one whom the player goes along with.
        const bool mayBegin = person.rank < 2 || std::ranges::none_of(people, face);
        const bool room = mayBegin && free(place);
        if (room) shown.push_back(place);
        Fade(*person.says, room, dt);
    }
    for (const Person& person : people) {
        if (!person.name || !person.name->Visible()) continue;
        const auto fits = [&](float height) {
            const Rect place = person.NameAt(height);
            const auto covers = [&](const Person& other) {
                if (other.figure == person.figure) return false;
                const bool nearer = other.figure->Position().y < person.figure->Position().y;
                // Somebody in front would be covered from feet to crown, so the whole figure
                // counts. Of somebody behind only the face has to stay free.
                return (nearer ? other.Part(0, kCrown) : other.Part(kChin, kBrow)).Intersects(place);
            };
            return place.MinY() > 0 && free(place) && std::ranges::none_of(people, covers);
        };
        const bool followed = person.rank == 0;  // he can be found in any crowd
        const bool open = !words || words->Visible(), above = open && (followed || fits(MyArmature::NameHeight));
        // A name changes its place only while it is fully clear. If it loses its room above the
        // head, it first fades out there, then moves below the feet and fades in if it fits. It
        // returns the same way.
        if (person.name->Opacity() == 0)  // where it is now, nobody sees
            person.name->SetPosition(person.name->Position().x, above ? MyArmature::NameHeight : kBelowTheFeet);
        const float height = person.name->Position().y;
        // The exact comparison works because the position was set from this same constant. A name
        // below the feet begins to fade as soon as there is room above again.
        const bool room = height == MyArmature::NameHeight ? above : open && !above && fits(height);
        if (room) shown.push_back(person.NameAt(height));
        Fade(*person.name, room, dt);
    }
}

void FadeSignsUnder(const Node& menus, const Node& signs, float dt) {
    std::vector<Rect> plates;
    AddPlates(menus, plates);
    const auto covered = [&](const Rect& sign) {
        return std::ranges::any_of(plates, [&](const Rect& plate) { return plate.Intersects(sign); });
    };
    for (Node* group : signs.Children()) {
        std::vector<Rect> shown;
        AddPlates(*group, shown);
        // The group's opacity has to reach its children, as it fades as a whole when any of its
        // plates touches a menu.
        group->SetCascades(true);
        Fade(*group, std::ranges::none_of(shown, covered), dt);
    }
}
