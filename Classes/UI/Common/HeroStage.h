// Where heroes are seen: the streets of the map, a room, the road under the one whom the player follows. All who are
// there are shown at once, each in the middle of his walk; who comes meanwhile walks in, and who has gone is gone. Who
// stands lower on the screen stands in front.
//
// A stage only follows the heroes' records. HeroWatch tells the open stages what heroes do.
#pragma once
#include <functional>

#include "MyArmature.h"
#include "SortNode.h"

class HeroStage : public SortNode {
public:
    enum class Kind { Map, Room, Road };
    static constexpr int Keeper = 999001;  // the tag of a figure that belongs to the place; all others are heroes' ids
    // Set it up in OnLoaded. `shows` says who belongs here; with `shrinks`, who stands higher is a little smaller.
    void SetUp(Kind kind, std::function<bool(const Hero& hero)> shows, bool shrinks = false);

    void KeepBeside(float buttons) { mButtons = buttons; }  // so far from the left edge they hide people and words
    void SpeakIn(Node* words) { mWords = words; }           // above whatever else hangs in the place

    void LoadHero();     // everybody who is here, and nobody else
    void UpdateLooks();  // of those who are; it does so each second by itself
    // His figure joins his walk, and talks or shows his mood as `place` and `situation` have it (wordConfig.h).
    MyArmature* ArmMovingTo(const Hero& hero, int place, int situation);
    void SendOff(int heroId) { RemoveChild(heroId); }
    MyArmature* Figure(int heroId) const { return Child<MyArmature>(heroId); }
    bool Shows(const Hero& hero) const { return mShows && mShows(hero); }

    static const std::vector<HeroStage*>& Open() { return sOpen; }

protected:
    void OnEntered() override;
    void OnLeaving() override { std::erase(sOpen, this); }
    void Update(float dt) override;
    void OnReshaped(Size before) override;

private:
    struct Way {
        Vec2 from, to;
    };
    Way WayOf(const Hero& hero) const;  // what is left of his walk
    void Speak(const Hero& hero, MyArmature& figure, int place, int situation);
    void CarryWords();
    void ShowMood(const Hero& hero, MyArmature& figure, int place, int situation);

    Kind mKind = Kind::Room;
    Node* mWords = nullptr;  // one node for each who speaks, with his tag
    std::function<bool(const Hero&)> mShows;
    bool mShrinks = false;
    float mButtons = 0;
    bool mAway = false;  // an absence is made up for, in which nobody sees what heroes do

    static inline std::vector<HeroStage*> sOpen;
};
