// Writes a battle down as somebody sees it who follows it, one line for each moment.
#pragma once
#include "Battle.h"
#include "EntityManager.h"
#include "Format.h"
#include "Names.h"
#include "heroConfig.h"
#include "monstermenuConfig.h"

// Turns the calls of a followed battle into text. Blows know their fighters only by id, so
// HeroesStand and MonstersStand must come before Strikes: they note the names that it looks up.
class BattleText : public BattleView {
public:
    // Grows with each call and is never emptied, so each battle needs a reader of its own.
    std::string text;

    void EntersLayer(int layer, float speed) override {
        // speed is a share, so 0.25 reads as "25% faster"; at zero or below nothing is added.
        Line("== " + std::string(MapLayer::Find(layer)->name) +
             (speed > 0 ? Format(", %d%% faster", int(speed * 100)) : ""));
    }
    void HeroesStand(const Side& heroes, int food) override {
        Line("heroes:" + Names(heroes) + Pools(heroes.pools) + Format(", power %d, food %d", heroes.power, food));
    }
    void MonstersStand(const Side& monsters, const std::string& name) override {
        // Removes all ids up to and including -1, those of the last group of monsters, and keeps
        // the heroes, whose ids are above. Otherwise names of an earlier group could stay behind.
        mNames.erase(mNames.begin(), mNames.upper_bound(-1));
        Line(name + ":" + Names(monsters) + Pools(monsters.pools) + Format(", power %d", monsters.power));
    }
    void Marches(const Way&) override { Line("they march"); }
    void Meets(bool lastGroup) override { Line(lastGroup ? "the last group is there" : "monsters appear"); }
    void Strikes(const Blow& blow) override {
        std::string line;
        for (const Deed& deed : blow.deeds) {
            line += mNames[deed.fighter];
            // A code holds both the id and the level of a skill. The lookup comes before the kind
            // is known, so At also gets codes of deeds without a skill, such as the one that
            // Drinks prints as a number.
            const auto& skill =
                skillConfigMgr::Instance().At(skillConfig::IdOf(deed.code), skillConfig::LevelOf(deed.code));
            switch (deed.kind) {
                case Deed::Strikes:
                    line += " uses " + std::string(skill.name);
                    break;
                case Deed::RunsAndStrikes:
                    line += " runs up with " + std::string(skill.name);
                    break;
                case Deed::Drinks:
                    line += Format(" drinks %d", deed.code);
                    break;
                case Deed::IsStunned:
                    line += " is stunned";
                    break;
                case Deed::Falls:
                    line += " falls";
                    break;
            }
            line += "; ";
        }
        for (const Change& change : blow.changes)
            line += Format("%s row %d %d; ", change.heroes ? "heroes'" : "monsters'", change.row, change.amount);
        for (const Hit& hit : blow.hits)
            line += Format("hits row %d with %d and %d%s; ", hit.row, hit.physical, hit.magic,
                           hit.falls ? ", it falls" : "");
        for (int buff : blow.buffs) line += Format("(buff %d) ", buff);
        // The pools come last, so the line ends with the health that the blow has left on both
        // sides.
        Line(line + Pools(blow.heroPools) + " against" + Pools(blow.monsterPools));
    }
    void Eats(int food, const BattleView::Pools& heroes) override {
        Line(Format("a meal, food %d,", food) + Pools(heroes));
    }
    void Finds(const std::vector<Reward>& loot) override {
        std::string line = "loot:";
        for (const Reward& each : loot) line += Format(" %d:%d:%d", int(each.kind), each.itemId, each.count);
        Line(line);
    }
    // Any goal other than the first two reads as the next floor.
    void Wins(Goal goal) override {
        Line(goal == Goal::RoadsEnd  ? "the road is walked"
             : goal == Goal::Cleared ? "the area is cleared"
                                     : "next floor");
    }
    void Falls() override { Line("all heroes have fallen"); }

private:
    void Line(const std::string& line) { text += line + '\n'; }
    // The figures must come row by row, as a slash is set wherever the row changes: rows 0, 0, 1
    // give "A B / C". If nobody is in row 0, the line begins with a slash.
    std::string Names(const Side& side) {
        std::string line;
        int row = 0;
        for (const Figure& figure : side.figures) {
            // A reference into the map, so the name is noted for later blows while it is written
            // here.
            std::string& name = mNames[figure.id];
            // Zero means a hero. He is looked up by his id and must still be registered, as the
            // result is used at once.
            if (figure.monster)
                name = monstermenuConfigMgr::Instance()[monsterConfigMgr::Instance()[figure.monster].bookEntry].name;
            else
                name = heroConfigMgr::Instance()[EntityManager::Instance()->GetEntityFromID(figure.id)->classId].name;
            if (figure.row != row) line += " /";
            row = figure.row;
            line += " " + name;
        }
        return line + ";";
    }
    // Rows that never had health are left out, while a fallen one still shows, as in 0/900.
    static std::string Pools(const BattleView::Pools& pools) {
        std::string line;
        for (const auto& [left, full] : pools)
            if (full > 0) line += Format(" %d/%d", left, full);
        return line;
    }
    std::map<int, std::string> mNames;
};
