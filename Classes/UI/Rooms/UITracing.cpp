/*
 * Keeps the view under the banner in step with the followed hero. Follow looks him up, shows his
 * room or the street, or removes both when he is outside or nobody is followed, and then adds,
 * updates or removes the banner. Once it is up, the banner calls Follow every second, so a change
 * of place shows within about that time.
 */
#include "UITracing.h"

#include <algorithm>
#include <utility>

#include "BattlePopUps.h"
#include "BuildingScene.h"
#include "Director.h"
#include "EntityManager.h"
#include "Explorations.h"
#include "Fill.h"
#include "Format.h"
#include "MainTown.h"
#include "Places.h"
#include "PopUp.h"
#include "UIBattle.h"
#include "UIRoad.h"
#include "UITouchEffectLayer.h"

namespace {
constexpr int kBanner = 999, kView = 1;  // z-orders and tags
// Takes the place of a building number, so that Show can handle the street like a building.
constexpr int kStreet = -1;

const Hero* Followed() {
    const EntityManager& heroes = *EntityManager::Instance();
    return heroes.GetEntityFromID(heroes.tracingHeroId);
}

// The street or a building.
void Show(int place, const std::string& name) {
    BuildingScene* room = BuildingScene::Current();
    // A room already on view is only updated, and the street is left alone since it moves by
    // itself. Otherwise both are removed first, so that two views never overlap.
    if (room && room->room.building == place) return room->UpdateInfo();
    if (!room && UIRoad::Self() && place == kStreet) return;
    if (room) room->Remove();
    if (UIRoad::Self()) UIRoad::Self()->Remove();
    // Building 7 loads "UISceneBuild07.ccbi".
    const std::string layout = place == kStreet ? "Road.ccbi" : Format("UISceneBuild%.2d.ccbi", place);
    MainTown::Self()->Parent()->Add(ReadLayout(layout), kView, kView);
    if (place == kStreet || RoomOf(place).cover)
        Director::Instance().RunningScene()->Add(UIBattleLoading::createNode(name.c_str(), "UIBattleLoading.ccbi"));
}

// Nothing but the trail of the finger lies over it.
bool IsOnTop(const Node& dialog) {
    // Later children lie above earlier ones. The dialog must already have a parent, or there is no
    // list to search.
    const std::vector<Node*> open = dialog.Parent()->Children();
    return std::all_of(std::ranges::find(open, &dialog) + 1, open.end(), [](const Node* above) {
        return !above->Visible() || dynamic_cast<const UITouchEffectLayer*>(above);
    });
}
}  // namespace

// Rooms and streets only show. A fight can be asked about its food.
UITracing::UITracing() {
    Listen({.began = [](const TouchPtr&) { return !UIBattle::Self(); }});
}

void UITracing::Bind(Binder<UITracing>& layout) {
    layout.Member("mText", &UITracing::mText);
    layout.Press("OnEndTracing", &UITracing::OnEndTracing);
}

void UITracing::Follow() {
    if (!MainTown::Self()) return;
    const Hero* hero = Followed();
    if (!hero || ::IsOutside(hero->location)) {
        if (BuildingScene::Current()) BuildingScene::Current()->Remove();
        if (UIRoad::Self()) UIRoad::Self()->Remove();
    } else {
        Show(PlaceAt(hero->location).building, GetNameOfLocation(hero->location));
    }
    UIOfflineStep4::Follow();
    if (!hero && Self()) return Self()->Remove();
    // The banner has to be added before its text is set, because the next line reaches it through
    // Self().
    if (hero && !Self()) MainTown::Self()->Parent()->Add(createNode("UITracing.ccbi"), kBanner, kBanner);
    if (hero) Self()->UpdateText();
}

void UITracing::OnEntered() {
    constexpr float atTheBottom = -556;  // where it hides nobody's health
    Schedule("place", 1, [](float) { Follow(); });
    Schedule("side", 0, [this](float) { SetPosition(0, UIBattle::Self() ? atTheBottom : 0); });
}

void UITracing::UpdateText() {
    if (const Hero* hero = Followed()) UpdateLable(mText, hero->GetName(false) + "  " + hero->PositionText());
}

void UITracing::OnEndTracing(Node*, int) {
    EntityManager::Instance()->Follow(-1);
}

void Helper::AutoClose(Node& dialog) {
    KeepUntilSeen(dialog);
    // The time is chosen once, at the call: 3 seconds with the banner up, otherwise 9.
    dialog.Schedule("close", 0, [&dialog, covered = false, left = UITracing::Self() ? 3.f : 9.f](float dt) mutable {
        // Swaps in the new state and keeps the one of the frame before, so the moment of being
        // uncovered can be told. A dialog covered with 4 seconds left still has those 4
        // afterwards.
        const bool wasCovered = std::exchange(covered, !IsOnTop(dialog));
        if (covered) return;
        if (wasCovered) KeepUntilSeen(dialog);
        left -= dt;
        if (left <= 0) dialog.Remove();
    });
}
