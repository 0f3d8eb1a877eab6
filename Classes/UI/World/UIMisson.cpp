/*
 * Draws the world map and keeps three things on it in step with the game: the lands that are
 * known, the missions on the board, and the teams under way. Entering builds them all; after that,
 * team markers follow FightsChanged and mission markers watch their own state. Markers are
 * children tagged with a mission or leader id, which lets LoadTask and ShowMapTeamDot keep those
 * that still hold and remove the rest. A paid refresh draws a new board and rebuilds the mission
 * markers.
 */
#include "UIMisson.h"

#include <algorithm>
#include <set>

#include "Battle.h"
#include "BattleManager.h"
#include "DataManager.h"
#include "Dispatch.h"
#include "EntityManager.h"
#include "Fill.h"
#include "Format.h"
#include "Layers.h"
#include "Messages.h"
#include "MissonBoard.h"
#include "News.h"
#include "OpenScreen.h"
#include "Random.h"
#include "TownCover.h"
#include "TownLog.h"
#include "UIConfirmDlg.h"
#include "UITextTip.h"
#include "UITown.h"
#include "missonConfig.h"

namespace {
constexpr int kAway = 10;  // states below it name the team that is on a mission
constexpr Size kWorld{2694, 1024};

// The land of a layer's area, which may be one that a mission leads to.
int LandOf(int area) {
    // Callers use the result minus 1 as an index into arrays of seven, so anything outside 1 to 7
    // is pulled to the nearest end.
    return std::clamp(MapLayer::Land(area), 1, 7);
}

// Teams on missions show by their mission.
bool IsOnMap(const Hero& leader) {
    // Only the leader stands for a team: his teamId is his own id, and the battle is looked up
    // under that id too.
    return leader.teamId == leader.id && BattleManager::Instance()->GetBattleFromID(leader.id) &&
           (leader.expedition == 0 || DataManager::IsFuBenMap(leader.expedition));
}

bool IsPlaced(const Hero& leader) {
    // A position with neither coordinate above 1 counts as not chosen yet.
    return leader.teamPos.x > 1 || leader.teamPos.y > 1;
}

void KeepOnly(Node& root, const std::set<int>& tags) {
    for (Node* child : root.Children())
        if (!tags.contains(child->Tag())) child->Remove();
}
}  // namespace

void UIMisson::Bind(Binder<UIMisson>& layout) {
    layout.Member("mBg", &UIMisson::mBg);
    layout.Member("mLand", &UIMisson::mLand);
    layout.Members("mFuben", &UIMisson::mDungeons);
    layout.Members("mLock", &UIMisson::mLock);
    layout.Members("mName", &UIMisson::mName);
    layout.Members("mField", &UIMisson::mField);
    layout.Members("mCloud", &UIMisson::mCloud);
    layout.Member("mQuestRoot", &UIMisson::mQuestRoot);
    layout.Member("mTeamDotRoot", &UIMisson::mTeamDotRoot);
    layout.Member("mTeamSign", &UIMisson::mTeamSign);
    layout.Member("mTaskSprite", &UIMisson::mTaskSprite);
    layout.Member("mTop", &UIMisson::mTop);
    layout.Member("mFlushTime", &UIMisson::mFlushTime);
    layout.Member("mNeedDiamond", &UIMisson::mNeedDiamond);
    // OnFuBen0 opens area 1; each handler keeps its own copy of i.
    for (int i = 0; i < 7; ++i)
        layout.Press("OnFuBen" + std::to_string(i), [i](UIMisson& map, Node*, int) { map.OpenFuBen(i + 1); });
    layout.Press("OnFlushClick", &UIMisson::OnFlushClick);
    layout.Press("OnToLeftClick", [](UIMisson& map, Node*, int) { map.FoldPanel(true); });
    layout.Press("OnToRightClick", [](UIMisson& map, Node*, int) { map.FoldPanel(false); });
    layout.Press("OnShowTeamDot", [](UIMisson& map, Node*, int) {
        map.mTeamDotRoot->SetVisible(!map.mTeamDotRoot->Visible());
        UpdateFrame(map.mTeamSign, map.mTeamDotRoot->Visible() ? "tracing.png" : "tracing2.png");
    });
}

bool UIMisson::Open() {
    return OpenScreen("UIMisson2.ccbi", NoTag, UITown::Self() ? UITown::Self()->Parent() : nullptr) != nullptr;
}

void UIMisson::OnEntered() {
    UITown::PlayMusic();
    Helper::CoverTown(true);
    // The bounds are centred on the origin: x from -1347 to 1347, y from -512 to 512.
    mBg->SetPanBoundsRect({{-kWorld.width / 2, -kWorld.height / 2}, kWorld});
    mBg->SetMinScale(1);
    mBg->SetMaxScale(1);
    mLand->Listen({.began = [](const TouchPtr&) { return true; }});  // nothing below the map gets a touch
    if (sFolded) Play("folded");
    for (int i = 0; i < 7; ++i) UpdateLable(mName[i], Helper::ForceName(Format("p%d", i + 1)));
    LoadTask();
    // Needs LoadTask first, as it looks for the first mission marker.
    ShowFirstTask();
    UpdateFubenState();
    ShowMapTeamDot();
    UpdateMissonTime();
    Hear(News::FightsChanged, [this](const Event&) { ShowMapTeamDot(); });
    Schedule("map", 1, [this](float) { UpdateMissonTime(); });
    // The map hides while IsInside holds and shows again afterwards. The cover is set anew on each
    // run with the map visible, whatever another view has done to it meanwhile.
    Schedule("view", 0, [this](float) {
        SetVisible(!Helper::IsInside());
        if (Visible()) Helper::CoverTown(true);
    });
}

void UIMisson::OnLeaving() {
    UITown::PlayMusic();
    Helper::CoverTown(false);
    DataManager::Instance()->Save(true);
}

void UIMisson::ShowArea(int area) {
    const Vec2 land = mDungeons[LandOf(area) - 1]->Position();
    // The map moves against the land's offset from its centre: a land at the centre (1347, 512)
    // gives (640, 340), and one at (1000, 600) gives (987, 252).
    mBg->SetPosition(Vec2{640, 340} + Vec2{kWorld.width / 2, kWorld.height / 2} - land);
}

void UIMisson::ShowFirstTask() {
    const auto missions = mQuestRoot->Children();
    // With no mission marker, the last land opened is shown.
    ShowArea(missions.empty() ? DataManager::Instance()->MapOpendCount() : Helper::TargetArea(missions.front()->Tag()));
}

void UIMisson::OpenFuBen(int area) {
    if (OpenScreen("UIMainMissonInfo.ccbi", area)) FoldPanel(true);
}

void UIMisson::FoldPanel(bool folded) {
    // The exchange stores the new state and returns the old one, so folding a folded panel plays
    // nothing.
    if (std::exchange(sFolded, folded) != folded) Play(folded ? "fold" : "unfold");
}

void UIMisson::HideUi() {
    mTaskSprite->SetVisible(false);
    mTop->SetVisible(false);
}

void UIMisson::LoadTask() {
    UIConfirmDlg::Withdraw(*this);
    const DataManager& town = *DataManager::Instance();
    std::set<int> shown;
    // The list is flat, each id followed by its state. The bound i + 1 leaves out a last id that
    // has no state.
    for (size_t i = 0; i + 1 < town.missonIds.size(); i += 2) {
        const int id = town.missonIds[i];
        // An empty place, a dungeon, or one that is won and leaves with the next draw
        if (!missonConfigMgr::Instance().Find(id) || town.missonIds[i + 1] == DataManager::missonWon) continue;
        shown.insert(id);
        // A marker already there stays. Its id went into shown first, or KeepOnly would remove it.
        if (mQuestRoot->Child(id)) continue;
        auto* entry = mQuestRoot->Add(UIQuestItem::createNode("UIQuestItem.ccbi"), 0, id);
        entry->SetPosition(mDungeons[LandOf(Helper::TargetArea(id)) - 1]->Position() + Vec2{0, 34});
    }
    KeepOnly(*mQuestRoot, shown);
}

void UIMisson::UpdateFubenState() {
    const int known = DataManager::Instance()->MapOpendCount();
    for (int i = 0; i < static_cast<int>(mDungeons.size()); ++i) {
        // With three lands known, places 0 to 3 are visible, 3 has the lock, and 4 to 6 lie under
        // cloud. With seven known there is neither lock nor cloud.
        mDungeons[i]->SetVisible(i <= known);
        mLock[i]->SetVisible(i == known);
        mCloud[i]->SetVisible(i > known);
    }
}

void UIMisson::ShowMapTeamDot() {
    std::set<int> shown;
    for (Hero* hero : EntityManager::Instance()->Heroes()) {
        if (!IsOnMap(*hero)) continue;
        // The position is stored with the hero, so a placed team keeps its spot and the marker
        // does not jump at the next update.
        if (!IsPlaced(*hero))
            PlaceTeam(*hero, LandOf(MapLayer::Area(BattleManager::Instance()->GetBattleFromID(hero->id)->layer)));
        shown.insert(hero->id);
        Node* dot = mTeamDotRoot->Child(hero->id);
        if (!dot) dot = mTeamDotRoot->Add(UIMapTeamDot::createNode("UIMapTeamDot.ccbi"), 0, hero->id);
        dot->SetPosition(hero->teamPos);
    }
    KeepOnly(*mTeamDotRoot, shown);
}

// Somewhere in the land's field, and of a few such places the one where it stands freest.
void UIMisson::PlaceTeam(Hero& leader, int area) const {
    constexpr int tries = 8;
    const Rect field = mField[area - 1]->BoundingBox();
    std::vector<Vec2> taken;
    for (const Hero* other : EntityManager::Instance()->Heroes())
        if (IsOnMap(*other) && IsPlaced(*other)) taken.push_back(other->teamPos);
    // Lower than any distance, so the first try is always taken. Room of 40, 90 and 60 then keeps
    // the second place. With no other team each try has 1000, and the first stays.
    float freest = -1;
    for (int i = 0; i < tries; ++i) {
        const Vec2 at{Whim::Real(field.MinX(), field.MaxX()), Whim::Real(field.MinY(), field.MaxY())};
        float room = 1000;
        for (const Vec2 other : taken) room = std::min(room, at.Distance(other));
        if (room <= freest) continue;
        freest = room;
        leader.teamPos = at;
    }
}

void UIMisson::UpdateMissonTime() {
    UpdateTime(mFlushTime, DataManager::Instance()->missonRefreshTime);
    UpdateNeedDiamond(mNeedDiamond, MissionRefreshPrice());
}

// Serves both the press and its confirmation. With a sender it asks and passes itself on as the
// handler; without one it pays and draws. The checks stand above that split, so they are made
// again after the question, when the board or the diamonds may have changed.
void UIMisson::OnFlushClick(Node* sender, int) {
    constexpr int anew = 2146, noOthers = 3240;
    DataManager& town = *DataManager::Instance();
    const int price = MissionRefreshPrice();
    if (!CanRefreshMission()) return UITextTip::Say(noOthers);
    if (!town.CanPayDiamonds(price)) return;
    if (sender) return UIConfirmDlg::Ask(Helper::TextFromCode(anew), this, &UIMisson::OnFlushClick, price);
    town.PayDiamonds(price);
    RefreshMisson(town.missonIds);
    // Cleared whole, so that LoadTask adds the markers afresh in the order of the new board, and
    // ShowFirstTask goes by its first one.
    mQuestRoot->RemoveAllChildren();
    LoadTask();
    ShowFirstTask();
}

void UIQuestItem::Bind(Binder<UIQuestItem>& layout) {
    layout.Member("mBtn", &UIQuestItem::mBtn);
    layout.Member("mUnderWay", &UIQuestItem::mUnderWay);
    layout.Press("OnClick", &UIQuestItem::OnClick);
}

void UIQuestItem::OnEntered() {
    UpdateFrame(mBtn, Format("misson_star%.2d.png", missonConfigMgr::Instance()[Tag()].star));
    const auto look = [this] {
        // States 0 to 9 are the number of the team under way. In any other state but missonOpen,
        // the marker removes itself.
        const int state = DataManager::Instance()->GetMissonState(Tag());
        const bool underWay = state >= 0 && state < kAway;
        if (!underWay && state != DataManager::missonOpen) return Remove();
        mUnderWay->SetVisible(underWay);
    };
    look();
    // The timer gets its own copy of look, since the local one ends with this method.
    Schedule("state", 1, [look](float) { look(); });
}

void UIQuestItem::OnClick(Node*, int) {
    const int state = DataManager::Instance()->GetMissonState(Tag());
    // The state is the team's number here, which finds the hero to follow.
    if (state >= 0 && state < kAway)
        EntityManager::Instance()->Follow(DataManager::Instance()->GetFirstHero(state));
    else
        OpenScreen("UIMissonAward.ccbi", Tag());
}

void UIMapTeamDot::Bind(Binder<UIMapTeamDot>& layout) {
    layout.Member("mBtn", &UIMapTeamDot::mBtn);
    layout.Member("mIcon", &UIMapTeamDot::mIcon);
    layout.Press("OnClick", [](UIMapTeamDot& dot, Node*, int) { EntityManager::Instance()->Follow(dot.Tag()); });
}

void UIMapTeamDot::OnEntered() {
    const Hero* leader = EntityManager::Instance()->GetEntityFromID(Tag());
    if (!leader) return;
    UpdateFrame(mBtn, leader->stationMark > 0 ? "pos2.png" : "pos.png");
    UpdateFrame(mIcon, leader->GetTxSFileName());
}
