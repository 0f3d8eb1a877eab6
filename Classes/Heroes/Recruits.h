// Strangers who are not heroes of the town yet: how candidates are rolled, and who finds room.
#pragma once
#include <map>
#include <span>
#include <vector>

#include "PeopleState.h"

class Hero;

inline constexpr int kYoungest = 12, kOldest = 50;
peopleInfo NewPerson();  // a nameless adventurer of a random age
int AgeOf(const peopleInfo& person);
int MonthOf(const peopleInfo& person);
int SpecialIdOf(const peopleInfo& person);             // -1 for everybody else
void MarkTalents(const peopleInfo& person);            // the town has seen these talents now
std::string GetAniFileName(const peopleInfo& person);  // the skeleton to draw him by
std::string GetTxBFileName(const peopleInfo& person);  // his large portrait
std::string GetTxSFileName(const peopleInfo& person);  // the small one
inline constexpr int kFirstTrait = 9001;               // of those whose appearance the town remembers

namespace DataHelper {

int AdventurersAppearQualityRate(int paid, std::vector<peopleInfo>& out, bool markTalents);  // one batch of candidates
int InitHeroLv(peopleInfo& candidate, int lo, int hi, int base);
int HighestRecruitLevel();  // that anybody comes with, in this town
int LowestRecruitLevel();
void DrawTalents(std::vector<int>& talents);  // up to three traits, no two of a kind
void GiftTianFuList(std::map<int, std::vector<int>>& byGroup);
void GiftTianFuList(std::vector<int>& talents);
int RandSeq(std::span<const int> source, int n, std::vector<int>& out);
int MaxPeople();      // for how many heroes the town has room
int FullTown();       // 0, or the message that says what would make room for one more
int GiftNeedMoney();  // diamonds for one in between

}  // namespace DataHelper

namespace Helper {

// He lives in the town from now on. A level above 0 makes him that experienced.
Hero& Settle(const peopleInfo& person, int level);

// The recruit board. Both answer 0, or the message that says why not.
int RefreshRecruits(bool paid);   // other candidates, for diamonds or when it is time
int Hire(peopleInfo& candidate);  // he walks out of the pub; -1 when he has joined before

int SkinCount(int gender);
int RandSkin(int gender);

// The special recruitment looks for heroes after the player's order, for a day. The order is a person: the gender that
// he wants, or either; an age, a level and up to three traits, of which 0 is any. Whoever is found follows it in the
// list.
inline constexpr int kEitherGender = 2;
inline constexpr int kRoughly = 5;  // so many years and levels a find may differ from the order
peopleInfo& RecruitOrder();         // the player may change it while no search runs
int RecruitOrderPrice();
int SearchLeft();                // seconds; 0 when no search runs
void EndSearchInTime();          // after a day, with a last look
bool SearchFailed();             // the last one has ended without a find
int WaitingFinds();              // who could still be hired
int StartSearch();               // 0, or the message that says why not; who was found before is forgotten
void CancelSearch();             // the same, and the price is lost
bool HasSeenTalent(int talent);  // only such a one can be asked for
void SeeTalentsOfHeroes();       // in a town that has never looked
void SpRecruitMatch(const peopleInfo& candidate, const peopleInfo& order, std::vector<peopleInfo>& out);
void SpRecruitMatch(std::vector<peopleInfo>& out);  // one round: rolls candidates and keeps who fits
bool IsCanRecruit();                                // a search runs, and there is room for who is found

}  // namespace Helper
