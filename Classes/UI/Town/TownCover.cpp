/*
 * Hides the town map while another view covers it, and remembers which view that is. Entering
 * stores the building, the way to close it and a flag; leaving resets all three and shows the map
 * with its signs again. The map may not exist, so it is looked up at each use.
 */
#include "TownCover.h"

#include "Chapters.h"
#include "DataManager.h"
#include "Layout.h"
#include "MainTown.h"
#include "UIGuide.h"
#include "UserData.h"

namespace {
std::function<void()> gClose;
bool gInside = false;
}  // namespace

int Helper::g_build = -1;

void Helper::EnterBuild(int id, std::function<void()> close) {
    g_build = id;
    gClose = std::move(close);
    // A flag of its own, because g_build is -1 for an open view of no building too.
    gInside = true;
    if (MainTown::Self()) MainTown::Self()->SetVisible(false);
}

void Helper::ExitBuild(int) {
    g_build = -1;
    gClose = nullptr;
    gInside = false;
    if (!MainTown::Self()) return;
    MainTown::Self()->SetVisible(true);
    MainTown::Self()->ShowSigns();
}

bool Helper::IsInside() {
    return gInside;
}

void Helper::CoverTown(bool covered) {
    if (MainTown::Self()) MainTown::Self()->SetVisible(!covered);
}

void Helper::ExitBuild() {
    if (const auto close = gClose) close();  // a copy: closing calls ExitBuild(int)
}

void Helper::ShowHelp(Node* parent, int id) {
    constexpr int young = 14;
    if (UIGuide::Self() || !IsTutorialOver()) return;  // one thing after the other
    if (DataManager::Instance()->worldLevel > young) return;
    std::int64_t visited = UserData::GetIntValue(SlotKey::HelpSeen, 0);
    if (DataManager::GetFlag(visited, id)) return;
    auto help = ReadLayout("UIHelp2.ccbi");
    if (!help) return;
    // One bit for each building. It is set only once the layout has loaded, so a failed load
    // leaves the help for the next visit.
    DataManager::SetFlag(visited, id, 1);
    UserData::SetIntValue(SlotKey::HelpSeen, static_cast<int>(visited));
    help->SetData(id);
    parent->Add(std::move(help));
}
