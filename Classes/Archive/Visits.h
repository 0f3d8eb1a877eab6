// Heroes on a visit to a friend's town. Who sets out has left at once and travels with the archive until his friend's
// server has answered; who arrives is checked as an archive is, and is let in or sent back once and for all, whether or
// not the server hears of it at once. Whatever gets lost on the way, he lives in one town, and only there.
#pragma once
#include <memory>
#include <string>

class Hero;
class Json;

namespace Visits {

constexpr int ServerIsGone = -1;  // in place of a code that it answers

bool MaySetOut(const Hero& hero);  // free and at home
// For the town `host` of a friend. False when his record doesn't come back whole: then he stays.
bool SetOut(Hero& hero, int friendId, const std::string& host);
// The server has him, or he is back in the town; without an answer he waits. Answers what to tell the player: nothing
// when the town knows of no such visit any more.
std::string End(const std::string& visit, int code);

std::unique_ptr<Hero> Read(std::string record, int id);  // null when this is no sound hero
// Lets him move in. Answers 0, or the message that says why not.
int Welcome(const std::string& visit, const std::string& record);
void SendBack(const std::string& visit);
bool IsDecided(const std::string& visit);          // one or the other
inline constexpr const char* kDecision = "visit";  // so begins the key of each; they move with the towns

// Tells the server what it may not have heard: who has set out, and what was decided about those whom it still takes
// for guests at the gate. Who waits for another one comes home when this one answers at its address.
void TellAgain(const Json& guests);

}  // namespace Visits
