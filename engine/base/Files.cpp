/*
 * Looks files up in an index from plain names to paths, and reads or protects single files by
 * path. The index is made at the first lookup after the folders were set. Its paths stand in the
 * order of the folders, so taking the first match lets earlier folders win. Reading by name is a
 * lookup followed by the plain reader, and properties are read that way too.
 */
#include "Files.h"

#include <fcntl.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <memory>
#include <sstream>

namespace fs = std::filesystem;

Files& Files::Instance() {
    static Files* files = new Files;
    return *files;
}

void Files::SetFolders(std::vector<std::string> folders) {
    mFolders = std::move(folders);
    mPaths.clear();
    ++mChanges;
}

void Files::Index() const {
    for (const std::string& folder : mFolders) {
        std::vector<std::string> found;
        std::error_code error;
        // A folder that is missing or fails midway ends only its own walk; what was found in it
        // until then still counts.
        for (fs::recursive_directory_iterator at(folder, error), end; !error && at != end; at.increment(error))
            if (at->is_regular_file(error)) found.push_back(at->path().string());
        std::ranges::sort(found);  // the same choice on every machine
        for (std::string& path : found) mPaths[fs::path(path).filename().string()].push_back(std::move(path));
    }
}

std::string Files::Find(std::string_view name, std::initializer_list<std::string_view> endings) const {
    if (mPaths.empty()) Index();
    // The last part of the name picks the candidates, then all of it has to match from a slash on:
    // "en/a.fnt" fits "assets/en/a.fnt" but not "assets/den/a.fnt".
    auto find = [this](std::string_view wanted) -> std::string {
        const auto paths = mPaths.find(wanted.substr(wanted.rfind('/') + 1));
        if (paths == mPaths.end()) return {};
        for (const std::string& path : paths->second)
            if (path.ends_with(wanted) &&
                (path.size() == wanted.size() || path[path.size() - wanted.size() - 1] == '/'))
                return path;
        return {};
    };
    if (endings.size() == 0) return find(name);
    // Without a dot rfind gives npos, which min turns into the whole name.
    const std::string stem(name.substr(0, std::min(name.rfind('.'), name.size())));
    for (std::string_view ending : endings)
        if (std::string path = find(stem + std::string(ending)); !path.empty()) return path;
    return {};
}

std::vector<std::string> Files::All(std::string_view ending) const {
    if (mPaths.empty()) Index();
    std::vector<std::string> found;
    for (const auto& [name, paths] : mPaths)
        if (name.ends_with(ending)) found.push_back(paths.front());
    return found;
}

std::optional<std::string> Files::Read(std::string_view name) const {
    const std::string path = Find(name);
    return path.empty() ? std::nullopt : ReadFile(path);
}

Properties ReadProperties(std::string_view name) {
    Properties properties;
    std::istringstream rows(Files::Instance().Read(name).value_or(""));
    // The first word is the name and the rest of the row its value, blanks included: "title  Old
    // Mill" gives "Old Mill" for "title". A blank row adds nothing.
    for (std::string line, key; std::getline(rows, line);)
        if (std::istringstream row(line); row >> key) std::getline(row >> std::ws, properties[key]);
    return properties;
}

std::optional<std::string> ReadFile(const std::string& path) {
    const std::unique_ptr<std::FILE, int (*)(std::FILE*)> file(std::fopen(path.c_str(), "rb"), std::fclose);
    // An empty file gives an empty text instead, so callers can tell the two apart.
    if (!file) return std::nullopt;
    std::string text;
    char part[1 << 14];
    while (const size_t length = std::fread(part, 1, sizeof part, file.get())) text.append(part, length);
    return text;
}

static void TakeRightsOfOthers(const std::string& path) {
    std::error_code refused;  // where a disk knows no rights
    fs::permissions(path, fs::perms::group_all | fs::perms::others_all, fs::perm_options::remove, refused);
}

void CloseToOthers(const std::string& path) {
    // O_EXCL makes the test and the making one step, and a new file has its narrow rights from the
    // start. One that is there already keeps its content and only loses rights.
    if (const int made = open(path.c_str(), O_CREAT | O_EXCL | O_CLOEXEC, S_IRUSR | S_IWUSR); made >= 0)
        close(made);
    else
        TakeRightsOfOthers(path);
}

void CloseFilesToOthers(const std::string& folder) {
    std::error_code error;
    // Each file has an error of its own, so that one that vanishes meanwhile doesn't end the walk.
    for (fs::directory_iterator at(folder, error), end; !error && at != end; at.increment(error))
        if (std::error_code away; at->is_regular_file(away)) TakeRightsOfOthers(at->path());
}
