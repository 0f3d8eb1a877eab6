// An empty folder for one test, which goes with it. Tests that run at the same time have one each.
#pragma once
#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>

struct ScratchFolder {
    ScratchFolder() {
        std::string name = testing::TempDir() + "lanternfell_XXXXXX";
        path = mkdtemp(name.data());
    }
    ~ScratchFolder() { std::filesystem::remove_all(path); }
    ScratchFolder(const ScratchFolder&) = delete;

    std::filesystem::path path;
};
