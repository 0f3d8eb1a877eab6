// A building from inside: whoever is there walks about, and the buttons of the room open its panels, one at a time. The
// town lies hidden below, and is saved when the player leaves.
//
// BuildingRoom.h says what each room has. Its class adds only what no other room does:
//
//   class UISceneBuild19 : public Room<UISceneBuild19, Building::Laboratory> {};
#pragma once
#include "BuildingRoom.h"
#include "Button.h"
#include "HeroStage.h"
#include "Screen.h"

class UICoinAndDiamond;

class BuildingScene : public Layer {
public:
    explicit BuildingScene(int building);

    static BuildingScene* Current() { return sCurrent; }  // the open room, or null

    // As if the player pressed the button with that handler.
    void Press(std::string_view handler);
    void OnPanel(const RoomPanel& panel);
    void ClosePanel();
    void OpenWhatWaits();  // the panel that the badge on the house calls for
    const RoomPanel* OpenPanel() const { return mPanel && mPanel->OnScreen() ? mRow : nullptr; }
    void UpdateInfo();  // while the player only follows a hero, there is nothing to press

    const BuildingRoom& room;
    HeroStage* mContainer = nullptr;
    Node* mUiRoot = nullptr;   // holds the open panel
    Node* mButtons = nullptr;  // tagged as the room's panels stand in their list

protected:
    void OnLoaded() override;
    void OnEntered() override;
    void OnLeaving() override;

    Node* mWords = nullptr;  // what heroes say, over the cards of the room
    Node* mNotes = nullptr;  // and helpers, at the right edge: an open panel would cover half of them
    UICoinAndDiamond* mBar = nullptr;

private:
    template <class T, int building>
    friend class Room;
    Button& ButtonOf(const RoomPanel& panel) const;
    void ShowSigns();

    const RoomPanel* mRow = nullptr;
    NodeRef<Node> mPanel, mDialog;

    static inline BuildingScene* sCurrent = nullptr;
};

template <class T, int building>
class Room : public Screen<T, BuildingScene> {
public:
    Room() : Screen<T, BuildingScene>(building) { this->TakeAllTouches(); }
    static void Bind(Binder<T>& layout) {
        layout.Member("mContainer", &BuildingScene::mContainer);
        layout.Member("mWords", &BuildingScene::mWords);
        layout.Member("mUiRoot", &BuildingScene::mUiRoot);
        layout.Member("mButtons", &BuildingScene::mButtons);
        layout.Member("mNotes", &BuildingScene::mNotes);
        layout.Member("mBar", &BuildingScene::mBar);
        for (const RoomPanel& panel : RoomOf(building).panels)
            layout.Press(std::string(panel.handler), [&panel](T& room, Node*, int) { room.OnPanel(panel); });
    }
};
