// What a hero and the town pay each other for. The one call books all that follows from it: both purses, the building's
// account of the month, its keeper's lesson, the hero's own log, the achievement, and the line that tells of it. Ask
// first whether the coins are there: without them nobody pays, and it is logged as an error.
//
//   hero.Pay({.building = Building::Inn, .price = fee, .line = kLog.Room(hero, fee)});
#pragma once
#include "logConfig.h"

struct Payment {
    int building = 0;
    int price = 0;       // for who pays
    int income = price;  // for who is paid
    struct {
        void (*learn)(int keeper, int from) = nullptr;  // one of NpcBufferHelper
        int from = 0;
    } lesson;
    int counter = -1;  // a Tally, which also counts the coins as spent
    int quest = -1;
    LogEntry line;
};
