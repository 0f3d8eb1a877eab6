/*
 * Shows one branch of classes and what a change to each demands. OnSex fills the items, also for
 * the first time on entering, and then selects the base class. A press on an item without a lock
 * leads through Selected to UpdateSelectInfo, which remembers the class, writes its demands and
 * marks its item. OnOpen flips the closed flag in that class's record and saves it.
 */
#include "UIClassTree.h"

#include "Craft.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "Fill.h"
#include "Format.h"
#include "MyArmature.h"
#include "heroConfig.h"

namespace {
// Both numbers serve as a class and as the tag of that class's item.
constexpr int kAdventurer = 1, kBranch = 2;

// A class without a record gets one here; an existing record is left as it is. The reference leads
// into the map, so changes through it are kept.
DataManager::classTreeInfo& RecordOf(int classId) {
    return DataManager::Instance()
        ->classTreeInfoMap.try_emplace(classId, DataManager::classTreeInfo{classId})
        .first->second;
}

template <class Do>
void EachItem(Node* group, Do todo) {
    for (Node* child : group->Children())
        if (auto* item = dynamic_cast<UIClassTreeItem*>(child)) todo(*item);
}
}  // namespace

void UIClassTree::Bind(Binder<UIClassTree>& layout) {
    layout.Member("mBg", &UIClassTree::mBg);
    layout.Member("mBtn", &UIClassTree::mBtn);
    layout.Member("mIntro", &UIClassTree::mIntro);
    layout.Member("mNeedLv", &UIClassTree::mNeedLv);
    layout.Member("mNeedQuality", &UIClassTree::mNeedQuality);
    layout.Member("mNeedCoin", &UIClassTree::mNeedCoin);
    layout.Press("OnSex", &UIClassTree::OnSex);
    layout.Press("OnOpen", &UIClassTree::OnOpen);
    layout.Press("OnBack", [](UIClassTree& tree, Node*, int) { tree.Remove(); });
}

void UIClassTree::OnSex(Node*, int) {
    mSex = (mSex + 1) % 2;
    EachItem(mBg, [this](UIClassTreeItem& item) { item.UpdateInfo(kBranch, mSex); });
    // A second pass, because selecting compares the class of each item, and all of them must be
    // filled by then.
    EachItem(mBg, [](UIClassTreeItem& item) {
        if (item.Tag() == kBranch) item.Selected();
    });
}

void UIClassTree::UpdateSelectInfo(int classId) {
    mSelected = classId;
    // The demands stand with the class a hero comes from: an advanced class reads those of its
    // base, class 2 those of the adventurer.
    const heroConfig& from =
        heroConfigMgr::Instance()[heroConfig::IsAdvanced(classId) ? heroConfig::BaseOf(classId) : kAdventurer];
    UpdateLable(mIntro, heroConfigMgr::Instance()[classId].description);
    UpdateLable(mNeedLv, Format("%d", from.changeMinLevel));
    UpdateLable(mNeedQuality, Format("%d", from.changeMinQuality));
    UpdateCoin(mNeedCoin, from.changeCost);
    EachItem(mBg, [classId](UIClassTreeItem& item) { item.SetChosen(classId); });
    UpdateBtnState();
}

void UIClassTree::UpdateBtnState() {
    UpdateFrame(mBtn, RecordOf(mSelected).closed ? "switch.png" : "switch_on.png");
}

void UIClassTree::OnOpen(Node*, int) {
    // Stops for the adventurer, and also for -1, when nothing has been selected yet.
    if (mSelected <= kAdventurer) return;
    RecordOf(mSelected).closed ^= true;
    DataManager::Instance()->Save(true);
    UpdateBtnState();
}

void UIClassTreeItem::Bind(Binder<UIClassTreeItem>& layout) {
    layout.Member("mBtn", &UIClassTreeItem::mBtn);
    layout.Member("mClassIcon", &UIClassTreeItem::mClassIcon);
    layout.Member("mLockBg", &UIClassTreeItem::mLockBg);
    layout.Member("mClassType", &UIClassTreeItem::mClassType);
    layout.Member("mBuildName", &UIClassTreeItem::mBuildName);
    layout.Member("mBuildLevel", &UIClassTreeItem::mBuildLevel);
    layout.Press("OnChangeClass", [](UIClassTreeItem& item, Node*, int) { item.Selected(); });
}

void UIClassTreeItem::UpdateInfo(int baseClass, int sex) {
    const bool first = Tag() == kAdventurer, base = Tag() == kBranch;
    // With base class 2, tag 2 goes from class 1 by targets[0], tag 21 from class 2 by targets[0],
    // and tag 22 from class 2 by targets[1].
    const int from = base ? kAdventurer : baseClass, classId = first  ? kAdventurer
                                                               : base ? baseClass
                                                                      : heroConfig::AdvancedOf(baseClass, Tag() % 10);
    ShowHero(classId, sex);
    UpdateLable(mClassType, heroConfigMgr::Instance()[classId].name);
    mBtn->SetVisible(!first);
    // Cleared before the early return, so the adventurer is never locked.
    mLockBg->SetVisible(false);
    if (first) return;
    const heroConfig::Target& way = heroConfigMgr::Instance()[from].targets[base ? baseClass - 2 : Tag() % 10 - 1];
    // A hall of level 2 locks a class that needs 3; at level 3 the lock goes.
    mLockBg->SetVisible(DataManager::Instance()->BuildingLevel(way.hall) < way.hallLevel);
    UpdateLable(mBuildName, Helper::GetBuildName(way.hall));
    UpdateLable(mBuildLevel, Format("Lv.%d", way.hallLevel));
}

void UIClassTreeItem::ShowHero(int classId, int sex) {
    constexpr float size = 0.15f;
    mClass = classId;
    // The old figure goes first, or a change of sex would pile one on the other. Class 2 with sex
    // 1 looks for "hero021"; if there is none, the icon stays empty.
    mClassIcon->RemoveAllChildren();
    auto figure = MyArmature::create(Format("hero%.2d%d", classId, sex), size);
    if (!figure) return;
    figure->play("stand", 0, true);
    mClassIcon->Add(std::move(figure));
}

void UIClassTreeItem::Selected() {
    // The visible lock is itself the state that keeps a class from being selected.
    if (!mLockBg->Visible() && UIClassTree::Self()) UIClassTree::Self()->UpdateSelectInfo(mClass);
}
