// Heroes on a visit to a friend's town. Who sets out has left at once and waits in the slot until the server has him;
// who arrives is checked as an archive is. Whatever gets lost on the way, he lives in one town, and only there.
#pragma once
#include <memory>
#include <string>

class Hero;

namespace Visits {

bool MaySetOut(const Hero& hero);       // free and at home
bool SetOut(Hero& hero, int friendId);  // false when his record doesn't come back whole: then he stays
bool IsUnderWay();                      // no answer yet: nobody else may set out
void SendAgain();
// The server has answered: it has him, or he is back in the town.
void Arrive();
void Return();

std::unique_ptr<Hero> Read(std::string record, int id);  // null when this is no sound hero
// Lets him move in. Answers 0, or the message that says why not.
int Welcome(const std::string& visit, const std::string& record);
bool IsWelcomed(const std::string& visit);  // the server may not have heard of it

}  // namespace Visits
