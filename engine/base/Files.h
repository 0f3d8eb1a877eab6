// Finds every file of the game by its plain name: "build01.png" may lie anywhere below the search folders. A name may
// carry folders ("en/num_wihte.fnt"); then the path has to end with all of it.
#pragma once
#include <initializer_list>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class Files {
public:
    static Files& Instance();

    // The first folder that has a file wins. Forgets what was found before, so new files are seen too.
    void SetFolders(std::vector<std::string> folders);
    int Changes() const { return mChanges; }  // how often that was done: for what is made from many files

    // The path, or an empty text. With `endings` the name's own ending does not count: each is tried in this order.
    std::string Find(std::string_view name, std::initializer_list<std::string_view> endings = {}) const;
    std::vector<std::string> All(std::string_view ending) const;
    std::optional<std::string> Read(std::string_view name) const;

private:
    void Index() const;
    std::vector<std::string> mFolders{"assets"};
    int mChanges = 0;
    mutable std::map<std::string, std::vector<std::string>, std::less<>> mPaths;  // by file name; read on first use
};

// A file of rows of a name and its value; empty when there is none.
using Properties = std::map<std::string, std::string, std::less<>>;
Properties ReadProperties(std::string_view name);

// The whole file at this path; nothing when it can't be read.
std::optional<std::string> ReadFile(const std::string& path);

// For a file that holds secrets: other users of this machine can't read it from now on. A missing one is made, empty.
void CloseToOthers(const std::string& path);
void CloseFilesToOthers(const std::string& folder);  // those that lie there now
