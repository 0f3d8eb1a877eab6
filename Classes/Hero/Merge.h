// Two heroes become one: the first rises a grade, grows younger, and may trade a bad trait for a good one of the
// second, who leaves the town.
#pragma once

class Hero;

namespace Helper {

int MergeLevel(const Hero& main);                           // what he must have reached
bool IsCanMerge(const Hero& main, const Hero& material);    // only his equals, or better ones
int MergeYears(const Hero& main, const Hero& material);     // by which he grows younger
int LosableTalent(const Hero& main, const Hero& material);  // -1 when he has no bad trait, or the other no good one

inline constexpr int kNothingInherited = -1, kFailed = -2;
int HeroMergeAlg(Hero& main, Hero& material);  // the trait that he has gained, or one of these

}  // namespace Helper
