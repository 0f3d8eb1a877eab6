#include "UIBattleSence.h"

#include "Audio.h"
#include "Format.h"
#include "SortNode.h"

void UIBattleSence::Bind(Binder<UIBattleSence>& layout) {
    layout.Member("mLu", &UIBattleSence::mLu);
    layout.Member("mLuItems", &UIBattleSence::mLuItems);
    layout.Member("mHeroNode", &UIBattleSence::mHeroNode);
    layout.Member("mBg", &UIBattleSence::mBg);
    layout.Member("mBgItems", &UIBattleSence::mBgItems);
    layout.Member("mQianJing", &UIBattleSence::mQianJing);
    layout.Member("mQianJingItems", &UIBattleSence::mQianJingItems);
}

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
    for (Node* road : {mLu, mLuItems}) SortNode::MovePng(road, "", kTiles, kSpeed, 0);
    BgScrolling(false);
}

void UIBattleSence::BgScrolling(bool walking) {
    for (Node* layer : {mBg, mBgItems, mLu, mLuItems, mQianJing, mQianJingItems}) layer->SetMotionPaused(!walking);
    Audio::Instance().PlayMusic(walking ? "bgm_explore1.mp3" : "bgm_battle1.mp3");
}
