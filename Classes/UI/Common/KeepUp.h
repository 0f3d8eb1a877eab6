// The town lives on below what is open: lists fill, and buttons get ready. `show` runs now and each second from then
// on, but not while the player is asked something, as the question is about what he sees.
#pragma once
#include <algorithm>
#include <functional>
#include <vector>

class Node;

void KeepUp(Node& screen, std::function<void()> show);

// The entries of a list that is being read: who was there keeps his place, whatever they are sorted by, and who is new
// comes last.
template <class Entry>
std::vector<Entry> InPlace(std::vector<Entry> before, const std::vector<Entry>& now) {
    std::erase_if(before, [&now](const Entry& entry) { return std::ranges::count(now, entry) == 0; });
    for (const Entry& entry : now)
        if (std::ranges::count(before, entry) == 0) before.push_back(entry);
    return before;
}
