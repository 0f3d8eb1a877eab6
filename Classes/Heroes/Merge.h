// How a hero rises a grade. Either he has earned it: the guild asks for his reputation, and the town gives a medal. Or
// two heroes become one: the first rises, grows younger, and may trade a bad trait for a good one of the second, who
// leaves the town.
#pragma once

class Hero;

namespace Helper {

inline constexpr int kBestGrade = 5;

int WhyNotAdvance(const Hero& hero);  // 0, or the message that says it; -1 for who has the best grade
int Advance(Hero& hero);              // the same answer; 0 when he has risen

int MergeLevel(const Hero& main);                           // what he must have reached
bool IsCanMerge(const Hero& main, const Hero& material);    // only his equals, or better ones, and never for nothing
bool IsBetter(const Hero& hero, const Hero& than);          // by his grade or his battle score
int MergeYears(const Hero& main, const Hero& material);     // by which he grows younger
int LosableTalent(const Hero& main, const Hero& material);  // -1 when he has no bad trait, or the other no good one

inline constexpr int kNothingInherited = -1, kFailed = -2;
int HeroMergeAlg(Hero& main, Hero& material);  // the trait that he has gained, or one of these

}  // namespace Helper
