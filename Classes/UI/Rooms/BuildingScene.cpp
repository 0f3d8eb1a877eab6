/*
 * Runs a room from its row in the table: fills the stage with the heroes who are inside, marks
 * buttons with locks and badges, and opens panels. The buttons, Press and OpenWhatWaits all end in
 * OnPanel, which keeps one panel under mUiRoot and puts a dialog above everything. mRow and mPanel
 * are set together, and OpenPanel gives mRow only while mPanel is on screen.
 */
#include "BuildingScene.h"

#include <algorithm>

#include "DataHelper.h"
#include "EntityManager.h"
#include "Format.h"
#include "Layout.h"
#include "News.h"
#include "Pet.h"
#include "Sprite.h"
#include "TownCover.h"
#include "TownState.h"
#include "UICoinAndDiamond.h"
#include "UITextTip.h"
#include "UIWarningTip.h"
#include "UIWorkerList.h"

namespace {
constexpr int kDialog = 20;

bool IsLocked(const RoomPanel& panel) {
    return panel.needsFarm && OpenTown().BuildingLevel(Building::Farm) < 1;
}
}  // namespace

BuildingScene::BuildingScene(int building) : room(RoomOf(building)) {}

void BuildingScene::OnLoaded() {
    const auto inside = [&room = room](const Hero& hero) {
        // Both ends of the range count, and a hero with churchTime left isn't shown even if his
        // location fits.
        return hero.location >= room.from && hero.location <= room.to && hero.churchTime <= 0;
    };
    mContainer->SetUp(HeroStage::Kind::Room, inside, room.shrinks);
    constexpr float buttons = 128;
    mContainer->KeepBeside(buttons);
    mContainer->SpeakIn(mWords);
    // What lies below an open panel gets no touch, neither through its board nor beside it.
    mUiRoot->Listen({.began = [this](const TouchPtr&) {
        const RoomPanel* open = OpenPanel();
        if (open && open->manner == RoomPanel::Folds) ClosePanel();
        // The panel was looked up before ClosePanel, so the touch that folds a list is swallowed
        // as well.
        return open != nullptr;
    }});
}

void BuildingScene::OnEntered() {
    sCurrent = this;
    Helper::EnterBuild(room.building, [this] {
        if (!OpenPanel()) Remove();
    });
    Events::Instance().Send(News::TownCovered, 1);
    if (room.keeper > 0)
        MyArmature::create(nullptr, mContainer, 0, HeroStage::Keeper, {room.keeper, 200},
                           Format("npc%.2d", room.building), 2.6f, "stand", true);
    if (!room.pet.empty()) mContainer->Add(MakePet(room.pet));
    for (const RoomPanel& panel : room.panels)
        if (IsLocked(panel)) {
            Node* lock = ButtonOf(panel).Add(Sprite::Create("lock.png"));
            lock->SetPosition(98, 56);
            lock->SetScale(0.55f);
        }
    mBar->UpdatePostionText(room.building);
    UpdateInfo();
    ShowSigns();
    Schedule("UpdateUIState", 1, [this](float) {
        ShowSigns();
        mBar->UpdatePostionText(room.building);  // a hall has one more hero as soon as he joins its class
    });
}

void BuildingScene::OnLeaving() {
    // Another room may have entered already and put itself here; that must stay.
    if (sCurrent == this) sCurrent = nullptr;
    Helper::ExitBuild(room.building);
    Events::Instance().Send(News::TownCovered, 0);
    SaveTown();
}

void BuildingScene::UpdateInfo() {
    const bool follows = EntityManager::Instance()->tracingHeroId != -1;
    mButtons->Parent()->SetVisible(!follows);
    mBar->ShowBack(!follows);  // the banner has the way out
    if (UIWorkerList::Self()) UIWorkerList::Self()->SetVisible(!follows);
    if (follows) ClosePanel();
}

void BuildingScene::ShowSigns() {
    const Helper::Signs signs = Helper::CheckState(room.building);
    for (int i = 0; i < room.badges; ++i)
        UIWarningTip::Show(*mButtons->Child(i), {14, 68}, signs[i], "UIWarningTip2.ccbi");
}

void BuildingScene::OpenWhatWaits() {
    const Helper::Signs signs = Helper::CheckState(room.building);
    // Of equal signs the first wins: with the two strongest at 0 and 1, panel 0 opens. If the
    // strongest lies beyond the badges, nothing opens.
    const auto strongest = std::ranges::max_element(signs) - signs.begin();
    if (strongest < room.badges && signs[strongest] != Helper::Sign::None && !OpenPanel())
        OnPanel(room.panels[strongest]);
}

void BuildingScene::Press(std::string_view handler) {
    const auto panel = std::ranges::find(room.panels, handler, &RoomPanel::handler);
    if (panel != room.panels.end()) OnPanel(*panel);
}

Button& BuildingScene::ButtonOf(const RoomPanel& panel) const {
    // The place is worked out from the address, so the panel must be an element of room.panels
    // itself; a copy would give a meaningless index.
    return *mButtons->Child<Button>(static_cast<int>(&panel - room.panels.data()));
}

void BuildingScene::ClosePanel() {
    mUiRoot->RemoveAllChildren();
}

void BuildingScene::OnPanel(const RoomPanel& panel) {
    if (IsLocked(panel)) return UITextTip::Say(Helper::NotBuilt(Building::Farm));
    const bool dialog = panel.manner == RoomPanel::Dialog, open = OpenPanel() == &panel;
    // Dialogs are never entered in mRow, so mDialog has to tell whether one is still open.
    if ((dialog && mDialog && mDialog->OnScreen()) || (open && panel.manner == RoomPanel::Stays)) return;
    if (open) return ClosePanel();

    // Read before the old panel is closed, so that a layout that can't be read leaves the old one
    // open.
    auto made = ReadLayout(panel.layout);
    if (!made) return;
    // Turns -1 into the room's number and passes others as they are, such as 123.
    const auto meant = [this](int number) { return number == RoomPanel::Building ? room.building : number; };
    made->SetData(meant(panel.told));
    if (dialog) {
        mDialog = Add(std::move(made), kDialog, meant(panel.tag));
        return;
    }
    // Must come before the lines below: the old panel's leave call shows mNotes and mWords again
    // and would undo the hiding.
    ClosePanel();
    ButtonOf(panel).SetHighlighted(true);
    // In a wide window half of these would look out behind the panel.
    for (Node* beside : {mNotes, mWords}) beside->SetVisible(false);
    // The panel may go together with the whole room, so these nodes are held by NodeRef and
    // checked before use.
    made->SetLeaveCall([lit = NodeRef(&ButtonOf(panel)), notes = NodeRef(mNotes), words = NodeRef(mWords)] {
        if (lit) lit->SetHighlighted(false);
        for (const auto& beside : {notes, words})
            if (beside) beside->SetVisible(true);
    });
    mRow = &panel;
    mPanel = mUiRoot->Add(std::move(made), 0, meant(panel.tag));
}
