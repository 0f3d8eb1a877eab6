/*
 * Stores the raw pixels of SVG drawings that took longer than four milliseconds, and reads them
 * back instead of drawing again. A file's name is the hash of the SVG text plus the size in
 * pixels. SetFolder chooses the folder and clears it out; without one, Draw simply draws. The time
 * of last writing serves as the time of last use.
 */
#include "PictureCache.h"

#include <SDL.h>
#include <xxhash.h>

#include <algorithm>
#include <atomic>
#include <chrono>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <vector>

namespace fs = std::filesystem;
using namespace std::chrono_literals;

// The folder may be shared: only pictures that were drawn here, and the drafts of a game that was killed, have such
// names.
static bool IsPicture(const std::string& name) {
    // The %n is reached only when everything before it matched, so end stays 0 for other names.
    // "123.64x64" gives 9, after which nothing or ".new" may follow.
    int end = 0;
    std::sscanf(name.c_str(), "%*[0-9].%*[0-9]x%*[0-9]%n", &end);
    return end > 0 && (name.size() == static_cast<std::size_t>(end) || name.compare(end, 4, ".new") == 0);
}

// The last of the disk is for the towns.
static bool HasDiskFree(const std::string& folder, std::uintmax_t megabytes) {
    std::error_code error;
    return fs::space(folder, error).available >> 20 >= megabytes;
}

PictureCache& PictureCache::Instance() {
    static PictureCache* cache = new PictureCache;
    return *cache;
}

void PictureCache::SetFolder(const std::string& folder) {
    std::error_code error;
    fs::create_directories(folder, error);
    mFolder = error ? "" : folder;
    std::vector<std::pair<fs::file_time_type, fs::path>> files;
    for (fs::directory_iterator at(mFolder, error), end; !error && at != end; at.increment(error)) {
        if (!IsPicture(at->path().filename())) continue;
        std::error_code gone;
        if (const auto time = at->last_write_time(gone); !gone) files.emplace_back(time, at->path());
    }
    // Every size of the window has pictures of its own.
    const std::uintmax_t room = HasDiskFree(mFolder, 20) ? 200 << 20 : 0;
    std::uintmax_t used = 0;
    // Newest first, so that the running total passes the limit among the oldest.
    std::ranges::sort(files, std::greater{});
    for (const auto& [time, path] : files) {
        std::error_code gone;
        used += fs::file_size(path, gone);
        if (used > room || fs::file_time_type::clock::now() - time > 24h * 30) fs::remove(path, gone);
    }
}

Image PictureCache::Draw(std::string_view svg, int width, int height) const {
    constexpr auto kLong = 4ms;
    if (mFolder.empty()) return DrawSvg(svg, width, height);
    const std::string path = mFolder + '/' + std::to_string(XXH3_64bits(svg.data(), svg.size())) + '.' +
                             std::to_string(width) + 'x' + std::to_string(height);
    if (std::ifstream file(path, std::ios::binary); file) {
        Image kept = NewImage(width, height);
        const std::streamsize size = kept ? static_cast<std::streamsize>(kept->pitch) * kept->h : 0;
        // The files have no header, so the length is the check: one that is too short or too long
        // is drawn again.
        if (kept && file.read(static_cast<char*>(kept->pixels), size) && file.peek() == EOF) {
            std::error_code error;
            // Puts the file among the newest for the next SetFolder.
            fs::last_write_time(path, fs::file_time_type::clock::now(), error);
            return kept;
        }
    }
    const auto start = std::chrono::steady_clock::now();
    Image drawn = DrawSvg(svg, width, height);
    // A drawing of another size than its name says could not be read back, as reading takes the
    // size from the request.
    if (drawn && drawn->w == width && drawn->h == height && std::chrono::steady_clock::now() - start > kLong &&
        HasDiskFree(mFolder, 100)) {
        // Another name first: a half-written file must never be read, nor written by two threads.
        static std::atomic<int> written = 0;
        const std::string draft = path + ".new" + std::to_string(++written);
        std::ofstream file(draft, std::ios::binary);
        file.write(static_cast<const char*>(drawn->pixels), static_cast<std::streamsize>(drawn->pitch) * drawn->h);
        file.close();
        std::error_code error;
        if (file) fs::rename(draft, path, error);
        if (!file || error) fs::remove(draft, error);  // a full disk keeps no halves
    }
    return drawn;
}
