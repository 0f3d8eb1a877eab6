/*
 * Marks the button of the present building, and on a press swaps the room for the one the button's
 * tag names.
 */
#include "UIChangeShop.h"

#include "BuildingScene.h"
#include "Fill.h"
#include "MainTown.h"

void UIChangeShop::Bind(Binder<UIChangeShop>& layout) {
    layout.Members("mBtn", &UIChangeShop::mBtn);
    layout.Press("OnChangeShop", &UIChangeShop::OnChangeShop);
}

void UIChangeShop::OnEntered() {
    const int here = Ancestor<BuildingScene>()->room.building;
    for (Button* shop : mBtn) UpdateFrame(shop, shop->Tag() == here ? "btn_house2.png" : "btn_house.png");
}

void UIChangeShop::OnChangeShop(Node* sender, int) {
    auto* room = Ancestor<BuildingScene>();
    const int next = sender->Tag();
    if (next == room->room.building || !MainTown::Self()) return;
    // The open panel is asked for while the old room still stands; its handler is then pressed in
    // the new one.
    const RoomPanel* panel = room->OpenPanel();
    room->Remove();
    MainTown::Self()->Open(next);
    if (panel && BuildingScene::Current()) BuildingScene::Current()->Press(panel->handler);
}
