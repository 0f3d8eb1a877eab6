// A question about the town, which lives on below it. Each second, and once more before "yes" counts, it finds out what
// there is to ask by now: so the player confirms what he has read, or he is told that things have changed. Whatever
// asks before something is paid, sold or given away derives from it.
#pragma once
#include "Node.h"

class LiveQuestion : public Layer {
protected:
    LiveQuestion();
    enum class Now { Same, Changed, Over };
    virtual Now AskAnew() = 0;  // and shows what has changed
    bool StillAsks();  // for "yes": false when the player has to read first, or there is nothing left to ask

private:
    bool Look(bool answered);
};
