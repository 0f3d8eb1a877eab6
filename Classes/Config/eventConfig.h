#pragma once
#include "Table.h"

// The small things that happen to heroes in the square. An event's id is also the code of the log line that it writes.
struct eventConfig {
    enum class Effect { None = -1, Talk, GainCoins, Wish, OpenBox, LoseCoins };

    int id = 0;
    int weight = 0;
    Effect effectKind1 = Effect::Talk;
    IntList amount1;  // from~to or one number; empty when there is none
    TextGroup text;   // the log's sentence, with a %s for the hero and one for what he gains or loses
    bool TellsAmount() const {
        return effectKind1 == Effect::GainCoins || effectKind1 == Effect::Wish || effectKind1 == Effect::LoseCoins;
    }

    static Columns columns() {
        return {{"id", &eventConfig::id},
                {"weight", &eventConfig::weight},
                {"effectKind1", &eventConfig::effectKind1},
                {"amount1", &eventConfig::amount1},
                {"text", &eventConfig::text}};
    }
};
using eventConfigMgr = Table<int, eventConfig, "event">;
