// Stops the build when two pictures, sounds or layouts share a name: code asks for them by name alone, so that one of
// the two would show up in the place of the other.
#include <cstdio>
#include <filesystem>
#include <map>

#include "Files.h"
#include "PictureFamily.h"

namespace fs = std::filesystem;

namespace {
// What is asked for under one name: "town.png" and "town.svg" are, "town.png" and "town.ogg" aren't.
std::string NameOf(const fs::path& file) {
    const std::string ending = file.extension();
    for (const char* kind : {".svg .png .jpg", ".ogg .mp3 .wav", ".json"})
        if (!ending.empty() && std::string_view(kind).find(ending) != std::string_view::npos)
            return file.stem().string() + std::string(kind).substr(0, 4);
    return {};
}
}  // namespace

int main() {
    int problems = 0;
    const auto report = [&problems](const std::string& text) {
        std::fprintf(stderr, "%s share a name\n", text.c_str());
        ++problems;
    };
    for (const fs::path& language : fs::directory_iterator("languages")) {
        std::map<std::string, fs::path> known;
        for (const fs::path& folder : {fs::path("assets"), language})
            for (const fs::directory_entry& file : fs::recursive_directory_iterator(folder)) {
                const std::string name = NameOf(file.path());
                if (name.empty()) continue;
                const auto [other, isNew] = known.emplace(name, file.path());
                if (!isNew) report(other->second.string() + " and " + file.path().string());
            }
        if (problems) return 1;
    }
    for (const std::string& twice : PictureFamilies::Instance().ClaimedTwice()) report(twice);
    return problems != 0;
}
