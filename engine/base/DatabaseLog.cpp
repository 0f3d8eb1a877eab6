// A log is a header, then frames: each is a page with a header of its own, where a page that ends a write says so. What
// a killed process had begun is cut short and has no such end; nor do frames of an older log fit together with these.
#include "DatabaseLog.h"

#include <cstdint>
#include <string_view>

#include "Files.h"

namespace {

constexpr std::size_t kHeader = 32, kFrameHeader = 24;
constexpr std::uint32_t kMark = 0x377f0682;  // each log begins with it, or with the next number

std::uint32_t NumberAt(std::string_view bytes, std::size_t at, bool bigEndian = true) {
    std::uint32_t number = 0;
    for (std::size_t i = 0; i < 4; ++i)
        number = number << 8 | static_cast<unsigned char>(bytes[at + (bigEndian ? i : 3 - i)]);
    return number;
}

// Each frame goes on with the sum of the one before it.
struct Sum {
    std::uint32_t first = 0, second = 0;

    static Sum At(std::string_view bytes, std::size_t at) { return {NumberAt(bytes, at), NumberAt(bytes, at + 4)}; }
    Sum With(std::string_view bytes, bool bigEndian) const {
        Sum sum = *this;
        for (std::size_t at = 0; at < bytes.size(); at += 8) {
            sum.first += NumberAt(bytes, at, bigEndian) + sum.second;
            sum.second += NumberAt(bytes, at + 4, bigEndian) + sum.first;
        }
        return sum;
    }
    bool operator==(const Sum&) const = default;
};

}  // namespace

bool IsLogDamaged(const std::string& path) {
    const std::string file = ReadFile(path).value_or("");
    const std::string_view log = file;
    if (log.size() <= kHeader) return false;
    const bool bigEndian = NumberAt(log, 0) == kMark + 1;
    const Sum ofHeader = Sum::At(log, 24);
    if (!bigEndian && NumberAt(log, 0) != kMark) return true;
    if (Sum().With(log.substr(0, 24), bigEndian) != ofHeader) return true;

    const std::string_view salt = log.substr(16, 8);
    const std::size_t frameSize = kFrameHeader + NumberAt(log, 8);
    bool broken = false;
    Sum before = ofHeader;
    for (std::size_t at = kHeader; at + frameSize <= log.size(); at += frameSize) {
        const std::string_view frame = log.substr(at, frameSize);
        const Sum sum = Sum::At(frame, 16);
        const bool fits = frame.substr(8, 8) == salt &&
                          before.With(frame.substr(0, 8), bigEndian).With(frame.substr(kFrameHeader), bigEndian) == sum;
        const bool endsWrite = NumberAt(frame, 4) > 0;
        if (broken && fits && endsWrite) return true;
        broken |= !fits;
        before = sum;
    }
    return false;
}
