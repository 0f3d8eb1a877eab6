// What heroes bring home while nobody plays, and what the warehouse gained while the day was hurried on.
#pragma once

class Hero;

class OfflineHelper {
public:
    static void CalOffline(int minutes);                       // for every hero of the town; saves
    static void HeroDrop(Hero& hero, int score, int minutes);  // `score`: his strength in battle

    static void Start();
    static void End(bool show);  // shows the player what came in since Start, and what the town paid for it
};
