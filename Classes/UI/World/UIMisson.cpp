#include "UIMisson.h"

#include <algorithm>
#include <set>

#include "Audio.h"
#include "BattleManager.h"
#include "DataManager.h"
#include "Dispatch.h"
#include "EntityManager.h"
#include "Fill.h"
#include "Format.h"
#include "Layers.h"
#include "Messages.h"
#include "MissonBoard.h"
#include "OpenScreen.h"
#include "Random.h"
#include "Rewards.h"
#include "TownLog.h"
#include "UIConfirmDlg.h"
#include "UITextTip.h"
#include "missonConfig.h"

namespace {
constexpr int kAway = 10;  // states below it name the team that is on a mission
}

void UIMisson::Bind(Binder<UIMisson>& layout) {
    layout.Members("mFuben", &UIMisson::mFuben);
    layout.Members("mLock", &UIMisson::mLock);
    layout.Member("mQuestRoot", &UIMisson::mQuestRoot);
    layout.Member("mTeamDotRoot", &UIMisson::mTeamDotRoot);
    layout.Member("mFlushTime", &UIMisson::mFlushTime);
    layout.Member("mNeedDiamond", &UIMisson::mNeedDiamond);
    for (int i = 0; i < 7; ++i)
        layout.Press("OnFuBen" + std::to_string(i),
                     [i](UIMisson&, Node*, int) { OpenScreen("UIMissonAward.ccbi", i + 1); });
    layout.Press("OnFlushClick", &UIMisson::OnFlushClick);
    layout.Press("OnShowTeamDot",
                 [](UIMisson& map, Node*, int) { map.mTeamDotRoot->SetVisible(!map.mTeamDotRoot->Visible()); });
}

void UIMisson::OnEntered() {
    Audio::Instance().PlayMusic("bgm_map1.mp3");
    LoadTask();
    UpdateFubenState();
    ShowMapTeamDot();
    UpdateMissonTime();
    Hear("MissionDotUpdateMsg", [this](const Event&) { ShowMapTeamDot(); });
    Schedule("map", 1, [this](float) {
        UpdateMissonTime();
        ShowMapTeamDot();
    });
}

void UIMisson::OnLeaving() {
    Audio::Instance().PlayMusic(Format("bgm_town%d.mp3", Whim::Int(1, 4)));
    DataManager::Instance()->Save(true);
}

Vec2 UIMisson::PlaceOf(int area) const {
    if (area >= 100) area /= 100;
    return mFuben[std::clamp(area, 1, 7) - 1]->Position();
}

void UIMisson::LoadTask() {
    const DataManager& town = *DataManager::Instance();
    mQuestRoot->RemoveAllChildren();
    for (size_t i = 0; i + 1 < town.missonIds.size(); i += 2) {
        const int id = town.missonIds[i];
        if (!missonConfigMgr::Instance().Find(id)) continue;  // an empty place, or a dungeon
        auto entry = UIQuestItem::createNode("UIQuestItem.ccbi");
        entry->SetPosition(PlaceOf(Helper::TargetArea(id)) + Vec2{0, 34});
        mQuestRoot->Add(std::move(entry), 0, id);
    }
}

void UIMisson::UpdateFubenState() {
    const int known = DataManager::Instance()->MapOpendCount();
    for (int i = 0; i < static_cast<int>(mFuben.size()); ++i) {
        mFuben[i]->SetVisible(i <= known);
        mLock[i]->SetVisible(i == known);
    }
}

void UIMisson::ShowMapTeamDot() {
    constexpr float apart = 54;
    std::array<int, 8> there{};
    std::set<int> shown;
    for (const Hero* hero : EntityManager::Instance()->Heroes()) {
        if (hero->teamId != hero->id || !BattleManager::Instance()->GetBattleFromID(hero->id)) continue;
        const int group = MapLayer::Area(hero->mapLayer), area = std::clamp(group >= 100 ? group / 100 : group, 1, 7);
        const int beside = there[area]++;
        const Vec2 at = PlaceOf(area) + Vec2{-apart + apart * static_cast<float>(beside % 3),
                                             -84 - 64.f * static_cast<float>(beside / 3)};
        shown.insert(hero->id);
        Node* dot = mTeamDotRoot->Child(hero->id);
        if (!dot) dot = mTeamDotRoot->Add(UIMapTeamDot::createNode("UIMapTeamDot.ccbi"), 0, hero->id);
        dot->SetPosition(at);
    }
    std::vector<int> gone;
    for (const Node* dot : mTeamDotRoot->Children())
        if (!shown.contains(dot->Tag())) gone.push_back(dot->Tag());
    for (const int id : gone) mTeamDotRoot->RemoveChild(id);
}

void UIMisson::UpdateMissonTime() {
    UpdateTime(mFlushTime, DataManager::Instance()->missonRefreshTime);
    UpdateNeedDiamond(mNeedDiamond, MissonRefreshPrice());
}

void UIMisson::OnFlushClick(Node* sender, int) {
    constexpr int anew = 2146, noDiamonds = 2059;
    DataManager& town = *DataManager::Instance();
    const int price = MissonRefreshPrice();
    if (!town.IsEnoughDiamond(price)) return UITextTip::Say(noDiamonds);
    if (sender) return UIConfirmDlg::Ask(Helper::TextFromCode(anew), this, &UIMisson::OnFlushClick, price);
    town.AddDiamond(price, Flow::Spend);
    RefreshMisson(town.missonIds);
    LoadTask();
}

void UIQuestItem::Bind(Binder<UIQuestItem>& layout) {
    layout.Member("mBtn", &UIQuestItem::mBtn);
    layout.Member("mUnderWay", &UIQuestItem::mUnderWay);
    layout.Press("OnClick", &UIQuestItem::OnClick);
}

void UIQuestItem::OnEntered() {
    UpdateFrame(mBtn, Format("misson_star%.2d.png", missonConfigMgr::Instance()[Tag()].star));
    const auto look = [this] {
        const int state = DataManager::Instance()->GetMissonState(Tag());
        mUnderWay->SetVisible(state >= 0 && state < kAway);
    };
    look();
    Schedule("state", 1, [look](float) { look(); });
}

void UIQuestItem::OnClick(Node*, int) {
    const int state = DataManager::Instance()->GetMissonState(Tag());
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
    UpdateFrame(mBtn, leader->expedition > 0 ? "pos2.png" : "pos.png");
    UpdateFrame(mIcon, leader->GetTxSFileName());
}

void UIMissonAward::Bind(Binder<UIMissonAward>& layout) {
    layout.Member("mBox", &UIMissonAward::mBox);
    layout.Member("mMissonStar", &UIMissonAward::mMissonStar);
    layout.Member("mMissonName", &UIMissonAward::mMissonName);
    layout.Member("mMissonInto", &UIMissonAward::mMissonInto);
    layout.Member("mLevel", &UIMissonAward::mLevel);
    layout.Members("mIcon", &UIMissonAward::mIcon);
    layout.Members("mItemNum", &UIMissonAward::mItemNum);
    layout.Member("mAcceptMisson", &UIMissonAward::mAcceptMisson);
    layout.Press("OnClick", &UIMissonAward::OnClick);
    layout.Press("OnClose", [](UIMissonAward& panel, Node*, int) { panel.Remove(); });
    layout.Press("OnTip", [](UIMissonAward& panel, Node* sender, int) {
        if (sender->Tag() < std::ssize(panel.mRewards)) Helper::UpdateItemSp2(nullptr, panel.mRewards[sender->Tag()]);
    });
}

void UIMissonAward::OnEntered() {
    if (DataManager::IsFuBenMap(Tag()))
        ShowLand(Tag());
    else
        ShowMisson(Tag());
    UpdateLable(mLevel, Format("Lv.%d", std::max(Helper::TargetLevel(Tag()), 1)));
    for (size_t i = 0; i < mIcon.size(); ++i) {
        const bool filled = i < mRewards.size();
        mIcon[i]->Parent()->SetVisible(filled);
        if (filled) Helper::UpdateItemSp2(nullptr, mIcon[i], mItemNum[i], nullptr, mRewards[i]);
    }
    const int state = DataManager::Instance()->GetMissonState(Tag());
    mAcceptMisson->SetEnabled(state < 0 || state >= kAway);
}

void UIMissonAward::ShowLand(int area) {
    const auto floors = forceConfigMgr::Instance().Group(area);
    UpdateFrame(mMissonStar, Format("map_icon_%d.png", area));
    UpdateLable(mMissonName, Helper::ForceName(Format("p%d", area)));
    UpdateLable(mMissonInto, forceConfigMgr::Instance().At(area, MapLayer::Road).desc);
    std::set<int> finds;
    for (const forceConfig& floor : floors) finds.insert(floor.dropMaterials.begin(), floor.dropMaterials.end());
    for (const int material : finds) mRewards.push_back({RewardKind::Material, material, 1});
}

void UIMissonAward::ShowMisson(int misson) {
    const missonConfig& row = missonConfigMgr::Instance()[misson];
    const auto floors = forceConfigMgr::Instance().Group(row.map);
    UpdateFrame(mMissonStar, Format("map_icon_%d.png", row.map / 100));
    UpdateLable(mMissonName,
                (floors.empty() ? std::string() : std::string(floors.front().name) + " ") + std::string(row.verb));
    UpdateLable(mMissonInto, row.desc);
    mRewards = {{RewardKind::WorldExp, 0, row.worldExp},
                {RewardKind::HeroExp, 0, row.exp},
                {RewardKind::Reputation, 0, row.reputation}};
    mRewards.insert(mRewards.end(), row.awards.begin(), row.awards.end());
    std::erase_if(mRewards, [](const Reward& reward) { return reward.count < 1; });
}

void UIMissonAward::OnClick(Node*, int) {
    if (OpenScreen("UINewTeam.ccbi", Tag())) Remove();
}
