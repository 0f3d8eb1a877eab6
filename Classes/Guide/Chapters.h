// The tutorial's chapters, 0 to 7. A slot remembers which have begun and which are done; the second is told within the
// first.
#pragma once

inline constexpr int kNoviceDagger = 999101;  // the first piece that a town makes

// That this town should go on with, -1 for none. What it looks like decides whether the tutorial begins: a town that
// has grown by itself needs none. One that has begun is told to its end.
int NextChapter();
// Sets the town up for the chapter, also after one that was broken off. False: not now, as the builders are busy or the
// town can't pay for what the chapter makes.
bool BeginChapter(int chapter);
void FinishChapter(int chapter);
void FinishChapters();  // all of them
bool IsTutorialOver();  // until then the player has enough to read
// The first heroes have been chosen: from then on the town lives without the player, too.
bool HasSettled();
