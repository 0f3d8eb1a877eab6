/*
 * Builds the scenery of a fight and keeps the figures on it. LoadSide counts the filled rows of a
 * side, asks PlaceOf for a spot for each figure and has LoadArmature make it; the results land in
 * mStands, which the lookups below search. mStands does not own the nodes, so whatever drops an
 * entry for good must also remove its figure from the scene. BgScrolling pauses or resumes all
 * layers together and changes the music to match.
 */
#include "UIBattleSence.h"

#include <algorithm>
#include <array>

#include "Action.h"
#include "Audio.h"
#include "EntityManager.h"
#include "Format.h"
#include "Random.h"
#include "SortNode.h"
#include "Sprite.h"
#include "monsterConfig.h"

void UIBattleSence::Bind(Binder<UIBattleSence>& layout) {
    layout.Member("mLu", &UIBattleSence::mLu);
    layout.Member("mLuItems", &UIBattleSence::mLuItems);
    layout.Member("mHeroNode", &UIBattleSence::mHeroNode);
    layout.Member("mBg", &UIBattleSence::mBg);
    layout.Member("mBgItems", &UIBattleSence::mBgItems);
    layout.Member("mQianJing", &UIBattleSence::mQianJing);
    layout.Member("mQianJingItems", &UIBattleSence::mQianJingItems);
}

// Every road shares layout 0, whatever its area or direction: 199 and -799 both give
// UIBattleSence0, while 3 gives UIBattleSence3. 899 fails because area 8 does not exist, and -3
// because only roads may be negative.
std::unique_ptr<UIBattleSence> UIBattleSence::createNode(int map) {
    constexpr int kAreas = 7, kRoad = 99;
    const int layer = std::abs(map), area = layer / 100;
    const bool road = layer % 100 == kRoad && area >= 1 && area <= kAreas;
    if (!road && (map < 1 || map > kAreas)) return nullptr;
    return createNode(Format("UIBattleSence%d.ccbi", road ? 0 : map));
}

void UIBattleSence::OnEntered() {
    constexpr int kTiles = 4;
    constexpr float kSpeed = 90;
    // mFaster is read only here, so a later SetSpeed changes nothing. At 0.6 the road runs at 144,
    // at -0.6 at 36. The stage then waits, paused, for BgScrolling(true).
    for (Node* road : {mLu, mLuItems}) SortNode::MovePng(road, "", kTiles, kSpeed * (1 + mFaster), 0);
    BgScrolling(false);
}

void UIBattleSence::BgScrolling(bool walking) {
    for (Node* layer : {mBg, mBgItems, mLu, mLuItems, mQianJing, mQianJingItems}) layer->SetMotionPaused(!walking);
    Audio::Instance().PlayMusic(walking ? "bgm_explore1.mp3" : "bgm_battle1.mp3");
}

void UIBattleSence::Shake() {
    constexpr int kShaking = 1;
    constexpr float kStep = 0.035f;
    // A new shake replaces a running one instead of mixing with it. The last step leads back to 0,
    // so the stage does not stay shifted.
    StopAction(kShaking);
    std::vector<Action> steps;
    for (const float x : {-9.f, 7.f, -5.f, 3.f, 0.f}) steps.push_back(MoveTo(kStep, {x, 0}));
    Run(SequenceOf(std::move(steps)), kShaking);
}

// ---------------------------------------------------------------- figures

UIBattleSence::Place UIBattleSence::PlaceOf(bool heroes, int rows, int i, int members, int k) {
    // rows and members must be 1 to 3, with i and k below them, since they index these tables
    // unchecked.
    static constexpr std::array<std::array<float, 3>, 3> hero{{{325}, {415, 215}, {525, 325, 125}}};
    static constexpr std::array<std::array<float, 3>, 3> monster{{{935}, {825, 1025}, {735, 935, 1135}}};
    static constexpr std::array<std::array<float, 3>, 3> height{{{220}, {170, 270}, {120, 220, 320}}};
    static constexpr std::array<std::array<float, 3>, 3> scale{{{0.98f}, {0.97f, 0.95f}, {1, 0.98f, 0.94f}}};
    // Who stands behind others looks over their shoulders.
    const float aside = 32 * (static_cast<float>(members - 1) / 2 - static_cast<float>(k));
    // The lowest member stands nearest to the enemy. The middle one of three heroes' rows, i = 1,
    // with three members gives x = 325 + 32 for k = 0 and 325 - 32 for k = 2; monsters mirror this
    // by subtracting.
    const float x = heroes ? hero[rows - 1][i] + aside : monster[rows - 1][i] - aside;
    return {{x, height[members - 1][k]}, scale[members - 1][k]};
}

void UIBattleSence::LoadSide(const BattleView::Side& side, bool heroes) {
    if (!heroes) ClearMonsterRes();
    // Every entry of this side goes, but only heroes who are no longer listed lose their figure
    // too. Those who stay keep it in mHeroNode, and LoadArmature is called for them again with the
    // same id.
    std::erase_if(mStands, [&](const Stand& stand) {
        const bool gone = stand.hero == heroes &&
                          std::ranges::find(side.figures, stand.id, &BattleView::Figure::id) == side.figures.end();
        if (gone) stand.figure->Remove();
        return gone || stand.hero == heroes;
    });
    std::array<int, 3> members{}, placed{};
    for (const BattleView::Figure& who : side.figures) ++members[who.row];
    const auto rows = static_cast<int>(3 - std::ranges::count(members, 0));
    for (const BattleView::Figure& who : side.figures) {
        // Empty rows take no space: with members {2, 0, 1} there are two rows, and who stands in
        // row 2 gets position 1. Within a row, the first listed gets the highest k and so stands
        // at the back.
        const auto before = static_cast<int>(
            std::count_if(members.begin(), members.begin() + who.row, [](int count) { return count > 0; }));
        const Place place = PlaceOf(heroes, rows, before, members[who.row], members[who.row] - ++placed[who.row]);
        MyArmature* figure = LoadArmature(who, place, side.pools[who.row].left < 1);
        if (figure) mStands.push_back({who.id, heroes, who.row, place.at, figure});
    }
}

MyArmature* UIBattleSence::LoadArmature(const BattleView::Figure& who, Place place, bool hidden) {
    constexpr float heroes = 0.26f;  // of their full size
    MyArmature* figure = nullptr;
    // Without a monster number, or with one that the table lacks, the id is looked up as a hero.
    // If that fails as well the result is null, and LoadSide leaves the figure out.
    if (const monsterConfig* monster = who.monster ? monsterConfigMgr::Instance().Find(who.monster) : nullptr) {
        const float scale = monster->scale > 0 ? monster->scale * place.scale : place.scale;
        // Five lower than a hero at the same height, so where the two overlap the hero is drawn in
        // front.
        figure = MyArmature::create(nullptr, mHeroNode, ZOf(place.at) - 5, who.id, place.at,
                                    Format("monster_%.2d", monster->skeleton), scale, "walkwithweapon", true);
        if (!figure) return nullptr;
        constexpr int fox = 11;  // its plain colouring is a skin like the others
        const bool plain = monster->skin == 0 && monster->skeleton != fox;
        figure->SetSkin(plain ? "default" : Format("V%d", monster->skin));
        figure->SetScaleX(-1);
    } else if (const Hero* hero = EntityManager::Instance()->GetEntityFromID(who.id)) {
        figure = MyArmature::create(hero, mHeroNode, ZOf(place.at), who.id, place.at, hero->GetAniFileName(),
                                    place.scale * heroes, "walkwithweapon", true);
        if (!figure) return nullptr;
        const FramePtr sign = FindPicture(Format("blessing%d.png", hero->prayId));
        // A figure that already wears a blessing must not get a second one on a later load.
        if (hero->prayId != -1 && sign && !figure->Child(MyArmature::UntilDeath)) {
            auto blessing = Sprite::Create(sign);
            blessing->SetPosition(-46, 14);  // at his feet: above him is somebody else's face
            blessing->SetScale(0.45f);
            figure->Add(std::move(blessing), 0, MyArmature::UntilDeath);
        }
    }
    if (!figure) return nullptr;
    // Whatever ran on the figure before, it starts opaque. Members of a row with nothing left in
    // its pool are hidden but still get an entry in mStands.
    figure->StopAllActions();
    figure->SetOpacity(255);
    figure->SetVisible(!hidden);
    return figure;
}

void UIBattleSence::ClearMonsterRes() {
    std::erase_if(mStands, [](const Stand& stand) {
        if (!stand.hero) stand.figure->Remove();
        return !stand.hero;
    });
}

void UIBattleSence::RemoveFigure(int id) {
    std::erase_if(mStands, [id](const Stand& stand) {
        if (stand.id == id) stand.figure->Remove();
        return stand.id == id;
    });
}

// These are copies, so the list survives changes to mStands; the figures it points to may not.
std::vector<UIBattleSence::Stand> UIBattleSence::Row(bool heroes, int row) const {
    std::vector<Stand> members;
    std::ranges::copy_if(mStands, std::back_inserter(members),
                         [&](const Stand& stand) { return stand.hero == heroes && stand.row == row; });
    return members;
}

// The pointer leads into mStands, so it must not be kept across LoadSide, ClearMonsterRes or
// RemoveFigure.
const UIBattleSence::Stand* UIBattleSence::Find(int id) const {
    const auto found = std::ranges::find(mStands, id, &Stand::id);
    return found == mStands.end() ? nullptr : &*found;
}

const UIBattleSence::Stand* UIBattleSence::FindAttackTag(bool heroes, int row) const {
    const std::vector<Stand> members = Row(heroes, row);
    // Row returns copies that die with this call, hence the second search by id for the lasting
    // entry.
    return members.empty() ? nullptr : Find(members[Whim::Int(0, static_cast<int>(members.size()) - 1)].id);
}

float UIBattleSence::RowX(bool heroes, int row) const {
    const std::vector<Stand> members = Row(heroes, row);
    float x = 0;
    // Dividing inside the loop averages without ever dividing by zero. Two monsters at 919 and 951
    // give 935.
    for (const Stand& stand : members) x += stand.home.x / static_cast<float>(members.size());
    return x;
}
