// The tutorial's chapters, 0 to 7. A slot remembers which are done; the second is told within the first.
#pragma once

int NextChapter();  // that a town which opens now should begin with, -1 for none
void FinishChapter(int chapter);
