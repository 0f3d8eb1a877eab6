// Who might join the town: the roll of candidates, their names and talents, and how many heroes find room.
#include <algorithm>
#include <set>

#include "Clock.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "Look.h"
#include "Maths.h"
#include "Messages.h"
#include "Names.h"
#include "NpcBufferHelper.h"
#include "Places.h"
#include "Random.h"
#include "Recruits.h"
#include "TownView.h"
#include "UserData.h"
#include "buildingConfig.h"
#include "giftConfig.h"
#include "heroConfig.h"
#include "nameConfig.h"

namespace {

using Helper::Whole;

// The better grades are asked first; each has its own threshold.
int RollQuality(const std::string& prefix) {
    // One roll is held against the thresholds from grade 5 down. With 5 for grade 5 and 15 for
    // grade 4, a 12 gives grade 4. A threshold no higher than that of a better grade would never
    // be met.
    const int roll = Random::Int(1, 100);
    for (int quality = 5; quality > 1; --quality)
        if (roll <= Whole(prefix + std::to_string(quality) + "Rate")) return quality;
    return 1;
}

int PubLevel() {
    // A town without a pub counts as having one of level 1.
    return std::clamp(DataManager::Instance()->BuildingLevel(Building::Pub), 1, 7);
}

int LevelBonus() {
    return Cut(NpcBufferHelper::NewNpcBuffer(Research::RecruitLevel));
}

int RollLevelBand() {
    const int roll = Random::Int(1, 100);
    // Band 5 comes up in 9 of 100 rolls, band 4 in 20, bands 3 and 2 in 30 each and band 1 in 11.
    return roll <= 9 ? 5 : roll <= 29 ? 4 : roll <= 59 ? 3 : roll <= 89 ? 2 : 1;
}

int LowestOf(int band) {
    const int pub = PubLevel();
    // The lower end of a band, whose upper end is band * pub. At pub level 4, band 3 runs from 6
    // to 12; at level 1 both ends are the band itself.
    return pub >= 2 ? band * (pub - 2) : band;
}

// One trait of each group that exclude each other.
std::vector<int> TalentPool() {
    std::map<int, std::vector<int>> groups;
    DataHelper::GiftTianFuList(groups);
    std::vector<int> pool;
    for (const auto& [group, talents] : groups)
        pool.push_back(talents[Random::Int(0, static_cast<int>(talents.size()) - 1)]);
    return pool;
}

// Of those who live here, might come, or are found together, no two have the same name while the table has another one;
// its last row belongs to the visitors.
void DrawName(peopleInfo& candidate, std::span<const peopleInfo> foundBefore) {
    // A name that was given before stays. Otherwise the gender must be set by now, as the name is
    // looked up by it.
    if (!candidate.name.empty()) return;
    std::set<std::string> taken;
    for (const Hero* hero : EntityManager::Instance()->Heroes()) taken.insert(hero->GetName(true));
    const DataManager& town = *DataManager::Instance();
    for (const std::span<const peopleInfo> people : {std::span(town.rRecord), std::span(town.rsp), foundBefore})
        for (const peopleInfo& person : people) taken.insert(person.name);
    const auto& names = nameConfigMgr::Instance();
    // The limit ends the search when the names run out. The last one drawn then stays, even if
    // somebody else has it.
    for (int tries = 0; tries < 1000; ++tries) {
        // The upper bound is included, so size() - 2 leaves out the last row. The table needs at
        // least two rows.
        const nameConfig& row = names.begin()[Random::Int(0, static_cast<int>(names.size()) - 2)];
        candidate.nameId = row.id;
        candidate.name = Helper::FindNameStr(row.id, candidate.gender);
        if (!candidate.name.empty() && !taken.contains(candidate.name)) return;
    }
}

Look LookOf(const peopleInfo& person) {
    // Hire turns the class of a hired candidate negative; his looks must not change with that.
    return {SpecialIdOf(person), static_cast<int>(std::abs(person.classId)), person.gender, person.skin};
}

}  // namespace

peopleInfo NewPerson() {
    peopleInfo person;
    const int age = Random::Int(kYoungest, kOldest);
    // Years and month share one number: 23 years and month 7 make 2307.
    person.ageMonth = age * 100 + Random::Int(1, 12);
    return person;
}

int AgeOf(const peopleInfo& person) {
    // A number up to 100 is years alone, and its month counts as 1. The two forms can't be
    // confused, as the youngest rolled age already gives 1201.
    return person.ageMonth <= 100 ? person.ageMonth : person.ageMonth / 100;
}

int MonthOf(const peopleInfo& person) {
    return person.ageMonth <= 100 ? 1 : person.ageMonth % 100;
}

int SpecialIdOf(const peopleInfo& person) {
    // Special people carry their id as a negative nameId: -7 means special 7.
    return person.nameId < 0 ? -person.nameId : -1;
}

void MarkTalents(const peopleInfo& person) {
    for (int talent : person.talents)
        if (talent >= kFirstTrait && talent < kFirstTrait + 64)
            DataManager::SetFlag(DataManager::Instance()->talentSeenFlags, talent - kFirstTrait, 1);
}

std::string GetAniFileName(const peopleInfo& person) {
    return LookOf(person).Skeleton();
}

std::string GetTxBFileName(const peopleInfo& person) {
    return LookOf(person).Portrait();
}

std::string GetTxSFileName(const peopleInfo& person) {
    return LookOf(person).Icon();
}

Hero& Helper::Settle(const peopleInfo& person, int level) {
    EntityManager& heroes = *EntityManager::Instance();
    std::unique_ptr<Hero> made = heroes.MakeHero(static_cast<int>(person.classId), SpecialIdOf(person));
    // Taken before the pointer is moved into the register, as `made` is empty afterwards.
    // Ownership passes to the register; the caller gets a reference.
    Hero& hero = *made;
    hero.UpdateBaseInfo(person);
    hero.MoveIn(level);
    heroes.RegisterEntity(std::move(made), true);
    return hero;
}

int Helper::RefreshRecruits(bool paid) {
    constexpr int tooEarly = 2075;
    DataManager& town = *DataManager::Instance();
    if (paid) {
        // Both refusals come before anything is paid, counted or cleared. A paid roll leaves the
        // waiting time for the free one as it is.
        if (!town.IsEnoughDiamond(DataHelper::GiftNeedMoney())) return kNoDiamonds;
        town.PayDiamonds(DataHelper::GiftNeedMoney());
    } else {
        if (town.CalRecruitTime() > 0) return tooEarly;
        town.ResetRecruitTime(true);
    }
    town.achievements.UpdateAchievement(paid ? Quest::PaidRolls : Quest::FreeRolls, -1, 1, true);
    // Cleared first, because the roll appends. It also frees the names of the old candidates for
    // the new ones.
    town.rRecord.clear();
    DataHelper::AdventurersAppearQualityRate(paid, town.rRecord, true);
    town.Save(true);
    return 0;
}

int Helper::Hire(peopleInfo& candidate) {
    // A class below 1 marks somebody who has been hired already.
    if (candidate.classId < 1) return -1;
    if (const int full = DataHelper::FullTown()) return full;
    Hero& hero = Settle(candidate, 0);
    hero.stateMachine.ChangeState(OutBuild17);
    hero.FinishMove();
    // He stays on the board, marked as hired by the sign. This has to wait until Settle has used
    // the class to make the hero.
    candidate.classId *= -1;
    DataManager::Instance()->WriteLog(Building::Pub, kLog.MovedIn(hero));
    TownView::Current().PlayEffect("join.mp3");
    return 0;
}

int Helper::SkinCount(int gender) {
    return gender == 0 ? 45 : 50;
}
int Helper::RandSkin(int gender) {
    return Random::Int(1, SkinCount(gender));
}

namespace DataHelper {

int AdventurersAppearQualityRate(int paid, std::vector<peopleInfo>& out, bool markTalents) {
    const std::string rates = paid ? "Adventurers.TokenAppearQuality" : "Adventurers.AppearQuality";
    const std::string number = paid ? "World.TokenReFreshLandNum" : "World.ReFreshLandNum";
    const int count = Random::Int(Whole(number + "Min"), Whole(number + "Max"));

    // Drawn once for the batch, so its candidates share the same choice from each group, and
    // nobody gets two traits that exclude each other.
    const std::vector<int> pool = TalentPool();
    const int pub = PubLevel(), bonus = LevelBonus();
    for (int i = 0; i < count; ++i) {
        peopleInfo candidate = NewPerson();
        // Comes before the name and the skin, which both depend on it.
        candidate.gender = Random::Int(0, 1);
        DrawName(candidate, out);
        candidate.skin = Helper::RandSkin(candidate.gender);
        candidate.quality = RollQuality(rates);
        RandSeq(pool, Random::Int(0, 3), candidate.talents);
        if (markTalents) MarkTalents(candidate);
        const int band = RollLevelBand();
        // With pub level 4, band 3 and a bonus of 2, the level lies between 8 and 14.
        InitHeroLv(candidate, LowestOf(band), band * pub, bonus);
        out.push_back(std::move(candidate));
    }
    return 1;
}

int InitHeroLv(peopleInfo& candidate, int lo, int hi, int base) {
    const int level = base + Random::Int(lo, hi);
    // From 31 on he has an advanced class, from 11 to 30 a basic one, and below that the class he
    // came with is kept. The level itself isn't stored, just the experience that belongs to it.
    if (level >= 31) {
        const int baseClass = Random::Int(2, 5);
        candidate.classId = heroConfig::AdvancedOf(baseClass, Random::Int(1, 2));
    } else if (level >= 11) {
        candidate.classId = Random::Int(2, 5);
    }
    return candidate.exp = HeroTotalExpByLev(level);
}

int HighestRecruitLevel() {
    constexpr int highestBand = 5;
    // Has to agree with RollLevelBand and the upper end of a band: pub level 4 and a bonus of 2
    // give 22.
    return highestBand * PubLevel() + LevelBonus();
}

int LowestRecruitLevel() {
    // At pub level 2 the lowest band starts at 0, hence the lower limit of 1.
    return std::max(LowestOf(1) + LevelBonus(), 1);
}

void DrawTalents(std::vector<int>& talents) {
    const std::vector<int> pool = TalentPool();
    RandSeq(pool, Random::Int(0, 3), talents);
}

int RandSeq(std::span<const int> source, int n, std::vector<int>& out) {
    const std::set<int> distinct(source.begin(), source.end());
    // Without this check the loop could run forever. As long as fewer than n are chosen and the
    // source has n different values, one of them is still missing from the list.
    if (static_cast<int>(distinct.size()) < n) return -1;
    // What is in the list already counts towards n and isn't drawn a second time.
    while (static_cast<int>(out.size()) < n) {
        const int value = source[Random::Int(0, static_cast<int>(source.size()) - 1)];
        if (std::ranges::count(out, value) == 0) out.push_back(value);
    }
    return 1;
}

void GiftTianFuList(std::map<int, std::vector<int>>& byGroup) {
    for (const giftConfig& gift : giftConfigMgr::Instance())
        if (gift.talentGroup == giftConfig::Traits) byGroup[gift.exclusionGroup].push_back(gift.id);
}

void GiftTianFuList(std::vector<int>& talents) {
    for (const giftConfig& gift : giftConfigMgr::Instance())
        if (gift.talentGroup == giftConfig::Traits) talents.push_back(gift.id);
}

int MaxPeople() {
    DataManager& town = *DataManager::Instance();
    const int extra = town.TownClassValue(townclassConfig::BonusKind::Heroes) +
                      UserData::GetIntValue(SlotKey::GrantedPlaces, 0) +
                      UserData::GetIntValue(SlotKey::MoreGrantedPlaces, 0);
    // Written each time the limit is asked for, so a plain question also changes the saved data.
    UserData::SetIntValue(SlotKey::HeroPlaces, extra);  // for other programs that list save slots
    const float room =
        Helper::Series("World.HallLvAdventurersMaxNum", std::max(town.BuildingLevel(Building::TownHall), 1));
    return Cut(room + static_cast<float>(extra));
}

int FullTown() {
    if (EntityManager::Instance()->GetCount() < MaxPeople()) return 0;
    const int hall = DataManager::Instance()->BuildingLevel(Building::TownHall);
    // While the town hall can still grow, the answer is kFullTown; at its highest level it is
    // kMakeRoom.
    return hall < Whole("World.TownLvMax") ? Helper::kFullTown : Helper::kMakeRoom;
}

int GiftNeedMoney() {
    return Whole("World.ReFreshLandCostToken");
}

}  // namespace DataHelper

void DataManager::CreateHeroName(peopleInfo& candidate) const {
    // Without a list of earlier finds, names are compared with the heroes of the town and its two
    // saved lists alone.
    DrawName(candidate, {});
}

void DataManager::ResetRecruitTime(bool add) {
    // Holds the moment when the next free roll is due, not a duration. Without `add` that moment
    // is now, so a roll is free at once.
    recruitTime = Clock::Seconds() + (add ? DataHelper::RecruitTime() : 0);
}

int DataManager::CalRecruitTime() const {
    // Never below 0 once the moment has passed; the difference is taken in 64 bits before it is
    // narrowed.
    return static_cast<int>(std::max<std::int64_t>(recruitTime - Clock::Seconds(), 0));
}
