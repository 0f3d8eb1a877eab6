#include "TownCover.h"

#include "MainTown.h"

namespace {
std::function<void()> gClose;
}  // namespace

int Helper::g_build = -1;

void Helper::EnterBuild(int id, std::function<void()> close) {
    g_build = id;
    gClose = std::move(close);
    if (MainTown::Self()) MainTown::Self()->SetVisible(false);
}

void Helper::ExitBuild(int) {
    g_build = -1;
    gClose = nullptr;
    if (MainTown::Self()) MainTown::Self()->SetVisible(true);
}

void Helper::CoverTown(bool covered) {
    if (MainTown::Self()) MainTown::Self()->SetVisible(!covered);
}

void Helper::ExitBuild() {
    if (const auto close = gClose) close();  // a copy: closing calls ExitBuild(int)
}
