#include "UINewTeam.h"

#include <algorithm>

#include "ChoiceButtons.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "Dispatch.h"
#include "EntityManager.h"
#include "Fill.h"
#include "Format.h"
#include "Messages.h"
#include "MyArmature.h"
#include "OpenScreen.h"
#include "Roster.h"
#include "Teams.h"
#include "TownLog.h"
#include "UIHeroOption.h"
#include "UIMisson.h"
#include "UITextTip.h"

namespace {
Hero* Find(int id) {
    return EntityManager::Instance()->GetEntityFromID(id);
}
}  // namespace

void UINewTeam::Bind(Binder<UINewTeam>& layout) {
    layout.Members("mSpine", &UINewTeam::mSpines);
    layout.Members("mMonster", &UINewTeam::mMonsters);
    layout.Member("mTableViewRoot", &UINewTeam::mTableViewRoot);
    layout.Member("mTeams", &UINewTeam::mTeams);
    layout.Member("mGoButton", &UINewTeam::mGoButton);
    layout.Member("mTitle", &UINewTeam::mTitle);
    layout.Member("mTotalPower", &UINewTeam::mTotalPower);
    layout.Member("mTotalPower1", &UINewTeam::mTotalPower1);
    layout.Member("mNeedCoin", &UINewTeam::mNeedCoin);
    layout.Member("mTotalHeroCount", &UINewTeam::mTotalHeroCount);
    layout.Press("OnSelectTeam", [](UINewTeam& dialog, Node* sender, int) {
        dialog.mTeam = sender->Tag();
        dialog.Load();
    });
    layout.Press("OnOption", [](UINewTeam&, Node*, int) { OpenScreen("UIHeroOption.ccbi"); });
    layout.Press("OnAuto", &UINewTeam::OnAuto);
    layout.Press("OnClear", &UINewTeam::OnClear);
    layout.Press("OnGoTaskClick", &UINewTeam::OnGoTaskClick);
}

void UINewTeam::OnEntered() {
    DataManager::Instance()->CheckMissonIds();
    DataManager::Instance()->CheckTeamIds();
    const int area = Helper::TargetArea(Tag());
    UpdateLable(mTitle, Helper::ForceName(Format("p%d", area >= 100 ? area / 100 : area)));
    const std::vector<int> enemies = Helper::EnemiesAt(Tag());
    for (size_t i = 0; i < mMonsters.size(); ++i) {
        mMonsters[i]->Parent()->SetVisible(i < enemies.size());
        if (i < enemies.size()) UpdateFrame(mMonsters[i], Format("tx_%d.png", enemies[i]));
    }
    UpdateCoin(mTotalPower1, Helper::EnemyPower(Tag()));

    mTableViewRoot->SetCells<UINewTeamItem>("UINewTeamItem.ccbi", [this](UINewTeamItem& cell, int index) {
        if (const Hero* hero = Find(mHeroes[index])) cell.LoadHero(*hero, mHeroes[index] == mTableViewRoot->Chosen());
    });
    mTableViewRoot->SetPress([this](int index) {
        mTableViewRoot->Choose(mHeroes[index]);
        Load();
    });
    mTeam = Helper::IdleTeam();
    LoadHeroList();
    Load();
    Hear("OptionMsg", [this](const Event&) { LoadHeroList(); });
    Schedule("heroes", 1, [this](float) { mTableViewRoot->Refresh(); });
}

// Who was placed and not sent is free again.
void UINewTeam::OnLeaving() {
    for (int team = 0; team < DataManager::teamCount; ++team) Helper::ReleaseTeam(team);
}

void UINewTeam::LoadHeroList() {
    std::vector<Hero*> heroes = Helper::Candidates();
    std::erase_if(heroes, [](const Hero* hero) { return !UIHeroOption::Lets(*hero); });
    std::ranges::stable_sort(heroes, std::greater(), [](const Hero* hero) { return hero->BattleScore(); });
    mHeroes.clear();
    for (const Hero* hero : heroes) mHeroes.push_back(hero->id);
    UpdateLable(mTotalHeroCount, Format("%d", static_cast<int>(mHeroes.size())));
    mTableViewRoot->Show(mHeroes.size());
}

void UINewTeam::Load() {
    const std::span<int> places = DataManager::Instance()->Team(mTeam);
    LightUp(mTeams, [this](int tag) { return tag == mTeam; });
    for (size_t i = 0; i < mSpines.size(); ++i)
        mSpines[i]->LoadHero(Find(places[i]), places[i] == mTableViewRoot->Chosen() && places[i] > 0);
    const int power = Helper::TeamPower(mTeam);
    UpdateLableWithColor(mTotalPower, Grouped(power), power < Helper::EnemyPower(Tag()) ? Color::Red : Color::White);
    UpdateNeedCoin(mNeedCoin, Helper::SendingCost(mTeam, Tag()));
    mGoButton->SetVisible(Helper::IsEmptyTeam(mTeam));
    mTableViewRoot->Refresh();
}

void UINewTeam::Hurry(const Hero& hero) {
    OpenScreen("UINewTeamTimeFastDlg.ccbi", hero.id);
}

void UINewTeam::Place(int place) {
    constexpr int fights = 1;
    const Hero* hero = Find(mTableViewRoot->Chosen());
    if (!hero) return;
    if (DataManager::Instance()->GetTeamIndex(hero->id) == -1 && hero->HeroState() > fights) return Hurry(*hero);
    Helper::PlaceHero(mTeam, place, hero->id);
    Load();
}

void UINewTeam::OnAuto(Node*, int) {
    if (!Helper::IsEmptyTeam(mTeam)) return;
    DataManager::Instance()->AutoTeamMember(mTeam, Helper::TargetLevel(Tag()));
    Load();
}

void UINewTeam::OnClear(Node*, int) {
    Helper::ReleaseTeam(mTeam);
    Load();
}

void UINewTeam::OnGoTaskClick(Node*, int) {
    constexpr int offTheyGo = 2099;
    if (const Hero* busy = Helper::BusyMember(mTeam)) return Hurry(*busy);
    const int why = Helper::SendTeam(mTeam, Tag());
    UITextTip::Say(why ? why : offTheyGo);
    if (!why) Remove();
}

void UINewTeamSpine::Bind(Binder<UINewTeamSpine>& layout) {
    layout.Member("mPlace", &UINewTeamSpine::mPlace);
    layout.Member("mSpine", &UINewTeamSpine::mSpine);
    layout.Member("mLevel", &UINewTeamSpine::mLevel);
    layout.Press("OnOpState", [](UINewTeamSpine& place, Node*, int) {
        if (UINewTeam::Self()) UINewTeam::Self()->Place(place.Tag());
    });
}

void UINewTeamSpine::LoadHero(const Hero* hero, bool chosen) {
    UpdateFrame(dynamic_cast<Button*>(mPlace), chosen ? "card_on.png" : "inset.png");
    UpdateLable(mLevel, hero ? Format("Lv.%d", hero->level) : "");
    const int id = hero ? hero->id : -1;
    if (std::exchange(mHero, id) == id) return;
    mSpine->RemoveAllChildren();
    if (hero) MyArmature::create(hero, mSpine, 0, hero->id, {}, hero->GetAniFileName(), 0.24f, "stand", true);
}

void UINewTeamItem::Bind(Binder<UINewTeamItem>& layout) {
    layout.Member("mBtn", &UINewTeamItem::mBtn);
    layout.Member("mIcon", &UINewTeamItem::mIcon);
    layout.Member("mQuality", &UINewTeamItem::mQuality);
    layout.Member("mLevel", &UINewTeamItem::mLevel);
    layout.Member("mStateTime", &UINewTeamItem::mStateTime);
    layout.Member("mTeam", &UINewTeamItem::mTeam);
    layout.Member("mTeamTag", &UINewTeamItem::mTeamTag);
    layout.Press("OnSelect", [](UINewTeamItem& cell, Node*, int) { CellGrid::Press(cell); });
}

void UINewTeamItem::LoadHero(const Hero& hero, bool chosen) {
    ShowHero(hero, {mQuality, mIcon, mLevel});
    UpdateFrame(mBtn, chosen ? "card_on.png" : "card.png");
    const int team = DataManager::Instance()->GetTeamIndex(hero.id);
    UpdateLable(mTeam, Format("%d", team + 1));
    mTeamTag->SetVisible(team != -1);
    constexpr int fights = 1;
    const int state = hero.HeroState();
    UpdateLable(mStateTime, state == fights || hero.teamId != -1 ? "···" : state > fights ? "zzz" : "");
}
