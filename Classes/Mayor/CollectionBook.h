// What the collection book holds and how much of it the town has: special heroes, recipes of equipment, monsters, and
// the stories that keepers tell. Special heroes can be invited from it, for hero cards.
#pragma once
#include <vector>

namespace Helper {

const std::vector<int>& BookRecipes();   // ids, by their number in the book
const std::vector<int>& BookMonsters();  // entries of the monster book, by their number
int SpecialHeroesInTown();
int MonstersMet();
bool IsMet(int bookEntry);

const std::vector<int>& Storytellers();  // the buildings whose keepers have stories
bool IsStoryOpen(int keeper, int story);
int NextStoryLevel(int keeper);  // of the keeper, for the next story; 0 once he has told them all

enum class Invitation { Possible = 1, TooFewCards, None };  // none: he lives here, or only comes in other ways
Invitation InvitationOf(int specialHero);
// 0, or the message that says why he can't come; -1 when there is nothing to say. `invite` pays the cards and lets him
// move in, otherwise it is only tried.
int Invite(int specialHero, bool invite);

}  // namespace Helper
