/*
 * Lets the player man a team and send it to the target in the screen's tag: from Garrison on it
 * only edits a team, and below zero it is a flight without enemies. The teams themselves live in
 * DataManager and are changed there at once, so Load can redraw tabs, places, power and cost from
 * them after each change. The chosen hero is kept by the grid as his id, and Place, SignOf and
 * Load all read him from there. Leaving releases the teams unless a garrison was edited.
 */
#include "UINewTeam.h"

#include <algorithm>

#include "ChoiceButtons.h"
#include "DataManager.h"
#include "Dispatch.h"
#include "EntityManager.h"
#include "Fill.h"
#include "Format.h"
#include "KeepUp.h"
#include "Messages.h"
#include "MyArmature.h"
#include "News.h"
#include "OpenScreen.h"
#include "Roster.h"
#include "Teams.h"
#include "TownLog.h"
#include "UIConfirmDlg.h"
#include "UIGuide.h"
#include "UIHeroOption.h"
#include "UIMaterialnfo.h"
#include "UIMissonGarrison.h"
#include "UINewTeamTimeFastDlg.h"
#include "UITextTip.h"
#include "monstermenuConfig.h"

namespace {
constexpr int kOut = 100, kLock = 101;  // tags of the marks on the tab of a team that is out or still closed

// May give null, so callers test the result before they use it.
Hero* Find(int id) {
    return EntityManager::Instance()->GetEntityFromID(id);
}
}  // namespace

void UINewTeam::Bind(Binder<UINewTeam>& layout) {
    layout.Members("mSpine", &UINewTeam::mSpines);
    layout.Members("mMonster", &UINewTeam::mMonsters);
    layout.Members("mBoss", &UINewTeam::mBosses);
    layout.Member("mEnemies", &UINewTeam::mEnemies);
    layout.Member("mFight", &UINewTeam::mFight);
    layout.Member("mPower", &UINewTeam::mPower);
    layout.Member("mNoFight", &UINewTeam::mNoFight);
    layout.Member("mLand", &UINewTeam::mLand);
    layout.Member("mFlightTime", &UINewTeam::mFlightTime);
    layout.Member("mWhoever", &UINewTeam::mWhoever);
    layout.Member("mTableViewRoot", &UINewTeam::mTableViewRoot);
    layout.Member("mTeams", &UINewTeam::mTeams);
    layout.Member("mGoButton", &UINewTeam::mGoButton);
    layout.Member("mTitle", &UINewTeam::mTitle);
    layout.Member("mTotalPower", &UINewTeam::mTotalPower);
    layout.Member("mTotalPower1", &UINewTeam::mTotalPower1);
    layout.Member("mNeedCoin", &UINewTeam::mNeedCoin);
    layout.Member("mChoice", &UINewTeam::mChoice);
    layout.Member("mOut", &UINewTeam::mOut);
    layout.Member("mWhere", &UINewTeam::mWhere);
    layout.Member("mBackIn", &UINewTeam::mBackIn);
    layout.Member("mTotalHeroCount", &UINewTeam::mTotalHeroCount);
    layout.Press("OnSelectTeam", [](UINewTeam& dialog, Node* sender, int) {
        dialog.mTeam = sender->Tag();
        dialog.Load();
    });
    layout.Press("OnOption", [](UINewTeam&, Node*, int) { OpenScreen("UIHeroOption.ccbi"); });
    layout.Press("OnTeamTip", [](UINewTeam&, Node*, int) { OpenScreen("UINewTeamTip.ccbi"); });
    layout.Press("OnMonsterTip", [](UINewTeam& dialog, Node* sender, int) {
        // The tag of the touched picture is its index in mEntries, as filled by LoadMonsters.
        const monstermenuConfig& monster = monstermenuConfigMgr::Instance()[dialog.mEntries[sender->Tag()]];
        UIMaterialnfo::ShowInfo(nullptr, {}, std::string(monster.name).c_str(), std::string(monster.desc).c_str());
    });
    layout.Press("OnAuto", &UINewTeam::OnAuto);
    layout.Press("OnClear", &UINewTeam::OnClear);
    layout.Press("OnGoTaskClick", &UINewTeam::OnGoTaskClick);
}

void UINewTeam::OnEntered() {
    if (IsGarrison()) {
        constexpr int editing = 228;
        UpdateLable(mTitle, Helper::BmfFromCode(editing));
        // A tag of 10002 edits team 2.
        mTeam = Tag() - Garrison;
    } else {
        DataManager::Instance()->CheckMissonIds();
        DataManager::Instance()->CheckTeamIds();
        mTeam = Helper::IdleTeam();
        LoadMonsters();
    }
    mTeams->SetVisible(!IsGarrison());
    mEnemies->SetVisible(!IsGarrison());

    mTableViewRoot->SetCells<UINewTeamItem>("UINewTeamItem.ccbi", [this](UINewTeamItem& cell, int index) {
        if (const Hero* hero = Find(mHeroes[index])) cell.LoadHero(*hero, mHeroes[index] == mTableViewRoot->Chosen());
    });
    mTableViewRoot->SetPress([this](int index) {
        // The choice is the hero's id and not his row, so it can be compared directly with the ids
        // in a team's places.
        mTableViewRoot->Choose(mHeroes[index]);
        Load();
    });
    // Comes after SetCells and SetPress, since it fills the grid that they prepare.
    LoadHeroList();
    Hear(News::HeroesChosen, [this](const Event&) { LoadHeroList(); });
    KeepUp(*this, [this] { Load(); });  // teams come home meanwhile
}

// Who was placed and not sent is free again.
void UINewTeam::OnLeaving() {
    if (IsGarrison()) return;
    // Goes through all teams and not just mTeam, because the player may have placed heroes under
    // several tabs.
    for (int team = 0; team < DataManager::teamCount; ++team) Helper::ReleaseTeam(team);
}

void UINewTeam::LoadMonsters() {
    UpdateLable(mTitle, Helper::ForceName(Format("p%d", Helper::TargetLand(Tag()))));
    mEntries = Helper::EnemiesAt(Tag());
    const int boss = Helper::BossAt(Tag());
    for (size_t i = 0; i < mMonsters.size(); ++i) {
        // Hiding the parent takes the whole slot away, so a slot beyond the last enemy needs no
        // picture and no boss mark.
        mMonsters[i]->Parent()->SetVisible(i < mEntries.size());
        if (i >= mEntries.size()) continue;
        UpdateFrame(mMonsters[i], Format("tx_%d.png", mEntries[i]));
        mBosses[i]->SetVisible(mEntries[i] == boss);
    }
    UpdateCoin(mTotalPower1, Helper::EnemyPower(Tag()));
    // Flights have negative tags, and the panel about the land and the flight time then replaces
    // the two about fighting.
    const bool flight = Tag() < 0;
    mFight->SetVisible(!flight);
    mPower->SetVisible(!flight);
    mNoFight->SetVisible(flight);
    if (flight) ShowFlight();
}

void UINewTeam::ShowFlight() {
    constexpr int nobodyFights = 3860;
    UpdateFrame(mLand, Format("map_icon_%d.png", Helper::TargetLand(Tag())));
    UpdateTime(mFlightTime, Helper::FlightTime(Tag()));
    UpdateLable(mWhoever, Helper::TextFromCode(nobodyFights));
}

// Filters and sorts by the settings that UIHeroOption holds, and therefore runs again when
// HeroesChosen is heard. The ids must be in mHeroes before the grid is shown anew, since its cells
// look them up there by index.
void UINewTeam::LoadHeroList() {
    std::vector<Hero*> heroes = Helper::Candidates();
    std::erase_if(heroes, [](const Hero* hero) { return !UIHeroOption::Lets(*hero); });
    Helper::SortHero(heroes, UIHeroOption::s_sort);
    if (UIHeroOption::s_sortDir) std::ranges::reverse(heroes);
    mHeroes.clear();
    for (const Hero* hero : heroes) mHeroes.push_back(hero->id);
    UpdateLable(mTotalHeroCount, Format("%d", static_cast<int>(mHeroes.size())));
    mTableViewRoot->ShowAnew(mHeroes);
}

// Redraws all that depends on the chosen team or hero, and changes no team itself. That is why it
// can be called after any edit, and by KeepUp as well.
void UINewTeam::Load() {
    const std::span<int> places = DataManager::Instance()->Team(mTeam);
    LightUp(mTeams, [this](int tag) { return tag == mTeam; });
    for (Node* child : mTeams->Children()) {
        auto* tab = dynamic_cast<Button*>(child);
        const std::string lock = LockOf(tab->Tag());
        tab->SetVisible(tab->Tag() < MostTeams());
        tab->SetEnabled(lock.empty());
        // IsEmptyTeam tells whether the team is at home, not whether its places are free: a team
        // with heroes in it can still be edited as long as this holds. ShowState, SignOf and
        // OnAuto rely on the same meaning.
        tab->Child(kOut)->SetVisible(!Helper::IsEmptyTeam(tab->Tag()));
        tab->Child(kLock)->SetVisible(!lock.empty());
        if (!lock.empty()) UpdateFrame(tab->Child<Sprite>(kLock), lock);
    }
    // An empty place holds -1, and the test for an id above 0 keeps it from being lit, whatever
    // the grid gives while nobody is chosen.
    for (int i = 0; i < DataManager::teamSize; ++i)
        mSpines[i]->LoadHero(Find(places[i]), places[i] == mTableViewRoot->Chosen() && places[i] > 0, SignOf(i));
    const int power = Helper::TeamPower(mTeam);
    // Equal power is enough: against 1000 a team of 900 is shown in red, one of 1000 in white.
    const bool tooWeak = !IsGarrison() && power < Helper::EnemyPower(Tag());
    UpdateLableWithColor(mTotalPower, Grouped(power), tooWeak ? Color::Red : Color::White);
    const bool nobody = std::ranges::count(places, -1) == DataManager::teamSize;
    // A team without heroes shows a cost of 0, except for a flight, which shows its cost before
    // anyone is placed.
    if (!IsGarrison()) UpdateNeedCoin(mNeedCoin, nobody && Tag() >= 0 ? 0 : Helper::SendingCost(mTeam, Tag()));
    ShowState();
    mTableViewRoot->Refresh();
}

// At home the team gets its buttons; otherwise it shows where its first hero is and when he is
// back. Without a first hero there is nothing to fill in, and a time that has run out is hidden.
void UINewTeam::ShowState() {
    constexpr int isOut = 3112;
    const bool atHome = Helper::IsEmptyTeam(mTeam);
    mGoButton->SetVisible(atHome);
    mChoice->SetVisible(atHome);
    mOut->SetVisible(!atHome);
    const Hero* leader = Find(DataManager::Instance()->GetFirstHero(mTeam));
    if (atHome || !leader) return;
    const int left = DataManager::Instance()->ExpeditionSecondsLeft(leader->id);
    UpdateLable(mWhere, Helper::TextFromCode(isOut, leader->PositionText()));
    UpdateTime(mBackIn, left);
    mBackIn->SetVisible(left > 0);
}

// Tells what Place would do, so the two must agree. A team of -1 means that the hero is in none,
// while elsewhere stands for nobody chosen or a hero who can't come. The order of the tests
// matters: his own place offers to remove him, another hero's place to exchange, and only then
// does a free place come up.
const char* UINewTeam::SignOf(int place) const {
    constexpr int most = 5, elsewhere = -2;
    const int hero = mTableViewRoot->Chosen();
    const std::span<const int> places = DataManager::Instance()->Team(mTeam);
    int team = Find(hero) ? DataManager::Instance()->GetTeamIndex(hero) : elsewhere;
    // Find can't give null here, since -1 comes only from GetTeamIndex, which was asked about a
    // hero who exists.
    if (team == -1 && Find(hero)->OnDuty() == Hero::Duty::Away) team = elsewhere;  // on a trip of his own
    if (!Helper::IsEmptyTeam(mTeam) || (team != -1 && team != mTeam)) return "";
    if (places[place] == hero) return "cross.png";
    if (places[place] != -1) return "refresh.png";
    if (team == mTeam) return "arrow_down.png";
    // Only a newcomer on a free place makes the team larger, so only he is held to the limit of
    // five. With four heroes five of nine places are free, and 5 > 4 allows a plus; with five
    // heroes four are free, and no sign appears.
    return std::ranges::count(places, -1) > DataManager::teamSize - most ? "plus.png" : "";
}

void UINewTeam::Hurry(int hero) {
    OpenScreen("UINewTeamTimeFastDlg.ccbi", hero);
}

// Does nothing without a chosen hero. Otherwise PlaceHero decides what becomes of the touch, and
// the redraw follows even if it refuses.
void UINewTeam::Place(int place) {
    const Hero* hero = Find(mTableViewRoot->Chosen());
    if (!hero) return;
    const bool isAway = hero->OnDuty() == Hero::Duty::Away, isBusy = !isAway && hero->OnDuty() != Hero::Duty::None;
    // Only a busy hero outside all teams is stopped here, with the offer to end what keeps him.
    // One who is in a team already goes on to PlaceHero, and so does one who is away, to be told
    // so if it fails.
    if (DataManager::Instance()->GetTeamIndex(hero->id) == -1 && isBusy) return Hurry(hero->id);
    if (!Helper::PlaceHero(mTeam, place, hero->id) && isAway)
        UITextTip::Say(Helper::TextFromCode(Helper::kAlreadyAway, hero->GetName(false)));
    Load();
}

void UINewTeam::OnAuto(Node*, int) {
    constexpr int whoIsChosen = 3252, tooFewAreHere = 2381;
    const int tooFewAreFree = IsGarrison() ? 3730 : 4144;  // a garrison stays together when this closes
    if (!Helper::IsEmptyTeam(mTeam)) return;
    // The team is filled first, so that the message describes the new members: too few of them
    // outweighs one who is kept, and only without either is it plain success.
    const int members = DataManager::Instance()->AutoTeamMember(mTeam);
    Load();
    UITextTip::Say(members < static_cast<int>(Helper::kFewestInTeam) ? tooFewAreHere
                   : Helper::WhoIsAway(mTeam)                        ? tooFewAreFree
                                                                     : whoIsChosen);
}

void UINewTeam::OnClear(Node*, int) {
    Helper::ReleaseTeam(mTeam);
    Load();
}

// Checks for hurdles first, may then ask the player to confirm, and sends the team last. It hands
// itself to the question as the method to call, so a confirmed click goes through the same tests
// with fresh values.
void UINewTeam::OnGoTaskClick(Node* sender, int) {
    constexpr int farTooWeak = 3113;
    const int hurdle = Helper::WhyTeamStays(mTeam, Tag());
    const Hero* away = hurdle == Helper::kAlreadyAway ? Helper::WhoIsAway(mTeam) : nullptr;
    const bool isBusy = away && away->OnDuty() != Hero::Duty::Away;  // and can be free at once, for diamonds
    // Less than half the enemy's power counts as hopeless: against 1000 a team of 499 is, one of
    // 500 is not. Flights have no fight and are left out by their tag.
    const bool hopeless = Tag() > 0 && 2 * Helper::TeamPower(mTeam) < Helper::EnemyPower(Tag());
    // The question is put only if the team could go or is held up by a hero who can be freed. With
    // another hurdle the reason is given straight away.
    const bool asks = hopeless && !UIGuide::Leads() && (!hurdle || isBusy);
    if (UIConfirmDlg::Asks(sender, asks ? Helper::TextFromCode(farTooWeak) : "", this, &UINewTeam::OnGoTaskClick))
        return;
    if (isBusy) return Hurry(away->id);
    const int why = Helper::SendTeam(mTeam, Tag());
    UITextTip::Say(why ? Helper::ReasonInFull(why, mTeam, Tag()) : Helper::TextFromCode(Helper::kOffTheyGo));
    // After a refusal the screen stays open, so the player can change the team and try again.
    if (!why) Remove();
}

void UINewTeamSpine::Bind(Binder<UINewTeamSpine>& layout) {
    layout.Member("mPlace", &UINewTeamSpine::mPlace);
    layout.Member("mSpine", &UINewTeamSpine::mSpine);
    layout.Member("mLevel", &UINewTeamSpine::mLevel);
    layout.Member("mOpState", &UINewTeamSpine::mOpState);
    layout.Member("mStateTime", &UINewTeamSpine::mStateTime);
    layout.Press("OnOpState", [](UINewTeamSpine& place, Node*, int) {
        if (UINewTeam::Self()) UINewTeam::Self()->Place(place.Tag());
    });
    layout.Press("OnStateTime", [](UINewTeamSpine& place, Node*, int) { UINewTeam::Hurry(place.mHero); });
}

void UINewTeamSpine::LoadHero(const Hero* hero, bool chosen, const char* sign) {
    UpdateFrame(dynamic_cast<Button*>(mPlace), chosen ? "card_on.png" : "inset.png");
    UpdateLable(mLevel, hero ? Format("Lv.%d", hero->level) : "");
    mOpState->SetVisible(*sign);
    if (*sign) UpdateFrame(mOpState, sign);
    const int id = hero ? hero->id : -1;
    // The figure is built anew only when another hero takes the place. Load runs after every
    // touch, and would otherwise start all the animations over.
    if (std::exchange(mHero, id) != id) {
        mSpine->RemoveAllChildren();
        if (hero) MyArmature::create(hero, mSpine, 0, hero->id, {}, hero->GetAniFileName(), 0.165f, "stand", true);
    }
    UpdateStateTime();
}

// Also run for an empty place, with -1 as the hero. The parent is hidden along with the time, so
// no empty frame remains.
void UINewTeamSpine::UpdateStateTime() {
    const int left = UINewTeamTimeFastDlg::SecondsLeft(mHero);
    mStateTime->Parent()->SetVisible(left > 0);
    UpdateTime(mStateTime, left);
}

void UINewTeamItem::Bind(Binder<UINewTeamItem>& layout) {
    layout.Member("mBtn", &UINewTeamItem::mBtn);
    layout.Member("mIcon", &UINewTeamItem::mIcon);
    layout.Member("mQuality", &UINewTeamItem::mQuality);
    layout.Member("mFollow", &UINewTeamItem::mFollow);
    layout.Member("mSortValue", &UINewTeamItem::mSortValue);
    layout.Member("mStateTime", &UINewTeamItem::mStateTime);
    layout.Member("mBtnBattle", &UINewTeamItem::mBtnBattle);
    layout.Member("mTeamTag", &UINewTeamItem::mTeamTag);
    layout.Press("OnSelect", [](UINewTeamItem& cell, Node*, int) { CellGrid::Press(cell); });
    layout.Press("OnStateTime", [](UINewTeamItem& cell, Node*, int) { UINewTeam::Hurry(cell.mHero); });
}

void UINewTeamItem::LoadHero(const Hero& hero, bool chosen) {
    // Kept for the press on the remaining time, which passes this id to Hurry.
    mHero = hero.id;
    ShowHero(hero, {.quality = mQuality, .icon = mIcon, .follow = mFollow});
    UpdateAttr(mSortValue, UIHeroOption::s_sort, hero);
    UpdateFrame(mBtn, chosen ? "card_on.png" : "card.png");
    const int team = DataManager::Instance()->GetTeamIndex(hero.id);
    mTeamTag->SetVisible(team != -1);
    // Teams count from 0 and their pictures from 1: team 0 wears team_tag1_.png.
    if (team != -1) UpdateFrame(mTeamTag, Format("team_tag%d_.png", team + 1));
    const bool out = hero.OnDuty() == Hero::Duty::Away;
    // Someone who is out gets 0, so the cell shows either the battle mark or the time that can be
    // shortened, and not both.
    const int left = out ? 0 : UINewTeamTimeFastDlg::SecondsLeft(hero.id);
    mBtnBattle->SetVisible(out);
    mStateTime->Parent()->SetVisible(left > 0);
    UpdateTime(mStateTime, left);
}
