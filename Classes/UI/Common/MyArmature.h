// The figure of a hero, a keeper or a monster, as every screen shows it: dressed like the hero it stands for, and with
// eight actions. Some lead to another by themselves: who has struck stands again, who has won walks off, the fallen
// fade.
//
// A figure's tag is its hero's id, and a container holds one of each.
#pragma once
#include <memory>
#include <string_view>

#include "Skeleton.h"

class Hero;

class MyArmature : public Skeleton {
public:
    // What rides on a figure, by tag. The first two stay readable when it is mirrored.
    enum Rider { Mood = 456, Name = 789, Marker = 3, UntilDeath = 20230324 };
    static constexpr float NameHeight = 178;  // above his feet

    // "hero021", "sphero07", "npc01" or "monster_11". Null when there is no such figure.
    static std::unique_ptr<MyArmature> create(std::string_view name, float scale);
    // The figure with that tag below the parent, or a new one, dressed for the hero if there is one. With z -1 an older
    // one stays where it is.
    static MyArmature* create(const Hero* hero, Node* parent, int z, int tag, Vec2 position, std::string_view name,
                              float scale, std::string_view action, bool loop);

    // "attack", "death", "hurt", "levelup", "stand", "walk", and the last two with "withweapon" behind them. The start
    // is a moment of the motion, in seconds; who walks already goes on undisturbed.
    void play(std::string_view action, float startTime, bool loop, float delay = 0);
    bool Plays(std::string_view action) const;
    void Dress(const Hero& hero);  // as his class and his weapon have it; special heroes keep their own
    void Mark(bool followed);      // by the player
    void ChangeSkin(int gender, int look, bool visitor);
    void SetScaleX(float scale) override;

    // Steps to and fro, at a pace of its own: who walks in a fight, where the land passes below him.
    static void RandMove(Node* node, bool on);

private:
    void Start(int action, float startTime, bool loop);
    void Completed(int action);

    bool mIsHero = false, mIsSpecial = false;
};
