// The largest fight there is, followed: five heroes against six monsters, who strike by turns.
#include "BattleStage.h"
#include "EntityManager.h"
#include "Figures.h"
#include "armyConfig.h"

// Heroes have the ids 1 to 5 and monsters have negative ones, so that a deed's id tells the sides
// apart. The frame counter and the longest time run on through both measurements.
void MeasureFight(Window& window) {
    constexpr int army = 7005, framesARound = 60;
    BattleView::Side heroes, monsters;
    EntityManager::Instance()->Clear(false);
    for (const int classId : {2, 22, 3, 52, 4}) {
        // Counted before the hero is added, so it begins at 1. Ids 1 and 2 stand in row 0, the
        // others in row 1.
        const int id = static_cast<int>(heroes.figures.size()) + 1;
        EntityManager::Instance()->RegisterEntity(std::make_unique<Hero>(id, classId, -1), false);
        heroes.figures.push_back({id, 0, id < 3 ? 0 : 1});
    }
    heroes.pools = {{{900, 900}, {900, 900}, {}}};
    const auto& slots = armyConfigMgr::Instance()[army].slots;
    for (int place = 0; place < 9; ++place)
        if (slots[place]) {
            // Nine places make three rows of three. Place 4 becomes id -6 in row 1, and a row gets
            // a pool only if somebody stands in it.
            monsters.figures.push_back({-2 - place, slots[place], place / 3});
            monsters.pools[place / 3] = {900, 900};
        }

    Director::Instance().Run(std::make_unique<Scene>());
    window.Frame();
    BattleStage* stage = Director::Instance().RunningScene()->Add(std::make_unique<BattleStage>());
    stage->EntersLayer(705, 0);
    stage->HeroesStand(heroes, 100);
    stage->MonstersStand(monsters, "");
    stage->Marches({{6, 8}});
    const auto strike = [&](bool ours) {
        BattleView::Blow blow{ours, 0};
        // Only the front row strikes.
        for (const BattleView::Figure& figure : (ours ? heroes : monsters).figures)
            if (figure.row == 0)
                blow.deeds.push_back({ours ? BattleView::Deed::RunsAndStrikes : BattleView::Deed::Strikes, figure.id,
                                      ours ? 2101 : 3101});
        blow.hits = {{0, 123, 45, false}};
        // The pools go along unchanged, so both sides stay full however many blows are measured.
        blow.heroPools = heroes.pools;
        blow.monsterPools = monsters.pools;
        stage->Strikes(blow);
    };
    int frames = 0;
    double longest = 0;
    const auto frame = [&] {
        if (frames == 180) stage->Meets(false);
        // The first blow falls in frame 180, and 180 / 60 = 3 is odd, so the monsters begin. The
        // heroes follow at 240.
        if (frames >= 180 && frames % framesARound == 0) strike(frames / framesARound % 2 == 0);
        ++frames;
        longest = std::max(longest, Took([&] { window.Frame(); }));
    };
    while (frames < 180 + 4 * framesARound) frame();
    // Copied now, after four blows, because TellFrame calls the same lambda and may raise longest
    // further.
    const double newcomers = longest;
    TellFrame("the busiest battle", window, frame);
    Tell("    its longest frame, with nobody drawn before", newcomers, 33);
    Director::Instance().Quit();
    EntityManager::Instance()->Clear(false);
}
